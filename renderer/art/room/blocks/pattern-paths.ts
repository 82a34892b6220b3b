import { path } from '../../kit/index.ts'

/** A smooth line from (x, y) to the right. Each wave rises by `height` and then dips by as much. */
export function wavePath(x: number, y: number, waves: number, length: number, height: number): string {
  const half = length / 2
  return path`M${x} ${y}q${half / 2} ${-2 * height} ${half} 0` + path`t${half} 0`.repeat(2 * waves - 1)
}

/** A chain of arches from (x, y) to the right, whose control points lie `lift` above the line. */
export const archesPath = (x: number, y: number, arches: number, width: number, lift: number): string =>
  path`M${x} ${y}` + path`q${width / 2} ${-lift} ${width} 0`.repeat(arches)

/** A petal or a leaf, pointed at both ends, from the origin to the right. */
export const lensPath = (length: number, width: number): string =>
  path`M0 0Q${length / 2} ${-width} ${length} 0Q${length / 2} ${width} 0 0Z`

/** Hangs from the middle of its top edge. */
export const pennantPath = (x: number, y: number, width: number, length: number): string =>
  path`M${x - width / 2} ${y}h${width}L${x} ${y + length}Z`

/** A cloud of two bumps on a flat base. */
export function flatCloudPath(left: number, right: number, base: number, top: number): string {
  const [w, h] = [right - left, base - top]
  return (
    path`M${left} ${base}c0 ${-0.6 * h} ${0.18 * w} ${-0.85 * h} ${0.33 * w} ${-0.58 * h}` +
    path`C${left + 0.45 * w} ${base - 1.3 * h} ${right - 0.05 * w} ${base - 1.15 * h} ${right} ${base}Z`
  )
}
