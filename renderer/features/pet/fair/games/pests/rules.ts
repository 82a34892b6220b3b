/*
 * Runs a timed round in which roaches come out of holes, walk to plates, take a bite and run back,
 * while swat calls kill them. A step adds dt to the round's t, releases the roaches that are due,
 * then moves each listed roach by its state: walk, eat or flee. Both step and swat change the same
 * round object in place. The tuning depends on the level alone and is worked out again through
 * pestsSettings where needed. A roach leaves the list as a kill or an escape, and the round ends
 * when these reach the total or time runs out.
 */
import { stallDifficulty } from '#shared/pet/stalls.ts'
import { pickOne } from '#shared/random.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { blankRound, type Chance, finish, type GameRules, type Round, say, shareScore } from '../round.ts'

export const BITES_PER_PRODUCT = 3
export const PLATE_POINTS: Point[] = [
  { x: 170, y: 340 },
  { x: 320, y: 400 },
  { x: 480, y: 340 },
  { x: 630, y: 400 },
]
/** Left wall, foot of the back wall, right wall: the outer two just beyond the field. */
export const HOLE_POINTS: Point[] = [
  { x: -14, y: 410 },
  { x: 400, y: 214 },
  { x: 814, y: 330 },
]

const SLOWEST_SPEED = 128
const RAMP = 48
const FIRST_TOUGH = 4
const EAT_MS = { tough: 2000, other: 1500 }
const REACH = { plate: 30, hole: 24 }
const SPLAT_MS = 5000
export const FLASH_MS = 220
const END_MS = 700
const DEGREES = 180 / Math.PI

interface Roach extends Point {
  id: number
  /** In degrees, for its drawing. */
  angle: number
  hp: number
  tough: boolean
  target: number
  hole: number
  state: 'walk' | 'eat' | 'flee'
  eatMs: number
  speed: number
  phase: number
  /** By the round's clock. */
  hitAt: number | null
  gone: boolean
}

interface Splat extends Point {
  id: number
  angle: number
  at: number
}

export interface PestsRound extends Round {
  roaches: Roach[]
  splats: Splat[]
  releases: number[]
  /**
   * Index into releases and id of the next roach. Between steps it equals kills plus escaped plus
   * the roaches still listed.
   */
  next: number
  kills: number
  escaped: number
  /** What is left of each product. */
  bites: number[]
  lastHole: number | null
}

/**
 * A d of 0 gives 16 roaches 1000 ms apart; a d of 1 gives 26 at 620 ms. The gap must stay above
 * 380, the width of the random shift in newRound, or the due times could fall out of order, and
 * step looks only at the next one.
 */
export function pestsSettings(level: number) {
  const d = stallDifficulty(level)
  return {
    duration: 22_000,
    total: Math.round(16 + 10 * d),
    gap: 1000 - 380 * d,
    speed: SLOWEST_SPEED + 38 * d,
    toughEvery: Math.round(5 - 2 * d),
    hitRadius: 54 - 10 * d,
    eat: 1 - 0.25 * d,
  }
}

/**
 * With every at 5 this picks ids 4, 9 and 14; with 3 it picks 4, 7 and 10, and the lower bound
 * keeps out id 1.
 */
const isTough = (id: number, every: number): boolean => id >= 3 && id % every === FIRST_TOUGH % every

/**
 * The indexes written here must match the entries of PLATE_POINTS.
 */
const productsLeft = ({ bites }: PestsRound) => [0, 1, 2, 3].filter((product) => bites[product] > 0)

function release(round: PestsRound, random: Chance): void {
  const { speed, total, toughEvery } = pestsSettings(round.level)
  const id = round.next++
  let hole = Math.floor(random() * HOLE_POINTS.length)
  // A repeated hole moves on by one, so 2 after 2 becomes 0 and two roaches in a row don't share a
  // hole.
  if (hole === round.lastHole) hole = (hole + 1) % HOLE_POINTS.length
  round.lastHole = hole
  const tough = isTough(id, toughEvery)
  // With nothing left the target falls back to 0; walk then finds that plate empty and turns the
  // roach to flee.
  const left = productsLeft(round)
  round.roaches.push({
    id,
    ...HOLE_POINTS[hole],
    angle: 0,
    hp: tough ? 2 : 1,
    tough,
    target: left.length ? pickOne(random, left) : 0,
    hole,
    state: 'walk',
    eatMs: 0,
    speed: tough ? 90 + speed - SLOWEST_SPEED : speed + (id / total) * RAMP,
    phase: 6 * random(),
    hitAt: null,
    gone: false,
  })
}

