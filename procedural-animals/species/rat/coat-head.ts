/*
 * Paints the head, jaw and snout. Each vertex starts as hair, coloured and measured by its
 * position in the head's numbers, and is then changed around eye sockets, nose, lip cleft and
 * mouth. The painter's mark ends as the smallest distance to an eye rim or the cleft. The mouth is
 * decided last, so it overrides the rest.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList, type SdfModel } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import { mirroredBlob } from '../../kit/paint.ts'
import { bare, paintHair, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'

const MOUTH: Rgb = [0.3, 0.12, 0.12]

export function headPainter(model: SdfModel, colours: Palette): Painter {
  const jaw = model.forPart('jaw')
  // Carving shapes are left out, because only solid ones can tell whether a point of the jaw is
  // inside the skull.
  const skull = model
    .forPart('body')
    .filter(({ bone, carve }) => !carve && (bone === 'head' || bone === 'snout'))
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const nose = model.prims.find(({ tag }) => tag === 'nose')!
  const lipCleft = model.prims.find(({ tag }) => tag === 'lipcleft')!

  return (place) => {
    const { point, onHead, zone } = place
    const [, y, z] = onHead
    const paint = paintHair(hairColour(place, colours), headFur(place), colours)
    const line = (distance: number) => (paint.mark = Math.min(paint.mark, distance))
    paint.ticking *= 0.75

    for (const socket of sockets) {
      // The absolute value treats both sides of the rim alike. Within 0.3 mm the skin is bare, up
      // to 0.9 mm the fur is at most 0.4 mm, and by 4.5 mm it has its own length again.
      const toRim = Math.abs(dist(socket, ...point))
      line(toRim - 0.0003)
      if (toRim < 0.0003) bare(paint, MATERIAL.DARK_SKIN, paint.colour)
      else paint.fur = Math.min(paint.fur, lerp(0.0004, paint.fur, smoothstep(0.0009, 0.0045, toRim)))
    }
    if (z > 0.0205 && y > -0.0145 && dist(nose, ...point) < 0.00035) {
      bare(paint, MATERIAL.SKIN, colours.nose, 0.65)
    }
    const toCleft = dist(lipCleft, ...point)
    line(toCleft - 0.0003)
    if (toCleft < 0.0005) paint.fur = Math.min(paint.fur, 0.0004)
    if (zone === 'snout') paint.fur = Math.min(paint.fur, 0.0022)

    // Each half is tested against the other: the jaw where it is inside the skull, the rest where
    // it is in the jaw or within 0.25 mm of it.
    const inMouth = zone === 'jaw' ? evalList(skull, ...point) < 0 : evalList(jaw, ...point) < 0.00025
    return inMouth ? bare(paint, MATERIAL.MOUTH, MOUTH) : paint
  }
}

function hairColour({ onHead, normal, zone }: Place, colours: Palette): Rgb {
  const [, y, z] = onHead
  const cheek = mirroredBlob(onHead, [0.009, -0.01, -0.006], [0.005, 0.006, 0.01])
  const face = mixColor(colours.head, colours.cheek, cheek)
  const muzzle = mixColor(face, colours.muzzle, 0.8 * smoothstep(0.004, 0.018, z))
  // The whole jaw counts as 0.7 chin, which makes 56% belly colour after the factor below.
  // Elsewhere a point must be both low and facing down.
  const chin = zone === 'jaw' ? 0.7 : smoothstep(-0.015, -0.019, y) * smoothstep(-0.2, -0.7, normal[1])
  return mixColor(muzzle, colours.belly, 0.8 * clamp(chin, 0, 1))
}

function headFur({ onHead: [x, y, z] }: Place): number {
  const face = lerp(0.0045, 0.0018, smoothstep(-0.01, 0.02, z))
  const isCheek = Math.abs(x) > 0.008 && y < -0.004 && z < 0.004
  const fur = isCheek ? Math.max(face, 0.0048) : face
  // Applied after the cheeks, so the back of the head reaches 6.8 mm whatever came before.
  return lerp(fur, 0.0068, smoothstep(-0.02, -0.03, z))
}
