/*
 * Shapes the goat's legs from the joint positions, written for the left side and run through
 * `bothSides`. `legs` gives each leg its own group, and `frontLeg` and `hindLeg` lay muscles,
 * bones and tendons between neighbouring joints, then hand the lower end to the shared `foot`.
 * Most shapes are offsets from joints and follow them by themselves; a few on the hind leg have
 * fixed coordinates and need the hind shift added. The bone named in each call decides what the
 * shape moves with.
 */
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { stoutness } from './sculpt-body.ts'
import { hindShift } from './skeleton.ts'
import type { GoatParams } from './variation.ts'

export function legs(tools: Sculptor, J: Joints, params: GoatParams): void {
  // Widens muscles of the upper leg only; from the wrist and the hock down, the radii are the same
  // for every goat.
  const stout = stoutness(params)
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, stout)
    // The hind joints in `goatJoints` already contain this shift, so it is passed on just for
    // shapes that don't start from a joint.
    hindLeg(left.within({ group: 'HL' }), J, stout, hindShift(params))
  })
}

function frontLeg(tools: Sculptor, J: Joints, stout: number): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  // With the joints of `goatJoints`, 45% of the way down from the shoulder blade's top plus the
  // offset comes to about [0.100, 0.648, 0.303], which is 0.03 outside the bone's line.
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.03, 0, -0.01]),
    along: vSub(shoulder, scapTop),
    radii: [0.022 * stout, 0.1, 0.062],
    blend: 0.06,
  })
  cone('upperarm', 'humerusL', {
    from: vLerp(shoulder, elbow, 0.25),
    to: elbow,
    radii: [0.036 * stout, 0.032 * stout],
    blend: 0.04,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.005, 0.01, -0.045]),
    along: vSub(elbow, shoulder),
    radii: [0.03 * stout, 0.07, 0.048],
    blend: 0.05,
  })
  // Belongs to the forearm, not the upper arm, so the point of the elbow swings back as the leg
  // bends.
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.012, -0.034]), radius: 0.024, blend: 0.025 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.005]),
    to: wrist,
    radii: [0.034 * stout, 0.019],
    blend: 0.025,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.25), [0.004, 0, 0.006]),
    along: vSub(wrist, elbow),
    radii: [0.032 * stout, 0.075, 0.035 * stout],
    blend: 0.025,
  })
  // Fills the gap between elbow and trunk, hence the offset toward the middle. `goatRig` lists
  // this tag among its `webTags`, so a new name here must be entered there as well.
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.02, 0.03, -0.01]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.01, 0, 0]),
    radii: [0.028, 0.02],
    blend: 0.03,
  })
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.002]),
    along: [0, 1, 0],
    radii: [0.021, 0.026, 0.021],
    blend: 0.012,
  })
  // Stops 0.01 short of both joints; the knee and fetlock ellipsoids, with height radii of 0.026
  // and 0.02, cover the ends.
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.01, 0]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.0145, 0.0135],
    blend: 0.01,
  })
  // Runs about 0.013 behind the cannon, giving the lower leg its depth from front to back without
  // making it wider.
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.015, -0.012]),
    to: vAdd(fetlock, [0, 0.015, -0.013]),
    radii: [0.009, 0.011],
    blend: 0.01,
  })
  foot(tools, {
    cannon: 'metacarpusL',
    pastern: 'fpawL',
    hoof: 'fhoofL',
    fetlock,
    coffin: J.fcoffinL,
    toe: J.ftoeL,
    radii: [0.0155, 0.0165],
    size: 1,
  })
}

function hindLeg(tools: Sculptor, J: Joints, stout: number, hind: number): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.02, 0, -0.025]),
    along: vSub(knee, hip),
    radii: [0.032 * stout, 0.13, 0.095],
    blend: 0.06,
  })
  // Starts at a fixed point, which needs the shift to stay ahead of the hip: z is -0.23 for an
  // adult (0.07) and -0.205 for a kid (0.095).
  cone('thighfront', 'femurL', {
    from: [0.075, 0.66, -0.3 + hind],
    to: vAdd(knee, [0, 0.03, 0.02]),
    radii: [0.048, 0.03],
    blend: 0.05,
  })
  // The upper end stays at z -0.345 whatever the shift, and only the lower end follows the joints.
  cone('hamstring', 'femurL', {
    from: [0.045, 0.64, -0.345],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.04]),
    radii: [0.045, 0.026],
    blend: 0.04,
  })
  // The fold of skin between belly and thigh. It is one of the `webTags` in `goatRig`, as is
  // `thighfront`.
  orientedEll('flankfold', 'femurL', {
    at: [0.09, 0.47, -0.2 + hind],
    along: [-0.1, 0.3, 0.12],
    radii: [0.024, 0.07, 0.038],
    blend: 0.05,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.004, 0.005, 0.014]), radius: 0.027, blend: 0.035 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.004, 0, -0.024]),
    along: vSub(hock, knee),
    radii: [0.037 * stout, 0.085, 0.048],
    blend: 0.03,
  })
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.1), to: hock, radii: [0.026, 0.018], blend: 0.025 })
  // Ends almost exactly where the calcaneus sits, so tendon and heel stay joined although they
  // belong to different bones.
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.035]),
    to: vAdd(hock, [0, 0.03, -0.03]),
    radii: [0.012, 0.01],
    blend: 0.015,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.028, -0.028]), radius: 0.014, blend: 0.012 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.004, -0.002]),
    along: [0, 1, 0.25],
    radii: [0.02, 0.03, 0.022],
    blend: 0.015,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, 0.002]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.015, 0.0135],
    blend: 0.01,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, -0.013]),
    to: vAdd(fetlock, [0, 0.015, -0.013]),
    radii: [0.009, 0.011],
    blend: 0.01,
  })
  foot(tools, {
    cannon: 'metatarsusL',
    pastern: 'hpawL',
    hoof: 'hhoofL',
    fetlock,
    coffin: J.hcoffinL,
    toe: J.htoeL,
    radii: [0.015, 0.016],
    size: 0.95,
  })
}

