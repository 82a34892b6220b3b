import { clamp, lerp } from '#shared/numbers.ts'
import { type RunnerObstacle, runnerObstacleY } from '#shared/party/levels/runner.ts'
import { obstacleKey, obstaclesNear, runnerGapAt, spanOf } from '#shared/party/levels/runner-lookup.ts'
import { RUNNER_RULES } from '#shared/party/runner-rules.ts'
import { damp } from '../../core/motion.ts'

const { GRAV, JUMP, JUMP2, ROLL_MS, FLIP_MS, HALF_W, TALL, LOW, BOX, WALL_TOP, GLASS_Y, GLASS_TOP } =
  RUNNER_RULES
const TURN = 2 * Math.PI
const RUNNER_STEP = 1 / 120
const RUNNER_ROLL_RADIUS = 0.3572
const RUNNER_MAX_ROLL_SPIN = 21
const RUNNER_LIE_ANGLE = -Math.PI / 2
/** So long after running off a ledge, the jump from the ground is still there. */
const LATE_JUMP_S = 0.09
const FAST_DROP = 17
/** Feet that were at most so far under a top, or under the track, still land on it. */
const LEDGE = 0.07
const FLOOR_LEDGE = 0.06
const SAW_BITE = 0.86
const PIT_BOTTOM = -4

export type Death = 'box' | 'saw' | 'glass' | 'fall'

export interface RacerEvents {
  /** After each step that the racer survived. */
  stepped: () => void
  landedHard: () => void
  smashed: (obstacle: RunnerObstacle) => void
  died: (kind: Death) => void
  /** The body has hit the track. */
  downed: () => void
}

export interface Pace {
  /** The speed that the racer is heading for. */
  speed: number
  boosted: boolean
  invincible: boolean
  raceMs: number
}

/** Straight down, whatever is there. */
const DROP: Pace = { speed: 0, boosted: false, invincible: true, raceMs: 0 }

/** The user's racer through one round: metres and seconds, `y` at its feet. It reads the track's records, never its models. */
export class Racer {
  x = 0
  y = 0
  vx = 0
  vy = 0
  /** Where it is drawn, between the last two steps. */
  readonly shown = { x: 0, y: 0 }
  ground = true
  dead: Death | null = null
  deadT = 0
  /** Its turn, how far it is rolled up, and how far it lies. */
  spin = 0
  tuck = 0
  lie = 0
  rollHeld = false
  /** What this racer has smashed; it stays in the others' way. */
  readonly broken = new Set<string>()

  readonly seed: number
  private readonly events: RacerEvents
  private airT = 0
  private jumps = 0
  private rollT = 0
  private wantRoll = false
  /** From just above 0 to 1 during the flip of the double jump. */
  private flipT = 0
  /** The angle at which the body comes to lie, once it has hit the track. */
  private lieSpin: number | null = null
  private dvx = 0
  private unspent = 0
  private readonly before = { x: 0, y: 0 }

  constructor(seed: number, events: RacerEvents) {
    this.seed = seed
    this.events = events
  }

  get height(): number {
    return this.rollT > 0 || this.flipT > 0 ? LOW : TALL
  }

  /** Gives which jump it was, or null when none is left. */
  jump(): 'first' | 'second' | null {
    if ((this.ground || this.airT < LATE_JUMP_S) && this.jumps === 0) {
      Object.assign(this, { vy: JUMP, jumps: 1, ground: false, rollT: 0 })
      return 'first'
    }
    if (this.ground || this.jumps >= 2) return null
    Object.assign(this, { vy: JUMP2, jumps: 2, flipT: 0.001 })
    return 'second'
  }

  /** In the air it drops, and rolls on landing. */
  roll(): void {
    if (this.ground) this.rollT = ROLL_MS / 1000
    else Object.assign(this, { vy: Math.min(this.vy, -FAST_DROP), wantRoll: true })
  }

  catchWave(): void {
    Object.assign(this, { vy: Math.max(this.vy, 7.5), vx: this.vx * 0.35, ground: false, jumps: 2 })
  }

  smash(obstacle: RunnerObstacle): boolean {
    const key = obstacleKey(obstacle)
    return !this.broken.has(key) && Boolean(this.broken.add(key))
  }

