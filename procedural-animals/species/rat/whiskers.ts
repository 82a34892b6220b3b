/*
 * Sets out one side's whiskers as a fixed table of curves, five rows with 22 whiskers in all, and
 * turns them into surfaces for one rat. The table is shared by all rats; root position, length and
 * colour are settled per rat when the surfaces are built. Lengths and colours come from dice
 * seeded with `coatSeed`, so they depend on the order of the draws.
 */
import { hexToLinear, projectToSurface } from '../../core/coat-kit.ts'
import type { ExtraSurfaces, SurfaceContext } from '../../core/species.ts'
import { vNormalize, vScale } from '../../core/vec.ts'
import { whiskerSurfaces, type WhiskerCurve } from '../../kit/tubes.ts'
import { HEAD } from './head.ts'
import { isPale, type RatParams } from './variation.ts'

/** From the top one down: height in the head's numbers, metres, how far they point down, and how many. */
const ROWS = [
  { y: -0.0092, length: 0.046, down: -0.06, count: 4 },
  { y: -0.0112, length: 0.055, down: 0, count: 5 },
  { y: -0.0132, length: 0.056, down: 0.06, count: 5 },
  { y: -0.0152, length: 0.05, down: 0.13, count: 4 },
  { y: -0.017, length: 0.038, down: 0.2, count: 4 },
]

const SAG = vScale(vNormalize([0.25, -0.35, -0.9]), 0.14)

/** The left side's whiskers, with their roots in the head's numbers. */
export const WHISKERS: readonly (WhiskerCurve & { column: number })[] = ROWS.flatMap(
  ({ y, length, down, count }, row) =>
    Array.from({ length: count }, (_, column) => ({
      column,
      root: [
        0.0068 - 0.0007 * column - 0.0005 * Math.abs(row - 2),
        y,
        0.0105 + 0.0024 * column + 0.0006 * row,
      ],
      along: vNormalize([0.8, -0.7 * down, 0.55 - 0.15 + 0.16 * column]),
      sag: SAG,
      length: length * (1 - 0.17 * column),
    })),
)

const DARK = hexToLinear(0x2a2420)
const PALE = hexToLinear(0xe6e0d6)

export function surfaces({ rig, params, Q, model }: SurfaceContext<RatParams>): ExtraSurfaces | null {
  if (Q.shells <= 0) return null
  const skin = model
    .forPart('body')
    .filter(({ bone, carve }) => !carve && (bone === 'head' || bone === 'snout'))
  // The dice are made outside `of`, so a second call of `of` goes on with the sequence instead of
  // repeating it.
  const random = whiskerDice(params.coatSeed)
  return whiskerSurfaces(rig, {
    segments: Q.res <= 1.35 ? 6 : 4,
    radii: [0.00012, 0.00002],
    gloss: 0.7,
    // Each whisker draws once for its length (a factor from 0.92 to just under 1.08), then again
    // for its colour, but a pale rat skips the second draw. Swapping the two would change every
    // rat.
    of: () =>
      WHISKERS.map(({ root, along, sag, length, column }) => ({
        curve: {
          root: projectToSurface(skin, HEAD.point(...root)),
          along,
          sag,
          length: length * params.whisker * (0.92 + 0.16 * random()),
        },
        colour: !isPale(params) && random() < (column < 2 ? 0.7 : 0.45) ? DARK : PALE,
      })),
  })
}

function whiskerDice(seed: number): () => number {
  // Seed 0 becomes 1, so these two seeds give the same whiskers.
  let state = seed >>> 0 || 1
  return () => {
    state = (Math.imul(state ^ (state >>> 15), 739982445) + 2654435769) >>> 0
    return state / 2 ** 32
  }
}
