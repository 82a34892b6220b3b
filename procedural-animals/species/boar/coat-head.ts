/*
 * Paints the head and jaw by starting from a plain face coat and running a fixed list of layers
 * over it. The layers find the eyes, nose, nostrils and mouth by measuring distances to the
 * model's own shapes, so the paint follows the anatomy when it varies. Later layers override
 * earlier ones, and bared skin stops counting as fur. Stripes and the blend into the neck come
 * last and touch only what is still fur.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale, type Rgb } from '../../core/vec.ts'
import { cover } from '../../kit/paint.ts'
import { maneLayer } from './coat-body.ts'
import { bare, hair, isFur, type BoarPaint, type Layer, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { stripeFinder } from './coat-stripes.ts'
import { alongSnout, HEAD } from './head.ts'
import type { Palette } from './palette.ts'
import { isYoung, type BoarParams } from './variation.ts'

/** `onBody` paints the neck, whose coat passes into the head's. */
export function headPainter(context: CoatContext<BoarParams>, colours: Palette, onBody: Painter): Painter {
  const { params } = context
  const facePaint = facePainter(params, colours)
  // The order counts: nostrils darken the disc that the nose layer has bared, and the mouth goes
  // over everything.
  const layers = [
    maneLayer(params, colours),
    eyeLayer(context),
    noseLayer(context, colours),
    nostrilLayer(context, colours),
    mouthLayer(context),
  ]
  const toStripe = stripeFinder(params)
  return (place) => {
    const paint = facePaint(place)
    for (const layer of layers) layer(paint, place)
    if (place.tag === 'tuskboss' || place.tag === 'upperlip') paint.fur = Math.min(paint.fur, 0.006)
    if (params.coat === 'piglet' && isFur(paint)) paint.stripe = toStripe(place)
    // Naming the zone neck makes the body's painter measure flank stripes instead of face stripes,
    // so the pattern matches across the seam.
    if (place.nape > 0 && isFur(paint)) passInto(paint, onBody({ ...place, zone: 'neck' }), place.nape)
    return paint
  }
}

function passInto(paint: BoarPaint, { colour, fur, smooth, stripe }: BoarPaint, share: number): void {
  cover(paint, colour, share)
  paint.fur = lerp(paint.fur, fur, share)
  paint.smooth = lerp(paint.smooth, smooth, share)
  // The nearer stripe wins whatever the share. Blending two distances would give stripes that
  // belong to neither pattern.
  paint.stripe = Math.min(paint.stripe, stripe)
}

/** Paler toward the snout, with long bristles on the jowls. */
function facePainter(params: BoarParams, { dorsal, face, snout }: Palette): Painter {
  const young = isYoung(params)
  const ahead = alongSnout(params)
  const bristles = young ? 0.03 : 0.06 + 0.02 * params.winter
  return ({ zone, onHead: [x, up, z] }) => {
    const aside = Math.abs(x)
    const paint = hair(mixColor(dorsal, face, 0.8 * smoothstep(-0.02, 0.1, z)), 0)
    // Rises toward the snout and is gone again before the disc. The limits that pass through ahead
    // shift with the individual's snout.
    const onSnout = smoothstep(0.08, ahead(0.2), z) * smoothstep(ahead(0.28), ahead(0.24), z)
    // Along the middle of the snout the pale colour has half strength, and it is full from 5 cm
    // aside.
    cover(paint, snout, onSnout * (0.5 + 0.5 * smoothstep(0.02, 0.05, aside)))
    cover(paint, dorsal, 0.6 * smoothstep(0.01, 0.06, up) * smoothstep(0.1, -0.02, z))
    // All three must hold: low, far back and well to the side. One factor at 0 removes the jowl's
    // bristles.
    const onJowl = smoothstep(0, -0.05, up) * smoothstep(0.09, -0.02, z) * smoothstep(0.03, 0.06, aside)
    const short = lerp(0.03, 0.012, smoothstep(0.05, ahead(0.22), z)) * (young ? 0.7 : 1)
    paint.fur = lerp(short, bristles, onJowl)
    paint.smooth = Math.max(smoothstep(-0.03, 0.04, z), onJowl)
    cover(paint, face, 0.5 * onJowl)
    if (zone === 'jaw') cover(paint, dorsal, 0.35)
    return paint
  }
}

