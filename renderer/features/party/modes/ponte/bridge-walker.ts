import { clamp } from '#shared/numbers.ts'
import {
  BRIDGE_HALF_W,
  BRIDGE_LEN,
  BRIDGE_RULES,
  type BridgeLayout,
  onBridgeGround,
} from '#shared/party/levels/bridge.ts'
import { easing, lerpAngle } from '../../core/motion.ts'

const BRIDGE_WALK_SPEED = 5.2
const BRIDGE_RUN_SPEED = 7.6
const BRIDGE_GRAVITY = 24
const PAD_MARGIN = 0.3
const DEEPEST = -30

/** The user's own robot. Forward is +z, and the screen's right is -x. */
export class BridgeWalker {
  readonly pos = { x: 0, y: 0, z: 0 }
  yaw = 0
  /** A share of the running speed. */
  pace = 0
  /** It is lost, and waits for its return. */
  fell = false
  grounded = true
  private vy = 0

  place({ x, z }: { x: number; z: number }): void {
    Object.assign(this.pos, { x, y: 0, z })
    this.yaw = this.vy = 0
    this.fell = false
  }

  step(dt: number, { f, s }: { f: number; s: number }, run: boolean, path: BridgeLayout): void {
    const { pos } = this
    const length = Math.hypot(f, s)
    const speed = run ? BRIDGE_RUN_SPEED : BRIDGE_WALK_SPEED
    this.pace = Math.min(1, (length * speed) / BRIDGE_RUN_SPEED)
    if (length) {
      pos.x -= (s / length) * speed * dt
      pos.z += (f / length) * speed * dt
      this.yaw = lerpAngle(this.yaw, Math.atan2(-s, f), easing(14, dt))
    }
    // Before the look at the ground: one long step beyond a pad's margin would be a fall.
    if (!this.fell) this.keepOnPads()
    this.grounded = !this.fell && pos.y >= -0.01 && onBridgeGround(pos.x, pos.z, path)
    this.vy = this.grounded ? 0 : this.vy - BRIDGE_GRAVITY * dt
    pos.y = this.grounded ? 0 : Math.max(DEEPEST, pos.y + this.vy * dt)
  }

  private keepOnPads(): void {
    const { pos } = this
    const widest = BRIDGE_HALF_W - PAD_MARGIN
    if (pos.z < 0 || pos.z > BRIDGE_LEN) pos.x = clamp(pos.x, -widest, widest)
    pos.z = clamp(pos.z, PAD_MARGIN - BRIDGE_RULES.START_D, BRIDGE_LEN + BRIDGE_RULES.END_D - PAD_MARGIN)
  }
}
