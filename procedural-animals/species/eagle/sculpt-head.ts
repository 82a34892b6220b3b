import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { headFrame } from '../../kit/head-frame.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EAGLE_EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './skeleton.ts'

const frame = headFrame({ origin: HEAD_ORIGIN })

export function head(tools: Sculptor, model: SdfModel): void {
  const onHead = tools.within({ frame })
  const { ell } = onHead
  ell('cranium', 'head', { at: [0, -0.005, -0.028], radii: [0.035, 0.032, 0.05], blend: 0.02 })
  ell('crown', 'head', {
    at: [0, 0.013, -0.006],
    radii: [0.026, 0.012, 0.042],
    axis: [0, -0.12, 1],
    blend: 0.016,
  })
  ell('hackles', 'head', { at: [0, -0.008, -0.062], radii: [0.034, 0.03, 0.032], blend: 0.02 })
  ell('forehead', 'head', {
    at: [0, 0.014, 0.022],
    radii: [0.019, 0.015, 0.024],
    axis: [0, -0.35, 1],
    blend: 0.012,
  })
  ell('chin', 'head', {
    at: [0, -0.034, -0.012],
    radii: [0.026, 0.024, 0.044],
    axis: [0, 0.15, 1],
    blend: 0.02,
  })
  bothSides(onHead, (half) => {
    half.ell('cheek', 'head', {
      at: [0.019, -0.016, -0.008],
      radii: [0.017, 0.02, 0.032],
      blend: 0.014,
    })
    half.ell('lore', 'head', {
      at: [0.013, -0.008, 0.026],
      radii: [0.011, 0.013, 0.02],
      axis: [0, -0.1, 1],
      blend: 0.01,
    })
    half.orientedEll('brow', 'head', {
      at: [0.0225, 0.0138, 0.01],
      radii: [0.0095, 0.0055, 0.023],
      along: [0.25, 1, 0.12],
      blend: 0.005,
    })
    sculptEyeSocket(model, EAGLE_EYE, HEAD_ORIGIN, half.side)
  })
}

export function bill(tools: Sculptor): void {
  const upper = tools.within({ frame })
  upper.ell('cere', 'head', {
    at: [0, 0.003, 0.036],
    radii: [0.0148, 0.0135, 0.016],
    axis: [0, -0.1, 1],
    blend: 0.008,
  })
  upper.ell('bill', 'head', {
    at: [0, -0.0095, 0.055],
    radii: [0.0128, 0.0205, 0.036],
    axis: [0, -0.1, 1],
    blend: 0.008,
  })
  upper.ell('bill', 'head', {
    at: [0, -0.012, 0.082],
    radii: [0.0095, 0.018, 0.021],
    axis: [0, -0.45, 1],
    blend: 0.008,
  })
  upper.ell('bill', 'head', {
    at: [0, -0.02, 0.1],
    radii: [0.0074, 0.016, 0.012],
    axis: [0, -0.95, 0.3],
    blend: 0.006,
  })
  // The hook.
  upper.cone('bill', 'head', {
    from: [0, -0.029, 0.1055],
    to: [0, -0.0465, 0.108],
    radii: [0.006, 0.0012],
    blend: 0.004,
  })
  bothSides(upper, ({ ell }) =>
    ell('nostril', 'head', {
      at: [0.0118, 0.003, 0.044],
      radii: [0.003, 0.0028, 0.005],
      axis: [0, 0.2, 1],
      blend: 0.002,
      carve: true,
    }),
  )
  const lower = upper.within({ part: 'jaw' })
  lower.ell('mandible', 'jaw', {
    at: [0, -0.035, 0.045],
    radii: [0.0125, 0.0072, 0.046],
    axis: [0, -0.08, 1],
    blend: 0.006,
  })
  lower.cone('mandible', 'jaw', {
    from: [0, -0.036, 0.072],
    to: [0, -0.0395, 0.095],
    radii: [0.007, 0.0018],
    blend: 0.005,
  })
  lower.ell('gonys', 'jaw', { at: [0, -0.039, 0.02], radii: [0.016, 0.008, 0.03], blend: 0.008 })
}
