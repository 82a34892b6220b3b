import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { fract } from '../easing.ts'
import { isFlying } from './body.ts'
import type { BirdEngine } from './state.ts'

/** The stroke of this moment. */
export interface WingStroke {
  /** From 1 at the top to −1 at the bottom. */
  height: number
  /** How far it is into the way down, and into the way up: 0 at both ends, 1 midway. */
  down: number
  up: number
  /** Width of the beat against the full one. */
  share: number
  /** Between the beat of level flight and the hard one. */
  hard: number
}

export const stroke: WingStroke = { height: 0, down: 0, up: 0, share: 0, hard: 0 }

/** Advances the wing beat of flight, or the one that an action asks for. */
export function beatWings(engine: BirdEngine, dt: number): void {
  const { cfg, P, fl, state } = engine
  const { flap, power } = cfg.wing
  const flying = isFlying(engine)
  const effort = flying ? smoothstep(0.5, 1, fl.power) : 0
  const light = flap.amp * lerp(0.7, 1, smoothstep(0.2, 0.5, fl.power))
  let freq = flying ? lerp(flap.freq, power.freq, effort) : 0
  let amp = flying ? lerp(light, power.amp, effort) * (1 - fl.glide) : 0
  const asked = clamp(engine.flapS.step(P.flap, 9, dt), 0, 1)
  if (asked > 0.001) {
    freq = lerp(freq, 1.05 * power.freq, asked)
    amp = lerp(amp, power.amp * P.flapAmp, asked)
  }
  fl.amp = Math.max(0, fl.ampS.step(amp, 10, dt))
  if (freq > 0) fl.freq = freq
  if (fl.amp > 0.01 || freq > 0) {
    const before = fl.psi
    fl.psi = fract(before + fl.freq * dt)
    if (fl.psi < before && fl.amp > 0.05) {
      fl.beatCount++
      if (flying || P.flap > 0.3) engine.emit('wingbeat', { amp: fl.amp })
    }
  }
  state.stats.flapFreq = fl.amp > 0.05 ? fl.freq : 0

  const hard = clamp(engine.strokeS.step(clamp(effort + 0.8 * asked, 0, 1), 8, dt), 0, 1)
  const downShare = lerp(flap.down, power.down, hard)
  const goesDown = fl.psi < downShare
  const t = Math.PI * (goesDown ? fl.psi / downShare : (fl.psi - downShare) / (1 - downShare))
  stroke.height = goesDown ? Math.cos(t) : -Math.cos(t)
  stroke.down = goesDown ? Math.sin(t) ** 2 : 0
  stroke.up = goesDown ? 0 : Math.sin(t) ** 2
  stroke.share = fl.amp / Math.max(0.001, lerp(flap.amp, power.amp, hard))
  stroke.hard = hard
}
