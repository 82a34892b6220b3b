/*
 * Checks what a build settles before meshing: cleaned options, parameters drawn from the seed, and
 * thin shapes adapted to coarse cells.
 */
import { expect, test } from 'vitest'
import cheetah from '../../species/cheetah/index.ts'
import { normalizeBuildOptions } from '../quality.ts'
import { SdfModel } from '../rig/sdf.ts'
import { planBuild, thickenThinPrims } from './prepare.ts'

// Seeds become unsigned 32-bit whole numbers: -1 wraps to 4294967295 and 7.9 loses its fraction.
// The quality `toString` exists on plain objects by inheritance, yet must not count as a known
// one.
test.each([
  [undefined, 1],
  [0, 0],
  [-1, 4294967295],
  [7.9, 7],
  [NaN, 0],
])('seed %s builds as %s', (seed, built) => {
  expect(normalizeBuildOptions({ seed, quality: 'toString' })).toMatchObject({ seed: built, quality: 'high' })
})

test('overrides replace what was drawn, but not the seed', () => {
  const plan = (seed: number, overrides = {}) => planBuild(cheetah, { seed, overrides }).params
  expect(plan(3_400_000_001)).toEqual(plan(3_400_000_001))
  // With the seeds made equal, any difference left comes from the drawn values.
  expect(plan(1)).not.toEqual({ ...plan(2), seed: 1 })
  expect(plan(5, { size: 3, warps: [], seed: 9 })).toEqual({ ...plan(5), size: 3, warps: [] })
})

test('coarse meshes thicken what is thin, without its hollows', () => {
  const model = new SdfModel()
  const thin = { bone: 'head', thin: true }
  const c = [0, 0, 0] as const
  const ear = model.ell({ ...thin, c, r: [0.03, 0.02, 0.0005] })
  const cut = model.ell({ ...thin, c, r: [0.03, 0.02, 0.0005], carve: true })
  const hollow = model.ell({ ...thin, c, r: [0.03, 0.02, 0.0015], carve: true })
  const fin = model.fin({ ...thin, o: c, u: [1, 0, 0], v: [0, 1, 0], t: 0.001, poly: [[0, 0]] })
  // Below a `res` of 1.9 nothing changes.
  thickenThinPrims(model, 1.3, 0.001)
  expect(ear.P[14]).toBe(0.0005)
  // The limit is now 2 * 0.001 = 0.002. `cut` is 2 * 0.0005 = 0.001 thick and leaves the body part
  // with its radii untouched; `hollow`, at 0.003, stays.
  thickenThinPrims(model, 2, 0.001)
  expect([...ear.P.slice(12), cut.P[14], fin.P[12], fin.P[13]]).toEqual([
    0.03, 0.02, 0.002, 0.0005, 0.002, 0.002,
  ])
  expect(model.forPart('body')).toEqual([ear, hollow, fin])
})