function eyeLayer({ model }: CoatContext): Layer {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  return (paint, { point }) => {
    for (const socket of sockets) {
      // Without the sign, both sides of the socket's surface are treated alike, so the dark rim
      // straddles it.
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim >= 0.016) continue
      // The mark is negative within 1.8 mm of the rim. The smaller value is kept, so one layer
      // can't erase another's mark.
      if (toRim < 0.0035) paint.mark = Math.min(paint.mark, toRim - 0.0018)
      // Bare skin up to 1.4 mm, then hair that lengthens with distance: at 10.5 mm from the rim
      // its limit is 9 mm, and at 16 mm it is 14 mm.
      if (toRim < 0.0014) bare(paint, MATERIAL.DARK_SKIN)
      else paint.fur = Math.min(paint.fur, lerp(0.004, 0.014, clamp((toRim - 0.005) / 0.011, 0, 1)))
    }
  }
}

/** The bare disc, and short dark hair around it. */
function noseLayer({ model, params }: CoatContext<BoarParams>, { nose }: Palette): Layer {
  // The model must have a shape tagged disc, since the result is used without a check.
  const disc = model.prims.find(({ tag }) => tag === 'disc')!
  const ahead = alongSnout(params)
  return (paint, { point, normal, onHead: [, , z] }) => {
    if (z <= ahead(0.25)) return
    const facesAhead = vDot(normal, HEAD.forward)
    // Position alone would also bare the sides of the snout; the normal limits it to the front
    // face.
    if (z > ahead(0.265) && facesAhead > 0.25 && dist(disc, ...point) < 0.004) {
      bare(paint, MATERIAL.NOSE, nose)
      paint.gloss = 0.7
    } else {
      paint.fur = Math.min(paint.fur, 0.006)
      cover(paint, nose, 0.5 * smoothstep(ahead(0.25), ahead(0.28), z))
    }
  }
}

function nostrilLayer({ model }: CoatContext, { nose }: Palette): Layer {
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  const dark = vScale(nose, 0.4)
  return (paint, { point }) => {
    for (const nostril of nostrils) {
      // Signed here, unlike at the eye, so everything inside the nostril is dark too.
      const toRim = dist(nostril, ...point)
      if (toRim >= 0.003) continue
      bare(paint, MATERIAL.NOSE, dark)
      paint.mark = Math.min(paint.mark, toRim - 0.0015)
    }
  }
}

const LIP: Rgb = [0.03, 0.026, 0.024]

/** The dark line where the lips meet, and the mouth's lining behind it. */
function mouthLayer({ model }: CoatContext): Layer {
  const jaw = model.forPart('jaw')
  // Carving shapes are left out, so the distance is to the skull's solid shapes alone.
  const skull = model.forPart('body').filter(({ bone, carve }) => bone === 'head' && !carve)
  // A place more than 1 mm inside the opposite part is mouth lining, up to 2 mm outside it is lip,
  // and up to reach it is short fur with a mark. On the jaw, 3 mm away gives a mark of 3 - 3.5 =
  // -0.5 mm.
  const lips = (paint: BoarPaint, toOther: number, [line, reach]: readonly [number, number], fur: number) => {
    if (toOther < -0.001) bare(paint, MATERIAL.MOUTH)
    else if (toOther < 0.002) bare(paint, MATERIAL.DARK_SKIN, LIP)
    else if (toOther < reach) {
      paint.mark = Math.min(paint.mark, toOther - line)
      paint.fur = Math.min(paint.fur, fur)
    }
  }
  return (paint, { zone, point, onHead }: Place) => {
    // Each side is measured against the other: the jaw against the skull, the head against the
    // jaw. The back of the head is skipped.
    if (zone === 'jaw') lips(paint, evalList(skull, ...point), [0.0035, 0.0045], 0.003)
    else if (onHead[2] > 0) lips(paint, evalList(jaw, ...point), [0.004, 0.006], 0.004)
  }
}
