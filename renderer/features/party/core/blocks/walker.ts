import { type Camera, Vector3 } from 'three'
import { Capsule } from 'three/addons/math/Capsule.js'
import { clamp } from '#shared/numbers.ts'
import type { Pose } from '#shared/party/poses.ts'
import { partySynth } from '../../sound/synth.ts'
import type { RingEffect } from '../effects/ring-effect.ts'
import type { PartyInput } from '../input.ts'
import { damp, easing, LOOK_SPEED } from '../motion.ts'
import { usePartySettings } from '../settings.ts'
import type { Solids } from './solids.ts'

export interface WalkerOptions {
  solids: Solids
  /** Metres a second. Without `crouch` the body can't. */
  speeds: { walk: number; run: number; jump: number; crouch?: number }
  gravity: number
  /** Discs on the ground that throw the body up. */
  pads: { spots: readonly { x: number; z: number }[]; launch: number; rings: RingEffect }
  /** Of the third-person camera, behind the eye. */
  cameraDistance: number
  /** For so many seconds after running off an edge a jump still counts. */
  lateJump?: number
}

export interface Steering {
  /** Forward and to the right, in place of the keys'. */
  axis?: { f: number; s: number }
  /** False: no key counts. */
  active?: boolean
  /** It hardly steers, and can't jump. */
  stunned?: boolean
}

export const BODY = { radius: 0.36, height: 1.6, crouched: 1.15, eye: 1.42, eyeDrop: 0.42 }
const PITCH = { lowest: -1.45, highest: 1.35 }
/** How fast the speed becomes the wanted one. */
const GRIP = { floor: 16, air: 3.5, stunned: 0.6 }
const SUB_STEPS = 4
/** A contact whose normal points further up than this is floor. */
const FLOOR_NORMAL = 0.5
/** A body that rises faster has left the floor. */
const RESTING_RISE = 0.5
const JUMP_BUFFER_MS = 150
const CROUCH_RATE = 14
const PAD = { reach: 1.1, height: 0.4 }
const SHOULDER = { right: 0.55, up: 0.35, offWall: 0.25, nearest: 0.3 }
const STILL = { f: 0, s: 0 }

const wanted = new Vector3()
const scratch = new Vector3()
const standing = new Capsule()

export const isFirstPerson = (): boolean => usePartySettings.getState().cam === 'fp'

/** The user's own body in a level, with its mouse look and its camera. In a frame: `look`, `move`, `placeCamera`. */
export class Walker {
  /** Read only: `teleport` moves the body. */
  readonly feet = new Vector3()
  readonly vel = new Vector3()
  onFloor = false
  yaw = 0
  /** Above 0 it looks up. */
  pitch = 0
  crouch = false
  /** `crouch`, eased from 0 to 1. */
  crouchK = 0

  private readonly input: PartyInput
  private readonly options: WalkerOptions
  private readonly capsule = new Capsule(new Vector3(), new Vector3(), BODY.radius)
  /** Seconds since it stood; Infinity after a jump. */
  private airTime = Infinity

  constructor(input: PartyInput, options: WalkerOptions) {
    this.input = input
    this.options = options
    this.teleport(0, 0, 0)
  }

  /** Along the ground, in metres a second. */
  get speed(): number {
    return Math.hypot(this.vel.x, this.vel.z)
  }

  /** The speed as a share of running; above 1 when it was pushed. */
  get pace(): number {
    return this.speed / this.options.speeds.run
  }

  pose(): Pose {
    const { x, y, z } = this.feet
    const c = this.crouchK > 0.02 ? this.crouchK : undefined
    return { x, y, z, r: this.yaw, p: this.pitch, m: this.pace, a: !this.onFloor, c }
  }

  /** Puts the feet there, at rest. */
  teleport(x: number, y: number, z: number): void {
    this.feet.set(x, y, z)
    this.capsule.start.set(x, y + BODY.radius, z)
    this.fitHeight()
    this.vel.set(0, 0, 0)
  }

  /** At a spawn: standing, and looking its way. */
  place({ x, y = 0, z, yaw }: { x: number; y?: number; z: number; yaw: number }, pitch: number): void {
    this.crouch = false
    this.crouchK = 0
    this.teleport(x, y, z)
    this.yaw = yaw
    this.pitch = pitch
  }

  /** Off the floor, upward. */
  launch(speed: number): void {
    this.vel.y = speed
    this.onFloor = false
  }

  /** Follows the locked mouse; with -1 the wrong way round. */
  look(sign = 1): void {
    const moved = this.input.take()
    if (!this.input.locked || !this.input.on) return
    const speed = sign * LOOK_SPEED * usePartySettings.getState().sens
    this.yaw -= moved.x * speed
    this.pitch = clamp(this.pitch - moved.y * speed, PITCH.lowest, PITCH.highest)
  }

