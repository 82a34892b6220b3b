/*
 * Models the legs around the rig's joints, so that most shapes take their place and direction from
 * them. `legs` runs once for each side on the left-hand joints, and narrows the sculptor's group
 * for each section before handing it on. Hind legs are also marked as a part of their own, with a
 * mesh apart from the body's. In them the creases are carved after the thigh and lower leg, and
 * before the foot is added.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vCross, vDot, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { FrogParams } from './variation.ts'

const UP: Vec3 = [0, 1, 0]

export function legs(tools: Sculptor, J: Joints, params: FrogParams): void {
  bothSides(tools, (left) => {
    const S = left.side === 1 ? 'L' : 'R'
    // Split groups carry the actual side, as in HLs or HRs, and have to match the limb names that
    // the rig makes under the same parameter. Unsplit, the whole leg stays in `HL`, written for
    // the left.
    const shank = params.splitHind ? `H${S}s` : 'HL'
    const foot = params.splitHind ? `H${S}f` : 'HL'
    arm(left.within({ group: 'FL' }), J, params)
    const hind = left.within({ group: 'HL', part: 'hindL' })
    thigh(hind, J)
    lowerLeg(hind.within({ group: shank }), J)
    // Creases are on unless switched off: an undefined `foldSlots` counts as true.
    if (params.foldSlots !== false) creases(hind, J)
    hindFoot(hind.within({ group: foot }), J)
  })
}

function arm(tools: Sculptor, J: Joints, { sex, armK }: FrogParams): void {
  const { cone, orientedEll } = tools
  const { shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp } = J
  // A male holds on to his mate with them.
  const thick = (sex === 'male' ? 1.18 : 1) * armK
  // The tags `armpit` and `groin` are listed as web tags in the rig, so renaming one here means
  // renaming it there.
  orientedEll('armpit', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.3), [-0.003, 0.002, 0.002]),
    along: vSub(elbow, shoulder),
    radii: [0.0075, 0.012, 0.0075],
    blend: 0.01,
  })
  cone('upperarm', 'humerusL', {
    from: shoulder,
    to: elbow,
    radii: [0.0062 * thick, 0.0048 * thick],
    blend: 0.008,
  })
  // Starts with the radius at which the upper arm ends, so that they meet at the elbow: 4.8 mm, or
  // 5.7 for a male with an `armK` of 1. The wrist is not scaled, since the hand isn't either.
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.0048 * thick, 0.0031], blend: 0.003 })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vLerp(elbow, wrist, 0.3),
    along: vSub(wrist, elbow),
    radii: [0.0046 * thick, 0.0085, 0.0048 * thick],
    blend: 0.003,
  })
  const hand = vSub(mcp, wrist)
  // The cross product with UP is level, which lays the palm's broad side flat.
  orientedEll('palm', 'metacarpusL', {
    at: vLerp(wrist, mcp, 0.55),
    along: hand,
    across: vCross(hand, UP),
    radii: [0.0045, 0.0068, 0.0022],
    blend: 0.003,
  })
  fingers(tools, J, sex)
}

/** From the thumb outward. Radians to the outer side of straight ahead, and metres. */
const FINGERS = [
  { angle: -0.95, length: 0.0105 },
  { angle: -0.62, length: 0.0135 },
  { angle: -0.3, length: 0.0184 },
  { angle: 0.08, length: 0.0128 },
]