/**
 * What differs between a front and a hind foot. The three positions run downward: fetlock, coffin,
 * toe.
 */
interface Foot {
  /** Bones. */
  cannon: string
  pastern: string
  hoof: string
  fetlock: Vec3
  coffin: Vec3
  toe: Vec3
  /** The pastern's. */
  radii: readonly [number, number]
  /** The hoof's. */
  size: number
}

function foot(tools: Sculptor, parts: Foot): void {
  const { orientedEll, sphere, cone } = tools
  const { cannon, pastern, fetlock, coffin, radii } = parts
  // Hangs on the cannon while the pastern below has its own bone, so the rounded joint hides the
  // bend between them.
  orientedEll('fetlock', cannon, {
    at: vAdd(fetlock, [0, 0, -0.004]),
    along: [0, 1, 0.3],
    radii: [0.019, 0.02, 0.021],
    blend: 0.01,
  })
  // These are the inner and outer side of one foot, not the left and right of the body.
  for (const side of [1, -1]) {
    const at = vAdd(fetlock, [0.009 * side, -0.006, -0.021])
    sphere('dewclaw', pastern, { at, radius: 0.0055, blend: 0.004 })
  }
  cone('pastern', pastern, { from: fetlock, to: coffin, radii, blend: 0.01 })
  clovenHoof(tools, parts)
}

/** Two claws that stand flat on the ground. */
function clovenHoof({ cone, sphere, ell }: Sculptor, { hoof, coffin, toe, size }: Foot): void {
  const [middle, high, back] = coffin
  // Halfway between coffin and toe, about z 0.301 on a front foot. It places the rear cone's tip,
  // the cleft and the sole.
  const centre = (back + toe[2]) / 2
  for (const side of [1, -1]) {
    // On a left front foot at x 0.064 the claws lie at 0.0745 and 0.0535. Each tip bends 0.002
    // toward the other, to 0.0725 and 0.0555.
    const x = middle + 0.0105 * side * size
    const tip = x - 0.002 * side
    cone('hoof', hoof, {
      from: [x, high + 0.008, back - 0.004],
      to: [tip, 0.006, toe[2] - 0.004],
      radii: [0.0115 * size, 0.0055 * size],
      blend: 0.006,
    })
    // The rear half of the claw. Its underside dips to 0.008 - 0.011 = -0.003 at the heel, below
    // the ground, and relies on the sole's cut.
    cone('hoof', hoof, {
      from: [x, 0.008, back - 0.016],
      to: [tip, 0.006, centre + 0.004],
      radii: [0.011 * size, 0.009 * size],
      blend: 0.008,
    })
    sphere('heelbulb', hoof, { at: [x, 0.013, back - 0.02], radius: 0.0105 * size, blend: 0.008 })
  }
  cone('coronet', hoof, {
    from: vAdd(coffin, [0, 0.012, -0.01]),
    to: vAdd(coffin, [0, 0.006, 0.008]),
    radii: [0.017 * size, 0.017 * size],
    blend: 0.008,
  })
  // Cuts a slit 0.0044 wide between the claws, from 0.018 behind the centre to 0.042 ahead of it.
  ell('cleft', hoof, {
    at: [middle, 0.006, centre + 0.012],
    radii: [0.0022, 0.02, 0.03],
    blend: 0.002,
    carve: true,
  })
  // A sphere this large is nearly flat across a hoof: its top is at -0.099 + 0.1 = 0.001 and falls
  // to about -0.001 at a distance of 0.02. This levels what hangs below the ground.
  sphere('sole', hoof, { at: [middle, -0.099, centre], radius: 0.1, blend: 0.002, carve: true })
}
