import { mixColor } from '../../core/coat-kit.ts'
import { fract } from '../../core/motion/easing.ts'
import { fbmNoise3, type Random } from '../../core/noise.ts'
import type { Bone } from '../../core/rig/rig.ts'
import { dist } from '../../core/rig/sdf.ts'
import { lerp, smoothstep } from '../../core/scalar.ts'
import type { CoatContext } from '../../core/species.ts'
import { vDot, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import { boneDirection, isOneOf } from '../../kit/anatomy.ts'
import { cover } from '../../kit/paint.ts'
import { lay, paintSkin, type FrogPaint, type Painter } from './coat-paint.ts'
import type { Place } from './coat-places.ts'
import type { Palette } from './palette.ts'
import type { FrogParams } from './variation.ts'

/** Noise from 0 to 1, so many cells to a metre. */
export const noiseAt = (point: Vec3, scale: number, octaves: number): number =>
  fbmNoise3(...vScale(point, scale), octaves)

/** From the dark back to the pale belly. */
export function baseSkin({ up, belly }: Place, colours: Palette): FrogPaint {
  const paint = paintSkin(mixColor(colours.flank, colours.back, smoothstep(-0.1, 0.55, up)), colours.mottle)
  cover(paint, colours.belly, belly)
  paint.relief = lerp(0.0009, 0.0017, smoothstep(-0.2, 0.7, up))
  paint.gloss = lerp(0.72, 0.9, smoothstep(-0.3, 0.5, up))
  return paint
}

export function smoothBelly(paint: FrogPaint, { zone, belly }: Place): void {
  if (zone === 'body') paint.relief = lerp(paint.relief, 0.0006, belly)
}

const BANDED = ['femur', 'tibia', 'metatarsus', 'humerus', 'radius'] as const

/** Where a limb's cross-bands begin: a share of their distance for each bone. */
export const bandPhases = (bones: readonly Bone[], random: Random): ReadonlyMap<Bone, number> =>
  new Map(bones.map((bone) => [bone, random()]))

export function limbPainter(
  { model, params }: CoatContext<FrogParams>,
  colours: Palette,
  phases: ReadonlyMap<Bone, number>,
): Painter {
  const webs = model.prims.filter(({ tag }) => tag === 'web')
  const common = params.variant === 'common-frog'
  const period = common ? 0.0105 : 0.0125
  const halfBand = common ? 0.2 : 0.17

  /** Metres to the edge of the nearest cross-band. */
  function toBand(point: Vec3, bone: Bone): number {
    const along = vDot(vSub(point, bone.head), boneDirection(bone)) / period
    const at = along + phases.get(bone)! + 0.25 * (noiseAt(point, 300, 2) - 0.5)
    const half = halfBand + 0.05 * (noiseAt(point, 120, 2) - 0.5)
    return (Math.abs(fract(at) - 0.5) - half) * period
  }

  return (paint, { point, normal, up, side, limb, limbBone }) => {
    if (!limbBone || limb <= 0) return
    const isFoot = isOneOf(limbBone, ['fpaw', 'hpaw'])
    const exposed = Math.max(up, 0.9 * normal[0] * side)
    cover(paint, limbColour(limbBone, exposed, colours), limb)
    paint.relief = lerp(paint.relief, isFoot ? 0.0006 : 0.0011, limb)

    const upper = smoothstep(-0.3, 0.4, exposed) * (isFoot ? 0.7 : 1)
    if (upper > 0.25 && isOneOf(limbBone, BANDED)) {
      lay(paint, toBand(point, limbBone) + 0.002 * (1 - upper), colours.band)
    }
    const isWeb =
      limb > 0.5 && isOneOf(limbBone, ['hpaw']) && webs.some((web) => dist(web, ...point) < 0.0004)
    if (isWeb) {
      const colour = mixColor(colours.web, colours.leg, 0.2)
      Object.assign(paint, { colour, relief: 0.0005, gloss: 0.75 })
    }
  }
}

/** `exposed`: how far the skin faces up or outward, −1 to 1. */
function limbColour(bone: Bone, exposed: number, { belly, flank, leg, web }: Palette) {
  if (isOneOf(bone, ['hpaw'])) return mixColor(web, leg, 0.5)
  if (isOneOf(bone, ['fpaw'])) return mixColor(mixColor(web, leg, 0.5), belly, 0.25)
  const colour = mixColor(belly, leg, smoothstep(-0.8, -0.35, exposed))
  if (isOneOf(bone, ['femur'])) {
    return mixColor(colour, mixColor(belly, flank, 0.4), 0.6 * smoothstep(-0.2, -0.7, exposed))
  }
  return isOneOf(bone, ['metacarpus']) ? mixColor(colour, belly, 0.25) : colour
}
