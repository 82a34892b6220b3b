// A round of blackjack from the first bet to the payout. Who sits where is the table's matter.
import { type BlackjackCard, cardValue, handTotal } from '#shared/casino/blackjack.ts'
import type { BlackjackStatus, BlackjackTable } from '#shared/casino/records.ts'
import { shuffled } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { type Bet, changeStake, settle, stake } from './ledger.ts'
import { BLACKJACK } from './numbers.ts'
import type { Moment } from './tables.ts'

/**
 * The status goes from 'bet' to 'playing' or 'blackjack' with the cards, and from 'playing' to
 * 'stood' or 'bust'. Paying turns 'stood' into 'won', 'lost' or 'push'. The payout is null until
 * then.
 */
export interface Hand {
  bet: Bet
  cards: BlackjackCard[]
  status: BlackjackStatus
  doubled: boolean
  payout: number | null
}

export interface Seat {
  userId: string
  /** None without a bet, two after a split. */
  hands: Hand[]
  /** The one being played. */
  active: 0 | 1
  /** When they last had something to do with the game. */
  idleSince: number
  /** Got up in mid-round: the hands still stand. */
  hasLeft: boolean
}

/**
 * The phases run waiting, betting, dealing, playing, dealer, settled and back to waiting. The
 * deadline is null only while waiting, and activeSeat is set only while playing.
 */
export interface Round {
  phase: BlackjackTable['phase']
  seats: (Seat | null)[]
  activeSeat: number | null
  shoe: BlackjackCard[]
  dealerCards: BlackjackCard[]
  deadline: number | null
}

export type Action = 'hit' | 'stand' | 'double' | 'split'

const DECK = (['S', 'H', 'D', 'C'] as const).flatMap((s) =>
  ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'].map((r) => ({ r, s })),
)
const SHOE = Array.from({ length: BLACKJACK.decks }, () => DECK).flat()

const total = (cards: BlackjackCard[]) => handTotal(cards).total
/**
 * A 21 of three cards isn't a natural. A split hand can look like one, but only deal gives the
 * status 'blackjack', so after a split 21 is paid like any other win.
 */
const isNatural = (cards: BlackjackCard[]) => cards.length === 2 && total(cards) === 21

export const openRound = (): Round => ({
  phase: 'waiting',
  seats: Array.from({ length: BLACKJACK.seats }, () => null),
  activeSeat: null,
  shoe: [],
  dealerCards: [],
  deadline: null,
})

const seated = ({ seats }: Round) => seats.filter((seat) => seat !== null)
const handsOf = (round: Round) => seated(round).flatMap(({ hands }) => hands)
/** Before the cards: bets can be made, and taken back. */
export const isOpen = ({ phase }: Round): boolean => phase === 'waiting' || phase === 'betting'

/** What a stake of 1 is worth in the end. */
export function worthOf({ cards, status }: Pick<Hand, 'cards' | 'status'>, dealer: BlackjackCard[]): number {
  // Comes first, so a bust hand loses even if the dealer goes bust too.
  if (status === 'bust') return 0
  if (status === 'blackjack') return isNatural(dealer) ? 1 : 2.5
  const [mine, theirs] = [total(cards), total(dealer)]
  if (isNatural(dealer)) return 0
  // The worth includes the stake itself. With a bet of 10, 20 against 18 returns 20, a tie returns
  // 10, and a blackjack returns 25.
  return theirs > 21 || mine > theirs ? 2 : mine === theirs ? 1 : 0
}

/** After a bet, or when somebody got up. */
export function countBets(round: Round, now: number): void {
  const bets = handsOf(round).length
  round.phase = bets ? 'betting' : 'waiting'
  if (!bets) round.deadline = null
  else {
    // The first bet starts the countdown, and later ones don't extend it.
    round.deadline ??= now + BLACKJACK.bettingMs
    // Once everybody seated has bet there is nobody to wait for. The minimum makes sure that this
    // can only shorten the wait.
    if (seated(round).every(({ hands }) => hands.length))
      round.deadline = Math.min(round.deadline, now + BLACKJACK.allBetMs)
  }
}

function deal(round: Round, { now, random }: Moment): void {
  // Each round starts with a full, newly shuffled shoe. Cards are taken from its end.
  round.shoe = shuffled(random, SHOE)
  const two = () => [round.shoe.pop()!, round.shoe.pop()!]
  for (const hand of handsOf(round)) {
    hand.cards = two()
    hand.status = isNatural(hand.cards) ? 'blackjack' : 'playing'
  }
  round.dealerCards = two()
  round.phase = 'dealing'
  round.deadline = now + BLACKJACK.dealingMs
}

