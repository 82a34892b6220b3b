/*
 * Checks how birdConfig turns a motion table and a skeleton into one bird's measures, and how
 * fitNeckCurve recovers a curve from joints laid on it. No bird is moved: the tests pass either a
 * minimal table with a few overrides or the chicken's own, then look at the resulting fields.
 * Joints and bones come from one chicken rig that the tests share, so none of them may change it
 * in place.
 */
import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { CHICKEN_MOTION } from '../../../species/chicken/motion.ts'
import { chickenRig } from '../../../species/chicken/skeleton.ts'
import type { AnimalData } from '../../animal-data.ts'
import { birdConfig } from './config.ts'
import { fitNeckCurve, pointAtArcLength, sampleBezier } from './neck-curve.ts'
import type { BirdMotion } from './table.ts'

const { J, BONES } = chickenRig({ headK: 1.12 })
/** A skeleton without skin. */
const bare = (params: object, bones = BONES) =>
  ({ params, joints: J, refJoints: J, bones, eyes: [] }) as unknown as AnimalData
/**
 * Gaits are the one group of the table without a default, so this is about the least that
 * birdConfig accepts.
 */
const table: BirdMotion = { gaits: [{ name: 'walk', v: 0 }] }

test('scales speeds and lengths with the bird, and fills in what a table leaves out', () => {
  const cfg = birdConfig({ ...table, maxSpeed: 7 }, bare({ size: 4 }))
  // Size 4 has the root 2: speeds double (walk 0.5 to 1, climb −5 to −10), clearance grows
  // fourfold from 1.5 to 6, and the turn rate halves from 4 to 2. The flight limit of 14 would
  // become 28 but is capped by the bird's own 7 × 2. Deceleration is not scaled.
  expect(cfg.gears).toEqual({ walk: 1, fly: 20 })
  expect(cfg.flight).toMatchObject({ clearance: 6, cruise: 20, maxSpeed: 14, climbDown: -10 })
  expect(cfg.ground).toMatchObject({ maxSpeed: 4, turnRate: 2, decel: 5 })
  expect(cfg.headR).toBeCloseTo(0.2 * cfg.billLocal.length(), 9)
})

test('lays a variant over its table, record by record, and then what one bird changes', () => {
  const changed: BirdMotion = {
    ...table,
    flight: { cruise: 6 },
    variants: { golden: { flight: { shape: { neck: 2 } } } },
    // These groups replace the table's whole; what the new tail leaves out, such as walkBob, then
    // comes from the defaults.
    individual: () => ({ tail: { sway: 9 } }),
  }
  const { flight, shape, tail } = birdConfig(changed, bare({ variant: 'golden' }))
  // Cruise survives although the variant has a flight record of its own. The neck's 2 is clamped
  // to 0.9.
  expect([flight.cruise, shape!.neck, tail.sway]).toEqual([6, 0.9, 9])
})

test('a wing without a hard beat works harder with its own', () => {
  const { wing } = birdConfig(
    { ...table, wing: { ...CHICKEN_MOTION.wing!, flap: { freq: 5 }, power: undefined } },
    bare({}),
  )
  // The hard beat takes 5 from the table's flap instead of its default 6, while `down` stays at
  // each beat's own default.
  expect([wing.flap.freq, wing.power.freq, wing.flap.down, wing.power.down]).toEqual([5, 5, 0.55, 0.52])
})

test('measures wings, tail and neck by the bones that are there', () => {
  const whole = birdConfig({ ...table, feathers: CHICKEN_MOTION.feathers }, bare({}))
  expect([whole.pri.length, whole.sec.length, whole.rec.length, whole.neckN]).toEqual([10, 10, 7, 4])
  // Three arm lengths, the longest primary (0.18) and the shoulder's distance from the middle make
  // 0.45 m a side, 0.9 m in all.
  expect(whole.span).toBeCloseTo(2 * (0.077 + 0.07 + 0.066 + 0.18 + 0.057), 9)
  const plucked = birdConfig(
    { ...table, feathers: CHICKEN_MOTION.feathers },
    bare(
      {},
      BONES.filter(({ region }) => region !== 'feather'),
    ),
  )
  // With no tail feathers the longest counts as 0, so flight leaves the tail's angle alone.
  expect([plucked.tailFlightK, plucked.pri]).toEqual([0, []])
  expect(whole.span - plucked.span).toBeCloseTo(0.36, 9)
})

test('a chick flies less far than a hen, and only a cock crows', () => {
  const config = (age: string, sex: string) => birdConfig(CHICKEN_MOTION, bare({ form: {}, age, sex }))
  expect(config('juvenile', 'male').flight.maxTime).toBe(0.6)
  expect(config('juvenile', 'male').actions.idle).toBeUndefined()
  expect(config('adult', 'male').actions).toMatchObject({ attack: { style: 'spur' }, idle: { crow: 0.22 } })
  expect(config('adult', 'female').actions.idle).toBeUndefined()
})

test('finds the curve on which neck joints were laid', () => {
  const base = new Vector3()
  const head = new Vector3(0, 0.1, 0.02)
  const leaving = new Vector3(0, 0.8, 0.6)
  const arriving = new Vector3(0, 1, 0)
  const points = Array.from({ length: 201 }, () => new Vector3())
  const lengths = new Float64Array(201)
  // The base is the origin, so head.length() is the straight distance, and 0.42 is the ratio that
  // the fit should find again as neckK0.
  const arc = sampleBezier(base, leaving, head, arriving, 0.42 * head.length(), points, lengths)
  const joints = Array.from({ length: 9 }, (_, i) =>
    pointAtArcLength(points, lengths, (arc * i) / 8, new Vector3()),
  )
  const fit = fitNeckCurve(joints)
  // The ratio may be off by 0.05, the arc only by half a millimetre.
  expect(fit.neckK0).toBeCloseTo(0.42, 1)
  expect(fit.neckArc).toBeCloseTo(arc, 3)
  expect(fit.neckT0.angleTo(leaving)).toBeLessThan(0.05)
  expect(fitNeckCurve([base, head])).toMatchObject({
    neckK0: 0.02,
    neckArc: expect.closeTo(head.length(), 9),
  })
})

test('says what is missing', () => {
  // Absent gaits become an empty list, which throws before any joint is read.
  expect(() => birdConfig({}, bare({}))).toThrow('procedural-animals bird: species.motion.gaits is required')
})
