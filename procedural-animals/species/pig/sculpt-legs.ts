import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { Stature } from './stature.ts'
import type { PigParams } from './variation.ts'

export function legs(tools: Sculptor, J: Joints, { legs: thick }: Stature, { boar, ham }: PigParams): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, thick, boar)
    hindLeg(left.within({ group: 'HL' }), J, thick, ham)
  })
}

function frontLeg(tools: Sculptor, J: Joints, thick: number, boar: number): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.5), [0.055, 0, -0.01]),
    along: vSub(shoulder, scapTop),
    radii: [0.06 + 0.02 * boar, 0.15, 0.11],
    blend: 0.1,
    bias: 0.006,
  })
  sphere('shoulderpoint', 'humerusL', {
    at: vAdd(shoulder, [0.02, 0, 0.01]),
    radius: 0.06 * thick,
    blend: 0.08,
  })
  cone('upperarm', 'humerusL', {
    from: shoulder,
    to: elbow,
    radii: [0.072 * thick, 0.058 * thick],
    blend: 0.08,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.012, 0, -0.055]),
    along: vSub(elbow, shoulder),
    radii: [0.062 * thick, 0.1, 0.075],
    blend: 0.08,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.015, -0.04]), radius: 0.035, blend: 0.04 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.005]),
    to: wrist,
    radii: [0.05 * thick, 0.029 * thick],
    blend: 0.04,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.25), [0.006, 0, 0.008]),
    along: vSub(wrist, elbow),
    radii: [0.045 * thick, 0.075, 0.048 * thick],
    blend: 0.04,
  })
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.03, 0.05, -0.01]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.012, 0, 0]),
    radii: [0.045, 0.03],
    blend: 0.05,
  })
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.002]),
    along: [0, 1, 0],
    radii: [0.03 * thick, 0.033, 0.029 * thick],
    blend: 0.02,
  })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.012, 0]),
    to: vAdd(fetlock, [0, 0.01, -0.002]),
    radii: [0.024 * thick, 0.022 * thick],
    blend: 0.015,
  })
  orientedEll('fetlock', 'metacarpusL', {
    at: vAdd(fetlock, [0, 0, -0.006]),
    along: [0, 1, 0.3],
    radii: [0.026 * thick, 0.026, 0.028],
    blend: 0.015,
  })
  foot(tools, { pastern: 'fpawL', hoof: 'fhoofL' }, [fetlock, J.fcoffinL, J.ftoeL], thick)
}

function hindLeg(tools: Sculptor, J: Joints, thick: number, ham: number): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.45), [0.035, 0, -0.045]),
    along: vSub(knee, hip),
    radii: [0.075 * ham, 0.18, 0.15 * ham],
    blend: 0.1,
    bias: 0.006,
  })
  cone('thighfront', 'femurL', {
    from: [0.13, 0.6, -0.3],
    to: vAdd(knee, [0, 0.04, 0.03]),
    radii: [0.08, 0.055],
    blend: 0.08,
  })
  cone('ham', 'femurL', {
    from: [0.08, 0.6, -0.56],
    to: vAdd(vLerp(knee, hock, 0.35), [0, 0, -0.045]),
    radii: [0.1 * ham, 0.048],
    blend: 0.08,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.13, 0.4, -0.2],
    along: [-0.1, 0.3, 0.12],
    radii: [0.04, 0.09, 0.06],
    blend: 0.08,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.008, 0.01, 0.02]), radius: 0.045, blend: 0.06 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.35), [0.004, 0, -0.03]),
    along: vSub(hock, knee),
    radii: [0.048 * thick, 0.095, 0.06 * thick],
    blend: 0.05,
  })
  cone('shin', 'tibiaL', {
    from: vLerp(knee, hock, 0.1),
    to: hock,
    radii: [0.042 * thick, 0.029 * thick],
    blend: 0.04,
  })
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.045]),
    to: vAdd(hock, [0, 0.04, -0.04]),
    radii: [0.02, 0.016],
    blend: 0.025,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.04, -0.038]), radius: 0.021, blend: 0.02 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.006, -0.004]),
    along: [0, 1, 0.25],
    radii: [0.031 * thick, 0.042, 0.033],
    blend: 0.02,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.022, 0.003]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.024 * thick, 0.022 * thick],
    blend: 0.015,
  })
  orientedEll('fetlock', 'metatarsusL', {
    at: vAdd(fetlock, [0, 0, -0.006]),
    along: [0, 1, 0.3],
    radii: [0.026 * thick, 0.026, 0.028],
    blend: 0.015,
  })
  foot(tools, { pastern: 'hpawL', hoof: 'hhoofL' }, [fetlock, J.hcoffinL, J.htoeL], 0.98 * thick)
}

/** A pastern and a cloven hoof: two claws, with dewclaws behind. */
function foot(
  { cone, ell, sphere }: Sculptor,
  { pastern, hoof }: { pastern: string; hoof: string },
  [fetlock, coffin, toe]: readonly [Vec3, Vec3, Vec3],
  thick: number,
): void {
  const middle = (coffin[2] + toe[2]) / 2
  cone('pastern', pastern, { from: fetlock, to: coffin, radii: [0.022 * thick, 0.024 * thick], blend: 0.012 })
  for (const side of [1, -1]) {
    const from = vAdd(fetlock, [0.017 * side * thick, -0.012, -0.022])
    cone('dewclaw', pastern, {
      from,
      to: vAdd(from, [0.004 * side, -0.016, -0.012]),
      radii: [0.0075 * thick, 0.004 * thick],
      blend: 0.006,
    })
  }
  for (const aside of [0.0145 * thick, -0.0145 * thick]) {
    cone('hoof', hoof, {
      from: vAdd(coffin, [aside, 0.012, -0.008]),
      to: [coffin[0] + 1.1 * aside, 0, middle - 0.003],
      radii: [0.0145 * thick, 0.02 * thick],
      blend: 0.007,
    })
    ell('hoof', hoof, {
      at: [coffin[0] + 0.9 * aside, 0.013, toe[2] - 0.016],
      radii: [0.0135 * thick, 0.0125, 0.02],
      axis: [0, -0.3, 1],
      blend: 0.007,
    })
    sphere('heelbulb', hoof, {
      at: vAdd(coffin, [0.9 * aside, -0.015, -0.024]),
      radius: 0.0145 * thick,
      blend: 0.011,
    })
  }
  cone('coronet', hoof, {
    from: vAdd(coffin, [0, 0.014, -0.011]),
    to: vAdd(coffin, [0, 0.007, 0.011]),
    radii: [0.024 * thick, 0.024 * thick],
    blend: 0.009,
  })
  ell('cleft', hoof, {
    at: [coffin[0], 0, toe[2] - 0.002],
    radii: [0.003, 0.026, 0.043],
    blend: 0.0025,
    carve: true,
  })
  ell('cleft', hoof, {
    at: [coffin[0], -0.003, middle],
    radii: [0.0025, 0.017, 0.046],
    blend: 0.002,
    carve: true,
  })
  // A large ball cuts the hoof flat, just above the ground.
  sphere('sole', hoof, { at: [coffin[0], -0.1985, middle], radius: 0.2, blend: 0.003, carve: true })
}
