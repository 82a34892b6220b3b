import { PARTY_RULES, yawVector } from '#shared/party/rules.ts'
import { fireMs, type MiraShot, type MiraSpot, type MiraView } from '#shared/party/views/blind-aim.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import { byPlayer, type GameRules, type Match, refuse } from './rules.ts'

const { MIRA_AIM_MS, MIRA_GRACE_MS, MIRA_R0, MIRA_SHRINK, MIRA_RMIN, MIRA_BODY, MIRA_MAX_ROUNDS } =
  PARTY_RULES
/** As a share of the radius. */
const START_REACH = 0.7
const GUEST = { speed: 3.6, fullSpeed: 5.6, reach: 0.85, error: 0.25 }

interface ShootOut extends Pick<MiraView, 'phase' | 'round' | 'r' | 'alive'> {
  starts: Record<string, MiraSpot>
  /** The last reports. */
  spots: Record<string, MiraSpot>
  shots: MiraShot[]
}

interface Round extends ShootOut {
  /** The number of the shoot-out after which the round is shared. */
  lastRound: number
  /** Who is out, the latest first. */
  out: string[][]
}

/** Facing the centre. */
function randomSpot(match: Match, reach: number): MiraSpot {
  const yaw = match.between(-Math.PI, Math.PI)
  const distance = reach * Math.sqrt(match.random())
  const { x, z } = yawVector(yaw)
  return { x: -x * distance, z: -z * distance, yaw }
}

function shootOut(match: Match, round: number, r: number, alive: string[]): ShootOut {
  match.lasts(MIRA_AIM_MS)
  const starts = byPlayer(alive, () => randomSpot(match, START_REACH * r))
  return { phase: 'aim', round, r, alive, starts, spots: { ...starts }, shots: [] }
}

/** The nearest of these who stands in the shooter's line. */
function firstInLine(from: MiraSpot, ids: string[], spots: Round['spots']): string | undefined {
  const line = yawVector(from.yaw)
  return ids
    .map((id) => {
      const [x, z] = [spots[id].x - from.x, spots[id].z - from.z]
      return { id, ahead: x * line.x + z * line.z, aside: Math.abs(x * line.z - z * line.x) }
    })
    .filter(({ ahead, aside }) => ahead > 0 && aside <= MIRA_BODY)
    .sort((a, b) => a.ahead - b.ahead)[0]?.id
}

const survivors = ({ alive, spots, shots }: Round): string[] =>
  alive.filter((id) => !spots[id].fell && !shots.some(({ hit }) => hit === id))

const goesOn = (round: Round): boolean => survivors(round).length > 1 && round.round < round.lastRound

function fire(round: Round, match: Match): void {
  for (const by of shuffled(match.random, survivors(round))) {
    const standing = survivors(round)
    if (standing.includes(by))
      round.shots.push({ by, hit: firstInLine(round.spots[by], standing, round.spots) })
  }
  round.phase = 'fire'
  match.lasts(fireMs(round.shots))
}

function clearUp(round: Round, match: Match): void {
  const left = survivors(round)
  const fallen = round.alive.filter((id) => round.spots[id].fell)
  const hit = round.alive.filter((id) => !left.includes(id) && !fallen.includes(id))
  round.out.unshift(hit, fallen)
  if (!goesOn(round)) return match.finish({ groups: [left, ...round.out].filter((group) => group.length) })
  Object.assign(round, shootOut(match, round.round + 1, Math.max(MIRA_RMIN, round.r * MIRA_SHRINK), left))
}

export const mira: GameRules<Round> = {
  tickMs: 100,

  begin(match, before) {
    const played = before?.round ?? 0
    const first = shootOut(match, played + 1, MIRA_R0, [...match.players])
    return { ...first, lastRound: played + MIRA_MAX_ROUNDS, out: [] }
  },

  tick(round, match) {
    if (round.phase === 'aim' && match.isPast(MIRA_GRACE_MS)) fire(round, match)
    else if (round.phase === 'fire' && match.isPast()) clearUp(round, match)
  },

  moves: {
    mira(round, _match, userId, { x, z, yaw, fell }) {
      if (round.phase !== 'aim' || !round.alive.includes(userId)) refuse()
      // Reports are rounded to centimetres, which may carry one from the very rim over it.
      round.spots[userId] = { x, z, yaw, fell: fell || Math.hypot(x, z) > round.r + 0.01 }
    },
  },

  view(state, _match, readerId) {
    const { phase, round, r, alive, starts, spots, shots } = state
    const told = phase === 'fire' ? { spots, shots, nextR: goesOn(state) && r > MIRA_RMIN } : {}
    return { mira: { phase, round, r, alive, me: starts[readerId], ...told } }
  },

  drop(round, _match, userId) {
    const without = (ids: string[]) => ids.filter((id) => id !== userId)
    round.alive = without(round.alive)
    round.out = round.out.map(without)
    if (round.phase === 'aim') delete round.spots[userId]
  },

  guest(round, match, guest) {
    let plan: { round: number; spot: MiraSpot; prey: string; error: number } | undefined
    const isWatcher = (id: string) => !round.alive.includes(id)
    return () => {
      const others = round.alive.filter((id) => id !== guest.id)
      if (round.phase !== 'aim' || isWatcher(guest.id) || !others.length) return
      if (plan?.round !== round.round || isWatcher(plan.prey))
        plan = {
          round: round.round,
          spot: randomSpot(match, GUEST.reach * round.r),
          prey: pickOne(match.random, others),
          error: match.hasPeople(round.alive) ? match.between(-GUEST.error, GUEST.error) : 0,
        }
      const [at, prey] = [round.spots[guest.id], round.spots[plan.prey]]
      const way = Math.hypot(plan.spot.x - at.x, plan.spot.z - at.z)
      const share = Math.min(1, (GUEST.speed * match.dt) / (way || 1))
      const [x, z] = [at.x + (plan.spot.x - at.x) * share, at.z + (plan.spot.z - at.z) * share]
      const yaw = Math.atan2(prey.x - x, prey.z - z) + plan.error
      guest.play('mira', { x, z, yaw })
      const m = share < 1 && way > 0.01 ? GUEST.speed / GUEST.fullSpeed : 0
      guest.pose({ x, y: 0, z, r: yaw, p: 0, m, a: false }, isWatcher)
    }
  },
}
