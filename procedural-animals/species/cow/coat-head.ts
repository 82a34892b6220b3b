/*
 * Paints the head and jaw one place at a time: fur length, colour, gloss and skin material. The
 * outer function prepares what is the same for the whole animal, such as eye frames and nostril
 * shapes, and returns a closure that runs per place. That closure starts from short hair and hands
 * one mutable paint object through the layers, each changing what the earlier ones left. Their
 * order therefore counts: the mouth comes last because it colours the chin only where the material
 * is still fur.
 */
import { hexToLinear, MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { eyeFrame } from '../../core/rig/eye-frame.ts'
import { dist, evalList } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vAdd, vDot, vLength, vNormalize, vScale, vSub, type Rgb } from '../../core/vec.ts'
import { tangent } from '../../kit/paint.ts'
import { napeColour } from './coat-body.ts'
import { hair, type CowPaint, type Painter } from './coat-paint.ts'
import { faceMark } from './coat-pattern.ts'
import type { Place } from './coat-places.ts'
import { EYE } from './eyes.ts'
import { HEAD_ORIGIN } from './head.ts'
import type { Palette } from './palette.ts'
import type { CowParams } from './variation.ts'

type Layer = (paint: CowPaint, place: Place, pale: boolean) => void

export function headPainter(context: CoatContext<CowParams>, colours: Palette): Painter {
  const muzzleOf = muzzleColour(context.params, colours)
  const aroundEyes = eyeLayer(context, colours)
  const aroundMouth = mouthLayer(context, muzzleOf)
  const onMuzzle = muzzleLayer(muzzleOf)
  const nostrils = nostrilLayer(context, muzzleOf)
  const { body, dark, white } = colours
  const { variant, bull } = context.params
  const nape = napeColour(colours, bull)
  const pollFur = bull > 0.5 || variant === 'hereford' ? 0.028 : 0.016

  return (place, pale) => {
    const [, up, ahead] = place.onHead
    const paint = hair(colours.head, 0.006)
    if (dark) paint.colour = mixColor(paint.colour, body, 0.25 * smoothstep(0.05, 0.25, ahead))
    if (up > 0.02 && ahead < 0.12) {
      // Longer fur on top of the head. The second smoothstep has its edges swapped, so it falls
      // from 1 at -0.05 to 0 at 0.12. With up 0.04 and ahead -0.05 the share is 0.5, and fur of
      // 0.006 with a pollFur of 0.016 becomes 0.011.
      const poll = smoothstep(0.02, 0.06, up) * smoothstep(0.12, -0.05, ahead)
      paint.fur = lerp(paint.fur, pollFur, poll)
    }
    onMuzzle(paint, place, pale)
    if (dark) {
      // A pale band, full from 0.3 to 0.33 ahead and gone at 0.35. It follows the muzzle layer,
      // which would otherwise tint over it.
      const ring = smoothstep(0.26, 0.3, ahead) * (1 - smoothstep(0.33, 0.35, ahead))
      paint.colour = mixColor(paint.colour, white, 0.85 * ring)
    }
    if (ahead < -0.14) paint.colour = mixColor(paint.colour, nape, 0.6 * smoothstep(-0.14, -0.2, ahead))
    aroundEyes(paint, place, pale)
    nostrils(paint, place, pale)
    aroundMouth(paint, place, pale)
    return paint
  }
}

type MuzzleColour = (place: Place, pale: boolean) => Rgb

function muzzleColour({ variant, face, faceWidth }: CowParams, { pink, muzzle }: Palette): MuzzleColour {
  if (variant === 'hereford') return () => pink
  if (variant !== 'holstein') return () => muzzle
  // The mark is widened by 0.02 here, so pink skin starts slightly before the white hair does.
  return ({ onHead }, pale) => (pale || faceMark(face, faceWidth, onHead) > -0.02 ? pink : muzzle)
}

/** The wet pad between the nostrils, and short hair around it. */
const muzzleLayer =
  (muzzleOf: MuzzleColour): Layer =>
  (paint, place, pale) => {
    const [, up, ahead] = place.onHead
    const pad =
      smoothstep(0.33, 0.36, ahead) *
      smoothstep(-0.115, -0.1, up) *
      smoothstep(0.02, 0, up - 0.02 * (ahead - 0.35))
    const colour = muzzleOf(place, pale)
    // A material cannot be blended, so the soft share is cut at one half; below that only hair
    // length and colour change.
    if (pad > 0.5) {
      Object.assign(paint, { material: MATERIAL.WET_SKIN, colour, fur: 0, gloss: 0.8, relief: 0.0018 })
      return
    }
    const edge = smoothstep(0.29, 0.34, ahead) * smoothstep(-0.13, -0.105, up)
    paint.fur = lerp(paint.fur, 0.002, edge)
    paint.colour = mixColor(paint.colour, colour, edge)
  }

