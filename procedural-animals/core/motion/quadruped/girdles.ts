import { clamp, lerp, smoothMin, smoothstep } from '../../scalar.ts'
import { approach, GRAVITY } from '../easing.ts'
import { tmpVec } from '../scratch.ts'
import { bodyToWorld } from '../surroundings.ts'
import type { QuadConfig } from './config.ts'
import { downIn, sectionDepth } from './spine.ts'
import type { QuadLeg, QuadrupedEngine } from './state.ts'
import { legPhase } from './stepping.ts'

/** Heights of shoulders and hips, as those of the body's origin below each; and what the gait adds to them. */
export interface Girdles {
  F: number
  H: number
  bobF: number
  bobH: number
}

/** Where springs of this rate take shoulders and hips to where they should be. */
export function placeGirdles(engine: QuadrupedEngine, dt: number, rate: number, out: Girdles): void {
  const { cfg, P, gait, input } = engine
  const { yS, yH } = cfg
  bobGirdles(engine, dt, out)
  const groundF = groundUnder(engine, cfg.zS)
  const groundH = groundUnder(engine, cfg.zH)
  const down = downIn(engine.qBprev)
  const clearF = yS - sectionDepth(cfg.chest, yS, down)
  const clearH = yH - sectionDepth(cfg.pelvis, yH, down)
  const crouch = clamp(input.crouch + cfg.stance.crouch, 0, 1)
  const loweredF = gait.drop * P.gaitW + (P.dropF + 0.3 * crouch) * clearF
  const loweredH = gait.drop * P.gaitW + (P.dropH + 0.18 * crouch) * clearH
  out.F = groundF - loweredF
  out.H = groundH - loweredH
  if (cfg.stride.bobSpring) {
    out.F += out.bobF
    out.H += out.bobH
    out.bobF = out.bobH = 0
  }
  thrust(engine, dt, clearF, clearH, out)
  if (P.frontHW > 0) out.F = lerp(out.F, groundF + P.frontH - yS, P.frontHW)
  if (P.headReach > 0.01 && P.headW > 0.01) out.F = lowerForHead(engine, out.F, groundF - clearF)

  const bank = engine.bank.x * (1 - P.groundW)
  out.F = groundF + (out.F + yS - groundF) * Math.cos(bank) - yS
  out.H = groundH + (out.H + yH - groundH) * Math.cos(bank) - yH
  // Springs lag behind a slope: without a lead, small quick animals would sink into hills.
  const slope = (groundF - groundH) / (cfg.zS - cfg.zH)
  const lead = (2 * engine.speed * slope) / rate
  out.F += lead
  out.H += lead
  if (P.legGait <= 0.01 || engine.air.active) return
  const give = (0.14 * crouch + lerp(0.025, 0.07, gait.gallop)) * cfg.k
  for (const leg of engine.legs) {
    if (leg.state !== 'stance') continue
    if (leg.def.front) out.F = keepInReach(engine, leg, out.F, groundF, loweredF + give, bank)
    else out.H = keepInReach(engine, leg, out.H, groundH, loweredH + give, bank)
  }
}

/** How much the gait's rhythm moves the body: 0 at rest and in the air, 1 at a walk. */
export const bobWeight = ({ speed, cfg, yawRate, bobGate }: QuadrupedEngine): number =>
  smoothstep(0.03, 0.4, speed / cfg.sq + 0.3 * Math.abs(yawRate)) * bobGate

/** A girdle rises while its feet are unloaded and sinks in the middle of their stance. */
function bobGirdles(engine: QuadrupedEngine, dt: number, out: Girdles): void {
  const { cfg, gait, load, legs, P } = engine
  const { bob, bobSpring, gallop } = cfg.stride
  const share = bobSpring ? 1 : 1 - Math.exp(-dt * lerp(28, 21, gait.gallop))
  const loadF = Math.max(footLoad(engine, legs[0]), footLoad(engine, legs[1]))
  const loadH = Math.max(footLoad(engine, legs[2]), footLoad(engine, legs[3]))
  load.F = lerp(load.F ?? loadF, loadF, share)
  load.H = lerp(load.H ?? loadH, loadH, share)
  engine.bobGate = approach(engine.bobGate, engine.air.active ? 0 : 1, dt, 0.05)
  const weight = 2 * bob * bobWeight(engine) * P.gaitW
  const centre = bobSpring ? 0.6 : 0.3
  const more = (legs[0].def.foot.type === 'unguligrade' ? 1 : 0.5) * gallop
  out.bobF = gait.bobF * (centre - load.F) * weight * lerp(1, 1 + more, gait.gallop)
  out.bobH = gait.bobH * (centre - load.H) * weight * lerp(1, 1 + 0.25 * more, gait.gallop)
}

