/*
 * Paints the face and lower jaw, and works out how light each place on them is. The head painter
 * mixes a base of hair, shade and muzzle colour, then passes that one paint through a fixed row of
 * layers, which change it in place. The layers find lids, nostrils, lips and pits by measuring
 * distances to the model's own shapes, so the paint follows the sculpted form. Light is kept apart
 * from the painter, as a factor for the caller to apply to the finished colour.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vScale, vSub, type Rgb } from '../../core/vec.ts'
import { faceHair } from '../../kit/face-hair.ts'
import { hair, noiseAt, roughNoiseAt, type Layer, type Painter, type SheepPaint } from './coat-paint.ts'
import { FACE_HAIR, type Place } from './coat-places.ts'
import { EYE } from './eyes.ts'
import { HEAD } from './head.ts'
import type { Palette } from './palette.ts'
import { isLamb, type SheepParams } from './variation.ts'

/** Face and lower jaw. */
export function headPainter(context: CoatContext<SheepParams>, colours: Palette): Painter {
  const length = isLamb(context.params) ? 0.0065 : 0.0055
  // The order matters, since each layer works on what the former ones left. The mottle comes first
  // because it reads the fur length, which the later ones shorten; the mouth follows the nose so
  // that the lip's colour replaces its tint.
  const layers = [
    mottle(colours),
    eyelids(context, colours),
    nostrils(context, colours),
    philtrum(colours),
    nosePad(colours),
    mouth(context, colours),
    preorbitalPits(context, colours),
  ]
  return (place) => {
    const { normal, onHead, point } = place
    const ahead = onHead[2]
    const below = 0.5 * smoothstep(0.1, -0.7, vDot(normal, HEAD.up))
    const ofMuzzle = smoothstep(0.12, 0.175, ahead)
    const toEye = distanceToEye(place)
    let colour = mixColor(colours.hair, colours.hairShade, below)
    colour = mixColor(colour, colours.muzzle, 0.7 * ofMuzzle)
    colour = mixColor(colour, colours.muzzle, 0.2 * smoothstep(0.024, 0.012, toEye))
    // The hair is up to a quarter longer at the back of the head and shrinks to 1.8 mm on the
    // muzzle.
    const fur = lerp(length * (1 + 0.25 * smoothstep(0.02, -0.06, ahead)), 0.0018, ofMuzzle)
    const light = 1 + 0.16 * (noiseAt(point, 160) - 0.5) + 0.08 * (roughNoiseAt(point, 30) - 0.5)
    const paint = hair(vScale(colour, light), 0)
    // Within 12 mm of the eye's centre the fur is at most 3 mm. The outer minimum keeps this from
    // lengthening fur that is shorter already, such as 1.8 mm on the muzzle.
    paint.fur = Math.min(fur, lerp(0.003, fur, smoothstep(0.012, 0.022, toEye)))
    for (const layer of layers) layer(paint, place)
    return paint
  }
}

const LEFT_EYE = eyeFrame(EYE, HEAD.origin, 1).c
/**
 * Mirrors x, so that the left eye's centre serves for both sides.
 */
const distanceToEye = ({ point: [x, y, z] }: Place) => vLength(vSub([Math.abs(x), y, z], LEFT_EYE))

const shorten = (paint: SheepPaint, fur: number) => (paint.fur = Math.min(paint.fur, fur))
const tinge = (paint: SheepPaint, colour: Rgb, share: number) =>
  (paint.colour = mixColor(paint.colour, colour, share))

/** Streaks along the hair, and large blotches on light faces. */
const mottle =
  ({ darkFace }: Palette): Layer =>
  (paint, { point, onHead }) => {
    const along = faceHair(HEAD, onHead, FACE_HAIR)
    // Taking out most of the point's extent along the hair makes the noise change slowly that way,
    // which draws the spots out into streaks.
    const across = vSub(point, vScale(along, 0.85 * vDot(point, along)))
    const streak = noiseAt(across, 230, [5, 0, 9]) - 0.5
    // Streaks fade where fur is shorter than 4 mm and are gone at 2.5 mm.
    const light = 1 + (darkFace ? 0.5 : 0.22) * streak * smoothstep(0.0025, 0.004, paint.fur)
    const blotch = darkFace ? 0 : 0.1 * smoothstep(0.55, 0.8, roughNoiseAt(point, 22, [3, 0, 1]))
    paint.colour = vScale(paint.colour, light * (1 - blotch))
  }

