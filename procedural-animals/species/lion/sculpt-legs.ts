/*
 * Models the four legs, from shoulder blade and thigh down to the toes, with numbers for the left
 * side that bothSides repeats on the right. Bones are covered by cones that run from joint to
 * joint, and muscles are ellipsoids set at a share of the way between two joints and then shifted
 * by a few centimetres. Moving a joint thus moves the flesh with it, but the thicknesses stay as
 * they are. Each leg ends in a catPaw, whose measures change for cubs.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import { catPaw } from '../../kit/cat-paw.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { grownMale, type LionParams } from './variation.ts'

export function legs(tools: Sculptor, J: Joints, params: LionParams): void {
  // Each leg gets a group of its own, so that it is kept apart from its neighbours; the group is
  // set here and the functions below only inherit it.
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, params)
    hindLeg(left.within({ group: 'HL' }), J, params)
  })
}

/** Cubs have large feet: factors on their thickness and length, and metres that they stand higher. */
const pawsOf = ({ juv }: LionParams) => ({ thick: 1 + 0.1 * juv, long: 1 + 0.25 * juv, up: juv })

function frontLeg(tools: Sculptor, J: Joints, params: LionParams): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  // `up` is a share from 0 to 1, which the paw multiplies by its own few millimetres.
  const { thick, long, up } = pawsOf(params)
  // In an oriented ellipsoid the second radius lies along the given direction, here down the
  // shoulder blade.
  orientedEll('scaptop', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.1), [0.016, 0.03, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.045, 0.08, 0.065],
    blend: 0.04,
  })
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.012, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.042, 0.16, 0.1],
    blend: 0.09,
    bias: 0.006,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.076, 0.063], blend: 0.09 })
  // Just past the middle of the upper arm and 5 cm behind it: with the lion's joints the centre
  // comes to a height of 0.568 and a depth of 0.267.
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0, 0, -0.05]),
    along: vSub(elbow, shoulder),
    radii: [0.061, 0.13, 0.07],
    blend: 0.07,
  })
  // Carried by the forearm's bone although it sits at the elbow, so the point of the elbow swings
  // with the forearm when the leg bends.
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.016, -0.045]), radius: 0.034, blend: 0.03 })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.075, 0.047], blend: 0.04 })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.28), [0.006, 0, 0.008]),
    along: vSub(wrist, elbow),
    radii: [0.067, 0.13, 0.07],
    blend: 0.045,
  })
  if (grownMale(params)) {
    orientedEll('elbowtuft', 'radiusL', {
      at: vAdd(elbow, [0, -0.02, -0.06]),
      along: [0, -1, -0.3],
      radii: [0.03, 0.06, 0.03],
      blend: 0.04,
    })
  }
  sphere('wrist', 'metacarpusL', { at: vAdd(wrist, [0, 0, -0.006]), radius: 0.036, blend: 0.02 })
  sphere('carpalpad', 'metacarpusL', { at: vAdd(wrist, [0, -0.018, -0.034]), radius: 0.015, blend: 0.015 })
  // Starts with the wrist's own radius, 0.036; only the lower end thickens for a cub, to 0.0396,
  // to meet its larger paw.
  cone('pastern', 'metacarpusL', { from: wrist, to: mcp, radii: [0.036, 0.036 * thick], blend: 0.02 })
  // The negative sideways shift puts it on the inner side of the leg.
  sphere('dewclaw', 'metacarpusL', {
    at: vAdd(vLerp(wrist, mcp, 0.35), [-0.03, 0, 0.006]),
    radius: 0.011,
    blend: 0.01,
  })
  // For a cub the ball grows from 0.066 to 0.0825 in length and sits 0.003 below its reference
  // instead of 0.008. The toes' forward offsets stretch by the same 1.25, so they keep their place
  // relative to the ball, while their sideways spacing stays.
  catPaw(tools, 'fpawL', {
    knuckle: mcp,
    toe,
    ball: { ahead: 0.03, below: 0.008 - 0.005 * up, radii: [0.051, 0.066 * long, 0.032], blend: 0.022 },
    pad: { below: 0.025 - 0.004 * up, ahead: 0.02, radius: 0.02 * thick, blend: 0.015 },
    toes: {
      height: 0.024 + 0.004 * up,
      behind: 0.016 * long,
      radius: 0.02 * thick,
      blend: 0.012,
      places: TOES.map(([across, ahead]) => [across, ahead * long] as const),
    },
  })
}

function hindLeg(tools: Sculptor, J: Joints, params: LionParams): void {
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  const { thick, long, up } = pawsOf(params)
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.4), [0.008, 0, -0.055]),
    along: vSub(knee, hip),
    radii: [0.076, 0.25, 0.168],
    blend: 0.08,
    bias: 0.006,
  })
  // The upper end is a fixed place and not taken from the hip, as with the hamstring and the flank
  // fold. If the hip joint moves, these three must be moved by hand.
  cone('thighfront', 'femurL', {
    from: [0.072, 0.87, -0.47],
    to: vAdd(knee, [-0.006, 0.08, 0]),
    radii: [0.068, 0.042],
    blend: 0.09,
  })
  // Ends below the knee, 0.28 of the way to the hock, yet the thigh's bone carries it; this covers
  // the back of the knee.
  cone('hamstring', 'femurL', {
    from: [0.075, 0.88, -0.8],
    to: vAdd(vLerp(knee, hock, 0.28), [0, 0, -0.045]),
    radii: [0.08, 0.05],
    blend: 0.06,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.092, 0.62, -0.435],
    // Both folds lean the same way.
    along: [-0.03 * side, 0.16, 0.06],
    radii: [0.03, 0.13, 0.05],
    blend: 0.09,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.004, 0.014, 0.004]), radius: 0.026, blend: 0.04 })
  cone('shin', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.06), [0, 0, 0.006]),
    to: hock,
    radii: [0.046, 0.033],
    blend: 0.045,
  })
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.004, 0.015, -0.045]),
    along: vSub(hock, knee),
    radii: [0.05, 0.11, 0.055],
    blend: 0.05,
  })
  // Runs behind the shin and ends within the heel's knob, which belongs to the next bone. Moving
  // either one alone would part them.
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.5), [0, 0.015, -0.055]),
    to: vAdd(hock, [0, 0.02, -0.05]),
    radii: [0.02, 0.019],
    blend: 0.022,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.026, -0.038]), radius: 0.02, blend: 0.018 })
  sphere('hock', 'metatarsusL', { at: hock, radius: 0.031, blend: 0.018 })
  cone('metatarsus', 'metatarsusL', { from: hock, to: mtp, radii: [0.034, 0.033 * thick], blend: 0.018 })
  // Slightly smaller than the front paw. It shares TOES but narrows the spread to 0.9, which puts
  // the outer toes at 0.0297 instead of 0.033.
  catPaw(tools, 'hpawL', {
    knuckle: mtp,
    toe,
    ball: { ahead: 0.03, below: 0.008 - 0.005 * up, radii: [0.048, 0.062 * long, 0.03], blend: 0.022 },
    pad: { below: 0.027 - 0.004 * up, ahead: 0.016, radius: 0.018 * thick, blend: 0.015 },
    toes: {
      height: 0.023 + 0.004 * up,
      behind: 0.016 * long,
      radius: 0.0185 * thick,
      blend: 0.012,
      places: TOES.map(([across, ahead]) => [0.9 * across, ahead * long] as const),
    },
  })
}

/** From the inner toe to the outer: to the side, and forward. */
const TOES = [
  [-0.033, -0.018],
  [-0.011, 0],
  [0.011, 0],
  [0.033, -0.018],
] as const
