import { mulberry32 } from '../../core/noise.ts'
import type { Primitive, SdfModel } from '../../core/rig/sdf.ts'
import { clamp } from '../../core/scalar.ts'
import { vAdd, vCross, vLength, vLerp, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { Sculptor } from '../../kit/sculptor.ts'
import { HEAD } from './head.ts'
import { ABOVE_NECK, alongCrest } from './neck-line.ts'
import { wayToSurface } from './surface-search.ts'
import { isFoal, type HorseParams } from './variation.ts'

/** Where one of `count` pieces of the mane grows, as a share of the crest. */
const placeOf = (piece: number, count: number) => 0.03 + (0.94 * (piece + 0.5)) / count
const boneAt = (share: number) => (share < 0.45 ? 'neck1' : 'neck2')

/** How far hair stands above the neck's own line. */
const bulge = (share: number, crest: number): Vec3 =>
  vScale(ABOVE_NECK, 0.028 * crest * Math.sin(Math.PI * Math.min(1, 1.15 * share)))

const CREST_PIECES = 22

/** A ridge of hair from the withers to the ears; a foal's is an upright brush. */
export function maneCrest({ ell }: Sculptor, params: HorseParams): void {
  const { crest } = params
  const height = isFoal(params) ? 0.045 : 0.028
  for (let piece = 0; piece < CREST_PIECES; piece++) {
    const share = placeOf(piece, CREST_PIECES)
    const risen = bulge(share, crest)
    const root = vAdd(alongCrest(share), risen)
    const next = vAdd(alongCrest(Math.min(1, share + 0.04)), risen)
    const full = 1 - 0.6 * clamp((share - 0.82) / 0.15, 0, 1)
    ell('manecrest', boneAt(share), {
      at: vSub(root, vScale(ABOVE_NECK, 0.01 + 0.008 * (1 - full))),
      radii: [(0.03 + 0.03 * crest) * (0.6 + 0.4 * full), height * full, 0.06],
      axis: vSub(next, root),
      up: ABOVE_NECK,
      blend: 0.04,
    })
  }
}

const STRANDS = 16
const STRAND_THICKNESS = 0.0085
/** Down the side of the neck and a little back. */
const HANGING = vNormalize(vAdd(vScale(ABOVE_NECK, -1), [0, 0, -0.15]))

/** They lie on one side of the neck, whose shapes are `neckSide`. */
export function maneStrands(
  tools: Sculptor,
  neckSide: readonly Primitive[],
  { crest, maneLen, maneSide, coatSeed }: HorseParams,
): void {
  const { ell } = tools.onSide(maneSide)
  const random = mulberry32(9173 + coatSeed)
  // Told as for the left side.
  const onSkin = ([, y, z]: Vec3): Vec3 => [
    wayToSurface(neckSide, 0.45, (aside) => [maneSide * aside, y, z]),
    y,
    z,
  ]
  for (let strand = 0; strand < STRANDS; strand++) {
    const share = placeOf(strand, STRANDS)
    const root = vAdd(alongCrest(share), bulge(share, crest))
    const width = vLength(vSub(alongCrest(placeOf(strand + 1, STRANDS)), alongCrest(share)))
    const crestLine = vSub(alongCrest(Math.min(1, share + 0.02)), alongCrest(Math.max(0, share - 0.02)))
    const length =
      maneLen * (0.75 + 0.5 * random()) * (0.65 + 0.35 * Math.sin(Math.PI * Math.min(1, 1.25 * share)))
    const hangs = [0.02, 0.02 + 0.5 * (length - 0.02), length].map((below) =>
      onSkin(vAdd(root, vScale(HANGING, below))),
    )
    for (const [from, to] of [hangs.slice(0, 2), hangs.slice(1)]) {
      const way = vSub(to, from)
      const across = vNormalize(vCross(way, crestLine))
      const outward = across[0] < 0 ? vScale(across, -1) : across
      ell('mane', boneAt(share), {
        at: vAdd(vLerp(from, to, 0.5), vScale(outward, 0.35 * STRAND_THICKNESS)),
        radii: [0.85 * width, STRAND_THICKNESS, 0.58 * vLength(way) + 0.01],
        axis: way,
        up: outward,
        blend: 0.022,
        // Coarse meshes would pit the neck between thinner ones.
        thin: true,
      })
    }
  }
}

const FORELOCK_PIECES = 7
const FORELOCK_STEP = 0.165 / 20

/** Lies on the forehead, from between the ears forward. */
export function forelock(tools: Sculptor, model: SdfModel, coatSeed: number): void {
  const skull = model.prims.filter(({ bone, part }) => bone === 'head' && part !== 'jaw')
  const topOfHead = (ahead: number) => wayToSurface(skull, 0.2, (up) => HEAD.point(0, up, ahead))
  const { ell } = tools.within({ frame: HEAD })
  for (let piece = 0; piece < FORELOCK_PIECES; piece++) {
    const share = piece / (FORELOCK_PIECES - 1)
    const ahead = -0.2 + 0.165 * share
    const top = topOfHead(ahead)
    const rise = topOfHead(ahead + FORELOCK_STEP) - top
    const thick = 0.0085 - 0.0035 * share
    ell('forelock', 'head', {
      at: [0.006 * Math.sin(3.1 * share + coatSeed), top - 0.15 * thick, ahead],
      radii: [0.03 - 0.014 * share, thick, 0.034],
      axis: [0, rise, FORELOCK_STEP],
      up: [0, FORELOCK_STEP, -rise],
      blend: 0.012,
    })
  }
}
