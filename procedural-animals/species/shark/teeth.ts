/*
 * Adds one flat fin shape per tooth to the model, for both jaws and both sides of the mouth. The
 * lip supplies each root and, from a second point a little farther on, the direction in which the
 * tooth is broad.
 */
import type { SdfModel } from '../../core/rig/sdf.ts'
import { vAdd, vDot, vNormalize, vScale, vSub, type Vec3 } from '../../core/vec.ts'
import type { SharkFrame } from './frame.ts'

/** From its root's front edge over the tip: across in widths, up in heights. */
const SHAPE = [
  [-0.5, 0],
  [-0.42, 0.35],
  [-0.12, 0.85],
  [0.02, 1],
  [0.16, 0.84],
  [0.44, 0.35],
  [0.5, 0],
] as const

/** A row above and a row below, both raked backward. */
export function addTeeth(model: SdfModel, { kind, TL, lipPoint }: SharkFrame, young: boolean): void {
  const { count, height: share, upper, lower } = kind.teeth
  const grown = share * TL * (young ? 0.8 : 1)
  const rows = [
    { part: 'uteeth', bone: 'upperJaw', up: -1, inset: 0.86, above: 0.003, size: 1, width: upper, rake: 1 },
    { part: 'lteeth', bone: 'jaw', up: 1, inset: 0.8, above: -0.004, size: 0.9, width: lower, rake: -0.3 },
  ]
  for (const { part, bone, up, inset, above, size, width: wide, rake } of rows) {
    for (const side of [1, -1] as const) {
      for (let tooth = 0; tooth < count; tooth++) {
        const along = (tooth + 0.5) / count
        // Half steps keep teeth off both ends: with a count of 10, `along` runs from 0.05 to 0.95.
        const root = lipPoint(0.94 * along, side, inset, above * TL)
        const next = lipPoint(Math.min(1, 0.94 * along + 0.02), side, inset)
        // Teeth shrink outward along the lip; at `along` 0.95 about half the height is left.
        const height = grown * (1 - 0.55 * along ** 2) * size
        const width = height * wide
        const raked = vNormalize([0, up, -0.12 - 0.25 * along * rake])
        const axis: Vec3 = vNormalize(vAdd(raked, [-0.2 * side, 0, 0]))
        const lip = vNormalize(vSub(next, root))
        const t = Math.max(0.34 * width, 0.0022 * TL)
        // The origin is sunk 0.35 of the height behind the root point, and `u` is the lip
        // direction with its share along the axis removed, so the two stay perpendicular.
        model.fin({
          tag: 'tooth',
          bone,
          part,
          o: vSub(root, vScale(axis, 0.35 * height)),
          u: vNormalize(vSub(lip, vScale(axis, vDot(lip, axis)))),
          v: axis,
          t,
          round: 0.45 * t,
          poly: SHAPE.map(([across, out]) => [across * width, out * height] as const),
          k: 0.0006 * TL,
        })
      }
    }
  }
}
