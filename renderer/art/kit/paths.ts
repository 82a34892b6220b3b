import { round2 } from '#shared/numbers.ts'

export type Point = readonly [x: number, y: number]

/** A template whose numbers are written with at most two decimals: path`M${x} ${y}h4`. */
export function path(texts: TemplateStringsArray, ...values: (number | string)[]): string {
  return values.reduce<string>(
    (text, value, at) => text + (typeof value === 'number' ? round2(value) : value) + texts[at + 1],
    texts[0],
  )
}

export const polylinePath = (points: readonly Point[]) =>
  points.map(([x, y], at) => path`${at ? 'L' : 'M'}${x} ${y}`).join('')

export const polygonPath = (points: readonly Point[]) => `${polylinePath(points)}Z`

/** The point at a distance from (x, y), `degrees` clockwise from the right. */
export function polar(distance: number, degrees: number, x = 0, y = 0): Point {
  const angle = (degrees * Math.PI) / 180
  return [x + distance * Math.cos(angle), y + distance * Math.sin(angle)]
}

/** A four-point star with straight sides: tips at `r`, inner corners at `waist` × r on both axes. */
export function straightStarPath(x: number, y: number, r: number, waist: number): string {
  const w = waist * r
  return path`M${x} ${y - r}L${x + w} ${y - w}L${x + r} ${y}L${x + w} ${y + w}L${x} ${y + r}L${x - w} ${y + w}L${x - r} ${y}L${x - w} ${y - w}Z`
}

/** A four-point star with hollow sides, whose control points lie at `waist` × r on both axes. */
export function curvedStarPath(x: number, y: number, r: number, waist: number): string {
  const w = waist * r
  return path`M${x} ${y - r}Q${x + w} ${y - w} ${x + r} ${y}Q${x + w} ${y + w} ${x} ${y + r}Q${x - w} ${y + w} ${x - r} ${y}Q${x - w} ${y - w} ${x} ${y - r}Z`
}

export const starPath = (x: number, y: number, r: number) => straightStarPath(x, y, r, 0.4)

/** The slim star of auras and particles, at the origin. */
export const auraStarPath = (r: number) => straightStarPath(0, 0, r, 0.28)

export const sparkleCuspPath = (x: number, y: number, r: number) => curvedStarPath(x, y, r, 0)

export const furnitureSparklePath = curvedStarPath(0, 0, 3, 1 / 6)

/** Its first tip points up. */
export const fivePointStarPath = (x: number, y: number, r: number, inner = 0.45) =>
  polygonPath(Array.from({ length: 10 }, (_, at) => polar(at % 2 ? inner * r : r, 36 * at - 90, x, y)))

export const heartPath = (x: number, y: number, n: number) =>
  path`M${x} ${y + 0.9 * n}C${x - 1.6 * n} ${y - 0.2 * n} ${x - 0.7 * n} ${y - 1.3 * n} ${x} ${y - 0.4 * n}C${x + 0.7 * n} ${y - 1.3 * n} ${x + 1.6 * n} ${y - 0.2 * n} ${x} ${y + 0.9 * n}Z`

/** Many strokes of one paint as a single path, which costs less than a shape for each. */
export const seriesPath = (count: number, stroke: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => stroke(index)).join('')
