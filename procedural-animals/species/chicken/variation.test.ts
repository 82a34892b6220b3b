/*
 * Checks the drawing of a chicken's traits with a constant in place of chance, so that sizes and
 * picks can be reckoned by hand.
 */
import { expect, test } from 'vitest'
import { normalizeBuildOptions, type BuildRequest } from '../../core/quality.ts'
import { variation } from './variation.ts'

/** Draws only `value`, and counts. */
function draw(request: BuildRequest, value = 0.5) {
  let draws = 0
  const params = variation(() => (draws++, value), normalizeBuildOptions(request))
  return { ...params, draws }
}

// A red cock of 3 kg has the size cbrt(3 / 2) = 1.1447. Its form holds two more bell draws than a
// hen's, of three numbers each, which takes 32 draws to 38.
test.each<[BuildRequest, number, number]>([
  [{ sex: 'female', variant: 'red' }, 1, 32],
  [{ sex: 'male', variant: 'red' }, 1.1447, 38],
  [{ sex: 'female', variant: 'leghorn' }, 0.9655, 32],
  [{ sex: 'male', variant: 'buff' }, 1.2386, 38],
  [{ sex: 'male', age: 'juvenile' }, 0.3, 17],
])('%o has its size, and always as many draws', (request, size, draws) => {
  const chicken = draw(request)
  expect([chicken.size, chicken.draws]).toEqual([expect.closeTo(size, 4), draws])
})

test('draws what nobody asked for', () => {
  // An unknown variant is drawn like a missing one; 0.01 falls under the first threshold for
  // breed, sex and age.
  expect(draw({ variant: 'dodo' }, 0.01)).toMatchObject({
    breed: 'red',
    sex: 'male',
    age: 'juvenile',
    warps: [],
  })
  expect(draw({}, 0.99)).toMatchObject({
    breed: 'speckled',
    variant: 'speckled',
    sex: 'female',
    age: 'adult',
  })
  expect(draw({ sex: 'male', age: 'juvenile' }).form.sickles).toBeUndefined()
})
