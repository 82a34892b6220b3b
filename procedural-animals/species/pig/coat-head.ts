/*
 * Builds the painters that give skin, lips, mouth lining, tongue, tusks and nostrils their colour,
 * bristle length and gloss. A factory does the work that is the same for the whole pig once, and
 * returns a closure that is called per vertex. The closure starts from plain skin and hands that
 * paint to steps that change it in place, so a later step blends over what an earlier one left.
 * Head and jaw find their common lip line by measuring the distance to each other's shapes,
 * negative inside. Pattern and wrinkles reuse the tip and disc finders, which keeps their edges in
 * step with the disc.
 */
import { hexToLinear, mixColor } from '../../core/coat-kit.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { mirrorX, vLength, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { eyePainter } from './coat-eyes.ts'
import { bodyColour, flush, paintSkin, type Painter, type PigPaint } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import { alongSnout, HEAD } from './head.ts'
import type { Palette } from './palette.ts'
import { tuskSegments } from './tusks.ts'
import type { PigParams } from './variation.ts'

/**
 * Changes the paint it is given and returns nothing, so the order of calls decides which layer
 * shows.
 */
export type Layer = (paint: PigPaint, place: Place) => void

/** Metres ahead in the head to the middle of the snout's disc. */
export const snoutTip = (params: PigParams): number => alongSnout(params)(0.178)

/** How far a place ahead in the head is on the disc, 0 to 1. */
export function discFinder(params: PigParams): (ahead: number) => number {
  const tip = snoutTip(params)
  // The rise lies wholly behind the tip: 0 at 20 mm behind it, 0.5 at 11 mm and 1 from 2 mm on.
  return (ahead) => smoothstep(tip - 0.02, tip - 0.002, ahead)
}

const discColour = ({ disc, flush: blood, skin }: Palette) =>
  skin === 'pink' ? mixColor(disc, blood, 0.2) : disc

export function headPainter(context: CoatContext<PigParams>, colours: Palette): Painter {
  const disc = discColour(colours)
  const onDisc = discFinder(context.params)
  const eyes = eyePainter(context, colours)
  const upperLip = upperLipLayer(context, colours)
  return (place) => {
    const paint = facePaint(place, colours)
    // The disc goes on before the lip, which blends over the colour it finds; the other way round,
    // the disc would tint the lining too.
    paint.colour = mixColor(paint.colour, disc, onDisc(place.onHead[2]))
    eyes(paint, place)
    upperLip(paint, place)
    return paint
  }
}

/** Jaw, tongue and tusks. */
export function jawPainter(context: CoatContext<PigParams>, colours: Palette): Painter {
  const lowerLip = lowerLipLayer(context, colours)
  const tusk = tuskLayer(context.params)
  return (place) => {
    const paint = facePaint(place, colours)
    if (place.tag === 'tongue') {
      // Darkens toward the throat: 0 from 0.09 ahead, 1 at 0.02 and behind. At 0.055 it is 0.5,
      // which leaves 0.875 of the tongue's colour.
      const deep = smoothstep(0.03, 0.1, 0.12 - place.onHead[2])
      Object.assign(paint, { fur: 0, gloss: 0.45, colour: mixColor(TONGUE, vScale(TONGUE, 0.75), deep) })
    } else if (place.tag === 'tusk') tusk(paint, place)
    else lowerLip(paint, place)
    return paint
  }
}

/**
 * The common base of head and jaw. Bristles lengthen from 3 to 7 mm down the jowl, and blood comes
 * in toward the snout, up to a quarter at 0.17 ahead.
 */
function facePaint(place: Place, colours: Palette): PigPaint {
  const [, up, ahead] = place.onHead
  const onJowl = ahead < 0.02 ? smoothstep(-0.02, -0.07, up) : 0
  const paint = paintSkin(colours, bodyColour(colours, place), lerp(0.003, 0.007, onJowl))
  flush(paint, colours, 0.25 * smoothstep(0.06, 0.17, ahead))
  return paint
}

const GUM = hexToLinear(0x9a5552)
const TONGUE = hexToLinear(0xc47a72)

