/*
 * Checks the covert layout against the feather heights it was fitted to, then how it is shared
 * between birds and how many vertices each quality builds from it.
 */
import { expect, test } from 'vitest'
import { mulberry32 } from '../../core/noise.ts'
import { normalizeBuildOptions, QUALITY } from '../../core/quality.ts'
import { SdfModel } from '../../core/rig/sdf.ts'
import { covertCards, covertSlabs, heightOn } from './covert-layout.ts'
import { featherStack } from './covert-stack.ts'
import { chickenRig } from './skeleton.ts'
import { surfaces } from './surfaces.ts'
import { variation } from './variation.ts'

test('coverts lie over the flight feathers, however far the wing is open', () => {
  // A radius of 0 reads the single nearest cell. Where no feather comes it is −Infinity, so such
  // places pass.
  const { near } = featherStack({})
  const { core, lid } = covertSlabs({})
  for (const { outline, plane } of [core, lid]) {
    for (const [x, y] of outline) {
      // Moves each corner a tenth of the way toward (50, −15), off the very edge: (−7, −6) becomes
      // (−1.3, −6.9).
      const inside = [0.9 * x + 0.1 * 50, 0.9 * y - 0.1 * 15] as const
      expect(heightOn(plane, ...inside)).toBeGreaterThan(near(...inside, 0))
    }
  }
  for (const [i, { point, height }] of covertCards({}).entries()) {
    for (let along = 0; along <= 1; along += 0.1) {
      for (const across of [-1, 0, 1]) {
        const place = point(along, across)
        expect(height(...place), `card ${i} at ${along}, ${across}`).toBeGreaterThan(near(...place, 0))
      }
    }
  }
})

test('all adults share them, and only a crowd does without the small ones', () => {
  const draw = (sex: 'male' | 'female', variant: string) =>
    variation(mulberry32(1), normalizeBuildOptions({ sex, variant }))
  const [hen, cock] = [draw('female', 'leghorn'), draw('male', 'buff')]
  // Compares identity, not shape: both forms must lead to the same cached layout.
  expect(covertSlabs(hen.form)).toBe(covertSlabs(cock.form))
  const countAt = (quality: 'medium' | 'crowd') => {
    const context = {
      rig: chickenRig(hen.form),
      params: hen,
      Q: QUALITY[quality],
      quality,
      model: new SdfModel(),
    }
    const { nV, pos, nrm, comb } = surfaces(context)
    expect([pos, nrm, comb].every((numbers) => numbers.every(Number.isFinite))).toBe(true)
    return nV
  }
  // 27 flight feathers a side; then ten primaries have a covert each, and each forearm eight.
  expect(countAt('crowd')).toBe(2 * 27 * 24)
  // 37 is the 27 flight feathers and ten primary coverts, with 42 vertices each; the eight forearm
  // cards have 110 each, which makes 4868 for both sides.
  expect(countAt('medium')).toBe(2 * (37 * 42 + 8 * 110))
})
