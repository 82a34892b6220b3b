/*
 * Settles which of a bird's actions may start, run together or end one another, and ties them to
 * its flight. `birdLayer` hands these rules and the bird's definitions to the shared
 * `ActionLayer`, and the rules read the engine's mode when they decide. Perching spans several
 * calls: `began` sends the bird off, `onAirborne` turns the take-off into an approach, and
 * `onLand` switches the posture's record from "fly" to "hold".
 */
import type { Vector3 } from 'three'
import { ActionLayer } from '../action-layer.ts'
import type { ActionOptions, ActionResult, ActionRules } from '../actions.ts'
import type {
  BirdLayer,
  BirdOneShotDefinition,
  BirdPlan,
  BirdPosture,
  BirdPostureDefinition,
} from './action-plan.ts'
import { BIRD_ACTIONS, BIRD_POSTURES } from './actions.ts'
import { applyIdle, newIdle } from './idle.ts'
import { makePerch, startLanding } from './landing.ts'
import { resetBirdPose } from './pose.ts'
import type { BirdEngine, Perch } from './state.ts'
import { fall, startTakeoff } from './takeoff.ts'

/** In the order in which birds list them. */
const NAMES = 'idle jump sit lie sleep eat drink attack hit death stand takeoff land perch glide flap'.split(
  ' ',
)

/**
 * A new one of these ends no ground action, nor does a new ground action end one of them; a
 * committed hop doesn't refuse them either.
 */
const FLIGHT = new Set(['takeoff', 'land', 'glide', 'flap'])
const GROUNDED = new Set(['eat', 'drink', 'jump'])
const STANDING_FIRST = new Set(['jump', 'attack', 'takeoff', 'glide'])

export function birdLayer(engine: BirdEngine): BirdLayer {
  const postures: Readonly<Record<string, BirdPostureDefinition>> = BIRD_POSTURES
  const oneshots: Readonly<Record<string, BirdOneShotDefinition>> = BIRD_ACTIONS
  // "idle" and "stand" are listed although they have no definition; other names need one in either
  // table.
  return new ActionLayer<BirdPlan>(engine, {
    ...RULES,
    names: NAMES.filter(
      (name) => name === 'idle' || name === 'stand' || name in postures || name in oneshots,
    ),
    postures,
    oneshots,
    tuning: engine.cfg.actions,
    idle: newIdle(engine.cfg.actions),
  })
}

/** A posture that holds the bird: all but that of a perched one. */
const isHeld = ({ name, target, w }: BirdPosture) => name !== 'perch' && (target > 0 || w > 0.02)

const RULES: Omit<ActionRules<BirdPlan>, 'names' | 'postures' | 'oneshots' | 'tuning' | 'idle'> = {
  lying: ['lie', 'sit', 'sleep'],
  fade: 0.14,
  speedsPostures: false,
  neutral: ({ engine }) => resetBirdPose(engine.P),
  // The hop of a jump or an attack can't be broken off. The mode is tested before `to`, which is
  // read here without a null check.
  committed: ({ name }, { engine }) =>
    (name === 'jump' || name === 'attack') && engine.mode === 'takeoff' && engine.to!.hopOnly,
  holdsStill({ postures }) {
    for (const record of postures) if (isHeld(record)) return true
    return false
  },
  standsFirst: (name) => STANDING_FIRST.has(name),
  refuses(name, layer) {
    const { airborne, mode } = layer.engine
    if (GROUNDED.has(name) && (airborne || mode === 'takeoff')) return true
    return !FLIGHT.has(name) && name !== 'hit' && layer.anyCommitted()
  },
  // Glide and flap replace each other, while a take-off or landing replaces only its own kind. Any
  // other action ends what isn't flight, so an attack leaves a glide running; during a committed
  // hop it ends no more than a running "hit".
  displaces(running, name, layer) {
    if (FLIGHT.has(name)) {
      const either = name === 'glide' || name === 'flap'
      return running.name === name || (either && (running.name === 'glide' || running.name === 'flap'))
    }
    return layer.anyCommitted() ? running.name === 'hit' : !FLIGHT.has(running.name)
  },
  // Death ends flight too; other postures let it run on. A "hit" plays through them all.
  yields: ({ name }, posture) => name !== 'hit' && (posture === 'death' || !FLIGHT.has(name)),
  restarts: (posture) => posture === 'perch',

  // A bird that dies in the air or on a perch has to fall first; `fell` tells the death pose to
  // wait for the ground.
  began(record, { engine }) {
    if (record.name === 'perch') flyToPerch(engine, record)
    if (record.name !== 'death' || !(engine.airborne || engine.mode === 'perch')) return
    record.fell = true
    fall(engine)
  },
  // Zero during the flight, so that the resting pose doesn't show before the bird has landed.
  goal: ({ phase, target }) => (phase === 'fly' ? 0 : target),
  // Full weight isn't enough here: a falling bird isn't dead until it is down, and sleep takes 2.6
  // s to settle.
  reached({ name, t }, { engine }) {
    if (name === 'death') return t > 1.4 && !engine.airborne && engine.mode !== 'takeoff'
    return name !== 'sleep' || t > 2.6
  },
  standing({ postures }) {
    for (const { name, w } of postures) if (name !== 'perch' && w > 0.02) return false
    return true
  },

  // A perched bird idles too, and neither a "hit" nor a one-shot that is fading out prevents it.
  idles({ engine, postures, oneshots }) {
    const { mode, speed, cfg, input } = engine
    if ((mode !== 'ground' && mode !== 'perch') || speed >= 0.05 * cfg.sq || input.follow) return false
    for (const record of postures) if (isHeld(record)) return false
    for (const { name, stopping } of oneshots) if (name !== 'hit' && !stopping) return false
    return true
  },
  idleRise: 0.8,
  idleFall: 2,
  applyIdle,
  interrupted: ({ name }, { engine }) =>
    (name === 'eat' || name === 'drink') && (engine.wantSpeed > 0.05 || engine.input.follow !== null),
  // A flight to a perch is given up after 40 s: in "hold" it no longer keeps the bird in the air.
  // When the bird is to stand, a perch that was left drops its weight at once instead of fading.
  updated({ engine, postures, standReq }) {
    if (engine.input.speed > 0.05) engine.loiter = false
    for (const record of postures) {
      if (record.name !== 'perch') continue
      if (record.phase === 'fly' && record.t > 40) record.phase = 'hold'
      if (standReq && record.target <= 0) record.w = 0
    }
  },
}