  /** A frame of the race. */
  run(dt: number, pace: Pace): void {
    if (this.rollHeld && this.ground && this.rollT > 0) this.rollT = Math.max(this.rollT, 0.12)
    for (this.unspent += dt; this.unspent >= RUNNER_STEP && !this.dead; this.unspent -= RUNNER_STEP) {
      this.before.x = this.x
      this.before.y = this.y
      this.vx = damp(this.vx, pace.speed, pace.boosted ? 6 : 3.2, RUNNER_STEP)
      this.physics(pace)
    }
    const share = this.dead ? 1 : this.unspent / RUNNER_STEP
    this.shown.x = lerp(this.before.x, this.x, share)
    this.shown.y = lerp(this.before.y, this.y, share)
    if (!this.dead) this.turn(dt)
  }

  /** A frame before the race, after it, or after its death. */
  rest(dt: number): void {
    this.rollHeld = false
    if (this.dead) this.tumble(dt)
    else if (this.ground) {
      this.unspent = this.vx = 0
      this.turn(dt)
    } else {
      // The round has ended in the middle of a jump.
      this.vx = 0
      this.run(dt, DROP)
    }
    this.shown.x = this.before.x = this.x
    this.shown.y = this.before.y = this.y
  }

  /** The server has it out: no event follows. */
  dieSilently(): void {
    Object.assign(this, { dead: 'box', dvx: -2, tuck: 0 })
  }

  private die(kind: Death): void {
    Object.assign(this, { dead: kind, rollT: 0, flipT: 0, tuck: 0 })
    if (kind === 'fall') this.dvx = 0.3 * this.vx
    else Object.assign(this, { dvx: -Math.max(3, 0.35 * this.vx), vy: 8 })
    this.events.died(kind)
  }

  private physics({ invincible, raceMs }: Pace): void {
    this.x += this.vx * RUNNER_STEP
    this.vy -= GRAV * RUNNER_STEP
    this.y += this.vy * RUNNER_STEP

    const gap = invincible ? undefined : runnerGapAt(this.seed, this.x)
    let landed = !gap && this.before.y >= -FLOOR_LEDGE && this.y <= 0
    if (landed) this.y = 0
    if (gap && this.y < -0.02 && this.x + HALF_W > gap.x + gap.w) {
      this.x = gap.x + gap.w - HALF_W
      this.vx = 0
    }

    for (const obstacle of obstaclesNear(this.seed, this.x)) {
      const contact = this.touches(obstacle, 0) && this.collide(obstacle, raceMs)
      if (contact === 'stands') landed = true
      else if (contact && !invincible) return this.die(contact)
      else if (contact && this.smash(obstacle)) this.events.smashed(obstacle)
    }

    if (landed) this.land()
    else {
      this.airT += RUNNER_STEP
      if (this.vy < -0.5 || this.y > 0.02) this.ground = false
    }
    if (this.y < PIT_BOTTOM) this.die('fall')
    else this.events.stepped()
  }

  /** Along the track only, reaching so much further ahead. */
  private touches(obstacle: RunnerObstacle, ahead: number): boolean {
    const [left, right] = spanOf(obstacle)
    return (
      this.x + HALF_W + ahead > left && this.x - HALF_W < right && !this.broken.has(obstacleKey(obstacle))
    )
  }

  private collide(obstacle: RunnerObstacle, raceMs: number): Death | 'stands' | null {
    const { height } = this
    switch (obstacle.k) {
      case 'gap':
        return null
      case 'box':
        return this.meetBlock(0, obstacle.h * BOX)
      case 'glass':
        return this.y + height > GLASS_Y && this.y < GLASS_TOP ? 'glass' : null
      case 'saw': {
        const centre = runnerObstacleY(obstacle, Math.max(0, raceMs))
        const dx = obstacle.x - clamp(obstacle.x, this.x - HALF_W, this.x + HALF_W)
        const dy = centre - clamp(centre, this.y, this.y + height)
        return Math.hypot(dx, dy) < SAW_BITE * obstacle.r ? 'saw' : null
      }
      case 'hole': {
        const atSill = this.meetBlock(0, obstacle.y)
        return this.y + height > obstacle.y + obstacle.h && this.y < WALL_TOP ? 'box' : atSill
      }
      case 'plat': {
        const contact = this.meetBlock(obstacle.y, obstacle.y + obstacle.h)
        if (contact !== 'box' || this.before.y + height > obstacle.y + 0.1 || this.vy <= 0) return contact
        // From below it only bumps the head.
        this.y = obstacle.y - height
        this.vy = 0
        return null
      }
    }
  }

