import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { clamp, DEG } from '../../core/scalar.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD } from './head.ts'
import type { SheepParams } from './variation.ts'

export function head(tools: Sculptor, { roman }: SheepParams): void {
  /** Height of the nose's line, `z` along the face. */
  const profile = (z: number) =>
    0.046 - 0.194 * z + (0.004 + 0.011 * roman) * Math.sin(Math.PI * clamp((z + 0.02) / 0.21, 0, 1))
  const slope = (z: number) => (profile(z + 0.01) - profile(z - 0.01)) / 0.02

  const skull = tools.within({ frame: HEAD })
  const { ell } = skull
  ell('cranium', 'head', { at: [0, -0.002, -0.042], radii: [0.05, 0.04, 0.05], blend: 0.03 })
  ell('poll', 'head', { at: [0, 0, -0.068], radii: [0.038, 0.032, 0.03], blend: 0.03 })
  ell('forehead', 'head', { at: [0, 0.028, 0], radii: [0.056, 0.018, 0.05], blend: 0.025 })
  for (const [z, width] of FACE) {
    ell('face', 'head', {
      at: [0, profile(z) - 0.017, z],
      radii: [width, 0.017, 0.038],
      axis: [0, slope(z), 1],
      blend: 0.022,
    })
  }
  ell('lowerface', 'head', { at: [0, -0.043, 0.066], radii: [0.043, 0.045, 0.08], blend: 0.03 })
  ell('muzzle', 'head', {
    at: [0, -0.024, 0.155],
    radii: [0.035 + 0.002 * roman, 0.034, 0.043],
    blend: 0.024,
  })
  ell('face', 'head', {
    at: [0, profile(0.186) - 0.019, 0.184],
    radii: [0.025, 0.019, 0.016],
    axis: [0, -0.3, 1],
    blend: 0.018,
  })
  ell('intermandible', 'head', { at: [0, -0.092, 0.025], radii: [0.02, 0.014, 0.06], blend: 0.018 })
  bothSides(tools, sideOfFace)
  ell('philtrum', 'head', {
    at: [0, -0.046, 0.2],
    radii: [0.0018, 0.006, 0.006],
    blend: 0.002,
    carve: true,
  })
}

/** How far along the face, and half its width there. */
const FACE = [
  [0.035, 0.032],
  [0.08, 0.03],
  [0.122, 0.028],
  [0.158, 0.027],
] as const

function sideOfFace(tools: Sculptor): void {
  const { ell, cone } = tools.within({ frame: HEAD })
  ell('maxilla', 'head', {
    at: [0.031, -0.03, 0.078],
    radii: [0.022, 0.036, 0.074],
    axis: [-0.18, 0, 1],
    blend: 0.028,
  })
  cone('brow', 'head', {
    from: [0.043, 0.013, 0.03],
    to: [0.053, 0.011, -0.012],
    radii: [0.006, 0.005],
    blend: 0.02,
  })
  ell('orbitrim', 'head', { at: [0.048, -0.012, -0.011], radii: [0.012, 0.018, 0.014], blend: 0.016 })
  cone('facialcrest', 'head', {
    from: [0.05, -0.026, 0.001],
    to: [0.038, -0.033, 0.075],
    radii: [0.01, 0.007],
    blend: 0.016,
  })
  ell('buccal', 'head', { at: [0.032, -0.058, 0.075], radii: [0.019, 0.028, 0.062], blend: 0.03 })
  ell('cheek', 'head', { at: [0.043, -0.074, -0.01], radii: [0.021, 0.052, 0.046], blend: 0.028 })
  ell('jawangle', 'head', { at: [0.035, -0.116, -0.03], radii: [0.019, 0.032, 0.031], blend: 0.024 })
  cone('mandible', 'head', {
    from: [0.034, -0.128, -0.026],
    to: [0.024, -0.075, 0.13],
    radii: [0.011, 0.0095],
    blend: 0.022,
  })
  ell('nostrilwing', 'head', { at: [0.019, -0.019, 0.177], radii: [0.012, 0.014, 0.014], blend: 0.013 })
  ell('lipside', 'head', {
    at: [0.021, -0.045, 0.16],
    radii: [0.011, 0.011, 0.025],
    axis: [-0.14, 0.05, 1],
    blend: 0.015,
  })
  ell('upperlip', 'head', { at: [0.013, -0.04, 0.182], radii: [0.016, 0.0125, 0.018], blend: 0.012 })
  eyeSocket(tools)
  ell('preorbital', 'head', {
    at: [0.047, -0.021, 0.047],
    radii: [0.004, 0.003, 0.008],
    blend: 0.004,
    carve: true,
  })
  ell('nostril', 'head', {
    at: [0.0105, -0.019, 0.2015],
    radii: [0.0014, 0.0078, 0.004],
    axis: [0.3, -0.1, 1],
    up: [-0.64, 0.77, 0],
    blend: 0.0015,
    carve: true,
  })
}

