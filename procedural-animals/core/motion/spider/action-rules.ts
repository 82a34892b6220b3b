/*
 * Builds the action layer of one spider from the shared rules, the tables of postures and actions,
 * the animal's tuning and a fresh idle state. The rules keep no state of their own: they judge by
 * the records and the engine. Several of them hang on whether the spider is in the air, where a
 * jump is committed and no new action but a hit is let in.
 */
import { ActionLayer } from '../action-layer.ts'
import type { ActionRules } from '../actions.ts'
import type {
  SpiderLayer,
  SpiderOneShotDefinition,
  SpiderPlan,
  SpiderPostureDefinition,
} from './action-plan.ts'
import { SPIDER_ACTIONS, SPIDER_POSTURES } from './actions.ts'
import { touchDown } from './flight.ts'
import { applyIdle, newIdle } from './idle.ts'
import { resetSpiderPose } from './pose.ts'
import type { SpiderEngine } from './state.ts'

export function spiderLayer(engine: SpiderEngine): SpiderLayer {
  const postures: Readonly<Record<string, SpiderPostureDefinition>> = SPIDER_POSTURES
  const oneshots: Readonly<Record<string, SpiderOneShotDefinition>> = SPIDER_ACTIONS
  return new ActionLayer<SpiderPlan>(engine, {
    ...RULES,
    postures,
    oneshots,
    tuning: engine.cfg.actions,
    idle: newIdle(),
  })
}

const RULES: Omit<ActionRules<SpiderPlan>, 'postures' | 'oneshots' | 'tuning' | 'idle'> = {
  names: 'idle jump sit lie sleep eat drink attack hit death stand'.split(' '),
  fade: 0.15,
  sideAfterBlowToLeft: 1,
  lying: ['lie'],
  neutral: ({ engine }) => resetSpiderPose(engine.P),
  committed: ({ name }, { engine }) => name === 'jump' && engine.air.active,
  standsFirst: (name) => name === 'jump' || name === 'attack',
  refuses: (name, { engine }) => name !== 'hit' && engine.air.active,
  // In the air only a hit gives way to what comes next, so the jump isn't cut off before it lands.
  displaces: ({ name }, _next, { engine }) => !engine.air.active || name === 'hit',

  begins(record, _from, { engine: { rand } }) {
    if (record.name !== 'death') return
    const onSide = record.opts.onSide ?? rand() < 0.35
    // Onto its side is about 94 degrees, onto its back 162 to 176. The record keeps the angle, so
    // the roll has one fixed goal.
    record.flipAngle = Math.PI * (onSide ? 0.52 : 0.9 + 0.08 * rand())
  },
  // Death's roll and sleep's drawing in both take until 2 seconds.
  reached: ({ name, t }) => (name !== 'death' && name !== 'sleep') || t > 2,

  idles({ engine, postures, oneshots }) {
    const { speed, cfg, input, push, pushed } = engine
    if (speed >= 0.08 * cfg.maxSpeed || input.follow || postures.length) return false
    if (push.lengthSq() >= 1e-6 || pushed.lengthSq() >= 1e-6) return false
    // A hit, or an action already stopping, doesn't hold up the idling.
    for (const { name, stopping } of oneshots) if (name !== 'hit' && !stopping) return false
    return true
  },
  idleRise: 0.8,
  idleFall: 2,
  applyIdle,
  interrupted({ name }, { engine: { wantSpeed, cfg, input } }) {
    if (name !== 'eat' && name !== 'drink') return false
    return input.follow !== null || wantSpeed > 0.02 * cfg.maxSpeed
  },
  fadeOut({ name, reason, fade }) {
    if (name === 'attack') return 0.25
    // A finished jump has eased itself out while landing, so little is left to fade.
    return name === 'jump' && reason === 'done' ? 0.05 : fade
  },
  updated({ engine, oneshots }) {
    // Whatever ended the jump, the spider comes down.
    if (engine.air.active && !oneshots.some(({ name }) => name === 'jump')) touchDown(engine)
  },
}
