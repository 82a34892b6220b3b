import { expect, test } from 'vitest'
import { shadeColor } from './colors.ts'

test.each([
  ['#808080', 0.5, '#c0c0c0'],
  ['#ff1000', -0.5, '#800800'],
])('%s shaded by %d is %s', (color, amount, shaded) => expect(shadeColor(color, amount)).toBe(shaded))
