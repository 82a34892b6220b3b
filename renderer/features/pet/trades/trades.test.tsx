import { act, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { addNotice } from '#core/alerts/notices.ts'
import { ApiError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { EMPTY_OFFER, type Trade } from '#shared/pet/social.ts'
import { click, press, render, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana, bruno, caio } from '../../../../test/records.ts'
import { answer, enter } from '../../../../test/signed-in.ts'
import { setServerTime } from '../state/clock.ts'
import { putPet, useActivePet } from '../state/store.ts'
import { usePetSocial } from '../visits/store.ts'
import { offerTrade, onPetTrade, setReviewing } from './actions.ts'
import { TradeInvite, TradeReview } from './trade-dialogs.tsx'
import { TradeList } from './trade-list.tsx'
import { TradeOverlay } from './trade-overlay.tsx'

const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))
const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
const rows = () => all('.trade-row p').map(({ textContent }) => textContent)

const trade = (id: string, more: Partial<Trade> = {}): Trade => ({
  id,
  status: 'offered',
  fromId: ana.id,
  toId: bruno.id,
  give: EMPTY_OFFER,
  want: EMPTY_OFFER,
  details: {},
  expiresAt: new Date(Date.now() + 120_000).toISOString(),
  ...more,
})

beforeEach(() => {
  vi.useFakeTimers()
  enter()
  putPet(testPet())
  usePetSocial.setState({ trades: [] })
})

test('trades that wait for the user come first, stay after a failed refusal, and go when they run out', async () => {
  const trades = [trade('1'), trade('2', { status: 'countered' })]
  answer({
    'POST /pets/trades/2/decline': () => Promise.reject(new ApiError(503, 'UNAVAILABLE', 'Fora do ar')),
    'GET /pets/trades': () => trades,
  })
  usePetSocial.setState({ trades })
  await render(<TradeList />)
  await click('Recusar')
  await pass(1000)
  expect(toasts()).toEqual(['Fora do ar'])
  expect(rows()).toEqual([
    expect.stringMatching(/respondeu a sua proposta · 1:59$/),
    expect.stringMatching(/^Esperando/),
  ])
  await pass(120_000)
  expect(rows()).toEqual([])
})

test('with a computer clock ten minutes ahead, a trade shows once the server has told its time', async () => {
  const now = Date.now()
  usePetSocial.setState({ trades: [trade('1')] })
  vi.setSystemTime(now + 600_000)
  await render(<TradeList />)
  expect(rows()).toEqual([])
  setServerTime(now)
  await pass(1000)
  expect(rows()).toEqual([expect.stringMatching(/ · 1:59$/)])
  setServerTime(Date.now())
})

test('a countdown that began by a slow clock goes on by the server’s', async () => {
  setServerTime(Date.now() - 120_000)
  usePetSocial.setState({ trades: [trade('2')] })
  await render(<TradeList />)
  expect(rows()).toEqual([expect.stringMatching(/ · 4:00$/)])
  setServerTime(Date.now())
  await pass(1000)
  expect(rows()).toEqual([expect.stringMatching(/ · 1:59$/)])
})

test.each([
  ['3', 'countered', ['countered']],
  ['4', 'declined', []],
] as const)('the late answer to offer %s doesn’t undo that it was %s', async (id, status, held) => {
  answer({ 'POST /pets/trades': () => trade(id) })
  const offering = offerTrade(bruno.id, EMPTY_OFFER)
  onPetTrade(trade(id, { status }))
  await offering
  expect(usePetSocial.getState().trades.map((open) => open.status)).toEqual(held)
})

