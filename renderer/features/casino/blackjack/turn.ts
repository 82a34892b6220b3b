import { cardValue } from '#shared/casino/blackjack.ts'
import type { BlackjackHand, BlackjackSeat, BlackjackTable } from '#shared/casino/records.ts'

/** The hand that the seat is playing. */
export const activeHand = (seat: BlackjackSeat): BlackjackHand =>
  (seat.activeHand === 1 && seat.splitHand) || seat

export interface Choices {
  canBet: boolean
  canAct: boolean
  canDouble: boolean
  canSplit: boolean
}

/** What the holder of a seat may do now. */
export function choicesOf(table: BlackjackTable, seat: BlackjackSeat | null, chips: number): Choices {
  if (!seat) return { canBet: false, canAct: false, canDouble: false, canSplit: false }
  const { phase, activeSeat } = table
  const hand = activeHand(seat)
  const canAct = phase === 'playing' && activeSeat === seat.seat && hand.status === 'playing'
  const [first, second] = seat.cards
  const isPair = seat.cards.length === 2 && cardValue(first!) === cardValue(second!)
  return {
    canBet: (phase === 'waiting' || phase === 'betting') && seat.status === 'idle',
    canAct,
    canDouble: canAct && hand.cards.length === 2 && chips >= hand.bet,
    canSplit: canAct && !seat.splitHand && isPair && chips >= seat.bet,
  }
}
