/*
 * Decides what covers the head and the lower bill at a given point of the skin: horn, soft skin,
 * bristles or feathers. The builders run once per bird and prepare distance functions from the
 * model's tagged shapes, so the tags must match those the sculptor gave. The painters they return
 * then run per point, comparing distances in model space and positions relative to HEAD_ORIGIN.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { evalList } from '../../core/rig/sdf.ts'
import type { CoatContext } from '../../core/species.ts'
import { vNormalize, vSub, type Vec3 } from '../../core/vec.ts'
import { bare, distanceToShapes, type Plumage } from '../../kit/bird-coat.ts'
import type { Painter } from './coat.ts'
import type { Palette } from './palette.ts'
import { HEAD_ORIGIN } from './skeleton.ts'
import type { CrowParams } from './variation.ts'

const FORWARD: Vec3 = [0, 0, 1]

/** A young crow's is soft skin. */
const gape = ({ gape: colour, hasSoftGape }: Palette) =>
  bare(hasSoftGape ? MATERIAL.DARK_SKIN : MATERIAL.KERATIN, colour, 0.2)

export function lowerBillPainter({ model }: CoatContext<CrowParams>, colours: Palette): Painter {
  const toUpperBill = distanceToShapes(model, 'bill')
  return ({ point }) => {
    // The corner of the mouth is where the lower bill nearly touches the upper one, less than 0.06
    // ahead of HEAD_ORIGIN. Closer to the tip, touching leaves it horn.
    const isCorner = toUpperBill(point) < 0.0006 && point[2] - HEAD_ORIGIN[2] < 0.06
    const horn = bare(MATERIAL.KERATIN, colours.bill, 0.5)
    return { ...(isCorner ? gape(colours) : horn), lay: FORWARD }
  }
}

export function headPainter({ model }: CoatContext<CrowParams>, colours: Palette): Painter {
  // As one: where its shapes melt together, the surface lies well outside each of them. So it does over the bristles.
  const bill = model.prims.filter(({ tag }) => tag === 'bill')
  const toBristles = distanceToShapes(model, 'bristles')
  const toLowerBill = distanceToShapes(model, 'mandible', 'gonys')
  const toSocket = distanceToShapes(model, 'eyesocket')

  const cover = (point: Vec3, [x, , z]: Vec3): Plumage => {
    const feathers: Plumage = {
      material: MATERIAL.FEATHER,
      colour: colours.head,
      fur: 0.0022,
      size: 0.006,
      gloss: 0.45,
      shimmer: 0.35 * colours.shimmer,
      mark: 1,
      lay: vNormalize(Math.abs(x) > 0.006 ? [8 * x, -0.3, -1] : [0, -0.25, -1]),
    }
    // The first match wins, so the order matters: a point on the horn stays horn even where the
    // bristles are within 0.0024 of it.
    if (z > 0.028 && evalList(bill, ...point) < 0.0004) {
      return { ...bare(MATERIAL.KERATIN, colours.bill, 0.55), lay: FORWARD }
    }
    if (z > 0.02 && toBristles(point) < 0.0024) {
      return { ...feathers, material: MATERIAL.FUR, fur: 0.0035, lay: vNormalize([2 * x, -0.05, 1]) }
    }
    if (z > 0.02 && toLowerBill(point) < 0.001) return { ...feathers, ...gape(colours) }
    return feathers
  }

  return ({ point }) => {
    const place = vSub(point, HEAD_ORIGIN)
    const covering = cover(point, place)
    const toEye = Math.abs(toSocket(point))
    // cover returns a new object per call, so these writes stay with this point. At 0.0005 from
    // the socket it becomes bare ring skin; at 0.002 it keeps its covering, cut to 0.0008.
    if (toEye < 0.0009) {
      covering.material = MATERIAL.DARK_SKIN
      covering.colour = colours.ring
      covering.fur = 0
    } else if (toEye < 0.0025) {
      covering.fur = Math.min(covering.fur, 0.0008)
      covering.size = 0.003
    }
    if (place[2] > 0.018) covering.size = 0.0035
    return covering
  }
}
