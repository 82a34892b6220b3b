import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { ApiError } from '#core/net/errors.ts'
import { runReadySteps } from '#core/session/steps.ts'
import { isPlaying } from '#core/ui/play/playing.ts'
import { usePet } from '#features/pet/index.ts'
import type { BlackjackSeat, BlackjackTable } from '#shared/casino/records.ts'
import { betsState } from '../../../../test/casino.ts'
import { buttons, click, render, settle, toasts } from '../../../../test/dom.tsx'
import { testPet } from '../../../../test/pets.ts'
import { ana } from '../../../../test/records.ts'
import { answer, enter, loseConnection } from '../../../../test/signed-in.ts'
import { loadBets } from '../actions.ts'
import { onBetTable } from '../events.ts'
import { useBets } from '../store.ts'
import { reactionDrift } from './reactions.tsx'
import { BlackjackTablesView } from './tables-view.tsx'
import { choicesOf } from './turn.ts'

const cards = (ranks: string) => ranks.split(' ').map((r) => ({ r, s: 'H' as const }))
const seat = (more: Partial<BlackjackSeat> = {}): BlackjackSeat => ({
  seat: 0,
  userId: ana.id,
  name: 'Ana',
  bet: 10,
  doubled: false,
  cards: cards('K 10'),
  status: 'playing',
  splitHand: null,
  ...more,
})
const table = (mine: BlackjackSeat | null, more: Partial<BlackjackTable> = {}): BlackjackTable => ({
  id: 'sorte',
  name: 'Mesa da Sorte',
  dealer: 0,
  seats: [mine, null, null, null, null],
  phase: 'playing',
  activeSeat: 0,
  dealerCards: [...cards('9'), null],
  serverNow: 1000,
  ...more,
})
const entry = { id: 'sorte', name: 'Mesa da Sorte', dealer: 0, players: 1 }

const empty = useBets.getState()
beforeEach(() => {
  enter()
  useBets.setState({ ...empty, tables: [entry] })
  usePet.setState({ pet: testPet({ chips: 50 }) })
})

const second = { bet: 20, cards: cards('10 5'), status: 'playing' as const }
test.each([
  ['a king and a ten', seat(), 50, 'act double split'],
  ['an ace and a king', seat({ cards: cards('A K') }), 50, 'act double'],
  ['three cards', seat({ cards: cards('2 2 2') }), 50, 'act'],
  ['too few chips', seat(), 9, 'act'],
  [
    'the second hand of a split',
    seat({ splitHand: second, activeHand: 1, status: 'stood' }),
    50,
    'act double',
  ],
  ['too few chips for that hand', seat({ splitHand: second, activeHand: 1 }), 19, 'act'],
  ['a hand that stands', seat({ status: 'stood' }), 50, ''],
])('with %s', (_, mine, chips, choices) => {
  const { canAct, canDouble, canSplit } = choicesOf(table(mine), mine, chips)
  expect([canAct && 'act', canDouble && 'double', canSplit && 'split'].filter(Boolean).join(' ')).toBe(
    choices,
  )
})

test('whoever sits finds the table again, but not after leaving it for the others', async () => {
  // An open table is asked for again every few seconds.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const asked = answer({
    'GET /bets/blackjack/sorte': () =>
      table(seat({ status: 'idle', bet: 0, cards: [] }), { phase: 'waiting' }),
    'GET /bets/state': () => betsState({ tables: [entry], seatedAt: 'sorte' }),
    'POST /bets/blackjack/sorte/bet': () => new Promise(() => {}),
  })
  useBets.setState({ seatedAt: 'sorte' })
  await render(<BlackjackTablesView />)
  await settle()
  expect(buttons()).toContain('Apostar 5')
  await click('Apostar 5')
  await click(' Mesas')
  await settle()
  // A late event of it changes nothing either.
  act(() => onBetTable(table(seat(), { serverNow: 9000 })))
  expect(buttons()).toEqual(['Sentar na Mesa da Sorte, crupiê Coringa, 1 de 5 lugares ocupados'])
  expect(asked.filter((path) => path === 'GET /bets/blackjack/sorte')).toHaveLength(1)
})

test('who has gone on to another table stays there when their getting up is answered', async () => {
  let getUp = () => {}
  answer({
    'POST /bets/blackjack/sorte/leave': () => new Promise((done) => (getUp = () => done(table(null)))),
    'GET /bets/blackjack/rio': () => table(null, { id: 'rio' }),
    'GET /bets/state': () => betsState({ tables: [{ ...entry, id: 'rio', name: 'Mesa do Rio' }] }),
  })
  useBets.setState({ table: table(seat()), seatedAt: 'sorte' })
  await render(<BlackjackTablesView />)
  await click(' Levantar')
  await click(' Mesas')
  await settle()
  await click('Sentar na Mesa do Rio, crupiê Coringa, 1 de 5 lugares ocupados')
  await act(async () => getUp())
  await settle()
  expect(useBets.getState()).toMatchObject({ seatedAt: null, table: { id: 'rio' } })
})

test('whoever sits down by keyboard goes on at the controls, not at the reactions', async () => {
  answer({
    'GET /bets/blackjack/sorte': () => table(null, { phase: 'waiting' }),
    'POST /bets/blackjack/sorte/sit': () =>
      table(seat({ status: 'idle', bet: 0, cards: [] }), { phase: 'waiting', serverNow: 2000 }),
  })
  useBets.setState({ table: table(null, { phase: 'waiting' }) })
  const page = await render(<BlackjackTablesView />)
  const sit = [...page.querySelectorAll('button')].find(({ textContent }) => textContent === 'Sentar à Mesa')!
  sit.focus()
  await act(async () => sit.click())
  await settle()
  expect(sit.isConnected).toBe(false)
  expect(document.activeElement!.getAttribute('aria-label')).toBe('Controles da mesa')
})

test('a round that ended while the connection was lost is told', async () => {
  answer({
    'GET /bets/blackjack/sorte': () => table(null, { phase: 'waiting', serverNow: 5000 }),
    'GET /bets/state': () => betsState({ tables: [entry] }),
  })
  useBets.setState({ table: table(seat()) })
  loseConnection()
  runReadySteps({} as never, { before: ana })
  await settle()
  expect(toasts()).toEqual(['A conexão caiu no meio da rodada. Seu saldo já mostra como ela terminou.'])
})

test('no dialog opens by itself over a hand, whose time to decide would run out', async () => {
  answer({})
  useBets.setState({ table: table(seat()) })
  await render(<BlackjackTablesView />)
  expect(isPlaying()).toBe(true)
  await act(async () => useBets.setState({ table: table(seat({ status: 'won' }), { phase: 'settled' }) }))
  expect(isPlaying()).toBe(false)
})

test('a reaction drifts alike for everybody', () => {
  expect(reactionDrift('local-1')).toEqual(reactionDrift('local-1'))
  expect(reactionDrift('a')).toEqual({ sway: '0px', rise: '164px' })
})

test('only a server that has no tables is said to have none', async () => {
  let state = () => Promise.reject(new ApiError(503, 'UNAVAILABLE', 'Fora do ar'))
  answer({ 'GET /bets/state': () => state() })
  useBets.setState({ loadError: undefined, tables: [], table: null, seatedAt: null })
  void loadBets()
  const page = await render(<BlackjackTablesView />)
  await settle()
  expect(page.textContent).toContain('Fora do ar')
  state = async () => betsState({ tables: [] }) as never
  await click('Tentar de novo')
  await settle()
  expect(page.textContent).toContain('Nenhuma mesa aberta agora')
})