function footLoad(engine: QuadrupedEngine, leg: QuadLeg): number {
  const { gait, cfg } = engine
  const { gallop, bobSpring } = cfg.stride
  if (bobSpring) return cycleLoad(engine, leg, gait.DL[leg.def.idx])
  const standing = leg.state === 'stance' && leg.mode === 'gait'
  const load = standing ? Math.sin(Math.PI * clamp(leg.u, 0, 1)) : 0
  return gait.gallop > 0.01 && gallop > 0
    ? lerp(load, cycleLoad(engine, leg, gait.D), gait.gallop * gallop)
    : load
}

function cycleLoad(engine: QuadrupedEngine, leg: QuadLeg, duty: number): number {
  const phase = legPhase(engine, leg)
  return phase < duty ? Math.sin((Math.PI * phase) / duty) : 0
}

/** The ground below the body's middle line. A lying body minds what is around, too. */
function groundUnder(engine: QuadrupedEngine, ahead: number): number {
  const { pos, heading, cfg, P } = engine
  const { x, z } = bodyToWorld(0, 0, ahead, heading, pos, tmpVec())
  const ground = engine.terrainH(x, z)
  if (P.groundW <= 0.01) return ground
  const dx = 0.12 * cfg.k * Math.sin(heading)
  const dz = 0.12 * cfg.k * Math.cos(heading)
  const highest = Math.max(
    ground,
    engine.terrainH(x + dx, z + dz),
    engine.terrainH(x - dx, z - dz),
    engine.terrainH(x + 0.6 * dz, z - 0.6 * dx),
    engine.terrainH(x - 0.6 * dz, z + 0.6 * dx),
  )
  return lerp(ground, highest, P.groundW)
}

/** Braking sits the hindquarters down, pushing off lowers both ends. */
function thrust(engine: QuadrupedEngine, dt: number, clearF: number, clearH: number, out: Girdles): void {
  const { cfg, P, accel, fr } = engine
  const limit = 20 * cfg.sk
  engine.thrust = approach(engine.thrust, clamp(accel.dot(fr.F), -limit, limit), dt, 0.12)
  const share = P.gaitW * cfg.stride.brake
  const moving = smoothstep(0.3, 1.5, engine.speed / cfg.sq + 0.5)
  engine.brake = clamp(-engine.thrust / GRAVITY, 0, 0.9) * share * moving
  const push = clamp(engine.thrust / GRAVITY, 0, 0.6) * share
  out.H -= (0.12 * engine.brake + 0.04 * push) * clearH
  out.F += (0.025 * engine.brake - 0.04 * push) * clearF
}

/** How far the bent neck reaches to one side, ahead or down, when it must also reach `across` to the other. */
export const neckReach = ({ neckLen }: Pick<QuadConfig, 'neckLen'>, across: number): number =>
  Math.sqrt(Math.max(0, 0.97 * neckLen * neckLen - across * across))

/** Lowers the chest, at most onto the ground, until the neck reaches what the head is to do there. */
function lowerForHead({ cfg, P, fr, J }: QuadrupedEngine, height: number, lying: number): number {
  const away = Math.hypot(P.headPos.x - fr.neckBase.x, P.headPos.z - fr.neckBase.z)
  const excess = height + J.neckBase.y - (P.headPos.y + neckReach(cfg, away))
  return excess > 0 ? Math.max(height - excess * P.headReach, Math.min(height, lying)) : height
}

/** Lowers a girdle that would pull a standing foot off the ground, but by no more than `lowest` below the ground. */
function keepInReach(
  { cfg, P, pos, heading }: QuadrupedEngine,
  { def, plant, u }: QuadLeg,
  height: number,
  ground: number,
  lowest: number,
  bank: number,
): number {
  const { k } = cfg
  const girdle = def.front ? cfg.yS : cfg.yH
  const sin = Math.sin(bank)
  const cos = Math.cos(bank)
  const above = (height + girdle - ground) / cos
  const below = bodyToWorld(def.gx * cos - above * sin, 0, def.gz, heading, pos, tmpVec())
  const awaySq = (below.x - plant.x) ** 2 + (below.z - plant.z) ** 2
  const reach = Math.sqrt(Math.max(0.01 * k * k, def.reach * def.reach - awaySq))
  const highest = Math.max(reach + plant.y + 0.03 * k - def.gx * sin - girdle, ground - lowest)
  const weight = smoothstep(0, 0.12, u) * (1 - 0.5 * smoothstep(0.9, 1, u)) * P.legGait
  const wanted = lerp(height, Math.min(height, highest), weight)
  return smoothMin(height, wanted + 0.004 * k, 0.03 * k)
}
