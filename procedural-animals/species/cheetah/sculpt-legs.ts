import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub } from '../../core/vec.ts'
import { catPaw } from '../../kit/cat-paw.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

function frontLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: mcp, ftoeL: toe } = J
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.006, 0, 0]),
    along: vSub(shoulder, scapTop),
    radii: [0.022, 0.1, 0.055],
    blend: 0.06,
    bias: 0.004,
  })
  cone('upperarm', 'humerusL', { from: shoulder, to: elbow, radii: [0.037, 0.031], blend: 0.06 })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0, 0, -0.03]),
    along: vSub(elbow, shoulder),
    radii: [0.03, 0.075, 0.036],
    blend: 0.05,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.01, -0.028]), radius: 0.019, blend: 0.02 })
  cone('forearm', 'radiusL', { from: elbow, to: wrist, radii: [0.032, 0.019], blend: 0.025 })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.25), [0.004, 0, 0.004]),
    along: vSub(wrist, elbow),
    radii: [0.03, 0.07, 0.034],
    blend: 0.03,
  })
  sphere('wrist', 'metacarpusL', { at: vAdd(wrist, [0, 0, -0.004]), radius: 0.0195, blend: 0.012 })
  sphere('carpalpad', 'metacarpusL', { at: vAdd(wrist, [0, -0.01, -0.02]), radius: 0.009, blend: 0.01 })
  cone('pastern', 'metacarpusL', { from: wrist, to: mcp, radii: [0.018, 0.017], blend: 0.012 })
  sphere('dewclaw', 'metacarpusL', {
    at: vAdd(vLerp(wrist, mcp, 0.35), [-0.016, 0, 0.004]),
    radius: 0.007,
    blend: 0.006,
  })
  catPaw(tools, 'fpawL', {
    knuckle: mcp,
    toe,
    ball: { ahead: 0.02, below: 0.006, radii: [0.026, 0.036, 0.018], blend: 0.014 },
    pad: { below: 0.026, ahead: 0.012, radius: 0.012, blend: 0.01 },
    toes: { height: 0.0115, behind: 0.008, radius: 0.0105, blend: 0.007, places: TOES },
  })
}

function hindLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: mtp, htoeL: toe } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.4), [0.004, 0, -0.035]),
    along: vSub(knee, hip),
    radii: [0.041, 0.15, 0.1],
    blend: 0.05,
    bias: 0.004,
  })
  cone('thighfront', 'femurL', {
    from: [0.04, 0.625, -0.33],
    to: vAdd(knee, [-0.004, 0.055, 0]),
    radii: [0.04, 0.025],
    blend: 0.06,
  })
  cone('hamstring', 'femurL', {
    from: [0.046, 0.625, -0.595],
    to: vAdd(vLerp(knee, hock, 0.28), [0, 0, -0.028]),
    radii: [0.045, 0.028],
    blend: 0.04,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.05, 0.475, -0.29],
    // Both folds lean the same way.
    along: [-0.03 * side, 0.16, 0.1],
    radii: [0.02, 0.085, 0.04],
    blend: 0.06,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.002, 0.008, 0.006]), radius: 0.0175, blend: 0.04 })
  cone('shin', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.06), [0, 0, 0.004]),
    to: hock,
    radii: [0.024, 0.018],
    blend: 0.03,
  })
  orientedEll('calf', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.002, 0.01, -0.027]),
    along: vSub(hock, knee),
    radii: [0.025, 0.065, 0.029],
    blend: 0.035,
  })
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.5), [0, 0.01, -0.035]),
    to: vAdd(hock, [0, 0.012, -0.03]),
    radii: [0.012, 0.011],
    blend: 0.015,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.012, -0.026]), radius: 0.015, blend: 0.012 })
  sphere('hock', 'metatarsusL', { at: hock, radius: 0.021, blend: 0.012 })
  cone('metatarsus', 'metatarsusL', { from: hock, to: mtp, radii: [0.018, 0.016], blend: 0.012 })
  catPaw(tools, 'hpawL', {
    knuckle: mtp,
    toe,
    ball: { ahead: 0.02, below: 0.006, radii: [0.024, 0.034, 0.017], blend: 0.014 },
    pad: { below: 0.026, ahead: 0.01, radius: 0.011, blend: 0.01 },
    toes: {
      height: 0.011,
      behind: 0.008,
      radius: 0.0098,
      blend: 0.007,
      places: TOES.map(([across, forward]) => [0.95 * across, forward] as const),
    },
  })
}

/** From the inner toe to the outer: to the side, and forward. */
const TOES = [
  [-0.019, -0.009],
  [-0.0065, 0],
  [0.0065, 0],
  [0.019, -0.009],
] as const