/** Without a place to fly to, the bird perches where it stands. */
function flyToPerch(engine: BirdEngine, record: BirdPosture): void {
  // "hold" is set before the early returns, so that a bird with nowhere to go, or already there,
  // counts as perched. For a bird of size 1, "there" is within 0.07 of the point.
  const { target, position, radius, axis } = record.opts
  const point = target ?? position ?? nearestPerch(engine)
  record.phase = 'hold'
  if (!point) return
  const near = 0.05 * engine.cfg.s + 0.02
  if (engine.mode === 'perch' && engine.perch!.point.distanceTo(point) <= near) return
  record.phase = 'fly'
  record.perch = makePerch(engine, point, { radius, axis })
  // From the ground, the perch waits in the record until `onAirborne` starts the approach.
  if (engine.airborne) startLanding(engine, point, 'perch', record.perch)
  else startTakeoff(engine)
}

function nearestPerch({ perches, pos }: BirdEngine): Vector3 | null {
  let nearest: Vector3 | null = null
  for (const perch of perches) {
    if (!nearest || perch.distanceToSquared(pos) < nearest.distanceToSquared(pos)) nearest = perch
  }
  return nearest
}

const isOnItsWay = ({ name, phase }: BirdPosture) => name === 'perch' && phase === 'fly'

/** Whether an action keeps the bird in the air. */
export function keepsFlying({ actionsLayer, loiter, input }: BirdEngine): boolean {
  // A take-off doesn't count, as it ends in flight or a hop by itself; a perch counts only until
  // it is reached.
  if (loiter && input.speed < 0.05) return true
  for (const { name, stopping } of actionsLayer.oneshots) {
    if (!stopping && (name === 'attack' || (FLIGHT.has(name) && name !== 'takeoff'))) return true
  }
  return actionsLayer.postures.some(isOnItsWay)
}

/** A take-off has become flight. */
export function onAirborne(engine: BirdEngine): void {
  const record = engine.actionsLayer.postures.find(isOnItsWay)
  if (record?.perch) startLanding(engine, record.perch.point, 'perch', record.perch)
}

export function onLand(engine: BirdEngine, perch: Perch | null): void {
  engine.actionsLayer.onLand()
  // The clock restarts at touchdown, and the weight is capped at 0.2 so that the perching pose
  // eases in instead of snapping.
  for (const record of engine.actionsLayer.postures) {
    if (!isOnItsWay(record)) continue
    record.phase = 'hold'
    record.t = 0
    record.w = Math.min(record.w, 0.2)
  }
  if (perch) engine.loiter = false
}

/** "idle" may ask for one of the things that a standing bird does. */
export function playBird(
  { actionsLayer }: BirdEngine,
  name: string,
  opts: ActionOptions = {},
): Promise<ActionResult> {
  const { idle } = actionsLayer
  // An unknown behaviour leaves `wanted` as it was, and the bird simply idles.
  const wanted = name === 'idle' && idle.behaviours.find((behaviour) => behaviour.name === opts.behaviour)
  if (wanted) idle.wanted = wanted
  return actionsLayer.play(name, opts)
}
