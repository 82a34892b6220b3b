import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { Build } from './build.ts'

export function legs(tools: Sculptor, J: Joints, build: Build): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J, build)
    hindLeg(left.within({ group: 'HL' }), J, build)
  })
}

function frontLeg(tools: Sculptor, J: Joints, { limb }: Build): void {
  const { ell, cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  const { fcoffinL: coffin, ftoeL: toe } = J
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.03, 0, -0.01]),
    along: vSub(shoulder, scapTop),
    radii: [0.024 * limb, 0.095, 0.062],
    blend: 0.06,
  })
  sphere('shoulderpoint', 'humerusL', { at: vAdd(shoulder, [0.008, 0, 0.012]), radius: 0.027, blend: 0.04 })
  cone('upperarm', 'humerusL', {
    from: shoulder,
    to: elbow,
    radii: [0.038 * limb, 0.033 * limb],
    blend: 0.04,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.005, 0.01, -0.045]),
    along: vSub(elbow, shoulder),
    radii: [0.032 * limb, 0.068, 0.05],
    blend: 0.05,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.012, -0.032]), radius: 0.023, blend: 0.025 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.005]),
    to: wrist,
    radii: [0.033 * limb, 0.018],
    blend: 0.025,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.25), [0.004, 0, 0.006]),
    along: vSub(wrist, elbow),
    radii: [0.031 * limb, 0.065, 0.034 * limb],
    blend: 0.025,
  })
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.02, 0.03, -0.01]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.01, 0, 0]),
    radii: [0.028, 0.02],
    blend: 0.03,
  })
  ell('knee', 'metacarpusL', { at: vAdd(wrist, [0, 0, 0.002]), radii: [0.02, 0.025, 0.02], blend: 0.012 })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.01, 0]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.014, 0.013],
    blend: 0.01,
  })
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.015, -0.011]),
    to: vAdd(fetlock, [0, 0.015, -0.012]),
    radii: [0.0085, 0.0105],
    blend: 0.01,
  })
  fetlockAndDewclaws(tools, fetlock, 'metacarpusL', 'fpawL')
  cone('pastern', 'fpawL', { from: fetlock, to: coffin, radii: [0.0148, 0.0158], blend: 0.01 })
  hoof(tools, 'fhoofL', coffin, toe, 0.97)
}

function hindLeg(tools: Sculptor, J: Joints, { limb }: Build): void {
  const { cone, orientedEll, sphere } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock, hcoffinL: coffin, htoeL: toe } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.022, 0, -0.03]),
    along: vSub(knee, hip),
    radii: [0.036 * limb, 0.125, 0.095],
    blend: 0.06,
  })
  cone('thighfront', 'femurL', {
    from: [0.075, 0.585, -0.28],
    to: vAdd(knee, [0, 0.03, 0.02]),
    radii: [0.05, 0.03],
    blend: 0.05,
  })
  cone('hamstring', 'femurL', {
    from: [0.05, 0.58, -0.47],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.04]),
    radii: [0.05, 0.027],
    blend: 0.04,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.095, 0.41, -0.19],
    along: [-0.1, 0.3, 0.12],
    radii: [0.025, 0.065, 0.038],
    blend: 0.05,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.004, 0.005, 0.014]), radius: 0.027, blend: 0.035 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.004, 0, -0.022]),
    along: vSub(hock, knee),
    radii: [0.034 * limb, 0.075, 0.043],
    blend: 0.03,
  })
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.1), to: hock, radii: [0.026, 0.017], blend: 0.025 })
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.035]),
    to: vAdd(hock, [0, 0.03, -0.03]),
    radii: [0.012, 0.01],
    blend: 0.015,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.027, -0.027]), radius: 0.014, blend: 0.012 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.004, -0.002]),
    along: [0, 1, 0.25],
    radii: [0.019, 0.029, 0.021],
    blend: 0.015,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, 0.002]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.0145, 0.013],
    blend: 0.01,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.016, -0.012]),
    to: vAdd(fetlock, [0, 0.015, -0.012]),
    radii: [0.0085, 0.0105],
    blend: 0.01,
  })
  fetlockAndDewclaws(tools, fetlock, 'metatarsusL', 'hpawL')
  cone('pastern', 'hpawL', { from: fetlock, to: coffin, radii: [0.0145, 0.0155], blend: 0.01 })
  hoof(tools, 'hhoofL', coffin, toe, 0.93)
}

function fetlockAndDewclaws(tools: Sculptor, fetlock: Vec3, cannon: string, pastern: string): void {
  tools.orientedEll('fetlock', cannon, {
    at: vAdd(fetlock, [0, 0, -0.004]),
    along: [0, 1, 0.3],
    radii: [0.018, 0.019, 0.02],
    blend: 0.01,
  })
  for (const aside of [0.009, -0.009]) {
    tools.sphere('dewclaw', pastern, {
      at: vAdd(fetlock, [aside, -0.006, -0.02]),
      radius: 0.0052,
      blend: 0.004,
    })
  }
}

/** Two claws with a cleft between them, on a flat sole. Heights are above the ground. */
function hoof({ ell, cone, sphere }: Sculptor, bone: string, coffin: Vec3, toe: Vec3, size: number): void {
  const [x, y, z] = coffin
  const middle = (z + toe[2]) / 2
  for (const claw of [1, -1]) {
    const aside = x + 0.0102 * claw * size
    const tip = aside - 0.002 * claw
    cone('hoof', bone, {
      from: [aside, y + 0.008, z - 0.004],
      to: [tip, 0.006, toe[2] - 0.004],
      radii: [0.0112 * size, 0.0052 * size],
      blend: 0.006,
    })
    cone('hoof', bone, {
      from: [aside, 0.008, z - 0.015],
      to: [tip, 0.006, middle + 0.004],
      radii: [0.0108 * size, 0.0088 * size],
      blend: 0.008,
    })
    sphere('heelbulb', bone, { at: [aside, 0.013, z - 0.019], radius: 0.0102 * size, blend: 0.008 })
  }
  cone('coronet', bone, {
    from: vAdd(coffin, [0, 0.012, -0.01]),
    to: vAdd(coffin, [0, 0.006, 0.008]),
    radii: [0.0165 * size, 0.0165 * size],
    blend: 0.008,
  })
  ell('cleft', bone, {
    at: [x, 0.006, middle + 0.012],
    radii: [0.0022, 0.02, 0.028],
    blend: 0.002,
    carve: true,
  })
  // The top of a ball cuts it flat.
  sphere('sole', bone, { at: [x, -0.099, middle], radius: 0.1, blend: 0.002, carve: true })
}
