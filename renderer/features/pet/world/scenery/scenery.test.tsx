import { expect, test } from 'vitest'
import { render } from '../../../../../test/dom.tsx'
import { CampoScenery } from '../countryside/scenery.tsx'
import { GrassField } from './meadow.tsx'
import { closedCurvePath, openCurvePath, parkMiller, ridgePoints } from './seeded.ts'

test.each([7, 0, -10, 123456789])('seed %i gives numbers in [0, 1), always the same', (seed) => {
  const [next, again] = [parkMiller(seed), parkMiller(seed)]
  for (let i = 0; i < 500; i++) {
    const value = next()
    expect(value >= 0 && value < 1).toBe(true)
    expect(again()).toBe(value)
  }
})

test('curves run through their points, and back to the first where they close', () => {
  expect(
    openCurvePath([
      [0, 0],
      [6, 3],
    ]),
  ).toBe('M0 0C1 0.5 5 2.5 6 3')
  expect(
    closedCurvePath([
      [0, 0],
      [9, 0],
      [0, 9],
    ]),
  ).toBe('M0 0C1.5 -1.5 9 -1.5 9 0C9 1.5 1.5 9 0 9C-1.5 9 -1.5 1.5 0 0Z')
})

test('a horizon reaches its end and keeps to its height', () => {
  const points = ridgePoints(-10, 490, 62, 6, 40, 3)
  expect(points.map(([x]) => x)).toEqual([-10, 30, 70, 110, 150, 190, 230, 270, 310, 350, 390, 430, 470, 490])
  expect(points.every(([, y]) => y >= 56 && y <= 68)).toBe(true)
})

test('nothing grows on avoided ground', async () => {
  const field = { x0: 0, x1: 10, y0: 0, y1: 10, n: 5, seed: 1 }
  const host = await render(<svg>{<GrassField {...field} avoid={() => true} />}</svg>)
  expect(host.querySelector('path')).toBeNull()
})

test('two pictures on one page keep their paints apart', async () => {
  const host = await render([<CampoScenery key={1} />, <CampoScenery key={2} />])
  const ids = [...host.querySelectorAll('[id]')].map(({ id }) => id)
  expect(new Set(ids).size).toBe(ids.length)
})
