// Tables at which everybody bets on the same draw. The rules say what can be bet on and what is drawn.
import type {
  RoundGame,
  RoundsLobby,
  TableBet,
  TableLimits,
  TablePlayer,
  TableRound,
} from '#shared/casino/records.ts'
import { roundCents } from '#shared/numbers.ts'
import { tableBetsSchema } from '#shared/protocol/requests/casino.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { isHousePlayer } from '../house/players.ts'
import { findActivePet } from '../pets/pet.ts'
import { purseOf } from '../wallet/wallet.ts'
import { nameOf } from '../worlds/rooms.ts'
import { playRegular, type Regular } from './company.ts'
import { announce, type Bet, changeStake, refund, settle, stake, tableCap } from './ledger.ts'
import { ROUNDS } from './numbers.ts'
import { addToState } from './state.ts'
import { addTable, type Moment, tell, watch } from './tables.ts'

/** `Card`: what is known before the draw. `Outcome`: all that decides about a bet. */
export interface RoundRules<Card, Outcome, Result extends Outcome> {
  game: RoundGame
  event: 'BET_ROULETTE' | 'BET_HORSES'
  tables: readonly { id: string; name: string; limits: TableLimits }[]
  runMs: number
  /**
   * Called when a round opens, so the card is there to be seen while people bet.
   */
  openCard: (random: () => number) => Card
  /** What may lie on a spot; null where there is none. */
  limitOf: (spot: string, limits: TableLimits) => number | null
  /**
   * The bank's risk is the worst case among these. An outcome that `draw` can give but that is
   * missing here would not be counted.
   */
  outcomes: readonly Outcome[]
  /** What one chip on a spot is worth in the end, itself included. */
  worth: (spot: string, outcome: Outcome, card: Card) => number
  /**
   * Called once betting has closed. The result may hold more than the outcome, such as a seed for
   * the screens, as long as `worth` doesn't need it.
   */
  draw: (random: () => number, card: Card) => Result
  /** What only this game's record has. `past` is newest first, without the result that is still to come. */
  view: (card: Card, past: readonly Result[]) => object
  /** Where a house player puts a chip. */
  fancy: (random: () => number) => string
}

interface Player {
  /**
   * The ledger's own object. It stays the same through all changes of a round, and its amount is
   * the sum of `bets`.
   */
  bet: Bet
  bets: TableBet[]
  color: number
  isReady: boolean
  /**
   * Set when somebody leaves after betting has closed. The bet stays and is paid; only the lobby
   * no longer counts them as playing.
   */
  hasLeft: boolean
  payout: number | null
}

/**
 * Lives as long as the server. A new round overwrites everything but the id, name, limits and past
 * results.
 */
interface Table<Card, Result> {
  id: string
  name: string
  limits: TableLimits
  /**
   * Goes from betting to running to result, and then to betting in a new round.
   */
  phase: 'betting' | 'running' | 'result'
  round: number
  card: Card
  players: Map<string, Player>
  /** What the bank loses if the worst comes. */
  exposure: number
  /** When the phase ends; while betting null until somebody is ready. */
  endsAt: number | null
  startedAt: number | null
  /**
   * Known from the start of the run. `past` and the payouts follow only at its end.
   */
  result: Result | null
  past: Result[]
  /** House players who will bet in this round, once a person watches. */
  crew: { who: Regular; at: number }[] | null
}

/** From it every screen works out the same run. */
export const drawSeed = (random: () => number): number => Math.floor(random() * 2 ** 32)

const COLORS = 8
const CREW: readonly Regular[] = ['teo', 'rafa']

/**
 * Sets up all tables of one game: their clock, their house players, their entry in the state and
 * their routes. Requests change bets only while betting is open; `tick` moves a table from phase
 * to phase and settles. Both go through the ledger for chips, so a table holds no money of its
 * own.
 */
