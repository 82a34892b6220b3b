/*
 * Finds where a point lies along a horn and paints it there. The finder turns the horn's path into
 * a line with tangents; the painter uses the resulting share of length and direction to layer a
 * root-to-tip colour, fine ridges, growth rings and lengthwise streaks. The same finder also gives
 * the hair direction on horns in placeFinder.
 */
import { MATERIAL, mixColor } from '../../core/coat-kit.ts'
import { valueNoise3 } from '../../core/noise.ts'
import { lerp, smoothstep, TAU } from '../../core/scalar.ts'
import { mirrorX, vDot, vLerp, vNormalize, vScale, vSub, type Rgb, type Vec3 } from '../../core/vec.ts'
import { placeOnHorn } from '../../kit/horn-line.ts'
import { hasHorns, hornPath, hornRings } from './horns.ts'
import type { Palette } from './palette.ts'
import type { GoatParams } from './variation.ts'

/** Where on a horn a point lies: the share of its length from the root, and the way to the tip. */
interface OnHorn {
  t: number
  direction: Vec3
}

export function hornFinder(params: GoatParams): (point: Vec3) => OnHorn {
  // A goat without horns gets an empty path, so the finder can be built but has no tangents to
  // read. It must be called for horn places alone, as placeFinder does.
  const path = hasHorns(params) ? hornPath(params) : []
  const line = path.map(({ p }) => p)
  const tangents = line.map((at, i) => vNormalize(vSub(line[i + 1] ?? at, line[i - 1] ?? at)))
  return (point) => {
    // The path describes the horn with positive x. Points on the other side are mirrored onto it,
    // and their direction is mirrored back below. With 11 path points, a position of 4.25 blends
    // tangents 4 and 5 by a quarter and gives t = 0.425.
    const at = placeOnHorn(line, point[0] >= 0 ? point : mirrorX(point))
    const before = Math.floor(at)
    const direction = vNormalize(
      vLerp(tangents[before], tangents[before + 1] ?? tangents[before], at - before),
    )
    return { t: at / (line.length - 1), direction: point[0] >= 0 ? direction : mirrorX(direction) }
  }
}

const luminance = ([r, g, b]: Rgb) => 0.2126 * r + 0.7152 * g + 0.0722 * b

/** Metres between the fine ridges of growth. */
const RIDGE = 0.009

/** Dark at the root, with ridges, rings and streaks. */
export function hornPainter(params: GoatParams, { horn, hornRoot }: Palette) {
  const hornAt = hornFinder(params)
  const rings = hornRings(params)
  const length = params.horns?.len ?? 0
  const darkness = 1 - smoothstep(0.12, 0.3, luminance(horn))

  const ringShade = (t: number): number => {
    if (!rings) return 1
    const ring = (length * t - rings.first) / rings.spacing
    // At -0.6 the phase is 0.4, where ridge and groove are both almost 0, so shading sets in
    // without an edge. The groove before the first ring, at -0.34, is kept.
    if (ring <= -0.6) return 1
    const phase = ring - Math.floor(ring)
    const ridge = 0.06 * Math.exp(-((Math.min(phase, 1 - phase) / 0.12) ** 2))
    const groove = lerp(0.16, 0.3, darkness) * Math.exp(-(((phase - 0.66) / 0.11) ** 2))
    return 1 + (1 - smoothstep(0.55 * rings.end, rings.end + 0.08, t)) * (ridge - groove)
  }

  return ({ point }: { point: Vec3 }) => {
    const { t, direction } = hornAt(point)
    const towardTip = smoothstep(0.15, 0.85, t)
    const colour = mixColor(
      mixColor(hornRoot, horn, smoothstep(0, 0.5, t)),
      vScale(horn, 1.15),
      0.5 * smoothstep(0.7, 1, t),
    )
    const ridge = (0.5 + 0.5 * Math.sin((TAU * length * t) / RIDGE)) ** 3
    const along = vDot(point, direction)
    // Across the horn the noise runs at 300 per metre but along it at 60, which stretches its
    // grains fivefold into streaks.
    const [x, y, z] = vScale(vSub(point, vScale(direction, along)), 300)
    const tone =
      (1 - 0.1 * ridge * (1 - smoothstep(0.5, 0.9, t))) *
      ringShade(t) *
      (0.9 + 0.2 * valueNoise3(x, y, z + 60 * along))
    return {
      colour: vScale(colour, tone),
      material: MATERIAL.KERATIN,
      fur: 0,
      mark: 1,
      surface:
        darkness > 0.5 ? -lerp(0.55, 0.25, towardTip) : lerp(0.08, 0.4, towardTip) * (1 - 0.6 * darkness),
      patterned: 0,
    }
  }
}
