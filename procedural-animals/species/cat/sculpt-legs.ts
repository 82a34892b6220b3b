/*
 * Builds the four legs from the joints, one front and one hind leg on the left, repeated on the
 * right. Most shapes hang between two joints or sit at a small offset from one, so they follow
 * when the skeleton's proportions change. `limb` thickens the lower legs without lengthening them,
 * and both kinds of leg end in the same paw builder with their own measures.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import { catPaw } from '../../kit/cat-paw.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { CatParams } from './variation.ts'

export function legs(tools: Sculptor, J: Joints, params: CatParams): void {
  // The two legs get separate group names, so their shapes can be told apart.
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, params)
    hindLeg(left.within({ group: 'HL' }), J, params)
  })
}

/** From the inner toe to the outer: to the side, and forward. */
const TOES = [
  [-0.0105, -0.0038],
  [-0.0036, 0],
  [0.0036, 0],
  [0.0105, -0.0038],
] as const

/**
 * `limb` acts from the elbow down. Shoulder, upper arm and paw keep their size, as do small parts
 * such as the dewclaw.
 */
function frontLeg(tools: Sculptor, J: Joints, { limb = 1 }: Partial<CatParams>): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  // Centred halfway between the shoulder blade's top and the shoulder, 3 mm to the outside, with
  // its long axis turned along the bone.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.003, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.0095, 0.036, 0.022],
    blend: 0.02,
    bias: 0.0013,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.0175, 0.0132], blend: 0.02 })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0, 0, -0.01]),
    along: vSub(elbow, shoulder),
    radii: [0.0142, 0.029, 0.0165],
    blend: 0.017,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.003, -0.009]), radius: 0.0072, blend: 0.007 })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.0126 * limb, 0.0081 * limb], blend: 0.009 })
  // Sits 27% of the way down, which makes the forearm thickest just below the elbow. Only its two
  // cross radii take `limb`; its length doesn't.
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.27), [0.0015, 0, 0.0015]),
    along: vSub(wrist, elbow),
    radii: [0.0124 * limb, 0.026, 0.0134 * limb],
    blend: 0.01,
  })
  // Nearly as thick as the ends of the cones above and below, 8.2 mm against 8.1 and 7.9, so the
  // joint doesn't bulge. All three scale together.
  sphere('wrist', 'metacarpusL', { at: vAdd(wrist, [0, 0, -0.0012]), radius: 0.0082 * limb, blend: 0.004 })
  sphere('carpalpad', 'metacarpusL', {
    at: vAdd(wrist, [0, -0.0035, -0.0068]),
    radius: 0.0033,
    blend: 0.003,
  })
  cone('pastern', 'metacarpusL', {
    from: wrist,
    to: mcp,
    radii: [0.0079 * limb, 0.0078 * limb],
    blend: 0.004,
  })
  // Shifted to negative x, the inner side of a left leg, 30% of the way from wrist to knuckle.
  sphere('dewclaw', 'metacarpusL', {
    at: vAdd(vLerp(wrist, mcp, 0.3), [-0.0068, 0, 0.0015]),
    radius: 0.0026,
    blend: 0.002,
  })
  // The toes are placed from the last joints, independent of `limb`, so a sturdy cat gets thicker
  // legs above paws of the usual size.
  catPaw(tools, 'fpawL', {
    knuckle: mcp,
    toe,
    ball: { ahead: 0.0075, below: 0.0015, radii: [0.0128, 0.0138, 0.0072], blend: 0.005 },
    pad: { below: 0.0068, ahead: 0.0028, radius: 0.0054, blend: 0.003 },
    toes: { height: 0.0054, behind: 0.0042, radius: 0.0051, blend: 0.0025, places: TOES },
  })
}

function hindLeg(tools: Sculptor, J: Joints, { limb = 1, longhair }: Partial<CatParams>): void {
  // `side` tells the left leg from its mirrored twin; only the flank's fold needs it.
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.34), [0.002, 0, -0.012]),
    along: vSub(knee, hip),
    radii: [0.0185, 0.047, 0.037],
    blend: 0.017,
    bias: 0.0013,
  })
  // Starts at a fixed place in the body, not at the hip joint, so moving that joint doesn't carry
  // this end along. The hamstring behind it does the same.
  cone('thighfront', 'femurL', {
    from: [0.016, 0.186, -0.098],
    to: vAdd(knee, [-0.0012, 0.018, 0]),
    radii: [0.0138, 0.009],
    blend: 0.02,
  })
  // Runs past the knee to a tenth of the way down the shin, which rounds off the back of the
  // joint.
  cone('hamstring', 'femurL', {
    from: [0.017, 0.188, -0.186],
    to: vAdd(vLerp(knee, hock, 0.1), [0, 0.006, -0.011]),
    radii: [0.0158, 0.0095],
    blend: 0.013,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.019, 0.14, -0.085],
    // Both folds lean the same way.
    along: [-0.03 * side, 0.16, 0.1],
    radii: [0.0075, 0.028, 0.0135],
    blend: 0.02,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.0007, 0.0027, 0.002]), radius: 0.0068, blend: 0.013 })
  cone('shin', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.06), [0, 0, 0.0013]),
    to: hock,
    radii: [0.0095 * limb, 0.0068 * limb],
    blend: 0.01,
  })
  // Lies 9 mm behind the bone, 30% of the way down, so that the lower leg swells at the back and
  // thins toward the hock.
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.0007, 0.0035, -0.009]),
    along: vSub(hock, knee),
    radii: [0.0102 * limb, 0.024, 0.0115 * limb],
    blend: 0.012,
  })
  // Stays clear of the shin as a separate cord: 11.5 mm behind it at half its length, and 9.5 mm
  // at the hock, where it meets the heel's sphere.
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.5), [0, 0.0033, -0.0115]),
    to: vAdd(hock, [0, 0.004, -0.0095]),
    radii: [0.0042, 0.0038],
    blend: 0.005,
  })
  // The heel's point, 8.5 mm behind the hock; without it the tendon above would end in the open.
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.004, -0.0085]), radius: 0.0052, blend: 0.004 })
  sphere('hock', 'metatarsusL', { at: hock, radius: 0.0072 * limb, blend: 0.004 })
  cone('metatarsus', 'metatarsusL', {
    from: hock,
    to: mtp,
    radii: [0.0071 * limb, 0.007 * limb],
    blend: 0.004,
  })
  // A little smaller than the front paw throughout. The toes also stand closer: the outer ones
  // move from 10.5 to about 9.9 mm off the middle, with their forward offsets unchanged.
  catPaw(tools, 'hpawL', {
    knuckle: mtp,
    toe,
    ball: { ahead: 0.007, below: 0.0015, radii: [0.012, 0.0132, 0.007], blend: 0.005 },
    pad: { below: 0.0068, ahead: 0.0026, radius: 0.0051, blend: 0.003 },
    toes: {
      height: 0.0052,
      behind: 0.004,
      radius: 0.0049,
      blend: 0.0025,
      places: TOES.map(([across, forward]) => [0.94 * across, forward] as const),
    },
  })
  // Short-haired legs are complete at this point.
  if (!longhair) return
  // Fills out the back of a longhair's thigh, 27 mm behind the bone and just past its middle.
  orientedEll('britches', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.55), [0.004, -0.004, -0.027]),
    along: vSub(knee, hip),
    radii: [0.012, 0.03, 0.014],
    blend: 0.014,
  })
}
