import { isReadable } from '#core/entities/readable.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from '#features/pet/index.ts'
import type {
  AviatorRound,
  BetFeedEntry,
  BlackjackTable,
  BlackjackTableEntry,
  CashierState,
  HorsesRound,
  MinesGame,
  RouletteRound,
  RoundGame,
  RoundsLobby,
  TableReaction,
} from '#shared/casino/records.ts'

interface Bets {
  /** Everybody's latest bets, newest first. */
  feed: BetFeedEntry[]
  aviator: AviatorRound | null
  /** The user's own game, also when it is over. */
  mines: MinesGame | null
  /** Why nothing has ever come, such as from a server without a casino. Null once it has, undefined before any answer. */
  loadError: string | null | undefined
  /** The blackjack tables, where the user has a seat, and the one on screen. */
  tables: BlackjackTableEntry[]
  seatedAt: string | null
  table: BlackjackTable | null
  /** The server's clock less this computer's. */
  offset: number
  /** At the open blackjack table, oldest first. */
  reactions: TableReaction[]
  dealerSay: { dealer: string; text: string; at: number } | null
  rounds: Record<RoundGame, RoundsLobby>
  /** The rounds on screen. */
  roulette: RouletteRound | null
  horses: HorsesRound | null
  cashier: CashierState | null
  /** The history is shown in place of the games. */
  hv: boolean
}

const NO_ROUNDS: RoundsLobby = { tables: [], playingAt: null }

/** What happens to it stands in `actions.ts` and `events.ts`. */
export const useBets = createStore<Bets>(() => ({
  feed: [],
  aviator: null,
  mines: null,
  loadError: undefined,
  tables: [],
  seatedAt: null,
  table: null,
  offset: 0,
  reactions: [],
  dealerSay: null,
  rounds: { roulette: NO_ROUNDS, horses: NO_ROUNDS },
  roulette: null,
  horses: null,
  cashier: null,
  hv: false,
}))
emptyOnSignOut(useBets)

type TimedField = 'aviator' | 'table' | RoundGame
type Timed<Field extends TimedField> = NonNullable<Bets[Field]>

/**
 * Answers and events overtake each other: an older record changes nothing, and the balance that came with it is out of
 * date, too. False then.
 */
export function applyTimed<Field extends TimedField>(field: Field, record: Timed<Field>): boolean {
  if (!isReadable(record, ({ serverNow }) => Number.isFinite(serverNow))) return false
  const held = useBets.getState()[field]
  const isSame = held && (!('id' in held) || held.id === (record as { id?: string }).id)
  if (isSame && record.serverNow < held.serverNow) return false
  useBets.setState({ [field]: record, offset: record.serverNow - wallTime() })
  return true
}

/** The same for something that may have been closed meanwhile, which it must not open again. */
export function applyOpen<Field extends 'table' | RoundGame>(field: Field, record: Timed<Field>): boolean {
  return useBets.getState()[field]?.id === record.id && applyTimed(field, record)
}
