import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import type { Joints } from '../../core/rig/rig.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN, onHead } from './head.ts'

export function head(tools: Sculptor): void {
  const { ell, cone } = tools
  ell('cranium', 'head', { at: onHead(0, 0.02, -0.03), radii: [0.047, 0.046, 0.062], blend: 0.04 })
  ell('forehead', 'head', {
    at: onHead(0, 0.034, 0.018),
    radii: [0.021, 0.03, 0.034],
    axis: [0, -0.6, 1],
    blend: 0.02,
  })
  bothSides(tools, sideOfFace)
  ell('muzzle', 'head', {
    at: onHead(0, -0.022, 0.058),
    radii: [0.024, 0.024, 0.032],
    axis: [0, -0.4, 1],
    blend: 0.02,
  })
  cone('nasal', 'head', {
    from: onHead(0, 0.036, 0.042),
    to: onHead(0, 0.002, 0.083),
    radii: [0.019, 0.014],
    blend: 0.015,
  })
  ell('nose', 'head', {
    at: onHead(0, -0.012, 0.091),
    radii: [0.0142, 0.0086, 0.0082],
    axis: [0, 0.5, 1],
    blend: 0.008,
  })
  ell('philtrum', 'head', { at: onHead(0, -0.034, 0.088), radii: [0.01, 0.011, 0.008], blend: 0.01 })
}

function sideOfFace({ ell }: Sculptor): void {
  ell('brow', 'head', { at: onHead(0.028, 0.042, 0.022), radii: [0.014, 0.007, 0.012], blend: 0.012 })
  ell('zygomatic', 'head', {
    at: onHead(0.047, 0.006, -0.002),
    radii: [0.013, 0.02, 0.04],
    axis: [-0.35, 0, 1],
    blend: 0.025,
  })
  ell('cheek', 'head', { at: onHead(0.035, -0.027, 0.004), radii: [0.021, 0.026, 0.036], blend: 0.025 })
  ell('lip', 'head', {
    at: onHead(0.023, -0.047, 0.05),
    radii: [0.011, 0.009, 0.03],
    axis: [-0.45, -0.15, 1],
    blend: 0.012,
  })
  ell('mastoid', 'head', { at: onHead(0.034, -0.02, -0.05), radii: [0.022, 0.03, 0.03], blend: 0.03 })
  ell('whisker', 'head', { at: onHead(0.0135, -0.037, 0.078), radii: [0.0145, 0.0135, 0.016], blend: 0.012 })
}

export function eyesAndNostrils(tools: Sculptor): void {
  const eye = eyeFrame(EYE, HEAD_ORIGIN, 1)
  bothSides(tools, ({ orientedEll, sphere, lens }) => {
    orientedEll('orbit', 'head', {
      at: fromEye(eye, [-0.002, -0.0005, 0.019]),
      along: eye.y,
      across: eye.x,
      radii: [0.018, 0.0125, 0.009],
      blend: 0.008,
      carve: true,
    })
    sphere('eyelid', 'head', { at: eye.c, radius: EYE.r + EYE.lid, blend: 0.005 })
    lens('eyesocket', 'head', {
      at: fromEye(eye, [0, EYE.off, 0]),
      frame: eye,
      radius: EYE.R,
      apart: EYE.d,
      reach: [-0.002, 0.024],
      blend: 0.0022,
      carve: true,
    })
    sphere('nostril', 'head', { at: onHead(0.0065, -0.015, 0.1), radius: 0.003, blend: 0.002, carve: true })
  })
}

export function jaw(tools: Sculptor): void {
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  lower.cone('mandible', 'jaw', {
    from: onHead(0, -0.045, -0.012),
    to: onHead(0, -0.052, 0.044),
    radii: [0.018, 0.012],
    blend: 0,
  })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: onHead(0.032, -0.039, -0.028),
      to: onHead(0.01, -0.051, 0.048),
      radii: [0.014, 0.01],
      blend: 0.02,
    })
  })
  lower.ell('chin', 'jaw', { at: onHead(0, -0.053, 0.05), radii: [0.015, 0.011, 0.011], blend: 0.015 })
}

export function ears(tools: Sculptor, { earBaseL, earTipL }: Joints): void {
  const along = vNormalize(vSub(earTipL, earBaseL))
  const opening = vNormalize([1, 0.1, 1])
  const across = vNormalize(vCross(along, opening))
  const middle = vLerp(earBaseL, earTipL, 0.3)
  const hollow = [vScale(opening, 0.0068), vScale(along, 0.003)].reduce(vAdd, middle)
  bothSides(tools.within({ group: 'earL' }), ({ orientedEll }) => {
    orientedEll('ear', 'earL', { at: middle, along, across, radii: [0.0165, 0.0185, 0.0062], blend: 0.012 })
    orientedEll('earinner', 'earL', {
      at: hollow,
      along,
      across,
      radii: [0.0112, 0.0132, 0.0044],
      blend: 0.003,
      carve: true,
    })
  })
}
