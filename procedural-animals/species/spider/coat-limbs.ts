/*
 * Decides colour, hair, gloss and pattern for one vertex on a leg, palp, chelicera or fang.
 * segmentOf turns a bone's name into an index that selects hair lengths and pattern rules, so
 * SEGMENTS, the hair tables and the numbers tested in the code share one order. coverLimb hands
 * the pattern to legBand or kneePatch, which both measure along the bone with alongBone. Nothing
 * is stored between calls.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { clamp, smoothstep } from '../../core/scalar.ts'
import type { Rgb } from '../../core/vec.ts'
import { vCross, vDot, vLength, vNormalize, vSub } from '../../core/vec.ts'
import type { CoatPlan, Cover, Skin } from './coat-plan.ts'

/** A leg's segments from the body outward, and a palp's, which has one less. */
const SEGMENTS = ['coxa', 'troch', 'femur', 'patella', 'tibia', 'meta', 'tarsus']
const WOLF_HAIR = [0.62, 0.64, 0.85, 0.8, 0.8, 0.72, 0.66]
/**
 * In units of mm, which grows with the animal: a tarantula's is 0.001 × 0.028 / 0.013 = 0.00215 m,
 * so 3.4 on the femur gives hair about 7.3 mm long.
 */
const TARANTULA_HAIR = [1.8, 1.8, 3.4, 3.2, 3.2, 2.8, 2.4]

/** Which segment of a leg or palp a bone is; −1 for the body's. */
export const segmentOf = (bone: string): number =>
  SEGMENTS.indexOf(
    bone
      .replace(/^palp/, '')
      .replace(/\d?[LR]$/, '')
      .toLowerCase(),
  )

export function coverLimb(plan: CoatPlan, skin: Skin, segment: number): Cover {
  const { palette, tarantula, mm, params } = plan
  const { bone, normal, fine } = skin
  const up = normal[1]
  const palp = bone.name.startsWith('palp')
  const toe = segment === 6
  let colour = palp ? palette.palp : palette.leg
  // The two segments next to the body take the belly's colour below and the limb's own above; a
  // normal with up = 0.2 gets half of each.
  if (segment <= 1) colour = mixColor(palette.venter, colour, smoothstep(-0.2, 0.6, up))
  if (toe && !palp && params.morph === 'pinktoe') colour = palette.tarsusTip ?? colour
  const length = (tarantula ? TARANTULA_HAIR : WOLF_HAIR)[segment] * mm
  return {
    colour: mixColor(colour, palette.legDark, 0.4 * smoothstep(0.1, -0.7, up)),
    hair: length * (palp ? 0.9 : 1) * (1 + 0.2 * fine) * (tarantula && toe ? 0.8 : 1),
    gloss: 0.03,
    lay: vSub(bone.tail, bone.head),
    pattern: tarantula ? kneePatch(plan, skin, segment) : legBand(plan, skin, segment),
  }
}

/** Metres along a bone, and from its far end. */
function alongBone({ point, bone }: Skin) {
  // Projects the point onto the bone and clamps it, so skin bulging past either end counts as that
  // end. Head and tail must differ, or the division has no result.
  const way = vSub(bone.tail, bone.head)
  const along = clamp(vDot(vSub(point, bone.head), way) / vDot(way, way), 0, 1) * bone.length
  return { along, left: bone.length - along }
}

/** A wolf spider's pale bands. */
function legBand(
  { mm, palette, patternScale, contrast }: CoatPlan,
  skin: Skin,
  segment: number,
): Cover['pattern'] {
  const { length } = skin.bone
  const { along } = alongBone(skin)
  const band = (at: number, halfWidth: number) => Math.abs(along - at * length) - halfWidth
  // Negative inside a band, and Math.min joins two bands into one pattern. On a 10 mm femur the
  // first band is centred at 1.8 mm, so a point at 2 mm gets 0.2 − 0.35 = −0.15 mm. NaN marks
  // segments without bands.
  const distance = [
    NaN,
    NaN,
    Math.min(band(0.18, 0.35 * mm), band(0.62, 0.4 * mm)),
    band(0.5, 0.22 * length),
    Math.min(band(0.2, 0.45 * mm), band(0.72, 0.4 * mm)),
    band(0.12, 0.3 * mm),
    NaN,
  ][segment]
  if (Number.isNaN(distance)) return undefined
  const frayed = distance + 0.35 * mm * skin.fine + 0.25 * mm * skin.coarse
  return { distance: frayed * patternScale * 0.33, colour: palette.legBand, strength: 0.6 * contrast }
}

/** A tarantula's bright knees, and pale rings beyond them. */
function kneePatch(
  { mm, palette, patternScale, contrast, params }: CoatPlan,
  skin: Skin,
  segment: number,
): Cover['pattern'] {
  if (params.morph === 'pinktoe') return undefined
  const { bone, normal, point } = skin
  const up = normal[1]
  const { length } = bone
  const { along, left } = alongBone(skin)
  const ring = palette.legRing ?? palette.legBand
  const painted = (metres: number, colour: Rgb): Cover['pattern'] => ({
    distance: metres * patternScale,
    colour,
    strength: contrast,
  })
  /** Along the top of the segment. */
  const stripe = () => {
    const across = vNormalize(vCross(vSub(bone.tail, bone.head), [0, 1, 0]))
    return Math.abs(vDot(vSub(point, bone.head), across)) - 0.4 * mm + (0.5 - up) * 2 * mm
  }
  // The patch reaches further on top than below. On a 16 mm femur it covers 1.92 mm at the far
  // end, plus 0.96 mm units (2.07 mm) where the normal points straight up; underneath, the same
  // term outweighs it and no patch is left.
  if (segment === 2) return painted(left - 0.12 * length + (0.2 - up) * 1.2 * mm, palette.legBand)
  if (segment === 3) {
    // The first term alone is negative wherever up exceeds about 0.11, so the whole upper side of
    // this segment is painted.
    return painted(Math.min(-0.2 * mm + (0.25 - up) * 1.4 * mm, stripe()), palette.legBand)
  }
  if (segment === 4) {
    const ends = Math.min(left - 0.07 * length, along - 0.04 * length) + (0.1 - up) * 0.8 * mm
    return painted(Math.min(ends, stripe()), ring)
  }
  return segment === 5 ? painted(left - 0.06 * length + (0.1 - up) * 0.8 * mm, ring) : undefined
}

export const coverFang = ({ palette, J }: CoatPlan, S: string): Cover => ({
  colour: palette.fang,
  hair: 0,
  gloss: 0.9,
  lay: vSub(J[`fangTip${S}`], J[`cheTip${S}`]),
  horn: true,
})

export function coverChelicera(
  { palette, J, tarantula, mm }: CoatPlan,
  { point, coarse }: Skin,
  S: string,
): Cover {
  const base = J[`cheBase${S}`]
  const way = vSub(J[`cheTip${S}`], base)
  // Runs from 0 at the base to 1 at the tip without a clamp; the smoothsteps below level off
  // whatever lies outside.
  const along = vDot(vSub(point, base), way) / vLength(way) ** 2
  const hairy = clamp(0.5 + coarse, 0, 1) * (tarantula ? 0.5 : 0.35) * (1 - smoothstep(0.6, 0.9, along))
  return {
    colour: mixColor(palette.chel, palette.chelHair, hairy),
    hair: (tarantula ? 1.6 : 0.66) * mm * (1 - smoothstep(0.7, 0.95, along)),
    gloss: 0.05,
    lay: way,
  }
}
