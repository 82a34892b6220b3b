import { isReadable } from '#core/entities/readable.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { showToast } from '#core/ui/store.ts'
import { later, loadPet } from '#features/pet/index.ts'
import type {
  AviatorRound,
  BetFeedEntry,
  BlackjackTable,
  CashierState,
  KickNotice,
  TableReaction,
} from '#shared/casino/records.ts'
import { applyCashier, FEED_MAX, loadBets, myId, setPetChips, showTableReaction } from './actions.ts'
import { applyOpen, applyTimed, useBets } from './store.ts'
import './reconnect.ts'

export { onBetRound } from './actions.ts'
export { onBetSport } from './sports/live.ts'

const DEALER_SAY_MS = 8000

const isCashier = ({ chips, coins, pending }: CashierState) =>
  Number.isFinite(chips) && Number.isFinite(coins) && Array.isArray(pending)

export function onBetCashier(cashier: CashierState): void {
  if (isReadable(cashier, isCashier)) applyCashier(cashier)
}

const isBet = ({ id, game, name, bet }: BetFeedEntry) => id && game && name && Number.isFinite(bet)

export function onBetFeed(entry: BetFeedEntry): void {
  if (!isReadable(entry, isBet)) return
  useBets.setState(({ feed }) => ({
    feed: [entry, ...feed.filter(({ id }) => id !== entry.id)].slice(0, FEED_MAX),
  }))
}

const myFlight = (round: AviatorRound | null) => round?.players.find(({ userId }) => userId === myId())

export function onBetAviator(round: AviatorRound): void {
  const before = myFlight(useBets.getState().aviator)
  if (!applyTimed('aviator', round) || before?.cashout !== null) return
  // The event tells what was won or lost, but not the balance.
  const isPaid = typeof myFlight(round)?.cashout === 'number'
  if (isPaid) void loadBets()
  if (isPaid || round.phase === 'crashed') void loadPet()
}

export function onBetTable(table: BlackjackTable): void {
  if (!applyOpen('table', table)) return
  const seat = table.seats.find((taken) => taken?.userId === myId())
  if (typeof seat?.coins === 'number') setPetChips(seat.coins)
  if (seat && table.phase === 'settled' && seat.status !== 'idle') void loadPet()
}

export function onBetReaction(reaction: TableReaction): void {
  if (useBets.getState().table?.id === reaction.tableId && reaction.userId !== myId())
    showTableReaction(reaction)
}

export function onBetKicked({ tableId, dealer, message }: KickNotice): void {
  if (useBets.getState().table?.id === tableId) {
    const dealerSay = { dealer, text: message, at: wallTime() }
    useBets.setState({ dealerSay })
    later(DEALER_SAY_MS, () => {
      if (useBets.getState().dealerSay === dealerSay) useBets.setState({ dealerSay: null })
    })
  } else showToast(`${dealer}: ${message}`, 'info')
  void loadBets()
}
