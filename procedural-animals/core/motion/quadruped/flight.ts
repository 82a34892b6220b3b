/*
 * Takes the body through a leap and gives the feet back to the gait on landing. `takeOff` stores
 * the launch in `engine.air`, `fly` turns the time since then into a lift above `pos`, and
 * `touchDown` plants or swings the legs and passes the impact to the sag springs.
 */
import { clamp } from '../../scalar.ts'
import { GRAVITY } from '../easing.ts'
import { neutralContact } from './foot-place.ts'
import type { QuadrupedEngine } from './state.ts'
import { footstep, legPhase, plantFoot, startSwing } from './stepping.ts'

/** Leaves the ground at these speeds, in metres per second. */
export function takeOff(engine: QuadrupedEngine, up: number, ahead: number): void {
  const { air, pos, lift, state, emit } = engine
  air.active = true
  air.t = 0
  air.vy = up
  air.vh = ahead
  air.y0 = pos.y + lift
  air.T = (2 * up) / GRAVITY
  engine.speed = ahead
  state.grounded = false
  emit('takeoff', {})
}

export function fly(engine: QuadrupedEngine, dt: number): void {
  const { air, pos } = engine
  if (!air.active) return
  air.t += dt
  engine.lift = air.y0 + air.vy * air.t - (GRAVITY / 2) * air.t * air.t - pos.y
  // Landing needs 0.05 seconds in the air and a body on its way down, so a leap that begins at
  // ground level does not end at once.
  if (air.t > 0.05 && engine.lift <= 0 && air.vy < GRAVITY * air.t) touchDown(engine)
}

export function touchDown(engine: QuadrupedEngine): void {
  const { cfg, air, legs, gait, state, emit, pos } = engine
  air.active = false
  // Must precede the clearing of `lift`, whose part below ground goes into the sag.
  sagOnLanding(engine)
  engine.lift = 0
  state.grounded = true

  const moving = engine.speed / cfg.sq > 0.06
  for (const leg of legs) {
    const phase = legPhase(engine, leg)
    const duty = gait.DL[leg.def.idx]
    leg.prevPhase = phase
    const early = phase < 0.85 * duty
    if (leg.state === 'swing' && !(early && leg.w > 0.6)) leg.windowUsed = true
    else if (!moving || early) {
      // The foot lands where it would be this far into its stance: at phase 0.3 of a 0.6 duty
      // `passed` is 0.5 and the lead cancels to zero.
      const passed = moving ? phase / duty : 0.3
      const lead = moving ? Math.min(((engine.speed * duty) / gait.f) * 0.5, leg.def.leadMax) : 0
      neutralContact(engine, leg.def, lead * (1 - 2 * passed), 0, leg.land, leg)
      plantFoot(engine, leg, passed)
      footstep(engine, leg, 1)
    } else {
      leg.windowUsed = true
      leg.betaLast = 0
      startSwing(engine, leg, Math.max(0.08, (1 - phase) / gait.f))
    }
  }
  emit('land', { position: pos.clone(), speed: engine.speed })
  engine.actionsLayer.onLand()
}

/** Shoulders and hips give, by at most 0.4 of what is between belly and ground. */
function sagOnLanding({ cfg, air, sag, lift }: QuadrupedEngine): void {
  const give = cfg.actions.jump?.give ?? 1
  const impact = clamp(GRAVITY * air.t - air.vy, 0, 4 * cfg.sk) * give
  const below = Math.min(0, lift)
  const softest = 17 / cfg.sk
  sag.F.x += below
  sag.F.v -= 0.9 * impact
  sag.H.x += below
  sag.H.v -= 1.1 * impact
  const rate = (speed: number, { y, hh }: { y: number; hh: number }) => {
    const depth = 0.4 * Math.max(0.001 * cfg.k, y - hh)
    // A critically damped spring struck at speed v gives way by at most v / (e · rate). Speed 5
    // and depth 0.1 thus ask for a rate of about 18.4.
    return Math.max(softest, -speed / (Math.E * depth))
  }
  const wF = rate(sag.F.v, cfg.chest)
  const wH = rate(sag.H.v, cfg.pelvis)
  sag.wF = sag.on ? Math.max(sag.wF, wF) : wF
  sag.wH = sag.on ? Math.max(sag.wH, wH) : wH
  sag.on = true
}
