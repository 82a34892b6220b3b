import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { networkError } from '#core/net/errors.ts'
import { runReadySteps, runSignOutSteps } from '#core/session/steps.ts'
import { patchPet, useActivePet, useBattle, useCrisis, usePet } from '#features/pet/index.ts'
import type { AuctionListing } from '#shared/casino/auction.ts'
import type { Pet } from '#shared/pet/records.ts'
import { testProfile } from '../../../../../test/battle-profile.ts'
import { click, render, toasts, type } from '../../../../../test/dom.tsx'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { leaveBank, onBankAuction } from '../actions.ts'
import { useBank } from '../store.ts'
import { AuctionHouse } from './auction-house.tsx'
import { sellablePieces } from './choices.ts'
import { type AuctionFilter, shownListings } from './listings.ts'
import { watchSales } from './watch-sales.ts'

const listing = (more: Partial<AuctionListing> = {}): AuctionListing => ({
  id: '1',
  mine: false,
  rarity: 'comum',
  kind: 'battle',
  battle: 'potion_s',
  qty: 3,
  price: 10,
  sellerName: 'Duda',
  createdAt: '2026-03-01T10:00:00.000Z',
  ...more,
})

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

function House() {
  const pet = useActivePet()
  return pet && <AuctionHouse pet={pet} />
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 })
  enter()
  usePet.setState({
    pet: testPet({ furniture: ['7', '8'].map((id) => ({ id, item: 'cacto', variant: 'verde' })) }),
  })
  useBattle.setState({ profile: testProfile() })
  useCrisis.setState({ crisis: false })
  useBank.setState({ auctionOpen: true, listings: [listing()] })
})

test('hasty clicks only ask, and a purchase is told although its listing is gone already', async () => {
  let listings = [listing()]
  let arrive: (reply: { pet: Pet }) => void = () => {}
  const asked = answer({
    'GET /bank/auction': () => ({ listings }),
    'POST /bank/auction/1/buy': () => new Promise((resolve) => (arrive = resolve)),
  })
  await render(<House />)
  await click('10', 0, 1)
  await click('Confirmar 10', 0, 2)
  await click('Confirmar 10', 0, 3)
  expect(asked).toEqual([])
  await click('Confirmar 10')
  // The event comes before the answer.
  listings = []
  act(onBankAuction)
  await pass()
  arrive({ pet: testPet({ coins: 90 }) })
  await pass()
  expect(toasts()).toEqual(['Você comprou 3× Poção de Vida P!'])
  expect(usePet.getState().pet!.coins).toBe(90)
})

test('a sale is told, also outside the hall, and what the user took back is none', async () => {
  const mine = ['1', '2'].map((id) => listing({ id, mine: true, price: 12 }))
  let listings = mine
  answer({
    'GET /bank/auction': () => ({ listings }),
    'POST /bank/auction/1/cancel': () => ({ pet: testPet() }),
  })
  await render(<House />)
  act(onBankAuction)
  await pass()
  listings = mine.slice(1)
  await click('Vender 2/6')
  await click('Tirar')
  await pass()
  expect(toasts()).toEqual([])
  act(leaveBank)
  listings = []
  await act(async () => patchPet({ coins: usePet.getState().pet!.coins + 11.4 }))
  await pass()
  expect(toasts()).toEqual(['Você vendeu 3× Poção de Vida P: +11,40 moedas'])
})

test('what is gone without a coin was not sold: it may have been taken back on another computer', async () => {
  let listings = [listing({ id: '5', mine: true })]
  answer({ 'GET /bank/auction': () => ({ listings }) })
  await render(<House />)
  act(onBankAuction)
  await pass()
  listings = []
  act(onBankAuction)
  await pass()
  expect(toasts()).toEqual(['Saiu do leilão: 3× Poção de Vida P'])
})

test('a sale is told after a new start, too, though nobody went to the auction house', async () => {
  let listings = ['3', '4'].map((id) => listing({ id, mine: true, price: 12 }))
  const asked = answer({ 'GET /bank/auction': () => ({ listings }) })
  useBank.setState({ listings })
  await runSignOutSteps({ token: null, signal: AbortSignal.timeout(1000) })
  enter()
  usePet.setState({ pet: testPet() })
  listings = listings.slice(1)
  await watchSales()
  expect(toasts()).toEqual(['Saiu do leilão: 3× Poção de Vida P'])
  listings = []
  await act(async () => patchPet({ coins: 1e6 }))
  await pass()
  expect(toasts().at(-1)).toBe('Você vendeu 3× Poção de Vida P: +11,40 moedas')
  // With nothing on sale a start asks for nothing.
  asked.length = 0
  await watchSales()
  expect(asked).toEqual([])
})

