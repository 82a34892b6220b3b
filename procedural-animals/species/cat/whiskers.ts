/*
 * Lays out twelve whiskers for the left side as four rows of three, and turns them into surfaces
 * for a particular cat. The layout is fixed when the module loads; `surfaces` then fits roots,
 * length and colour to the model and its parameters.
 */
import { hexToLinear, projectToSurface } from '../../core/coat-kit.ts'
import type { ExtraSurfaces, SurfaceContext } from '../../core/species.ts'
import { vNormalize, vScale } from '../../core/vec.ts'
import { whiskerSurfaces, type WhiskerCurve } from '../../kit/tubes.ts'
import { HEAD, skullOf } from './head.ts'
import type { CatParams } from './variation.ts'

/** From the top one down: height in millimetres on the head, metres, and how far they point down. */
const ROWS = [
  { y: -21.5, length: 0.074, down: 0.05 },
  { y: -24.5, length: 0.068, down: 0.12 },
  { y: -27.5, length: 0.06, down: 0.2 },
  { y: -30.5, length: 0.048, down: 0.28 },
]
const COLUMNS = [0, 1, 2]

/**
 * Normalised before scaling, so the sag is 0.16 long whatever the direction's numbers are.
 */
const SAG = vScale(vNormalize([0.1, -0.55, 0.35]), 0.16)

/** The left side's, with their roots on the head. */
export const WHISKERS: readonly WhiskerCurve[] = ROWS.flatMap(({ y, length, down }, row) =>
  COLUMNS.map((column) => ({
    root: HEAD.point(12.5 - 1.2 * column + 0.6 * row, y, 26.5 + 4.2 * column + 0.6 * row),
    along: vNormalize([0.86, -0.6 * down, 0.42 - 0.05 + 0.13 * column]),
    sag: SAG,
    length: length * (0.92 + 0.06 * column),
  })),
)

const DARK = hexToLinear(0x242020)
const PALE = hexToLinear(0xe8e4dc)

export function surfaces({ rig, params, Q, model }: SurfaceContext<CatParams>): ExtraSurfaces | null {
  // At quality levels without fur shells the cat gets no whiskers either.
  if (Q.shells <= 0) return null
  const skull = skullOf(model)
  const colour = params.variant === 'black' ? DARK : PALE
  // Roots are moved onto the sculpted skull, since the layout's points need not lie exactly on its
  // surface.
  const whiskers = WHISKERS.map((curve) => ({
    curve: {
      ...curve,
      root: projectToSurface(skull, curve.root),
      length: curve.length * (params.whisker ?? 1),
    },
    colour,
  }))
  return whiskerSurfaces(rig, {
    segments: Q.res <= 1.35 ? 7 : 4,
    radii: [0.00017, 0.00003],
    gloss: 0.75,
    of: () => whiskers,
  })
}
