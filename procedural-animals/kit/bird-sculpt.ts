import type { Joints } from '../core/rig/rig.ts'
import { lerp } from '../core/scalar.ts'
import { vAdd, vCross, vDot, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../core/vec.ts'
import type { Sculptor } from './sculptor.ts'

/** From a bird's trunk to its head. */
export const NECK_JOINTS = ['neckBase', 'neck1', 'neck2', 'neck3', 'occiput'] as const

interface NeckShape {
  /** Radii at the trunk and at the head. */
  from: number
  to: number
  /** Below 1 it thins soon. */
  power: number
  blend: number
}

export function sculptNeck({ cone }: Sculptor, J: Joints, { from, to, power, blend }: NeckShape): void {
  const radius = (joint: number) => lerp(from, to, (joint / 4) ** power)
  for (let i = 0; i < 4; i++) {
    cone('neck', `neck${i}`, {
      from: J[NECK_JOINTS[i]],
      to: J[NECK_JOINTS[i + 1]],
      radii: [radius(i), radius(i + 1)],
      blend,
    })
  }
}

/** Where the upper side of a resting wing faces. */
export function wingNormal(J: Joints, side: 'L' | 'R' = 'L'): Vec3 {
  const [shoulder, elbow, wrist] = ['shoulder', 'elbow', 'wrist'].map((joint) => J[joint + side])
  const normal = vNormalize(vCross(vSub(elbow, shoulder), vSub(wrist, elbow)))
  return normal[1] < 0 ? vScale(normal, -1) : normal
}

interface WingPart {
  from: Vec3
  to: Vec3
  /** Half of it, as of the width. */
  thickness: number
  width: number
  /** Moves it toward the wing's trailing edge. */
  behind: number
  /** Hangs it below its bone, in thicknesses. */
  drop?: number
  blend: number
}

/** The flesh over a bone of the left wing; `normal` is the wing's. */
export function sculptWingPart(
  { orientedEll }: Sculptor,
  tag: string,
  bone: string,
  normal: Vec3,
  { from, to, thickness, width, behind, drop = 0, blend }: WingPart,
): void {
  const along = vSub(to, from)
  const backward = vNormalize(vCross(normal, along))
  const middle = vAdd(vLerp(from, to, 0.5), vScale(backward, behind))
  orientedEll(tag, bone, {
    at: vSub(middle, vScale(normal, thickness * drop)),
    along,
    across: normal,
    radii: [thickness, 0.58 * vLength(along), width],
    blend,
  })
}

type FleshySize = Pick<WingPart, 'thickness' | 'width' | 'behind' | 'blend'>

interface WingFlesh {
  humerus: FleshySize
  ulna: FleshySize
  hand: FleshySize
  /** The skin in front of the forearm. */
  patagium: FleshySize
  wrist: { radius: number; blend: number }
}

/** The left wing of a bird that folds it beside its body. */
export function sculptWing(tools: Sculptor, J: Joints, flesh: WingFlesh): void {
  const { shoulderL: shoulder, elbowL: elbow, wristL: wrist, handTipL: handTip } = J
  const part = (tag: string, bone: string, from: Vec3, to: Vec3, size: FleshySize) =>
    sculptWingPart(tools, tag, bone, wingNormal(J), { from, to, ...size })
  part('arm', 'humerusL', shoulder, elbow, flesh.humerus)
  part('arm', 'ulnaL', elbow, wrist, flesh.ulna)
  part('hand', 'handL', wrist, handTip, flesh.hand)
  part('patagium', 'ulnaL', vLerp(elbow, wrist, 0.08), wrist, flesh.patagium)
  tools.sphere('wrist', 'handL', { at: wrist, ...flesh.wrist })
}

/** The part of a direction at right angles to a unit vector, with length 1. */
export const squareTo = (direction: Vec3, axis: Vec3): Vec3 =>
  vNormalize(vSub(direction, vScale(axis, vDot(direction, axis))))
