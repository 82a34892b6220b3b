/*
 * Builds a front and a hind leg from the joints down, both ending in the same `foot`. Everything
 * is written for the left, and `legs` runs it through `bothSides` under the groups `FL` and `HL`.
 * Muscles and bones are placed between joints, so they follow the skeleton, apart from a few hind
 * shapes that start at fixed points on the trunk. `thick` widens mainly the lower leg, while
 * `bull` and `beef` fill out the shoulder and thigh.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { Stature } from './stature.ts'

export function legs(tools: Sculptor, J: Joints, build: Stature): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, build)
    hindLeg(left.within({ group: 'HL' }), J, build)
  })
}

function frontLeg(tools: Sculptor, J: Joints, { bull, legs: thick }: Stature): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  // For `orientedEll` the second radius lies along `along`. Here 0.25 covers a shoulder blade
  // about 0.49 long. The tag is also listed among the rig's `webTags`, so rename it in both
  // places.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.06, 0, -0.02]),
    along: vSub(shoulder, scapTop),
    radii: [0.08 + 0.03 * bull, 0.25, 0.15],
    blend: 0.12,
    bias: 0.006,
  })
  sphere('shoulderpoint', 'humerusL', {
    at: vAdd(shoulder, [0.015, 0, 0.03]),
    radius: 0.075 * thick,
    blend: 0.09,
  })
  cone('upperarm', 'humerusL', {
    from: shoulder,
    to: elbow,
    radii: [0.1 * thick, 0.085 * thick],
    blend: 0.09,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.01, 0.02, -0.09]),
    along: vSub(elbow, shoulder),
    radii: [0.1 * thick, 0.17, 0.12],
    blend: 0.09,
  })
  // The point of the elbow sits on the forearm's bone, not the upper arm's, so it swings with the
  // forearm. Knee, stifle and hock likewise belong to the bone below their joint.
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.02, -0.07]), radius: 0.055, blend: 0.05 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.01]),
    to: wrist,
    radii: [0.08 * thick, 0.048 * thick],
    blend: 0.05,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.25), [0.008, 0, 0.012]),
    along: vSub(wrist, elbow),
    radii: [0.074 * thick, 0.14, 0.08 * thick],
    blend: 0.05,
  })
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.04, 0.06, -0.02]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.02, 0, 0]),
    radii: [0.06, 0.045],
    blend: 0.06,
  })
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.004]),
    along: [0, 1, 0],
    radii: [0.053 * thick, 0.058, 0.048 * thick],
    blend: 0.025,
  })
  sphere('accessory', 'metacarpusL', { at: vAdd(wrist, [0, 0.03, -0.042]), radius: 0.024, blend: 0.02 })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.02, 0]),
    to: vAdd(fetlock, [0, 0.02, 0]),
    radii: [0.036 * thick, 0.034 * thick],
    blend: 0.02,
  })
  // Runs behind the cannon and overlaps it, which makes the lower leg deeper than it is wide. Near
  // the top, at `thick` 1, it is 0.072 across but about 0.086 from front to back.
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.03, -0.028]),
    to: vAdd(fetlock, [0, 0.03, -0.03]),
    radii: [0.022 * thick, 0.026 * thick],
    blend: 0.02,
  })
  orientedEll('fetlock', 'metacarpusL', {
    at: vAdd(fetlock, [0, 0, -0.01]),
    along: [0, 1, 0.3],
    radii: [0.048 * thick, 0.048, 0.05],
    blend: 0.02,
  })
  foot(tools, { pastern: 'fpawL', hoof: 'fhoofL' }, [fetlock, J.fcoffinL, J.ftoeL], thick)
}

function hindLeg(tools: Sculptor, J: Joints, { beef, legs: thick }: Stature): void {
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.02 + 0.02 * beef, 0, -0.05]),
    along: vSub(knee, hip),
    radii: [0.08 + 0.04 * beef, 0.3, 0.2 + 0.03 * beef],
    blend: 0.1,
    bias: 0.006,
  })
  // The upper end is a fixed point inside the trunk, as it is for the hamstring. Moving `hipL`
  // would not carry it along, so these numbers need adjusting with the joint.
  cone('thighfront', 'femurL', {
    from: [0.22, 1.25, -0.46],
    to: vAdd(knee, [0, 0.06, 0.04]),
    radii: [0.11, 0.07],
    blend: 0.1,
  })
  cone('hamstring', 'femurL', {
    from: [0.11, 1.26, -0.84],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.08]),
    radii: [0.1 + 0.02 * beef, 0.06],
    blend: 0.08,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.22, 0.92, -0.3],
    // Both folds lean the same way.
    along: [-0.1 * side, 0.3, 0.12],
    radii: [0.05, 0.15, 0.08],
    blend: 0.1,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.01, 0.01, 0.03]), radius: 0.06, blend: 0.07 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.32), [0.006, 0, -0.045]),
    along: vSub(hock, knee),
    radii: [0.072 * thick, 0.16, 0.09 * thick],
    blend: 0.06,
  })
  cone('shin', 'tibiaL', {
    from: vLerp(knee, hock, 0.1),
    to: hock,
    radii: [0.06 * thick, 0.046 * thick],
    blend: 0.05,
  })
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.075]),
    to: vAdd(hock, [0, 0.07, -0.07]),
    radii: [0.03, 0.024],
    blend: 0.03,
  })
  // The heel's point stands behind and above the joint, and the `achilles` cone ends almost
  // exactly here, so the two must move together.
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.07, -0.066]), radius: 0.034, blend: 0.025 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.01, -0.005]),
    along: [0, 1, 0.25],
    radii: [0.052 * thick, 0.075, 0.055],
    blend: 0.03,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.04, 0.005]),
    to: vAdd(fetlock, [0, 0.02, 0]),
    radii: [0.036 * thick, 0.033 * thick],
    blend: 0.02,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.04, -0.034]),
    to: vAdd(fetlock, [0, 0.03, -0.032]),
    radii: [0.022 * thick, 0.026 * thick],
    blend: 0.02,
  })
  orientedEll('fetlock', 'metatarsusL', {
    at: vAdd(fetlock, [0, 0, -0.01]),
    along: [0, 1, 0.3],
    radii: [0.047 * thick, 0.048, 0.05],
    blend: 0.02,
  })
  // The hind foot is slightly slimmer than the front one: 0.97 narrows the pastern and claws and
  // also brings the claws closer together.
  foot(tools, { pastern: 'hpawL', hoof: 'hhoofL' }, [fetlock, J.hcoffinL, J.htoeL], 0.97 * thick)
}

/** A pastern and a cloven hoof: two claws, with dewclaws behind. */
function foot(
  { cone, ell, sphere }: Sculptor,
  bones: { pastern: string; hoof: string },
  [fetlock, coffin, toe]: readonly [Vec3, Vec3, Vec3],
  thick: number,
): void {
  const { pastern, hoof } = bones
  // Halfway along the hoof, between coffin joint and toe: 0.745 for the front foot. The claws, the
  // second cleft and the sole are all set from it.
  const middle = (coffin[2] + toe[2]) / 2
  cone('pastern', pastern, { from: fetlock, to: coffin, radii: [0.038 * thick, 0.04 * thick], blend: 0.02 })
  // Neither scaled nor spaced by `thick`, so dewclaws are the same on a heavy bull and a light
  // cow.
  for (const aside of [0.022, -0.022]) {
    ell('dewclaw', pastern, {
      at: vAdd(fetlock, [aside, -0.035, -0.05]),
      radii: [0.013, 0.017, 0.016],
      axis: [0, -0.5, -1],
      blend: 0.012,
    })
  }
  // Each claw spreads toward the ground, to 1.1 times its offset, and draws in again at the toe,
  // to 0.9 times. The cone's lower end is a ball around height 0, so it bulges below the ground
  // until the sole cuts it.
  for (const aside of [0.026 * thick, -0.026 * thick]) {
    cone('hoof', hoof, {
      from: vAdd(coffin, [aside, 0.018, -0.012]),
      to: [coffin[0] + 1.1 * aside, 0, middle - 0.004],
      radii: [0.026 * thick, 0.036 * thick],
      blend: 0.012,
    })
    ell('hoof', hoof, {
      at: [coffin[0] + 0.9 * aside, 0.022, toe[2] - 0.028],
      radii: [0.024 * thick, 0.022, 0.034],
      axis: [0, -0.25, 1],
      blend: 0.012,
    })
    sphere('heelbulb', hoof, {
      at: vAdd(coffin, [0.9 * aside, -0.026, -0.042]),
      radius: 0.026 * thick,
      blend: 0.02,
    })
  }
  // A band across both claws that joins them under the pastern.
  cone('coronet', hoof, {
    from: vAdd(coffin, [0, 0.024, -0.02]),
    to: vAdd(coffin, [0, 0.012, 0.02]),
    radii: [0.043 * thick, 0.043 * thick],
    blend: 0.015,
  })
  // At `thick` 1 a claw is centred 0.0286 from the middle with a radius of 0.036, so the pair
  // overlap and would merge without this cut. It reaches up to about 0.045, just under the coffin
  // joint at 0.052, and leaves them joined above.
  ell('cleft', hoof, {
    at: [coffin[0], 0, toe[2] - 0.004],
    radii: [0.005, 0.045, 0.075],
    blend: 0.004,
    carve: true,
  })
  // Carries the split back toward the heel, lower and narrower than at the toe. The sole's ball,
  // cut next, tops out at -0.198 + 0.2 = 0.002 and falls only about 0.004 over the next 0.04,
  // which is why it looks flat.
  ell('cleft', hoof, {
    at: [coffin[0], -0.005, middle],
    radii: [0.004, 0.03, 0.08],
    blend: 0.003,
    carve: true,
  })
  // A large ball cuts the hoof flat, just above the ground.
  sphere('sole', hoof, { at: [coffin[0], -0.198, middle], radius: 0.2, blend: 0.004, carve: true })
}
