/*
 * Paints the head: hair first, then bare skin and dark lines where a point is close to the eye
 * sockets, nose, cleft lip or mouth. The parts are picked from the model once, and each point is
 * measured against them. The returned painter changes one paint object step by step, so later
 * steps win over earlier ones, and the mouth over all.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import { mirroredBlob, paintFur } from '../../kit/paint.ts'
import type { Painter } from './coat-body.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'

const MOUTH: Rgb = [0.3, 0.12, 0.12]

export function headPainter(model: SdfModel, colours: Palette): Painter {
  const jaw = model.forPart('jaw')
  // Without the carving parts the skull counts as solid, even where something is cut out of it.
  const skull = model
    .forPart('body')
    .filter(({ bone, carve }) => !carve && (bone === 'head' || bone === 'snout'))
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  // The model must have a `nose` and a `lipcleft`; without them `dist` would be handed undefined.
  const nose = model.prims.find(({ tag }) => tag === 'nose')!
  const lipCleft = model.prims.find(({ tag }) => tag === 'lipcleft')!

  return (place) => {
    const { point, onHead, zone } = place
    const [x, y, z] = onHead
    const toEyes = sockets.map((socket) => Math.abs(dist(socket, ...point)))
    const cheekFur = Math.abs(x) > 0.016 && y < -0.005 ? 0.0055 : 0
    const paint = {
      ...paintFur(
        hairColour(place, Math.min(...toEyes), colours),
        Math.max(lerp(0.0045, 0.0028, smoothstep(0, 0.035, z)), cheekFur),
      ),
      ticking: 0.7 * colours.ticking,
    }
    // Removes the fur too. Later limits on its length only take a minimum, so bare skin stays
    // bare.
    const bare = (material: number, colour = paint.colour) =>
      Object.assign(paint, { material, colour, fur: 0 })
    const line = (distance: number) => (paint.mark = Math.min(paint.mark, distance))

    for (const toRim of toEyes) {
      // The mark reaches zero exactly where the bare rim begins, 0.0009 from the socket's surface
      // on either side.
      line(toRim - 0.0009)
      if (toRim < 0.0009) bare(MATERIAL.DARK_SKIN)
      else if (toRim < 0.0025) paint.fur = Math.min(paint.fur, 0.001)
    }
    if (z > 0.0355 && y > -0.024 && dist(nose, ...point) < 0.0023) bare(MATERIAL.NOSE, colours.nose)
    const toCleft = dist(lipCleft, ...point)
    line(toCleft - 0.0008)
    if (toCleft < 0.0012) paint.fur = Math.min(paint.fur, 0.0008)
    if (zone === 'snout') paint.fur = Math.min(paint.fur, 0.0032)

    // A point of the jaw is in the mouth if it lies inside the skull. Any other point is if it
    // lies inside the jaw or within 0.0006 of it.
    const inMouth = zone === 'jaw' ? evalList(skull, ...point) < 0 : evalList(jaw, ...point) < 0.0006
    if (inMouth) bare(MATERIAL.MOUTH, MOUTH)
    return paint
  }
}

function hairColour({ onHead, normal, zone }: Place, toEye: number, colours: Palette): Rgb {
  const [, y, z] = onHead
  const cheek = mirroredBlob(onHead, [0.017, -0.02, -0.005], [0.01, 0.012, 0.02])
  const ring = 0.6 * smoothstep(0.0055, 0.0015, toEye)
  const lips = 0.7 * mirroredBlob(onHead, [0.006, -0.03, 0.036], [0.009, 0.006, 0.014])
  const chin = zone === 'jaw' ? 0.9 : smoothstep(-0.028, -0.036, y) * smoothstep(-0.2, -0.7, normal[1])
  const nape = 0.6 * smoothstep(-0.02, -0.04, z) * smoothstep(0, 0.6, normal[1])
  const face = mixColor(mixColor(colours.face, colours.cheek, cheek), colours.eyeRing, ring)
  // Lips and chin share the belly's colour, so the stronger one counts instead of their sum. The
  // nape goes on last, over everything else.
  return mixColor(mixColor(face, colours.belly, clamp(Math.max(lips, chin), 0, 1)), colours.nape, nape)
}
