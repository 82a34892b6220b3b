/*
 * Runs the wallet against a fresh demo server for each test. Moves go in through `transact`,
 * `charge` and `pay`; what became of them is read from the gateway events and from `purseOf`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { openDemo } from '../test-client.ts'
import { charge, pay, purseOf, transact } from './wallet.ts'

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => void (demo = await openDemo()))
afterEach(() => demo.close())

test('money moves in whole cents, and its owner hears of it', async () => {
  const { server, caio } = demo
  // Rounding each amount to cents gives 10 + 20 = 30, so exactly 0.3 comes out, where adding the
  // floats would give 0.30000000000000004.
  transact(server.app, { userId: caio.id, coins: -500, chips: 0.1 }, { userId: caio.id, chips: 0.2 })
  expect(await caio.next('PET_COINS')).toEqual({ coins: 0 })
  expect(await caio.next('PET_CHIPS')).toEqual({ chips: 0.3 })
  transact(server.app, { userId: caio.id, coins: 2.504, announce: true })
  expect(await caio.next('PET_COINS')).toEqual({ coins: 2.5, gained: 2.5 })
})

test('a refused move undoes those before it', () => {
  const { server, bruno, caio } = demo
  const gift = { userId: bruno.id, coins: 10 }
  // Bruno's gift goes first each time, so his untouched purse at the end shows that nothing is
  // written before every move has passed.
  expect(() => transact(server.app, gift, { userId: caio.id, coins: -500.01 })).toThrow('moedas suficientes')
  expect(() => transact(server.app, gift, { userId: caio.id, chips: -1 })).toThrow('fichas suficientes')
  expect(() => transact(server.app, gift, { userId: server.userId('joaopedro'), coins: 1 })).toThrow(
    'mascote',
  )
  expect(purseOf(server.app, bruno.id)).toEqual({ coins: 1000, chips: 200 })
})

// -1 stops at the sign check; NaN isn't below zero and gets as far as the rounding to cents, which
// refuses it.
test.each([-1, NaN, Infinity, 1e20])('%d is no amount', (amount) => {
  const { server, caio } = demo
  expect(() => charge(server.app, caio.id, amount)).toThrow('valor')
  expect(() => pay(server.app, caio.id, amount)).toThrow('valor')
})
