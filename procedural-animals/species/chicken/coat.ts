/*
 * Builds the whole coat: one painter for each part of the skin is made up front, and each point is
 * sent to the painter of its part. What comes back is then adjusted in one place for down, uneven
 * colour, the bird's size and feather markings.
 */
import { hexToLinear, MATERIAL } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { vScale } from '../../core/vec.ts'
import type { CoatContext, CoatResult } from '../../core/species.ts'
import { birdCoat, type BirdSkin } from '../../kit/bird-coat.ts'
import { headPainter, paintLowerBill } from './coat-head.ts'
import { legPainter, paintThigh, wingPainter } from './coat-limbs.ts'
import { trunkPainter } from './coat-trunk.ts'
import type { Covering, Painter } from './covering.ts'
import { markCode, markOn, palette, type Palette } from './palette.ts'
import type { ChickenParams } from './variation.ts'

export function coat(context: CoatContext<ChickenParams>): CoatResult {
  const { params } = context
  const { form, size = 1, seed = 0 } = params
  const colours = palette(params)
  const onLeg = legPainter(context, colours)
  const painters: Readonly<Record<BirdSkin['part'], Painter>> = {
    bill: paintLowerBill(context, colours),
    head: headPainter(context, colours),
    foot: onLeg.foot,
    // The scaly part of a leg can reach up onto the thigh, so the leg painter is asked first.
    thigh: (skin) => (onLeg.isScaly(skin) ? onLeg.foot(skin) : paintThigh(colours, form.chick)),
    wing: wingPainter(context, colours),
    trunk: trunkPainter(context, colours),
  }
  return birdCoat(context, (skin) => {
    const covering = painters[skin.part](skin)
    // Only feathers turn to down; a chick's trunk already comes as fur. The unevenness below still
    // goes by the material as painted.
    const down = form.chick && covering.material === MATERIAL.FEATHER
    const [x, y, z] = vScale(skin.point, 30)
    // The seed shifts the noise, so birds differ in their patches. On feathers a noise of 0.8
    // gives 0.3 × 0.22, about 7% brighter.
    const uneven = (fbmNoise3(x + seed, y, z, 3) - 0.5) * (UNEVENNESS[covering.material] ?? 0.1)
    const [r, g, b] = covering.colour
    return {
      ...covering,
      ...(down && { material: MATERIAL.FUR, fur: Math.max(covering.fur, 0.009) }),
      colour: [r * (1 + uneven), g * (1 + uneven), b * (1 + 0.8 * uneven)],
      size: covering.size * size,
      marking: form.chick ? undefined : marking(covering, colours, params),
    }
  })
}

/**
 * Materials not listed here vary by 0.1.
 */
const UNEVENNESS: Readonly<Record<number, number>> = { [MATERIAL.FEATHER]: 0.22, [MATERIAL.SKIN]: 0.12 }

/** A red cock's long feathers have a dark shaft. */
const DARK_SHAFT = hexToLinear(0x3a1a0a)

function marking({ area, material }: Covering, { marks, male }: Palette, { breed }: ChickenParams) {
  if (material !== MATERIAL.FEATHER) return undefined
  // This comes before the palette's marks, so on these two areas the shaft replaces whatever they
  // hold.
  if (breed === 'red' && male && (area === 'hackle' || area === 'saddle')) {
    return { code: markCode('shaft', 0.35), colour: DARK_SHAFT }
  }
  // An area without a mark passes its empty value on; fluff shows its mark at half strength.
  const mark = markOn(marks, area)
  return (
    mark && {
      code: markCode(mark.kind, mark.strength * (area === 'fluff' ? 0.5 : 1)),
      colour: mark.colour,
    }
  )
}
