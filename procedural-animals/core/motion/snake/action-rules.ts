/*
 * Tells the shared action layer how a snake's postures and one-shots get along: what holds it
 * still, what has to end first, when a posture is reached and when it may idle. The coil is the
 * state they share. `begins` adopts or starts one, `reached` waits until it is done, and `gone`
 * gives it up once no wanted posture uses it.
 */
import { TAU } from '../../scalar.ts'
import { ActionLayer } from '../action-layer.ts'
import type { ActionRules } from '../actions.ts'
import type { SnakeLayer, SnakePlan } from './action-plan.ts'
import { SNAKE_ACTIONS, SNAKE_POSTURES } from './actions.ts'
import { leaveCoil, startCoil } from './coil.ts'
import { applyIdle, newIdle } from './idle.ts'
import { resetSnakePose } from './pose.ts'
import { settleBody } from './settle.ts'
import type { SnakeEngine } from './state.ts'

/** In the order in which snakes list them. */
const NAMES = 'idle stand sit lie sleep coil eat drink attack strike jump hit death'.split(' ')

const COILED = new Set(['sit', 'sleep', 'coil'])
/** Seconds that a posture takes at least. */
const LEAST: Readonly<Record<string, number>> = { lie: 1.6, death: 1.8 }

/**
 * Each layer gets its own idle state, while the rules themselves are shared.
 */
export const snakeLayer = (engine: SnakeEngine): SnakeLayer =>
  new ActionLayer<SnakePlan>(engine, { ...RULES, tuning: engine.cfg.actions, idle: newIdle() })

/**
 * Postures whose target is 0 do not count.
 */
const isHeld = ({ postures }: SnakeLayer): boolean => {
  for (const { target } of postures) if (target > 0) return true
  return false
}

const RULES: Omit<ActionRules<SnakePlan>, 'tuning' | 'idle'> = {
  names: NAMES,
  postures: SNAKE_POSTURES,
  oneshots: SNAKE_ACTIONS,
  aliases: { attack: 'strike' },
  speedsPostures: false,
  sideAfterBlowToLeft: 1,
  neutral: ({ engine }) => resetSnakePose(engine),
  holdsStill({ postures, oneshots }) {
    // Here even a posture with target 0 counts, for as long as it is listed. A flinch alone does
    // not hold the snake.
    if (postures.length) return true
    for (const { name, stopping } of oneshots) if (!stopping && name !== 'hit') return true
    return false
  },
  // It strikes out of a raised coil, but not as it lies.
  standsFirst: (name, _definition, { postures }) =>
    (name === 'strike' || name === 'jump') &&
    postures.some(({ target }) => target > 0) &&
    !postures.some((record) => record.target > 0 && record.name === 'sit'),
  displaces: () => true,

  begins(record, _from, { engine }) {
    record.phase = TAU * engine.rand()
    if (!COILED.has(record.name)) return
    // A coil under way is taken over, so going from `sit` to `sleep` does not wind anew. A body
    // that already lies wound gets no coil record, and `reached` then goes by time alone.
    if (engine.coil) record.coil = engine.coil
    else if (engine.coiled || isWound(engine)) engine.coiled = true
    else record.coil = startCoil(engine, record.side)
  },
  // `lie` counts as reached after 1.6 s, `sit` after 0.6 s and not before its coil is done.
  reached: ({ name, t, coil }) => (!coil || coil.done) && t > (LEAST[name] ?? 0.6),
  gone(record, { engine, postures }) {
    const { coil } = record
    const givenUp =
      coil && coil === engine.coil && !postures.some((other) => other.target && other.coil === coil)
    if (givenUp) {
      leaveCoil(engine)
      engine.coiled = false
    }
    if (record.name === 'lie' || record.name === 'death') {
      engine.coiled = false
      settleBody(engine)
    }
    return true
  },

  idles({ engine, postures, oneshots }) {
    if (engine.speed >= 0.01 * engine.body.pace || engine.input.follow || engine.coil) return false
    for (const { stopping } of oneshots) if (!stopping) return false
    return !postures.length
  },
  idleRise: 0.6,
  idleFall: 1.5,
  applyIdle(pose, weight, dt, layer) {
    // Once it moves with no posture wanted, the next `sit` may not assume that the body is still
    // wound.
    if (layer.engine.speed > 0.01 && !isHeld(layer)) layer.engine.coiled = false
    applyIdle(pose, weight, dt, layer)
  },
  interrupted: ({ name }, { engine }) => (name === 'eat' || name === 'drink') && engine.input.follow !== null,
}

/** The body already goes nearly once around. */
const isWound = ({ segments }: SnakeEngine): boolean =>
  Math.abs(segments[0].turned - segments[segments.length - 1].turned) > 1.7 * Math.PI
