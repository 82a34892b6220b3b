/*
 * Paints the head, jaw and tongue. The head painter first builds a furred paint from faceColour
 * and faceFur, weakens its banding under the mask, then passes the same paint object through the
 * eye rims, nose, lips and teeth, which change it in place. Those features are built once per dog
 * and reused for every vertex. Most positions are read in the head's own frame, so the markings
 * stay on the face whatever way the head points.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { evalList } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Rgb } from '../../core/vec.ts'
import { carnivoreBare, carnivoreFur, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { eyeRims, noseLeather, paintTeeth, type FaceFeature } from '../../kit/carnivore-face.ts'
import { mirroredBlob, mark, shorten } from '../../kit/paint.ts'
import type { Painter } from './coat-body.ts'
import type { Palette } from './palette.ts'
import type { DogParams } from './variation.ts'

export function headPainter(context: CoatContext<DogParams>, colours: Palette): Painter {
  const { params } = context
  const features = [
    eyeRims(context, {
      bare: 0.0015,
      within: 0.0042,
      fur: 0.0015,
      line: 0.0017,
      material: colours.scheme === 'chocolate' ? MATERIAL.SKIN : MATERIAL.DARK_SKIN,
      colour: colours.eyeRim,
    }),
    noseLeather(context, {
      bare: 0.0022,
      within: 0.005,
      fur: 0.002,
      line: 0.0032,
      material: colours.paleNose ? MATERIAL.SKIN : MATERIAL.NOSE,
      colour: colours.nose,
      ahead: 0.135,
    }),
    lips(context, colours),
    paintTeeth(context, 0.0012, colours.tooth),
  ]
  return (place) => {
    const paint = carnivoreFur(faceColour(place, colours, params), faceFur(place, params), {
      gloss: colours.gloss,
      wool: 0.25,
      banded: colours.banded.head,
    })
    // A full mask leaves 40 percent of the banding, so the dark muzzle looks nearly even in
    // colour.
    if (colours.saddled) paint.banded *= 1 - 0.6 * maskOf(place, params)
    for (const feature of features) feature(paint, place)
    return paint
  }
}

export const tonguePainter =
  ({ tongue }: Palette): Painter =>
  () =>
    carnivoreFur(tongue, 0, { material: MATERIAL.MOUTH })

/** A dark muzzle, and dark around the eyes. */
function maskOf({ onHead }: CarnivorePlace, { mask }: DogParams): number {
  const [, y, z] = onHead
  const eyes = mirroredBlob(onHead, [0.033, 0.022, 0.038], [0.02, 0.014, 0.02])
  // The muzzle darkens from z 0.035 to 0.075 and is weaker below: 0.9 on top, but 0.5 from y -0.06
  // down.
  const muzzle = smoothstep(0.035, 0.075, z) * (0.9 - 0.4 * smoothstep(-0.03, -0.06, y))
  return clamp(Math.max(muzzle, 0.9 * eyes) * mask, 0, 1)
}

function faceColour(place: CarnivorePlace, colours: Palette, params: DogParams): Rgb {
  const { onHead, normal, noise } = place
  const y = onHead[1]
  const cheeks = mirroredBlob(onHead, [0.04, -0.02, 0], [0.022, 0.022, 0.035])
  const colour = mixColor(colours.headTop, colours.tan, smoothstep(0.03, -0.02, y + 0.1 * noise.coarse))
  // Yellow dogs return here with pale cheeks and chin, so they get neither the mask nor the brows.
  if (colours.scheme === 'yellow') {
    const pale = mixColor(colour, colours.tanLight, 0.4 * cheeks)
    return mixColor(pale, colours.cream, 0.4 * smoothstep(-0.04, -0.065, y))
  }
  if (!colours.saddled) return colour
  const brows = mirroredBlob(onHead, [0.025, 0.04, 0.036], [0.01, 0.007, 0.01])
  // Order matters, because each layer covers the ones before it: the mask darkens the cheeks,
  // while brows and chin stay visible on top of it. Brows fade out as juv nears 1.
  const layers: readonly (readonly [Rgb, number])[] = [
    [colours.tan, 0.9 * cheeks],
    [colours.mask, maskOf(place, params)],
    [colours.tanLight, 0.6 * brows * (1 - params.juv)],
    [colours.cream, 0.5 * smoothstep(-0.05, -0.07, y) * smoothstep(-0.2, -0.6, normal[1])],
  ]
  return layers.reduce((beneath, [layer, share]) => mixColor(beneath, layer, share), colour)
}

function faceFur({ onHead: [x, y, z], zone }: CarnivorePlace, { ruff }: DogParams): number {
  if (zone === 'jaw') return lerp(0.005, 0.01, smoothstep(0.08, 0, z))
  const face = lerp(0.009, 0.004, smoothstep(0.02, 0.1, z))
  // The ramp starts at zero where the condition begins, so the length has no step at z -0.07. By
  // -0.11 it reaches 0.03, the length paintNeck starts from.
  const fur = z < -0.07 ? lerp(face, 0.03, smoothstep(-0.07, -0.11, z)) : face
  if (ruff <= 0.2) return fur
  const cheeks =
    smoothstep(-0.02, -0.06, z) * smoothstep(0.035, 0.055, Math.abs(x)) * smoothstep(0.02, -0.01, y)
  return Math.max(fur, 0.022 * ruff * cheeks)
}

function lips({ model }: CoatContext, { mouth }: Palette): FaceFeature {
  const lower = model.forPart('jaw').filter(({ tag }) => tag !== 'lowercanine')
  const upper = model
    .forPart('body')
    .filter(({ bone, carve, tag }) => bone === 'head' && !carve && tag !== 'canine')
  return (paint, { point, onHead: [, , z], zone }) => {
    const ofJaw = zone === 'jaw'
    const toOther = evalList(ofJaw ? upper : lower, ...point)
    const halfWidth = ofJaw ? 0.0026 : 0.0032
    // Gives a value below zero from 0.0015 inside the opposite jaw to halfWidth outside it. A jaw
    // vertex 0.001 away gives 0.001 - 0.0026 = -0.0016; one 0.002 inside gives 0.0005, past the
    // line.
    const toLine = toOther < 0 ? -toOther - 0.0015 : toOther - halfWidth
    // Also where it is far, or a coarse mesh would break the line up. It ends behind the corner of the mouth.
    mark(paint, toLine + (ofJaw ? 0 : 4 * Math.max(0, -0.02 - z)))
    if (toOther < (ofJaw ? 0 : -0.0005)) carnivoreBare(paint, MATERIAL.MOUTH, mouth)
    else if (ofJaw ? toOther < 0.0035 : toOther < 0.0045 && z > -0.02) shorten(paint, 0.002)
  }
}
