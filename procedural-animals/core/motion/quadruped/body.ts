import { Vector3 } from 'three'
import { clamp, lerp, smoothstep, TAU } from '../../scalar.ts'
import { approach, GRAVITY } from '../easing.ts'
import { tmpVec, UP } from '../scratch.ts'
import { forward, left } from '../surroundings.ts'
import { bobWeight, placeGirdles, type Girdles } from './girdles.ts'
import type { QuadConfig } from './config.ts'
import { buildBody, clearGround, writeSpine, type TrunkPose } from './spine.ts'
import type { QuadrupedEngine } from './state.ts'
import { turnCentre } from './steering.ts'

const girdles: Girdles = { F: 0, H: 0, bobF: 0, bobH: 0 }
const trunk: TrunkPose = { origin: new Vector3(), pitch: 0, roll: 0, flex: 0, bendF: 0, bendH: 0 }

/** Places the trunk and writes its bones. */
export function poseBody(engine: QuadrupedEngine, dt: number): void {
  const { cfg, fr, pos, heading, P } = engine
  forward(heading, fr.F)
  left(heading, fr.Lf)
  fr.pos.copy(pos)
  fr.qHeading.setFromAxisAngle(UP, heading)
  engine.poseHeading = heading

  const length = cfg.zS - cfg.zH
  const rate = girdleRate(engine)
  placeGirdles(engine, dt, rate, girdles)
  let front = engine.shY.step(girdles.F, rate, dt)
  let hind = engine.hipY.step(girdles.H, rate, dt)
  if (engine.sag.on) {
    front += engine.sag.F.x
    hind += engine.sag.H.x
    settleSag(engine, dt)
  }
  const { bobF, bobH } = girdles
  trunk.pitch =
    engine.pitch.step(Math.atan2(front - hind, length), 16 * P.bodyOmega, dt) +
    P.pitch +
    Math.atan2(bobF - bobH, length)
  const height =
    engine.height.step(atOrigin(cfg, front, hind), 20 * P.bodyOmega, dt) + atOrigin(cfg, bobF, bobH)
  trunk.roll = rollOf(engine, dt)
  bendSpine(engine, isMoving(engine) && !engine.air.active, dt)
  breathe(engine, dt)

  const lift = engine.lift + P.lift
  trunk.origin
    .set(pos.x, height + lift, pos.z)
    .addScaledVector(fr.F, P.fwd * cfg.k)
    .addScaledVector(fr.Lf, P.side * cfg.k)
  buildBody(engine, trunk)
  // The bent spine has moved the girdles: once more, so that both are where they should be.
  const missingF = front + bobF + lift + cfg.yS - fr.shC.y
  const missingH = hind + bobH + lift + cfg.yH - fr.hipC.y
  trunk.origin.y += (missingF + missingH) / 2
  trunk.pitch += Math.atan2(missingF - missingH, length)
  buildBody(engine, trunk)

  const lies = P.groundW * clamp(Math.min(P.dropF, P.dropH), 0, 1)
  engine.rests = Math.min(lies, approach(engine.rests, lies, dt, 0.5))
  const low = Math.min(1, Math.max(P.groundW, P.dropF, P.dropH))
  if (low > 0.01) clearGround(engine, trunk, low)
  engine.qBprev.copy(fr.qB)
  writeSpine(engine)
}

/** The height at the body's origin of the line through both girdles. */
const atOrigin = ({ zS, zH }: QuadConfig, front: number, hind: number) =>
  (front * -zH + hind * zS) / (zS - zH)

/** How fast shoulders and hips follow where they should be, for `CriticalSpring`. */
export const girdleRate = (engine: QuadrupedEngine): number =>
  (isMoving(engine) ? 17 : 9) * engine.P.bodyOmega

const isMoving = ({ speed, cfg, yawRate }: QuadrupedEngine) =>
  speed / cfg.sq > cfg.slowest || Math.abs(yawRate) > 0.1

function settleSag({ sag, cfg }: QuadrupedEngine, dt: number): void {
  const { F, H, wF, wH } = sag
  F.step(0, wF, dt)
  H.step(0, wH, dt)
  if (Math.abs(F.x) + Math.abs(H.x) + Math.abs(F.v) / wF + Math.abs(H.v) / wH >= 1e-5 * cfg.k) return
  sag.on = false
  F.reset(0)
  H.reset(0)
}

/** It leans into turns, lies as the ground does and sways with its steps. */
function rollOf(engine: QuadrupedEngine, dt: number): number {
  const { cfg, P, gait, speed, yawRate, pos, fr } = engine
  const lean = clamp(-Math.atan2(speed * yawRate, GRAVITY) * 0.85 * cfg.bankScale, -0.6, 0.6)
  let wanted = lean * P.gaitW * smoothstep(0.5, 2.5, (speed * speed) / (GRAVITY * cfg.legLen))
  if (P.groundW > 0.01) {
    const normal = engine.terrainN(pos.x, pos.z, tmpVec())
    wanted -= P.groundW * Math.atan2(normal.dot(fr.Lf), normal.y)
  }
  const sway =
    Math.sin(TAU * (engine.phase + 0.1)) *
    (gait.lat > 0 ? 0.03 : 0.018) *
    (1 - gait.gallop) *
    P.gaitW *
    bobWeight(engine) *
    cfg.stride.roll
  return engine.bank.step(wanted, 10, dt) + P.roll + sway
}

/** The gait flexes and sways the spine; turns bend it along their curve. */
function bendSpine(engine: QuadrupedEngine, moving: boolean, dt: number): void {
  const { cfg, P, gait, phase, speed, yawRate, fr } = engine
  const flexing = smoothstep(cfg.flexBlend[0], cfg.flexBlend[1], speed / cfg.sq) * P.gaitW
  const flex = moving ? gait.flex * Math.cos(TAU * (phase - 0.95)) * flexing : 0
  const sway = moving ? gait.lat * Math.sin(TAU * phase) * (1 - gait.gallop) * P.gaitW : 0

  const centre = turnCentre(engine)
  const pace = Math.max(speed, 0.6 * cfg.sk)
  let turnF = Math.atan2(yawRate * Math.max(0, cfg.zS - centre), pace)
  let turnH = Math.atan2(yawRate * Math.max(0, centre - cfg.zH), pace)
  const turn = Math.abs(turnF) + Math.abs(turnH)
  if (turn > 1e-6) {
    const share = (cfg.bendMax * Math.tanh(turn / cfg.bendMax)) / turn
    turnF *= share
    turnH *= share
  }
  engine.bendF = engine.latS.step(sway + (turnF / 0.4) * P.gaitW, 18, dt)
  engine.bendH = engine.latH.step(sway + (turnH / 0.6) * P.gaitW, 18, dt)
  trunk.flex = engine.flexS.step(flex, 40, dt) + P.flex
  trunk.bendF = engine.bendF + P.bend
  trunk.bendH = engine.bendH + P.bend
  fr.comp = 0.11 * cfg.k * Math.max(-0.5, trunk.flex)
}

function breathe(engine: QuadrupedEngine, dt: number): void {
  const { heat, P, fr } = engine
  const { rate, amp, pant, pantRate, pantAmp } = engine.cfg.breath
  engine.breath += dt * TAU * lerp(rate, pant ? pantRate : 2.5 * rate, heat) * P.breathRate
  fr.bs = 1 + Math.sin(engine.breath) * lerp(amp, pant ? pantAmp : 2 * amp, heat) * P.breathAmp
}
