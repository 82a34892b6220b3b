/*
 * Runs sports betting on the dev server: matches are planned from a secret seed, while their
 * markets and tickets live in memory. Fetching the board opens games, the bet route puts tickets
 * on them, and moveOn reads each match up to the app clock to settle or refund whatever has been
 * decided. A person's ticket is one object shared by its market, which needs it for the pool, and
 * its owner's slip, so a change made while settling shows in both. Bets find only markets of games
 * already opened, so the board has to be fetched first.
 */
import { poolOdds, type Sport } from '#shared/casino/sports.ts'
import type {
  BetActivity,
  GameDetail,
  MatchFlash,
  MatchSnapshot,
  SportsBoard,
  SportsGame,
  SportsMarket,
  SportsPool,
  SportsTicket,
} from '#shared/casino/sports-records.ts'
import { roundCents } from '#shared/numbers.ts'
import { sportsBetSchema, sportsSeenSchema } from '#shared/protocol/requests/sports.ts'
import { pickOne } from '#shared/random.ts'
import type { App } from '../../core/app.ts'
import { check, Failure, found } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { isHousePlayer } from '../../house/players.ts'
import { backThen } from '../../seed/demo.ts'
import { purseOf } from '../../wallet/wallet.ts'
import { nameOf } from '../../worlds/rooms.ts'
import { playRegular, REGULARS } from '../company.ts'
import { casinoDay } from '../days.ts'
import { type Bet, refund, settle, stake } from '../ledger.ts'
import { SPORTS } from '../numbers.ts'
import { addTable, tell, watch } from '../tables.ts'
import { decide, marketsOf, NOBODY, type PlannedMarket } from './markets.ts'
import { type Match, matchId, planMatch, seenOf, slotsAt, snapOf } from './matches.ts'

interface Ticket {
  bet: Bet
  market: Market
  option: SportsMarket['outcomes'][number]
  at: number
  s: SportsTicket['s']
  /**
   * Null while the ticket is open; the stake after a refund, otherwise what settle returned.
   */
  pay: number | null
  isSeen: boolean
}

interface Market extends PlannedMarket {
  game: Game
  tickets: Ticket[]
  /**
   * Absent until the market is decided and never replaced after that, which keeps moveOn from
   * paying the same tickets twice.
   */
  end?: { status: 'settled' | 'void'; winner: string | null }
}

interface Game {
  match: Match
  markets: Market[]
  /** When people last heard of it, and whether there is something new. */
  toldAt: number
  hasNews: boolean
}

/** Whoever has the sports open watches this. */
const SPORTS_HALL = 'sports'
const DAY = 24 * 60 * 60_000
const KINDS = Object.keys(SPORTS.times) as Sport[]

const sumOf = (tickets: readonly Ticket[]) =>
  roundCents(tickets.reduce((sum, { bet }) => sum + bet.amount, 0))

/**
 * Stakes by option key: 10 and 5 on h and 3 on x give { h: 15, x: 3 }. An option without bets has
 * no key at all, so readers must expect undefined.
 */
function poolOf(tickets: readonly Ticket[]): SportsPool {
  const pool: SportsPool = {}
  for (const { option, bet } of tickets) pool[option.k] = roundCents((pool[option.k] ?? 0) + bet.amount)
  return pool
}
const ticketsOf = ({ markets }: Game) => markets.flatMap((market) => market.tickets)