function fingers({ cone, sphere, ell }: Sculptor, { mcpL: mcp, ftoeL: toe }: Joints, sex: string): void {
  // Only the slope is taken from the toe joint; the heading of each finger comes from its angle.
  const [, slope] = vNormalize(vSub(toe, mcp))
  FINGERS.forEach(({ angle, length }, at) => {
    const along = vNormalize([Math.sin(angle), slope, Math.cos(angle)])
    const from = vSub(mcp, vScale(along, 0.001))
    // Overrides the tip's height, so that all fingers come down to the same level whatever their
    // length: the ball of 1.35 mm at 1.4 mm ends just above zero.
    const tip = atHeight(vAdd(from, vScale(along, length)), 0.0014)
    cone('finger', 'fpawL', { from, to: tip, radii: [0.0017, 0.0011], blend: 0.0015 })
    sphere('fingertip', 'fpawL', { at: tip, radius: 0.00135, blend: 0.001 })
    // Past this point only the first finger of a male goes on, to get its pad.
    if (at > 0 || sex !== 'male') return
    ell('nuptial', 'fpawL', {
      at: vLerp(from, tip, 0.3),
      radii: [0.0022, 0.0022, 0.003],
      axis: along,
      blend: 0.002,
    })
  })
}

const atHeight = ([x, , z]: Vec3, y: number): Vec3 => [x, y, z]

/**
 * The groin's wide blend of 12 mm melts the leg's root into its surroundings, while the muscle's
 * 2.5 mm leaves its outline visible.
 */
function thigh({ cone, orientedEll }: Sculptor, { hipL: hip, kneeL: knee }: Joints): void {
  const along = vSub(knee, hip)
  orientedEll('groin', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.22), [-0.002, 0.004, 0]),
    along,
    radii: [0.0095, 0.016, 0.0095],
    blend: 0.012,
    bias: 0.001,
  })
  cone('thigh', 'femurL', { from: hip, to: knee, radii: [0.0105, 0.0058], blend: 0.004 })
  orientedEll('thighmuscle', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.0015, 0.0022, 0]),
    along,
    radii: [0.0128, 0.026, 0.0118],
    blend: 0.0025,
  })
}

function lowerLeg({ cone, orientedEll, sphere }: Sculptor, { kneeL: knee, hockL: hock }: Joints): void {
  sphere('kneecap', 'tibiaL', { at: knee, radius: 0.0046, blend: 0.005 })
  cone('shank', 'tibiaL', { from: knee, to: hock, radii: [0.0056, 0.0036], blend: 0.006 })
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.36), [0.0012, 0.0006, 0]),
    along: vSub(hock, knee),
    radii: [0.0066, 0.0185, 0.0064],
    blend: 0.006,
  })
}

interface Crease {
  /** Joints: where it lies, and its neighbours. */
  joint: Vec3
  above: Vec3
  below: Vec3
  /** From the joint into its angle: where the crease begins, and its length. */
  offset: number
  length: number
}

/** They keep the folded parts of the hind leg apart. */
function creases({ fin }: Sculptor, { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp }: Joints): void {
  // Cuts a slot along the bisector of a joint's angle. The sum of the unit directions to both
  // neighbours gives it: [1, 0, 0] and [0, 1, 0] lead to [0.71, 0.71, 0]. The joint must be bent,
  // as the directions of a straight leg cancel out. The slot's other axis is square to the leg's
  // plane, so its thickness lies between the two segments.
  const cut = (tag: string, bone: string, { joint, above, below, offset, length }: Crease) => {
    const toAbove = vNormalize(vSub(above, joint))
    const toBelow = vNormalize(vSub(below, joint))
    const inward = vNormalize(vAdd(toAbove, toBelow))
    fin(tag, bone, {
      at: vAdd(joint, vScale(inward, offset)),
      plane: [inward, vNormalize(vCross(toAbove, toBelow))],
      outline: [
        [0, -0.02],
        [length, -0.02],
        [length, 0.02],
        [0, 0.02],
      ],
      thickness: 0.0026,
      round: 0.0012,
      blend: 0.0006,
      carve: true,
    })
  }
  // Each slot starts a few millimetres off its joint, which leaves the joint itself joined: here
  // it runs from 4.5 to 42.5 mm.
  cut('kneefold', 'tibiaL', { joint: knee, above: hip, below: hock, offset: 0.0045, length: 0.038 })
  cut('anklefold', 'metatarsusL', { joint: hock, above: knee, below: mtp, offset: 0.0035, length: 0.024 })
}

