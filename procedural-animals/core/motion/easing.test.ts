/*
 * Checks the easing helpers at their edges: wrap-around, endless durations, values beyond the last
 * row, and very long time steps. The table computes its values while the tests are collected, and
 * each row then only compares a number with the expected one.
 */
import { expect, test } from 'vitest'
import {
  angleDelta,
  CriticalSpring,
  envelope,
  phaseDelta,
  sampleCurve,
  softCap,
  softHinge,
} from './easing.ts'

test.each([
  ['turns the short way', angleDelta(0, 1.5 * Math.PI), -Math.PI / 2],
  ['turns the short way after many rounds', angleDelta(0.1, 0.1 + 40 * Math.PI), 0],
  ['passes the end of a cycle', phaseDelta(0.9, 0.1), 0.2],
  ['takes half a cycle forward, never back', phaseDelta(0.6, 0.1), 0.5],
  ['keeps an endless action up', envelope(60, Infinity, 0.5, 0.5), 1],
  ['fades an action out by its end', envelope(2, 2, 0.5, 0.5), 0],
  ['rounds a hinge over', softHinge(0, 0.4), 0.1],
  ['leaves a distance below the knee alone', softCap(0.9, 1, 0.05), 0.9],
  [
    'holds a curve beyond its end',
    sampleCurve(
      [
        [0, 1],
        [2, 5],
      ],
      9,
      [0],
    )[0],
    5,
  ],
  [
    'eases between rows',
    sampleCurve(
      [
        [0, 0],
        [4, 1],
      ],
      1,
      [0],
    )[0],
    0.15625,
  ],
])('%s', (_what, value, expected) => expect(value).toBeCloseTo(expected, 9))

// The steps run from a millisecond to ten seconds, with at least 50 of each. The highest value is
// tracked along the way because an overshoot would no longer show in the final position.
test('a spring comes to rest at its target without passing it, however long its steps are', () => {
  for (const dt of [0.001, 0.05, 10]) {
    const spring = new CriticalSpring()
    let highest = 0
    for (let at = 0; at < 20 / dt || at < 50; at++) highest = Math.max(highest, spring.step(1, 8, dt))
    expect([spring.x, highest]).toEqual([expect.closeTo(1, 6), expect.closeTo(1, 6)])
  }
})
