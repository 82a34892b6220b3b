/*
 * Makes the painters for an eagle's lower bill and for the rest of its head. Each factory prepares
 * colours and distance functions once and returns a function that is called for single points. The
 * head's painter starts from feathers, lets gape, then cere or bill take their place where those
 * shapes are near, and gives the eye ring the last word.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { distanceToShapes } from '../../kit/bird-coat.ts'
import { bareSkin, feathers, type Covering, type Painter } from './covering.ts'
import type { Palette } from './palette.ts'
import { HEAD_ORIGIN } from './skeleton.ts'
import type { EagleParams } from './variation.ts'

const FORWARD: Vec3 = [0, 0, 1]

/** A grown bald eagle's bill is smoother than a dark one. */
const billGloss = ({ plumage }: Palette) => (plumage === 'whiteHeaded' ? 0.4 : 0.26)

export function lowerBillPainter(colours: Palette): Painter {
  const { bill, billTip, gape } = colours
  return ({ point }) => {
    const ahead = point[2] - HEAD_ORIGIN[2]
    if (ahead < 0.012) return bareSkin(MATERIAL.SKIN, gape, 0.35, FORWARD)
    // Horn turns to the tip's colour between 0.05 and 0.085 ahead of the head's origin; at 0.0675
    // it is an even mix.
    const colour = mixColor(bill, billTip, smoothstep(0.05, 0.085, ahead))
    return bareSkin(MATERIAL.KERATIN, colour, billGloss(colours), FORWARD)
  }
}

export function headPainter({ model }: CoatContext<EagleParams>, colours: Palette): Painter {
  const { head, throat, bill, billTip, cere, gape, eyeRing } = colours
  const toBill = distanceToShapes(model, 'bill')
  const toCere = distanceToShapes(model, 'cere')
  const toNostril = distanceToShapes(model, 'nostril')
  const toJaw = distanceToShapes(model, 'mandible', 'gonys')
  const toSocket = distanceToShapes(model, 'eyesocket')

  // Takes a point relative to HEAD_ORIGIN, unlike the distance functions, which get the point as
  // it came.
  const plumage = ([x, y, z]: Vec3): Covering => {
    const onFace = z > 0.012 && y < 0.004 && Math.abs(x) < 0.022
    return feathers({
      colour: mixColor(head, throat, smoothstep(0, -0.03, y)),
      fur: onFace ? 0.0025 : z < -0.04 ? 0.009 : 0.006,
      size: onFace ? 0.004 : 0.0055,
      gloss: 0.3,
      lay: vNormalize(onFace ? [4 * x, -0.1, -1] : Math.abs(x) > 0.01 ? [6 * x, -0.35, -1] : [0, -0.2, -1]),
    })
  }

  // Null means neither bill nor cere, and lets the caller fall back to gape or feathers. It needs
  // both points of view: the untouched point for distances, and how far ahead it lies of the
  // head's origin.
  const onBill = (point: Vec3, ahead: number): Covering | null => {
    const [billAway, cereAway] = [toBill(point), toCere(point)]
    if (Math.min(billAway, cereAway) >= 0.003 || ahead <= 0.024) return null
    // The bill must be nearer by more than 0.0005, so near ties go to the cere. With the bill at
    // 0.001 and the cere at 0.0012, the point is still cere.
    if (billAway < cereAway - 0.0005 && ahead > 0.045) {
      const colour = mixColor(bill, billTip, smoothstep(0.07, 0.098, ahead))
      return bareSkin(MATERIAL.KERATIN, colour, billGloss(colours), FORWARD)
    }
    const colour = toNostril(point) < 0.0025 ? vScale(cere, 0.25) : cere
    return bareSkin(MATERIAL.SKIN, colour, 0.45, FORWARD)
  }

  return ({ point }) => {
    const place = vSub(point, HEAD_ORIGIN)
    const feathered = plumage(place)
    // Keeps the lay and size of the feathers it replaces, but has no fur.
    const skin = { ...feathered, material: MATERIAL.SKIN, fur: 0 }
    const isGape = toJaw(point) < 0.0015 && place[2] > 0
    const covering = onBill(point, place[2]) ?? (isGape ? { ...skin, colour: gape } : feathered)
    // Counts nearness on either side of the socket's surface. Within 0.0012 lies the bare ring,
    // whatever else was chosen; out to 0.004 the covering stays but its fur is cut to 0.0015 at
    // most, so that it doesn't stand over the eye.
    const toEye = Math.abs(toSocket(point))
    if (toEye < 0.0012) return { ...skin, colour: eyeRing, gloss: 0.4 }
    return toEye < 0.004 ? { ...covering, fur: Math.min(covering.fur, 0.0015), size: 0.004 } : covering
  }
}
