import type { RunnerObstacle } from '#shared/party/levels/runner.ts'
import { isDuct, obstaclesNear, spanOf } from '#shared/party/levels/runner-lookup.ts'
import type { Pose } from '#shared/party/poses.ts'
import { RUNNER_RULES, runnerSpeed } from '#shared/party/runner-rules.ts'
import type { CorreView } from '#shared/party/views/runner.ts'
import type { Guest, Match } from '../rules.ts'

const { HALF_W, WAVE_SLOW, GRAV } = RUNNER_RULES
/** A guest leaps, or starts to roll, so far before an obstacle. */
const RUN_UP = 2.6
const TURNS_PER_METRE = 2.4
/** Without people, guests are out within so many metres: each at an obstacle of its own, with luck. */
const LAST_METRES = 50
const BODY_SHOWN_S = 2

/** How high a leap over it goes; 0 for one to roll under. */
function leapOver(obstacle: RunnerObstacle): number {
  if (obstacle.k === 'glass' || isDuct(obstacle)) return 0
  if (obstacle.k === 'box') return obstacle.h + 0.9
  if (obstacle.k === 'saw') return obstacle.y > 1.4 ? 0 : obstacle.y + 2
  if (obstacle.k === 'gap') return 1.9
  return obstacle.y + (obstacle.k === 'hole' ? 0.25 : 1.2)
}

function runningPose(x: number, obstacles: RunnerObstacle[]): Pose {
  const pose = { x, y: 0, z: 0, r: 0, p: 0, m: 1, a: false }
  for (const obstacle of obstacles) {
    const [left, right] = spanOf(obstacle)
    const way = x - left + RUN_UP
    const share = way / (right - left + 2 * RUN_UP)
    if (share <= 0 || share >= 1) continue
    const height = leapOver(obstacle)
    pose.y = Math.max(pose.y, 4 * height * share * (1 - share))
    if (!height || obstacle.k === 'hole') Object.assign(pose, { p: 1, r: way * TURNS_PER_METRE })
  }
  return { ...pose, a: pose.y > 0 }
}

function fallenPose(x: number, seconds: number, intoGap: boolean): Pose {
  if (intoGap)
    return { x, y: Math.max(-30, (-GRAV * seconds ** 2) / 2), z: 0, r: 3 * seconds, p: 0, m: 0, a: true }
  const thrown = Math.min(1, seconds / 0.5)
  const y = 4 * thrown * (1 - thrown)
  return { x: x - 2 * thrown, y, z: 0, r: (-Math.PI / 2) * thrown, p: thrown < 1 ? 0 : -1, m: 0, a: false }
}

type Shown = Pick<CorreView, 'seed' | 'phase' | 'startAt' | 'dead' | 'slow'>

export function runnerGuest(race: Shown, match: Match, guest: Guest): () => void {
  /** A little each, or the guests would run as one figure. */
  const pace = match.between(0.95, 1.05)
  let failsAfter = match.between(120, 500)
  let isHurrying = false
  let x = 0
  let crash: { at: number; intoGap: boolean } | undefined

  function run(): void {
    if (!isHurrying && !match.hasPeople(match.players.filter((id) => !race.dead.includes(id)))) {
      isHurrying = true
      failsAfter = Math.min(failsAfter, x + match.between(RUN_UP, LAST_METRES))
    }
    const slowed = race.slow[guest.id] > match.now ? WAVE_SLOW : 1
    x += pace * slowed * runnerSpeed(match.now - race.startAt) * match.dt
    const near = [...obstaclesNear(race.seed, x, 1)]
    const fatal = near.find((obstacle) => spanOf(obstacle)[0] >= failsAfter)
    if (fatal) {
      const intoGap = fatal.k === 'gap'
      const end = spanOf(fatal)[0] + (intoGap ? 1 : -HALF_W)
      if (x >= end) [x, crash] = [end, { at: match.now, intoGap }]
    }
    const pose = runningPose(
      x,
      near.filter((obstacle) => spanOf(obstacle)[0] < failsAfter),
    )
    guest.play('corre', { x, y: pose.y, dead: Boolean(crash) })
    guest.pose(pose)
  }

  return () => {
    if (race.phase === 'ready') return
    if (!crash) return race.phase === 'play' ? run() : guest.pose({ ...runningPose(x, []), m: 0 })
    const seconds = (match.now - crash.at) / 1000
    if (seconds < BODY_SHOWN_S) guest.pose(fallenPose(x, seconds, crash.intoGap))
  }
}