  private meetBlock(bottom: number, top: number): 'box' | 'stands' | null {
    if (this.y >= top || this.y + this.height <= bottom) return null
    if (this.before.y < top - LEDGE || this.vy > 0) return 'box'
    this.y = top
    return 'stands'
  }

  private land(): void {
    if (!this.ground && this.vy < -6) this.events.landedHard()
    if (this.wantRoll) this.rollT = ROLL_MS / 1000
    this.ground = true
    this.wantRoll = false
    this.vy = this.airT = this.jumps = this.flipT = 0
  }

  /** Standing up here would put its head into something. */
  private ceiling(): boolean {
    for (const obstacle of obstaclesNear(this.seed, this.x)) {
      const room = undersideOf(obstacle) - this.y
      if (room > LOW - 0.05 && room < TALL + 0.05 && this.touches(obstacle, 0.15)) return true
    }
    return false
  }

  private turn(dt: number): void {
    if (this.rollT > 0) return this.rollOn(dt)
    if (this.flipT > 0) this.flipT += (dt * 1000) / FLIP_MS
    if (this.flipT >= 1) this.flipT = 0
    this.spin = TURN * this.flipT
    this.tuck = Math.min(1, 2.5 * Math.sin(Math.PI * this.flipT))
  }

  private rollOn(dt: number): void {
    this.rollT -= dt
    this.tuck = 1
    const rolled = Math.min(RUNNER_MAX_ROLL_SPIN, Math.max(6, this.vx) / RUNNER_ROLL_RADIUS) * dt
    const mustDuck = this.ceiling()
    if (this.rollHeld || this.rollT >= 0.22 || mustDuck) this.spin += rolled
    else if (dt) {
      // The last turn ends upright, together with the roll.
      const upright = TURN * Math.ceil(this.spin / TURN - 0.0001)
      const needed = ((upright - this.spin) * dt) / Math.max(dt, this.rollT)
      this.spin = Math.min(upright, this.spin + Math.max(rolled, needed))
    }
    if (this.rollT > 0) return
    if (mustDuck) this.rollT = 0.05
    else this.spin = 0
  }

  private tumble(dt: number): void {
    this.deadT += dt
    this.dvx = damp(this.dvx, 0, this.lieSpin === null ? 1.2 : 3.5, dt)
    this.vy -= GRAV * dt
    this.x += this.dvx * dt
    this.y += this.vy * dt
    // A body that has dropped into a gap must not jump back up when it drifts under the track.
    const hitsTrack = this.y < 0 && this.before.y >= -FLOOR_LEDGE && !runnerGapAt(this.seed, this.x)
    if (hitsTrack && this.dead !== 'fall') {
      this.y = 0
      this.vy = Math.abs(this.vy) > 3 ? -0.28 * this.vy : 0
      if (this.lieSpin === null) this.events.downed()
      this.lieSpin ??= RUNNER_LIE_ANGLE + TURN * Math.round((this.spin - RUNNER_LIE_ANGLE) / TURN)
    }
    if (this.lieSpin === null)
      this.spin += dt * (this.dead === 'fall' ? 3 : 7) * Math.max(0, 1 - 0.5 * this.deadT)
    else {
      this.spin = damp(this.spin, this.lieSpin, 10, dt)
      this.lie = damp(this.lie, 1, 8, dt)
    }
  }
}

function undersideOf(obstacle: RunnerObstacle): number {
  if (obstacle.k === 'plat') return obstacle.y
  if (obstacle.k === 'hole') return obstacle.y + obstacle.h
  return obstacle.k === 'glass' ? GLASS_Y : Infinity
}
