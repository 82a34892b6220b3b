/*
 * Adds the head's shapes to the model, in a frame at HEAD_ORIGIN, so the positions are offsets
 * from it. Skull and upper bill hang on the head bone; the lower bill goes to the jaw bone and the
 * part 'jaw', apart from the rest. The tags are read again when the coat is painted: a renamed
 * 'bill' or 'gonys' would no longer be found there.
 */
import { sculptEyeSocket } from '../../core/rig/eye-frame.ts'
import type { SdfModel } from '../../core/rig/sdf.ts'
import { headFrame } from '../../kit/head-frame.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './skeleton.ts'

export function head(tools: Sculptor, model: SdfModel): void {
  const onHead = tools.within({ frame: headFrame({ origin: HEAD_ORIGIN }) })
  const { ell } = onHead
  ell('cranium', 'head', { at: [0, 0.004, -0.01], radii: [0.0185, 0.021, 0.031], blend: 0.014 })
  ell('crown', 'head', {
    at: [0, 0.012, 0.006],
    radii: [0.0145, 0.0105, 0.022],
    axis: [0, -0.25, 1],
    blend: 0.016,
  })
  ell('forehead', 'head', {
    at: [0, 0.0115, 0.022],
    radii: [0.0115, 0.0115, 0.016],
    axis: [0, -0.45, 1],
    blend: 0.012,
  })
  ell('chin', 'head', {
    at: [0, -0.02, 0.006],
    radii: [0.012, 0.012, 0.026],
    axis: [0, 0.25, 1],
    blend: 0.012,
  })
  bothSides(onHead, (half) => {
    half.ell('cheek', 'head', { at: [0.011, -0.009, 0.01], radii: [0.009, 0.012, 0.02], blend: 0.008 })
    half.ell('brow', 'head', { at: [0.013, 0.009, 0.004], radii: [0.007, 0.006, 0.014], blend: 0.006 })
    // The socket goes through model and HEAD_ORIGIN directly, not through the head's frame. EYE
    // must stay the one that places the eyes.
    sculptEyeSocket(model, EYE, HEAD_ORIGIN, half.side)
  })
  upperBill(onHead)
  lowerBill(onHead.within({ part: 'jaw' }))
}

function upperBill({ ell, cone }: Sculptor): void {
  ell('bill', 'head', {
    at: [0, 0.001, 0.042],
    radii: [0.0085, 0.0105, 0.022],
    axis: [0, -0.08, 1],
    blend: 0.007,
  })
  cone('bill', 'head', {
    from: [0, 0.004, 0.054],
    to: [0, 0.0028, 0.0808],
    radii: [0.0068, 0.001],
    blend: 0.007,
  })
  // The underside of the upper bill: it rises from -0.004 to 0.0018 and so nearly meets the
  // ridge's end, at 0.0028, by the tip.
  cone('bill', 'head', {
    from: [0, -0.004, 0.05],
    to: [0, 0.0018, 0.0802],
    radii: [0.0052, 0.001],
    blend: 0.006,
  })
  // Feathers like hair over the nostrils.
  ell('bristles', 'head', {
    at: [0, 0.0098, 0.035],
    radii: [0.0078, 0.004, 0.013],
    axis: [0, -0.2, 1],
    blend: 0.005,
  })
}

function lowerBill({ ell, cone }: Sculptor): void {
  ell('mandible', 'jaw', {
    at: [0, -0.0098, 0.038],
    radii: [0.0075, 0.0052, 0.028],
    axis: [0, 0.08, 1],
    blend: 0.004,
  })
  // Ends at z 0.0772, short of the upper bill's 0.0808, so the upper tip juts out by 0.0036.
  cone('mandible', 'jaw', {
    from: [0, -0.0082, 0.05],
    to: [0, -0.0006, 0.0772],
    radii: [0.0052, 0.0009],
    blend: 0.004,
  })
  ell('gonys', 'jaw', { at: [0, -0.0135, 0.02], radii: [0.0095, 0.0068, 0.02], blend: 0.006 })
}