export function addRounds<Card, Outcome, Result extends Outcome>(
  app: App,
  rules: RoundRules<Card, Outcome, Result>,
): void {
  const { game } = rules
  const moment = (): Moment => ({ now: app.clock.now(), random: app.random })
  const tables = rules.tables.map(({ id, name, limits }): Table<Card, Result> => {
    // Fills the history with drawn results, each with a card of its own, so that a fresh table
    // already shows past rounds.
    const past = Array.from({ length: ROUNDS.history }, () =>
      rules.draw(app.random, rules.openCard(app.random)),
    )
    return { id, name, limits, past, ...newRound(0) }
  })

  function newRound(before: number) {
    return {
      phase: 'betting' as const,
      round: before + 1,
      card: rules.openCard(app.random),
      players: new Map<string, Player>(),
      exposure: 0,
      endsAt: null,
      startedAt: null,
      result: null,
      crew: null,
    }
  }

  const frameId = ({ id }: Pick<Table<Card, Result>, 'id'>) => `${game}:${id}`
  // What these bets would be paid under one outcome, stakes included. The bank's risk and the real
  // payout both come from here, so they can't drift apart.
  const worthOf = ({ card }: Table<Card, Result>, bets: TableBet[], outcome: Outcome) =>
    bets.reduce((sum, { spot, amount }) => sum + amount * rules.worth(spot, outcome, card), 0)
  const sumOf = (bets: TableBet[]) => roundCents(bets.reduce((sum, { amount }) => sum + amount, 0))
  /** Those whom the countdown waits for. */
  const people = ({ players }: Table<Card, Result>) =>
    [...players].filter(([userId]) => !isHousePlayer(app, userId))

  /** With these bets in place of the person's own. */
  function exposureWith(table: Table<Card, Result>, userId: string, bets: TableBet[]): number {
    // The person's present bets are left out, since the new ones replace them and would otherwise
    // count twice.
    const others = [...table.players].filter(([id]) => id !== userId).flatMap(([, player]) => player.bets)
    const all = [...others, ...bets]
    // 30 chips on 'pleno:0' alone: if zero comes they are worth 30 × 36 = 1080, less the 30 staked
    // makes 1050. Where the bank gains under every outcome, the risk is 0.
    const worst = Math.max(...rules.outcomes.map((outcome) => worthOf(table, all, outcome)))
    return roundCents(Math.max(0, worst - sumOf(all)))
  }

  function playerView([userId, player]: [string, Player]): TablePlayer {
    const pet = findActivePet(app, userId)
    return {
      userId,
      name: nameOf(app, userId),
      color: player.color,
      appearance: pet?.appearance,
      accessories: pet?.accessories,
      bets: player.bets,
      total: player.bet.amount,
      payout: player.payout,
      ready: player.isReady,
    }
  }
  const view = (table: Table<Card, Result>) =>
    ({
      id: table.id,
      game,
      phase: table.phase,
      round: table.round,
      deadline: table.phase === 'betting' ? table.endsAt : null,
      limits: table.limits,
      cap: tableCap(app),
      exposure: table.exposure,
      players: [...table.players].map(playerView),
      runStartedAt: table.startedAt,
      runMs: rules.runMs,
      result: table.result,
      serverNow: app.clock.now(),
      ...rules.view(table.card, table.past),
    }) as unknown as TableRound

  // Moves the table on by at most one phase and says whether it did, so that the caller knows when
  // to tell the watchers.
  function tick(table: Table<Card, Result>, { now, random }: Moment): boolean {
    if (table.endsAt === null || now < table.endsAt) return false
    if (table.phase === 'betting') {
      // Until now bets could be taken back, so the ledger was kept quiet about them. From here
      // they are final, and history and feed learn of them.
      for (const { bet } of table.players.values()) announce(app, bet)
      table.result = rules.draw(random, table.card)
      table.phase = 'running'
      table.startedAt = now
      // Counted from this tick, not from the planned end, so a late tick doesn't cut the run
      // short.
      table.endsAt = now + rules.runMs
    } else if (table.phase === 'running') {
      table.phase = 'result'
      table.endsAt = now + ROUNDS.resultMs
      // Not done at the draw, or the list of past results would give the new one away during the
      // run.
      table.past = [table.result!, ...table.past].slice(0, ROUNDS.history)
      for (const player of table.players.values())
        player.payout = settle(app, player.bet, worthOf(table, player.bets, table.result!))
    } else Object.assign(table, newRound(table.round))
    return true
  }

  /** House players lay their chips, but nobody waits for them. */
  function keepCompany(table: Table<Card, Result>, { now, random }: Moment): void {
    if (table.phase !== 'betting') return
    // Draws each one's moment once in a round. When all have had their turn the list is empty, not
    // null, so no new moments are drawn until the next round.
    table.crew ??= CREW.map((who) => ({ who, at: now + ROUNDS.crewMs * random() }))
    const due = table.crew.filter(({ at }) => at <= now)
    // Taken off before they bet, so a refused bet isn't tried again at the next tick.
    table.crew = table.crew.filter(({ at }) => at > now)
    for (const { who } of due) {
      // Two equal fancies become one spot, so one or two bets are laid.
      const spots = new Set([rules.fancy(random), rules.fancy(random)])
      const amount = table.limits.chips[random() < 0.5 ? 0 : 1]
      // Takes the path that people's bets take, so the same limits hold for house players.
      playRegular(app, who, 'PUT', `/bets/${game}/${table.id}/bets`, {
        bets: [...spots].map((spot) => ({ spot, amount })),
      })
    }
  }

  for (const table of tables)
    addTable(app, frameId(table), {
      event: rules.event,
      view: () => view(table),
      players: () => people(table).map(([userId]) => userId),
      tick: (now) => tick(table, now),
      // Elsewhere people are among themselves.
      company: table === tables[0] ? (now) => keepCompany(table, now) : undefined,
    })

  addToState(app, (userId) => {
    // `hasLeft` must be exactly false: somebody who isn't at a table gives undefined there and
    // mustn't count as playing.
    const lobby: RoundsLobby = {
      tables: tables.map(({ id, players }) => ({ id, players: players.size })),
      playingAt: tables.find(({ players }) => players.get(userId)?.hasLeft === false)?.id ?? null,
    }
    return { [game]: lobby }
  })

  /** The table as it is at this moment, not at the last tick. */
  function tableAt(id: string, userId: string): Table<Card, Result> {
    const table = found(
      tables.find((one) => one.id === id),
      'Esta mesa não existe',
    )
    watch(app, frameId(table), userId)
    // A phase may be over before the table's next tick. Catching up here first means that a bet
    // sent after the deadline meets closed betting.
    if (tick(table, moment())) tell(app, frameId(table))
    return table
  }
  const show = (table: Table<Card, Result>) => {
    tell(app, frameId(table))
    return view(table)
  }
  function expectBetting(table: Table<Card, Result>): void {
    if (table.phase !== 'betting') throw new Failure(409, 'Apostas fechadas. Espere a próxima rodada')
  }

  /** The same spot twice is one bet. */
  function readBets({ limits }: Table<Card, Result>, body: unknown): TableBet[] {
    // Reads and checks the whole set before anything is changed. 10 and 15 on the same spot become
    // 25, and it is the 25 that is held against the spot's limit.
    const amounts = new Map<string, number>()
    for (const { spot, amount } of check(tableBetsSchema, body).bets)
      amounts.set(spot, roundCents((amounts.get(spot) ?? 0) + amount))
    for (const [spot, amount] of amounts) {
      const limit = rules.limitOf(spot, limits)
      // The amount can be 0 through rounding: 0.001 chips are 0 cents.
      if (limit === null || amount === 0) throw new Failure(409, 'Aposta inválida')
      if (amount > limit) throw new Failure(409, `O máximo nessa aposta é ${limit} nesta mesa`)
    }
    const bets = [...amounts].map(([spot, amount]) => ({ spot, amount }))
    if (sumOf(bets) > limits.maxTotal)
      throw new Failure(409, `Máximo de ${limits.maxTotal} por rodada nesta mesa`)
    return bets
  }

  function freeColor({ players }: Table<Card, Result>): number {
    // Gives the lowest colour that nobody has. With all 8 taken they repeat: with eight players
    // seated, the ninth gets 8 % 8 = 0.
    const taken = new Set([...players.values()].map(({ color }) => color))
    for (let color = 0; color < COLORS; color++) if (!taken.has(color)) return color
    return players.size % COLORS
  }

  // For the betting phase only, since it returns the whole stake; callers must check that. Does
  // nothing for somebody without a bet.
  function takeBack(table: Table<Card, Result>, userId: string): void {
    const player = table.players.get(userId)
    if (!player) return
    refund(app, player.bet)
    table.players.delete(userId)
    table.exposure = exposureWith(table, userId, [])
    // House players alone don't keep a countdown going.
    if (!people(table).length) table.endsAt = null
  }

  function putBets(table: Table<Card, Result>, userId: string, bets: TableBet[]): void {
    if (!bets.length) return takeBack(table, userId)
    const exposure = exposureWith(table, userId, bets)
    // Refused only if the risk grows and passes the cap. When the cap has sunk below what already
    // lies there, people can still take chips away.
    if (exposure > table.exposure && exposure > tableCap(app))
      throw new Failure(409, 'O cofre do banco não cobre mais essa aposta. Tire algumas fichas')
    const player = table.players.get(userId)
    const amount = sumOf(bets)
    const before = new Map(player?.bets.map((bet) => [bet.spot, bet.amount]))
    // Chips move before the table is touched: if the purse can't pay, this throws and the old bets
    // stand.
    if (player) changeStake(app, player.bet, amount, true)
    const bet = player?.bet ?? stake(app, { userId, game, amount, label: table.name, quiet: true })
    // Compared spot by spot: moving 10 chips from red to black is a new chip though the sum is the
    // same, while taking chips off is none.
    const hasNewChip = bets.some((one) => one.amount > (before.get(one.spot) ?? 0))
    const color = player?.color ?? freeColor(table)
    const isReady = !hasNewChip && player?.isReady === true
    table.exposure = exposure
    table.players.set(userId, { bet, bets, color, isReady, hasLeft: false, payout: null })
    // A new chip restarts a running countdown but doesn't begin one; that takes somebody who is
    // ready.
    if (hasNewChip && table.endsAt !== null && !isHousePlayer(app, userId))
      table.endsAt = app.clock.now() + ROUNDS.countdownMs
  }

  const path = `/bets/${game}/:id` as const
  app.routes.get(path, ({ me, params }) => view(tableAt(params.id, me.id)))

  app.routes.put(`${path}/bets`, ({ me, params, body }) => {
    const table = tableAt(params.id, me.id)
    expectBetting(table)
    putBets(table, me.id, readBets(table, body))
    return { table: show(table), coins: purseOf(app, me.id)?.chips ?? null }
  })

  app.routes.post(`${path}/ready`, ({ me, params }) => {
    const table = tableAt(params.id, me.id)
    expectBetting(table)
    const player = table.players.get(me.id)
    if (!player) throw new Failure(409, 'Ponha uma ficha na mesa primeiro')
    const { now } = moment()
    player.isReady = true
    // Only the first to be ready starts the countdown; later ones don't extend it.
    table.endsAt ??= now + ROUNDS.countdownMs
    const waiting = people(table)
    // Somebody alone keeps the full countdown, which leaves others time to join. The minimum keeps
    // a deadline that is nearer already: with 2 s left it stays at 2, not 3.
    if (waiting.length > 1 && waiting.every(([, { isReady }]) => isReady))
      table.endsAt = Math.min(table.endsAt, now + ROUNDS.allReadyMs)
    return show(table)
  })

  app.routes.post(`${path}/leave`, ({ me, params }) => {
    const table = tableAt(params.id, me.id)
    const player = table.players.get(me.id)
    if (player) player.hasLeft = true
    // While betting is open the chips go back to the purse. Later the player stays in the table's
    // list, so that `tick` still settles the bet.
    if (table.phase === 'betting') takeBack(table, me.id)
    if (player) show(table)
  })
}
