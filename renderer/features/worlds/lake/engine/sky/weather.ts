import { AdditiveBlending, LineBasicMaterial, PointsMaterial } from 'three'
import { addFireflies } from '../../../stage/view/ambience.ts'
import type { Tackle } from '../tackle/tackle.ts'
import type { LakeKit } from '../lake-kit.ts'
import { addFalling } from './falling.ts'

/** Rings on the ground and on the water, in a second of the strongest rain. */
const SPLASHES_PER_S = 36

export function addWeather(kit: LakeKit, ripple: Tackle['ripple']): void {
  const { particles } = kit.prof
  const around = { swing: undefined, above: 11, box: [60, 26, 60] } as const

  addFalling(
    kit,
    { ...around, count: particles, fallsPerS: 54, length: 0.55 },
    new LineBasicMaterial({ name: 'rain', color: '#cfe3f5' }),
    ({ rain, weights }) => 0.55 * rain * (1 - weights.neve),
  )
  addFalling(
    kit,
    { count: particles, box: [60, 22, 60], above: 9, fallsPerS: 1.8, swing: [0.6, 1] },
    new PointsMaterial({ name: 'snow', size: 0.14 }),
    ({ rain, weights }) => 0.9 * Math.max(rain, 0.25) * weights.neve,
  )
  addFalling(
    kit,
    { count: Math.round(particles / 4), box: [60, 13, 60], above: 5.5, fallsPerS: -1.2, swing: [0.24, 2] },
    new PointsMaterial({ name: 'embers', color: '#ff8a3d', size: 0.12, blending: AdditiveBlending }),
    ({ weights }) => 0.9 * weights.lava,
  )

  let due = 0
  kit.onFrame(({ dt, rain, target, weights }) => {
    due += SPLASHES_PER_S * rain * (1 - weights.neve) * dt
    for (; due >= 1; due--) {
      const [x, z] = [target.x, target.z].map((middle) => middle + 30 * (Math.random() - 0.5))
      ripple(x, z, { size: 0.3, life: 0.6 })
    }
  })

  addFireflies(
    kit,
    kit.shared.target.value,
    ({ night, rain, weights }) => night * (weights.prado + weights.bosque + 0.6 * weights.brejo) * (1 - rain),
  )
}
