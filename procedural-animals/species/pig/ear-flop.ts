import { Matrix4, Quaternion, Vector3 } from 'three'
import { composeWarps } from '../../core/build/warps.ts'
import { approach } from '../../core/motion/easing.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec, UP } from '../../core/motion/scratch.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import { mirrorX, vAdd, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bonePose, stateOf } from '../../kit/behaviour.ts'
import { earSurface } from './ear-sheet.ts'
import { EAR_STEPS, earSpine } from './ear-spine.ts'
import { HEAD } from './head.ts'
import { EAR_BASE } from './skeleton.ts'
import type { PigParams } from './variation.ts'

// Ears flop as the head lies on its side, and don't go into the ground.

interface Ear {
  name: 'earL' | 'earR'
  side: Side
  length: number
  /** Points on it, from its base. */
  samples: Vector3[]
  /** At rest: where it points and where its hollow looks, in all and near its root. */
  whole: Aim
  root: Aim
  /** How far it is folded back under the head, and how far it hangs over it: 0 to 1. */
  tuck: number
  relax: number
  /** The last flop, while there is one. */
  flop: Quaternion
  flops: boolean
  /** Radians by which the ground lifts it. */
  lift: number
}

interface Aim {
  way: Vector3
  facing: Vector3
}

const earsOf = stateOf((engine) => [newEar(engine, 'earL', 1), newEar(engine, 'earR', -1)])

function newEar({ params: anyParams, J }: QuadrupedEngine, name: Ear['name'], side: Side): Ear {
  const params = anyParams as PigParams
  const { size, warps = [] } = params
  // The finished animal has other proportions than the one that was drawn.
  const warp = composeWarps([...warps, { type: 'scale', k: size || 1 }])!
  const base = side === 1 ? EAR_BASE : mirrorX(EAR_BASE)
  const offset = (point: Vec3) => vSub(warp(point), warp(base))
  const direction = (point: Vec3, way: Vec3) =>
    new Vector3(...vNormalize(vSub(warp(vAdd(point, vScale(way, 0.01))), warp(point))))
  const { points, frames, tip } = earSpine(base, side, params)
  const aim = (end: Vec3, middle: number): Aim => ({
    way: new Vector3(...vNormalize(offset(end))),
    facing: direction(points[middle], frames[middle].facing),
  })
  const surface = earSurface(base, side, params)
  const end = side === 1 ? 'L' : 'R'
  return {
    name,
    side,
    length: J[`earBase${end}`].distanceTo(J[`earTip${end}`]),
    samples: [0.3, 0.55, 0.8, 1].flatMap((along) =>
      [-0.85, 0, 0.85].map((across) => new Vector3(...offset(surface(along, across).point))),
    ),
    whole: aim(tip, EAR_STEPS / 2),
    root: aim(points[EAR_STEPS / 3], EAR_STEPS / 6),
    tuck: 0,
    relax: 0,
    flop: new Quaternion(),
    flops: false,
    lift: 0,
  }
}

const FORWARD = new Vector3(...HEAD.forward)
const CROWN = new Vector3(...HEAD.up)

export function flopEars(engine: QuadrupedEngine, dt: number): void {
  const { bone, bindQ, headPose } = engine
  const tilt = tmpVec(1, 0, 0).applyQuaternion(headPose.quaternion).y
  for (const ear of earsOf(engine)) {
    const raised = ear.side * tilt
    ear.tuck = approach(ear.tuck, smoothstep(0.35, 0.75, -raised), dt, 1 / 5)
    ear.relax = approach(ear.relax, 0.85 * smoothstep(0.35, 0.75, raised), dt, 1 / 5)
    const earBone = bone[ear.name]
    const { position, rotation } = bonePose(earBone)
    const fromRest = tmpQuat().copy(bindQ[ear.name]).invert()
    flop(engine, ear, rotation, fromRest)
    liftOffGround(engine, ear, position, rotation, fromRest, dt)
    earBone.matrixWorld.compose(position, rotation, ONE3)
  }
}

