// A match is a secret list of what will happen, made from a seed. What people see is that list read up to now, so
// nothing needs to run meanwhile.
import { type LeagueKey, type Sport, SPORTS_LEAGUES } from '#shared/casino/sports.ts'
import type { GamePlay, GameSnapshot, SportsTeam } from '#shared/casino/sports-records.ts'
import { fnv1a, mulberry32, pickOne, shuffled } from '#shared/random.ts'
import { SPORTS } from '../numbers.ts'
import { DRIVERS, PLAYERS, RACES, teamNamed, teamsOf } from './teams.ts'

/**
 * One planned event. The lists are kept in order of ms, which finding the first goal or the latest
 * event depends on.
 */
interface Happening {
  /** After the start. */
  ms: number
  t: string
  s: 'h' | 'a'
  /** What it adds to the score. */
  points: number
  minute?: number
  who?: string
}

export interface Match {
  id: string
  sport: Sport
  league: LeagueKey
  title: string
  start: number
  end: number
  home?: SportsTeam
  away?: SportsTeam
  /**
   * Happens only in football, to about one match in SPORTS.calledOff. Its happenings are planned
   * all the same, but snapOf and decide return before reading them.
   */
  isCalledOff: boolean
  happenings: Happening[]
  /** Of a race: the place in the list of drivers. */
  winner: number
}

/**
 * The order sets the first digit of each match id (1 for futebol, 2 for basquete, 3 for f1), and
 * the id feeds the seed. Moving an entry would change ids and matches alike.
 */
const KINDS: readonly Sport[] = ['futebol', 'basquete', 'f1']
const MINUTES = 90
const QUARTERS = 4
const LAPS = 50

/** How often each thing happens in 90 minutes, at home and away. */
const FOOTBALL = [
  { t: 'gol', h: 1.4, a: 1.1 },
  { t: 'amarelo', h: 1.9, a: 2.1 },
  { t: 'vermelho', h: 0.1, a: 0.12 },
  { t: 'escanteio', h: 5.4, a: 4.6 },
]

function football(random: () => number): Happening[] {
  const happenings: Happening[] = []
  const minuteMs = SPORTS.times.futebol.lastsMs / MINUTES
  for (let minute = 1; minute <= MINUTES; minute++)
    for (const { t, ...often } of FOOTBALL)
      for (const s of ['h', 'a'] as const) {
        // One draw per minute, kind and side. A rate of 1.4 gives a chance of 1.4 / 90, about 1.6%
        // a minute, and so 1.4 goals a match on average.
        if (random() * MINUTES >= often[s]) continue
        // 12% of goals become 'penal' and 5% of the remaining 88% 'contra', about 4.4% of all. The
        // side in s gets the point in each case.
        const kind = t !== 'gol' ? t : random() < 0.12 ? 'penal' : random() < 0.05 ? 'contra' : t
        // Falls inside the minute it is labelled with: minute 10 lies between 9 and 10 minutes
        // after the start.
        const ms = Math.round((minute - random()) * minuteMs)
        happenings.push({
          ms,
          t: kind,
          s,
          points: t === 'gol' ? 1 : 0,
          minute,
          who: pickOne(random, PLAYERS),
        })
      }
  return happenings.sort((one, other) => one.ms - other.ms)
}

/** About 113 points a side, and no draw. */
function basketball(random: () => number): Happening[] {
  const happenings: Happening[] = []
  const { lastsMs } = SPORTS.times.basquete
  const score = { h: 0, a: 0 }
  const add = (ms: number, s: 'h' | 'a', points: number) => {
    score[s] += points
    happenings.push({ ms, t: 'cesta', s, points })
  }
  // Each side scores in 42% of the steps, on average 2.25 points, so 0.945 a step. Time only grows
  // here, so the list needs no sorting.
  for (let ms = 500; ms < lastsMs - 500; ms += 1000)
    for (const s of ['h', 'a'] as const) if (random() < 0.42) add(ms, s, random() < 0.25 ? 3 : 2)
  // Falls after the last regular step, so the deciding basket also ends the list.
  if (score.h === score.a) add(lastsMs - 500, random() < 0.5 ? 'h' : 'a', 2)
  return happenings
}

export const matchId = (sport: Sport, slot: number): string => `${KINDS.indexOf(sport) + 1}${slot}`

