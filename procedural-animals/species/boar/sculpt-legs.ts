/*
 * Shapes the left legs, which bothSides doubles, from the rig's joints. Each leg goes from the
 * body down to the fetlock and then hands its last three joints to foot, which ends in hoof.
 * Muscles are offset from the line between two joints, so they follow when a joint is moved.
 * Groups keep the front and hind legs apart. Some shape names are also listed as web tags in the
 * rig, so renaming one here means renaming it there.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { BoarParams } from './variation.ts'

export function legs(tools: Sculptor, J: Joints, { shield }: BoarParams): void {
  // At most 1.1. It is applied to the muscles of the upper leg; below the knee and the hock the
  // radii are fixed, so a heavy male still has slender feet.
  const thick = 1 + 0.1 * shield
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, thick)
    hindLeg(left.within({ group: 'HL' }), J, thick)
  })
}

function frontLeg(tools: Sculptor, J: Joints, thick: number): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  // Pushed 0.035 outward from the line between the joints, since the muscle lies over the shoulder
  // blade and not around it.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.035, 0, -0.01]),
    along: vSub(shoulder, scapTop),
    radii: [0.03 * thick, 0.11, 0.075],
    blend: 0.06,
  })
  sphere('shoulderpoint', 'humerusL', { at: vAdd(shoulder, [0.012, 0, 0.01]), radius: 0.035, blend: 0.045 })
  cone('upperarm', 'humerusL', {
    from: shoulder,
    to: elbow,
    radii: [0.048 * thick, 0.04 * thick],
    blend: 0.045,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.008, 0.01, -0.05]),
    along: vSub(elbow, shoulder),
    radii: [0.04 * thick, 0.08, 0.055],
    blend: 0.05,
  })
  // The point of the elbow, behind the joint. It is on the radius so that it swings with the
  // forearm when the elbow bends.
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.012, -0.034]), radius: 0.026, blend: 0.025 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.005]),
    to: wrist,
    radii: [0.043 * thick, 0.023],
    blend: 0.025,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.28), [0.004, 0, 0.006]),
    along: vSub(wrist, elbow),
    radii: [0.04 * thick, 0.07, 0.043 * thick],
    blend: 0.025,
  })
  // Set inward, toward the body, to fill the gap between the forearm and the chest. It is one of
  // the rig's web tags.
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.025, 0.035, -0.01]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.01, 0, 0]),
    radii: [0.03, 0.022],
    blend: 0.03,
  })
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.002]),
    along: [0, 1, 0],
    radii: [0.022, 0.025, 0.022],
    blend: 0.012,
  })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.01, 0]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.02, 0.019],
    blend: 0.01,
  })
  // Runs about 12 mm behind the cannon and is thinner, which makes the lower leg deeper from front
  // to back than it is wide.
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.015, -0.012]),
    to: vAdd(fetlock, [0, 0.012, -0.013]),
    radii: [0.01, 0.012],
    blend: 0.01,
  })
  // The pastern and the hoof have bones of their own, so foot needs three names as well as the
  // three joints.
  foot(tools, { cannon: 'metacarpusL', pastern: 'fpawL', hoof: 'fhoofL' }, [fetlock, J.fcoffinL, J.ftoeL], 1)
}

function hindLeg(tools: Sculptor, J: Joints, thick: number): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.02, 0, -0.03]),
    along: vSub(knee, hip),
    radii: [0.04 * thick, 0.13, 0.1],
    blend: 0.06,
  })
  // The start is a fixed place on the body and not an offset from the hip. If hipL or the pelvis
  // is moved, this number, the hamstring's start and the flank fold have to be moved by hand.
  cone('thighfront', 'femurL', {
    from: [0.08, 0.53, -0.31],
    to: vAdd(knee, [0, 0.03, 0.02]),
    radii: [0.05, 0.034],
    blend: 0.05,
  })
  // Belongs to the femur yet ends 0.3 of the way from knee to hock, so it covers the back of the
  // knee.
  cone('hamstring', 'femurL', {
    from: [0.05, 0.48, -0.52],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.045]),
    radii: [0.055, 0.03],
    blend: 0.045,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.095, 0.34, -0.21],
    along: [-0.1, 0.3, 0.12],
    radii: [0.026, 0.07, 0.04],
    blend: 0.05,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.004, 0.005, 0.014]), radius: 0.03, blend: 0.035 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.004, 0, -0.024]),
    along: vSub(hock, knee),
    radii: [0.042 * thick, 0.08, 0.052],
    blend: 0.03,
  })
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.1), to: hock, radii: [0.03, 0.02], blend: 0.025 })
  // Ends at almost the same place as the heel bone's sphere below, whose radius of 0.015 hides the
  // cone's end.
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.038]),
    to: vAdd(hock, [0, 0.03, -0.03]),
    radii: [0.014, 0.011],
    blend: 0.015,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.026, -0.028]), radius: 0.015, blend: 0.012 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.004, -0.002]),
    along: [0, 1, 0.25],
    radii: [0.021, 0.03, 0.023],
    blend: 0.015,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, 0.002]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.02, 0.019],
    blend: 0.01,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, -0.013]),
    to: vAdd(fetlock, [0, 0.012, -0.013]),
    radii: [0.01, 0.012],
    blend: 0.01,
  })
  const bones = { cannon: 'metatarsusL', pastern: 'hpawL', hoof: 'hhoofL' }
  // Hind hooves are a little smaller than the front ones.
  foot(tools, bones, [fetlock, J.hcoffinL, J.htoeL], 0.95)
}

/** Fetlock, pastern and a cloven hoof, with dewclaws behind. */
function foot(
  tools: Sculptor,
  { cannon, pastern, hoof: hoofBone }: Record<'cannon' | 'pastern' | 'hoof', string>,
  [fetlock, coffin, toe]: readonly [Vec3, Vec3, Vec3],
  size: number,
): void {
  // The fetlock belongs to the cannon bone, while the dewclaws and the pastern turn with the
  // pastern bone. The cone between fetlock and coffin hides the joint.
  const { cone, orientedEll } = tools
  orientedEll('fetlock', cannon, {
    at: vAdd(fetlock, [0, 0, -0.004]),
    along: [0, 1, 0.3],
    radii: [0.021, 0.021, 0.022],
    blend: 0.01,
  })
  for (const side of [1, -1]) {
    // Here side means outer or inner on the one foot, counted from the fetlock's own x. On a front
    // leg the fetlock is at height 0.058, so each dewclaw runs from 0.052 down to 0.03 and stays
    // clear of the ground.
    const from = vAdd(fetlock, [0.012 * side, -0.006, -0.02])
    cone('dewclaw', pastern, {
      from,
      to: vAdd(from, [0.003 * side, -0.022, -0.01]),
      radii: [0.0075, 0.004],
      blend: 0.004,
    })
  }
  cone('pastern', pastern, { from: fetlock, to: coffin, radii: [0.017, 0.017], blend: 0.01 })
  hoof(tools, hoofBone, coffin, toe, size)
}

