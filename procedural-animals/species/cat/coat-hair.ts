/*
 * Puts together the full hair paint of a place. Painters for the zones and one pattern layer are
 * prepared once for a cat; the function returned then lets blendZones ask for a zone's paint and
 * join the results with mixPaint.
 */
import type { CoatContext } from '../../core/species.ts'
import type { Zone } from '../../kit/anatomy.ts'
import { bodyPainter, earPainter, growFur, tailPainter, type Painter } from './coat-body.ts'
import { headPainter } from './coat-head.ts'
import type { CoatNoise } from './coat-noise.ts'
import { mixPaint, type CatPaint } from './coat-paint.ts'
import { blendZones, type Place } from './coat-places.ts'
import { stripeLayer } from './coat-stripes.ts'
import { calicoLayer, paintLocket, tuxedoLayer } from './coat-white.ts'
import type { Palette } from './palette.ts'
import type { CatParams } from './variation.ts'

/** Paints hair and its patterns. `white` is the place's share of white. */
export function hairPainter(
  context: CoatContext<CatParams>,
  colours: Palette,
  noise: CoatNoise,
): (place: Place, white: number) => CatPaint {
  const { model, params, rig } = context
  const painters: Record<Zone, Painter> = {
    trunk: bodyPainter(colours, 'trunk'),
    neck: bodyPainter(colours, 'neck'),
    tail: tailPainter(colours),
    ear: earPainter(rig.J, colours, params),
    head: headPainter(model, colours, params, 'head'),
    jaw: headPainter(model, colours, params, 'jaw'),
  }
  const paintPattern = patternLayer(context, colours, noise)
  return (place, white) =>
    blendZones(
      place,
      (zone) => {
        // The order counts: the pattern works on the base paint, and growFur comes last because it
        // reads the hair length that the painter chose.
        const paint = painters[zone](place)
        paintPattern(paint, place, zone, white)
        growFur(paint, place, zone, params)
        return paint
      },
      mixPaint,
    )
}

type PatternLayer = (paint: CatPaint, place: Place, zone: Zone, white: number) => void

function patternLayer(context: CoatContext<CatParams>, colours: Palette, noise: CoatNoise): PatternLayer {
  const { params } = context
  // Tuxedo and calico return here, so they get neither stripes nor a locket. Any other variant
  // falls through to the stripe layer.
  if (params.variant === 'tuxedo') {
    const paintWhite = tuxedoLayer(colours)
    return (paint, _place, _zone, white) => paintWhite(paint, white)
  }
  if (params.variant === 'calico') {
    const paintPatches = calicoLayer(colours, noise, params)
    return (paint, place, _zone, white) => paintPatches(paint, place, white)
  }
  const paintStripes = stripeLayer(context, noise)
  return (paint, place, zone) => {
    // Only the trunk and neck can carry the locket, and it is painted before the stripes, which
    // therefore work on a paint that already has it.
    if (params.locket && (zone === 'trunk' || zone === 'neck')) {
      paintLocket(paint, place, params, noise, colours)
    }
    paintStripes(paint, place, zone)
  }
}
