/*
 * Checks the wing solver and the feather helpers against poses and shapes whose results can be
 * worked out by hand. Poses in degrees become radians and are solved into a new frame each time,
 * so no case depends on another. Left and right are tested together, since a sign error may show
 * on one side only.
 */
import { expect, test } from 'vitest'
import { DEG } from '../scalar.ts'
import { buildFeatherList, newFeatherFrame, vaneHalfWidths, wingFeatherFrame } from './feathers.ts'
import { newWingFrame, solveWingFrame, wingAnglesRad, wingOpenness, type WingAngles } from './wing.ts'
import { xyz, type Xyz } from './xyz.ts'

/**
 * Equal h and u let an elbow folded by 180° bring the wrist back to the shoulder: 3 − 3 = 0.
 * Stretched out, the tip lies at 3 + 3 + 2 = 8.
 */
const LENGTHS = { h: 3, u: 3, m: 2 }
const solve = (pose: Partial<WingAngles>, side = 1) =>
  solveWingFrame(newWingFrame(), side, LENGTHS, wingAnglesRad(pose))
/**
 * Allows for rounding, as the cosine of 90° isn't exactly 0, and for the −0 that mirroring an x of
 * 0 gives.
 */
const near = (x: number, y: number, z: number) => ({
  x: expect.closeTo(x, 9),
  y: expect.closeTo(y, 9),
  z: expect.closeTo(z, 9),
})

test.each<[string, Partial<WingAngles>, keyof ReturnType<typeof solve>, [number, number, number]]>([
  ['stretched out', {}, 'tip', [8, 0, 0]],
  ['raised', { elev: 90 }, 'n', [-1, 0, 0]],
  ['leading edge up', { pitch: 90 }, 'n', [0, 0, -1]],
  ['swept back', { alpha: 90 }, 'dH', [0, 0, -1]],
  ['folded at the elbow', { elbow: 180 }, 'wrist', [0, 0, 0]],
  ['hand folded back', { wrist: 90 }, 'dM', [0, 0, -1]],
  ['hand bent up', { bend: 90 }, 'dM', [0, 1, 0]],
  ['hand twisted', { twist: 90 }, 'nM', [0, 0, 1]],
  ['tilted with the body', { tilt: 90 }, 'nU', [0, 0, -1]],
])('a wing %s, and its mirror image', (_, pose, key, [x, y, z]) => {
  expect(solve(pose)[key]).toEqual(near(x, y, z))
  expect(solve(pose, -1)[key]).toEqual(near(-x, y, z))
})

// At 90° the share is (90 − 170) / (10 − 170) = 0.5, which smoothstep keeps; 0° lies beyond open
// and is clamped to 1.
test.each([
  [170, 0],
  [90, 0.5],
  [10, 1],
  [0, 1],
])('a wrist at %i° is open by %d', (wrist, open) => {
  expect(wingOpenness(wrist, 170, 10)).toBeCloseTo(open, 9)
})

test('feathers get what their row leaves out, and keep a 0', () => {
  const row = { u: 0, len: 0.1, width: 0.02, spread: 90, fold: 0 }
  const { primaries, secondaries, coverts } = buildFeatherList({
    primaries: [{ ...row, twist: 0 }, ...Array.from({ length: 9 }, () => row)],
    secondaries: [row, row, row],
  })
  // Only an absent twist may take the default of 4°.
  expect([primaries[0].twist, primaries[1].twist / DEG, primaries[0].outer]).toEqual([0, 4, 0.32])
  expect(secondaries[2].lift).toBeCloseTo(0.0072, 9)
  expect(coverts).toEqual({ primary: 0.36, secondary: 0.46, tail: 0.42 })
})

test('a feather turns from its bone toward the trailing edge, on either side', () => {
  const feather = { u: 0.5, back: 0, lift: 0, bend: 0, twist: 0 }
  const at = (direction: Xyz, side: number, angle: number) =>
    wingFeatherFrame(newFeatherFrame(), xyz(), direction, xyz(0, 1), 2, side, feather, angle)
  // Halfway along a length of 2, the root lies at 1.
  expect(at(xyz(1), 1, 0)).toEqual({ root: near(1, 0, 0), axis: near(1, 0, 0), normal: near(0, 1, 0) })
  expect(at(xyz(1), 1, Math.PI / 2).axis).toEqual(near(0, 0, -1))
  expect(at(xyz(-1), -1, Math.PI / 2).axis).toEqual(near(0, 0, -1))
})

test('a vane is narrow at its root, closes at its round tip and may be notched', () => {
  const shape = { outer: 0.4, tipRound: 0.35, emarg: 0 }
  const widths = (t: number, change = {}) => vaneHalfWidths({ ...shape, ...change }, t, 0.1)
  const close = (outer: number, inner: number) => [expect.closeTo(outer, 9), expect.closeTo(inner, 9)]
  // The width of 0.1 splits into 0.04 outside and 0.06 inside; the root has 0.3 of each.
  expect(widths(0)).toEqual(close(0.012, 0.018))
  expect(widths(0.5)).toEqual(close(0.04, 0.06))
  expect(widths(1)).toEqual(close(0, 0.0006))
  expect(widths(1, { tipRound: 0 })).toEqual(close(0.04, 0.06))
  expect(widths(0.64, { emarg: 1 })).toEqual(close(0.028, 0.0228))
})
