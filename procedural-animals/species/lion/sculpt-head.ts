/*
 * Models the skull, face, eye openings, lips and lower jaw. Most places are given in the head's
 * grid coordinates and turned into metres by a grid whose width depends on sex and age; each
 * exported function builds that grid from the same parameters, so their shapes line up. Radii and
 * blends are not converted by the frame, which is why radii pass through the grid's own function
 * or are multiplied by GRID_STEP. The skull has to come first, because the eyes, nostrils and
 * philtrum are carved out of what it laid down.
 */
import { eyeFrame, fromEye } from '../../core/rig/eye-frame.ts'
import { vAdd, vCross, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { EYE } from './eyes.ts'
import { GRID_STEP, HEAD_ORIGIN, headGrid, type HeadGrid } from './head.ts'
import { headWidth, type LionParams } from './variation.ts'

/** Places on the face are told on the head's grid. */
const onGrid = (tools: Sculptor, { point }: HeadGrid): Sculptor =>
  tools.within({ frame: { point, direction: (...direction) => direction } })

/**
 * Works from the braincase forward to the nose. With `juv` the cranium becomes higher and slightly
 * narrower, from 0.8 to 0.97 in half height and from 0.96 to 0.91 in half width.
 */
export function skull(tools: Sculptor, params: LionParams): void {
  const { juv } = params
  const grid = headGrid(headWidth(params))
  const { radii } = grid
  const face = onGrid(tools, grid)
  const { ell } = face
  ell('cranium', 'head', {
    at: [0, 0.1 + 0.07 * juv, -0.98],
    radii: radii(0.96 - 0.05 * juv, 0.8 + 0.17 * juv, 1),
    blend: 0.05,
  })
  // The forehead is a disc, thin along its axis, and `slope` tips that axis upward: about 36
  // degrees for an adult and 25 for a cub, whose forehead therefore stands steeper. Using the same
  // number negated in `up` keeps the two directions at right angles.
  const slope = 0.72 - 0.25 * juv
  ell('forehead', 'head', {
    at: [0, 0.42 + 0.06 * juv, -0.5],
    radii: radii(0.64, 0.62, 0.3 + 0.06 * juv),
    axis: [0, slope, 1],
    up: [0, 1, -slope],
    blend: 0.055,
  })
  bothSides(face, (left) => {
    left.ell('temporal', 'head', {
      at: [0.62 - 0.04 * juv, 0.36 - 0.08 * juv, -0.92],
      radii: radii(0.38, 0.42, 0.6),
      axis: [-0.3, 0, 1],
      blend: 0.05,
    })
  })
  ell('facemask', 'head', { at: [0, -0.12, -0.36], radii: radii(0.76, 0.5, 0.36), blend: 0.04 })
  bothSides(face, (left) => sideOfFace(left, grid, juv))
  muzzle(face, grid)
  // Takes the plain tools, not `face`: it turns grid places into metres itself, and the frame
  // would convert them a second time.
  noseBridge(tools, grid, juv)
}

/**
 * Receives tools that already carry the side and the grid's frame, so one set of numbers serves
 * both halves of the face. Axes are bare directions that the frame passes on unchanged.
 */
function sideOfFace({ ell }: Sculptor, { radii }: HeadGrid, juv: number): void {
  ell('brow', 'head', {
    at: [0.4, 0.28, -0.12 * juv],
    radii: radii(0.3, 0.12, 0.2),
    axis: [0.45, 0, 1],
    up: [0, 1, 0.3],
    blend: 0.026,
  })
  ell('zygomatic', 'head', {
    at: [0.92, -0.14, -0.66],
    radii: radii(0.22, 0.2, 0.6),
    axis: [-0.42, 0, 1],
    blend: 0.06,
  })
  ell('cheek', 'head', {
    at: [0.72, -0.72, -0.66],
    radii: radii(0.14, 0.5, 0.62),
    axis: [-0.3, -0.2, 1],
    blend: 0.035,
  })
  ell('lip', 'head', {
    at: [0.38, -1.22, 0.26],
    radii: radii(0.22, 0.24, 0.56),
    axis: [-0.35, -0.1, 1],
    blend: 0.03,
  })
  ell('mastoid', 'head', { at: [0.54, -0.98, -1.32], radii: radii(0.44, 0.5, 0.46), blend: 0.035 })
  ell('masseter', 'head', {
    at: [0.78, -0.72, -1.04],
    radii: radii(0.18, 0.54, 0.56),
    axis: [-0.25, 0, 1],
    blend: 0.045,
  })
  ell('jowl', 'head', { at: [0.56, -1.22, -0.78], radii: radii(0.26, 0.36, 0.54), blend: 0.03 })
  ell('padside', 'head', {
    at: [0.41, -0.76, 0.3],
    radii: radii(0.17, 0.4, 0.6),
    axis: [-0.22, -0.12, 1],
    blend: 0.05,
  })
  ell('infraorbital', 'head', {
    at: [0.5, -0.58, -0.12],
    radii: radii(0.18, 0.24, 0.22),
    axis: [0.35, -0.3, 1],
    blend: 0.04,
  })
  ell('whisker', 'head', {
    at: [0.28, -1.16, 0.58],
    radii: radii(0.3, 0.36, 0.48),
    axis: [0.15, -0.08, 1],
    blend: 0.025,
  })
}

/**
 * These lie on the midline and are added once. The first fills the gap between the two whisker
 * pads of sideOfFace and shares their tag. The whiskers' roots are found by stepping back until
 * they meet the head's shapes, so reshaping the muzzle moves the whiskers too.
 */
function muzzle({ ell }: Sculptor, { radii }: HeadGrid): void {
  ell('whisker', 'head', {
    at: [0, -1.08, 0.82],
    radii: radii(0.42, 0.26, 0.18),
    axis: [0, -0.1, 1],
    blend: 0.025,
  })
  ell('maxilla', 'head', {
    at: [0, -0.68, -0.25],
    radii: radii(0.5, 0.46, 1),
    axis: [0, -0.2, 1],
    blend: 0.025,
  })
  ell('muzzle', 'head', {
    at: [0, -0.82, 0.4],
    radii: radii(0.4, 0.38, 0.54),
    axis: [0, -0.15, 1],
    blend: 0.04,
  })
}

/** Long and straight, with the leather at its end. */
function noseBridge({ ell }: Sculptor, { point, radii }: HeadGrid, juv: number): void {
  const root = point(0, 0.24 - 0.08 * juv, 0.18)
  const tip = point(0, -0.68, 0.98)
  const axis = vNormalize(vSub(tip, root))
  // Crossing in this order gives a direction that points up and forward, square to the bridge;
  // swapped factors would point it down, and `below` would then raise the shapes.
  const up = vNormalize(vCross(axis, [1, 0, 0]))
  const below = (place: Vec3, steps: number) => vSub(place, vScale(up, steps * GRID_STEP))
  // Sunk by 0.24 steps, the same number as its half height, so that its crest lies on the line
  // from root to tip. The next piece does the same with 0.17.
  ell('nasal', 'head', {
    at: below(vLerp(root, tip, 0.55), 0.24),
    radii: radii(0.42, 0.24, 0.82),
    axis,
    up,
    blend: 0.026,
  })
  ell('nasal', 'head', {
    at: below(vLerp(root, tip, 0.86), 0.17),
    radii: radii(0.39, 0.17, 0.42),
    axis,
    up,
    blend: 0.03,
  })
  // Sunk by a little less than its half height, 0.105 against 0.115, so the leather stands
  // slightly proud of the bridge.
  ell('nose', 'head', {
    at: below(vAdd(tip, vScale(axis, 0.06 * GRID_STEP)), 0.105),
    radii: radii(0.39, 0.115, 0.17),
    axis,
    up,
    blend: 0.022,
  })
  ell('nose', 'head', { at: point(0, -1.03, 1.06), radii: radii(0.15, 0.12, 0.08), blend: 0.014 })
}

/** Half the angle at which the nostrils' slits stand to each other. */
const NOSTRIL_TILT = 0.4

export function eyesAndNose(tools: Sculptor, params: LionParams): void {
  // Built for the left eye only; bothSides carries the result over to the right.
  const eye = eyeFrame(EYE, HEAD_ORIGIN, 1)
  const grid = headGrid(headWidth(params))
  bothSides(tools, (left) => {
    const { orientedEll, sphere, lens } = left
    const face = onGrid(left, grid)
    orientedEll('orbit', 'head', {
      at: fromEye(eye, [-0.003, -0.001, 0.029]),
      along: eye.y,
      across: eye.x,
      radii: [0.025, 0.018, 0.012],
      blend: 0.012,
      carve: true,
    })
    // The order matters: the orbit is hollowed first, the lid then fills part of that hollow
    // around the eyeball's centre, and the socket cuts the opening through the lid. A lid added
    // last would close the eye.
    sphere('eyelid', 'head', { at: eye.c, radius: EYE.r + EYE.lid, blend: 0.008 })
    lens('eyesocket', 'head', {
      at: fromEye(eye, [0, EYE.off, 0]),
      frame: eye,
      radius: EYE.R,
      apart: EYE.d,
      reach: [-0.003, 0.036],
      blend: 0.0033,
      carve: true,
    })
    // The minus sign leans the top of the left slit toward the midline, and the right one mirrors
    // it.
    face.ell('nostril', 'head', {
      at: [0.22, -0.94, 1.08],
      radii: grid.radii(0.12, 0.045, 0.08),
      axis: [0.55, -0.2, 1],
      up: [-Math.sin(NOSTRIL_TILT), Math.cos(NOSTRIL_TILT), 0],
      blend: 0.005,
      carve: true,
    })
    // A part of its own with no blend, so the tooth does not melt into the lip. Its ends are on
    // the grid, but its radii are metres.
    face.within({ part: 'canine' }).cone('canine', 'head', {
      from: [0.27, -1.13, 0.645],
      to: [0.27, -1.45, 0.61],
      radii: [0.00874, 0.00253],
      blend: 0,
      thin: true,
    })
  })
}

export function lips(tools: Sculptor, params: LionParams): void {
  const grid = headGrid(headWidth(params))
  const face = onGrid(tools, grid)
  // Alone in their groups: only the lips' edges rise with the lips' bones.
  bothSides(face.within({ group: 'lipL' }), ({ ell }) => {
    ell('lipedge', 'lipL', {
      at: [0.43, -1.36, 0.28],
      radii: grid.radii(0.05, 0.045, 0.42),
      axis: [-0.26, 0, 1],
      blend: 0.004,
    })
  })
  // Made with `face` and not with the lips' tools, so this groove on the midline stays with the
  // head when the lips rise.
  face.ell('philtrum', 'head', {
    at: [0, -1.3, 1.1],
    radii: grid.radii(0.03, 0.16, 0.05),
    blend: 0.01,
    carve: true,
  })
}

export function jaw(tools: Sculptor, params: LionParams): void {
  const grid = headGrid(headWidth(params))
  const { radii } = grid
  // Every shape of the lower jaw goes through these tools, which keeps it in a group and part
  // apart from the skull, so that the mouth can open.
  const lower = onGrid(tools, grid).within({ group: 'jaw', part: 'jaw' })
  bothSides(lower, ({ cone }) => {
    cone('mandible', 'jaw', {
      from: [0.4, -1.14, -0.78],
      to: [0.165, -1.28, 0.55],
      radii: [0.18 * GRID_STEP, 0.125 * GRID_STEP],
      blend: 0.03,
    })
  })
  lower.ell('chin', 'jaw', { at: [0, -1.48, 0.47], radii: radii(0.2, 0.2, 0.19), blend: 0.06 })
  lower.ell('mandible', 'jaw', {
    at: [0, -1.46, -0.12],
    radii: radii(0.22, 0.15, 0.62),
    axis: [0, 0.12, 1],
    blend: 0.04,
  })
  // Carved before the tongue and the canines are added, since both reach into this space. The
  // hollow's floor is at -1.29 and the tongue spans -1.35 to -1.21, so it rests on the floor and
  // rises out of it.
  lower.ell('mouth', 'jaw', {
    at: [0, -1.13, -0.02],
    radii: radii(0.24, 0.16, 0.7),
    blend: 0.015,
    carve: true,
  })
  lower.ell('tongue', 'jaw', { at: [0, -1.28, 0.08], radii: radii(0.21, 0.07, 0.56), blend: 0.02 })
  bothSides(lower, ({ cone }) => {
    // Stands nearer the midline than the upper canine, 0.2 against 0.27, so the two pass each
    // other when the mouth is shut.
    cone('canine', 'jaw', {
      from: [0.2, -1.23, 0.64],
      to: [0.215, -0.99, 0.68],
      radii: [0.00828, 0.00253],
      blend: 0.003,
    })
  })
}
