/*
 * Builds the flesh of front and hind legs out of cones, ellipsoids and spheres laid along the
 * joints. The joints decide where each shape starts, and a form from the caller gives its offsets,
 * radii and blend, so one set of places serves animals of different build. Control runs from the
 * pair of legs to a front and a hind leg, each of which ends in a paw with claws. Nothing here
 * scales a form to the skeleton, so the caller must give sizes that fit the joints.
 */
import type { Joints } from '../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../core/vec.ts'
import { catPaw } from './cat-paw.ts'
import { bothSides, type Sculptor } from './sculptor.ts'

// The legs of dogs, foxes and wolves have the same flesh on the same places, in other sizes. Metres, for the left
// side; `off` is from the place on the bone that the code below names.

interface Muscle {
  off: Vec3
  radii: Vec3
  blend: number
}
interface Knob {
  off: Vec3
  radius: number
  blend: number
}
interface Shaft {
  /**
   * The upper radius comes first because each shaft's cone runs from the higher end of the limb to
   * the lower; a cone built the other way round would swap its taper.
   */
  radii: readonly [upper: number, lower: number]
  blend: number
}

/**
 * The two joints are left out because the leg supplies them from the skeleton.
 */
interface Paw extends Omit<Parameters<typeof catPaw>[2], 'knuckle' | 'toe'> {
  claws: {
    /** Heights of root and tip, and how far the tip is ahead. */
    heights: readonly [root: number, tip: number]
    /**
     * Added to the root's z, while the heights above are used as y just as they stand, not counted
     * from the toe joint.
     */
    ahead: number
    radii: readonly [root: number, tip: number]
    blend: number
    /** For each toe, as the toes' places are. */
    places: readonly (readonly [across: number, forward: number])[]
  }
}

export interface CanidFrontLeg {
  scapmuscle: Muscle & { bias: number }
  upperarm: Shaft
  triceps: Muscle
  olecranon: Knob
  forearm: Shaft
  forearmmuscle: Muscle
  /** Long hair behind the forearm. */
  feather?: Muscle
  wrist: Knob
  carpalpad: Knob
  pastern: Shaft
  dewclaw: Knob
  paw: Paw
}

export interface CanidHindLeg {
  thigh: Muscle & { bias: number }
  /** From a place on the body to the knee. */
  thighfront: Shaft & { from: Vec3; off: Vec3 }
  /**
   * Ends past the knee, 0.28 of the way to the hock, before `off` is added.
   */
  hamstring: Shaft & { from: Vec3; off: Vec3 }
  breeches: Muscle
  /** At a place on the body. */
  flankfold: { at: Vec3; radii: Vec3; blend: number }
  stifle: Knob
  shin: Shaft & { off: Vec3 }
  calf: Muscle
  /**
   * Needs two offsets: `off` moves its start halfway down the shin, `toHock` its end at the hock.
   */
  achilles: Shaft & { off: Vec3; toHock: Vec3 }
  calcaneus: Knob
  hock: Omit<Knob, 'off'>
  metatarsus: Shaft
  paw: Paw
}

export function canidLegs(tools: Sculptor, J: Joints, front: CanidFrontLeg, hind: CanidHindLeg): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, front)
    hindLeg(left.within({ group: 'HL' }), J, hind)
  })
}

/**
 * Swaps `off` for the final centre and passes the other fields on untouched, so `bias` or `along`
 * can travel with them.
 */
const near = <Form extends { off: Vec3 }>({ off, ...form }: Form, place: Vec3) => ({
  ...form,
  at: vAdd(place, off),
})

