/*
 * Checks the rules for deciding markets on handmade football stories, then plays whole bets
 * through the routes of a demo server. The second half moves the app clock forward itself and
 * looks at the chips, tickets and news that follow. Expected amounts are worked out from the pools
 * in the answers, because the matches and the regulars' stakes are random.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { SportsMarketKind } from '#shared/casino/sports.ts'
import type { MatchSnapshot, SportsBoard, SportsGame, SportsTicket } from '#shared/casino/sports-records.ts'
import { openDemo, type TestClient } from '../../test-client.ts'
import { purseOf } from '../../wallet/wallet.ts'
import { SPORTS } from '../numbers.ts'
import { decide, NOBODY } from './markets.ts'
import { type Match, planMatch } from './matches.ts'

/**
 * Milliseconds per match minute. 90 of them have to reach the end of a football match and 89 must
 * not, or the rows about the final minute lose their point.
 */
const MINUTE = 2000

/** "h10 a30" are goals, "y" yellow cards, "r" red ones. */
function footballMatch(story: string, more: Partial<Match> = {}): Match {
  const happenings = story.split(' ').flatMap((text) => {
    // An empty story splits into one empty text, which doesn't match, so it gives a match without
    // happenings. "ya1" gives a yellow card for the away side in minute 1.
    const [, t, s, minute] = /^([yr]?)([ha])(\d+)$/.exec(text) ?? []
    if (!minute) return []
    const kind = { '': 'gol', y: 'amarelo', r: 'vermelho' }[t]!
    return [{ ms: Number(minute) * MINUTE, t: kind, s: s as 'h' | 'a', points: t ? 0 : 1 }]
  })
  // Slot 0 starts at time 0, so minute * MINUTE can be passed to decide as the current time. The
  // planned happenings are replaced by the story's, which has to be written in order of time.
  return { ...planMatch('futebol', 0, 0), isCalledOff: false, happenings, ...more }
}

test.each<[SportsMarketKind, string, number, string | typeof NOBODY | null]>([
  ['res', 'h10', 89, null],
  ['res', 'h10', 90, 'h'],
  ['res', 'h10 a11', 90, 'x'],
  ['gols', 'h10 a11 h12', 12, 'mais'],
  ['gols', 'h10 a11', 90, 'menos'],
  ['ambos', 'h10 a11', 11, 'sim'],
  ['ambos', 'h10', 90, 'nao'],
  ['prim', 'ya1 a11 h12', 11, 'a'],
  ['prim', '', 90, 'x'],
  ['cart', '', 90, NOBODY],
  ['cart', 'ya1 ra2 yh3 yh4 yh5', 5, 'mais'],
  ['verm', 'ya1', 89, null],
  ['verm', 'rh50', 50, 'sim'],
])('%s of "%s" in minute %i: %s', (kind, story, minute, winner) => {
  expect(decide(footballMatch(story), kind, minute * MINUTE)).toBe(winner)
})

test('a match that is called off refunds everything at kick-off', () => {
  const match = footballMatch('h10', { isCalledOff: true })
  // One millisecond before the start it is still undecided, even though the match will be called
  // off.
  expect([decide(match, 'verm', -1), decide(match, 'verm', 0)]).toEqual([null, NOBODY])
})

test('no basketball match ends in a draw', () => {
  // A draw would make 'venc' null at the end, so 200 different plans exercise the extra basket in
  // basketball().
  for (let slot = 0; slot < 200; slot++) {
    const match = planMatch('basquete', slot, 7)
    expect(['h', 'a']).toContain(decide(match, 'venc', match.end))
  }
})

let demo: Awaited<ReturnType<typeof openDemo>>
beforeEach(async () => {
  demo = await openDemo()
  demo.server.app.clock.hold()
})
afterEach(() => demo.close())

const chips = (client: TestClient) => purseOf(demo.server.app, client.id)!.chips
/**
 * More than a read: the route also opens new games, moves old ones on and makes Ana watch the
 * sports.
 */
const board = async () => ((await demo.ana.call('GET', '/bets/sports/board')).body as SportsBoard).games
/**
 * The board is sorted by start, so this is the sport's next match to begin.
 */
const openOf = (games: SportsGame[], sport: string) =>
  games.find((game) => game.sport === sport && game.snap.state === 'pre')!
const bet = (client: TestClient, k: string, items: object[]) =>
  client.call('POST', '/bets/sports/bet', { k, items })
