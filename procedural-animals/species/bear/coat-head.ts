/*
 * Paints the head in layers. For each place it works out the face parts and noise, makes fur with
 * a length and banding, colours it, and then lets the features cut in bare skin and dark lines.
 * The ruff borrows its colour from the body painter, so head and neck meet without a seam in tone.
 * Positions `onHead` are in metres, and a larger z is nearer the nose.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vLength, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { cover } from '../../kit/paint.ts'
import { bearFur, type BearPaint } from './bear-paint.ts'
import type { BodyPainter } from './coat-body.ts'
import { canines, eyeRims, mouth, nose, philtrum } from './coat-features.ts'
import { noiseOffset, type BearPlace } from './coat-places.ts'
import { EYE_CENTRE } from './eyes.ts'
import { facePartsAt, type FaceParts } from './face.ts'
import { greyed, type BearPalette } from './palette.ts'
import { streakNoise } from './streaks.ts'
import type { BearParams } from './variation.ts'

const EAR_ROOT: Vec3 = [0.122, 0.082, -0.05]

/** Noise around 0: streaks along the hair, of the ruff too, and grain of two sizes. */
interface HeadNoise {
  streaks: number
  ruff: number
  grain: number
  fine: number
}

export function headPainter(
  context: CoatContext<BearParams>,
  colours: BearPalette,
  onBody: BodyPainter,
): (place: BearPlace) => BearPaint {
  const offset = noiseOffset(context.params)
  // Kept in this order because the philtrum has to see what the nose has stripped.
  const features = [eyeRims(context), nose(context), philtrum(colours), mouth(context)]
  const teeth = canines(context)
  const noiseAt = ({ point, comb }: BearPlace): HeadNoise => {
    const grain = (scale: number, shift: number) => {
      const [x, y, z] = vScale(point, scale)
      return valueNoise3(x + shift + offset, y, z) - 0.5
    }
    return {
      streaks: streakNoise(point, comb, 140, 4.5, 31 + offset),
      ruff: streakNoise(point, comb, 55, 3.2, 77 + offset),
      grain: grain(90, 0),
      fine: grain(110, 31),
    }
  }
  return (place) => {
    const parts = facePartsAt(place.onHead)
    const noise = noiseAt(place)
    const paint = bearFur(colours.head, furLength(place, parts, noise), bandsAt(parts, noise), 0.3)
    paintFace(paint, place, parts, noise, { colours, onBody, params: context.params })
    for (const paintFeature of features) paintFeature(paint, place, parts)
    // Skin shows through short fur.
    if (paint.material === MATERIAL.FUR) {
      // Fur of 0.003 or less is darkened to 0.72 of its colour, and from 0.012 on it is unchanged.
      // Bare skin that counts as fur is darkened too.
      paint.colour = vScale(paint.colour, lerp(0.72, 1, smoothstep(0.003, 0.012, paint.fur)))
    }
    // Last, so that nothing darkens or covers the teeth.
    teeth(paint, place, parts)
    return paint
  }
}

/** Whatever the coat, a bear's head is grizzled. */
const bandsAt = ({ muzzle, ruff }: FaceParts, { streaks }: HeadNoise): number =>
  clamp(0.7 * (1 - 0.6 * muzzle) * (1 + 0.5 * streaks), 0, 1) * lerp(1, 0.35, smoothstep(0.25, 0.75, ruff))

interface HeadCoat {
  colours: BearPalette
  onBody: BodyPainter
  params: BearParams
}

