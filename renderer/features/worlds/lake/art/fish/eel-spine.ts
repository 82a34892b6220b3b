import type { Point } from '#art/kit/index.ts'
import { AXIS } from './frame.ts'

/** From the tail at 0 to the head at 8. */
export const spine = (k: number): Point => [10 + 12.5 * k, AXIS + 7 * Math.sin(0.9 * k)]

/** Thin at the tail. */
export const halfWidth = (height: number, k: number) => ((7 + 10 * height) / 2) * (0.4 + (0.6 * k) / 8)

/** How high its back is there. */
export function eelEdge(height: number, x: number): number {
  const k = (x - 10) / 12.5
  return spine(k)[1] - halfWidth(height, k)
}
