import type {
  AviatorRound,
  BetFeedEntry,
  BetsState,
  MinesGame,
  RouletteRound,
} from '#shared/casino/records.ts'
import type { SportsGame, SportsMarket, SportsTicket } from '#shared/casino/sports-records.ts'

export const flight = (more: Partial<AviatorRound> = {}): AviatorRound => ({
  phase: 'betting',
  players: [],
  history: [],
  serverNow: 1000,
  ...more,
})

export const betsState = (more: Partial<BetsState> = {}): BetsState => ({
  coins: 100,
  feed: [],
  tables: [],
  seatedAt: null,
  aviator: flight(),
  roulette: { tables: [], playingAt: null },
  horses: { tables: [], playingAt: null },
  ...more,
})

export const minesGame = (more: Partial<MinesGame> = {}): MinesGame => ({
  id: 'm1',
  status: 'playing',
  bet: 5,
  mines: 3,
  revealed: [],
  multiplier: 1,
  next: 1.1,
  ...more,
})

export const rouletteRound = (more: Partial<RouletteRound> = {}): RouletteRound => ({
  id: 'classica',
  game: 'roulette',
  phase: 'betting',
  round: 1,
  deadline: null,
  limits: { chips: [1, 2, 5, 10, 25], maxInside: 10, maxOutside: 100, maxTotal: 200 },
  cap: 20_000,
  players: [],
  history: [],
  result: null,
  serverNow: 1000,
  ...more,
})

export const feedEntry = (more: Partial<BetFeedEntry> = {}): BetFeedEntry => ({
  id: 'b1',
  game: 'mines',
  userId: '2',
  name: 'Bruno',
  status: 'lost',
  bet: 5,
  payout: 0,
  ...more,
})

export const sportsTicket = (more: Partial<SportsTicket> = {}): SportsTicket => ({
  id: 't1',
  game: 'g1',
  s: 'open',
  a: 10,
  pay: null,
  o: 'h',
  ol: 'Pitanga',
  mk: 'res',
  title: 'Pitanga x Cocada',
  league: 'bra1',
  state: 'pre',
  start: '2026-03-10T20:00:00Z',
  pool: {},
  ...more,
})

export const sportsMarket = (more: Partial<SportsMarket> = {}): SportsMarket => ({
  id: '10',
  kind: 'res',
  status: 'open',
  pool: { h: 30, a: 10 },
  mine: {},
  outcomes: [
    { k: 'h', l: 'Pitanga' },
    { k: 'x', l: 'Empate' },
    { k: 'a', l: 'Cocada' },
  ],
  ...more,
})

export const sportsGame = (more: Partial<SportsGame> = {}): SportsGame => ({
  id: 'g1',
  sport: 'futebol',
  league: 'bra1',
  title: 'Pitanga x Cocada',
  start: '2026-03-10T20:00:00Z',
  home: { abbr: 'PIT', short: 'Pitanga' },
  away: { abbr: 'COC', short: 'Cocada' },
  snap: { state: 'pre' },
  total: 40,
  players: 3,
  markets: [sportsMarket()],
  ...more,
})