function eyelids({ model }: CoatContext, { lid }: Palette): Layer {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  return (paint, place) => {
    const toEye = distanceToEye(place)
    if (toEye >= 0.019) return
    for (const socket of sockets) {
      const toRim = Math.abs(dist(socket, ...place.point))
      const onRim = toEye < 0.0178
      // The mark is a signed distance to a drawn line, negative inside it; here the line reaches
      // 1.1 mm to either side of the rim. Taking the minimum lets lines of several layers join
      // without one erasing another.
      if (toRim < 0.0026 && onRim) paint.mark = Math.min(paint.mark, toRim - 0.0011)
      if (toRim < 0.001 && onRim) {
        paint.material = MATERIAL.DARK_SKIN
        paint.fur = 0
      } else if (toRim < 0.005) {
        // Outside the bare rim the lid's tint and its short fur fade together, until nothing is
        // left 5 mm from the socket's surface.
        const near = smoothstep(0.005, 0.0025, toRim) * smoothstep(0.0205, 0.0178, toEye)
        tinge(paint, lid, near)
        shorten(paint, lerp(0.0018, 0.0006, near))
      }
    }
  }
}

/**
 * The channels must sum to more than 0.45, so a grey of 0.2 is pale and one of 0.1 is not.
 */
const isPale = ([r, g, b]: Rgb) => r + g + b > 0.45

function nostrils({ model }: CoatContext, { nose, darkFace }: Palette): Layer {
  const holes = model.prims.filter(({ tag }) => tag === 'nostril')
  // Carving shapes are left out, so the field inside a nostril is that of a head without holes,
  // and its negative tells how deep the point has sunk.
  const skull = model.prims.filter(({ part, bone, carve }) => part === 'body' && bone === 'head' && !carve)
  const inside: Rgb = isPale(nose)
    ? [0.36 * nose[0], 0.22 * nose[1], 0.26 * nose[2]]
    : vScale(nose, darkFace ? 0.4 : 0.28)
  return (paint, { point }) => {
    for (const hole of holes) {
      const toHole = dist(hole, ...point)
      if (toHole >= 0.005) continue
      const deep = smoothstep(0.0002, 0.0012, -evalList(skull, ...point))
      // At the hole's edge the tint is at least half; from 1.2 mm below the uncarved surface it is
      // full, and the fur is then gone.
      tinge(paint, inside, Math.max(deep, 0.5 * smoothstep(0.002, 0, toHole)))
      shorten(paint, 0.0012 * (1 - smoothstep(0.25, 0.6, deep)))
    }
  }
}

/** The line from the nose to the lip. */
function philtrum({ nose }: Palette): Layer {
  const colour = vScale(nose, isPale(nose) ? 0.75 : 0.7)
  return (paint, { normal, onHead: [x, y, z] }) => {
    // A product of four windows, so the line shows only where all of them hold: near the middle,
    // low enough, far enough forward and on skin that faces ahead.
    const line =
      smoothstep(0.0012, 0.0004, Math.abs(x)) *
      smoothstep(-0.026, -0.03, y) *
      smoothstep(0.19, 0.196, z) *
      smoothstep(0.1, 0.4, vDot(normal, HEAD.forward))
    if (line <= 0) return
    tinge(paint, colour, 0.85 * line)
    shorten(paint, lerp(paint.fur, 0.0004, line))
  }
}

/** Bare skin between the nostrils, with freckles around it on light faces. */
const nosePad =
  ({ nose, darkFace }: Palette): Layer =>
  (paint, { point, normal, onHead: [x, y, z] }) => {
    const inFront = smoothstep(0.15, 0.5, vDot(normal, HEAD.forward)) * smoothstep(0.17, 0.182, z)
    // Is 1 on an ellipse 21 mm to each side and 14 mm up and down, 0 at its middle. The pad and
    // the freckles both measure by it.
    const fromMiddle = Math.hypot(x / 0.021, (y + 0.017) / 0.014)
    const toLip =
      smoothstep(0.006, 0.003, Math.abs(x)) * smoothstep(-0.04, -0.033, y) * smoothstep(-0.012, -0.02, y)
    const ragged = noiseAt(point, 260)
    // The noise moves the pad's outer edge between 1.2 and 1.45 of that ellipse, so that it isn't
    // a clean oval. The strip toLip carries the bare skin down to the lip.
    const pad = inFront * Math.max(smoothstep(1.2 + 0.25 * ragged, 0.7, fromMiddle), toLip)
    if (pad > 0) {
      tinge(paint, nose, pad)
      paint.fur = lerp(paint.fur, Math.min(paint.fur, 0.0012), pad)
    }
    if (darkFace) return
    const freckles =
      smoothstep(0.12, 0.175, z) *
      smoothstep(1.9, 1.1, fromMiddle) *
      smoothstep(0.35, 0.75, ragged) *
      (1 - pad)
    // Half of a half-and-half mix, so a freckle takes at most a quarter of the nose's colour.
    tinge(paint, mixColor(nose, paint.colour, 0.5), 0.5 * freckles)
  }