function hindFoot(tools: Sculptor, J: Joints): void {
  const { cone, ell, sphere } = tools
  const { hockL: hock, mtpL: mtp, htoeL: toe } = J
  const ahead = vNormalize(vSub(toe, mtp))
  sphere('heel', 'metatarsusL', { at: hock, radius: 0.0038, blend: 0.004 })
  cone('tarsus', 'metatarsusL', { from: hock, to: mtp, radii: [0.0036, 0.0031], blend: 0.004 })
  ell('sole', 'hpawL', {
    at: vAdd(mtp, vScale(ahead, 0.009)),
    radii: [0.0052, 0.0028, 0.0105],
    axis: ahead,
    blend: 0.003,
  })
  toesAndWeb(tools, J, ahead)
}

/** From the inner toe to the outer. Radians to the outer side, metres, and how far along it the web reaches. */
const TOES = [
  { angle: -0.08, length: 0.021, webbed: 0.92 },
  { angle: 0.1, length: 0.031, webbed: 0.9 },
  { angle: 0.28, length: 0.043, webbed: 0.86 },
  { angle: 0.52, length: 0.07, webbed: 0.7 },
  { angle: 0.74, length: 0.042, webbed: 0.92 },
]

function toesAndWeb({ cone, sphere, fin }: Sculptor, { mtpL: mtp, htoeL }: Joints, ahead: Vec3): void {
  // For a left foot pointing along z this is [-1, 0, 0], toward the midline. Subtracting its share
  // below therefore turns a positive angle outward.
  const inward = vNormalize(vCross(ahead, UP))
  const root = vAdd(mtp, vScale(ahead, 0.004))
  const webEdge = TOES.map(({ angle, length, webbed }) => {
    const along = vNormalize(vSub(vScale(ahead, Math.cos(angle)), vScale(inward, Math.sin(angle))))
    const base = vAdd(root, vScale(along, 0.004))
    // Root and base have already used up 4 mm each, hence the 8 mm less: a toe's length counts
    // roughly from the ball of the foot.
    const tip = atHeight(vAdd(base, vScale(along, length - 0.008)), 0.0017)
    cone('toe', 'hpawL', {
      from: vAdd(mtp, vScale(along, 0.002)),
      to: tip,
      radii: [0.0024, 0.0013],
      blend: 0.002,
    })
    sphere('toetip', 'hpawL', { at: tip, radius: 0.0015, blend: 0.0008 })
    return vLerp(base, tip, webbed)
  })

  // The web is drawn flat, in a plane that starts 2.4 mm under the ball and slopes to the toes.
  // `u` runs ahead and `v` level to the outer side.
  const origin = vSub(mtp, [0, 0.0024, 0])
  const u = vNormalize(vSub(atHeight(htoeL, 0.0019), origin))
  const v = vNormalize(vCross(UP, u))
  const inPlane = (point: Vec3) => {
    const off = vSub(point, origin)
    return [vDot(off, u), vDot(off, v)] as const
  }
  // Sorted by angle around the origin, so that the outline doesn't cross itself.
  const edge = webEdge.map(inPlane).sort((a, b) => Math.atan2(a[1], a[0]) - Math.atan2(b[1], b[0]))
  const notched = edge.flatMap((point, at) => {
    const next = edge[at + 1]
    // Four fifths of the way to the midpoint, which draws the web's edge in between two toes: [30,
    // 0] and [30, 20] give [24, 8]. The last toe has no next one and adds only its own point.
    const notch = next && ([0.4 * (point[0] + next[0]), 0.4 * (point[1] + next[1])] as const)
    return notch ? [point, notch] : [point]
  })
  fin('web', 'hpawL', {
    at: origin,
    plane: [u, v],
    outline: [inPlane(vSub(mtp, vScale(ahead, 0.002))), ...notched],
    thickness: 0.0014,
    round: 0.0007,
    blend: 0.0018,
    thin: true,
  })
}
