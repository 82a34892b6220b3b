/*
 * Builds a front and a hind leg from muscles, joints and tendons laid along the skeleton's joints,
 * each in its own group and mirrored by bothSides. Both legs run from the body down to the fetlock
 * and then hand fetlock, coffin and toe to foot, which makes pastern and hoof for either. Offsets
 * are in metres from a joint, so most shapes follow when a joint is moved. The bone named with
 * each shape decides what it moves with.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

function frontLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  // For orientedEll the second radius is the one that runs along the given direction: 0.26 down
  // the shoulder blade here. The direction may have any length, since the radii alone set the
  // size.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.07, 0, -0.02]),
    along: vSub(shoulder, scapTop),
    radii: [0.08, 0.26, 0.15],
    blend: 0.1,
    bias: 0.006,
  })
  sphere('shoulderpoint', 'humerusL', { at: vAdd(shoulder, [0.02, 0, 0.03]), radius: 0.07, blend: 0.08 })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.1, 0.085], blend: 0.08 })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.01, 0.02, -0.1]),
    along: vSub(elbow, shoulder),
    radii: [0.1, 0.17, 0.12],
    blend: 0.08,
  })
  // The point of the elbow belongs to the radius though it sits above the joint, because it swings
  // with the forearm while the triceps stays on the humerus.
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.02, -0.075]), radius: 0.055, blend: 0.05 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.01]),
    to: wrist,
    radii: [0.085, 0.047],
    blend: 0.05,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.22), [0.008, 0, 0.012]),
    along: vSub(wrist, elbow),
    radii: [0.078, 0.16, 0.085],
    blend: 0.05,
  })
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.04, 0.06, -0.02]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.02, 0, 0]),
    radii: [0.06, 0.045],
    blend: 0.06,
  })
  // A horse's front knee is the wrist joint. The joint called kneeL is in the hind leg, where the
  // stifle sits.
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.004]),
    along: [0, 1, 0],
    radii: [0.05, 0.06, 0.047],
    blend: 0.025,
  })
  sphere('accessory', 'metacarpusL', { at: vAdd(wrist, [0, 0.03, -0.04]), radius: 0.024, blend: 0.02 })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.02, 0]),
    to: vAdd(fetlock, [0, 0.02, 0]),
    radii: [0.034, 0.032],
    blend: 0.02,
  })
  // Runs about 0.03 behind the cannon, so the lower leg is deeper from front to back than it is
  // wide.
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.03, -0.03]),
    to: vAdd(fetlock, [0, 0.03, -0.034]),
    radii: [0.022, 0.026],
    blend: 0.02,
  })
  orientedEll('fetlock', 'metacarpusL', {
    at: vAdd(fetlock, [0, 0, -0.012]),
    along: [0, 1, 0.3],
    radii: [0.044, 0.05, 0.05],
    blend: 0.02,
  })
  foot(tools, [fetlock, J.fcoffinL, J.ftoeL], {
    pastern: 'fpawL',
    hoof: 'fhoofL',
    radii: [0.036, 0.037],
    size: 1,
  })
}

function hindLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.04, 0, -0.05]),
    along: vSub(knee, hip),
    radii: [0.1, 0.3, 0.22],
    blend: 0.1,
    bias: 0.006,
  })
  // The upper ends of this cone and of the hamstring, and the whole flank fold, are fixed points
  // in the body and not offsets from joints. They have to be moved by hand if hip or knee moves.
  cone('thighfront', 'femurL', {
    from: [0.2, 1.32, -0.45],
    to: vAdd(knee, [0, 0.06, 0.04]),
    radii: [0.12, 0.07],
    blend: 0.1,
  })
  // Reaches past the knee to 0.3 of the way to the hock but stays on the femur, which fills the
  // back of the leg between thigh and gaskin.
  cone('hamstring', 'femurL', {
    from: [0.12, 1.3, -0.74],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.09]),
    radii: [0.12, 0.065],
    blend: 0.08,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.2, 1.03, -0.3],
    along: [-0.1, 0.3, 0.12],
    radii: [0.05, 0.15, 0.08],
    blend: 0.1,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.01, 0.01, 0.03]), radius: 0.06, blend: 0.07 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.32), [0.008, 0, -0.05]),
    along: vSub(hock, knee),
    radii: [0.078, 0.17, 0.095],
    blend: 0.06,
  })
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.1), to: hock, radii: [0.06, 0.045], blend: 0.05 })
  // Ends almost exactly where the calcaneus ball sits, 0.07 above and behind the hock. The tendon
  // is on the tibia and the ball on the metatarsus, so the two must keep meeting there for the
  // hock to look whole.
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.08]),
    to: vAdd(hock, [0, 0.07, -0.07]),
    radii: [0.03, 0.024],
    blend: 0.03,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.07, -0.068]), radius: 0.033, blend: 0.025 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.01, -0.005]),
    along: [0, 1, 0.25],
    radii: [0.05, 0.075, 0.055],
    blend: 0.03,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.04, 0.005]),
    to: vAdd(fetlock, [0, 0.02, 0]),
    radii: [0.036, 0.033],
    blend: 0.02,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.04, -0.035]),
    to: vAdd(fetlock, [0, 0.03, -0.035]),
    radii: [0.022, 0.026],
    blend: 0.02,
  })
  orientedEll('fetlock', 'metatarsusL', {
    at: vAdd(fetlock, [0, 0, -0.012]),
    along: [0, 1, 0.3],
    radii: [0.043, 0.05, 0.05],
    blend: 0.02,
  })
  foot(tools, [fetlock, J.hcoffinL, J.htoeL], {
    pastern: 'hpawL',
    hoof: 'hhoofL',
    radii: [0.035, 0.036],
    size: 0.93,
  })
}

interface Foot {
  /** Its bones. */
  pastern: string
  hoof: string
  /** The pastern's. */
  radii: readonly [number, number]
  /** Factor on the hoof. */
  size: number
}

/** A pastern, and a single hoof that widens toward the ground. */
function foot(
  { cone, sphere }: Sculptor,
  [fetlock, coffin, toe]: readonly [Vec3, Vec3, Vec3],
  { pastern, hoof, radii, size }: Foot,
): void {
  sphere('ergot', pastern, { at: vAdd(fetlock, [0, -0.02, -0.052]), radius: 0.018, blend: 0.018 })
  cone('pastern', pastern, { from: fetlock, to: coffin, radii, blend: 0.02 })

  // The hoof stands a little behind halfway between coffin and toe. In front that is (0.713 + 0.8)
  // / 2 - 0.012 = 0.7445. Only the toe's z is used, so the hoof stays straight below the coffin
  // seen from the front.
  const middle = (coffin[2] + toe[2]) / 2 - 0.012
  // The cone ends at ground level with a round end of 0.064 * size, which bulges below the ground
  // until the sole is carved away.
  cone('hoof', hoof, {
    from: vAdd(coffin, [0, 0.02, -0.012]),
    to: [coffin[0], 0, middle],
    radii: [0.045 * size, 0.064 * size],
    blend: 0.012,
  })
  cone('coronet', hoof, {
    from: vAdd(coffin, [0, 0.022, -0.018]),
    to: vAdd(coffin, [0, 0.008, 0.02]),
    radii: [0.042 * size, 0.042 * size],
    blend: 0.015,
  })
  sphere('heelbulb', hoof, { at: vAdd(coffin, [0, -0.028, -0.05]), radius: 0.03 * size, blend: 0.02 })
  // A large ball cuts the hoof flat, just above the ground.
  sphere('sole', hoof, { at: [coffin[0], -0.198, middle], radius: 0.2, blend: 0.004, carve: true })
}
