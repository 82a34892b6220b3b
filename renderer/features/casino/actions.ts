import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { errorText, isAnswerLost, isCancelled } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { newest } from '#core/state/newest.ts'
import { showToast } from '#core/ui/store.ts'
import { expectBalance, later, patchPet, usePet } from '#features/pet/index.ts'
import type {
  BetFeedEntry,
  BetsState,
  BlackjackTable,
  CashierState,
  RoundGame,
  TableBet,
  TableReaction,
  TableRound,
} from '#shared/casino/records.ts'
import type { AddressOf } from '#shared/protocol/requests.ts'
import { applyOpen, applyTimed, useBets } from './store.ts'

export const FEED_MAX = 60
const REACTIONS_MAX = 24
const REACTION_MS = 2600

export const myId = (): string => useSession.getState().user?.id ?? ''

/** Only in a pet that is here. */
export function setPetChips(chips: number): void {
  if (usePet.getState().pet && usePet.getState().pet?.chips !== chips) patchPet({ chips })
}

/** Tells why a request failed, and gives null for it. */
export async function betCall<T>(request: () => Promise<T>): Promise<T | null> {
  try {
    return await request()
  } catch (error) {
    if (!isCancelled(error)) showToast(errorText(error), 'info')
    return null
  }
}

/** Counts where the user sat down or got up: a snapshot asked for before knows nothing of it. */
let seatChanges = 0

async function fetchBets(): Promise<void> {
  const before = useBets.getState()
  const chipsBefore = usePet.getState().pet?.chips
  const seatsBefore = seatChanges
  const state = await api.get('/bets/state')
  const { aviator, feed, tables, seatedAt, roulette, horses } = state
  const isNewest = applyTimed('aviator', aviator)
  // Chips that changed meanwhile did so by an event, which is newer.
  if (isNewest && usePet.getState().pet?.chips === chipsBefore) setPetChips(state.coins)
  useBets.setState((held) => ({
    feed: withNews(feed, held.feed, before.feed),
    tables,
    mines: held.mines === before.mines ? minesFrom(state) : held.mines,
    ...(seatChanges === seatsBefore && { seatedAt, rounds: { roulette, horses } }),
  }))
}

/** Bets that changed while the snapshot was on its way are newer than it. */
function withNews(feed: BetFeedEntry[], held: BetFeedEntry[], before: BetFeedEntry[]): BetFeedEntry[] {
  const news = held.filter((entry) => !before.includes(entry))
  const known = new Set(news.map(({ id }) => id))
  return [...news, ...feed.filter(({ id }) => !known.has(id))].slice(0, FEED_MAX)
}

/** A game that is over stays on screen. One that the server no longer knows can't be played on. */
function minesFrom({ mines }: BetsState) {
  const held = useBets.getState().mines
  return mines ?? (held?.status === 'playing' ? null : held)
}

/** Never fails: the store then keeps what it had. */
export const loadBets = newest(async () => {
  try {
    await fetchBets()
    useBets.setState({ loadError: null })
  } catch (error) {
    if (!isCancelled(error) && useBets.getState().loadError !== null)
      useBets.setState({ loadError: errorText(error) })
  }
})

/** Which table the user asked to see last. The answer for an earlier one comes too late. */
const wanted: Partial<Record<'table' | RoundGame, string>> = {}

async function open(
  field: 'table' | RoundGame,
  path: AddressOf<'GET', BlackjackTable | TableRound>,
  id: string,
): Promise<void> {
  wanted[field] = id
  const isOpen = useBets.getState()[field]?.id === id
  try {
    const record = await api.get(path)
    if (wanted[field] !== id) return
    if (field === 'table' && useBets.getState().table?.id !== id)
      useBets.setState({ reactions: [], dealerSay: null })
    applyTimed(field, record as never)
  } catch (error) {
    // Nobody asked to see it again: what is there stays, and the next try may succeed.
    if (wanted[field] === id && !isOpen && !isCancelled(error)) showToast(errorText(error), 'error')
  }
}

/** Opens a blackjack table, or fetches the open one again. */
export const openTable = (id: string) => open('table', `/bets/blackjack/${id}`, id)