const LEFT_EYE = eyeFrame(EYE, HEAD.origin, 1)

function eyeSocket({ sphere, lens }: Sculptor): void {
  const { r, lid, R, d, off } = EYE
  sphere('eyelid', 'head', { at: LEFT_EYE.c, radius: r + lid, blend: 0.8 * r })
  lens('eyesocket', 'head', {
    at: fromEye(LEFT_EYE, [0, off, 0]),
    frame: LEFT_EYE,
    radius: R,
    apart: d,
    reach: [-0.16 * r, 1.4 * r],
    blend: 0.18 * r,
    carve: true,
  })
}

export function jaw(tools: Sculptor): void {
  const lower = tools.within({ group: 'jaw', part: 'jaw', frame: HEAD })
  lower.ell('chin', 'jaw', { at: [0, -0.063, 0.158], radii: [0.023, 0.019, 0.028], blend: 0 })
  lower.ell('lowerlip', 'jaw', { at: [0, -0.053, 0.176], radii: [0.021, 0.013, 0.017], blend: 0.012 })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.02, -0.06, 0.124],
      to: [0.018, -0.058, 0.158],
      radii: [0.0085, 0.012],
      blend: 0.015,
    })
  })
}

export function ears(tools: Sculptor, { earBaseL: root, earTipL: tip }: Joints, { ear }: SheepParams): void {
  const span = vSub(tip, root)
  const length = vLength(span)
  const along = vNormalize(span)
  const width = { droop: 0.031, small: 0.024, lateral: 0.028 }[ear]
  // The hollow faces the ground and forward.
  const turned = (ear === 'droop' ? 80 : 55) * DEG
  const ahead = vNormalize([-along[2], 0, Math.abs(along[0])])
  const opening = vAdd([0, -Math.cos(turned), 0], vScale(ahead, Math.sin(turned)))
  const across = vNormalize(vCross(along, opening))
  const inward = vNormalize(vCross(across, along))
  const at = (share: number): Vec3 => vLerp(root, tip, share)

  bothSides(tools, (left) => {
    const { cone, orientedEll } = left.within({ group: 'earL' })
    cone('earstalk', 'earL', {
      from: vAdd(root, vScale(along, 0.004)),
      to: at(0.3),
      radii: [0.0115, 0.0095],
      blend: 0.01,
      thin: true,
    })
    orientedEll('ear', 'earL', {
      at: at(0.53),
      along,
      across,
      radii: [width, 0.4 * length, 0.0062],
      blend: 0.016,
      thin: true,
    })
    orientedEll('eartip', 'earL', {
      at: at(0.8),
      along,
      across,
      radii: [0.5 * width, 0.24 * length, 0.0045],
      blend: 0.014,
      thin: true,
    })
    orientedEll('earinner', 'earL', {
      at: vAdd(at(0.58), vScale(inward, 0.0054)),
      along,
      across,
      radii: [0.7 * width, 0.32 * length, 0.0042],
      blend: 0.005,
      carve: true,
      thin: true,
    })
    left.sphere('earbase', 'head', { at: vAdd(root, vScale(along, -0.006)), radius: 0.016, blend: 0.02 })
  })
}
