import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { type Egg, EGG_PATTERNS } from '#shared/pet/egg.ts'
import { drawingFaults } from '../../test/graphics/markup.ts'
import { EggArt } from './egg.tsx'

const draw = (more: Partial<Egg>, taps = 0, required = 25) => {
  const egg: Egg = { palette: 'rubi', shape: 'alto', seed: 5, pattern: 'spots', sparkle: true, ...more }
  return renderToStaticMarkup(createElement(EggArt, { egg, taps, required }))
}

test.each([
  [1, 25, 0],
  [2, 25, 1],
  [17, 25, 8],
  [40, 25, 12],
  [5, 0, 0],
])('%i taps of %i make %i cracks', (taps, required, cracks) => {
  expect(draw({}, taps, required).split('egg-crack').length - 1).toBe(cracks)
})

test.each(EGG_PATTERNS)('an egg with %s follows from its seed', (pattern) => {
  const egg = draw({ pattern }, 17)
  expect(drawingFaults(egg)).toEqual([])
  expect(draw({ pattern }, 17)).toBe(egg)
  expect(draw({ pattern, seed: 6 }, 17)).not.toBe(egg)
})