const EYE_RIM = hexToLinear(0x2c2826)
const DARK_LID = hexToLinear(0x3a302b)
const PINK_LID = hexToLinear(0xc8847a)

function eyeLayer({ model }: CoatContext, { body, dark, white }: Palette): Layer {
  const sockets = model.prims.filter(({ tag }) => tag === 'eyesocket')
  const eyes = [eyeFrame(EYE, HEAD_ORIGIN, 1), eyeFrame(EYE, HEAD_ORIGIN, -1)] as const
  const paler = mixColor(body, white, 0.5)

  return (paint, { point, normal }, pale) => {
    if (dark) {
      for (const { c } of eyes) {
        const near = smoothstep(0.045, 0.028, vLength(vSub(point, c)))
        paint.colour = mixColor(paint.colour, paler, 0.6 * near)
      }
    }
    for (const socket of sockets) {
      // Unsigned, so places just inside and just outside the socket's surface get the same bands:
      // bare lid below 0.0035, lashes or short hair below 0.009, fading fur up to 0.016.
      const toRim = Math.abs(dist(socket, ...point))
      if (toRim >= 0.016) continue
      if (!pale) paint.colour = mixColor(paint.colour, EYE_RIM, 0.45 * smoothstep(0.016, 0.005, toRim))
      paint.fur = Math.min(paint.fur, lerp(0.003, paint.fur, smoothstep(0.009, 0.016, toRim)))
      if (toRim < 0.0035) {
        Object.assign(paint, {
          material: MATERIAL.SKIN,
          fur: 0,
          gloss: 0.6,
          colour: pale ? PINK_LID : DARK_LID,
        })
      } else if (toRim < 0.009) {
        // Index 0 is the eye on the positive x side, matching the order in which the frames were
        // made.
        const { c, y, z } = eyes[point[0] > 0 ? 0 : 1]
        const fromEye = vSub(point, c)
        // Height over the eye's centre in units of 0.018. At 0.2, which is 0.0036, or lower there
        // are no lashes.
        const above = vDot(fromEye, y) / 0.018
        if (above <= 0.2) {
          paint.fur = Math.min(paint.fur, 0.003)
          continue
        }
        // Eyelashes.
        paint.fur = 0.003 + 0.006 * smoothstep(0.2, 0.55, above) * smoothstep(0.009, 0.0035, toRim)
        paint.colour = pale ? mixColor(paint.colour, [0.6, 0.55, 0.5], 0.3) : [0.012, 0.011, 0.01]
        const outward = vAdd(vAdd(z, vScale(y, 0.15)), vScale(vNormalize(fromEye), 0.4))
        // Takes precedence over the place's own comb, so lashes stand out from the eye rather than
        // follow the face hair.
        paint.comb = tangent(outward, normal)
      }
    }
  }
}

function nostrilLayer({ model }: CoatContext, muzzleOf: MuzzleColour): Layer {
  const nostrils = model.prims.filter(({ tag }) => tag === 'nostril')
  return (paint, place, pale) => {
    for (const nostril of nostrils) {
      const toRim = dist(nostril, ...place.point)
      if (toRim >= 0.004) continue
      Object.assign(paint, { material: MATERIAL.WET_SKIN, fur: 0, gloss: 0.8, relief: 0.0015 })
      paint.colour = vScale(muzzleOf(place, pale), 0.35)
      // Negative within 0.003 of the nostril; the minimum keeps an earlier, lower mark.
      paint.mark = Math.min(paint.mark, toRim - 0.003)
    }
  }
}

/** The line where the lips meet, and the chin. */
function mouthLayer({ model }: CoatContext, muzzleOf: MuzzleColour): Layer {
  const jaw = model.forPart('jaw')
  const skull = model.forPart('body').filter(({ bone, carve }) => bone === 'head' && !carve)
  return (paint, place, pale) => {
    const { point, zone, onHead } = place
    const ahead = onHead[2]
    const ofJaw = zone === 'jaw'
    if (!ofJaw && ahead <= 0.18) return
    // Each lip is measured against the other one, so the seam shows on both sides where they come
    // close. A negative distance means that the place lies inside the other lip.
    const toOtherLip = evalList(ofJaw ? skull : jaw, ...point)
    if (toOtherLip < (ofJaw ? 0 : 0.002)) Object.assign(paint, { material: MATERIAL.MOUTH, fur: 0 })
    else if (toOtherLip < (ofJaw ? 0.005 : 0.006)) {
      paint.mark = Math.min(paint.mark, toOtherLip - (ofJaw ? 0.004 : 0.005))
      paint.fur = Math.min(paint.fur, 0.002)
    }
    if (ofJaw && paint.material === MATERIAL.FUR && ahead > 0.33) {
      paint.colour = mixColor(paint.colour, muzzleOf(place, pale), 0.6)
      paint.fur = 0.003
    }
  }
}