function mouth({ model }: CoatContext, { muzzle, skin, nose, darkFace }: Palette): Layer {
  const jaw = model.forPart('jaw')
  const skull = model.prims.filter(({ part, bone, carve }) => part === 'body' && bone === 'head' && !carve)
  const lip = darkFace ? vScale(muzzle, 0.7) : mixColor(muzzle, mixColor(skin, nose, 0.3), 0.3)
  return (paint, { point, normal, onHead, zone }) => {
    const ofJaw = zone === 'jaw'
    if (!ofJaw && onHead[2] <= 0.135) return
    // Either lip measures against the other one: jaw against skull, the rest of the head against
    // jaw. Below zero the point lies inside the opposite lip, hidden while the mouth is closed.
    const toOtherLip = evalList(ofJaw ? skull : jaw, ...point)
    if (toOtherLip >= (ofJaw ? 0.0035 : 0.004)) return
    // The line widens toward the front: no added width at 0.15 ahead, 1.4 mm to each side from
    // 0.165.
    const line = Math.abs(toOtherLip) - 0.0014 * smoothstep(0.15, 0.165, onHead[2])
    paint.mark = Math.min(paint.mark, line)
    shorten(paint, 0.0012)
    if (toOtherLip >= 0) return
    paint.colour = lip
    paint.fur = 0
    // The jaw's inner side faces up and the skull's faces down, hence the change of sign.
    const inward = vDot(normal, HEAD.up) * (ofJaw ? 1 : -1)
    if (toOtherLip < -0.004 && inward > 0.6) paint.material = MATERIAL.MOUTH
  }
}

function preorbitalPits({ model }: CoatContext, { darkFace }: Palette): Layer {
  const pits = model.prims.filter(({ tag }) => tag === 'preorbital')
  return (paint, { point }) => {
    // One test for all pits, so a place near two of them is darkened once.
    if (!pits.some((pit) => dist(pit, ...point) < 0.003)) return
    paint.colour = vScale(paint.colour, darkFace ? 0.8 : 0.75)
    shorten(paint, 0.002)
  }
}

/** How light a place on the face is: dark in hollows; dark hair also shines on edges and upper sides. */
export function faceLight({ model }: CoatContext, { darkFace }: Palette): (place: Place) => number {
  const solid = model.prims.filter(({ carve, part }) => !carve && part !== 'horn')
  const around = solid.filter(
    ({ bone, tag }) =>
      bone === 'head' || bone === 'jaw' || bone === 'neck2' || (bone === 'neck1' && /neck|throat/.test(tag)),
  )
  const withoutJaw = around.filter(({ part }) => part !== 'jaw')
  const jaw = model.forPart('jaw')
  const skull = solid.filter(({ bone }) => bone === 'head' || bone === 'jaw')

  return ({ point, normal, onHead: [, y, z], zone }) => {
    // Jaw and upper lip each ignore the other here; otherwise the closed mouth would count as a
    // deep hollow and darken both lips.
    const shading = zone === 'jaw' ? jaw : z > 0.1 && y < -0.025 ? withoutJaw : around
    const field = (list: typeof skull, away: number) => evalList(list, ...vAdd(point, vScale(normal, away)))
    // Steps out along the normal. Over open, flat skin the field equals the step and adds nothing.
    // If it is only 2 mm after a step of 5 mm, that adds (5 - 2) / 5 = 0.6; farther steps count
    // less.
    const occlusion = [0.005, 0.011, 0.019, 0.03].reduce(
      (sum, away, i) => sum + Math.max(0, away - field(shading, away)) / away / (i + 1),
      0,
    )
    // Steps inward instead. In thick flesh the field is about minus the depth, which gives 0;
    // reaching the far surface gives the full 0.5 for that step.
    const thinness = [0.007, 0.014].reduce(
      (sum, depth) => sum + 0.5 * clamp((depth + field(skull, -depth)) / depth, 0, 1),
      0,
    )
    const beforeNose = smoothstep(0.165, 0.185, z)
    if (!darkFace) {
      const edge = 1 + 0.04 * smoothstep(0.1, 0.5, thinness)
      return clamp(1 - 0.6 * occlusion, 0.6, 1) * lerp(edge, 1, beforeNose)
    }
    const facing = smoothstep(-0.2, 0.8, 0.8 * vDot(normal, HEAD.up) + 0.35 * vDot(normal, HEAD.forward))
    // On dark faces the factor can rise to 2.8, before the occlusion lowers it. Toward the nose it
    // returns to 1.
    const sheen = 1 + 0.9 * smoothstep(0.08, 0.5, thinness) + 0.9 * facing
    return clamp(1 - 0.75 * occlusion, 0.45, 1) * lerp(sheen, 1, beforeNose)
  }
}
