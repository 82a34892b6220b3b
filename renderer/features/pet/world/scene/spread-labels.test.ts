import { expect, test } from 'vitest'
import { liftsOf } from './spread-labels.ts'

/** A name of 40 × 10 whose middle stands at `x`. */
const name = (x: number, bottom: number) => ({ left: x - 20, right: x + 20, top: bottom - 10, bottom })
/** A bubble over it. */
const speech = (x: number, bottom: number) => ({ left: x - 60, right: x + 60, top: bottom - 30, bottom })

test.each([
  ['pets apart', [[name(0, 100)], [name(50, 100)], [name(0, 80)]], [0, 0, 0]],
  ['the one behind rises', [[name(0, 95)], [name(10, 100)]], [7, 0]],
  ['and the third over both', [[name(0, 95)], [name(10, 100)], [name(-25, 98)]], [19, 0, 10]],
  ['what is said is wider than a name', [[name(50, 85)], [name(0, 100), speech(0, 88)]], [29, 0]],
])('%s', (_, labels, lifts) => expect(liftsOf(labels)).toEqual(lifts))

test('a name comes out below all that covers it, unless that is little', () => {
  const covers = [80, 100].map((top) => ({ left: 0, right: 30, top, bottom: top + 20 }))
  expect(liftsOf([[name(0, 95)], [name(48, 95)]], covers)).toEqual([-37, 0])
})

test('a name that has to rise back under what covers it comes out above that', () => {
  const covers = [{ left: 0, right: 30, top: 80, bottom: 100 }]
  expect(liftsOf([[name(10, 105)], [name(10, 115)]], covers)).toEqual([27, 0])
})

test('a name rises over what stands at the floor', () => {
  const floor = [{ left: 0, right: 200, top: 90, bottom: 120 }]
  expect(liftsOf([[name(10, 100)], [name(10, 95)], [name(-30, 100)]], [], floor)).toEqual([12, 19, 0])
})
