// Three tables of five seats.
import { BLACKJACK_DEALERS, handTotal } from '#shared/casino/blackjack.ts'
import type { BlackjackHand, BlackjackSeat, BlackjackTable } from '#shared/casino/records.ts'
import {
  blackjackActionSchema,
  blackjackBetSchema,
  blackjackReactionSchema,
} from '#shared/protocol/requests/casino.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { isHousePlayer } from '../house/players.ts'
import { findActivePet } from '../pets/pet.ts'
import { purseOf } from '../wallet/wallet.ts'
import { nameOf } from '../worlds/rooms.ts'
import { act, countBets, type Hand, isOpen, moveOn, nextTurn, openRound } from './blackjack-round.ts'
import type { Round, Seat } from './blackjack-round.ts'
import { playRegular, regular } from './company.ts'
import { refund, stake } from './ledger.ts'
import { BLACKJACK } from './numbers.ts'
import { addToState } from './state.ts'
import { addTable, type Moment, tell, watch } from './tables.ts'

/**
 * The dealer is an index into BLACKJACK_DEALERS.
 */
const TABLES = [
  { id: 'sorte', name: 'Mesa da Sorte', dealer: 0 },
  { id: 'neon', name: 'Mesa Neon', dealer: 1 },
  { id: 'real', name: 'Mesa Real', dealer: 2 },
]
type Table = (typeof TABLES)[number] & { round: Round }

/** Where Duda keeps people company. */
const DUDAS_TABLE = 'sorte'
/** In each tenth of a second, so that she takes about one to think. */
const DUDAS_HASTE = 0.1

const frameId = ({ id }: Table) => `blackjack:${id}`
const isAt = (userId: string) => (seat: Seat | null) => seat?.userId === userId

