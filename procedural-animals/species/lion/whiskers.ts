import { hexToLinear } from '../../core/coat-kit.ts'
import { mulberry32 } from '../../core/noise.ts'
import type { Side } from '../../core/rig/eye-frame.ts'
import { evalList } from '../../core/rig/sdf.ts'
import type { ExtraSurfaces, SurfaceContext } from '../../core/species.ts'
import { vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { whiskerSurfaces, type WhiskerCurve } from '../../kit/tubes.ts'
import { headGrid } from './head.ts'
import { headWidth, type LionParams } from './variation.ts'

/** A whisker, or a dark dot without one. */
export interface WhiskerRoot {
  side: Side
  row: number
  /** From the front of its row. */
  at: number
  /** Outward and up, on the head's grid. */
  outward: number
  up: number
  /** Metres: of the dot. */
  radius: number
}

/** Whiskers in each row, from the top one down. */
const ROWS = [4, 5, 6, 5]
const BARE_ROW = 3

export function whiskerRoots(coatSeed: number): WhiskerRoot[] {
  const random = mulberry32(517 + coatSeed)
  return ([1, -1] as const).flatMap((side) =>
    ROWS.flatMap((count, row) =>
      Array.from({ length: count }, (_, at) => {
        const outward = 0.12 + 0.022 * row + 0.058 * at + 0.012 * (random() - 0.5)
        const up = -0.98 - 0.086 * row - 0.1 * (outward - 0.13) + 0.012 * (random() - 0.5)
        return { side, row, at, outward, up, radius: 0.0019 + 0.0006 * random() }
      }),
    ),
  )
}

/** A side's roots that bear whiskers. */
export const whiskersOf = (coatSeed: number, side: Side): WhiskerRoot[] =>
  whiskerRoots(coatSeed).filter((root) => root.side === side && root.row !== BARE_ROW)

const SAG = vScale(vNormalize([0.1, -0.6, 0.3]), 0.14)

/** As on the left side. */
export const whiskerCurve = ({ row, at }: WhiskerRoot, root: Vec3, longer = 1): WhiskerCurve => ({
  root,
  along: vNormalize([0.86, -0.08 - 0.13 * row, 0.42 + 0.06 * at]),
  sag: SAG,
  length: (0.14 - 0.022 * row - 0.006 * Math.abs(at - 2)) * longer,
})

/** Where the skin is at a place of the muzzle, seen from ahead. As on the left side. */
export function muzzleSurface({ model, params }: Pick<SurfaceContext<LionParams>, 'model' | 'params'>) {
  const { point } = headGrid(headWidth(params))
  const skin = model
    .forPart('body')
    .filter(({ bone, carve, tag }) => bone === 'head' && !carve && tag !== 'mane')
  return ({ outward, up }: WhiskerRoot): Vec3 => {
    for (let step = 0; step < 300; step++) {
      const place = point(outward, up, 1.4 - 0.005 * step)
      if (evalList(skin, ...place) <= 0) return place
    }
    return point(outward, up, -0.1)
  }
}

const PALE = hexToLinear(0xece8e0)
const PALE_ON_WHITE = hexToLinear(0xf4f0e8)

export function surfaces(context: SurfaceContext<LionParams>): ExtraSurfaces | null {
  const { rig, params, Q } = context
  if (Q.shells <= 0) return null
  const rootOf = muzzleSurface(context)
  const colour = params.variant === 'white' ? PALE_ON_WHITE : PALE
  return whiskerSurfaces(rig, {
    segments: Q.res <= 1.35 ? 7 : 4,
    radii: [0.0004, 0.00007],
    gloss: 0.75,
    of: (side) =>
      whiskersOf(params.coatSeed, side).map((whisker) => ({
        curve: whiskerCurve(whisker, rootOf(whisker), params.juv ? 0.7 : 1),
        colour,
      })),
  })
}
