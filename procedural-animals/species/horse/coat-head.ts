/*
 * Paints head and jaw. A base coat is laid along the length of the head, from body colour at the
 * back to bare-looking skin at the nose, and then three layers change that same paint in place:
 * eye rims, nostrils and lips. The shapes they measure against are picked once, before any vertex
 * is painted. Later layers win where they overlap, though marks and fur mostly combine by the
 * minimum.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { hair, type HorsePaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'

type Layer = (paint: HorsePaint, place: Place) => void

export function headPainter(context: CoatContext, colours: Palette): Painter {
  const { body, head, points, blackPoints, muzzle, pink } = colours
  const aroundEyes = eyeRims(context)
  const aroundNostrils = nostrilRims(context, colours)
  const aroundMouth = lips(context)
  return (place, toWhite) => {
    const ahead = place.onHead[2]
    const paint = hair(head, 0.005)
    const nose = smoothstep(0.25, 0.36, ahead)
    paint.colour = mixColor(paint.colour, toWhite < 0 ? pink : muzzle, 0.75 * nose)
    paint.fur = lerp(paint.fur, 0.0025, nose)
    if (blackPoints) paint.colour = mixColor(paint.colour, points, 0.6 * smoothstep(0.25, 0.32, ahead))
    // Behind the ears' end of the head the body's colour takes over, fully from -0.2 on, so that
    // head and neck meet in the same colour.
    paint.colour = mixColor(paint.colour, body, smoothstep(-0.13, -0.2, ahead))
    aroundEyes(paint, place)
    aroundNostrils(paint, place)
    aroundMouth(paint, place)
    return paint
  }
}

function eyeRims({ model }: CoatContext): Layer {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  return (paint, { point }) => {
    for (const socket of sockets) {
      // The absolute value makes the rim a band on both sides of the socket's surface. Within 2.4
      // mm it is bare dark skin, up to 6 mm the hair is short, and the mark changes sign at 3.5
      // mm.
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim >= 0.006) continue
      paint.mark = Math.min(paint.mark, toRim - 0.0035)
      if (toRim < 0.0024) Object.assign(paint, { material: MATERIAL.DARK_SKIN, fur: 0 })
      else paint.fur = Math.min(paint.fur, 0.002)
    }
  }
}

function nostrilRims({ model }: CoatContext, { muzzle }: Palette): Layer {
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  return (paint, { point }) => {
    for (const nostril of nostrils) {
      // The sign is kept here, so everything inside the nostril is painted too, not just its rim.
      const toRim = dist(nostril, ...point)
      if (toRim >= 0.004) continue
      Object.assign(paint, { material: MATERIAL.DARK_SKIN, colour: muzzle, fur: 0 })
      paint.mark = Math.min(paint.mark, toRim - 0.003)
    }
  }
}

/** The line where they meet. */
function lips({ model }: CoatContext): Layer {
  const jaw = model.forPart('jaw')
  // Carving shapes are left out, because the distance is wanted to the solid skull and not to what
  // is cut from it.
  const skull = model.forPart('body').filter(({ bone, carve }) => bone === 'head' && !carve)
  return (paint, { point, zone, onHead }) => {
    if (zone !== 'jaw' && onHead[2] <= 0.2) return
    const toOther = evalList(zone === 'jaw' ? skull : jaw, ...point)
    // More than 2 mm inside the other part counts as mouth. From there to 8 mm outside, the hair
    // is shortened, and the mark draws the lip line up to 4.5 mm.
    if (toOther < -0.002) Object.assign(paint, { material: MATERIAL.MOUTH, fur: 0 })
    else if (toOther < 0.008) {
      paint.mark = Math.min(paint.mark, toOther - 0.0045)
      paint.fur = Math.min(paint.fur, 0.0015)
    }
  }
}