/** Where the lips overlap, from the corner of the mouth to its front. */
const onLips = ([, up, ahead]: Vec3) => smoothstep(-0.086, -0.078, up) * smoothstep(0.045, 0.065, ahead)
/**
 * A negative distance goes up instead, which is how the lower lip looks for the skull.
 */
const below = (point: Vec3, distance: number): Vec3 => vSub(point, vScale(HEAD.up, distance))

/** Metres below the skin at which the jaw is looked for. */
const PROBES = [0.004, 0.009, 0.015, 0.022]

/** The line where the lips meet, and the mouth's lining behind it. */
function upperLipLayer({ model }: CoatContext, colours: Palette): Layer {
  const jaw = model.forPart('jaw')
  return (paint, { point, onHead, facesCrown, withJaw }) => {
    const [, up, ahead] = onHead
    const toJaw = evalList(jaw, ...point)
    if (ahead > 0.03 && up < -0.04 && toJaw < 0.008) {
      // If a step of 6 mm down comes closer to the jaw, the jaw lies beneath and this is the lip's
      // edge. Otherwise the skin merely passes near the jaw, and a share of 0 leaves it as it was.
      const lip = evalList(jaw, ...below(point, 0.006)) < toJaw ? onLips(onHead) : 0
      paint.fur = lerp(paint.fur, Math.min(paint.fur, 0.002 * smoothstep(0.001, 0.005, toJaw)), lip)
      flush(paint, colours, 0.3 * lip * smoothstep(0.008, 0.002, toJaw))
      // At full share the value is negative within 0.8 mm of contact. Toward the corner of the
      // mouth the blend with 0.003 lifts it: even at contact it is negative only for shares above
      // about 0.79.
      if (lip > 0) paint.mark = lerp(0.003, Math.abs(toJaw) - 0.0008, lip)
    }
    let overJaw = 0
    if (facesCrown < -0.3 && ahead > 0.045) {
      // The depths ascend, so this is the shallowest one inside the jaw. None is 0, so the test
      // below fails only if no probe hits. A gap of 9 mm counts fully, 15 mm for about 0.84 and 22
      // mm for about 0.07.
      const gap = PROBES.find((distance) => evalList(jaw, ...below(point, distance)) < 0)
      if (gap) {
        overJaw =
          smoothstep(0.024, 0.012, gap) * smoothstep(0.045, 0.06, ahead) * smoothstep(0.3, 0.6, -facesCrown)
      }
    }
    const ofJaw = smoothstep(0.3, 0.7, withJaw) * smoothstep(0.1, 0.4, facesCrown)
    // Lining is what is sunk into the jaw, looks down onto it, or moves with it while facing up.
    // The largest share wins, so overlapping cases never add up past 1.
    const inMouth = Math.max(smoothstep(-0.001, -0.007, toJaw), overJaw, ofJaw)
    const deep = Math.max(smoothstep(-0.006, -0.016, toJaw), 0.6 * overJaw, 0.8 * ofJaw)
    paint.colour = mixColor(paint.colour, mixColor(GUM, vScale(GUM, 0.6), deep), inMouth)
    paint.fur *= 1 - inMouth
    paint.gloss = lerp(paint.gloss, lerp(0.3, 0.05, deep), inMouth)
  }
}

function lowerLipLayer({ model }: CoatContext, colours: Palette): Layer {
  // Carving shapes are left out, so the distance is to the solid skull, and a place in a hollow
  // cut from it still counts as inside.
  const skull = model
    .forPart('body')
    .filter(({ bone, carve }) => (bone === 'head' || bone === 'snout') && !carve)
  return (paint, { point, onHead, facesCrown }) => {
    const toSkull = evalList(skull, ...point)
    if (toSkull < 0) {
      // Sides and underside of the jaw can lie within the skull too. They don't face the crown, so
      // they keep their skin colour and only have their bristles cut to 2 mm.
      const inMouth = smoothstep(-0.001, -0.007, toSkull) * smoothstep(0.1, 0.4, facesCrown)
      paint.fur = Math.min(paint.fur, 0.002) * (1 - inMouth)
      paint.colour = mixColor(paint.colour, GUM, inMouth)
      paint.gloss = lerp(paint.gloss, 0.3, inMouth)
    } else if (toSkull < 0.008) {
      const lip = evalList(skull, ...below(point, -0.006)) < toSkull ? onLips(onHead) : 0
      paint.fur = lerp(paint.fur, Math.min(paint.fur, 0.002), lip * smoothstep(0.008, 0.004, toSkull))
      flush(paint, colours, 0.3 * lip * smoothstep(0.008, 0.002, toSkull))
    }
  }
}

