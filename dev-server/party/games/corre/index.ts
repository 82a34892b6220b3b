import { powerSpot } from '#shared/party/levels/runner-lookup.ts'
import { RUNNER_RULES } from '#shared/party/runner-rules.ts'
import type { CorreFx, CorreView } from '#shared/party/views/runner.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from '../rules.ts'
import { runnerGuest } from './guest.ts'

const { READY_MS, OVER_MS, SOLO_MS, CAP_MS, SILENT_MS, BOOST_MS, INV_MS, WAVE_MS, WAVE_RANGE } = RUNNER_RULES
/** Distances change at every report; the view tells them only so often. */
const DISTANCES_MS = 250

interface Race {
  shown: Omit<CorreView, 'round' | 'rounds' | 'racers'>
  /** By racer: the last report, and the furthest of all. */
  reports: Record<string, { x: number; best: number; at: number }>
  distancesAt: number
}

const running = ({ shown }: Race, match: Match) => match.players.filter((id) => !shown.dead.includes(id))

function showDistances(race: Race, match: Match): void {
  race.shown.dist = byPlayer(match.players, (id) => Math.floor(race.reports[id].best))
  race.distancesAt = match.now
}

function knockOut(race: Race, match: Match, id: string): void {
  race.shown.dead.push(id)
  delete race.shown.held[id]
  showDistances(race, match)
}

function play(race: Race, match: Match): void {
  const { shown } = race
  const { now } = match
  for (const id of running(race, match)) if (now >= race.reports[id].at + SILENT_MS) knockOut(race, match, id)
  if (now >= race.distancesAt + DISTANCES_MS) showDistances(race, match)
  const left = running(race, match).length
  if (left === 1) shown.solo ??= now + SOLO_MS
  if (left && now < (shown.solo ?? Infinity) && !match.isPast()) return

  showDistances(race, match)
  Object.assign(shown, { phase: 'over', solo: null, got: shown.dist })
  for (const id of match.players) shown.pts[id] += shown.dist[id]
  match.lasts(OVER_MS)
}

function mustRun({ shown }: Race, id: string): void {
  if (shown.phase !== 'play' || shown.dead.includes(id)) refuse()
}

function shockWave(race: Race, match: Match, by: string): CorreFx {
  const { shown, reports } = race
  const { x } = reports[by]
  const to = running(race, match).filter(
    (id) => id !== by && Math.abs(reports[id].x - x) <= WAVE_RANGE && (shown.inv[id] ?? 0) <= match.now,
  )
  for (const id of to) shown.slow[id] = match.now + WAVE_MS
  return { k: 'onda', by, x, to }
}

export const corre: GameRules<Race> = {
  begin(match, before) {
    match.lasts(READY_MS)
    const startAt = match.now + READY_MS
    const zeros = () => byPlayer(match.players, () => 0)
    return {
      shown: {
        seed: match.seed(),
        phase: 'ready',
        startAt,
        dead: [],
        used: [],
        held: {},
        boost: {},
        inv: {},
        slow: {},
        solo: null,
        dist: zeros(),
        got: {},
        pts: before?.shown.pts ?? zeros(),
      },
      reports: byPlayer(match.players, () => ({ x: 0, best: 0, at: startAt })),
      distancesAt: startAt,
    }
  },

  tick(race, match) {
    const { shown } = race
    if (shown.phase === 'play') return play(race, match)
    if (!match.isPast()) return
    if (shown.phase === 'over')
      return match.finish({ groups: groupsBy(match.players, (id) => shown.got[id]) })
    shown.phase = 'play'
    match.lasts(CAP_MS)
  },

  moves: {
    corre(race, match, id, { x, dead }) {
      mustRun(race, id)
      race.reports[id] = { x, best: Math.max(x, race.reports[id].best), at: match.now }
      if (dead) knockOut(race, match, id)
    },
    'corre/pick'(race, _match, id, { i }) {
      mustRun(race, id)
      const { seed, used, held } = race.shown
      const spot = powerSpot(seed, i)
      if (!spot || used.includes(i)) refuse('Esse poder não está mais aí')
      if (held[id]) refuse('Você já tem um poder')
      used.push(i)
      held[id] = spot.k
    },
    'corre/use'(race, match, id) {
      mustRun(race, id)
      const { shown } = race
      const power = shown.held[id] ?? refuse()
      delete shown.held[id]
      if (power === 'wave') return match.fx(shockWave(race, match, id))
      shown[power][id] = match.now + (power === 'boost' ? BOOST_MS : INV_MS)
      match.fx({ k: 'poder', id, p: power } satisfies CorreFx)
    },
  },

  view: ({ shown }, { round, rounds, players }) => ({
    corre: { ...shown, round, rounds, racers: [...players] },
  }),

  drop() {},

  guest: ({ shown }, match, guest) => runnerGuest(shown, match, guest),
}
