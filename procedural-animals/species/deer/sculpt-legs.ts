import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { hindShift } from './skeleton.ts'

export function legs(tools: Sculptor, J: Joints): void {
  bothSides(tools, (left) => {
    frontLeg(left.within({ group: 'FL' }), J)
    hindLeg(left.within({ group: 'HL' }), J)
  })
}

function frontLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere } = tools
  const { scapTopL: scapTop, shoulderL: shoulder, elbowL: elbow, wristL: wrist, mcpL: fetlock } = J
  orientedEll('scapmuscle', 'scapulaL', {
    at: vAdd(vLerp(scapTop, shoulder, 0.45), [0.032, 0, -0.01]),
    along: vSub(shoulder, scapTop),
    radii: [0.04, 0.14, 0.08],
    blend: 0.08,
    bias: 0.002,
  })
  sphere('shoulderpoint', 'humerusL', { at: vAdd(shoulder, [0.008, 0, 0]), radius: 0.032, blend: 0.05 })
  cone('upperarm', 'humerusL', {
    from: vAdd(shoulder, [0, 0, -0.01]),
    to: elbow,
    radii: [0.043, 0.042],
    blend: 0.05,
  })
  orientedEll('triceps', 'humerusL', {
    at: vAdd(vLerp(shoulder, elbow, 0.55), [0.005, 0.01, -0.05]),
    along: vSub(elbow, shoulder),
    radii: [0.05, 0.09, 0.06],
    blend: 0.05,
  })
  sphere('olecranon', 'radiusL', { at: vAdd(elbow, [0, 0.012, -0.038]), radius: 0.027, blend: 0.03 })
  cone('forearm', 'radiusL', {
    from: vAdd(elbow, [0, 0, -0.005]),
    to: wrist,
    radii: [0.04, 0.02],
    blend: 0.03,
  })
  orientedEll('forearmmuscle', 'radiusL', {
    at: vAdd(vLerp(elbow, wrist, 0.22), [0.004, 0, 0.006]),
    along: vSub(wrist, elbow),
    radii: [0.04, 0.094, 0.044],
    blend: 0.03,
  })
  cone('forearmweb', 'radiusL', {
    from: vAdd(elbow, [-0.02, 0.035, -0.01]),
    to: vAdd(vLerp(elbow, wrist, 0.3), [-0.01, 0, 0]),
    radii: [0.03, 0.022],
    blend: 0.035,
  })
  orientedEll('knee', 'metacarpusL', {
    at: vAdd(wrist, [0, 0, 0.002]),
    along: [0, 1, 0],
    radii: [0.021, 0.028, 0.02],
    blend: 0.012,
  })
  sphere('accessory', 'metacarpusL', { at: vAdd(wrist, [0, 0.014, -0.017]), radius: 0.011, blend: 0.01 })
  cone('cannon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.01, 0]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.0135, 0.012],
    blend: 0.01,
  })
  cone('tendon', 'metacarpusL', {
    from: vAdd(wrist, [0, -0.015, -0.012]),
    to: vAdd(fetlock, [0, 0.015, -0.013]),
    radii: [0.009, 0.01],
    blend: 0.01,
  })
  foot(tools, { cannon: 'metacarpusL', pastern: 'fpawL', hoof: 'fhoofL' }, [fetlock, J.fcoffinL, J.ftoeL], 1)
}

