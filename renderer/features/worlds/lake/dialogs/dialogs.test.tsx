import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { usePet } from '#features/pet/index.ts'
import type { FishSale } from '#shared/world/lake/fishing.ts'
import { buttons, click, clickOn, press, render, settle, toasts } from '../../../../../test/dom.tsx'
import { testFishing } from '../../../../../test/fishing.ts'
import { ana } from '../../../../../test/records.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { putFishing, useFishing } from '../fishing/store.ts'
import { BucketDialog } from './bucket-dialog.tsx'
import { CatchDialog } from './catch-dialog.tsx'
import { FishShop } from './shop/fish-shop.tsx'

const lambari = { id: 'a', speciesId: 'lambari', kg: 0.4, value: 2 }
const carp = { id: 'b', speciesId: 'carpa', kg: 3, value: 10 }
const stocked = testFishing({
  level: 6,
  bucket: [lambari, carp],
  specials: [{ speciesId: 'carpa', bonus: 0.3 }],
})

beforeEach(() => {
  enter()
  useFishing.setState({ busy: false })
  putFishing(stocked)
  usePet.setState({ pet: { coins: 60 } as never })
})

const noop = () => {}
const text = () => document.querySelector('[role=dialog]')?.textContent
const row = (name: string) =>
  [...document.querySelectorAll('.item-row')].find((one) => one.textContent!.includes(name))!
const priceOf = (name: string) => row(name).querySelector<HTMLButtonElement>('.btn')!

test('the stall sells what level and coins allow, each thing once', async () => {
  let arrive: (answer: object) => void
  const buy = vi.fn<(body: object) => Promise<object>>(() => new Promise((done) => (arrive = done)))
  answer({ 'GET /fishing/@me': () => stocked, 'POST /fishing/@me/buy': buy })
  await render(<FishShop onClose={noop} />)

  expect(priceOf('Vara do Pescador')).toMatchObject({ disabled: false })
  expect(priceOf('Vara de Bambu')).toMatchObject({ disabled: true, title: 'Moedas insuficientes' })
  expect(priceOf('Vara de Ouro').disabled).toBe(true)

  for (const name of ['Menos', 'Mais', 'Mais']) await click(name)
  expect(priceOf('Minhoca magra').textContent).toBe('5,50')
  await act(async () => {
    priceOf('Minhoca magra').click()
    priceOf('Minhoca magra').click()
    priceOf('Larva').click()
  })
  expect(buy.mock.calls.map(([body]) => body)).toEqual([{ item: 'bait', bait: 'minhoca', qty: 11 }])

  arrive!({ state: { ...stocked, baits: { minhoca: 21 } }, coins: 54.5 })
  await settle()
  expect(row('Minhoca magra').textContent).toContain('na bolsa: 21')
  expect(toasts()).toEqual(['11 iscas na bolsa.'])
  await clickOn(priceOf('Minhoca magra'), 2)
  expect(buy).toHaveBeenCalledOnce()
})

test('a beginner, of whom the server says little, can buy their first rod', async () => {
  const {
    rods: _rods,
    baits: _baits,
    bucket: _bucket,
    hasBucket: _hasBucket,
    rod: _rod,
    ...levels
  } = testFishing()
  answer({ 'GET /fishing/@me': () => ({ ...levels, rods: [] }) })
  putFishing({ ...levels, rods: [] } as never)
  await render(<FishShop onClose={noop} />)
  await settle()
  expect(priceOf('Balde').textContent).toBe('5')
})

test('a sale shows what was paid, and one that fails leaves the fish on the list', async () => {
  const sale: FishSale = {
    state: testFishing(),
    coins: 72.75,
    lines: [{ paid: 2 }, { paid: 13 }],
    overCap: 0,
    taxPct: 15,
    tax: 2.25,
    net: 12.75,
  }
  const sell = vi.fn<(body: object) => object>(() => {
    throw new Error('O banco fechou')
  })
  answer({ 'GET /fishing/@me': () => stocked, 'POST /fishing/@me/sell': sell })
  await render(<FishShop onClose={noop} />)
  await click('Vender peixes (2/6)')
  expect(row('Carpa').textContent).toContain('peixe do dia +30%')
  await click('Vender', 1)
  await settle()
  expect(toasts()).toHaveLength(1)
  expect(text()).not.toContain('Negócio fechado!')

  sell.mockImplementation(() => sale)
  await click('Vender tudo (~15)')
  await settle()
  expect(sell.mock.calls.map(([body]) => body)).toEqual([{ fishIds: ['b'] }, {}])
  expect(text()).toContain('Você recebeu12,75 moedas')
  expect(text()).not.toContain('Passou do limite')
  await click('Ok')
  expect(text()).toContain('Seu balde está vazio.')
})

test('a fish is let go only by a second press on the same button', async () => {
  const discard = vi.fn<(body: object) => object>(() => ({ state: testFishing({ bucket: [lambari] }) }))
  answer({ 'POST /fishing/@me/discard': discard })
  await render(<BucketDialog userId={ana.id} name="Você" onClose={noop} />)
  const sure = 'Soltar mesmo? (sem ganhar nada)'
  await click('Soltar no lago')
  await click('Soltar no lago')
  expect(buttons('.bucket-fish button')).toEqual(['Soltar no lago', sure])
  await click(sure, 0, 2)
  expect(discard).not.toHaveBeenCalled()
  await click(sure)
  await settle()
  expect(discard).toHaveBeenCalledExactlyOnceWith({ fishId: 'b' }, expect.anything())
  expect(text()).toContain('1 de 6 peixes')
})

test('the skeleton fish can be left after a failure, and goes with its framing whatever follows', async () => {
  const close = vi.fn()
  const frame = vi.fn((): object => {
    throw new Error('Sem resposta')
  })
  // Nothing else is ever answered, the pet's record least of all.
  answer({ 'POST /fishing/@me/frame-skeleton': frame })
  await render(<CatchDialog caught={{ speciesId: 'peixe_esqueleto', kg: 4 }} onClose={close} />)
  await press('Escape')
  expect(close).not.toHaveBeenCalled()

  await click('Emoldurar Decoração de Parede')
  await settle()
  expect(toasts()).toHaveLength(1)
  await press('Escape')
  await click('Fechar')
  expect(close).toHaveBeenCalledTimes(2)

  frame.mockImplementation(() => ({ success: true }))
  await click('Emoldurar Decoração de Parede')
  await settle()
  expect(close).toHaveBeenCalledTimes(3)
})
