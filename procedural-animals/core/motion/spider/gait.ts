/*
 * Blends the two configured gaits around a speed into one gait object, overwritten in place.
 * Speeds are divided by `pace` for the lookup, and so is the step rate.
 */
import { lerp } from '../../scalar.ts'
import { blendPhase, gaitsAround } from '../easing.ts'
import type { SpiderEngine, SpiderGait } from './state.ts'

export const newGait = (): SpiderGait => ({
  name: 'walk',
  f: 1,
  D: 0.7,
  lift: 0.003,
  bob: 0,
  sway: 0,
  off: new Float64Array(8),
})

/** Writes the gait at a speed. Larger spiders step higher, but less often. */
export function gaitAt({ cfg, gait }: Pick<SpiderEngine, 'cfg' | 'gait'>, speed: number): void {
  const { gaits, size, pace } = cfg
  const v = speed / pace
  const { a, b, t } = gaitsAround(gaits, v)
  gait.name = t < 0.5 ? a.name : b.name
  // Beyond the faster gait's speed, steps quicken in proportion, but by 1.3 at most: at twice
  // `b.v` the rate is still 1.3 times `b.f`.
  gait.f = (v > b.v ? b.f * Math.min(1.3, v / Math.max(b.v, 1e-6)) : lerp(a.f, b.f, t)) / pace
  gait.D = lerp(a.D, b.D, t)
  gait.lift = lerp(a.lift, b.lift, t) * size
  gait.bob = lerp(a.bob, b.bob, t) * size
  gait.sway = lerp(a.sway, b.sway, t)
  for (let leg = 0; leg < 8; leg++) gait.off[leg] = blendPhase(a.off[leg], b.off[leg], t)
}
