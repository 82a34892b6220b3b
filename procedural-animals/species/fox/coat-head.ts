/*
 * Paints the head and jaw. For each vertex it lays down fur, then the muzzle's top, the white
 * parts and the tear streaks, then fluffs the result and lets the face features change it. Those
 * features are built once per animal and edit the paint in place, so their order in the list
 * counts. Positions come from `onHead`, in the head's own frame, where z runs toward the nose.
 */
import { MATERIAL } from '../../core/coat-kit.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vLength, vLerp, vSub, type Vec3 } from '../../core/vec.ts'
import { carnivoreFur, fluffUp, type CarnivorePlace } from '../../kit/carnivore-coat.ts'
import { eyeRims, noseLeather, paintTeeth } from '../../kit/carnivore-face.ts'
import { cover } from '../../kit/paint.ts'
import { band, FLUFF, type Painter } from './coat-body.ts'
import { lips } from './coat-lips.ts'
import { FIXED, type Palette } from './palette.ts'
import type { FoxParams } from './variation.ts'

export function headPainter(context: CoatContext<FoxParams>, colours: Palette): Painter {
  const { params } = context
  const features = [
    eyeRims(context, {
      bare: 0.0011,
      within: 0.0032,
      fur: 0.001,
      line: 0.0013,
      material: MATERIAL.DARK_SKIN,
    }),
    noseLeather(context, {
      bare: 0.0015,
      within: 0.0035,
      fur: 0.0015,
      line: 0.0022,
      material: MATERIAL.NOSE,
      colour: FIXED.nose,
      ahead: 0.138,
    }),
    lips(context),
    paintTeeth(context, 0.0008, FIXED.tooth),
  ]
  return (place) => {
    const { onHead, normal } = place
    const paint = carnivoreFur(colours.head, faceFur(place, params), {
      banded: colours.banded.head,
      wool: 0.3,
    })
    cover(paint, colours.muzzleTop, 0.6 * smoothstep(0.05, 0.1, onHead[2]) * smoothstep(-0.1, 0.5, normal[1]))
    const white = whiteness(place)
    cover(paint, colours.white, white)
    // White hair loses its bands as far as it is white.
    paint.banded *= 1 - white
    // With `tear` at 1 the streak covers up to 0.85 on a grown fox, and 0.34 where `juv` is 1.
    cover(paint, colours.tear, 0.85 * tearMark(onHead) * params.tear * (1 - 0.6 * params.juv))
    // Has to come before the features: they set bare skin and short hair, which fluffing
    // afterwards would cover again.
    fluffUp(paint, place, params.juv, FLUFF)
    for (const feature of features) feature(paint, place)
    return paint
  }
}

/** Lips, cheeks, chin and throat. */
function whiteness({ onHead: [x, y, z], normal, noise: { coarse }, zone }: CarnivorePlace): number {
  // The lower limit rises slightly toward the nose. At z 0.1 the white begins at y -0.018 and is
  // full at -0.032.
  const ofLips =
    smoothstep(0.035, 0.065, z) *
    smoothstep(-0.018, -0.032, y - 0.06 * (z - 0.1)) *
    smoothstep(0.1, 0.5, Math.abs(normal[0]))
  // Reaches higher the further back it is, and fades out over the same stretch of z where the
  // lips' white fades in.
  const cheeks =
    smoothstep(-0.01, -0.03, y + 0.25 * (z - 0.02) + 0.01 * coarse) *
    smoothstep(0.075, 0.02, z) *
    smoothstep(0.012, 0.03, Math.abs(x))
  const chin = smoothstep(-0.03, -0.05, y) * smoothstep(-0.1, -0.6, normal[1])
  const throat = smoothstep(-0.034, -0.055, y) * smoothstep(0.08, 0.03, z)
  // The strongest area wins, so overlaps don't add up. The jaw is at least 0.85 white all over.
  return clamp(Math.max(ofLips, cheeks, chin, throat, zone === 'jaw' ? 0.85 : 0), 0, 1)
}

const EYE_CORNER: Vec3 = [0.025, 0.012, 0.05]
const TO_LIP = vSub([0.017, -0.018, 0.085], EYE_CORNER)

/** A dark streak from each eye to the lip. */
function tearMark([x, y, z]: Vec3): number {
  // Folding x onto one side lets a single corner serve both eyes.
  const off = vSub([Math.abs(x), y, z], EYE_CORNER)
  // The nearest point on the line from eye to lip, as a share of its length. The clamp gives the
  // streak round ends instead of letting it run on.
  const along = clamp(vDot(off, TO_LIP) / vDot(TO_LIP, TO_LIP), 0, 1)
  return band(vLength(vSub(off, vLerp([0, 0, 0], TO_LIP, along))), 0.0045 + 0.003 * along)
}

function faceFur({ onHead: [x, y, z], zone }: CarnivorePlace, { ruff }: FoxParams): number {
  if (zone === 'jaw') return lerp(0.004, 0.012, smoothstep(0.08, 0, z))
  const cheeks =
    smoothstep(-0.015, -0.06, z) * smoothstep(0.03, 0.05, Math.abs(x)) * smoothstep(0.015, -0.015, y)
  // Short on the muzzle, longer toward the brow; the cheeks' ruff takes over only where it is
  // longer.
  const face = Math.max(lerp(0.009, 0.0035, smoothstep(0.02, 0.1, z)), 0.024 * (0.8 + 0.2 * ruff) * cheeks)
  const throat = smoothstep(-0.05, -0.075, y) * smoothstep(0.06, 0, z)
  // The back of the head is blended last, so from z -0.11 backward the length is 0.02 whatever the
  // face and throat gave.
  return lerp(lerp(face, 0.024, throat), 0.02, smoothstep(-0.07, -0.11, z))
}
