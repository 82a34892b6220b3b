/*
 * Draws a fixed seaside picture as plain stroke data, for a board to begin with. Small helpers
 * turn shapes into flat lists of x and y, and seaside puts them in drawing order. The lines carry
 * no id; whoever stores them must add one.
 */
import type { Stroke } from '#shared/call-games/drawing.ts'

type Line = Omit<Stroke, 'id'>

const chalk = (c: string, p: number[], k?: Stroke['k'], w = 7): Line => ({ c, w, k, p: p.map(Math.round) })
const times = <T>(count: number, make: (at: number) => T): T[] =>
  Array.from({ length: count }, (_, at) => make(at))

/**
 * Points lie 20 apart and swing up to 16 around the level: 42 steps from 110 end at 930.
 */
const wave = (color: string, left: number, level: number, steps: number) =>
  chalk(color, times(steps, (at) => [left + at * 20, level + 16 * Math.sin(at * 0.8)]).flat())

/**
 * Ten rays, 36 degrees apart, around the centre (260, 230). Ray 0 runs from (360, 230) to (405,
 * 230), clear of the disc, whose radius is 70.
 */
const sunRay = (at: number) => {
  const [across, down] = [Math.cos((at * Math.PI) / 5), Math.sin((at * Math.PI) / 5)]
  return chalk(
    '#fde047',
    [100, 145].flatMap((reach) => [260 + reach * across, 230 + reach * down]),
    'line',
  )
}

/**
 * The middle point is given twice to keep the dip between the wings sharp.
 */
const gull = (x: number, y: number) =>
  chalk('#f8fafc', [x - 45, y, x - 22, y - 24, x, y + 6, x, y + 6, x + 22, y - 24, x + 45, y])

/** Corners twice, or the line would round them. */
const outline = (color: string, ...corners: number[][]) =>
  chalk(
    color,
    [...corners, corners[0]].flatMap((corner) => [...corner, ...corner]),
  )

/** A boat in the morning sun. It leaves the right half free for whoever comes. */
export const seaside = (): Line[] => [
  chalk('#fde047', [190, 160, 330, 300], 'oval'),
  chalk('#eab308', [260, 230], 'fill', 2),
  ...times(10, sunRay),
  outline('#fdba74', [330, 700], [730, 700], [660, 790], [400, 790]),
  chalk('#d6a77a', [520, 700, 520, 400], 'line'),
  outline('#f8fafc', [545, 420], [710, 670], [545, 670]),
  outline('#fca5a5', [495, 490], [495, 670], [375, 670]),
  wave('#7dd3fc', 110, 820, 42),
  wave('#0ea5e9', 190, 890, 32),
  gull(620, 230),
  gull(750, 310),
]