test('a price can be emptied and typed anew, and is sent whole', async () => {
  useCrisis.setState({ crisis: true })
  const sale = vi.fn(() => ({ pet: testPet() }))
  answer({ 'POST /bank/auction': sale, 'GET /bank/auction': () => ({ listings: [] }) })
  await render(<House />)
  await click('Vender 0/6')
  await click('Cacto')
  const price = document.querySelector<HTMLInputElement>('.auction-fields input')!
  await type(price, '')
  expect(price.value).toBe('')
  await type(price, '50')
  expect(document.body.textContent).toContain('Você recebe 47 (94%)')
  await type(price, '1.500')
  expect(document.body.textContent).toContain('Você recebe 1.410 (94%)')
  await type(price, '12.6')
  await click('Anunciar')
  await pass()
  expect(sale).toHaveBeenCalledExactlyOnceWith({ kind: 'item', itemId: '7', price: 13 }, '/bank/auction')
  expect(toasts()).toEqual(['Anúncio publicado!'])
})

test('a room keeps its piece while there is a spare one', () => {
  const copies = [{ id: '6', elsewhere: true }, { id: '7' }, { id: '8' }]
  const furniture = copies.map((copy) => ({ ...copy, item: 'cacto', variant: 'verde' }))
  const placed = [
    { itemId: '7', item: 'cacto', variant: 'verde', slot: 'canto', x: 50, y: 50, z: 0 } as const,
  ]
  const [cactus] = sellablePieces(testPet({ furniture, home: { ...testPet().home, placed } }))
  expect(cactus.sale(10, 1)).toMatchObject({ itemId: '8' })
})

test('what was put up can’t be put up again, though the answer was lost', async () => {
  const scrolls = [{ skill: 'uni_respirar' as const, qty: 1 }]
  useBattle.setState({ profile: testProfile({ scrolls }) })
  let isListed = false
  answer({
    'POST /bank/auction': () => {
      isListed = true
      throw networkError()
    },
    'GET /bank/auction': () => ({ listings: isListed ? [listing({ mine: true })] : [] }),
    'GET /battle/@me': () => testProfile({ scrolls: isListed ? [] : scrolls }),
  })
  await render(<House />)
  await click('Vender 0/6')
  await click('Pergaminho: Respirar Fundo')
  await click('Anunciar')
  await pass()
  expect(document.body.textContent).toContain('Vender 1/6')
  expect(document.body.textContent).not.toContain('Anunciar')
})

test('a double click withdraws one thing, not the next one, too', async () => {
  let listings = ['1', '2'].map((id) => listing({ id, mine: true }))
  const asked = answer({
    'GET /bank/auction': () => ({ listings }),
    'POST /bank/auction/1/cancel': () => {
      listings = listings.slice(1)
      return { pet: testPet() }
    },
  })
  useBank.setState({ listings })
  await render(<House />)
  await click('Vender 2/6')
  await click('Tirar')
  await pass(100)
  expect(document.body.textContent).toContain('Vender 1/6')
  await click('Tirar')
  await pass(500)
  expect(asked).not.toContain('POST /bank/auction/2/cancel')
})

test('what was sold while the connection was down goes from the list', async () => {
  answer({ 'GET /bank/auction': () => ({ listings: [] }) })
  runReadySteps({} as never, { before: null })
  await pass()
  expect(useBank.getState().listings).toEqual([])
})

const all = [
  listing({ id: 'a', rarity: 'lendário', price: 50, createdAt: '2026-03-02' }),
  listing({ id: 'b', rarity: 'épico', price: 5, createdAt: '2026-03-04' }),
  listing({ id: 'c', rarity: 'lendário', price: 10, kind: 'item', battle: undefined, item: 'cacto' }),
  listing({ id: 'd', mine: true }),
]
test.each<[Partial<AuctionFilter>, string]>([
  [{}, 'bac'],
  [{ order: 'rarest' }, 'cab'],
  [{ order: 'dearest', rarity: 'lendário' }, 'ac'],
  [{ type: 'canto' }, 'c'],
  [{ type: 'battle', order: 'cheapest' }, 'ba'],
])('%o shows %s', (filter, ids) => {
  const shown = shownListings(all, { rarity: 'all', type: 'all', order: 'newest', ...filter })
  expect(shown.map(({ id }) => id).join('')).toBe(ids)
})
