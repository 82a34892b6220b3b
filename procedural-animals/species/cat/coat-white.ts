/*
 * Decides where a cat is white and turns that into paint. whiteFinder gives each place a share of
 * white, from separate rules for body, face, tail and legs that are blended where these meet.
 * tuxedoLayer or calicoLayer then converts the share to a signed depth, negative inside a pattern,
 * and overwrites the pattern the paint already had. paintLocket stands apart: it needs no share
 * and only tints colour and ticking.
 */
import { mixColor } from '../../core/coat-kit.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { axialMarks, isFrontLeg, type Zone } from '../../kit/anatomy.ts'
import type { CoatNoise } from './coat-noise.ts'
import { CRISP, type CatPaint } from './coat-paint.ts'
import { blendZones, type Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { CatParams } from './variation.ts'

/** A ragged edge: −0.55 to 0.55. */
export const fray = (noise: CoatNoise, point: Vec3): number =>
  0.9 * (noise.at(point, 18, 3.1) - 0.5) + 0.2 * (noise.at(point, 42, 7.7) - 0.5)

/**
 * An ellipsoid around the muzzle, fully white within 0.9 of its radius and gone at 1.2. With white
 * at 0.5 it reaches 26 mm sideways, 21 mm up and down and 30 mm in depth.
 */
export const whiteMuzzle = ([x, y, z]: Vec3, white: number): number =>
  smoothstep(
    1.2,
    0.9,
    Math.hypot(x / (0.02 + 0.012 * white), (y + 0.03) / (0.016 + 0.01 * white), (z - 0.03) / 0.03),
  )

/** Where a calico is orange, and where below 0 black. */
export const calicoPatch = (noise: CoatNoise, point: Vec3): number =>
  0.03 * (noise.at(point, 16, 11.3) - 0.5 + 0.25 * (noise.at(point, 55, 5.1) - 0.5))

/** How white a tuxedo or calico cat is at a place: more than 0.5 shows. */
export function whiteFinder(context: CoatContext<CatParams>, noise: CoatNoise): (place: Place) => number {
  const { params } = context
  const { white } = params
  const tuxedo = params.variant === 'tuxedo'
  const onBody = tuxedo ? bib(white) : whiteBelly(context)

  return (place) => {
    const { leg, tail, point } = place
    const ragged = fray(noise, point)
    const shareIn = (shown: Zone) => {
      if (shown === 'trunk' || shown === 'neck') return onBody(place, ragged)
      if (shown === 'head' || shown === 'jaw') return onFace(place, params)
      // Ears fall through to 0 here, as does the tail unless a tuxedo has tailTip set, which
      // whitens about its last tenth.
      return shown === 'tail' && tuxedo && params.tailTip ? smoothstep(0.9, 0.94, tail) : 0
    }
    // Otherwise a coloured line would run between a white throat and a white neck.
    let share = blendZones(place, shareIn, lerp)
    if (leg > 0) share = lerp(share, sock(place, params, ragged), leg)
    // The ragged shift moves the line where the share crosses 0.5. With white at 1 it is at most
    // about 0.21, too little to make white appear where the share was 0.
    return clamp(share + 0.3 * ragged * (0.3 + white), 0, 1.5)
  }
}

const bib =
  (white: number) =>
  ({ point: [x, y, z], normal }: Place, ragged: number): number => {
    const aside = Math.abs(x) + 0.004 * ragged
    // The factors are multiplied, so the bib shows only where all of them hold. With white at 0.5
    // its upper edge fades from 191 to 203 mm in y, and its sides from 26 to 38 mm off the middle.
    return (
      smoothstep(0.086, 0.102, z) *
      smoothstep(0.128, 0.142, y) *
      smoothstep(0.2 + 0.006 * white, 0.188 + 0.006 * white, y) *
      smoothstep(0.03 + 0.016 * white, 0.018 + 0.016 * white, aside) *
      smoothstep(-0.35, 0.1, normal[2])
    )
  }

/** It rises higher on whiter calicos, and highest on the chest. */
function whiteBelly(context: CoatContext<CatParams>): (place: Place) => number {
  const { white } = context.params
  const { neckBase, chestMid } = axialMarks(context)
  return ({ along, around }) => {
    const chest = smoothstep(chestMid + 0.04, chestMid - 0.03, along)
    const neck = smoothstep(neckBase + 0.01, neckBase - 0.025, along)
    const lower = 0.9 * white + 0.35 * chest
    const upper = 1.7 - 0.6 * white
    // Angles count from the spine, so a lower threshold means white climbs higher. With white at
    // 0.5 the belly fades in from 2.1 to 2.5 radians, and the full chest already from 1.4 to 1.9.
    // Toward the neck the second range moves down to 1.95 to 2.25.
    return Math.max(
      smoothstep(2.55 - lower, 2.95 - lower, around),
      chest * smoothstep(upper + 0.55 * neck, upper + 0.5 + 0.35 * neck, around),
    )
  }
}

function onFace({ zone, onHead, normal }: Place, { variant, white, blaze }: CatParams): number {
  const [x, y, z] = onHead
  const muzzle = whiteMuzzle(onHead, white)
  const throat =
    smoothstep(-0.028, -0.036, y) *
    smoothstep(-0.1, -0.5, normal[1]) *
    (variant === 'tuxedo' ? smoothstep(0.004, 0.016, z) : 1)
  // The check on blaze is needed because the formula would still draw a thin stripe at 0. Below
  // the head's origin the stripe widens on each side by 0.15 of the depth, which is 3 mm at y of
  // -20 mm.
  const stripe =
    blaze > 0
      ? smoothstep(0.004 + 0.004 * blaze, 0.0015, Math.abs(x) - 0.15 * Math.max(0, -y)) *
        smoothstep(0.012 + 0.012 * blaze, 0, y) *
        smoothstep(0, 0.02, z)
      : 0
  // At 0.85 the jaw stays above 0.5 even after whiteFinder's strongest ragged shift, for white up
  // to 1.
  return Math.max(zone === 'jaw' ? 0.85 : 0, muzzle, throat, stripe)
}

function sock(
  { point, legBone, belly }: Place,
  { variant, white, sockF, sockH }: CatParams,
  ragged: number,
): number {
  const height = legBone && isFrontLeg(legBone) ? sockF : sockH
  // The sock's edge fades over 12 mm, and fray moves it up or down by about 3 mm at most.
  const below = smoothstep(height + 0.006, height - 0.006, point[1] + 0.006 * ragged)
  // On a calico the pale inner side of the leg turns white too, not at all with white at 0.2 or
  // less and fully from 0.6.
  return variant === 'tuxedo' ? below : Math.max(below, belly * smoothstep(0.5, 0.9, white + 0.3))
}

/** Depth of a pattern in metres for each share of white. */
const WHITE_DEPTH = 0.018

export const tuxedoLayer =
  (colours: Palette) =>
  (paint: CatPaint, white: number): void => {
    if (white > 0.5) paint.colour = colours.white
    // The sign flips at a share of 0.5: 0.6 gives -0.0045, inside the white, and 0.4 gives 0.0045,
    // outside it.
    paint.pattern = CRISP * WHITE_DEPTH * (0.5 - white)
    paint.patternColour = colours.white
    paint.patternStrength = 1
    // Starts below the 0.5 at which white shows, so the fur just outside the edge has lost its
    // ticking too.
    if (white > 0.3) {
      paint.ticking = 0
      paint.undercoat = 0.1
    }
  }

/** Orange and black patches on white, or on a tortoiseshell on each other. */
export const calicoLayer =
  (colours: Palette, noise: CoatNoise, { white: whiteness }: CatParams) =>
  (paint: CatPaint, { point }: Place, white: number): void => {
    if (paint.inEar) return
    const patch = calicoPatch(noise, point)
    const { orange, orangeDark, black } = colours
    paint.patternStrength = 1
    // With so little white the share is ignored: orange is the pattern on a black base, and the
    // mark stays as it was.
    if (whiteness < 0.05) {
      paint.colour = mixColor(black, orangeDark, 0.7 * smoothstep(0.62, 0.8, noise.at(point, 140, 2.9)))
      paint.pattern = CRISP * (-patch - 0.003 + 0.012 * (noise.at(point, 90, 8.8) - 0.5))
      paint.patternColour = orange
      paint.ticking = 0.1
      return
    }
    const inWhite = WHITE_DEPTH * (white - 0.5)
    paint.colour = colours.white
    // Math.max keeps only what is inside both shapes, not white and orange. A share of 0.3 gives
    // inWhite -0.0036, so a patch of 0.01 is orange. The 0.8 mm lets orange reach slightly under
    // the black mark, so that no white base shows between them.
    paint.pattern = CRISP * Math.max(inWhite, -patch - 0.0008)
    paint.patternColour = mixColor(orange, orangeDark, 0.6 * smoothstep(0.4, 0.8, noise.at(point, 60, 1.1)))
    // Black is drawn as a mark, so that it can border on orange.
    paint.mark = Math.min(paint.mark, Math.max(inWhite, patch))
    paint.ticking = 0.08
  }

/** A white spot on the chest of a cat of one colour. */
export function paintLocket(
  paint: CatPaint,
  { point, normal }: Place,
  { locketSize }: CatParams,
  noise: CoatNoise,
  { white }: Palette,
): void {
  const [x, y, z] = point
  // locketSize scales width and height but not the 30 mm of depth. The noise shifts the distance
  // by up to 0.175, which makes the outline uneven.
  const away =
    Math.hypot(x / (0.015 * locketSize), (y - 0.16) / (0.022 * locketSize), (z - 0.13) / 0.03) +
    0.35 * (noise.at(point, 60, 4.4) - 0.5)
  const share = smoothstep(1, 0.75, away) * smoothstep(-0.2, 0.3, normal[2])
  if (share <= 0) return
  paint.colour = mixColor(paint.colour, white, share)
  // Ticking fades in step with the colour, so a fully white spot has none.
  paint.ticking *= 1 - share
}
