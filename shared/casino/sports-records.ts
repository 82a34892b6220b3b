import type { Sport, SportsMarketKind } from './sports.ts'

/** An ISO date. */
type Iso = string

export interface SportsTeam {
  abbr: string
  short?: string
  logo?: string | null
  color?: string | null
}

type Side = 'h' | 'a'
type Score = Record<Side, number>

export interface GamePlay {
  /** The minute, such as "45'+2". */
  m: string
  who: string
  /** `amarelo`, `vermelho`, `contra` (an own goal), `penal`, or a goal. */
  t: string
  s: Side
}

export interface GameSnapshot {
  /** `void`: postponed or called off. */
  state: 'pre' | 'live' | 'final' | 'void'
  clock?: string
  /** The quarter. */
  period?: number
  score?: Score | null
  /** The penalty shoot-out. */
  pens?: Score | null
  cards?: number
  corners?: number
  plays?: GamePlay[]
}

/** Chips by option. */
export type SportsPool = Record<string, number>

export interface MarketOption {
  k: string
  l: string
}

export interface SportsMarket {
  /** Digits. */
  id: string
  kind: SportsMarketKind
  line?: number | null
  /** `locked`: closed and not decided. `void`: refunded. */
  status: 'open' | 'locked' | 'settled' | 'void'
  /** The option's key. */
  winner?: string | null
  /** Everybody's chips, and the reader's among them. */
  pool: SportsPool
  mine: SportsPool
  outcomes: MarketOption[]
}

export interface SportsGame {
  id: string
  sport: Sport
  league: string
  title: string
  /** Bets close then. */
  start: Iso
  /** A race has none. */
  home?: SportsTeam | null
  away?: SportsTeam | null
  snap: GameSnapshot
  /** Chips in all its pools. */
  total: number
  players: number
  markets: SportsMarket[]
}

/** `GET /bets/sports/board` */
export interface SportsBoard {
  games: SportsGame[]
  /** The house's, in percent. */
  cut: number
  now: number
  /** When the scores were last read. */
  synced: number
}

export interface BetActivity {
  name: string
  a: number
  /** The kind of market, and the option's key. */
  mk: string
  o: string
  at: string | number
}

/** `GET /bets/sports/game/{id}` */
export interface GameDetail {
  game: SportsGame
  activity: BetActivity[]
  cut: number
  now: number
}

/** One of the reader's bets. */
export interface SportsTicket {
  id: string
  game: string
  s: 'open' | 'won' | 'lost' | 'refunded'
  /** The stake, and what came back, stake included. */
  a: number
  pay: number | null
  /** The option's key and label. */
  o: string
  ol: string
  /** The kind of market. */
  mk: string
  title: string
  league: string
  state: GameSnapshot['state']
  score?: Score | null
  clock?: string
  start: Iso
  home?: SportsTeam | null
  away?: SportsTeam | null
  pool: SportsPool
}

export interface MatchFlash {
  /** `gol`, `vermelho`, … */
  t: string
  s: Side
  who?: string
}

/** `BET_SPORT` */
export interface MatchSnapshot extends Pick<SportsGame, 'id' | 'start' | 'snap' | 'total' | 'players'> {
  markets: Pick<SportsMarket, 'id' | 'status' | 'winner' | 'pool'>[]
  flash?: MatchFlash
}

/** One choice on the coupon. */
export interface CouponPick {
  /** The market's id and the option's key. */
  m: string
  o: string
  game: string
  title: string
  mk: string
  ol: string
  /** When the game's bets were to close as it was picked. */
  start?: string
  /** The stake. */
  a: number
}
