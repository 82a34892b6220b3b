/*
 * Builds a swimmer's action layer from one shared table of rules, the engine's own tuning and a
 * fresh idle record. The rules keep nothing between calls: they read the engine, postures and
 * one-shots they are handed, and write only to the idle record, the pose and the record that
 * begins. Because `RULES` stands below the function that spreads it, `swimmerLayer` must not be
 * called until this module has loaded.
 */
import { ActionLayer } from '../action-layer.ts'
import type { ActionRules } from '../actions.ts'
import type {
  SwimmerLayer,
  SwimmerOneShotDefinition,
  SwimmerPlan,
  SwimmerPostureDefinition,
} from './action-plan.ts'
import { SWIMMER_ACTIONS, SWIMMER_POSTURES } from './actions.ts'
import { applyIdle, newIdle } from './idle.ts'
import { resetSwimmerPose } from './pose.ts'
import type { SwimmerEngine } from './state.ts'

const LEAPING = new Set(['jump', 'attack', 'burst'])

export function swimmerLayer(engine: SwimmerEngine): SwimmerLayer {
  const postures: Readonly<Record<string, SwimmerPostureDefinition>> = SWIMMER_POSTURES
  const oneshots: Readonly<Record<string, SwimmerOneShotDefinition>> = SWIMMER_ACTIONS
  return new ActionLayer<SwimmerPlan>(engine, {
    ...RULES,
    postures,
    oneshots,
    tuning: engine.cfg.tuning.actions,
    idle: newIdle(),
  })
}

const RULES: Omit<ActionRules<SwimmerPlan>, 'postures' | 'oneshots' | 'tuning' | 'idle'> = {
  names: 'idle burst jump sit lie sleep eat drink attack hit death stand'.split(' '),
  lying: ['lie', 'sleep'],
  neutral({ engine, idle }, dt) {
    // Fades in a straight line: a stress of 1 is gone after about 6.7 seconds. It is lowered
    // first, since the reset pose takes the new value.
    idle.stress = Math.max(0, idle.stress - 0.15 * dt)
    resetSwimmerPose(engine.P, idle.stress)
  },
  committed: ({ name }, { engine }) => engine.air && LEAPING.has(name),
  holdsStill({ engine, postures }) {
    // One that never stops swimming only breathes more calmly.
    const drifts = engine.cfg.minSpeed <= 0
    // A posture on its way out still counts until its weight is down to 0.05. With a `minSpeed`
    // above 0, only death counts.
    for (const { name, target, w } of postures) {
      if ((drifts || name === 'death') && (target > 0 || w > 0.05)) return true
    }
    return false
  },
  standsFirst: (name) => name !== 'hit',
  refuses: (name, { engine }) => engine.air && name !== 'hit',
  begins(record, from) {
    if (from) record.t = from.t
  },
  // `near` counts as 1 for a posture that never sets it; the 6 seconds let one through that cannot
  // get close to the bottom.
  reached({ name, t, near = 1 }) {
    if (name === 'death') return t > 2.6
    return name === 'sit' || near > 0.9 || t > 6
  },

  idles({ engine, postures, oneshots }) {
    const { speed, cfg, input } = engine
    if (speed >= 0.08 * cfg.length || input.follow || input.target || postures.length) return false
    // A one-shot that is already stopping doesn't hold idling back, but any posture in the list
    // does.
    for (const { stopping } of oneshots) if (!stopping) return false
    return true
  },
  idleRise: 0.7,
  idleFall: 1.5,
  applyIdle,
  interrupted({ name, t }, { engine }) {
    if ((name !== 'eat' && name !== 'drink') || t <= 0.3) return false
    const { cfg, wantSpeed, input } = engine
    // The wish must exceed the slowest swimming speed by 5%, so merely cruising doesn't end a
    // meal: at length 1 and `minSpeed` 0.5 the limit is 0.525.
    return input.follow !== null || wantSpeed > Math.max(0.1 * cfg.length, 1.05 * cfg.minSpeed)
  },
  fadeOut: ({ fade }) => Math.max(0.05, 2 * fade),
}
