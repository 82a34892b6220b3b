import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { fbmNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vLength, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { bare, distanceToShapes } from '../../kit/bird-coat.ts'
import { SHIMMER, type Covering, type Painter } from './covering.ts'
import type { Palette } from './palette.ts'
import type { ChickenParams } from './variation.ts'

const MOUTH_COLOUR = hexToLinear(0xc98a86)
const CHICK_EYE_RING = hexToLinear(0x3a3230)
const EYE_RING_SHADE = hexToLinear(0x40181a)
const FORWARD: Vec3 = [0, 0, 1]

/** From a place on the bird to one on a hen's head. */
const toHead =
  ({ rig, params }: CoatContext<ChickenParams>) =>
  (point: Vec3) =>
    vScale(vSub(point, rig.headOrigin!), 1 / (params.form.headK ?? 1))

export function paintLowerBill(context: CoatContext<ChickenParams>, { bill }: Palette): Painter {
  const onHead = toHead(context)
  const toUpperBill = distanceToShapes(context.model, 'bill')
  return ({ point }) => {
    const isMouth = toUpperBill(point) < 0.0005 && onHead(point)[2] < 0.035
    const skin = isMouth ? bare(MATERIAL.MOUTH, MOUTH_COLOUR, 0.5) : bare(MATERIAL.KERATIN, bill, 0.5)
    return { ...skin, lay: FORWARD, area: 'bare' }
  }
}

export function headPainter(context: CoatContext<ChickenParams>, colours: Palette): Painter {
  const { model, params } = context
  const { chick, plainHead } = params.form
  const isCock = colours.male && !chick
  const { shimmer = SHIMMER } = colours
  const onHead = toHead(context)
  const toBill = distanceToShapes(model, 'bill')
  const toComb = distanceToShapes(model, 'comb')
  const toWattle = distanceToShapes(model, 'wattle')
  const toEarlobe = distanceToShapes(model, 'earlobe')
  const toSocket = distanceToShapes(model, 'eyesocket')
  const eyeRing = chick ? CHICK_EYE_RING : mixColor(colours.face, EYE_RING_SHADE, 0.5)

  const feathers = ([x, y, z]: Vec3): Covering => {
    const behind = smoothstep(0.016, 0.034, vLength([0.6 * x, y, z]))
    return {
      material: MATERIAL.FEATHER,
      colour: mixColor(colours.hackle, colours.hackleTip, 0.6),
      fur: lerp(0.0025, isCock ? 0.009 : 0.005, behind),
      gloss: lerp(0.35, isCock ? 0.55 : 0.4, behind),
      size: lerp(0.006, isCock ? 0.014 : 0.016, behind),
      shimmer: 0.35 * shimmer,
      mark: 1,
      lay: vNormalize(Math.abs(x) > 0.006 ? [10 * x, -0.5, -1] : [0, -0.35, -1]),
      area: 'head',
    }
  }
  const bareParts = (point: Vec3, place: Vec3): Partial<Covering> | null => {
    const [, y, z] = place
    if (toBill(point) < 0.0012 && z > 0.0195 - 0.35 * Math.min(0, y + 0.004)) {
      return { ...bare(MATERIAL.KERATIN, colours.bill, 0.55), lay: FORWARD }
    }
    if (toComb(point) < 0.0012) return { ...bare(MATERIAL.SKIN, colours.comb, 0.55), lay: [0, 1, 0] }
    if (toWattle(point) < 0.0012) return { ...bare(MATERIAL.SKIN, colours.wattle, 0.6), lay: [0, -1, 0] }
    if (toEarlobe(point) < 0.0009) return bare(MATERIAL.SKIN, colours.earlobe, 0.5)
    if (chick || plainHead || !isFace(place, fbmNoise3(...vScale(point, 700), 2) - 0.5)) return null
    return { ...bare(MATERIAL.SKIN, colours.face, 0.45), fur: 0.0012 * smoothstep(-0.004, -0.009, z) }
  }

  return ({ point }) => {
    const place = onHead(point)
    const plumage = feathers(place)
    const skin = bareParts(point, place)
    if (Math.abs(toSocket(point)) < 0.0011) {
      return { ...plumage, ...skin, material: MATERIAL.DARK_SKIN, colour: eyeRing, fur: 0, area: 'bare' }
    }
    if (skin) return { ...plumage, ...skin, area: 'bare' }
    if (!chick) return plumage
    const down = mixColor(colours.body, colours.fluff, 0.3)
    return { ...plumage, material: MATERIAL.FUR, colour: down, fur: 0.007, size: 0.004, gloss: 0.2 }
  }
}

/** The red skin around an adult's eyes, with an uneven edge. */
const isFace = ([x, y, z]: Vec3, uneven: number) =>
  z > -0.0095 + 0.0015 * uneven &&
  z < 0.03 &&
  y < 0.0048 - 60 * Math.max(0, z - 0.006) ** 2 - 40 * Math.max(0, -0.001 - z) ** 2 + 0.0008 * uneven &&
  y > -0.022 &&
  Math.abs(x) > 0.0024