function frontLeg(tools: Sculptor, J: Joints, form: CanidFrontLeg): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: knuckle } = J
  const blade = { ...near(form.scapmuscle, vLerp(scapTop, shoulder, 0.5)), along: vSub(shoulder, scapTop) }
  const upper = vSub(elbow, shoulder)
  const lower = vSub(wrist, elbow)
  orientedEll('scapmuscle', 'scapulaL', blade)
  cone('upperarm', 'humerusL', { ...form.upperarm, from: shoulder, to: elbow })
  orientedEll('triceps', 'humerusL', { ...near(form.triceps, vLerp(shoulder, elbow, 0.55)), along: upper })
  // Knobs at a joint go to the bone below it: this one at the elbow to the radius, those at the
  // wrist to the metacarpus.
  sphere('olecranon', 'radiusL', near(form.olecranon, elbow))
  cone('forearm', 'radiusL', { ...form.forearm, from: elbow, to: wrist })
  orientedEll('forearmmuscle', 'radiusL', {
    ...near(form.forearmmuscle, vLerp(elbow, wrist, 0.25)),
    along: lower,
  })
  if (form.feather) {
    orientedEll('feather', 'radiusL', { ...near(form.feather, vLerp(elbow, wrist, 0.45)), along: lower })
  }
  sphere('wrist', 'metacarpusL', near(form.wrist, wrist))
  sphere('carpalpad', 'metacarpusL', near(form.carpalpad, wrist))
  cone('pastern', 'metacarpusL', { ...form.pastern, from: wrist, to: knuckle })
  sphere('dewclaw', 'metacarpusL', near(form.dewclaw, vLerp(wrist, knuckle, 0.3)))
  clawedPaw(tools, 'fpawL', knuckle, J.ftoeL, form.paw)
}

function hindLeg(tools: Sculptor, J: Joints, form: CanidHindLeg): void {
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: knuckle } = J
  const { thighfront, hamstring, shin, achilles } = form
  const upper = vSub(knee, hip)
  orientedEll('thigh', 'femurL', { ...near(form.thigh, vLerp(hip, knee, 0.4)), along: upper })
  cone('thighfront', 'femurL', { ...thighfront, to: vAdd(knee, thighfront.off) })
  cone('hamstring', 'femurL', { ...hamstring, to: vAdd(vLerp(knee, hock, 0.28), hamstring.off) })
  orientedEll('breeches', 'femurL', { ...near(form.breeches, vLerp(hip, knee, 0.62)), along: upper })
  // Both folds lean the same way.
  orientedEll('flankfold', 'femurL', { ...form.flankfold, along: [-0.03 * side, 0.16, 0.1] })
  sphere('stifle', 'tibiaL', near(form.stifle, knee))
  cone('shin', 'tibiaL', { ...shin, from: vAdd(vLerp(knee, hock, 0.06), shin.off), to: hock })
  orientedEll('calf', 'tibiaL', { ...near(form.calf, vLerp(knee, hock, 0.3)), along: vSub(hock, knee) })
  cone('achilles', 'tibiaL', {
    ...achilles,
    from: vAdd(vLerp(knee, hock, 0.5), achilles.off),
    to: vAdd(hock, achilles.toHock),
  })
  sphere('calcaneus', 'metatarsusL', near(form.calcaneus, hock))
  sphere('hock', 'metatarsusL', { ...form.hock, at: hock })
  cone('metatarsus', 'metatarsusL', { ...form.metatarsus, from: hock, to: knuckle })
  clawedPaw(tools, 'hpawL', knuckle, J.htoeL, form.paw)
}

/**
 * With the toe at x 0.1 and z 0.3, a place of [0.01, 0.03] and `ahead` 0.01, the claw's root is at
 * x 0.11, z 0.33 and its tip at z 0.34.
 */
function clawedPaw(tools: Sculptor, bone: string, knuckle: Vec3, toe: Vec3, { claws, ...paw }: Paw): void {
  catPaw(tools, bone, { knuckle, toe, ...paw })
  const [root, tip] = claws.heights
  for (const [across, forward] of claws.places) {
    const x = toe[0] + across
    const z = toe[2] + forward
    tools.cone('claw', bone, {
      from: [x, root, z],
      to: [x, tip, z + claws.ahead],
      radii: claws.radii,
      blend: claws.blend,
    })
  }
}
