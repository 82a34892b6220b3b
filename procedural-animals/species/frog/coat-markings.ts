import { mixColor, nearestSpot, placeSpots, type SpotSet } from '../../core/coat-kit.ts'
import type { Random } from '../../core/noise.ts'
import { dist } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vNormalize } from '../../core/vec.ts'
import { cover } from '../../kit/paint.ts'
import { noiseAt } from './coat-body.ts'
import { lay, type FrogPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { FrogParams } from './variation.ts'

/** Dark spots on back, flanks and head, most of them drawn out along the body. */
export function scatterSpots(
  { pos, nrm, nV, params }: CoatContext<FrogParams>,
  places: readonly Place[],
  random: Random,
): SpotSet {
  const common = params.variant === 'common-frog'
  const set = placeSpots({
    pos,
    nrm,
    nV,
    R: random,
    radius: (vertex) => (random() < params.mottle ? spotRadius(places[vertex], params) : 0),
    spacing: common ? 1.35 : 1.5,
    gap: 0.002,
    cell: 0.012,
  })
  for (const spot of set.spots) {
    spot.el = 1 + 0.8 * random()
    spot.c = vNormalize([random() - 0.5, 0.3 * (random() - 0.5), 1])
  }
  return set
}

function spotRadius({ zone, up, limb, onHead }: Place, { variant, mottleSize }: FrogParams): number {
  if (!['body', 'head', 'eye'].includes(zone) || limb > 0.3 || up < -0.25) return 0
  const common = variant === 'common-frog'
  const onBody = (common ? 0.0034 : 0.0028) * (0.7 + 0.5 * smoothstep(-0.2, 0.6, up)) * mottleSize
  if (zone === 'body') return onBody
  return onBody * (common ? 0.55 : 0.6) * (zone === 'head' && onHead[2] > 0.02 ? 0.6 : 1)
}

export function mottle(
  paint: FrogPaint,
  { point, normal, zone, limb }: Place,
  spots: SpotSet,
  colours: Palette,
  { variant }: FrogParams,
): void {
  if (zone === 'jaw' || zone === 'throat' || limb >= 0.6) return
  const [toSpot] = nearestSpot(spots, point, normal)
  const onTrunk = zone === 'body' || zone === 'limb'
  const colour = onTrunk ? colours.mottle : mixColor(colours.mottle, colours.head, 0.25)
  const ragged = 0.0022 * (noiseAt(point, 420, 3) - 0.5)
  lay(paint, toSpot + ragged, colour, variant === 'common-frog' ? 0.85 : 0.6)
}

/** What only a common frog has: a dark mask behind each eye, pale folds and a speckled belly. */
export function commonFrogPainter({ model }: CoatContext<FrogParams>, colours: Palette): Painter {
  const folds = model.prims.filter(({ tag }) => tag === 'dlfold')
  return (paint, place) => {
    const { point, zone, belly } = place
    if (zone === 'head' || zone === 'eye' || zone === 'body') {
      lay(paint, toMask(place), colours.mask, 0.95)
    }
    const toFold = Math.min(...folds.map((fold) => dist(fold, ...point)))
    if (toFold < 0.002) cover(paint, colours.fold, 0.7 * smoothstep(0.002, 0, toFold))
    if (zone === 'body' && belly > 0.3) {
      cover(paint, colours.speckle, 0.6 * belly * smoothstep(0.58, 0.68, noiseAt(point, 700, 2)))
    }
  }
}

/** Metres to the edge of the mask, which runs from the eye to the shoulder. */
function toMask({ onHead: [x, y, z], normal, side }: Place): number {
  const along = (z + 0.004) / -0.042
  if (Math.abs(x) <= 0.012 || along <= -0.1 || along >= 1.15) return Infinity
  const at = clamp(along, 0, 1)
  const middle = lerp(-0.002, -0.014, at)
  const halfHeight = 0.0065 + 0.003 * Math.sin(Math.PI * at)
  const outward = vDot(normal, [side, 0.1, 0])
  return Math.max(
    Math.abs(y - middle) - halfHeight,
    -0.02 * along,
    0.02 * (along - 1),
    0.01 * (0.2 - outward),
  )
}