const tickets = async () =>
  ((await demo.ana.call('GET', '/bets/sports/mine')).body as { bets: SportsTicket[] }).bets

test('a coupon is taken once, whole or not at all', async () => {
  const { ana, server } = demo
  const [market] = openOf(await board(), 'futebol').markets
  const [pick, other] = market.outcomes.map(({ k }) => ({ m: market.id, o: k, a: 10 }))
  expect((await bet(ana, 'coupon-1', [pick, other])).body).toEqual({ coins: 480 })
  // The same k again: the balance stays at 480 instead of dropping by another 20.
  expect((await bet(ana, 'coupon-1', [pick, other])).body).toEqual({ coins: 480 })
  const refusal = async (k: string, items: object[]) => (await bet(ana, k, items)).body.error.message
  // 10 + 471 is 481, one chip more than she has, while 471 alone would pass.
  expect(await refusal('coupon-2', [pick, { ...other, a: 471 }])).toContain('fichas suficientes')
  // One span later the match picked above has begun, so its markets are closed.
  server.app.clock.advance(SPORTS.times.futebol.everyMs)
  const next = openOf(await board(), 'futebol').markets[0]
  const before = chips(ana)
  // The valid pick comes first, so an unchanged balance shows that nothing is staked before all
  // picks are checked.
  expect(await refusal('coupon-3', [{ ...pick, m: next.id }, pick])).toContain('já fecharam')
  expect(chips(ana)).toBe(before)
  expect(await tickets()).toHaveLength(2)
})

test('every sport pays its winners by the pool and tells them once', async () => {
  const { ana, server } = demo
  const games = await board()
  const picked = ['futebol', 'basquete', 'f1'].map((sport) => openOf(games, sport))
  // On every option of who wins, so that one of them must.
  const items = picked.flatMap(({ markets }) =>
    markets[0].outcomes.map(({ k }) => ({ m: markets[0].id, o: k, a: 3 })),
  )
  // 15 bets in all: 3 results in football, 2 in basketball and 10 drivers, split into coupons of 8
  // and 7.
  await bet(ana, 'coupon-1', items.slice(0, 8))
  await bet(ana, 'coupon-2', items.slice(8))
  const before = chips(ana)
  // Has to outlast all three matches. The route for her own bets settles nothing, so that must
  // have happened while the clock advanced.
  server.app.clock.advance(12 * 60_000)
  const settled = await tickets()
  expect(settled.some(({ s }) => s === 'open')).toBe(false)
  const paid = settled.reduce((sum, { pay }) => sum + pay!, 0)
  expect(chips(ana)).toBeCloseTo(before + paid)
  for (const game of picked) {
    const mine = settled.filter((ticket) => ticket.game === game.id)
    const won = mine.filter(({ s }) => s === 'won')
    // The football match may be called off by chance; then each stake of 3 comes back whole.
    if (mine[0].state === 'void') expect(mine.every(({ s, pay }) => s === 'refunded' && pay === 3)).toBe(true)
    else {
      expect(won).toHaveLength(1)
      const pool = Object.values(won[0].pool).reduce((sum, stake) => sum + stake, 0)
      const onIt = won[0].pool[won[0].o]
      // The stake of 3 in cents is 300, rounded down to whole cents. Adding 1e-6 keeps a product
      // such as 1109.9999999 from losing a cent.
      expect(won[0].pay).toBe(Math.floor(300 * (1 + (0.9 * (pool - onIt)) / onIt) + 1e-6) / 100)
    }
  }
  const unseen = async () => (await ana.call('GET', '/bets/sports/unseen')).body.bets as SportsTicket[]
  expect(await unseen()).toHaveLength(15)
  // Marks all but the first as seen, so exactly that one must remain.
  await ana.call('POST', '/bets/sports/seen', { ids: settled.slice(1).map(({ id }) => id) })
  expect(await unseen()).toEqual([settled[0]])
})

test('people who watch hear of a goal', async () => {
  const { ana, server } = demo
  let news: MatchSnapshot
  // No single match is sure to have a goal, so this goes on, with the board opening new matches on
  // the way. Steps of newsMs are just long enough for moveOn to tell again.
  do {
    await board()
    server.app.clock.advance(SPORTS.newsMs)
    news = (await ana.next('BET_SPORT')) as MatchSnapshot
  } while (news.flash?.t !== 'gol')
  expect(news.snap.score![news.flash.s]).toBeGreaterThan(0)
})
