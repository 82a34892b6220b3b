import { round2 } from '#shared/numbers.ts'
import type { PartyMoveBody } from '#shared/party/requests.ts'
import {
  smokeFlightMs,
  TOWER_BLOW_PUSH,
  TOWER_ITEM_IDS,
  TOWER_ITEMS,
  TOWER_RULES as RULES,
  type TowerItemId,
} from '#shared/party/tower-rules.ts'
import type { TowerBlow, TowerFx, TowerMark, TowerPoint } from '#shared/party/views/tower.ts'
import { pickOne } from '#shared/random.ts'
import { type GameRules, type Match, refuse } from '../rules.ts'
import { type Box, distance, groundUnder, type Round } from './round.ts'

type Use = PartyMoveBody<'tower/use'>

/** Reports are up to 200 ms old, and two requests may arrive closer together than they left. */
const SLACK = { metres: 1.5, ms: 100 }
const BLOWS = {
  soco: { range: RULES.PUNCH_RANGE, restMs: RULES.PUNCH_COOLDOWN_MS },
  luva: { range: RULES.GLOVE_RANGE, restMs: 0 },
  tiro: { range: RULES.PISTOL_RANGE, restMs: RULES.PISTOL_COOLDOWN_MS },
}
const ANVIL_SPREAD = 3
const LOTS = TOWER_ITEM_IDS.flatMap((id) => (TOWER_ITEMS[id].rare ? [id] : [id, id, id]))

const fresh = (k: TowerItemId) => ({ k, n: TOWER_ITEMS[k].uses })
const newId = (round: Round) => String(++round.lastId)
const show = (match: Match, fx: TowerFx) => match.fx(fx)
const isShielded = (round: Round, match: Match, id: string): boolean => round.shield[id] > match.now

export function addBox(round: Round, match: Match, { x, y, z }: TowerPoint, from: number): void {
  round.boxes.push({ id: newId(round), x, y, z, from, item: fresh(pickOne(match.random, LOTS)) })
}

const isWaiting = ({ k, pair }: TowerMark) => k === 'portal' && !pair
const entryOf = (round: Round, id: string) => round.marks.find((mark) => isWaiting(mark) && mark.by === id)

function removeMark(round: Round, gone: TowerMark): void {
  round.marks = round.marks.filter((mark) => mark !== gone)
}

export function expireMarks(round: Round, match: Match): void {
  for (const mark of round.marks) {
    if (match.now < (mark.until ?? Infinity)) continue
    removeMark(round, mark)
    if (isWaiting(mark) && round.held[mark.by]?.k === 'portal') delete round.held[mark.by]
  }
}

function strike(
  round: Round,
  match: Match,
  k: TowerBlow['k'],
  by: string,
  { to, dx = 0, dz = 0 }: Omit<Use, 'k'>,
): void {
  const { range, restMs } = BLOWS[k]
  if (match.now - round.struck[by] < restMs - SLACK.ms) refuse('Espere recarregar')
  round.struck[by] = match.now
  const isHit =
    to &&
    to !== by &&
    match.players.includes(to) &&
    distance(round.seen[by], round.seen[to]) <= range + SLACK.metres
  if (!isHit) return show(match, { k, by, dx, dz })
  const isBlocked = isShielded(round, match, to)
  if (!isBlocked) round.knocked[to] = { dx: dx * TOWER_BLOW_PUSH[k], dz: dz * TOWER_BLOW_PUSH[k] }
  show(match, { k, by, to, dx, dz, b: isBlocked || undefined })
}

function place(round: Round, k: TowerMark['k'], by: string, { x, y, z }: Use): TowerMark {
  if (x === undefined || y === undefined || z === undefined) refuse('Mire no chão mais perto')
  const mark = { id: newId(round), k, by, x, y, z }
  round.marks.push(mark)
  return mark
}

