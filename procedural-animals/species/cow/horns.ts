/*
 * Computes the middle line and thickness of a horn and sculpts both horns from it. The path is a
 * chain of short steps that turn from sideways toward the style's own direction, and the sculptor
 * joins each pair of neighbouring points with a cone.
 */
import { DEG } from '../../core/scalar.ts'
import { vAdd, vNormalize, vScale, type Vec3 } from '../../core/vec.ts'
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import type { HornStyle } from './breeds.ts'
import { HEAD } from './head.ts'
import type { Horns } from './variation.ts'

/** Toward where horns curl that start out sideways. */
const CURLS_TOWARD: Readonly<Record<HornStyle, Vec3>> = {
  lyre: [0, 0.8, 0.55],
  down: [0, -0.55, 0.85],
  bull: [0, 0.35, 0.95],
  wide: [0, 0.95, 0.3],
}
const SEGMENTS = 7
/** How far the horn reaches into the head. */
const ROOT = 0.03

const HORN_BASE = HEAD.point(0.082, 0.035, -0.158)
const OUTWARD: Vec3 = [1, 0, 0]

/** The left horn's middle line, from inside the head to its tip. */
export function hornPath({ style, len, r, a0 = 12, a1 = 95, curlPow = 1.3 }: Horns) {
  const toward = vNormalize(CURLS_TOWARD[style] ?? CURLS_TOWARD.lyre)
  const points = [vAdd(HORN_BASE, vScale(OUTWARD, -ROOT))]
  const radii = [1.05 * r]
  for (let i = 1; i <= SEGMENTS; i++) {
    // Sampled at the middle of each segment: by default the first lies near 14.7 degrees and the
    // last near 87.4, with the curl gathering toward the tip.
    const angle = (a0 + (a1 - a0) * ((i - 0.5) / SEGMENTS) ** curlPow) * DEG
    const along = vNormalize(vAdd(vScale(OUTWARD, Math.cos(angle)), vScale(toward, Math.sin(angle))))
    // The root is added to the length, since the first stretch lies inside the head.
    points.push(vAdd(points[i - 1], vScale(along, (len + ROOT) / SEGMENTS)))
    // Thins to 0.14 of r at the tip, but not below 0.004.
    radii.push(Math.max(0.004, r * (1 - 0.86 * (i / SEGMENTS) ** 1.25)))
  }
  return { points, radii }
}

export function horns(tools: Sculptor, shape: Horns): void {
  const { points, radii } = hornPath(shape)
  bothSides(tools, (left) => {
    const { cone } = left.within({ part: 'horn' })
    for (let i = 0; i < SEGMENTS; i++) {
      cone('horn', 'head', {
        from: points[i],
        to: points[i + 1],
        radii: [radii[i], radii[i + 1]],
        blend: 0.01,
      })
    }
    left.sphere('hornbase', 'head', {
      at: vAdd(HORN_BASE, [0.006, 0, 0]),
      radius: 1.05 * shape.r,
      blend: 0.03,
    })
  })
}
