/*
 * Fills the engine's gait record by blending the two table rows around a speed, scaling lengths by
 * the bird's size. The same record is rewritten and returned on each call, so a caller that needs
 * older values must copy them.
 */
import { clamp, DEG, lerp } from '../../scalar.ts'
import { blendPhase, gaitsAround, phaseDelta } from '../easing.ts'
import type { BirdEngine, BirdGait } from './state.ts'

/** The gait at a normalised speed, between the two rows around it. */
export function gaitAt({ cfg, gait }: Pick<BirdEngine, 'cfg' | 'gait'>, v: number): BirdGait {
  const { gaits, s, sq } = cfg
  const { a, b, t } = gaitsAround(gaits, v)
  gait.name = t < 0.5 ? a.name : b.name
  // Past the last row the frequency keeps rising by 0.3 per unit of speed.
  gait.f = (v > b.v ? b.f + 0.3 * (v - b.v) : lerp(a.f, b.f, t)) / sq
  gait.D = lerp(a.D, b.D, t)
  gait.lift = lerp(a.lift, b.lift, t) * s
  gait.bob = lerp(a.bob, b.bob, t) * s
  gait.hop = lerp(a.hop, b.hop, t) * s
  gait.sway = lerp(a.sway, b.sway, t) * s
  gait.pitch = lerp(a.pitch, b.pitch, t) * DEG
  gait.headBob = lerp(a.headBob, b.headBob, t)
  gait.wings = lerp(a.wings, b.wings, t)
  gait.tail = lerp(a.tail, b.tail, t)
  gait.off[0] = blendPhase(a.off[0], b.off[0], t)
  gait.off[1] = blendPhase(a.off[1], b.off[1], t)
  // 1 when both feet move together, 0 when they are half a cycle apart; an offset of 0.25 gives
  // 0.5.
  gait.hopW = 1 - clamp(Math.abs(phaseDelta(gait.off[0], gait.off[1])) / 0.5, 0, 1)
  return gait
}
