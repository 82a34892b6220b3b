/*
 * Puts muscles, bones and paws on the legs, strung between the rig's joints. It describes the left
 * legs only, and bothSides gives the right ones. Each leg is built from the top down and ends in
 * the shared toes function, which fans a table of toes out from the knuckle. The paws are made for
 * ground at height 0, so they depend on the rig's wrist, hock and knuckle heights staying as low
 * as they are.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { DEG } from '../../core/scalar.ts'
import { vAdd, vLerp, vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { onBody } from './skeleton.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

function frontLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  // In orientedEll the second radius lies along the bone, unlike in ell, where the third follows
  // the axis. The tag is also listed in the rig's webTags, so rename both together.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.002, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.0065, 0.016, 0.012],
    blend: 0.01,
    bias: 0.0005,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.0075, 0.0055], blend: 0.008 })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0, 0, -0.003]),
    along: vSub(elbow, shoulder),
    radii: [0.0055, 0.011, 0.0065],
    blend: 0.006,
  })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.0044, 0.0024], blend: 0.002 })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vLerp(elbow, wrist, 0.3),
    along: vSub(wrist, elbow),
    radii: [0.0038, 0.008, 0.0042],
    blend: 0.002,
  })
  sphere('wrist', 'metacarpusL', { at: wrist, radius: 0.0025, blend: 0.0015 })
  orientedEll('palm', 'metacarpusL', {
    at: vAdd(vLerp(wrist, mcp, 0.55), [0, -0.0004, 0]),
    along: vSub(mcp, wrist),
    radii: [0.0032, 0.0062, 0.0018],
    blend: 0.0015,
  })
  toes(tools, 'fpawL', mcp, toe, FRONT_TOES, 0.0017)
  // The small inner thumb.
  sphere('toe', 'metacarpusL', { at: vAdd(wrist, [-0.0026, -0.002, 0.004]), radius: 0.0011, blend: 0.0006 })
}

function hindLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  // Not normalized: it serves both big muscles as a direction only, their lengths coming from
  // their radii.
  const thigh = vSub(knee, hip)
  orientedEll('haunch', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.4), [0.004, 0.002, -0.004]),
    along: thigh,
    radii: [0.013, 0.021, 0.018],
    blend: 0.012,
    bias: 0.0005,
  })
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.65), [0.004, -0.002, 0]),
    along: thigh,
    radii: [0.009, 0.014, 0.011],
    blend: 0.008,
  })
  // Placed by the trunk's numbers, not the leg's joints, since it bridges the flank and the thigh.
  // Moving the hip or knee leaves it where it is, though it still hangs from the femur. Its tag
  // too is named in webTags.
  orientedEll('flankfold', 'femurL', {
    at: onBody(0.023, 0.042, -0.03),
    along: [0, 0.3, 0.1],
    radii: [0.006, 0.013, 0.011],
    blend: 0.01,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.001, 0, 0.001]), radius: 0.0052, blend: 0.005 })
  cone('shin', 'tibiaL', { from: knee, to: hock, radii: [0.0052, 0.0027], blend: 0.002 })
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.35), [0.0008, 0.0015, -0.0022]),
    along: vSub(hock, knee),
    radii: [0.0045, 0.011, 0.0055],
    blend: 0.002,
  })
  sphere('heel', 'metatarsusL', { at: vAdd(hock, [0, -0.0008, -0.001]), radius: 0.0028, blend: 0.0015 })
  orientedEll('sole', 'metatarsusL', {
    at: vAdd(vLerp(hock, mtp, 0.55), [0, -0.0006, 0]),
    along: vSub(mtp, hock),
    radii: [0.0034, 0.0148, 0.0019],
    blend: 0.0015,
  })
  toes(tools, 'hpawL', mtp, toe, HIND_TOES, 0.0018)
}

interface Toe {
  /** Degrees outward. */
  angle: number
  /**
   * Measured over the ground from the toe's root to its tip; the drop in height comes on top.
   */
  length: number
  radius: number
  /** Height of its tip, where it doesn't follow from the radius. */
  tip?: number
}

/** From the inner toe to the outer. */
const FRONT_TOES: readonly Toe[] = [
  { angle: -38, length: 0.0056, radius: 0.00078 },
  { angle: -11, length: 0.0078, radius: 0.0008 },
  { angle: 10, length: 0.0082, radius: 0.0008 },
  { angle: 34, length: 0.0068, radius: 0.00076 },
]
const HIND_TOES: readonly Toe[] = [
  { angle: -40, length: 0.0058, radius: 0.00085, tip: 0.0008 },
  { angle: -15, length: 0.0098, radius: 0.0009 },
  { angle: 2, length: 0.0108, radius: 0.0009 },
  { angle: 18, length: 0.0102, radius: 0.0009 },
  { angle: 40, length: 0.0086, radius: 0.00086 },
]

/** Each with its pad and claw, flat on the ground. */
function toes(
  { cone, sphere }: Sculptor,
  bone: string,
  knuckle: Vec3,
  middle: Vec3,
  rows: readonly Toe[],
  claw: number,
): void {
  // Direction in which the paw points, flattened so that the slope from knuckle to toe doesn't
  // shorten the toes. The two joints must differ in x or z, or there is no direction to normalize.
  const [aheadX, , aheadZ] = vNormalize([middle[0] - knuckle[0], 0, middle[2] - knuckle[2]])
  for (const { angle, length, radius, tip = 0.9 * radius } of rows) {
    const sin = Math.sin(angle * DEG)
    const cos = Math.cos(angle * DEG)
    // Turns that direction about the vertical. For a left paw pointing along z, 34 degrees gives x
    // 0.56 and z 0.83, so positive angles lean outward.
    const x = aheadX * cos + aheadZ * sin
    const z = aheadZ * cos - aheadX * sin
    // The term with 0.0018 spreads the roots sideways as well: the front toes at -38 and 34
    // degrees start about 0.0021 apart from it, so they don't all grow from one point.
    const root: Vec3 = [knuckle[0] + 0.0012 * x + 0.0018 * sin, knuckle[1] + 0.0003, knuckle[2] + 0.0012 * z]
    const end: Vec3 = [root[0] + length * x, tip, root[2] + length * z]
    // A point ahead of the toe's tip, or behind it when far is negative. The height is absolute,
    // not relative to the tip.
    const fromEnd = (far: number, height: number): Vec3 => [end[0] + far * x, height, end[2] + far * z]
    cone('toe', bone, { from: root, to: end, radii: [radius, 0.78 * radius], blend: 0.0006 })
    // Its centre is at 0.85 and its radius 0.95 of the toe's, so it dips a tenth of a toe radius
    // below height 0 and the paw rests on its pads.
    sphere('pad', bone, { at: fromEnd(-0.0008, 0.85 * radius), radius: 0.95 * radius, blend: 0.0005 })
    // Starts inside the toe, 0.0004 behind its tip, and comes down to 0.0003, so its point,
    // 0.00015 thick, stays just off the ground.
    cone('claw', bone, {
      from: fromEnd(-0.0004, 1.05 * radius),
      to: fromEnd(claw, 0.0003),
      radii: [0.55 * radius, 0.00015],
      blend: 0.0003,
    })
  }
}
