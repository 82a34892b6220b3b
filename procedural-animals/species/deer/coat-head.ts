/*
 * Paints one place on the head or jaw: a base colour blended by where the place lies in the head's
 * own x, up and ahead, then six layers that change the same paint in turn. The eye, gland, nostril
 * and lip layers look up their sculpted shapes once, when the painter is built, and then measure
 * distances to them for each place. Their order matters, since later layers overwrite earlier
 * ones: bare skin wipes out hair and white, and the lips keep whatever colour they find.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { bare, hair, type DeerPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import { isFawn, type DeerParams } from './variation.ts'

type Layer = (paint: DeerPaint, place: Place) => void

export function headPainter(context: CoatContext<DeerParams>, colours: Palette): Painter {
  const { params } = context
  const { head, face, forehead, body } = colours
  const cap = params.sex === 'male' && !isFawn(params) ? 0.9 : 0.55
  const layers = [
    noseLayer(colours),
    chinLayer(colours),
    eyeLayer(context),
    glandLayer(context, colours),
    nostrilLayer(context, colours),
    lipLayer(context),
  ]
  return (place, white) => {
    const [x, up, ahead] = place.onHead
    // Full at 0.035 up and 0 ahead, half gone at 0.045 ahead. With a `cap` of 0.9 the forehead
    // colour then takes 45%.
    const onForehead =
      smoothstep(0.015, 0.035, up) * smoothstep(0.09, 0, ahead) * smoothstep(-0.1, -0.04, ahead)
    const onBridge =
      smoothstep(0.012, 0.024, up) *
      smoothstep(0.02, 0.1, ahead) *
      smoothstep(0.17, 0.12, ahead) *
      smoothstep(0.02, 0, Math.abs(x))
    const paint = hair(mixColor(head, face, 0.6 * smoothstep(-0.02, 0.1, ahead)), 0.0045, white)
    paint.colour = mixColor(paint.colour, forehead, cap * onForehead)
    paint.colour = mixColor(paint.colour, forehead, 0.35 * onBridge)
    // Comes after the forehead and face, so that from 0.11 behind the origin only the body colour
    // is left.
    paint.colour = mixColor(paint.colour, body, smoothstep(-0.07, -0.11, ahead))
    for (const layer of layers) layer(paint, place)
    if (ahead > 0.13) paint.fur = Math.min(paint.fur, 0.003)
    return paint
  }
}

/** The bare pad, with a dark rim behind it. */
const noseLayer =
  ({ nose, band }: Palette): Layer =>
  (paint, { onHead: [, up, ahead], tag }) => {
    const above = ahead > 0.168 && up > -0.03 && tag !== 'upperlip'
    if (!above && !(tag === 'nose' && ahead > 0.16)) return
    // Zero up to 0.168 ahead and above a half from 0.172, where the skin turns bare. In between,
    // `2 * pad` lets the rim darken right up to the pad: at 0.17 it is about 0.31.
    const pad = smoothstep(0.168, 0.176, ahead)
    if (pad > 0.5) {
      bare(paint, nose, MATERIAL.NOSE)
      paint.gloss = 0.8
    } else paint.colour = mixColor(paint.colour, band, 2 * pad)
  }

/** A dark spot on each side. */
const chinLayer =
  ({ band }: Palette): Layer =>
  (paint, { zone, onHead: [x, up, ahead] }) => {
    if (zone !== 'jaw' && up >= -0.035) return
    const aside = Math.abs(x)
    const away = Math.hypot((aside - 0.014) / 0.01, (ahead - 0.145) / 0.014)
    // The ellipse would reach to 4 mm from the middle; this keeps a strip of 6 mm on each side of
    // it unspotted.
    if (away >= 1 || aside <= 0.006) return
    paint.colour = mixColor(paint.colour, band, smoothstep(1, 0.6, away))
    // The jaw counts as white, which would cover the spot. A positive distance puts it outside.
    paint.white = Math.max(paint.white, 0.004)
  }

function eyeLayer({ model }: CoatContext): Layer {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  return (paint, { point }) => {
    for (const socket of sockets) {
      // Counts from the socket's surface to either side, so that the ring lies both within and
      // around it.
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim >= 0.0035) continue
      paint.mark = Math.min(paint.mark, toRim - 0.002)
      if (toRim < 0.0014) {
        paint.material = MATERIAL.DARK_SKIN
        paint.fur = 0
        paint.white = Math.max(paint.white, 0.003)
      } else paint.fur = Math.min(paint.fur, 0.0015)
    }
  }
}

/** Before the eyes. */
function glandLayer({ model }: CoatContext, { preorbital }: Palette): Layer {
  const glands = model.prims.filter(({ tag }) => tag === 'preorbital')
  return (paint, { point }) => {
    for (const gland of glands) {
      // Signed, unlike at the eyes: the whole hollow is below zero and gets painted, not just its
      // rim.
      const toGland = dist(gland, ...point)
      if (toGland >= 0.003) continue
      paint.colour = preorbital
      paint.fur = 0.001
      paint.mark = Math.min(paint.mark, toGland - 0.002)
      paint.white = Math.max(paint.white, 0.003)
    }
  }
}

function nostrilLayer({ model }: CoatContext, { nose }: Palette): Layer {
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  return (paint, { point }) => {
    for (const nostril of nostrils) {
      const toRim = dist(nostril, ...point)
      if (toRim >= 0.0025) continue
      bare(paint, nose, MATERIAL.NOSE)
      paint.mark = Math.min(paint.mark, toRim - 0.0015)
    }
  }
}

function lipLayer({ model }: CoatContext): Layer {
  const jaw = model.forPart('jaw')
  const skull = model.forPart('body').filter(({ bone, carve }) => bone === 'head' && !carve)
  return (paint, { point, zone, onHead: [, , ahead] }) => {
    const ofJaw = zone === 'jaw'
    if (!ofJaw && ahead <= 0.1) return
    // Each lip is measured against the opposite one, so the mouth's line follows the shapes
    // wherever they meet.
    const toOtherLip = evalList(ofJaw ? skull : jaw, ...point)
    if (toOtherLip < (ofJaw ? 0 : 0.0012)) bare(paint, paint.colour, MATERIAL.MOUTH)
    else if (toOtherLip < (ofJaw ? 0.003 : 0.0035)) {
      // A place on the jaw 1 mm from the skull keeps its short hair and gets a mark of −0.0015.
      paint.mark = Math.min(paint.mark, toOtherLip - (ofJaw ? 0.0025 : 0.0028))
      paint.fur = Math.min(paint.fur, 0.0015)
    }
  }
}
