import { round2 } from '#shared/numbers.ts'
import {
  advanceSequence,
  FLOOR_EVENTS,
  type FloorEvent,
  floorPickMs,
  floorTileAt,
  floorTileCenter,
} from '#shared/party/floor-rules.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { FLOOR_CUTS_AFTER_MS, type FloorPhase, type PisoFx } from '#shared/party/views/floor.ts'
import { shuffled } from '#shared/random.ts'
import { byPlayer, type GameRules, groupsBy, type Match, refuse } from '../rules.ts'
import { colorBoard, sequenceBoard, TILES } from './board.ts'
import { canMove, carries, type Floor, wordsOf } from './floor.ts'
import { floorGuest } from './guest.ts'

const { PISO_READY_MS, PISO_PREP_MS, PISO_GRACE_MS, PISO_MARK_MS, PISO_FALL_MS, PISO_CUT_MS } = PARTY_RULES
const { PISO_BRAWL_MS, PISO_ROUND_MS, PISO_HOLE_RATE, PISO_HOLE_MIN_LEFT } = PARTY_RULES
const { PISO_WIND_MIN, PISO_WIND_MAX, PISO_PUNCH_RANGE, PISO_PUNCH_COOLDOWN_MS } = PARTY_RULES
const OVER_MS = 3000
const EVENTS = Object.keys(FLOOR_EVENTS) as FloorEvent[]
/** Around the middle, each opposite the one before. */
const SPAWN_TILES = [25, 10, 7, 28, 27, 8, 16, 19]
/** Reports and punches are a moment old when they arrive. */
const PUNCH_SLACK = { metres: 1, ms: 150 }

const betweenTurns = () => ({
  ...{ tiles: undefined, word: null, ink: null, seq: undefined, wind: null },
  ...{ out: [], spots: {}, cuts: [], marks: {}, prog: {}, seen: {}, dropped: [], shoves: {} },
})

function enter(floor: Floor, match: Match, phase: FloorPhase, ms: number): void {
  floor.phase = phase
  match.lasts(ms)
}

function show(floor: Floor, match: Match): void {
  const room = TILES.length - PISO_HOLE_MIN_LEFT - floor.holes.length
  const lost = Math.min(room, Math.round(floor.dropped.length * PISO_HOLE_RATE))
  floor.holes.push(...shuffled(match.random, floor.dropped).slice(0, lost))
  Object.assign(floor, betweenTurns())
  if (floor.turn++ === 0) floor.roundAt = match.now
  if (floor.ev === 'vento')
    floor.wind = {
      a: round2(match.between(0, 2 * Math.PI)),
      s: round2(match.between(PISO_WIND_MIN, PISO_WIND_MAX)),
      at: match.now,
    }
  enter(floor, match, 'show', PISO_PREP_MS)
}

function pick(floor: Floor, match: Match): void {
  const { ev, turn, holes, alive, at, spawns } = floor
  const standOn = alive.map((id) => floorTileAt(at[id].x, at[id].z) ?? spawns[id])
  const board =
    ev === 'seq' ? sequenceBoard(match.random, turn, standOn) : colorBoard(match.random, turn, holes)
  Object.assign(floor, board)
  enter(floor, match, 'pick', floorPickMs(match.round, ev, board.seq?.length))
}

function putOut(floor: Floor, userId: string): void {
  const { x, z } = floor.at[userId]
  floor.alive = floor.alive.filter((id) => id !== userId)
  floor.out.push(userId)
  floor.spots[userId] = { x: round2(x), z: round2(z) }
}

function drop(floor: Floor, match: Match): void {
  const { ev, tiles = [], word, holes, at, prog } = floor
  const cuts = (floor.cuts = shuffled(match.random, [...new Set(Object.values(floor.marks))]))
  const falls = (tile: number) => !holes.includes(tile) && (tiles[tile] !== word || cuts.includes(tile))
  if (ev !== 'seq') floor.dropped = TILES.filter(falls)
  const isSafe = (id: string) =>
    !at[id].fell && carries(floor, at[id]) && (prog[id] ?? 0) >= wordsOf(floor).length
  for (const id of floor.alive) if (!isSafe(id)) putOut(floor, id)
  const cutsMs = ev === 'corte' ? FLOOR_CUTS_AFTER_MS + cuts.length * PISO_CUT_MS : 0
  enter(floor, match, 'drop', ev === 'briga' ? PISO_BRAWL_MS : PISO_FALL_MS + cutsMs)
}

