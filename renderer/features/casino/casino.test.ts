import { beforeEach, expect, test, vi } from 'vitest'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { runSignOutSteps } from '#core/session/steps.ts'
import { patchPet, usePet } from '#features/pet/index.ts'
import type { BetsState, BlackjackTable } from '#shared/casino/records.ts'
import { betsState, feedEntry, flight, minesGame, rouletteRound } from '../../../test/casino.ts'
import { testPet } from '../../../test/pets.ts'
import { ana } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { betOnFlight } from './aviator/actions.ts'
import { betOnHand } from './blackjack/actions.ts'
import { closeRound, goOnPlaying, loadBets, openRound, openTable, placeTableBets } from './actions.ts'
import { onBetAviator, onBetCashier, onBetFeed, onBetReaction, onBetRound } from './events.ts'
import { startMines } from './mines/actions.ts'
import './register.ts'
import { useBets } from './store.ts'

const empty = useBets.getState()
const chips = () => usePet.getState().pet?.chips

beforeEach(() => {
  enter()
  useBets.setState(empty)
  usePet.setState({ pet: testPet({ chips: 100 }) })
})

/** The first snapshot waits until the test lets it arrive. Later ones are empty. */
function slowSnapshot() {
  let give: (state: BetsState) => void = () => {}
  const snapshots = [new Promise<BetsState>((resolve) => (give = resolve))]
  const asked = answer({
    'GET /bets/state': () => snapshots.pop() ?? betsState(),
    'POST /bets/roulette/classica/leave': () => ({}),
    'GET /bets/roulette/classica': () => rouletteRound(),
    'GET /pets/@me': () => testPet({ chips: 100 }),
  })
  const loading = loadBets()
  const arrive = (state: BetsState) => {
    give(state)
    return loading
  }
  return { asked, arrive }
}

test('a snapshot that was overtaken brings back neither the old flight nor the old balance', async () => {
  const { arrive } = slowSnapshot()
  onBetAviator(flight({ phase: 'flying', serverNow: 2000 }))
  onBetFeed(feedEntry({ status: 'won' }))
  const feed = [feedEntry({ id: 'b2' }), feedEntry({ status: 'playing' })]
  await arrive(betsState({ coins: 7, aviator: flight({ serverNow: 1500 }), feed }))
  expect(useBets.getState().aviator?.phase).toBe('flying')
  expect(useBets.getState().feed.map(({ id, status }) => `${id} ${status}`)).toEqual(['b1 won', 'b2 lost'])
  expect(chips()).toBe(100)
})

test.each([
  ['drops a game that the server no longer has', minesGame(), undefined, undefined],
  ['keeps a finished game', minesGame({ status: 'lost' }), undefined, 'lost'],
  ['takes the one it has', null, minesGame({ status: 'cashed' }), 'cashed'],
])('a snapshot %s', async (_, held, mines, status) => {
  useBets.setState({ mines: held })
  await slowSnapshot().arrive(betsState({ mines }))
  expect(useBets.getState().mines?.status).toBe(status)
})

test('a game that began after the request stays', async () => {
  const { arrive } = slowSnapshot()
  useBets.setState({ mines: minesGame() })
  await arrive(betsState())
  expect(useBets.getState().mines?.status).toBe('playing')
})

test('nothing late opens a table that was left, nor do the chips that still lie there', async () => {
  const { asked, arrive } = slowSnapshot()
  await openRound('roulette', 'classica')
  const refetch = openRound('roulette', 'classica')
  closeRound('roulette')
  closeRound('roulette')
  await refetch
  onBetRound(rouletteRound({ serverNow: 5000 }))
  await arrive(betsState())
  goOnPlaying('roulette', 'classica')
  expect(useBets.getState().roulette).toBeNull()
  expect(asked.filter((path) => path.endsWith('/leave'))).toHaveLength(1)

  await openRound('roulette', 'classica')
  useBets.setState({ roulette: null })
  goOnPlaying('roulette', 'classica')
  await expect.poll(() => useBets.getState().roulette?.id).toBe('classica')
})

test('of two answers about a table the newer one counts, with its balance', async () => {
  useBets.setState({ roulette: rouletteRound({ serverNow: 3000 }) })
  answer({
    'PUT /bets/roulette/classica/bets': () => ({ coins: 1, table: rouletteRound({ serverNow: 2000 }) }),
  })
  expect(await placeTableBets('roulette', 'classica', [])).toBe(true)
  expect([chips(), useBets.getState().roulette?.serverNow]).toEqual([100, 3000])
})

