/*
 * Builds the outlines of tails and back fins as path text, without drawing them. tailPath and
 * dorsalPath turn a frame into measures and pass them to the shape that the look names. Both give
 * undefined if the look names no known shape.
 */
import { path, seriesPath } from '#art/kit/index.ts'
import type { FishLook } from '#shared/world/lake/fish-kinds.ts'
import { AXIS, MIDDLE, type FishFrame } from './frame.ts'

/** By the tail's root and span. */
const TAILS: Record<FishLook['tail'], (x: number, w: number) => string> = {
  // Spans are shares of w to either side of the axis: with w = 20 the tips lie 19 behind the root
  // and 19 above and below. Apart from fino, which droops, the tails are symmetrical, so change
  // both halves together.
  garfo: (x, w) =>
    path`M${x} 38Q${x - 0.6 * w} ${AXIS - 0.4 * w} ${x - 0.95 * w} ${AXIS - 0.95 * w}Q${x - 0.7 * w} ${AXIS - 0.2 * w} ${x - 0.45 * w} ${AXIS}Q${x - 0.7 * w} ${AXIS + 0.2 * w} ${x - 0.95 * w} ${AXIS + 0.95 * w}Q${x - 0.6 * w} ${AXIS + 0.4 * w} ${x} 42Z`,
  leque: (x, w) =>
    path`M${x} 38Q${x - 0.4 * w} ${AXIS - 0.5 * w} ${x - 0.9 * w} ${AXIS - 1.05 * w}Q${x - 1.25 * w} ${AXIS} ${x - 0.9 * w} ${AXIS + 1.05 * w}Q${x - 0.4 * w} ${AXIS + 0.5 * w} ${x} 42Z`,
  redondo: (x, w) =>
    path`M${x} 37Q${x - 0.9 * w} ${AXIS - 0.75 * w} ${x - 0.95 * w} ${AXIS}Q${x - 0.9 * w} ${AXIS + 0.75 * w} ${x} 43Z`,
  lua: (x, w) =>
    path`M${x} 38.4Q${x - 0.3 * w} ${AXIS - 0.6 * w} ${x - 0.6 * w} ${AXIS - 1.1 * w}Q${x - 0.55 * w} ${AXIS - 0.3 * w} ${x - 0.3 * w} ${AXIS}Q${x - 0.55 * w} ${AXIS + 0.3 * w} ${x - 0.6 * w} ${AXIS + 1.1 * w}Q${x - 0.3 * w} ${AXIS + 0.6 * w} ${x} 41.6Z`,
  fino: (x, w) => path`M${x} 38.4Q${x - 0.8 * w} 39 ${x - 1.4 * w} 43Q${x - 0.8 * w} 41 ${x} 41.6Z`,
}

/**
 * The root moves 1 forward to overlap the body. At depth 20 the span is 21, or 26.25 with the
 * larger fins of rare fish; 9 is the least before that scale.
 */
export const tailPath = ({ look, tailRoot, depth, fins }: FishFrame): string | undefined =>
  TAILS[look.tail]?.(tailRoot + 1, Math.max(9, 1.05 * depth) * fins)

/** By the back's height, the fin's front and back end, and the scale of the fins. */
const DORSALS: Record<FishLook['dorsal'], (y: number, front: number, back: number, f: number) => string> = {
  baixa: (y, front, back, f) => path`M${front} ${y + 1}Q${(front + back) / 2} ${y - 6 * f} ${back} ${y + 3}Z`,
  alta: (y, front, back, f) => {
    const mid = (front + back) / 2
    return path`M${front - 2} ${y + 1}L${mid + 2} ${y - 13 * f}Q${mid - 4} ${y - 4 * f} ${back} ${y + 3}Z`
  },
  vela: (y, front, back, f) =>
    path`M${front + 4} ${y + 1}Q${front} ${y - 18 * f} ${(front + back) / 2 - 6} ${y - 16 * f}Q${back} ${y - 10 * f} ${back - 4} ${y + 4}Z`,
  // The front lies to the right of the back, so step is negative and the spines run towards the
  // tail. For length 84 they go from 73.12 to 39.52 in steps of -6.72, with the first tip near
  // 70.4.
  espinhos: (y, front, back, f) => {
    const step = (back - front) / 5
    const spines = seriesPath(5, (k) => {
      const x = front + step * k
      return path`L${x + 0.4 * step} ${y - 9 * f}L${x + step} ${y + 1.5}`
    })
    return path`M${front} ${y + 1}${spines}Z`
  },
}

/**
 * The fin's line is a little above the back's peak of 0.92; the shapes add 1 or more to y at their
 * feet, which brings them down to the body.
 */
export const dorsalPath = ({ look, depth, length, fins }: FishFrame): string | undefined =>
  DORSALS[look.dorsal]?.(AXIS - 0.96 * depth, MIDDLE + 0.18 * length, MIDDLE - 0.22 * length, fins)
