import { Vector3 } from 'three'
import { clamp } from '#shared/numbers.ts'
import type { Pose } from '#shared/party/poses.ts'
import { yawVector } from '#shared/party/rules.ts'
import type { MiraSpot } from '#shared/party/views/blind-aim.ts'
import type { PartyInput } from '../../core/input.ts'
import { damp, LOOK_SPEED } from '../../core/motion.ts'
import { usePartySettings } from '../../core/settings.ts'
import { partySynth } from '../../sound/synth.ts'

const SPEED = { walk: 3.6, run: 5.6, jump: 6.5, drift: 1.5 }
const GRAVITY = 20
const GRIP = 12
const PITCH = { lowest: -0.25, highest: 0.75 }
const STRIDE = 1.1
/** Above this the feet are in the air. */
const GROUND = 0.05

/** The user's body on the flat platform. */
export class AimWalker {
  readonly pos = new Vector3()
  readonly vel = new Vector3()
  yaw = 0
  /** Above 0 the camera looks down. */
  pitch = 0.15
  private walked = 0

  /** From the centre. */
  get out(): number {
    return Math.hypot(this.pos.x, this.pos.z)
  }

  isOff(radius: number): boolean {
    return this.pos.y < GROUND && this.out > radius
  }

  pose(isFalling: boolean): Pose {
    const { x, y, z } = this.pos
    const m = Math.hypot(this.vel.x, this.vel.z) / SPEED.run
    return { x, y, z, r: this.yaw, p: 0, m, a: isFalling || y > GROUND }
  }

  place({ x, z }: MiraSpot, height: number): void {
    this.pos.set(x, height, z)
    this.vel.set(0, 0, 0)
  }

  walk(input: PartyInput, dt: number): void {
    const { pos, vel } = this
    const moved = input.take()
    const turn = LOOK_SPEED * usePartySettings.getState().sens
    this.yaw -= moved.x * turn
    this.pitch = clamp(this.pitch + moved.y * turn, PITCH.lowest, PITCH.highest)

    const { f: ahead, s: aside } = input.axis()
    const forward = yawVector(this.yaw)
    const speed = (input.run() ? SPEED.run : SPEED.walk) / (Math.hypot(ahead, aside) || 1)
    vel.x = damp(vel.x, (forward.x * ahead - forward.z * aside) * speed, GRIP, dt)
    vel.z = damp(vel.z, (forward.z * ahead + forward.x * aside) * speed, GRIP, dt)
    if (input.hit('Space') && pos.y <= 0.001) {
      vel.y = SPEED.jump
      partySynth.fxs.boing()
    }
    vel.y -= GRAVITY * dt
    pos.addScaledVector(vel, dt)
    if (pos.y > 0) return
    pos.y = vel.y = 0
    if ((this.walked += vel.length() * dt) < STRIDE) return
    this.walked = 0
    partySynth.fxs.step()
  }

  /** Down, and away from the platform. */
  fall(dt: number): void {
    const { pos, vel } = this
    const drift = 1 + (SPEED.drift * dt) / this.out
    vel.y -= GRAVITY * dt
    pos.set(pos.x * drift, pos.y + vel.y * dt, pos.z * drift)
  }
}