/** The match that begins in the `slot`-th span of its sport. */
export function planMatch(sport: Sport, slot: number, secret: number): Match {
  const id = matchId(sport, slot)
  // Every draw below comes from this one sequence, so adding, removing or moving a draw changes
  // all that follows it.
  const random = mulberry32(fnv1a(id, secret))
  const leagues = SPORTS_LEAGUES.filter((league) => league.sport === sport)
  // Leagues of a sport take turns: with 3 of them, slots 6, 7 and 8 get the first, second and
  // third.
  const league = leagues[slot % leagues.length].key
  const { everyMs, lastsMs } = SPORTS.times[sport]
  const start = slot * everyMs
  // A race has no teams, so both stay undefined and the title falls back to one of RACES.
  const [home, away] = shuffled(random, teamsOf(league)).map(teamNamed)
  return {
    id,
    sport,
    league,
    title: home ? `${home.short} x ${away.short}` : pickOne(random, RACES),
    start,
    end: start + lastsMs,
    home,
    away,
    isCalledOff: sport === 'futebol' && random() * SPORTS.calledOff < 1,
    happenings: sport === 'futebol' ? football(random) : sport === 'basquete' ? basketball(random) : [],
    winner: Math.floor(random() * DRIVERS.length),
  }
}

export const seenOf = ({ happenings, start }: Match, now: number): Happening[] =>
  happenings.filter(({ ms }) => start + ms <= now)

export function scoreOf(seen: Happening[]): { h: number; a: number } {
  const score = { h: 0, a: 0 }
  for (const { s, points } of seen) score[s] += points
  return score
}

export const isCard = ({ t }: { t: string }): boolean => t === 'amarelo' || t === 'vermelho'
export const isCorner = ({ t }: { t: string }): boolean => t === 'escanteio'

/**
 * Called only while the match is live, so share stays below 1 and minute 91 or a fifth quarter
 * can't appear. In basketball, a share of 0.375 makes 1.5 quarters: period 2 with 360 seconds
 * left, shown as 6:00.
 */
function clockOf({ sport, start, end }: Match, now: number): Pick<GameSnapshot, 'clock' | 'period'> {
  const share = (now - start) / (end - start)
  if (sport === 'futebol') return { clock: `${Math.floor(share * MINUTES) + 1}'` }
  if (sport === 'f1') return { clock: `Volta ${Math.floor(share * LAPS) + 1}/${LAPS}` }
  const quarters = share * QUARTERS
  const left = Math.ceil((1 - (quarters % 1)) * 12 * 60)
  return {
    period: Math.floor(quarters) + 1,
    clock: `${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')}`,
  }
}

export function snapOf(match: Match, now: number): GameSnapshot {
  if (now < match.start) return { state: 'pre' }
  if (match.isCalledOff) return { state: 'void' }
  const seen = seenOf(match, now)
  const isOver = now >= match.end
  const snap: GameSnapshot = { state: isOver ? 'final' : 'live', ...(!isOver && clockOf(match, now)) }
  // Left out for races, which have no sides to score.
  if (match.home) snap.score = scoreOf(seen)
  if (match.sport === 'futebol') {
    snap.cards = seen.filter(isCard).length
    snap.corners = seen.filter(isCorner).length
    snap.plays = seen
      .filter((happening) => !isCorner(happening))
      .map(({ minute, who, t, s }): GamePlay => ({ m: `${minute}'`, who: who!, t, s }))
  }
  return snap
}

/** Which spans are on the board: what is on or just over, the next ones, and some of tomorrow's. */
export function slotsAt(sport: Sport, now: number, tomorrow: string): number[] {
  const { everyMs, lastsMs } = SPORTS.times[sport]
  // The earliest slot whose end plus shownAfterMs hasn't passed. With slots every 100, lasting 60
  // and shown for 20 more, at 1000 this is ceil(9.2) = 10, as slot 9 went at 980.
  const first = Math.ceil((now - lastsMs - SPORTS.shownAfterMs) / everyMs)
  const last = Math.floor(now / everyMs) + SPORTS.next
  const near = Array.from({ length: last - first + 1 }, (_, at) => first + at)
  // Kick-off hours in UTC-3, turned into slot numbers without rounding, so each has to fall on a
  // multiple of everyMs.
  const later = SPORTS.tomorrow[sport].map((hour) => Date.parse(`${tomorrow}T${hour}:00-03:00`) / everyMs)
  // One of tomorrow's slots may already be among the next ones; the Set keeps it from appearing
  // twice.
  return [...new Set([...near, ...later])]
}
