import { towerCourse } from '#shared/party/levels/tower.ts'
import { onTowerTop, TOWER_RULES as RULES } from '#shared/party/tower-rules.ts'
import { byPlayer, type GameRules, groupsBy, type Match } from '../rules.ts'
import { towerGuest } from './guest.ts'
import { addBox, expireMarks, ITEM_MOVES } from './items.ts'
import type { Round } from './round.ts'

const OVERTIME_MS = 30_000

const crownTime = ({ score, on }: Round, { now }: Match, id: string) => score[id] + now - (on[id] ?? now)

function followTop(round: Round, match: Match, id: string): void {
  const { x, y, z, at } = round.seen[id]
  if (match.now - at < RULES.REPORT_TTL_MS && onTowerTop(x, y, z)) return void (round.on[id] ??= match.now)
  round.score[id] = crownTime(round, match, id)
  delete round.on[id]
}

/** At the end of the time, and at every moment of overtime. */
function decide(round: Round, match: Match): void {
  const counts = byPlayer(match.players, (id) => crownTime(round, match, id))
  const best = Math.max(...Object.values(counts))
  const leaders = match.players.filter((id) => best - counts[id] < RULES.OT_LEAD_MS)
  if (leaders.length === 1 || (round.ot && match.isPast())) {
    const winners = leaders.filter((id) => counts[id] > 0)
    match.finish({
      groups: groupsBy(match.players, (id) => (winners.includes(id) ? best : counts[id])),
      winners,
      counts,
    })
  } else if (!round.ot) {
    round.ot = true
    match.lasts(OVERTIME_MS)
  }
}

export const torre: GameRules<Round> = {
  begin(match, before) {
    const course = before?.course ?? towerCourse(match.seed())
    const spawns = byPlayer(match.players, (_, at) =>
      Math.floor((at * course.spawns.length) / match.players.length),
    )
    match.lasts(RULES.READY_MS)
    const round: Round = {
      course,
      spawns,
      phase: 'ready',
      startAt: match.now + RULES.READY_MS,
      boxes: [],
      marks: [],
      held: {},
      conf: {},
      shield: {},
      on: {},
      score: byPlayer(match.players, () => 0),
      seen: byPlayer(match.players, (id) => ({ ...course.spawns[spawns[id]], y: 0, at: 0 })),
      struck: {},
      lastId: before?.lastId ?? 0,
      anvils: [],
      knocked: {},
    }
    for (const spot of course.itemSpots) addBox(round, match, spot, round.startAt + RULES.ITEM_DELAY_MS)
    return round
  },

  tick(round, match) {
    if (round.phase === 'ready') {
      if (!match.isPast()) return
      round.phase = 'play'
      match.endsAt = round.startAt + RULES.ROUND_MS
    }
    for (const id of match.players) followTop(round, match, id)
    expireMarks(round, match)
    if (round.ot || match.isPast()) decide(round, match)
  },

  moves: {
    ...ITEM_MOVES,
    'tower/me'(round, match, userId, { x, y, z }) {
      round.seen[userId] = { x, y, z, at: match.now }
    },
  },

  view({ course, spawns, phase, startAt, boxes, marks, held, conf, shield, on, score, ot }, match) {
    // What is in a box stays a surprise.
    const shown = boxes
      .filter(({ from }) => from <= match.now)
      .map(({ id, x, y, z, d }) => ({ id, x, y, z, d }))
    const game = { seed: course.seed, spawns, round: match.round, rounds: match.rounds }
    return { tower: { ...game, phase, startAt, boxes: shown, marks, held, conf, shield, on, score, ot } }
  },

  drop({ spawns, on, held, score }, _, userId) {
    for (const record of [spawns, on, held, score]) delete record[userId]
  },

  guest: towerGuest,
}
