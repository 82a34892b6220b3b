import { api } from '#core/net/api.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { createStore } from '#core/state/store.ts'
import type { SportsBoard, SportsGame, SportsTeam } from '#shared/casino/sports-records.ts'

/** A bet on a match, once it is decided. */
export interface SettledBet {
  id: string
  s: 'won' | 'lost' | 'refunded'
  /** The kind of market. */
  mk: string
  /** What was bet on. */
  ol: string
  /** The stake in chips, and what came back, stake included. */
  a: number
  pay?: number | null
  /** The event's. */
  title: string
  home?: SportsTeam | null
  away?: SportsTeam | null
  score?: { h: number; a: number } | null
}

interface SportsBets {
  /** The board: what can be bet on. */
  g: SportsGame[]
  /** Results that wait to be shown, oldest first. */
  r: SettledBet[]
  /** The first one has been seen. */
  next: () => void
}

export const useSportsBets = createStore<SportsBets>((set, get) => ({
  g: [],
  r: [],
  next: () => {
    const [seen, ...r] = get().r
    if (!seen) return
    set({ r })
    // Should this fail, it is shown again at the next start.
    api.post('/bets/sports/seen', { ids: [seen.id] }).catch(() => {})
  },
}))

/** Never fails: the store then keeps what it had. */
export async function loadSports(): Promise<void> {
  const board = await api.get<SportsBoard>('/bets/sports/board').catch(() => null)
  if (board) useSportsBets.setState({ g: board.games })
}

/** Gives those that were not yet waiting. */
function queue(bets: SettledBet[]): SettledBet[] {
  const { r } = useSportsBets.getState()
  const added = bets.filter(({ id }) => !r.some((waiting) => waiting.id === id))
  if (added.length) useSportsBets.setState({ r: [...r, ...added] })
  return added
}

export function onBetSportResult({ bets }: { bets: SettledBet[] }): void {
  if (queue(bets).some(({ s }) => s === 'won')) playCue('mention')
}

/** What was decided while the user was away. */
export async function loadUnseenSportsResults(): Promise<void> {
  const answer = await api.get<{ bets: SettledBet[] }>('/bets/sports/unseen').catch(() => null)
  if (answer) queue(answer.bets)
}
