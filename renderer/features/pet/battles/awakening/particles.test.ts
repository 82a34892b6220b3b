/*
 * Runs the particle field without a canvas, on seeded randomness, so each run sees the same
 * particles. It checks the cap, the pace of an emitter, the pull towards a target and the curve of
 * the opacity.
 */
import { expect, test } from 'vitest'
import { mulberry32 } from '#shared/random.ts'
import { createAwakeningField, MOST_PARTICLES, opacityOf, type Particle } from './particles.ts'

const SIZE = { width: 800, height: 500 }
const SPARK = { x: 0, y: 0, colors: ['white'] }

test('no more than 520 particles live, and a stall is not made up for', () => {
  const field = createAwakeningField(mulberry32(1))
  field.burst({ ...SPARK, n: 500 })
  // Just 20 of these 70 still fit.
  field.burst({ ...SPARK, n: 70 })
  expect(field.particles).toHaveLength(MOST_PARTICLES)
  field.clear()

  field.ambient('dust', { kind: 'dust', rate: 20 })
  // 20 a second for 0.05 s makes exactly one particle a step.
  field.step(0.05, SIZE)
  field.step(0.05, SIZE)
  expect(field.particles).toHaveLength(2)
  field.ambient('dust')
  field.step(0.05, SIZE)
  expect(field.particles).toHaveLength(2)
})

test('what is pulled flies to its target and vanishes there', () => {
  const field = createAwakeningField(mulberry32(2))
  const target = { x: 400, y: 250 }
  field.ambient('pull', { kind: 'pull', rate: 20, ...target })
  field.step(0.05, SIZE)
  field.ambient('pull')
  const [particle] = field.particles
  const distance = () => Math.hypot(particle.x - target.x, particle.y - target.y)
  const atFirst = distance()
  // 0.24 s in all, well under the shortest life of a pulled particle, 0.9 s.
  for (let i = 0; i < 12; i++) field.step(0.02, SIZE)
  expect(distance()).toBeLessThan(atFirst)
  // 10 px is within the 14 at which a particle is swallowed.
  Object.assign(particle, { x: target.x + 10, y: target.y })
  field.step(0.001, SIZE)
  expect(field.particles).toHaveLength(0)
})

test.each([
  [1, 0.2],
  [13 / 15, 1],
  [0.1, 0.3],
])('with %f of its life left, a particle has the opacity %f', (life, opacity) => {
  expect(opacityOf({ life, max: 1 } as Particle)).toBeCloseTo(opacity)
})
