/*
 * Supplies the rules by which the general action layer runs a four-legged animal, and the idle
 * motion that plays when nothing else does. Shared actions are merged with those of the species,
 * then the layer asks the rules when an action may be interrupted, when a posture has been reached
 * and how fast things fade. Postures carry spring values for front and hind, which pass from one
 * posture to the next and decide when it has settled. Idling keeps its timers in the layer's
 * `idle` record and its foot offsets on the legs.
 */
import { Vector3 } from 'three'
import { TAU } from '../../scalar.ts'
import { ActionLayer } from '../action-layer.ts'
import type { ActionRules } from '../actions.ts'
import { easeField } from '../ease-pose.ts'
import { bodyToWorld } from '../surroundings.ts'
import { QUADRUPED_ACTIONS, QUADRUPED_POSTURES } from './actions.ts'
import type {
  QuadLayer,
  QuadOneShot,
  QuadOneShotDefinition,
  QuadPlan,
  QuadPosture,
  QuadPostureDefinition,
} from './hooks.ts'
import { resetQuadPose, type QuadPose } from './pose.ts'
import type { QuadrupedEngine } from './state.ts'

/** In the order in which animals list them. */
const NAMES = 'idle jump sit lie sleep eat drink attack hit death stand'.split(' ')

export function quadrupedLayer(engine: QuadrupedEngine): QuadLayer {
  const { hooks } = engine
  const postures: Record<string, QuadPostureDefinition> = { ...QUADRUPED_POSTURES }
  const oneshots: Record<string, QuadOneShotDefinition> = { ...QUADRUPED_ACTIONS }
  // A species' action replaces the shared one of the same name and kind, since it is written
  // later.
  for (const [name, action] of Object.entries(hooks.actions ?? {})) {
    if (action.kind === 'posture') postures[name] = action
    else oneshots[name] = action
  }
  const isKnown = (name: string) =>
    name === 'idle' || name === 'stand' || name in postures || name in oneshots
  const own = Object.keys(hooks.actions ?? {})
  return new ActionLayer<QuadPlan>(engine, {
    ...RULES,
    names: [...new Set([...NAMES, ...own])].filter(isKnown),
    postures,
    oneshots,
    tuning: engine.cfg.actions,
    idle: { w: 0, lookT: 0, look: new Vector3(), hasLook: false, stepT: 4, shiftPh: 0 },
  })
}

/**
 * A species' own leap counts only if it is marked `airborne`; the two shared names count without
 * the mark.
 */
const leavesGround = ({ name, airborne }: { name: string; airborne?: boolean }) =>
  name === 'jump' || name === 'attack' || airborne === true

const RULES: Omit<ActionRules<QuadPlan>, 'names' | 'postures' | 'oneshots' | 'tuning' | 'idle'> = {
  lying: ['lie', 'sleep'],
  neutral: ({ engine }) => resetQuadPose(engine.P),
  committed: (record, { engine }) =>
    (engine.air.active && leavesGround(record)) || (record.name === 'jump' && record.phase === 'push'),
  standsFirst: (name, { airborne, needsStand }) => leavesGround({ name, airborne }) || needsStand === true,
  // Takes over position and speed of the springs, so that going from lying to sleeping continues
  // the movement instead of starting it again.
  begins(record, from) {
    if (!from) return
    record.kF = from.kF
    record.kH = from.kH
    record.vF = from.vF
    record.vH = from.vH
  },
  // Death and sleep also need a minimum time, 1.6 s and 3.2 s, even if the springs rest earlier.
  reached: (record) =>
    settled(record) && record.t > (record.name === 'death' ? 1.6 : record.name === 'sleep' ? 3.2 : 0),
  gone: settled,

  idles({ engine, postures, oneshots }) {
    // Any posture, a leader or noticeable speed rules idling out. Of the one-shots, a hit or one
    // that is already stopping does not.
    if (engine.speed >= 0.05 * engine.cfg.sk || engine.input.follow || postures.length) return false
    for (const { name, stopping } of oneshots) if (name !== 'hit' && !stopping) return false
    return true
  },
  idleRise: 0.7,
  idleFall: 1.5,
  applyIdle,
  interrupted: ({ name }, { engine }) =>
    (name === 'eat' || name === 'drink') && (engine.wantSpeed > 0.05 || engine.input.follow !== null),
  fadeOut: (record: QuadOneShot) =>
    record.reason === 'done' && (record.name === 'jump' || record.airborne) ? 0.05 : record.fade,
  eased: (layer, dt) => layer.engine.hooks.update?.(layer.engine.P, dt, layer),
  // When the last action that leaves the ground is gone while the body is still in flight, nothing
  // else would end that flight, so it is ended here.
  updated({ engine, oneshots }) {
    if (!engine.air.active) return
    for (const record of oneshots) if (leavesGround(record)) return
    engine.touchDown()
  },
}