function hindLeg(tools: Sculptor, J: Joints): void {
  const { cone, orientedEll, sphere, side } = tools
  const { hipL: hip, kneeL: knee, hockL: hock, mtpL: fetlock } = J
  orientedEll('thigh', 'femurL', {
    at: vAdd(vLerp(hip, knee, 0.42), [0.02, 0, -0.03]),
    along: vSub(knee, hip),
    radii: [0.055, 0.17, 0.11],
    blend: 0.06,
    bias: 0.004,
  })
  cone('thighfront', 'femurL', {
    from: [0.1, 0.8, hindShift(-0.28)],
    to: vAdd(knee, [0, 0.03, 0.02]),
    radii: [0.06, 0.038],
    blend: 0.06,
  })
  cone('hamstring', 'femurL', {
    from: [0.06, 0.79, hindShift(-0.53)],
    to: vAdd(vLerp(knee, hock, 0.3), [0, 0, -0.045]),
    radii: [0.06, 0.032],
    blend: 0.05,
  })
  orientedEll('flankfold', 'femurL', {
    at: [0.1, 0.6, hindShift(-0.23)],
    // Both folds lean the same way.
    along: [-0.1 * side, 0.3, 0.12],
    radii: [0.03, 0.08, 0.045],
    blend: 0.06,
  })
  sphere('stifle', 'tibiaL', { at: vAdd(knee, [0.005, 0.005, 0.016]), radius: 0.032, blend: 0.04 })
  orientedEll('gaskin', 'tibiaL', {
    at: vAdd(vLerp(knee, hock, 0.3), [0.004, 0, -0.022]),
    along: vSub(hock, knee),
    radii: [0.04, 0.094, 0.05],
    blend: 0.035,
  })
  cone('shin', 'tibiaL', { from: vLerp(knee, hock, 0.1), to: hock, radii: [0.03, 0.018], blend: 0.03 })
  cone('achilles', 'tibiaL', {
    from: vAdd(vLerp(knee, hock, 0.45), [0, 0, -0.04]),
    to: vAdd(hock, [0, 0.035, -0.032]),
    radii: [0.014, 0.011],
    blend: 0.018,
  })
  sphere('calcaneus', 'metatarsusL', { at: vAdd(hock, [0, 0.035, -0.031]), radius: 0.015, blend: 0.014 })
  orientedEll('hock', 'metatarsusL', {
    at: vAdd(hock, [0, 0.005, -0.004]),
    along: [0, 1, 0.2],
    radii: [0.02, 0.034, 0.024],
    blend: 0.014,
  })
  cone('cannon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.02, 0.002]),
    to: vAdd(fetlock, [0, 0.01, 0]),
    radii: [0.0145, 0.012],
    blend: 0.01,
  })
  cone('tendon', 'metatarsusL', {
    from: vAdd(hock, [0, -0.02, -0.014]),
    to: vAdd(fetlock, [0, 0.015, -0.013]),
    radii: [0.009, 0.01],
    blend: 0.01,
  })
  foot(
    tools,
    { cannon: 'metatarsusL', pastern: 'hpawL', hoof: 'hhoofL' },
    [fetlock, J.hcoffinL, J.htoeL],
    0.95,
  )
}

/** Fetlock, pastern and a cloven hoof: two claws, with dewclaws behind. */
function foot(
  { cone, ell, orientedEll, sphere }: Sculptor,
  bones: { cannon: string; pastern: string; hoof: string },
  [fetlock, coffin, toe]: readonly [Vec3, Vec3, Vec3],
  size: number,
): void {
  const { cannon, pastern, hoof } = bones
  orientedEll('fetlock', cannon, {
    at: vAdd(fetlock, [0, 0, -0.004]),
    along: [0, 1, 0.3],
    radii: [0.016, 0.02, 0.019],
    blend: 0.01,
  })
  cone('pastern', pastern, { from: fetlock, to: coffin, radii: [0.013 * size, 0.014 * size], blend: 0.008 })
  for (const claw of [1, -1]) {
    cone('dewclaw', pastern, {
      from: vAdd(fetlock, [0.009 * claw, -0.012, -0.012]),
      to: vAdd(fetlock, [0.011 * claw, -0.03, -0.022]),
      radii: [0.0055, 0.003],
      blend: 0.004,
    })
  }
  const heel = vAdd(coffin, [0, -0.012, -0.012])
  for (const claw of [1, -1]) {
    cone('hoof', hoof, {
      from: vAdd(heel, [0.0085 * claw * size, 0.004, 0]),
      to: vAdd(toe, [0.006 * claw * size, 0.002, -0.004]),
      radii: [0.0135 * size, 0.005 * size],
      blend: 0.006,
    })
  }
  const ahead = vNormalize(vSub(toe, coffin))
  cone('coronet', hoof, {
    from: vAdd(coffin, [0, 0.008, -0.006]),
    to: vAdd(coffin, vScale(ahead, 0.01)),
    radii: [0.016 * size, 0.015 * size],
    blend: 0.008,
  })
  sphere('heelbulb', hoof, { at: vAdd(coffin, [0, -0.012, -0.018]), radius: 0.012 * size, blend: 0.008 })
  ell('cleft', hoof, {
    at: vAdd(vLerp(coffin, toe, 0.75), [0, -0.006, 0]),
    axis: ahead,
    radii: [0.0012, 0.02, 0.035],
    blend: 0.002,
    carve: true,
  })
  // The top of a ball cuts it flat, just above the ground.
  sphere('sole', hoof, {
    at: [coffin[0], -0.1985, (coffin[2] + toe[2]) / 2],
    radius: 0.2,
    blend: 0.002,
    carve: true,
  })
}