function paintFace(
  paint: BearPaint,
  place: BearPlace,
  { muzzle, ruff, eye, ridge }: FaceParts,
  { streaks, fine }: HeadNoise,
  { colours, onBody, params: { bleach } }: HeadCoat,
): void {
  const { head, face, flank, leg, belly, tip, greyFace } = colours
  const [x, y, z] = place.onHead
  const aside = Math.abs(x)
  const ofJaw = place.zone === 'jaw'
  cover(paint, face, smoothstep(-0.02, 0.07, z) * (1 - 0.6 * smoothstep(0.04, 0.085, aside)))
  cover(paint, colours.muzzle, 0.7 * muzzle)
  // The streaks shade only what is laid so far. The covers below go over them evenly.
  paint.colour = vScale(paint.colour, 1 + 0.65 * (0.7 * streaks + 0.3 * fine) * (1 - 0.4 * muzzle))
  const cheek = smoothstep(0.045, 0.09, aside) * smoothstep(0.11, 0, z) * smoothstep(0.045, -0.03, y)
  cover(paint, mixColor(head, flank, 0.5), 0.35 * cheek)
  // The neck is painted in full for its colour alone, so this is skipped where hardly any of it
  // would show.
  if (!ofJaw && ruff > 0.02) {
    const neck = greyed(onBody(place, 'neck').colour, 0.5 * greyFace)
    cover(paint, neck, 0.7 * smoothstep(0.1, 0.7, ruff))
  }
  cover(paint, mixColor(head, leg, 0.8), 0.9 * eye)
  if (ofJaw) cover(paint, mixColor(face, belly, 0.55), 0.75)
  cover(paint, tip, 0.4 * bleach * smoothstep(0.2, 0.8, place.normal[1]) * (1 - muzzle))
  cover(paint, mixColor(head, leg, 0.6), 0.4 * ridge * (1 - eye))
}

function furLength(place: BearPlace, parts: FaceParts, { streaks, ruff, grain }: HeadNoise): number {
  const [, y, z] = place.onHead
  const ofJaw = place.zone === 'jaw'
  let fur = ofJaw ? underHead(z) : skullFur(place.onHead, parts, ruff)
  const { toEye, ridge } = parts
  // Up to 0.028 from the eye, hair stays within 0.012, however long the ruff is. At 0.048 the
  // limit is 0.1.
  fur = Math.min(fur, lerp(0.012, 0.1, smoothstep(0.028, 0.048, toEye)))
  const beforeEye = smoothstep(-0.004, 0.008, z - EYE_CENTRE[2]) * smoothstep(0.034, 0.024, toEye)
  // Ahead of the eye it is shorter still, from 0.0055 close by. The inner `lerp` leaves the fur
  // alone where `beforeEye` is 0.
  fur = Math.min(fur, lerp(fur, lerp(0.0055, 0.012, smoothstep(0.016, 0.03, toEye)), beforeEye))
  fur = Math.min(fur, lerp(fur, 0.005, ridge))
  fur *= 1 + 0.5 * grain * (1 - 0.8 * ridge)
  // Streaks vary the length only on top of the skull, and the jaw goes without them.
  return ofJaw ? fur : fur * (1 + 0.55 * streaks * smoothstep(0.015, 0.05, y) * smoothstep(0.07, 0.02, z))
}

const underHead = (z: number): number => lerp(0.012, 0.04, smoothstep(0.1, -0.02, z))

function skullFur(onHead: Vec3, { ruff }: FaceParts, ruffNoise: number): number {
  const [, y, z] = onHead
  const aside = Math.abs(onHead[0])
  const face = lerp(0.02, 0.009, smoothstep(0.06, 0.15, z))
  const bridge = smoothstep(0.04, 0.012, aside) * smoothstep(0.05, 0.09, z) * smoothstep(-0.01, 0.02, y)
  const crown = lerp(0.02, 0.03, smoothstep(0.045, -0.07, z)) * smoothstep(0.015, 0.06, y)
  // With `aside`, one root serves both ears. The tuft around it has 0.05 at the root and about
  // 0.018 at a distance of 0.045.
  const toEar = vLength(vSub([aside, y, z], EAR_ROOT))
  const cheeks =
    0.095 *
    ruff *
    lerp(1, 0.65, smoothstep(-0.05, -0.14, z)) *
    (1 + 0.9 * ruffNoise * smoothstep(0.2, 0.6, ruff))
  // The longest claim wins, so a part that is absent, such as a ruff of 0, can't shorten the
  // others.
  const fur = Math.max(
    lerp(face, Math.min(face, 0.011), bridge),
    crown,
    0.05 * Math.exp(-((toEar / 0.045) ** 2)),
    cheeks,
  )
  const behind = lerp(fur, Math.max(fur, 0.045), smoothstep(-0.04, -0.15, z))
  // Low on the skull it takes on the jaw's length, so that fur doesn't jump where the two zones
  // meet.
  return Math.max(behind, underHead(z) * smoothstep(-0.03, -0.075, y))
}