const theirs = { fromId: bruno.id, toId: ana.id }
test.each<[string, Partial<Trade>, Trade['status'], string[]]>([
  ['was withdrawn', theirs, 'cancelled', ['O convite de troca foi cancelado']],
  ['got no', { ...theirs, status: 'countered' }, 'declined', ['Recusaram a sua resposta de troca']],
  ['has expired', {}, 'expired', ['O tempo dessa troca acabou']],
  ['they refused themselves', theirs, 'declined', []],
  ['they withdrew themselves', {}, 'cancelled', []],
])('who is looking at a trade that %s hears why it closes', async (_, more, status, told) => {
  const open = trade(`seen ${status} ${told.length}`, more)
  usePetSocial.setState({ trades: [open], reviewing: open.id })
  onPetTrade({ ...open, id: 'another', status })
  onPetTrade({ ...open, status })
  expect(toasts()).toEqual(told)
})

test('who has answered a trade has read its notice, and who has missed it has not', () => {
  answer({})
  addNotice({ id: '1', type: 'pet_trade', data: { userId: bruno.id }, readAt: null, createdAt: '' })
  const unread = (['expired', 'countered'] as const).map((status) => {
    onPetTrade(trade(`noticed ${status}`, { ...theirs, status }))
    return useSession.getState().unreadNotifications
  })
  expect(unread).toEqual([1, 0])
})

test('a trade under review closes with its time, also where no server tells of it', async () => {
  setServerTime(Date.now())
  // This one leaves out the side that is still empty.
  const { want: _want, ...offered } = trade('10', theirs)
  onPetTrade(offered as Trade)
  setReviewing('10')
  await render(<TradeOverlay />)
  await act(() => vi.dynamicImportSettled())
  expect(document.querySelector('.trade-window')).not.toBeNull()
  await pass(121_000)
  expect([document.querySelector('.trade-window'), toasts()]).toEqual([null, ['O tempo dessa troca acabou']])
})

test('a press that was to withdraw the offer doesn’t accept the answer that has just come', async () => {
  const asked = answer({ 'POST /pets/trades/7/accept': () => trade('7', { status: 'accepted' }) })
  const answered = trade('7', { status: 'countered' })
  await render(<TradeReview pet={testPet()} trade={answered} onClose={() => {}} />)
  await click('Aceitar troca')
  expect(asked).toEqual([])
  await pass(1000)
  await click('Aceitar troca')
  expect(asked).toEqual(['POST /pets/trades/7/accept'])
})

test('an offer holds six things, and loses a piece that has gone meanwhile', async () => {
  const furniture = ['1', '2', '3', '4', '5', '6', '7'].map((id) => ({ id, item: 'cacto', variant: 'a' }))
  const sent = vi.fn(() => trade('9'))
  answer({ 'POST /pets/trades': sent })
  putPet(testPet({ furniture }))
  const Invite = () => <TradeInvite pet={useActivePet()!} userId={bruno.id} onClose={() => {}} />
  await render(<Invite />)
  for (const slot of all('.trade-shelf .trade-slot')) act(() => slot.click())
  act(() => putPet(testPet({ furniture: furniture.slice(1) })))
  await click('Enviar (5)')
  expect(sent).toHaveBeenCalledWith(
    { toId: bruno.id, give: { items: ['2', '3', '4', '5', '6'], accessories: [] } },
    '/pets/trades',
  )
})

test('the answer to one offer doesn’t close the window of the next', async () => {
  putPet(testPet({ furniture: [{ id: '1', item: 'cacto', variant: 'a' }] }))
  let reply: (made: Trade) => void = () => {}
  answer({ 'POST /pets/trades': () => new Promise((done) => (reply = done)) })
  function Offers() {
    const pet = useActivePet()!
    const [to, setTo] = useState<string | null>(bruno.id)
    if (to) return <TradeInvite pet={pet} userId={to} onClose={() => setTo(null)} />
    return <button onClick={() => setTo(caio.id)}>Outra</button>
  }
  await render(<Offers />)
  act(() => all('.trade-shelf .trade-slot')[0]!.click())
  await click('Enviar (1)')
  await press('Escape')
  await click('Outra')
  await act(async () => reply(trade('9')))
  expect(all('.trade-window h2').map(({ textContent }) => textContent)).toEqual(['Negociar com caio'])
})