/** The seat stays taken. */
export function closeTable(): void {
  delete wanted.table
  useBets.setState({ table: null, reactions: [], dealerSay: null })
}

/** The user has sat down at a blackjack table, or got up. */
export function setSeatedAt(seatedAt: string | null): void {
  seatChanges++
  useBets.setState({ seatedAt })
}

/** The tables that the user has left, perhaps with chips on them: the lobby must not lead back there. */
const left = new Set<string>()

/** Opens a table of the roulette or a race track, or fetches the open one again. */
export function openRound(game: RoundGame, id: string): Promise<void> {
  left.delete(`${game}/${id}`)
  return open(game, `/bets/${game}/${id}`, id)
}

/** Where the user still has chips the game goes on by itself. */
export function goOnPlaying(game: RoundGame, playingAt: string | null): void {
  if (playingAt && !left.has(`${game}/${playingAt}`)) void openRound(game, playingAt)
}

export function closeRound(game: RoundGame): void {
  delete wanted[game]
  const { [game]: round } = useBets.getState()
  if (!round) return
  left.add(`${game}/${round.id}`)
  useBets.setState({ [game]: null })
  void api.post(`/bets/${game}/${round.id}/leave`).catch(() => {})
  void loadBets()
}

/** For a panel that closes: chips for which nobody starts a round would be forgotten. Under a countdown they play on. */
export function leaveIdleRounds(): void {
  const { roulette, horses } = useBets.getState()
  for (const round of [roulette, horses])
    if (round?.phase === 'betting' && round.deadline === null) closeRound(round.game)
}

/** An answer or an event about a table of the roulette or a race track. */
export const onBetRound = (round: TableRound): boolean =>
  round.game === 'roulette' ? applyOpen('roulette', round) : applyOpen('horses', round)

/** All of the user's bets in this round, in place of those before. False when they were refused. */
export async function placeTableBets(game: RoundGame, id: string, bets: TableBet[]): Promise<boolean> {
  let isLost = false
  const putBalance = expectBalance()
  const answer = await betCall(() =>
    api.put(`/bets/${game}/${id}/bets`, { bets }).catch((error) => {
      isLost = isAnswerLost(error)
      throw error
    }),
  )
  if (!answer && useBets.getState()[game]?.id === id) {
    const refreshed = openRound(game, id)
    // The chips may lie on the table: until that is known, the next one would take their place.
    if (isLost) await refreshed
  }
  if (answer && onBetRound(answer.table) && answer.coins !== null) putBalance({ chips: answer.coins })
  return answer !== null
}

export async function readyRound(game: RoundGame, id: string): Promise<void> {
  const round = await betCall(() => api.post(`/bets/${game}/${id}/ready`))
  if (round) onBetRound(round)
}

/** The cashier's record carries both balances. */
export function applyCashier(cashier: CashierState): void {
  useBets.setState({ cashier })
  const { chips, coins } = cashier
  const { pet } = usePet.getState()
  if (pet && (pet.chips !== chips || pet.coins !== coins)) patchPet({ chips, coins })
}

export function showTableReaction(reaction: TableReaction): void {
  // An event may come twice.
  if (useBets.getState().reactions.some(({ id }) => id === reaction.id)) return
  useBets.setState(({ reactions }) => ({ reactions: [...reactions, reaction].slice(-REACTIONS_MAX) }))
  later(REACTION_MS, () =>
    useBets.setState(({ reactions }) => ({ reactions: reactions.filter(({ id }) => id !== reaction.id) })),
  )
}

let ownReactions = 0

/** Shows it at once; the server's copy of it is passed over. */
export async function sendReaction(emoji: string): Promise<void> {
  const { table } = useBets.getState()
  if (!table) return
  const userId = myId()
  const seatIndex = table.seats.find((seat) => seat?.userId === userId)?.seat ?? null
  showTableReaction({
    id: `local-${++ownReactions}`,
    tableId: table.id,
    userId,
    userName: '',
    emoji,
    seatIndex,
    isSpectator: seatIndex === null,
    timestamp: wallTime(),
  })
  await betCall(() => api.post(`/bets/blackjack/${table.id}/reaction`, { emoji }))
}
