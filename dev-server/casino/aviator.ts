// One endless row of flights for everybody.
import { AVIATOR_BETTING_MS, aviatorMultiplier, worthAt } from '#shared/casino/games.ts'
import type { AviatorRound } from '#shared/casino/records.ts'
import { clamp } from '#shared/numbers.ts'
import { aviatorBetSchema } from '#shared/protocol/requests/casino.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { purseOf } from '../wallet/wallet.ts'
import { nameOf } from '../worlds/rooms.ts'
import { playRegular, type Regular, REGULARS } from './company.ts'
import { type Bet, settle, stake } from './ledger.ts'
import { AVIATOR } from './numbers.ts'
import { addToState } from './state.ts'
import { addTable, type Moment, tell, watch } from './tables.ts'

const TABLE = 'aviator'

/**
 * Somebody's bet on this flight. Still riding: both cashout and payout are null. Cashed out: both
 * are set. Lost: cashout stays null and payout is what settling at zero gave.
 */
interface Rider {
  bet: Bet
  /** The multiplier at which the server cashes out by itself. */
  auto: number | null
  cashout: number | null
  payout: number | null
}

interface Flight {
  phase: AviatorRound['phase']
  riders: Rider[]
  /** Secret until it is reached. */
  crash: number
  /**
   * Also the moment of take-off: the multiplier is worked out from the time passed since then.
   */
  bettingEndsAt: number
  /** House players who will bet, and when. */
  crew: { who: Regular; at: number }[]
}

/** Whoever aims for m gets there in 97 of 100 × m flights. */
export const drawCrash = (random: () => number): number =>
  clamp(Math.floor(AVIATOR.returns / (1 - random())) / 100, 1, AVIATOR.highest)

/**
 * The crash is drawn before anybody bets, so no bet can influence it. Two different house players
 * get a moment between 10% and 70% of the betting time: a draw of 0.5 gives 0.1 + 0.6 × 0.5, or
 * 40%.
 */
const nextFlight = ({ now, random }: Moment): Flight => ({
  phase: 'betting',
  riders: [],
  crash: drawCrash(random),
  bettingEndsAt: now + AVIATOR_BETTING_MS,
  crew: shuffled(random, REGULARS)
    .slice(0, 2)
    .map((who) => ({ who, at: now + AVIATOR_BETTING_MS * (0.1 + 0.6 * random()) })),
})