function flop(
  { headPose, params }: QuadrupedEngine,
  ear: Ear,
  rotation: Quaternion,
  fromRest: Quaternion,
): void {
  const { tuck, relax, whole, root } = ear
  const share = Math.max(tuck, relax)
  if (share <= 0.001) {
    ear.flops = false
    return
  }
  const tucks = tuck >= relax
  const turn = tmpQuat().multiplyQuaternions(rotation, fromRest)
  const way = tmpVec()
    .copy((tucks ? root : whole).way)
    .applyQuaternion(turn)
  const facing = tmpVec()
    .copy((tucks ? root : whole).facing)
    .applyQuaternion(turn)
  const ahead = tmpVec().copy(FORWARD).applyQuaternion(headPose.quaternion)
  const back = tmpVec(-ahead.x, 0, -ahead.z)
  if (back.length() < 1e-3) back.set(0, 0, -1)
  back.normalize()
  const chin = tmpVec().copy(CROWN).applyQuaternion(headPose.quaternion).negate().setY(0)
  if (chin.length() < 1e-3) chin.set(0, 0, 0)
  chin.normalize()

  const toWay = tmpVec()
  const toFacing = tmpVec()
  if (tucks) {
    toWay.copy(back).addScaledVector(UP, 0.35).addScaledVector(chin, 0.3)
    toFacing.copy(chin)
  } else if ((params as PigParams).ear === 'lop') {
    // It hangs down, as far as the head lets it.
    toWay
      .copy(way)
      .addScaledVector(UP, -0.45)
      .addScaledVector(ahead, 0.45 * ahead.y)
    toFacing.copy(UP).negate()
  } else {
    // It leans against the neck, which rises steeply toward the shoulders: any lower, and it would sink in.
    toWay.copy(back).addScaledVector(UP, 1.2)
    toFacing.copy(chin).multiplyScalar(0.5).sub(UP)
  }
  const full = tmpQuat().multiplyQuaternions(
    frameRotation(toWay, toFacing),
    frameRotation(way, facing).invert(),
  )
  // It keeps turning the same way round.
  const other = ear.flops ? full.dot(ear.flop) < 0 : full.w < 0
  if (other) full.set(-full.x, -full.y, -full.z, -full.w)
  ear.flop.copy(full)
  ear.flops = true
  const { x, y, z, w } = full
  const sine = Math.sqrt(Math.max(0, 1 - w * w))
  if (sine < 1e-6) return
  const axis = tmpVec(x / sine, y / sine, z / sine)
  rotation.premultiply(tmpQuatAxisAngle(axis, 2 * Math.acos(clamp(w, -1, 1)) * share))
}

const basis = new Matrix4()

/** Of a frame whose first axis is `way`, and whose second looks toward `facing`. */
function frameRotation(way: Vector3, facing: Vector3): Quaternion {
  const first = tmpVec().copy(way).normalize()
  const second = tmpVec().copy(facing).addScaledVector(first, -facing.dot(first)).normalize()
  return tmpQuat().setFromRotationMatrix(basis.makeBasis(first, second, tmpVec().crossVectors(first, second)))
}

/** Turns an ear up until all of it clears the ground. */
function liftOffGround(
  { cfg, terrainH }: QuadrupedEngine,
  ear: Ear,
  position: Vector3,
  rotation: Quaternion,
  fromRest: Quaternion,
  dt: number,
): void {
  const { length, samples } = ear
  const axis = tmpVec().copy(UP).applyQuaternion(rotation).cross(UP)
  const turns = axis.lengthSq() > 1e-8
  axis.normalize()
  let wanted = 0
  if (turns && position.y - terrainH(position.x, position.z) < 1.2 * length + 0.03 * cfg.s) {
    const turn = tmpQuat().multiplyQuaternions(rotation, fromRest)
    for (const sample of samples) {
      const { x, y, z } = tmpVec().copy(sample).applyQuaternion(turn)
      const depth = terrainH(position.x + x, position.z + z) + 0.012 * cfg.s - (position.y + y)
      if (depth <= 0) continue
      // Metres that the point climbs per radian.
      const rise = axis.z * x - axis.x * z
      wanted = Math.max(wanted, rise > 0.02 * length ? depth / rise : 1.2)
    }
    wanted = Math.min(1.2, 1.1 * wanted)
  }
  ear.lift = wanted > ear.lift ? Math.min(wanted, ear.lift + 25 * dt) : approach(ear.lift, wanted, dt, 1 / 10)
  if (ear.lift >= 1e-4 && turns) rotation.premultiply(tmpQuatAxisAngle(axis, ear.lift))
}