const USES: Record<TowerItemId, (round: Round, match: Match, by: string, use: Use) => unknown> = {
  luva: (round, match, by, use) => strike(round, match, 'luva', by, use),
  pistola: (round, match, by, use) => strike(round, match, 'tiro', by, use),
  banana: (round, _, by, use) => place(round, 'banana', by, use),
  trampolim: (round, _, by, use) => place(round, 'trampolim', by, use),
  escudo: (round, match, by) => (round.shield[by] = match.now + RULES.SHIELD_MS),
  fumaca(round, match, by, use) {
    const mark = place(round, 'fumaca', by, use)
    const { x, y, z } = round.seen[by]
    mark.o = { x, y: y + 1.2, z }
    mark.t0 = match.now + smokeFlightMs(distance(mark.o, mark))
    mark.until = mark.t0 + RULES.SMOKE_MS
  },
  portal(round, match, by, use) {
    const entry = entryOf(round, by)
    const end = place(round, 'portal', by, use)
    end.until = match.now + (entry ? RULES.PORTAL_MS : RULES.PORTAL_WAIT_MS)
    if (!entry) return
    Object.assign(entry, { pair: end.id, until: end.until })
    end.pair = entry.id
  },
  confuso(round, match, by) {
    for (const id of match.players) if (id !== by) round.conf[id] = match.now + RULES.CONFUSE_MS
    show(match, { k: 'confuso', by })
  },
  bigorna(round, match, by) {
    const drops = Array.from({ length: RULES.ANVILS }, (_, at) => {
      const { x, z } = round.seen[pickOne(match.random, match.players)]
      const [angle, off] = [match.between(0, 2 * Math.PI), match.between(0, ANVIL_SPREAD)]
      const impact = match.now + RULES.ANVIL_WARN_MS + (at * RULES.ANVIL_MS) / RULES.ANVILS
      return { x: round2(x + off * Math.cos(angle)), z: round2(z + off * Math.sin(angle)), at: impact }
    })
    round.anvils.push(...drops)
    show(match, { k: 'bigorna', by, drops })
  },
}

function mustPlay(round: Round): void {
  if (round.phase !== 'play') refuse()
}

/** An entry that waits is taken back with the item that would have finished it. */
function emptyHand(round: Round, id: string): Box['item'] | undefined {
  const [item, entry] = [round.held[id], entryOf(round, id)]
  delete round.held[id]
  if (!entry) return item
  removeMark(round, entry)
  return fresh('portal')
}

const markOf = (round: Round, id: string, k: TowerMark['k']) =>
  round.marks.find((mark) => mark.id === id && mark.k === k) ?? refuse('Isso já sumiu')

export const ITEM_MOVES: GameRules<Round>['moves'] = {
  'tower/pick'(round, match, userId, { id, ...feet }) {
    const box =
      round.boxes.find((other) => other.id === id && other.from <= match.now) ?? refuse('Isso já sumiu')
    if (round.held[userId]) refuse('Você já tem um item')
    if (box.by === userId && match.now < box.from + RULES.DROP_REPICK_MS) refuse()
    if (distance({ ...round.seen[userId], ...feet }, box) > RULES.PICK_R) refuse('Longe demais')
    round.boxes = round.boxes.filter((other) => other !== box)
    if (!box.d) addBox(round, match, box, match.now + RULES.ITEM_RESPAWN_MS)
    round.held[userId] = box.item
    show(match, { k: 'pega', id: userId, item: box.item.k })
    return { ok: true }
  },
  'tower/give'(round, match, userId, { k }) {
    mustPlay(round)
    emptyHand(round, userId)
    round.held[userId] = fresh(k)
    show(match, { k: 'pega', id: userId, item: k })
  },
  'tower/drop'(round, match, by) {
    const item = emptyHand(round, by) ?? refuse()
    round.boxes.push({
      id: newId(round),
      ...groundUnder(round.course, round.seen[by]),
      d: true,
      by,
      item,
      from: match.now,
    })
  },
  'tower/punch'(round, match, userId, aim) {
    mustPlay(round)
    if (round.held[userId]) refuse()
    strike(round, match, 'soco', userId, aim)
  },
  'tower/use'(round, match, userId, use) {
    const item = round.held[userId]
    if (item?.k !== use.k) refuse('Você não está com esse item')
    USES[use.k](round, match, userId, use)
    if (--item.n === 0) delete round.held[userId]
  },
  'tower/step'(round, match, userId, { id }) {
    removeMark(round, markOf(round, id, 'banana'))
    const isBlocked = isShielded(round, match, userId)
    if (!isBlocked) round.knocked[userId] = { dx: 0, dz: 0 }
    show(match, { k: 'slip', id: userId, b: isBlocked || undefined })
  },
  'tower/bounce'(round, match, userId, { id }) {
    const mark = markOf(round, id, 'trampolim')
    mark.bounces = (mark.bounces ?? 0) + 1
    show(match, { k: 'pula', id: userId, mark: id })
    if (mark.bounces === RULES.TRAMP_USES) removeMark(round, mark)
  },
}