/** Whether the springs on which it lies down, if it has any, have come to rest. */
function settled({ kF = 0, kH = 0, vF = 0, vH = 0, tk, target }: QuadPosture): boolean {
  if (tk === undefined) return true
  // Both springs run to 1 on the way down and to 0 on the way up, so this is the distance left for
  // the two together. Going down, 0.999 and 0.9995 leave 0.0015, which is near enough.
  const toGo = target > 0 ? 2 - kF - kH : kF + kH
  return toGo < 0.002 && Math.abs(vF) + Math.abs(vH) < 0.02
}

/** Standing about: it shifts its weight, puts a foot elsewhere now and then, and looks around. */
function applyIdle(pose: QuadPose, weight: number, dt: number, { engine, idle }: QuadLayer): void {
  const { cfg, legs, rand, input } = engine
  // This comes before the early return, so that displaced feet still drift back after idling has
  // faded out entirely.
  if (weight < 0.5) for (const leg of legs) leg.idleOff.multiplyScalar(Math.exp(-4 * dt))
  if (weight <= 0.001) {
    idle.hasLook = false
    return
  }
  const { shift = 1, restep = true } = cfg.actions.idle ?? {}
  idle.shiftPh += 0.23 * dt
  // The weights add up to 1, which keeps the sway within ±1. The second wave runs at 0.37 of the
  // first one's rate, so the pattern does not visibly repeat.
  const sway = 0.6 * Math.sin(TAU * idle.shiftPh) + 0.4 * Math.sin(TAU * 0.37 * idle.shiftPh + 1.1)
  easeField(pose, 'side', 0.012 * sway * shift, weight)
  easeField(pose, 'roll', -0.02 * sway * shift, weight)
  easeField(pose, 'dropH', (0.02 + 0.015 * sway) * shift, weight)

  idle.stepT -= dt
  if (idle.stepT <= 0 && weight > 0.9 && restep) {
    idle.stepT = 5 + 9 * rand()
    const { idleOff } = legs[Math.floor(4 * rand())]
    // A foot that already stands aside returns to its place, so offsets never add up.
    if (idleOff.lengthSq() > 1e-6) idleOff.set(0, 0, 0)
    else {
      const aside = (rand() - 0.5) * 0.05 * cfg.k
      const away = (0.09 + 0.03 * rand()) * cfg.k
      idleOff.set(aside, 0, rand() < 0.5 ? away : -away)
    }
  }

  // A look the caller asked for goes first; the idle timer pauses meanwhile.
  if (input.look) return
  idle.lookT -= dt
  if (idle.lookT <= 0) {
    idle.lookT = 1.4 + 2.8 * rand()
    idle.hasLook = rand() >= 0.3
    if (idle.hasLook) {
      // Up to 1.2 radians to either side of the heading. The height is set afterwards because it
      // needs the terrain under the chosen point.
      const direction = engine.heading + (rand() - 0.5) * 2.4
      bodyToWorld(0, 0, (6 + 10 * rand()) * cfg.k, direction, engine.pos, idle.look)
      idle.look.y = engine.terrainH(idle.look.x, idle.look.z) + (0.1 + 0.9 * rand()) * cfg.k
    }
  }
  if (idle.hasLook) {
    pose.look = idle.look
    pose.lookW = weight
  }
}