/** The next hand that can still be played, else the dealer. */
export function nextTurn(round: Round, now: number): void {
  // Searches from the first seat every time, so a player who hit and can go on keeps the turn,
  // with a new deadline.
  const index = round.seats.findIndex((seat) => seat?.hands.some(({ status }) => status === 'playing'))
  round.activeSeat = index < 0 ? null : index
  round.phase = index < 0 ? 'dealer' : 'playing'
  round.deadline = now + (index < 0 ? BLACKJACK.drawMs : BLACKJACK.decisionMs)
  // With no hand left to play the index is -1, which finds no seat.
  const seat = round.seats[index]
  // After a split the first hand is played to its end before the second.
  if (seat) seat.active = seat.hands[0].status === 'playing' ? 0 : 1
}

const standIfFull = (hand: Hand) => {
  const sum = total(hand.cards)
  // Reaching 21 ends the hand without a decision. This also turns a doubled hand from 'stood' into
  // 'bust' if its last card was too much.
  if (sum >= 21) hand.status = sum > 21 ? 'bust' : 'stood'
}

/** A decision of the one whose turn it is. */
export function act(app: App, round: Round, action: Action): void {
  // Expects the phase 'playing', as otherwise there is no active seat. Both the route and moveOn
  // check this.
  const { hands, active, userId } = round.seats[round.activeSeat!]!
  const hand = hands[active]
  const { cards, bet } = hand
  if (action === 'stand') hand.status = 'stood'
  if (action === 'hit') cards.push(round.shoe.pop()!)
  if (action === 'double') {
    if (cards.length !== 2) throw new Failure(409, 'Só dá para dobrar com as duas primeiras cartas')
    // The stake is raised before the card is drawn. If that fails, hand and shoe are unchanged.
    changeStake(app, bet, bet.amount * 2)
    cards.push(round.shoe.pop()!)
    Object.assign(hand, { doubled: true, status: 'stood' })
  }
  if (action === 'split') {
    const [first, second] = cards
    // Compares values and not ranks, and a seat that has two hands already can't split again.
    if (hands.length > 1 || cards.length !== 2 || cardValue(first) !== cardValue(second))
      throw new Failure(409, 'Só dá para dividir duas cartas do mesmo valor, uma vez por rodada')
    const { game, amount, label } = bet
    const other = stake(app, { userId, game, amount, label })
    // Split aces get one card each and then stand.
    const status = first.r === 'A' ? 'stood' : 'playing'
    Object.assign(hand, { cards: [first, round.shoe.pop()!], status })
    // Copies the first hand after its status was set, so both get the same one, but has its own
    // bet and cards.
    hands.push({ ...hand, bet: other, cards: [second, round.shoe.pop()!] })
  }
  hands.forEach(standIfFull)
  nextTurn(round, app.clock.now())
}

function pay(app: App, round: Round, now: number): void {
  for (const hand of handsOf(round)) {
    const worth = worthOf(hand, round.dealerCards)
    hand.payout = settle(app, hand.bet, hand.bet.amount * worth)
    // A blackjack against a dealer's natural also ends as a push. Other blackjacks and bust hands
    // keep their status, because the next line renames only 'stood'.
    if (worth === 1) hand.status = 'push'
    else if (hand.status === 'stood') hand.status = worth ? 'won' : 'lost'
  }
  round.phase = 'settled'
  round.activeSeat = null
  round.deadline = now + BLACKJACK.settledMs
}

function clear(round: Round, now: number): void {
  round.seats = round.seats.map((seat) => {
    // A seat given up in mid-round had to stay until its hands were paid. Now it is free.
    if (!seat || seat.hasLeft) return null
    // The idle time starts anew only for those who played. Whoever sat out keeps the old time and
    // can lose the seat.
    return { ...seat, hands: [], active: 0, idleSince: seat.hands.length ? now : seat.idleSince }
  })
  Object.assign(round, { phase: 'waiting', dealerCards: [], deadline: null })
}

/** Does what is due at the deadline. */
export function moveOn(app: App, round: Round, moment: Moment): boolean {
  const { now } = moment
  const { phase, deadline, dealerCards } = round
  // True means that something changed, false that nothing is due yet.
  if (deadline === null || now < deadline) return false
  if (phase === 'betting') deal(round, moment)
  else if (phase === 'dealing') {
    if (isNatural(dealerCards)) {
      // With a natural the dealer ends the round before anybody decides. The hands must be 'stood'
      // first, or pay would leave them as 'playing'.
      for (const hand of handsOf(round)) if (hand.status === 'playing') hand.status = 'stood'
      pay(app, round, now)
    } else nextTurn(round, now)
  } else if (phase === 'playing') act(app, round, 'stand')
  else if (phase === 'settled') clear(round, now)
  else if (total(dealerCards) < 17 && handsOf(round).some(({ status }) => status === 'stood')) {
    // One card per deadline, so each can be seen. The dealer goes on at 16 and stops at 17, and
    // doesn't draw at all if only bust hands and blackjacks are left, since further cards couldn't
    // change their result.
    dealerCards.push(round.shoe.pop()!)
    round.deadline = now + BLACKJACK.drawMs
  } else pay(app, round, now)
  return true
}