function endTurn(floor: Floor, match: Match): void {
  for (const id of floor.alive) floor.surv[id]++
  if (floor.alive.length > 1 && match.now < floor.roundAt + PISO_ROUND_MS) return show(floor, match)
  Object.assign(floor, betweenTurns())
  enter(floor, match, 'over', OVER_MS)
}

export const piso: GameRules<Floor> = {
  begin(match, before) {
    const [ev, ...bag] = before?.bag.length ? before.bag : shuffled(match.random, EVENTS)
    const spawns = byPlayer(match.players, (_, index) => SPAWN_TILES[index])
    match.lasts(PISO_READY_MS)
    return {
      ...betweenTurns(),
      phase: 'ready',
      turn: 0,
      roundAt: match.now,
      ev,
      bag,
      spawns,
      alive: [...match.players],
      holes: [],
      surv: byPlayer(match.players, () => 0),
      at: byPlayer(match.players, (id) => floorTileCenter(spawns[id])),
      punchedAt: {},
    }
  },

  tick(floor, match) {
    const { phase, alive, surv } = floor
    const allChose = phase === 'mark' && alive.every((id) => id in floor.marks)
    if (!allChose && !match.isPast(phase === 'pick' ? PISO_GRACE_MS : 0)) return
    if (phase === 'ready') show(floor, match)
    else if (phase === 'show') pick(floor, match)
    else if (phase === 'pick' && floor.ev === 'corte') enter(floor, match, 'mark', PISO_MARK_MS)
    else if (phase === 'drop') endTurn(floor, match)
    else if (phase !== 'over') drop(floor, match)
    else match.finish({ groups: groupsBy(match.players, (id) => surv[id]), winners: alive, counts: surv })
  },

  moves: {
    piso(floor, _match, userId, { x, z, fell, n = 0, t = [] }) {
      if (!floor.alive.includes(userId) || !(canMove(floor) || (fell && floor.phase === 'mark'))) return
      floor.at[userId] = { x, z, fell }
      if (fell && floor.phase === 'drop') putOut(floor, userId)
      if (!floor.seq) return
      const words = wordsOf(floor)
      const unseen = n - (floor.seen[userId] ?? 0)
      let done = floor.prog[userId] ?? 0
      if (unseen > 0) {
        floor.seen[userId] = n
        for (const tile of t.slice(-unseen)) done = advanceSequence(words, done, floor.tiles![tile])
      }
      floor.prog[userId] = fell && done < words.length ? 0 : done
    },

    'piso/mark'({ phase, alive, holes, marks }, _match, userId, { i: tile }) {
      if (phase !== 'mark' || !alive.includes(userId)) refuse()
      if (userId in marks) refuse('Você já escolheu')
      if (holes.includes(tile)) refuse('Esse quadrado já caiu')
      marks[userId] = tile
    },

    'piso/punch'(floor, match, by, { to, dx, dz }) {
      const { alive, at, punchedAt } = floor
      const stands = (id: string) => alive.includes(id) && !at[id].fell
      if (floor.ev !== 'briga' || !canMove(floor) || !stands(by)) refuse()
      if (match.now < (punchedAt[by] ?? 0) + PISO_PUNCH_COOLDOWN_MS - PUNCH_SLACK.ms) refuse()
      punchedAt[by] = match.now
      const reaches = (id: string) =>
        Math.hypot(at[id].x - at[by].x, at[id].z - at[by].z) <= PISO_PUNCH_RANGE + PUNCH_SLACK.metres
      const hit = to && to !== by && stands(to) && reaches(to) ? to : undefined
      if (hit && match.isGuest(hit)) floor.shoves[hit] = { dx, dz }
      match.fx({ k: 'soco', by, to: hit, dx, dz } satisfies PisoFx)
    },

    'dev/piso'(floor, _match, _userId, { ev }) {
      floor.bag.unshift(EVENTS.find((event) => event === ev) ?? refuse('Esse evento não existe'))
    },
  },

  view(floor, { round, rounds }, readerId) {
    const { phase, turn, roundAt, ev, spawns, alive, holes, tiles, word, ink, seq, wind } = floor
    const { out, spots, cuts, marks, prog, surv } = floor
    return {
      piso: {
        ...{ phase, round, rounds, turn, roundAt, ev, spawns, alive, holes, tiles, word, ink, seq, wind },
        ...{ out, spots, cuts, prog, surv },
        marks: phase === 'drop' ? marks : {},
        marked: Object.keys(marks),
        mine: marks[readerId] ?? null,
      },
    }
  },

  drop(floor, _match, userId) {
    floor.alive = floor.alive.filter((id) => id !== userId)
    for (const record of [floor.spawns, floor.surv, floor.marks]) delete record[userId]
  },

  guest: floorGuest,
}
