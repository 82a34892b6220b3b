import type {
  AviatorRound,
  BetFeedEntry,
  BetsState,
  MinesGame,
  RouletteRound,
} from '#shared/casino/records.ts'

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
