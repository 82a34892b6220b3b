import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from '#features/pet/index.ts'
import type { Sport } from '#shared/casino/sports.ts'
import type {
  CouponPick,
  GameDetail,
  MatchFlash,
  SportsGame,
  SportsTicket,
} from '#shared/casino/sports-records.ts'

interface SportsBets {
  /** The board. */
  g: SportsGame[]
  /** The house's share of the losers' chips, in percent. */
  cut: number
  /** The server's clock less this computer's. */
  off: number
  /** When the server last read the scores; 0 when unknown. */
  synced: number
  /** The board has been asked for, with or without success. */
  ok: boolean
  /** Why it didn't come the last time. */
  boardError: string | null
  tab: Sport | 'mine'
  /** The only league that is listed. */
  lg: string | null
  /** The game on screen. */
  d: GameDetail | null
  /** The coupon: at most one pick for each option. */
  c: CouponPick[]
  busy: boolean
  /** The user's bets, newest first. */
  mine: SportsTicket[]
  /** Why they didn't come the last time; undefined until they have been asked for. */
  mineError: string | null | undefined
  /** Results that wait to be shown, oldest first. */
  r: SportsTicket[]
  /** Ids of the results that were shown. */
  seen: string[]
  /** The last goal or card. */
  fx: { id: string; flash: MatchFlash; at: number } | null
  /** When a coupon was last accepted. */
  sent: number
  /** A coupon whose answer was lost, and its key: sent again as it is, it must not be paid twice. */
  lost: { k: string; coupon: string } | null
}

/** It is there from the start, for the results. What happens to it stands in `results.ts`, `actions.ts` and `live.ts`. */
export const useSportsBets = createStore<SportsBets>(() => ({
  g: [],
  cut: 10,
  off: 0,
  synced: 0,
  ok: false,
  boardError: null,
  tab: 'futebol',
  lg: null,
  d: null,
  c: [],
  busy: false,
  mine: [],
  mineError: undefined,
  r: [],
  seen: [],
  fx: null,
  sent: 0,
  lost: null,
}))
emptyOnSignOut(useSportsBets)