export default function blackjack(app: App): void {
  // The rounds live in this closure, one per table, and are changed in place by the functions of
  // the round.
  const tables: Table[] = TABLES.map((table) => ({ ...table, round: openRound() }))
  const show = (table: Table) => tell(app, frameId(table))
  const seatAt = ({ round }: Table, userId: string) => round.seats.find(isAt(userId))
  // Someone who got up in mid-round still has a seat here but no longer counts as sitting, and so
  // may sit down at another table.
  const tableOf = (userId: string) => tables.find((table) => seatAt(table, userId)?.hasLeft === false)

  // A missing hand becomes an empty one with the status 'idle', so a seat without a bet has the
  // same shape as one with cards.
  const handView = (hand: Hand | undefined): BlackjackHand => ({
    bet: hand?.bet.amount ?? 0,
    cards: hand?.cards ?? [],
    status: hand?.status ?? 'idle',
    payout: hand?.payout,
  })
  // The chips, sent as coins, are added only to the reader's own seat. That is why a view is made
  // for each reader.
  function seatView({ userId, hands, active }: Seat, seat: number, reader: string): BlackjackSeat {
    const pet = findActivePet(app, userId)
    return {
      seat,
      userId,
      name: nameOf(app, userId),
      appearance: pet?.appearance,
      accessories: pet?.accessories,
      ...(userId === reader && { coins: purseOf(app, userId)?.chips }),
      ...handView(hands[0]),
      doubled: hands[0]?.doubled ?? false,
      splitHand: hands[1] ? handView(hands[1]) : null,
      activeHand: active,
    }
  }
  function view({ id, name, dealer, round }: Table, reader: string): BlackjackTable {
    const { phase, seats, activeSeat, dealerCards, deadline } = round
    // Until the players are done the second card goes out as null, so its value isn't in the data
    // at all.
    const isHoleHidden = phase === 'dealing' || phase === 'playing'
    return {
      id,
      name,
      dealer,
      seats: seats.map((seat, index) => seat && seatView(seat, index, reader)),
      phase,
      activeSeat,
      dealerCards: isHoleHidden ? [dealerCards[0], null] : dealerCards,
      deadline,
      serverNow: app.clock.now(),
    }
  }

  function leave(table: Table, userId: string): void {
    const { round } = table
    const index = round.seats.findIndex(isAt(userId))
    const seat = round.seats[index]
    if (!seat) return
    // Before the cards, or without a bet, the seat is simply freed and an open bet goes back.
    if (isOpen(round) || !seat.hands.length) {
      for (const { bet } of seat.hands) refund(app, bet)
      round.seats[index] = null
      // Not in mid-round: countBets would set the phase back to betting or waiting while others
      // are playing.
      if (isOpen(round)) countBets(round, app.clock.now())
    } else {
      seat.hasLeft = true
      // The hand stands with the cards it has and is paid at the end like the others.
      for (const hand of seat.hands) if (hand.status === 'playing') hand.status = 'stood'
      // Only if it was their turn, because nextTurn also renews the deadline of whoever is
      // playing.
      if (round.activeSeat === index) nextTurn(round, app.clock.now())
    }
    show(table)
  }

  /** Seats are for those who play. */
  function freeIdleSeats(table: Table, now: number): void {
    // During a round nobody can bet, so sitting without one isn't held against them until it is
    // over.
    if (!isOpen(table.round)) return
    for (const seat of table.round.seats) {
      if (!seat || seat.hands.length || isHousePlayer(app, seat.userId)) continue
      if (now - seat.idleSince < BLACKJACK.idleMs) continue
      // Goes through leave so that the bets are counted again: if all the others have bet, the
      // cards come sooner.
      leave(table, seat.userId)
      const dealer = BLACKJACK_DEALERS[table.dealer].name
      const message = 'Sem aposta, a cadeira fica livre. Volte quando quiser jogar!'
      app.gateway.send(seat.userId, 'BET_KICKED', { tableId: table.id, dealer, message })
    }
  }

  // Duda sits, bets and plays through the same routes as people do, so the same rules and refusals
  // apply.
  function playDuda({ round }: Table, random: () => number): void {
    const play = (what: string, body?: object) =>
      playRegular(app, 'duda', 'POST', `/bets/blackjack/${DUDAS_TABLE}/${what}`, body)
    const seat = round.seats.find(isAt(regular(app, 'duda')))
    if (!seat) return void play('sit')
    // A draw of 0.04 lets her act, one of 0.5 doesn't. On average that takes ten attempts.
    if (random() > DUDAS_HASTE) return
    // The phase is 'betting' only once somebody has bet, so she joins a round but doesn't open
    // one.
    if (round.phase === 'betting' && !seat.hands.length) play('bet', { amount: pickOne(random, [2, 5, 10]) })
    if (round.phase !== 'playing' || round.seats[round.activeSeat!] !== seat) return
    // She hits at 16 and stands at 17, much like the dealer, and never doubles or splits.
    play('action', { action: handTotal(seat.hands[seat.active].cards).total < 17 ? 'hit' : 'stand' })
  }

  for (const table of tables)
    addTable(app, frameId(table), {
      event: 'BET_TABLE',
      view: (reader) => view(table, reader),
      // A house player without a bet keeps no table awake.
      players: () =>
        table.round.seats
          .filter((seat) => seat !== null)
          .filter(({ userId, hands }) => hands.length || !isHousePlayer(app, userId))
          .map(({ userId }) => userId),
      tick(moment: Moment) {
        // Idle seats go first, as freeing one can change the deadline that moveOn then looks at.
        freeIdleSeats(table, moment.now)
        return moveOn(app, table.round, moment)
      },
      company: ({ random }) => {
        if (table.id === DUDAS_TABLE) playDuda(table, random)
      },
    })
  // The number of players includes seats whose owner left in mid-round, as they are still taken.
  // seatedAt doesn't count those.
  addToState(app, (userId) => ({
    tables: tables.map(({ id, name, dealer, round }) => ({
      id,
      name,
      dealer,
      players: round.seats.filter(Boolean).length,
    })),
    seatedAt: tableOf(userId)?.id ?? null,
  }))
  // Goes through every table, since somebody may have a standing hand at one and a seat at
  // another.
  app.onGone.push((userId) => tables.forEach((table) => leave(table, userId)))

  const findTable = (id: string) =>
    found(
      tables.find((table) => table.id === id),
      'Essa mesa não existe',
    )
  // The caller starts watching, everybody at the table gets the new state, and the answer carries
  // the caller's own view. After getting up one therefore goes on watching.
  const answer = (table: Table, userId: string) => {
    watch(app, frameId(table), userId)
    show(table)
    return { table: view(table, userId), coins: purseOf(app, userId)?.chips ?? null }
  }

  app.routes.get('/bets/blackjack/:id', ({ me, params }) => {
    const table = findTable(params.id)
    // Looking at a table is enough to follow it, without a seat.
    watch(app, frameId(table), me.id)
    return view(table, me.id)
  })

  app.routes.post('/bets/blackjack/:id/sit', ({ me, params }) => {
    const table = findTable(params.id)
    const { seats } = table.round
    const other = tableOf(me.id)
    // Sitting down twice at the same table is no error.
    if (other && other !== table) throw new Failure(409, `Levante-se da ${other.name} antes de sentar aqui`)
    const own = seatAt(table, me.id)
    const free = seats.indexOf(null)
    // Whoever comes back in mid-round gets the old seat again. Hands that leave let stand remain
    // so.
    if (own) own.hasLeft = false
    else if (free < 0) throw new Failure(409, 'Todos os lugares desta mesa estão ocupados')
    else {
      // The idle time starts with sitting down, which gives a newcomer the full time to bet.
      const idleSince = app.clock.now()
      seats[free] = { userId: me.id, hands: [], active: 0, idleSince, hasLeft: false }
    }
    return answer(table, me.id)
  })

  app.routes.post('/bets/blackjack/:id/bet', ({ me, params, body }) => {
    const table = findTable(params.id)
    const { amount } = check(blackjackBetSchema, body)
    const seat = seatAt(table, me.id)
    if (!seat) throw new Failure(409, 'Sente-se à mesa para apostar')
    if (seat.hands.length) throw new Failure(409, 'Você já apostou nesta rodada')
    if (!isOpen(table.round)) throw new Failure(409, 'As apostas desta rodada já fecharam')
    // Chips are taken only after all the checks, so a refused bet costs nothing.
    const bet = stake(app, { userId: me.id, game: 'blackjack', amount, label: table.name })
    seat.hands = [{ bet, cards: [], status: 'bet', doubled: false, payout: null }]
    // Has to follow the new hand, because the bets are counted from the hands in the seats.
    countBets(table.round, app.clock.now())
    return answer(table, me.id)
  })

  app.routes.post('/bets/blackjack/:id/action', ({ me, params, body }) => {
    const table = findTable(params.id)
    const { action } = check(blackjackActionSchema, body)
    const { phase, seats, activeSeat } = table.round
    // The phase is checked first, as outside of 'playing' there is no active seat to compare with.
    if (phase !== 'playing' || seats[activeSeat!]?.userId !== me.id)
      throw new Failure(409, 'Agora não é a sua vez')
    act(app, table.round, action)
    return answer(table, me.id)
  })

  app.routes.post('/bets/blackjack/:id/leave', ({ me, params }) => {
    const table = findTable(params.id)
    leave(table, me.id)
    return answer(table, me.id)
  })

  app.routes.post('/bets/blackjack/:id/reaction', ({ me, params, body }) => {
    const table = findTable(params.id)
    const { emoji } = check(blackjackReactionSchema, body)
    // Onlookers may react too. They have no seat, so the index -1 is sent as null. The round
    // itself isn't touched.
    const seat = table.round.seats.findIndex(isAt(me.id))
    tell(app, frameId(table), 'BET_REACTION', {
      id: newId(),
      tableId: table.id,
      userId: me.id,
      userName: nameOf(app, me.id),
      emoji,
      seatIndex: seat < 0 ? null : seat,
      isSpectator: seat < 0,
      timestamp: app.clock.now(),
    })
  })
}
