import { easing, lerpAngle } from '../../core/motion.ts'

export const FLOOR_WALK_SPEED = 5.6
export const FLOOR_RUN_SPEED = 8.2
export const FLOOR_JUMP_SPEED = 8.6
export const FLOOR_GRAVITY = 26
/** From below this there is no climbing back. */
const LEDGE_Y = -0.5
const DEEPEST = -30
const SHOVE_HOP_SPEED = 2.6

type Flat = { x: number; z: number }

export interface Steering {
  /** Up the screen, and to its right. */
  f: number
  s: number
  run: boolean
  jump: boolean
  wind: Flat | null
}

/** The user's own robot on the floor. */
export class FloorWalker {
  readonly pos = { x: 0, y: 0, z: 0 }
  yaw = 0
  /** A share of the running speed. */
  pace = 0
  /** It has gone over an edge, and no tile will catch it. */
  fell = false
  private vy = 0
  /** The knock-back of a punch. */
  private readonly kv = { x: 0, z: 0 }

  place({ x, z }: Flat, y = 0): void {
    Object.assign(this.pos, { x, y, z })
    this.vy = this.kv.x = this.kv.z = 0
    this.fell = false
  }

  shove(x: number, z: number): void {
    Object.assign(this.kv, { x, z })
    if (this.pos.y === 0) this.vy = SHOVE_HOP_SPEED
  }

  /** Without steering it only slides and falls. True when it has jumped. */
  step(dt: number, steering: Steering | null, floorAt: (x: number, z: number) => boolean): boolean {
    const { pos, kv } = this
    this.pace = 0
    if (steering) this.steer(dt, steering)
    if (steering || kv.x ** 2 + kv.z ** 2 > 0.01) this.slide(kv.x * dt, kv.z * dt)
    kv.x *= 1 - easing(5, dt)
    kv.z *= 1 - easing(5, dt)

    // By the height before this frame's fall: a slow frame would take a landing robot through the tile.
    const caught = !this.fell && pos.y > LEDGE_Y && floorAt(pos.x, pos.z)
    const jumps = Boolean(steering?.jump) && caught && pos.y <= 0.001
    if (jumps) this.vy = FLOOR_JUMP_SPEED
    this.vy -= FLOOR_GRAVITY * dt
    pos.y = Math.max(DEEPEST, pos.y + this.vy * dt)
    if (caught && pos.y <= 0 && this.vy <= 0) pos.y = this.vy = 0
    return jumps
  }

  private steer(dt: number, { f, s, run, wind }: Steering): void {
    if (wind) this.slide(wind.x * dt, wind.z * dt)
    const length = Math.hypot(f, s)
    if (!length) return
    const speed = run ? FLOOR_RUN_SPEED : FLOOR_WALK_SPEED
    this.slide((s / length) * speed * dt, (-f / length) * speed * dt)
    this.yaw = lerpAngle(this.yaw, Math.atan2(s, -f), easing(14, dt))
    this.pace = Math.min(1, (length * speed) / FLOOR_RUN_SPEED)
  }

  private slide(x: number, z: number): void {
    this.pos.x += x
    this.pos.z += z
  }
}