  move(dt: number, { active = true, stunned = false, axis }: Steering = {}): void {
    const { speeds } = this.options
    if (speeds.crouch) this.duck(dt, active && this.input.held('KeyC'))
    const { f: ahead, s: aside } = active ? (axis ?? this.input.axis()) : STILL
    const [sin, cos] = [Math.sin(this.yaw), Math.cos(this.yaw)]
    const speed = this.crouch ? speeds.crouch! : this.input.run() ? speeds.run : speeds.walk
    wanted.set(sin * ahead - cos * aside, 0, cos * ahead + sin * aside).setLength(speed)

    this.airTime = this.onFloor ? 0 : this.airTime + dt
    if (active && !stunned) this.tryJump()
    let hasStood = false
    for (let step = 0; step < SUB_STEPS && dt > 0; step++) {
      this.subStep(dt / SUB_STEPS, stunned)
      hasStood ||= this.onFloor
    }
    if (hasStood && this.vel.y <= RESTING_RISE) this.onFloor = true
    this.feet.copy(this.capsule.start).y -= BODY.radius
    this.tryPads()
  }

  /** At the eye, or over the shoulder as far as the walls allow. */
  placeCamera(camera: Camera, roll = 0): void {
    camera.position.copy(this.feet).y += BODY.eye - BODY.eyeDrop * this.crouchK
    camera.rotation.set(this.pitch, this.yaw + Math.PI, roll, 'YXZ')
    if (isFirstPerson()) return
    const { solids, cameraDistance } = this.options
    const back = scratch.set(SHOULDER.right, SHOULDER.up, cameraDistance).applyEuler(camera.rotation)
    const full = back.length()
    const room = solids.clip(camera.position, back.normalize(), full)
    const distance = room < full ? Math.max(SHOULDER.nearest, room - SHOULDER.offWall) : full
    camera.position.addScaledVector(back, distance)
  }

  private fitHeight(): void {
    const { start, end } = this.capsule
    end.copy(start).y += (this.crouch ? BODY.crouched : BODY.height) - 2 * BODY.radius
  }

  private duck(dt: number, isHeld: boolean): void {
    this.crouch = isHeld || (this.crouch && !this.roomToStand())
    this.fitHeight()
    this.crouchK = damp(this.crouchK, Number(this.crouch), CROUCH_RATE, dt)
  }

  private roomToStand(): boolean {
    standing.copy(this.capsule)
    standing.end.y = standing.start.y + BODY.height - 2 * BODY.radius
    // Lifted off the floor, and slimmer by a hair: a wall that it leans on is no ceiling.
    standing.translate(scratch.set(0, 0.06, 0))
    standing.radius -= 0.01
    return !this.options.solids.touch(standing)
  }

  private tryJump(): void {
    const isLate = this.airTime < (this.options.lateJump ?? 0) && this.vel.y <= RESTING_RISE
    if (!(this.onFloor || isLate) || this.crouch || !this.input.recent('Space', JUMP_BUFFER_MS)) return
    this.input.use('Space')
    this.launch(this.options.speeds.jump)
    this.airTime = Infinity
    partySynth.fxs.boing()
  }

  private subStep(dt: number, stunned: boolean): void {
    const { vel, capsule } = this
    const share = easing(stunned ? GRIP.stunned : this.onFloor ? GRIP.floor : GRIP.air, dt)
    vel.x += (wanted.x - vel.x) * share
    vel.z += (wanted.z - vel.z) * share
    if (!this.onFloor) vel.y -= this.options.gravity * dt
    capsule.translate(scratch.copy(vel).multiplyScalar(dt))

    const contact = this.options.solids.touch(capsule)
    this.onFloor = contact !== null && contact.normal.y > FLOOR_NORMAL
    if (!contact) return
    if (this.onFloor) vel.y = Math.max(0, vel.y)
    else vel.addScaledVector(contact.normal, -contact.normal.dot(vel))
    if (contact.depth >= 1e-10) capsule.translate(contact.normal.multiplyScalar(contact.depth))
  }

  private tryPads(): void {
    const { feet } = this
    if (!this.onFloor || feet.y >= PAD.height) return
    const { spots, launch, rings } = this.options.pads
    const pad = spots.find(({ x, z }) => Math.hypot(x - feet.x, z - feet.z) < PAD.reach)
    if (!pad) return
    this.launch(launch)
    partySynth.fxs.boing()
    rings.spawn({ x: pad.x, y: 0.2, z: pad.z }, 0x7cf7ff, 2.4, 0.5)
  }
}