export default function sports(app: App): void {
  // A whole number below 2^32, drawn once per app. planMatch mixes it with the match id, so
  // planning a slot again in the same run gives the same match.
  const secret = Math.floor(app.random() * 2 ** 32)
  const games = new Map<string, Game>()
  /** By person, oldest first. House players' aren't kept. */
  const slips = new Map<string, Ticket[]>()
  /** A coupon that was sent again, because its answer was lost, bets nothing more. */
  const taken = new Set<string>()
  const now = () => app.clock.now()

  // Betting stops at kick-off, though the market may be decided much later. marketView calls the
  // time between the two locked.
  const isOpen = ({ game, end }: Market) => !end && now() < game.match.start

  // Without a reader no ticket matches, so mine is {}. tellNews calls it that way because its news
  // goes to everybody.
  function marketView(market: Market, reader?: string): SportsMarket {
    const { id, kind, line, outcomes, tickets, end } = market
    return {
      id,
      kind,
      line,
      status: end?.status ?? (isOpen(market) ? 'open' : 'locked'),
      winner: end?.winner ?? null,
      pool: poolOf(tickets),
      mine: poolOf(tickets.filter(({ bet }) => bet.userId === reader)),
      outcomes,
    }
  }
  // Both total and players include the house regulars, whose tickets lie in the same markets as
  // people's.
  function gameView(game: Game, reader?: string): SportsGame {
    const { id, sport, league, title, start, home, away } = game.match
    const tickets = ticketsOf(game)
    return {
      id,
      sport,
      league,
      title,
      start: new Date(start).toISOString(),
      home,
      away,
      snap: snapOf(game.match, now()),
      total: sumOf(tickets),
      players: new Set(tickets.map(({ bet }) => bet.userId)).size,
      markets: game.markets.map((market) => marketView(market, reader)),
    }
  }
  function ticketView({ bet, market, option, s, pay }: Ticket): SportsTicket {
    const { id, title, league, start, home, away } = market.game.match
    const { state, score, clock } = snapOf(market.game.match, now())
    return {
      id: bet.id,
      game: id,
      s,
      a: bet.amount,
      pay,
      o: option.k,
      ol: option.l,
      mk: market.kind,
      title,
      league,
      state,
      score,
      clock,
      start: new Date(start).toISOString(),
      home,
      away,
      pool: poolOf(market.tickets),
    }
  }

  function openGame(match: Match): Game {
    const game: Game = { match, markets: [], toldAt: 0, hasNews: false }
    game.markets = marketsOf(match).map((market) => ({ ...market, game, tickets: [] }))
    // Must come before fillPools, because the regulars bet through the ordinary route, which looks
    // markets up in games. That route also refuses bets from the start on, hence the time of at
    // most match.start - 1 below.
    games.set(match.id, game)
    // Also what began before anybody looked has odds, and pays.
    backThen(app, Math.min(now(), match.start - 1), () => fillPools(game))
    return game
  }
  /** The regulars share out every option, so that a win always pays. */
  function fillPools({ markets }: Game): void {
    const options = markets.flatMap(({ id, outcomes }) => outcomes.map(({ k }) => ({ m: id, o: k })))
    // Deals the options out in turn: with 3 regulars, the first would take options 0, 3 and 6, the
    // second 1, 4 and 7. Each option falls to exactly one regular.
    REGULARS.forEach((who, turn) => {
      const items = options
        .filter((_, at) => at % REGULARS.length === turn)
        .map((option) => ({ ...option, a: pickOne(app.random, SPORTS.crewStakes) }))
      playRegular(app, who, 'POST', '/bets/sports/bet', { k: newId(), items })
    })
  }

  /** Pays each market as soon as it is decided, and tells of it. */
  function moveOn(game: Game): void {
    const { match, toldAt, hasNews } = game
    // Comparing toldAt with the end allows one more pass after the match is over, for the final
    // score. Once news has gone out past the end, only hasNews can wake the game again.
    const isLive = now() >= match.start && toldAt < match.end
    // A game is handled at most once per SPORTS.newsMs, even when bets pour in. A skipped call
    // loses nothing: hasNews stays set, and decide reads the match up to whenever the next call
    // comes.
    if (now() - toldAt < SPORTS.newsMs || !(isLive || hasNews)) return
    const settled: Ticket[] = []
    for (const market of game.markets) {
      if (market.end) continue
      const winner = decide(match, market.kind, now())
      if (winner === null) continue
      const pool = poolOf(market.tickets)
      // Without a winner nobody could be paid the losers' chips.
      const isVoid = winner === NOBODY || (market.tickets.length > 0 && !pool[winner])
      market.end = isVoid ? { status: 'void', winner: null } : { status: 'settled', winner }
      game.hasNews = true
      for (const ticket of market.tickets) {
        const { bet, option } = ticket
        if (isVoid) refund(app, bet)
        // The odds depend on the final pool, house stakes included, so they are known only now. By
        // the formula in the test, 3 chips on an option holding 10 of 40 pay 3 × (1 + 0.9 × 30 /
        // 10) = 11.10.
        const odds = option.k === winner ? poolOdds(pool, option.k, 0, SPORTS.cut) : 0
        // Losing bets are settled too, with 0 chips and undefined in place of odds of 0.
        ticket.pay = isVoid ? bet.amount : settle(app, bet, bet.amount * odds, odds || undefined)
        ticket.s = isVoid ? 'refunded' : odds ? 'won' : 'lost'
      }
      settled.push(...market.tickets.filter(({ bet }) => !bet.isFiller))
    }
    tellNews(game)
    // One message per person and pass: if two markets are decided at once, their owner hears of
    // both tickets together.
    for (const userId of new Set(settled.map(({ bet }) => bet.userId))) {
      const bets = settled.filter(({ bet }) => bet.userId === userId).map(ticketView)
      app.gateway.send([userId], 'BET_SPORT_RESULT', { bets })
    }
  }

  function tellNews(game: Game): void {
    const { match, toldAt } = game
    const { id, start, snap, total, players, markets } = gameView(game)
    // The latest goal or red card since the last news. If two fell in between, only the later one
    // is flashed, though the score in snap counts both.
    const shout = seenOf(match, now()).findLast(
      ({ t, points, ms }) =>
        match.start + ms > toldAt && match.sport === 'futebol' && (points > 0 || t === 'vermelho'),
    )
    // Penalties and own goals carry points as well, so they are announced as 'gol' too.
    const flash: MatchFlash | undefined =
      shout && !match.isCalledOff
        ? { t: shout.points ? 'gol' : shout.t, s: shout.s, who: shout.who }
        : undefined
    // Moved only after shout was searched with the old value; otherwise no happening would count
    // as new.
    game.toldAt = now()
    game.hasNews = false
    const news: MatchSnapshot = {
      id,
      start,
      snap,
      total,
      players,
      markets: markets.map((market) => ({
        id: market.id,
        status: market.status,
        winner: market.winner,
        pool: market.pool,
      })),
      flash,
    }
    tell(app, SPORTS_HALL, 'BET_SPORT', news)
  }

  addTable(app, SPORTS_HALL, {
    event: 'BET_SPORT',
    view: () => null,
    players: () =>
      [...slips].filter(([, tickets]) => tickets.some(({ s }) => s === 'open')).map(([userId]) => userId),
    // Goes through every game, since moveOn itself returns early for those with nothing to do.
    tick() {
      for (const game of games.values()) moveOn(game)
      return false
    },
  })

  /** What is on the board now. Older games stay only for who has a ticket. */
  function refreshBoard(): Game[] {
    const tomorrow = casinoDay(now() + DAY)
    const shown = KINDS.flatMap((sport) =>
      slotsAt(sport, now(), tomorrow).map(
        (slot) => games.get(matchId(sport, slot)) ?? openGame(planMatch(sport, slot, secret)),
      ),
    )
    // Settling comes before the check, so a match that just ended can go in the same round. A game
    // off the board stays while any ticket is open or belongs to a person; one without tickets
    // goes at once.
    for (const game of games.values()) {
      moveOn(game)
      if (!shown.includes(game) && ticketsOf(game).every(({ bet, s }) => bet.isFiller && s !== 'open'))
        games.delete(game.match.id)
    }
    const isOver = ({ match }: Game) => Number(now() >= match.end)
    // Finished games sink to the bottom, and within both groups the earlier start comes first.
    return shown.sort((one, other) => isOver(one) - isOver(other) || one.match.start - other.match.start)
  }

  app.routes.get('/bets/sports/board', ({ me }): SportsBoard => {
    watch(app, SPORTS_HALL, me.id)
    const shown = refreshBoard().map((game) => gameView(game, me.id))
    return { games: shown, cut: SPORTS.cut, now: now(), synced: now() }
  })

  app.routes.get('/bets/sports/game/:id', ({ me, params }): GameDetail => {
    watch(app, SPORTS_HALL, me.id)
    const game = found(games.get(params.id), 'Este jogo já saiu da lista')
    moveOn(game)
    // ticketsOf builds a new array, so sorting it leaves the order inside the markets alone.
    const latest = ticketsOf(game).sort((one, other) => other.at - one.at)
    const activity = latest.slice(0, SPORTS.activity).map(({ bet, market, option, at }): BetActivity => ({
      name: nameOf(app, bet.userId),
      a: bet.amount,
      mk: market.kind,
      o: option.k,
      at,
    }))
    return { game: gameView(game, me.id), activity, cut: SPORTS.cut, now: now() }
  })

  app.routes.get('/bets/sports/mine', ({ me }) => ({
    bets: (slips.get(me.id) ?? []).toReversed().map(ticketView),
  }))

  app.routes.post('/bets/sports/bet', ({ me, body }) => {
    const { k, items } = check(sportsBetSchema, body)
    // The key includes the person, so two people may send the same k without blocking each other.
    const key = `${me.id} ${k}`
    const balance = () => ({ coins: purseOf(app, me.id)?.chips ?? 0 })
    if (taken.has(key)) return balance()
    const markets = [...games.values()].flatMap((game) => game.markets)
    // House players skip the balance check below, and neither their slips nor their coupon keys
    // are kept.
    const isFiller = isHousePlayer(app, me.id)
    // All of it or nothing.
    const picks = items.map(({ m, o, a }) => {
      const market = found(
        markets.find(({ id }) => id === m),
        'Um dos palpites é de um jogo que já acabou. Tire-o do cupom',
      )
      const option = found(
        market.outcomes.find((one) => one.k === o),
        'Esse palpite não existe',
      )
      if (!isOpen(market))
        throw new Failure(
          409,
          `As apostas em ${market.game.match.title} já fecharam. Tire "${option.l}" do cupom`,
        )
      return { market, option, amount: a }
    })
    // The coupon is weighed as a whole: with 480 chips, picks of 10 and 471 are refused, though
    // either alone would fit. All refusals up to here come before the first stake, so they cost
    // nothing.
    const total = roundCents(picks.reduce((sum, { amount }) => sum + amount, 0))
    if (!isFiller && total > balance().coins) throw new Failure(409, 'Você não tem fichas suficientes')
    const tickets = picks.map(({ market, option, amount }): Ticket => {
      const label = `${option.l}, ${market.game.match.title}`
      const bet = stake(app, { userId: me.id, game: 'sports', amount, label, isFiller })
      const ticket: Ticket = { bet, market, option, at: now(), s: 'open', pay: null, isSeen: false }
      market.tickets.push(ticket)
      // Makes moveOn send the new pool even before kick-off, when the match itself has no news.
      market.game.hasNews = true
      return ticket
    })
    if (!isFiller) {
      slips.set(me.id, [...(slips.get(me.id) ?? []), ...tickets])
      // Noted only once the stakes are placed, so a refused coupon can be sent again under the
      // same k.
      taken.add(key)
      watch(app, SPORTS_HALL, me.id)
    }
    return balance()
  })

  app.routes.get('/bets/sports/unseen', ({ me }) => ({
    bets: (slips.get(me.id) ?? []).filter(({ s, isSeen }) => s !== 'open' && !isSeen).map(ticketView),
  }))
  app.routes.post('/bets/sports/seen', ({ me, body }) => {
    const { ids } = check(sportsSeenSchema, body)
    // Only the caller's own slip is searched, so ids of other people's bets do nothing.
    for (const ticket of slips.get(me.id) ?? []) if (ids.includes(ticket.bet.id)) ticket.isSeen = true
  })
}
