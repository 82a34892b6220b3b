import { Quaternion, Vector3, type Bone } from 'three'
import { approach, CriticalSpring } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { AXIS_X, ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { boneAxis, bonePose, stateOf } from '../../kit/behaviour.ts'
import type { GoatParams } from './variation.ts'

// Udder, beard and lop ears hang, and keep out of the ground.

interface HangingState {
  /** How far the udder has swung down on a rolled goat, 0 to 1, and how far it is drawn up, in metres. */
  udderSwing: number
  udderLift: number
  beard: Hanging
  /** The beard's rotation on the head at rest. */
  beardOnHead: Quaternion
  /** Takes a posed head's rotation to its turn since rest. */
  fromHeadAtRest: Quaternion
  ears: readonly Ear[]
}
interface Hanging {
  length: number
  /** Radians by which the ground lifts it. */
  lift: CriticalSpring
}
interface Ear extends Hanging {
  bone: 'earL' | 'earR'
  /** Where it points at rest. */
  way: Vector3
}

const hangingOf = stateOf(({ J, bindQ }): HangingState => {
  const hanging = (from: string, to: string): Hanging => ({
    length: J[from].distanceTo(J[to]),
    lift: new CriticalSpring(),
  })
  const fromHeadAtRest = bindQ.head.clone().invert()
  return {
    udderSwing: 0,
    udderLift: 0,
    beard: hanging('beardTop', 'beardTip'),
    beardOnHead: fromHeadAtRest.clone().multiply(bindQ.beard),
    fromHeadAtRest,
    ears: (['L', 'R'] as const).map((side) => ({
      ...hanging(`earBase${side}`, `earTip${side}`),
      bone: `ear${side}`,
      way: UP.clone().applyQuaternion(bindQ[`ear${side}`]),
    })),
  }
})

export function poseHanging(engine: QuadrupedEngine, dt: number): void {
  const { ear, beard } = engine.params as GoatParams
  const state = hangingOf(engine)
  hangUdder(engine, state, dt)
  if (beard > 0.01) hangBeard(engine, state, dt)
  if (ear === 'lop' && engine.lod < 2) hangEars(engine, state, dt)
}

const DOWN = new Vector3(0, -1, 0)

/** A doe's udder or a buck's scrotum. */
function hangUdder(engine: QuadrupedEngine, state: HangingState, dt: number): void {
  const { bone, cfg, J, P, terrainH } = engine
  const { sex, udder } = engine.params as GoatParams
  const male = sex === 'male'
  const scale = J.udderTop.y / 0.44
  const along = boneAxis(bone.udder, 1)
  state.udderSwing = approach(state.udderSwing, smoothstep(0.2, 0.75, 1 + along.y), dt, 1 / 6)
  const { udderSwing } = state
  const { position, rotation } = bonePose(bone.udder)
  if (udderSwing > 0.001) {
    const down = tmpQuat().setFromUnitVectors(along, DOWN)
    const swing = tmpQuat().slerp(down, 0.55 * udderSwing)
    rotation.premultiply(swing)
    along.applyQuaternion(swing)
    position.addScaledVector(along, -(0.05 + 0.05 * udder) * scale * udderSwing)
  }

  const lowered = Math.max(P.groundW, 0.6 * clamp(P.dropH, 0, 1))
  const tucked = lowered * (male ? 0.08 : 0.1 + 0.14 * udder) * cfg.s * (1 - udderSwing)
  const length = (male ? 0.125 : 0.168 + 0.065 * udder) * scale
  const tip = position.y + along.y * length
  const outOfGround = terrainH(position.x, position.z) + 0.02 * cfg.s - tip
  state.udderLift = approach(state.udderLift, Math.max(tucked, outOfGround), dt, 1 / 12)
  position.y += Math.max(0, state.udderLift)
  bone.udder.matrixWorld.compose(position, rotation, ONE3)
}

/** It follows the head more than the chewing jaw. */
function hangBeard(engine: QuadrupedEngine, state: HangingState, dt: number): void {
  const { head, beard } = engine.bone
  const onHead = tmpQuat().multiplyQuaternions(bonePose(head).rotation, state.beardOnHead)
  const { position, rotation } = bonePose(beard)
  rotation.slerp(onHead, 0.75)
  keepOffGround(engine, state.beard, position, rotation, dt, 0.04 * engine.cfg.s)
  beard.matrixWorld.compose(position, rotation, ONE3)
}

/** They hang as at rest while the head pitches and nods, unless it lies on its side. */
function hangEars(engine: QuadrupedEngine, { ears, fromHeadAtRest }: HangingState, dt: number): void {
  const { bone, cfg } = engine
  const headTurn = tmpQuat().multiplyQuaternions(bonePose(bone.head).rotation, fromHeadAtRest)
  const left = tmpVec().copy(AXIS_X).applyQuaternion(headTurn)
  const strength = 0.8 * (1 - smoothstep(0.35, 0.7, Math.abs(left.y)))
  const yaw = tmpQuatAxisAngle(UP, Math.atan2(-left.z, left.x))
  for (const ear of ears) {
    const earBone: Bone = bone[ear.bone]
    const { position, rotation } = bonePose(earBone)
    if (strength > 0.001) {
      const along = tmpVec().copy(UP).applyQuaternion(rotation)
      const hang = tmpQuat().setFromUnitVectors(along, tmpVec().copy(ear.way).applyQuaternion(yaw))
      const angle = 2 * Math.acos(clamp(Math.abs(hang.w), 0, 1))
      const share = Math.min(strength, angle > 1e-4 ? 0.44 / angle : 1)
      rotation.premultiply(tmpQuat().slerp(hang, share))
    }
    keepOffGround(engine, ear, position, rotation, dt, 0.02 * cfg.s)
    earBone.matrixWorld.compose(position, rotation, ONE3)
  }
}

/** Where along a hanging part the ground is looked for; a little beyond its tip, too. */
const SAMPLES = [1.12, 0.8, 0.5]

/** Swings a hanging part up until it clears the ground by a margin. */
function keepOffGround(
  { terrainH, cfg }: QuadrupedEngine,
  { length, lift }: Hanging,
  position: Vector3,
  rotation: Quaternion,
  dt: number,
  margin: number,
): void {
  const along = tmpVec().copy(UP).applyQuaternion(rotation)
  let wanted = 0
  if (position.y - terrainH(position.x, position.z) < length + margin + 0.02 * cfg.s) {
    for (const sample of SAMPLES) {
      const reach = length * sample
      const point = tmpVec().copy(position).addScaledVector(along, reach)
      const below = terrainH(point.x, point.z) + margin - point.y
      if (below > 0) wanted = Math.max(wanted, 1.35 * Math.asin(Math.min(1, below / reach)))
    }
  }
  if (lift.step(wanted, 28, dt) < 0) lift.x = 0
  if (lift.x <= 1e-4) return
  const axis = along.cross(UP)
  if (axis.lengthSq() > 1e-8) rotation.premultiply(tmpQuatAxisAngle(axis.normalize(), lift.x))
}