/** Two claws. Their heights are above the ground. */
function hoof({ cone, ell, sphere }: Sculptor, bone: string, coffin: Vec3, toe: Vec3, size: number): void {
  // Halfway along the hoof, 0.231 on a front foot. The rear of the claws, the cleft and the sole
  // are all placed from it.
  const middle = (coffin[2] + toe[2]) / 2
  for (const side of [1, -1]) {
    // On a front foot the claws start at x 0.0885 and 0.0675, and their tips come 3 mm closer to
    // the middle on each side. Size scales widths and radii but not heights, so a smaller hoof
    // still stands on the ground.
    const x = coffin[0] + 0.0105 * side * size
    const tipX = x - 0.003 * side
    cone('hoof', bone, {
      from: [x, coffin[1] + 0.008, coffin[2] - 0.004],
      to: [tipX, 0.005, toe[2] - 0.003],
      radii: [0.0112 * size, 0.0045 * size],
      blend: 0.006,
    })
    // The rear of the claw reaches down to 0.008 − 0.0105 = −0.0025, below the ground. The sole's
    // ball, whose top is at 0.001, cuts that away.
    cone('hoof', bone, {
      from: [x, 0.008, coffin[2] - 0.014],
      to: [tipX, 0.006, middle + 0.006],
      radii: [0.0105 * size, 0.008 * size],
      blend: 0.008,
    })
    sphere('heelbulb', bone, { at: [x, 0.012, coffin[2] - 0.017], radius: 0.0095 * size, blend: 0.008 })
  }
  // Covers the place where both claws meet the pastern, with nearly the pastern's radius.
  cone('coronet', bone, {
    from: vAdd(coffin, [0, 0.012, -0.01]),
    to: vAdd(coffin, [0, 0.006, 0.008]),
    radii: [0.0165 * size, 0.0165 * size],
    blend: 0.008,
  })
  // Cut after the claws, because their blends would otherwise fill the gap between them. It is 4.4
  // mm wide and runs past the toe, so the cleft is open in front.
  ell('cleft', bone, {
    at: [coffin[0], 0.006, middle + 0.013],
    radii: [0.0022, 0.02, 0.03],
    blend: 0.002,
    carve: true,
  })
  // A large ball cuts the hoof flat, just above the ground.
  sphere('sole', bone, { at: [coffin[0], -0.099, middle], radius: 0.1, blend: 0.002, carve: true })
}