export default function aviator(app: App): void {
  // Filled with drawn crashes, so the list of past flights has its full length from the start.
  const history = Array.from({ length: AVIATOR.history }, () => drawCrash(app.random))
  const moment = (): Moment => ({ now: app.clock.now(), random: app.random })
  let flight = nextFlight(moment())
  // When the crashed phase is over; it has a meaning only during that phase.
  let endsAt = 0

  function cashOut(rider: Rider, multiplier: number): void {
    rider.cashout = multiplier
    rider.payout = settle(app, rider.bet, worthAt(rider.bet.amount, multiplier), multiplier)
  }

  // Takes the flight at most one phase further and returns whether there is something new to show,
  // which decides if the table is told.
  function tick({ now, random }: Moment): boolean {
    if (flight.phase === 'betting') {
      if (now < flight.bettingEndsAt) return false
      flight.phase = 'flying'
      return true
    }
    if (flight.phase === 'crashed') {
      if (now < endsAt) return false
      flight = nextFlight({ now, random })
      return true
    }
    // Held at the crash, because a tick can come late. With a crash at 2.00 and a clock already at
    // 2.10, an automatic cash-out at 2.00 is still paid and one at 2.05 is lost.
    const reached = Math.min(flight.crash, aviatorMultiplier(now - flight.bettingEndsAt))
    const flying = flight.riders.filter(({ cashout }) => cashout === null)
    const leaving = flying.filter(({ auto }) => auto !== null && auto <= reached)
    // Paid at the multiplier the rider chose, not at the one this tick happened to reach: 1.5 pays
    // 1.5 even if the tick comes at 1.53. It has to come before the losses are settled.
    for (const rider of leaving) cashOut(rider, rider.auto!)
    if (reached < flight.crash) return leaving.length > 0
    // The list was made before the automatic cash-outs, so those just paid must be passed over or
    // their bets would be settled twice.
    for (const rider of flying) if (rider.cashout === null) rider.payout = settle(app, rider.bet, 0)
    flight.phase = 'crashed'
    endsAt = now + AVIATOR.crashedMs
    history.unshift(flight.crash)
    // Cutting the length drops the oldest entry, as new ones are put in front.
    history.length = AVIATOR.history
    return true
  }

  function view(): AviatorRound {
    const { phase, riders, crash, bettingEndsAt } = flight
    return {
      phase,
      players: riders.map(({ bet: { userId, amount }, cashout, payout }) => ({
        userId,
        name: nameOf(app, userId),
        bet: amount,
        cashout,
        payout,
      })),
      history,
      ...(phase === 'crashed' && { crash }),
      bettingEndsAt,
      ...(phase !== 'betting' && { startAt: bettingEndsAt }),
      serverNow: app.clock.now(),
    }
  }

  addTable(app, TABLE, {
    event: 'BET_AVIATOR',
    view,
    // Everybody with a bet on the present flight, including those who have already cashed out.
    players: () => flight.riders.map(({ bet }) => bet.userId),
    tick,
    wake: (now) => (flight = nextFlight(now)),
    company({ now, random }) {
      if (flight.phase !== 'betting') return
      const boarding = flight.crew.filter(({ at }) => at <= now)
      // Taken off the list before they bet, so each of them tries only once per flight, even if
      // the bet is refused.
      flight.crew = flight.crew.filter(({ at }) => at > now)
      for (const { who } of boarding)
        playRegular(app, who, 'POST', '/bets/aviator', {
          bet: pickOne(random, [1, 2, 5, 10]),
          autoCashout: pickOne(random, [1.3, 1.5, 2, 2.5, 4]),
        })
    },
  })
  addToState(app, (userId) => {
    watch(app, TABLE, userId)
    return { aviator: view() }
  })

  /** What is asked counts by this moment, not by the last tick. */
  const catchUp = () => tick(moment()) && tell(app, TABLE)
  // One bet per person and flight, which the betting route sees to, so the first match is the only
  // one.
  const rideOf = (userId: string) => flight.riders.find(({ bet }) => bet.userId === userId)
  const answer = (userId: string) => {
    tell(app, TABLE)
    return { coins: purseOf(app, userId)?.chips ?? null, state: view() }
  }

  app.routes.post('/bets/aviator', ({ me, body }) => {
    const { bet: amount, autoCashout } = check(aviatorBetSchema, body)
    watch(app, TABLE, me.id)
    // Betting time may have run out since the last tick; without this a late bet would still be
    // accepted.
    catchUp()
    if (flight.phase !== 'betting') throw new Failure(409, 'O avião já decolou. Aposte no próximo voo')
    if (rideOf(me.id)) throw new Failure(409, 'Você já apostou neste voo')
    // The stake is taken after every refusal above, so a bet that is turned down here costs
    // nothing.
    const bet = stake(app, { userId: me.id, game: 'aviator', amount })
    flight.riders.push({ bet, auto: autoCashout ?? null, cashout: null, payout: null })
    return answer(me.id)
  })

  app.routes.post('/bets/aviator/cashout', ({ me }) => {
    // May itself play out the crash or an automatic cash-out that fell due since the last tick,
    // and the checks below then go by the result.
    catchUp()
    const ride = rideOf(me.id)
    if (!ride) throw new Failure(409, 'Você não tem aposta neste voo')
    // Asked again after an answer that was lost, it pays nothing more.
    if (ride.cashout !== null) return answer(me.id)
    if (flight.phase === 'betting') throw new Failure(409, 'O avião ainda não decolou')
    if (flight.phase === 'crashed') throw new Failure(409, 'Tarde demais: o avião já tinha ido embora')
    cashOut(ride, aviatorMultiplier(app.clock.now() - flight.bettingEndsAt))
    return answer(me.id)
  })
}
