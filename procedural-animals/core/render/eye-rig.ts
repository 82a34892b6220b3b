import { type Bone, type Object3D, Quaternion, Vector3 } from 'three'
import { approach } from '../motion/easing.ts'
import type { MotionState } from '../motion/engine.ts'
import type { Random } from '../noise.ts'
import { clamp, lerp, smoothstep } from '../scalar.ts'
import type { FullEyeLook } from './eye-look.ts'
import type { EyeMesh, EyeUniforms } from './eyes.ts'
import { lightHeight, MainLight } from './main-light.ts'
import type { AnimalSkeleton } from './skeleton.ts'

/** Seconds in which lids close, stay shut and open. */
const BLINK_S = { bird: [0.09, 0.05, 0.12], others: [0.07, 0.035, 0.13] } as const
/** The pause in a double blink. It has run out before the first one ends. */
const DOUBLE_BLINK_S = 0.1
/** How far eyes turn toward what they look at, in radians. */
const LOOK_SIDEWAYS = 0.35
const LOOK_UP = 0.25
/** From this closure on nobody blinks. */
const NEARLY_SHUT = 0.95

interface EyeFrameInput {
  /** Searched for the main light. */
  root?: Object3D | null
  state?: Partial<MotionState>
  /** A point to look at, unless `state` names one. In the frame of the bones. */
  look?: Vector3 | null
}

/** Moves the eyes of one animal: they wander, follow a target, blink, and widen their pupils in the dark. */
export class EyeRig {
  readonly eyes: readonly EyeMesh[]
  readonly u: EyeUniforms
  readonly sk: AnimalSkeleton
  look: FullEyeLook
  canBlink = false
  /** Radians: small wanderings with their goals, and the turn toward a target. `next` in seconds. */
  readonly gaze = { yaw: 0, pitch: 0, tYaw: 0, tPitch: 0, next: 0.6, lookYaw: 0, lookPitch: 0 }
  /** Seconds to the next blink … */
  blinkWait: number
  /** … and into the running one; −1 for none. */
  blinkAge = -1
  pendingDouble = false
  /** 0 narrow to 1 wide. */
  pupil = 0.4
  lidState = 0
  /** What a caller sets here is out of the rig's hands. */
  readonly override: {
    blink: number | null
    dilation: number | null
    /** In radii of the iris. */
    pupil: number | null
    gaze: readonly [yaw: number, pitch: number] | null
    eyelid: number | null
  } = { blink: null, dilation: null, pupil: null, gaze: null, eyelid: null }
  private readonly random: Random
  private readonly light = new MainLight()
  private readonly atRest = new Map<Bone, { turn: Quaternion; place: Vector3 }>()

  constructor(
    eyes: readonly EyeMesh[],
    uniforms: EyeUniforms,
    skeleton: AnimalSkeleton,
    look: FullEyeLook,
    random: Random = Math.random,
  ) {
    this.eyes = eyes
    this.u = uniforms
    this.sk = skeleton
    this.look = look
    this.random = random
    this.blinkWait = 1.5 + 3 * random()
    this.setLook(look)
  }

  setLook(look: FullEyeLook): void {
    this.look = look
    this.canBlink = look.blink && (look.lids === 'mammal' || look.lids === 'bird')
  }

  /** Once a frame, after the bones have moved. With a `dt` of 0 lids and pupils are at their goals at once. */
  update(dt: number, { root = null, state = {}, look = null }: EyeFrameInput = {}): void {
    if (this.eyes.length === 0) return
    const dead = state.action === 'death' || state.dead === true
    const closed = this.override.eyelid ?? Math.max(state.eyelid ?? 0, dead ? 0.5 : 0)
    if (!dead) this.wander(state.speed ?? 0, dt)
    this.follow(dead ? null : (state.lookTarget ?? look), dt)
    this.moveLids(this.blink(closed, dead, dt), closed, state.nictitate ?? 0, dt)
    this.movePupils(root, state, dead, dt)
    this.place(state.eyeRoll ?? 0)
  }

  /** A fast animal looks around less. */
  private wander(speed: number, dt: number): void {
    const { gaze, random } = this
    gaze.next -= dt
    if (gaze.next > 0) return
    const hurry = Math.min(1, speed / 10)
    gaze.next = (0.5 + 2.3 * random()) * (1 + 2 * hurry)
    gaze.tYaw = (random() - 0.5) * 0.18 * (1 - 0.7 * hurry)
    gaze.tPitch = (random() - 0.5) * 0.08 * (1 - 0.7 * hurry)
  }

  private follow(target: Vector3 | null, dt: number): void {
    let yaw = 0
    let pitch = 0
    if (target) {
      this.boneMove(this.eyes[0].userData.bone)
      for (const { userData } of this.eyes) {
        turn.multiplyQuaternions(boneTurn, userData.ballQ).invert()
        centre.copy(userData.c).applyQuaternion(boneTurn).add(boneShift)
        const { x, y, z } = centre.subVectors(target, centre).applyQuaternion(turn)
        yaw += Math.atan2(x, z) / this.eyes.length
        pitch += Math.atan2(y, Math.sqrt(x * x + z * z)) / this.eyes.length
      }
    }
    const { gaze } = this
    gaze.lookYaw = approach(gaze.lookYaw, clamp(yaw, -LOOK_SIDEWAYS, LOOK_SIDEWAYS), dt, 0.03)
    gaze.lookPitch = approach(gaze.lookPitch, clamp(pitch, -LOOK_UP, LOOK_UP), dt, 0.03)
    gaze.yaw = approach(gaze.yaw, gaze.tYaw, dt, 0.022)
    gaze.pitch = approach(gaze.pitch, gaze.tPitch, dt, 0.022)
  }