const TUSK_ROOT = hexToLinear(0xece2cc)
const TUSK_TIP = hexToLinear(0xfbf6ec)

function tuskLayer({ tusks }: PigParams): Layer {
  const segments = tuskSegments(tusks)
  // Both ends are read when the painter is built, before any tusk vertex is met, so the list must
  // hold at least one segment.
  const root = segments[0].from
  const tip = segments.at(-1)!.to
  const length = vLength(vSub(tip, root))
  return (paint, { point }) => {
    // The segments belong to the side of positive x, so points of the other side are mirrored
    // first. Half a tusk's length from the tip the share is 0.5, and the colour about 0.38 of the
    // way to the tip's.
    const toTip = vLength(vSub(point[0] > 0 ? point : mirrorX(point), tip))
    const share = clamp(1 - toTip / length, 0, 1)
    const colour = mixColor(TUSK_ROOT, TUSK_TIP, smoothstep(0.25, 0.85, share))
    Object.assign(paint, { colour, fur: 0, gloss: 0.85 })
  }
}

const NOSTRIL_RIM = hexToLinear(0x5a3230)

export function snoutPainter({ model, params, Q }: CoatContext<PigParams>, colours: Palette): Painter {
  const { skin, disc } = colours
  const black = skin === 'black'
  const ofDisc = discColour(colours)
  const onDisc = discFinder(params)
  // The plane of the disc's face.
  const face = snoutTip(params) + 0.012
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  const rimColour = black ? vScale(disc, 0.4) : NOSTRIL_RIM
  const depthColour = hexToLinear(black ? 0x140a0a : 0x2a1214)

  return (place) => {
    const { point, onHead, facesAhead } = place
    const ahead = onHead[2]
    const share = onDisc(ahead)
    const paint = paintSkin(colours, bodyColour(colours, place), lerp(0.003, 0, share))
    flush(paint, colours, 0.25)
    paint.colour = mixColor(paint.colour, ofDisc, share)
    paint.gloss = lerp(paint.gloss, 0.6, share * smoothstep(0.2, 0.6, facesAhead))

    const depth = face - ahead
    let inside = 0
    for (const nostril of nostrils) {
      const away = dist(nostril, ...point)
      // A nostril's wall counts within 2 mm at any depth. Up to 6 mm away counts as well, but only
      // where the skin is already sunk more than 1 mm behind the disc's face, so the flat rim is
      // spared.
      if (away < 0.002) inside = Math.max(inside, smoothstep(0.002, 0.0002, away))
      if (away < 0.006) {
        inside = Math.max(inside, smoothstep(0.001, 0.004, depth) * smoothstep(0.006, 0.002, away))
      }
    }
    // Coarse cells would join both nostrils to one slot.
    if (Q.res > 3) inside *= smoothstep(0.012, 0.022, Math.abs(onHead[0]))
    if (!inside) return paint
    const deep = smoothstep(0.002, 0.014, depth)
    // Later steps need these two: the coat mixes the colour back into a patch, and the wrinkler
    // draws no snout folds where the share is above 0.
    paint.nostril = inside
    paint.nostrilColour = mixColor(rimColour, depthColour, deep)
    paint.colour = mixColor(paint.colour, paint.nostrilColour, inside)
    paint.gloss = lerp(paint.gloss, black ? -0.4 : lerp(0.1, -0.2, deep), inside)
    paint.fur *= 1 - inside
    return paint
  }
}
