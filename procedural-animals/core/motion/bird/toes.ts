import { Vector3 } from 'three'
import { clamp, smoothMin } from '../../scalar.ts'
import { tmpQuatAxisAngle, tmpVec } from '../scratch.ts'
import { aimBirdBone } from './bones.ts'
import type { ToeDef } from './leg-defs.ts'
import type { BirdEngine, BirdLeg } from './state.ts'

/** How far a toe may bend down from level, in radians. */
const STEEPEST = 1.45

/** Bends the toes of a foot that stands on `up` and points `ahead`. */
export function poseToes(engine: BirdEngine, leg: BirdLeg, up: Vector3, ahead: Vector3, dt: number): void {
  const { cfg, bones, terrainH } = engine
  const { def, mtpReal: foot } = leg
  const toLeft = tmpVec().crossVectors(up, ahead)
  const height = foot.y - terrainH(foot.x, foot.z) - 0.0015 * cfg.s
  const clearance = (cfg.feet.toeClear ?? 0.0012) * cfg.s
  for (let at = 0; at < def.toes.length; at++) {
    const toe = def.toes[at]
    const roll = toe.back ? 0 : leg.roll.x
    const straight = toe.back ? -0.5 * leg.roll.x : leg.roll.x
    let near = smoothMin((toe.back ? 0.5 : 0.55) * leg.curl.x + straight, toe.eA + STEEPEST, 0.15)
    let far = smoothMin((toe.back ? 0.9 : 1) * leg.curl.x, toe.eB + STEEPEST - near + roll, 0.15)

    // It curls no farther than the ground lets it, at once; and again slowly.
    const allowed = curlAbove(toe, height, straight, near, far, roll)
    const limit = leg.toeLo[at]
    if (allowed < limit.x) limit.reset(allowed)
    else limit.step(allowed, 14, dt)
    if (limit.x < 0.9999) {
      near = straight + (near - straight) * limit.x
      far *= limit.x
    }

    const first = toeDirection(leg, toe.a, toLeft, up, ahead)
    const second = toeDirection(leg, toe.b, toLeft, up, ahead)
    const firstAxis = bendAxis(first, up, toLeft, toe.back)
    const secondAxis = bendAxis(second, up, toLeft, toe.back)
    first.applyQuaternion(tmpQuatAxisAngle(firstAxis, -near))
    second.applyQuaternion(tmpQuatAxisAngle(secondAxis, -(near + far - roll)))

    const joint = tmpVec().copy(foot).addScaledVector(first, toe.la)
    const jointLow = terrainH(joint.x, joint.z) + clearance - joint.y
    if (jointLow > 0) {
      const lift = Math.asin(clamp(jointLow / toe.la, 0, 1))
      first.applyQuaternion(tmpQuatAxisAngle(firstAxis, lift))
      second.applyQuaternion(tmpQuatAxisAngle(secondAxis, lift))
      joint.copy(foot).addScaledVector(first, toe.la)
    }
    const tip = tmpVec().copy(joint).addScaledVector(second, toe.lb)
    const tipLow = terrainH(tip.x, tip.z) + clearance - tip.y
    if (tipLow > 0) {
      second.applyQuaternion(tmpQuatAxisAngle(secondAxis, Math.asin(clamp(tipLow / toe.lb, 0, 1))))
    }
    aimBirdBone(engine, bones.toes[def.idx][at], foot, first, toLeft)
    aimBirdBone(engine, bones.toes[def.idx][4 + at], joint, second, toLeft)
  }
}

/** Of a toe's bone at rest, on this foot. */
function toeDirection({ def, spread }: BirdLeg, bone: Vector3, toLeft: Vector3, up: Vector3, ahead: Vector3) {
  const out = tmpVec()
    .copy(toLeft)
    .multiplyScalar(bone.x * spread.x * def.side)
  return out.addScaledVector(up, bone.y).addScaledVector(ahead, bone.z).normalize()
}

/** A turn about it lifts the toe. */
function bendAxis(toe: Vector3, up: Vector3, toLeft: Vector3, back: boolean): Vector3 {
  const axis = tmpVec().crossVectors(toe, up)
  const steep = Math.max(0, 0.35 - axis.length())
  return axis.addScaledVector(toLeft, back ? steep : -steep).normalize()
}

/** The share of its bends at which the toe's tip touches the ground, `height` below the foot. */
function curlAbove(
  toe: ToeDef,
  height: number,
  straight: number,
  near: number,
  far: number,
  roll: number,
): number {
  if (tipDrop(toe, near, near + far - roll) <= height) return 1
  let low = 0
  let high = 1
  for (let step = 0; step < 6; step++) {
    const middle = (low + high) / 2
    const first = straight + (near - straight) * middle
    if (tipDrop(toe, first, first + far * middle - roll) <= height) low = middle
    else high = middle
  }
  return low
}

/** How far the tip lies below the foot when the toe's two bones are bent down by these angles. */
function tipDrop({ la, lb, eA, eB }: ToeDef, first: number, second: number): number {
  const ofFirst = la * Math.sin(clamp(first - eA, 0, Math.PI / 2))
  return ofFirst + lb * Math.sin(clamp(second - eB, 0, Math.PI / 2))
}