function go(roach: Roach, heading: number, way: number): void {
  roach.x += way * Math.cos(heading)
  roach.y += way * Math.sin(heading)
  roach.angle = heading * DEGREES + 90
}

const headingTo = (from: Point, to: Point) => Math.atan2(to.y - from.y, to.x - from.x)

/**
 * Heads for a point 8 below the plate's, swaying up to 0.32 radians (about 18 degrees) to either
 * side. The phase keeps roaches from swaying in step.
 */
function walk(round: PestsRound, roach: Roach, way: number): void {
  if (round.bites[roach.target] <= 0) {
    const [nearest] = productsLeft(round).toSorted(
      (a, b) => distance(roach, PLATE_POINTS[a]) - distance(roach, PLATE_POINTS[b]),
    )
    if (nearest === undefined) {
      roach.state = 'flee'
      return
    }
    roach.target = nearest
  }
  const plate = PLATE_POINTS[roach.target]
  const aim = { x: plate.x, y: plate.y + 8 }
  if (distance(roach, aim) < REACH.plate) {
    roach.state = 'eat'
    roach.eatMs = EAT_MS[roach.tough ? 'tough' : 'other'] * pestsSettings(round.level).eat
  } else go(roach, headingTo(roach, aim) + 0.32 * Math.sin(round.t / 170 + roach.phase), way)
}

function eat(round: PestsRound, roach: Roach, dt: number): void {
  roach.eatMs -= dt
  roach.angle += 0.1 * dt * Math.sin(round.t / 60)
  if (roach.eatMs > 0) return
  roach.state = 'flee'
  // Another roach may have taken the last bite meanwhile, so this keeps the count from dropping
  // below 0.
  if (round.bites[roach.target] <= 0) return
  round.bites[roach.target]--
  const { x, y } = PLATE_POINTS[roach.target]
  say(round, { x, y: y - 46 }, 'bad', '-1')
}

function flee(round: PestsRound, roach: Roach, way: number): void {
  const hole = HOLE_POINTS[roach.hole]
  if (distance(roach, hole) < REACH.hole) {
    roach.gone = true
    round.escaped++
  } else go(roach, headingTo(roach, hole), way)
}

/** Hits the nearest roach in reach. */
export function swat(round: PestsRound, point: Point): void {
  say(round, point, 'ring')
  const [roach] = round.roaches
    .filter((one) => distance(one, point) < pestsSettings(round.level).hitRadius)
    .toSorted((a, b) => distance(a, point) - distance(b, point))
  if (!roach) return
  roach.hp--
  if (roach.hp > 0) {
    // A tough roach survives its first hit and keeps its state, so it goes on walking, eating or
    // fleeing.
    roach.hitAt = round.clock
    return
  }
  const { id, x, y, angle } = roach
  round.roaches = round.roaches.filter((other) => other !== roach)
  round.kills++
  round.splats.push({ id, x, y, angle, at: round.t })
  say(round, { x, y: y - 24 }, 'good', '+1')
}

export const pestsRules: GameRules<PestsRound> = {
  newRound(level, random) {
    const { total, gap } = pestsSettings(level)
    return {
      ...blankRound(level),
      roaches: [],
      splats: [],
      releases: Array.from({ length: total }, (_, id) => 700 + id * gap + (random() - 0.5) * 380),
      next: 0,
      kills: 0,
      escaped: 0,
      bites: PLATE_POINTS.map(() => BITES_PER_PRODUCT),
      lastHole: null,
    }
  },
  step(round, dt, random) {
    const { duration, total } = pestsSettings(round.level)
    round.t += dt
    // Past the last release the lookup is undefined, the comparison is false and the loop ends.
    while (round.releases[round.next] <= round.t) release(round, random)
    for (const roach of round.roaches) {
      const way = (dt / 1000) * roach.speed
      if (roach.state === 'walk') walk(round, roach, way)
      else if (roach.state === 'eat') eat(round, roach, dt)
      else flee(round, roach, 1.5 * way)
    }
    // Escaped roaches are only marked inside the loop and dropped here, so the list isn't replaced
    // while it is being walked.
    round.roaches = round.roaches.filter(({ gone }) => !gone)
    round.splats = round.splats.filter(({ at }) => round.t - at <= SPLAT_MS)
    if (round.t >= duration || round.kills + round.escaped >= total) finish(round, END_MS)
  },
  score: ({ kills, level }) => shareScore(kills, pestsSettings(level).total),
}