  /** Closure by blinking alone. */
  private blink(closed: number, dead: boolean, dt: number): number {
    if (!this.canBlink || dead || closed >= NEARLY_SHUT) return 0
    this.blinkWait -= dt
    if (this.blinkAge < 0 && this.blinkWait <= 0) {
      this.blinkAge = 0
      this.pendingDouble = !this.pendingDouble && this.random() < 0.15
      this.blinkWait = this.pendingDouble ? DOUBLE_BLINK_S : 2.5 + 5.5 * this.random()
    }
    if (this.blinkAge < 0) return 0
    this.blinkAge += dt
    const [close, hold, open] = this.look.lids === 'bird' ? BLINK_S.bird : BLINK_S.others
    const opening = this.blinkAge - close - hold
    if (opening >= open) this.blinkAge = -1
    return opening > 0 ? 1 - smoothstep(0, open, opening) : smoothstep(0, close, this.blinkAge)
  }

  private moveLids(blink: number, closed: number, nictitate: number, dt: number): void {
    const { lids } = this.look
    const swept = this.override.blink ?? (lids === 'bird' ? Math.max(blink, nictitate) : blink)
    this.lidState = dt > 0 ? approach(this.lidState, closed, dt, 0.15) : closed
    this.u.uNict.value = lids === 'bird' ? swept : 0
    this.u.uBlink.value =
      lids === 'bird' ? this.lidState : lids === 'mammal' ? Math.max(swept, this.lidState) : 0
  }

  private movePupils(root: Object3D | null, state: Partial<MotionState>, dead: boolean, dt: number): void {
    const { override } = this
    const { pupilSize } = this.look
    const light = this.light.find(root, dt)
    let wide = 0.35
    if (light) {
      const low = 1 - clamp((lightHeight(light) - 0.05) / 0.35, 0, 1)
      wide = 0.85 * low + 0.15 * (1 - Math.min(1, light.intensity / 3))
    }
    if (state.action === 'attack' || (state.speed ?? 0) > 8) wide = Math.min(1, wide + 0.3)
    if (dead) wide = 0.9
    wide = override.dilation ?? wide
    this.pupil = dt > 0 ? approach(this.pupil, wide, dt, 0.4) : wide
    this.u.uPupil.value = override.pupil ?? lerp(pupilSize[0], pupilSize[1], this.pupil)
  }

  private place(eyeRoll: number): void {
    const { gaze, override } = this
    const yaw = override.gaze?.[0] ?? gaze.yaw + gaze.lookYaw
    const pitch = override.gaze?.[1] ?? gaze.pitch + gaze.lookPitch - 1.25 * Math.max(0, eyeRoll)
    for (const eye of this.eyes) {
      const { bone, c, socketQ, ballQ, own, scale } = eye.userData
      this.boneMove(bone)
      centre.copy(c).applyQuaternion(boneTurn).add(boneShift)
      size.setScalar(scale)
      const socket = own.uSocketInv.value.compose(centre, turn.multiplyQuaternions(boneTurn, socketQ), size)
      if (eye.parent) socket.premultiply(eye.parent.matrixWorld)
      socket.invert()

      turn.multiplyQuaternions(boneTurn, ballQ)
      if (this.look.lids !== 'simple') {
        turn.multiply(gazeTurn.setFromAxisAngle(UP, yaw)).multiply(gazeTurn.setFromAxisAngle(ACROSS, -pitch))
      }
      eye.matrix.compose(centre, turn, size)
      eye.matrixWorld.copy(eye.matrix)
      if (eye.parent) eye.matrixWorld.premultiply(eye.parent.matrixWorld)
    }
  }

  /** How a bone has moved since the rest pose, as `boneTurn` and `boneShift`. */
  private boneMove(name: string): void {
    const bone = this.sk.byName[name] ?? this.sk.byName.head ?? this.sk.bones[0]
    let rest = this.atRest.get(bone)
    if (!rest) {
      rest = { turn: new Quaternion(), place: new Vector3() }
      this.sk.bind[this.sk.bones.indexOf(bone)].decompose(rest.place, rest.turn, size)
      rest.turn.invert()
      this.atRest.set(bone, rest)
    }
    bone.matrixWorld.decompose(boneShift, boneTurn, size)
    boneTurn.multiply(rest.turn)
    boneShift.sub(centre.copy(rest.place).applyQuaternion(boneTurn))
  }
}

const UP = new Vector3(0, 1, 0)
const ACROSS = new Vector3(1, 0, 0)
const boneTurn = new Quaternion()
const boneShift = new Vector3()
const turn = new Quaternion()
const gazeTurn = new Quaternion()
const centre = new Vector3()
const size = new Vector3()
