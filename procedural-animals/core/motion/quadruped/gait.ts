import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { approach, blendPhase, fract, gaitsAround } from '../easing.ts'
import type { QuadGait, QuadrupedEngine } from './state.ts'

const BLENDED = [
  'f',
  'D',
  'liftF',
  'liftH',
  'bobF',
  'bobH',
  'flex',
  'lat',
  'fold',
  'lead',
  'heel',
  'drop',
  'width',
] as const
const LENGTHS = ['liftF', 'liftH', 'bobF', 'bobH', 'drop', 'lead'] as const

/** The gait at a normalised speed. */
export function gaitAt({ cfg, gait, sv, legs, phase, speed }: QuadrupedEngine, v: number): QuadGait {
  const { gaits, s, sq, stride } = cfg
  const { a, b, t } = gaitsAround(gaits, v)
  gait.name = t < 0.5 ? a.name : b.name
  for (const key of BLENDED) gait[key] = lerp(a[key], b[key], t)
  for (let leg = 0; leg < 4; leg++) gait.off[leg] = blendPhase(a.off[leg], b.off[leg], t)
  // A faster run than the table knows still quickens the legs.
  if (v > b.v) gait.f = b.f + 0.02 * (v - b.v)
  gait.f /= sq
  for (const key of LENGTHS) gait[key] *= s
  gait.gallop = smoothstep(cfg.gallopBlend[0], cfg.gallopBlend[1], v)

  const eased = smoothstep(0, 1, phase)
  for (let at = 0; at < 4; at++) {
    sv.x[at] = lerp(sv.a[at], sv.b[at], eased) * (1 - 0.5 * gait.gallop) * stride.vary
  }
  gait.f *= 1 + 0.025 * sv.x[0]
  gait.liftF *= 1 + 0.1 * sv.x[1]
  gait.liftH *= 1 + 0.1 * sv.x[2]
  gait.bobF *= 1 + 0.12 * sv.x[3]
  gait.bobH *= 1 + 0.12 * sv.x[3]

  const hoofed = cfg.legs[0].foot.type === 'unguligrade'
  const lowAtGallop = lerp(0.6, hoofed ? 1.5 : 0.8, stride.gallop)
  gait.drop +=
    cfg.moveCrouch * Math.min(cfg.yS, cfg.yH) * smoothstep(0.02, 0.5, v) * lerp(1, lowAtGallop, gait.gallop)

  // A foot stands no longer than the body takes to pass over its reach.
  for (const { def, sweep } of legs) {
    const stretch = def.front && hoofed ? 1 + 0.45 * gait.gallop * stride.gallop : 1
    const reach = sweep * cfg.reachDuty * stretch
    gait.DL[def.idx] = speed > 0.001 && reach > 0 ? clamp((gait.f * reach) / speed, 0.04, gait.D) : gait.D
  }
  return gait
}

/** Chooses the frame's gait and advances the stride. Returns whether the animal steps: it does so to turn, too. */
export function stepGait(engine: QuadrupedEngine, dt: number): boolean {
  const { cfg, input, band, gait, sv, state } = engine
  const speed = Math.max(engine.speed / cfg.sq, 0.8 * Math.abs(engine.yawRate))
  const moving = speed > cfg.slowest
  const asked = input.gait !== null && Object.hasOwn(cfg.gaitBands, input.gait) && cfg.gaitBands[input.gait]
  if (asked) band.range = asked
  band.w = approach(band.w, asked && moving ? 1 : 0, dt, 0.12)
  const held = band.range && band.w > 0.0001
  gaitAt(engine, held ? lerp(speed, clamp(speed, band.range![0], band.range![1]), band.w) : speed)

  if (moving) {
    const phase = fract(engine.phase + gait.f * dt)
    if (phase < engine.phase) {
      for (let at = 0; at < 4; at++) {
        sv.a[at] = sv.b[at]
        sv.b[at] = 2 * engine.randS() - 1
      }
    }
    engine.phase = phase
  }
  state.stats.gait = moving ? gait.name : 'stand'
  state.stats.freq = moving ? gait.f : 0
  state.stats.duty = gait.D
  return moving
}
