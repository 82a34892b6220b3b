/*
 * Paints the whole eagle. The palette and the painters are prepared once, and birdCoat then gets a
 * function that picks a painter by the skin's part, lets the hood alter its covering, and finally
 * adds mottling and blotches. That order matters, because the hood changes both the colour and the
 * blotch strength that the last step reads.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { clamp } from '../../core/scalar.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { vScale, type Rgb, type Vec3 } from '../../core/vec.ts'
import { birdCoat, type BirdSkin, type Plumage } from '../../kit/bird-coat.ts'
import { mottled } from '../../kit/paint.ts'
import { headPainter, lowerBillPainter } from './coat-head.ts'
import { legPainter, wingPainter } from './coat-limbs.ts'
import { hoodPainter } from './coat-hood.ts'
import { trunkPainter } from './coat-trunk.ts'
import type { Covering, Painter } from './covering.ts'
import { BLOTCH, palette } from './palette.ts'
import type { EagleParams } from './variation.ts'

const FEATHERS_VARY: Rgb = [0.3, 0.3, 0.27]
const SKIN_VARIES: Rgb = [0.08, 0.08, 0.072]

export function coat(context: CoatContext<EagleParams>): CoatResult {
  const { params } = context
  const colours = palette(params)
  // Moves the ragged edges of what is white from bird to bird.
  const offset = 0.37 * (params.seed || 1)
  // Shared by foot and thigh, so its distance functions are prepared once and the border between
  // the two follows the same rules.
  const paintLeg = legPainter(context, colours)
  const painters: Readonly<Record<BirdSkin['part'], Painter>> = {
    bill: lowerBillPainter(colours),
    head: headPainter(context, colours),
    foot: paintLeg,
    thigh: paintLeg,
    wing: wingPainter(context, colours),
    trunk: trunkPainter(context, colours, offset),
  }
  const paintHood = hoodPainter(context, colours, offset)
  return birdCoat(context, (skin) => {
    const covering = painters[skin.part](skin)
    paintHood(skin, covering)
    const feathered = covering.material === MATERIAL.FEATHER
    // The spread comes first so that the mottled colour and the shimmer replace the covering's
    // own.
    return {
      ...covering,
      colour: mottled(covering.colour, skin.point, 18, feathered ? FEATHERS_VARY : SKIN_VARIES),
      shimmer: 0.03,
      blotch:
        colours.plumage === 'youngBald' ? blotch(skin.point, covering, params.mottle, offset) : undefined,
    }
  })
}

function blotch(
  point: Vec3,
  { material, blotched }: Covering,
  mottle: number,
  offset: number,
): Plumage['blotch'] {
  if (material !== MATERIAL.FEATHER || blotched <= 0) return undefined
  const [x, y, z] = vScale(point, 48)
  // More mottling lowers the noise needed for a blotch. With mottle and blotched both 1 the
  // threshold is 0.48, so noise of 0.6 gives an edge of −0.12 and a distance of −0.0048, negative
  // within the blotch. Where blotched is smaller, blotches become both rarer and fainter.
  const edge = 0.68 - 0.2 * mottle * blotched - fbmNoise3(x + 3 * offset, y, z, 4)
  return { distance: clamp(0.04 * edge, -0.02, 0.02), colour: BLOTCH, opacity: 0.6 * blotched }
}
