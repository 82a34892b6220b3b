/*
 * Runs 500 seeded races and checks that the curves repeat, finish in the given order and stay
 * within their time limits, then checks how equal progress is ranked.
 */
import { expect, test } from 'vitest'
import { mulberry32, shuffled } from '#shared/random.ts'
import { raceCurves, raceProgress, standings } from './race.ts'

test('the horses cross the line in the order that is paid, and in time', () => {
  const random = mulberry32(11)
  for (let race = 0; race < 500; race++) {
    const order = shuffled(random, [0, 1, 2, 3, 4, 5])
    const curves = raceCurves(race * 8_345_671, order)
    expect(raceCurves(race * 8_345_671, order)).toEqual(curves)
    // Finishes lie at least 0.14 s apart and the clock steps by 0.05 s, so two horses cannot first
    // appear in the same step.
    const crossed: number[] = []
    for (let t = 0; t <= 19; t += 0.05)
      curves.forEach((curve, lane) => {
        if (raceProgress(curve, t) >= 1 && !crossed.includes(lane)) crossed.push(lane)
      })
    expect(crossed, `race ${race}`).toEqual(order)
    // The latest possible finish is 14.8 + 5 × 0.74 = 18.5 s.
    const [first, last] = [curves[order[0]].finish, curves[order[5]].finish]
    expect(first).toBeGreaterThanOrEqual(13.4)
    expect(first).toBeLessThan(14.8)
    expect(last).toBeLessThan(18.6)
    const atEnd = curves.map((curve) => raceProgress(curve, 60))
    expect(Math.max(...atEnd)).toBeLessThanOrEqual(1.06)
  }
})

test('horses side by side keep the order of their lanes', () => {
  expect(standings([0.2, 0.5, 0.2, 0.9, 0, 0])).toEqual([3, 1, 0, 2, 4, 5])
})
