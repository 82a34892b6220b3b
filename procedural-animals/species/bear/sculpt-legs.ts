/*
 * Clothes the bear's fore and hind legs in muscle, bone ends, pads and toes. Each leg is written
 * once, from the left joints, and bothSides runs it for either side. Most shapes are placed as a
 * share of the way between two joints plus a small offset, so they follow when the skeleton is
 * changed; a few at the top of the hind leg start from fixed places on the trunk. Work goes from
 * the body down to the toes, each shape blending into what stands above it.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { FRONT_TOES, HIND_TOES, toePoints } from './toes.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

/** So far along the way between two joints, and beside it. */
const between = (from: Vec3, to: Vec3, share: number, aside: Vec3): Vec3 =>
  vAdd(vLerp(from, to, share), aside)

function frontLeg({ cone, orientedEll, sphere }: Sculptor, J: Joints): void {
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  // The middle radius runs with `along`. Shoulder blade and shoulder lie about 0.33 m apart, so
  // 0.17 reaches just past both ends. This tag and `armpit`, `thighfront` and `flankfold` are
  // repeated in the rig's webTags in skeleton.ts, so a renamed tag must be changed there too.
  orientedEll('scapmuscle', 'scapulaL', {
    at: between(scapTop, shoulder, 0.5, [0.02, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.07, 0.17, 0.13],
    blend: 0.08,
    bias: 0.004,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.11, 0.085], blend: 0.08 })
  orientedEll('triceps', 'humerusL', {
    at: between(shoulder, elbow, 0.5, [0, 0, -0.06]),
    along: vSub(elbow, shoulder),
    radii: [0.085, 0.15, 0.08],
    blend: 0.07,
  })
  // A negative x pulls this mass inward, toward the chest, so that it fills the gap between upper
  // arm and ribs.
  orientedEll('armpit', 'humerusL', {
    at: between(shoulder, elbow, 0.75, [-0.035, 0.02, 0.02]),
    along: vSub(elbow, shoulder),
    radii: [0.06, 0.1, 0.08],
    blend: 0.08,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.02, -0.035]), radius: 0.045, blend: 0.04 })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.08, 0.056], blend: 0.04 })
  // Sits at 0.3 of the way down, which keeps the bulk near the elbow and leaves the wrist slender.
  orientedEll('forearmmuscle', 'radiusL', {
    at: between(elbow, wrist, 0.3, [0.008, 0, 0.012]),
    along: vSub(wrist, elbow),
    radii: [0.075, 0.13, 0.075],
    blend: 0.05,
  })
  orientedEll('feather', 'radiusL', {
    at: between(elbow, wrist, 0.4, [0, 0, -0.045]),
    along: vSub(wrist, elbow),
    radii: [0.055, 0.13, 0.045],
    blend: 0.04,
  })
  sphere('wrist', 'metacarpusL', { at: vAdd(wrist, [0, -0.002, 0]), radius: 0.05, blend: 0.03 })
  orientedEll('palm', 'metacarpusL', {
    at: between(wrist, mcp, 0.55, [0, -0.016, 0]),
    along: vSub(mcp, wrist),
    radii: [0.07, 0.07, 0.027],
    blend: 0.03,
  })
  sphere('carpalpad', 'metacarpusL', { at: vAdd(wrist, [0, -0.052, -0.02]), radius: 0.017, blend: 0.015 })
  // Toe and knuckle joint must not coincide, or the paw has no direction to point in.
  const ahead = vNormalize(vSub(toe, mcp))
  // Adds three vectors: the joint, 0.01 m forward and 0.003 m up. reduce also hands vAdd an index
  // and the array, so vAdd must not gain optional parameters that would take them.
  orientedEll('paw', 'fpawL', {
    at: [mcp, vScale(ahead, 0.01), [0, 0.003, 0] as const].reduce(vAdd),
    along: ahead,
    radii: [0.075, 0.045, 0.03],
    blend: 0.022,
  })
  // The toes' height of 0.024 less this radius leaves 0.005 m above the ground, and the hind toes'
  // 0.022 less 0.017 leaves the same. Change radius and height together, or the feet sink or
  // float.
  for (const at of toePoints(J, FRONT_TOES)) sphere('toe', 'fpawL', { at, radius: 0.019, blend: 0.012 })
}

function hindLeg({ cone, orientedEll, sphere, side }: Sculptor, J: Joints): void {
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  orientedEll('thigh', 'femurL', {
    at: between(hip, knee, 0.42, [0.02, 0, -0.03]),
    along: vSub(knee, hip),
    radii: [0.1, 0.24, 0.16],
    blend: 0.08,
    bias: 0.004,
  })
  // The upper end is fixed on the flank and the lower follows the knee, so moving the hip joint
  // alone does not move this shape's top.
  cone('thighfront', 'femurL', {
    from: [0.12, 0.7, -0.22],
    to: vAdd(knee, [-0.01, 0.07, 0.02]),
    radii: [0.1, 0.07],
    blend: 0.08,
  })
  // Reaches past the knee to 0.3 of the way down the shank, though it hangs on the thigh bone, and
  // so bridges the back of the knee.
  cone('hamstring', 'femurL', {
    from: [0.13, 0.74, -0.46],
    to: between(knee, hock, 0.3, [0, 0, -0.05]),
    radii: [0.1, 0.07],
    blend: 0.07,
  })
  orientedEll('breeches', 'femurL', {
    at: between(hip, knee, 0.65, [0.015, -0.02, -0.12]),
    along: vSub(knee, hip),
    radii: [0.075, 0.13, 0.06],
    blend: 0.05,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.13, 0.56, -0.16],
    // Both folds lean the same way.
    along: [-0.05 * side, 0.2, 0.12],
    radii: [0.05, 0.13, 0.08],
    blend: 0.08,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.005, 0.01, 0.015]), radius: 0.055, blend: 0.05 })
  // Begins a little below the knee, where the stifle's sphere already covers the joint.
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.05), to: hock, radii: [0.065, 0.052], blend: 0.04 })
  orientedEll('calf', 'tibiaL', {
    at: between(knee, hock, 0.3, [0.004, 0.01, -0.045]),
    along: vSub(hock, knee),
    radii: [0.065, 0.12, 0.06],
    blend: 0.05,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, -0.02, -0.035]), radius: 0.045, blend: 0.03 })
  sphere('hock', 'metatarsusL', { at: hock, radius: 0.056, blend: 0.03 })
  orientedEll('sole', 'metatarsusL', {
    at: between(hock, mtp, 0.5, [0, -0.006, 0]),
    along: vSub(mtp, hock),
    radii: [0.062, 0.12, 0.032],
    blend: 0.03,
  })
  const ahead = vNormalize(vSub(toe, mtp))
  orientedEll('paw', 'hpawL', {
    at: [mtp, vScale(ahead, 0.012), [0, 0.004, 0] as const].reduce(vAdd),
    along: ahead,
    radii: [0.066, 0.042, 0.03],
    blend: 0.022,
  })
  for (const at of toePoints(J, HIND_TOES)) sphere('toe', 'hpawL', { at, radius: 0.017, blend: 0.011 })
}
