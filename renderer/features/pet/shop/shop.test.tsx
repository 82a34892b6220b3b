import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import type { MarketOffer } from '#shared/pet/shop.ts'
import { buttons, click, render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { answer } from '../../../../test/signed-in.ts'
import { putPet, usePet } from '../state/store.ts'
import { MERCHANT_DISMISSALS, MERCHANT_THANKS } from './black-market/lines.ts'
import { BlackMarketScene } from './black-market/market-scene.tsx'
import { SurpriseBoxes } from './boxes.tsx'
import { BuyStoreyBox, ExpandRoomBox } from './house-offers.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))
const text = (selector: string) => document.querySelector(selector)?.textContent
const pet = testPet({ coins: 20_000 })

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2027, 0, 10, 23, 0) })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(480)
  putPet(pet)
})

test('a storey is bought by a second click within four seconds, but not by hasty ones', async () => {
  const asked = answer({ 'POST /pets/@me/room/floors': () => pet })
  await render(<BuyStoreyBox pet={pet} crisis />)
  await click('18.000')
  for (const detail of [2, 3]) await click('Confirmar?', 0, detail)
  await pass(4000)
  await click('18.000')
  expect(asked).toEqual([])
  await click('Confirmar?')
  await pass()
  expect([asked.length, buttons()]).toEqual([1, ['18.000']])
})

test('a storey that is bought again before the first answer is the same one', async () => {
  let reply = () => {}
  const asked = answer({
    'POST /pets/@me/room/floors': () => new Promise((done) => (reply = () => done(pet))),
  })
  // The shop is left and opened again.
  for (let visit = 0; visit < 2; visit++) {
    await render(<BuyStoreyBox pet={pet} crisis />)
    await click('18.000', 0)
    await click('Confirmar?', visit)
  }
  await act(async () => reply())
  await pass()
  expect(asked).toEqual(['POST /pets/@me/room/floors'])
})

test('the room in sight is expanded, though another computer has led the pet to another storey', async () => {
  const on = (at: number) => ({ ...pet, home: { ...pet.home, storeys: { at, count: 2, home: 0 } } })
  const asked = answer({
    'GET /pets/@me': () => on(0),
    'POST /pets/@me/room/floor': ({ at }: { at: number }) => on(at),
    'POST /pets/@me/room/expand': () => on(1),
  })
  putPet(on(1))
  await render(<ExpandRoomBox pet={on(1)} crisis />)
  await click('3.000')
  await click('Confirmar expansão')
  await pass()
  expect(asked).toEqual(['GET /pets/@me', 'POST /pets/@me/room/floor', 'POST /pets/@me/room/expand'])
})

test('a box is bought once, keeps its secret for a moment, and closes whatever it holds', async () => {
  const prize = { item: 'de-uma-versao-nova', variant: 'x', rarity: 'raro', unique: false }
  const asked = answer({ 'POST /pets/@me/shop/box': () => ({ pet: { ...pet, coins: 1 }, prize }) })
  await render(<SurpriseBoxes pet={pet} crisis={false} />)
  await click('144')
  await click('144')
  await pass(1399)
  expect([text('.box-opening'), usePet.getState().pet!.coins]).toEqual(['Abrindo…', 20_000])
  await pass(1)
  await click('Legal!')
  expect([asked.length, text('.box-opening'), usePet.getState().pet!.coins]).toEqual([1, undefined, 1])
})

test('the merchant thanks or dismisses, and shows what the server holds after a failure and at midnight', async () => {
  const offer: MarketOffer = {
    slot: 0,
    battle: 'herb',
    discount: 20,
    price: 2.4,
    unique: false,
    sold: false,
  }
  let isAnswerLost = false
  answer({
    'GET /pets/@me': () => pet,
    'GET /pets/@me/market': () => ({ offers: [{ ...offer }], crisis: false }),
    'POST /pets/@me/market/buy': () => {
      offer.sold = true
      if (isAnswerLost) throw new Error('Sem conexão')
      return { pet, offers: [{ ...offer }], bought: offer }
    },
  })
  await render(<BlackMarketScene pet={pet} variant="panel" onBack={() => {}} />)
  await click('Negociar com o comerciante')
  await click('Fechar loja')
  expect(MERCHANT_DISMISSALS).toContain(text('.pet-bubble'))
  await click('Negociar com o comerciante')
  expect(text('.item-card > b')).toBe('1× Erva Cura-Tudo')
  const price = document.querySelector<HTMLElement>('.item-foot button')!
  price.focus()
  await act(async () => {
    price.click()
    price.blur()
  })
  await pass()
  // On the next price, whoever taps Enter once more would buy that, too.
  expect(document.activeElement!.closest('button')).toBeNull()
  await click('Fechar loja')
  expect(MERCHANT_THANKS).toContain(text('.pet-bubble'))

  offer.sold = false
  isAnswerLost = true
  await pass(3_601_000)
  await click('Negociar com o comerciante')
  await click('2,40')
  await pass()
  expect([text('.item-foot'), toasts().at(-1)]).toEqual(['Vendido', 'Sem conexão'])
})