test('an answer that tells the balance as null leaves the purse as it is', async () => {
  answer({ 'POST /bets/mines': () => minesGame({ coins: null as never }) })
  await startMines(5, 3)
  expect(chips()).toBe(100)
})

test.each([
  ['Mines', () => startMines(5, 3)],
  ['Aviator', () => betOnFlight(5, null)],
  ['blackjack', () => betOnHand('sorte', 5)],
  ['the roulette', () => placeTableBets('roulette', 'classica', [{ spot: 'preto', amount: 5 }])],
])('what another bet pays during one at %s stays in the purse', async (_, bet) => {
  const table = { id: 'sorte', seats: [], serverNow: 2000 } as unknown as BlackjackTable
  useBets.setState({ table, roulette: rouletteRound() })
  answer({
    'POST /bets/mines': () => minesGame({ coins: 95 }),
    'POST /bets/aviator': () => ({ coins: 95, state: flight() }),
    'POST /bets/blackjack/sorte/bet': () => ({ coins: 95, table }),
    'PUT /bets/roulette/classica/bets': () => ({ coins: 95, table: rouletteRound() }),
    'GET /pets/@me': () => testPet({ chips: 145 }),
  })
  const betting = bet()
  patchPet({ chips: 145 })
  await betting
  await expect.poll(chips).toBe(145)
})

test('a table is asked again when the answer to its bets is lost', async () => {
  const table = rouletteRound({ serverNow: 4000 })
  answer({
    'PUT /bets/roulette/classica/bets': () => Promise.reject(new Error('lost')),
    'GET /bets/roulette/classica': () => table,
  })
  useBets.setState({ roulette: rouletteRound({ serverNow: 3000 }) })
  expect(await placeTableBets('roulette', 'classica', [])).toBe(false)
  await expect.poll(() => useBets.getState().roulette).toBe(table)
})

test('what the event of a flight doesn’t tell is fetched', () => {
  // Unanswered, it would hold up every later test that loads the bets.
  const asked = answer({ 'GET /bets/state': () => Promise.reject(new Error('lost')) })
  const mine = { userId: ana.id, name: 'Ana', bet: 5, cashout: null, payout: null }
  onBetAviator(flight({ phase: 'crashed', serverNow: 1 }))
  expect(asked).toEqual([])
  onBetAviator(flight({ phase: 'flying', players: [mine], serverNow: 2 }))
  onBetAviator(flight({ phase: 'flying', players: [{ ...mine, cashout: 2, payout: 10 }], serverNow: 3 }))
  expect(asked.toSorted()).toEqual(['GET /bets/state', 'GET /pets/@me'])
})

test('a round, a balance or a bet that can’t be read leaves the present ones on screen', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  onBetAviator(flight({ serverNow: 5 }))
  onBetFeed(feedEntry())
  const present = useBets.getState()
  onBetAviator({} as never)
  onBetCashier({} as never)
  onBetFeed(null as never)
  expect([useBets.getState(), chips()]).toEqual([present, 100])
})

test('a bet that changes moves to the top of the feed, which holds 60', () => {
  for (let at = 0; at < 61; at++) onBetFeed(feedEntry({ id: `b${at}` }))
  onBetFeed(feedEntry({ id: 'b5', status: 'won' }))
  const { feed } = useBets.getState()
  expect([feed.length, feed[0].status, feed.at(-1)?.id]).toEqual([60, 'won', 'b1'])
})

test('a reaction that is told twice rises once', () => {
  useBets.setState({ table: { id: 'x' } as BlackjackTable })
  const reaction = { id: 'r1', tableId: 'x', userId: '2', userName: 'Bruno', emoji: '🔥', seatIndex: null }
  for (let i = 0; i < 2; i++) onBetReaction({ ...reaction, isSpectator: true, timestamp: 0 })
  expect(useBets.getState().reactions).toHaveLength(1)
})

test('the next account finds an empty casino', async () => {
  answer({})
  void openTable('sorte')
  useBets.setState({ mines: minesGame(), hv: true, seatedAt: 'sorte' })
  await runSignOutSteps({ token: null, signal: new AbortController().signal })
  expect(useBets.getState()).toEqual(empty)
})

test('of two balances in one burst the later stays', async () => {
  const tell = (coins: number) => dispatchGatewayEvent('BET_CASHIER', { chips: 100, coins, pending: [] })
  await tell(30)
  const told = tell(20)
  patchPet({ coins: 10 })
  await told
  expect(usePet.getState().pet?.coins).toBe(10)
})
