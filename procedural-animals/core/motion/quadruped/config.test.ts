import { expect, test } from 'vitest'
import { cheetahRig } from '../../../species/cheetah/skeleton.ts'
import type { AnimalData } from '../../animal-data.ts'
import { DEG } from '../../scalar.ts'
import { createMotionEngine } from '../create.ts'
import { quadrupedConfig } from './config.ts'
import type { QuadrupedMotion } from './table.ts'

const { J, BONES } = cheetahRig()
/** A skeleton without skin. */
const bare = (params: AnimalData['params']) =>
  ({ params, joints: J, refJoints: J, bones: BONES, eyes: [] }) as unknown as AnimalData

const table: QuadrupedMotion = {
  gaits: [
    { name: 'walk', v: 0, off: [0.2, 0.7, 0, 0.5] },
    { name: 'walk', v: 1.2, off: [0.2, 0.7, 0, 0.5] },
    { name: 'trot', v: 2.5, off: [0.5, 0, 0, 0.5] },
  ],
  tail: { sway: 3, carriage: [[0, [0, 90]]] },
  variants: { lively: { tail: { wag: 2 }, turnRate: 4 } },
}

test('scales speeds and turns with the animal, and fills in what a table leaves out', () => {
  const cfg = quadrupedConfig(table, bare({ size: 4 }))
  expect(cfg).toMatchObject({ sq: 2, maxSpeed: 24, turnRate: 1.2, gears: { walk: 2.4, trot: 6 } })
  expect(cfg.gaitBands).toEqual({ walk: [0, 1.2], trot: [2.5, 2.5] })
  expect(cfg.legs.map(({ key }) => key)).toEqual(['FL', 'FR', 'HL', 'HR'])
  expect(cfg.chinLocal.length()).toBeGreaterThan(0)
})

test('lays a variant over its table, record by record', () => {
  const { tail, turnRate } = quadrupedConfig(table, bare({ variant: 'lively' }))
  expect(tail).toMatchObject({ sway: 3, wag: 2, stiffness: 1 })
  expect(turnRate).toBe(4)
})

test('spreads a short list of pitches over the whole tail', () => {
  const [speed, ...pitches] = quadrupedConfig(table, bare({})).tailCarry![0]
  expect([speed, pitches.length, pitches[0]]).toEqual([0, 10, 0])
  expect(pitches[3] / DEG).toBeCloseTo(30, 9)
  expect(pitches[9] / DEG).toBeCloseTo(90, 9)
})

test('says what is missing', () => {
  expect(() => quadrupedConfig({}, bare({}))).toThrow(
    'procedural-animals quadruped: species.motion.gaits is required',
  )
  expect(() => createMotionEngine('fish' as 'bird', {} as never)).toThrow(
    'procedural-animals: no motion engine for body plan "fish"',
  )
})
