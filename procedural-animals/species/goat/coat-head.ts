/*
 * Paints hair, eye rims, nose, nostrils and lips for places on the head and jaw. Building the
 * painter picks out the shapes of skull, jaw, eye sockets and nostrils once; the function it
 * returns measures a place against them. Hair creates the paint object, and the later steps change
 * that same object in turn, so a later bare patch covers an earlier one. Where these steps touch
 * fur, they shorten it or clear it.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale, vSub } from '../../core/vec.ts'
import { bare, paintHair, type GoatPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { HEAD } from './head.ts'
import type { Palette } from './palette.ts'
import { isBuck, type GoatParams } from './variation.ts'

export function headPainter(context: CoatContext<GoatParams>, colours: Palette): Painter {
  const { model, params, rig } = context
  const body = model.forPart('body')
  const skull = body.filter(({ bone, carve }) => bone === 'head' && !carve)
  // Without this filter, skin close to the beard would count as close to the jaw and be painted as
  // lip.
  const jaw = model.forPart('jaw').filter(({ tag }) => tag !== 'beard')
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  const buck = isBuck(params)
  const { beardTop, beardTip } = rig.J
  const beard = vSub(beardTip, beardTop)

  const hair = ({ point, onHead: [, y, z], tag }: Place, pink: boolean): GoatPaint => {
    if (tag === 'beard') {
      // Projection onto the beard's axis: 0 at its top, 1 at its tip. Hair reaches full length at
      // 0.4 of the way, which is 0.048 once params.beard is 0.2 or more.
      const way = vDot(vSub(point, beardTop), beard) / vDot(beard, beard)
      const long = 0.028 + 0.1 * Math.min(params.beard, 0.2)
      const colour = mixColor(colours.head, colours.base, 0.3)
      return paintHair(colour, lerp(0.008, long, smoothstep(-0.15, 0.4, way)))
    }
    const poll = buck ? 0.012 * smoothstep(0.06, -0.05, z) * smoothstep(-0.005, 0.03, y) : 0
    const atTip = smoothstep(0.155, 0.185, z)
    return paintHair(
      mixColor(colours.head, pink ? colours.pinkSkin : colours.darkNose, 0.45 * atTip),
      lerp(tag === 'wattle' ? 0.006 : 0.005 + poll, 0.0025, atTip),
    )
  }

  const eyeRims = (paint: GoatPaint, { point }: Place, pink: boolean) => {
    for (const socket of sockets) {
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim < 0.0025) paint.mark = Math.min(paint.mark, toRim - (pink ? 0.0008 : 0.0016))
      if (toRim < 0.0014) {
        if (pink) bare(paint, mixColor(colours.pinkSkin, colours.darkNose, 0.45))
        else bare(paint, colours.darkNose, MATERIAL.DARK_SKIN)
      } else if (toRim < 0.012) {
        // Fur starts at 1.2 mm beside the bare rim and has its own length again 12 mm away. The
        // minimum keeps hair that is already shorter as it is.
        paint.fur = Math.min(paint.fur, lerp(0.0012, paint.fur, smoothstep(0.0014, 0.012, toRim)))
      }
    }
  }

  const lips = (paint: GoatPaint, { point, onHead: [, y, z], region, tag }: Place, pink: boolean) => {
    const ofJaw = region === 'jaw'
    if (!ofJaw && z <= 0.1) return
    // Jaw places are measured against the skull and skull places against the jaw. More than 4 mm
    // inside the other shape is mouth, a narrow band around the contact is lip, and out to 6 mm
    // the fur is thinned.
    const toOther = evalList(ofJaw ? skull : jaw, ...point)
    const lipWidth = ofJaw && tag === 'lowerlip' ? 0.004 : 0.0015
    if (toOther < -0.004) bare(paint, colours.mouth, MATERIAL.MOUTH)
    else if (y <= -0.08) return
    else if (toOther < lipWidth) {
      if (pink) bare(paint, colours.pinkLip)
      else bare(paint, colours.darkNose, MATERIAL.DARK_SKIN)
    } else if (toOther < 0.006) {
      // At a distance of 0.00375 the share is 0.5, so fur of 0.006 becomes 0.0036.
      paint.fur = Math.min(paint.fur, lerp(0.0012, paint.fur, (toOther - 0.0015) / 0.0045))
    }
  }

  return (place, toPattern) => {
    const { point, onHead, region, tag } = place
    // Places inside the pattern get dark skin even when the palette is pink.
    const pink = colours.pink && toPattern > 0
    const paint = hair(place, pink)
    const behind = smoothstep(-0.08, -0.14, onHead[2])
    // Bare rims and lips fade into the colour that is seen around them.
    paint.colour = toPattern < 0 ? colours.mark : mixColor(paint.colour, colours.base, behind)
    eyeRims(paint, place, pink)
    const ofBeard = tag === 'beard'
    if (!ofBeard && region !== 'jaw') paintNose(paint, place, pink, colours)
    if (nostrils.some((nostril) => dist(nostril, ...point) < 0.0012)) {
      bare(paint, pink ? colours.pinkNostril : vScale(colours.darkNose, 0.35))
      // Calling bare leaves surface and patterned as the hair set them, so both are set here to
      // keep the pattern off dark nostrils.
      if (!pink) Object.assign(paint, { surface: 0.3, patterned: 0 })
    }
    if (!ofBeard) lips(paint, place, pink)
    return paint
  }
}

/** The leather between the nostrils; on dark noses it fades into the hair. */
function paintNose(
  paint: GoatPaint,
  { normal, onHead: [x, y, z] }: Place,
  pink: boolean,
  { pinkNose, darkNose }: Palette,
): void {
  const size = pink ? 1 : 0.84
  // Distance from the middle of the nose in units of an ellipse 25 mm by 19 mm: 12.5 mm to the
  // side at y = -0.028 gives 0.5.
  const away = Math.hypot(x / 0.025, (y + 0.028) / 0.019)
  if (z > 0.175 && vDot(normal, HEAD.forward) > 0.2 && away < size) {
    bare(paint, pink ? pinkNose : darkNose)
    if (pink) return
    paint.surface = lerp(0.6, 0.3, smoothstep(0.5, size, away))
    paint.patterned = 0
  } else if (!pink && z > 0.165 && away < 1.3) {
    // Starts at 0 where the dark leather ends, so colour and patterned join it without a step.
    // Halfway, at 1.07, both are half hair and fur is capped at about 2 mm.
    const hairy = smoothstep(size, 1.3, away)
    paint.colour = mixColor(darkNose, paint.colour, hairy)
    paint.patterned = hairy
    paint.fur = Math.min(paint.fur, 0.0008 + 0.0025 * hairy)
  } else if (z > 0.15 && away < 1.8) {
    paint.fur = Math.min(paint.fur, 0.0015 + 0.004 * smoothstep(1, 1.8, away))
  }
}
