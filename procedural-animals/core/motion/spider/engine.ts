/*
 * Builds the one mutable engine object that a spider lives in, and runs its frames. The engine is
 * made first with its action layer empty, then the layer is attached, and a reset puts the feet on
 * the ground before anyone gets it. Each update gathers elapsed time, turns wishes into a drive,
 * lets actions advance, travels over the ground, poses the body once and then copies the outcome
 * into `state` for readers outside. The other modules take this same engine and write into its
 * vectors and arrays in place, so the order of these calls matters.
 */
import { Quaternion, Vector3 } from 'three'
import { CriticalSpring, xorshift32 } from '../easing.ts'
import type { MotionOptions } from '../engine.ts'
import { recordCache } from '../record-cache.ts'
import {
  attachmentPoints,
  betweenEyes,
  lodLevel,
  newInput,
  newState,
  soundGround,
  soundStep,
} from '../surroundings.ts'
import { spiderLayer } from './action-rules.ts'
import { fitGround, pose } from './body.ts'
import { spiderConfig } from './config.ts'
import { restingPlace } from './foot-places.ts'
import { gaitAt, newGait } from './gait.ts'
import { measureSpider, type SpiderBody, type SpiderChain } from './measures.ts'
import { newSpiderPose } from './pose.ts'
import type { SpiderEngine, SpiderLeg, SpiderLimb, SpiderPalp } from './state.ts'
import { drive, travel } from './steering.ts'
import type { SpiderMotion } from './table.ts'

/** An engine whose spider stands at its starting point. */
export function createSpider(options: MotionOptions): SpiderEngine {
  const { species, data, skeleton } = options
  const cfg = spiderConfig((species.motion ?? {}) as Partial<SpiderMotion>, data)
  // The measures are kept in a cache under the spider's data, so treat them as shared: vectors
  // from them are cloned below before `add` or `lerp`, which write into their own vector.
  const body = recordCache(data, 'spider body', () => measureSpider(data, skeleton, cfg))
  const heading = options.heading ?? 0
  const pos = new Vector3()
  const velocity = new Vector3()
  const legs = body.legs.map(newLeg)
  const { front, ceph } = body.joints
  const eyes = betweenEyes(data.eyes, ceph.clone().lerp(front, 0.6).add(body.middle))

  // `state.legs` is filled from `legs` in the same order, and `publish` relies on it, pairing the
  // two by index.
  const engine: SpiderEngine = {
    cfg,
    body,
    sk: skeleton,
    attachmentPoints: attachmentPoints(skeleton, [
      ['mouth', 'head', body.mouth.clone().add(body.middle)],
      ['head', 'head', eyes],
      ['back', 'abdomen', backOf(body)],
    ]),
    eyes: eyes.clone().sub(body.middle),
    input: newInput(heading, cfg.gears.run ?? 0.1),
    state: {
      ...newState(pos, velocity, heading),
      legs: legs.map(({ def }) => ({ key: def.key, stance: true, contact: new Vector3() })),
    },
    gaits: [...new Set(cfg.gaits.map(({ name }) => name))],
    gears: cfg.gears,
    actions: [],
    frame: 0,
    time: 0,
    waited: 0,
    lod: 0,
    headPose: { position: new Vector3(), quaternion: new Quaternion() },
    emit: options.emit ?? (() => {}),
    rand: xorshift32((data.seed || 1) * 7919 + 29),
    terrainH: soundGround(options.ground),
    P: newSpiderPose(),
    actionsLayer: undefined!,

    wantSpeed: 0,
    wantHeading: heading,
    turnTo: null,
    pos,
    velocity,
    heading,
    speed: 0,
    yawRate: 0,
    push: new Vector3(),
    pushed: new Vector3(),
    accel: new Vector3(),
    lastVelocity: new Vector3(),
    gait: newGait(),
    phase: 0,
    moving: false,
    legs,

    air: {
      active: false,
      t: 0,
      vy: 0,
      vh: 0,
      from: 0,
      direction: new Vector3(),
      startY: 0,
      startHeight: 0,
      y: 0,
      legsOff: false,
    },
    landing: { t: 9, speed: 0, brake: 0, frames: 0 },

    springs: {
      height: new CriticalSpring(),
      pitch: new CriticalSpring(),
      roll: new CriticalSpring(),
      lookYaw: new CriticalSpring(),
      lookPitch: new CriticalSpring(),
      abdomenPitch: new CriticalSpring(),
      abdomenYaw: new CriticalSpring(),
      support: new CriticalSpring(),
      speed: new CriticalSpring(),
    },
    root: new Vector3(),
    turn: new Quaternion(),
    unturn: new Quaternion(),
    up: new Vector3(0, 1, 0),
    abdomenTurn: new Quaternion(),
    pedicelTurn: new Quaternion(),
    slope: { height: 0, pitch: 0, roll: 0 },
    lifted: 0,
    breath: 0,
    lookTarget: new Vector3(),
    palps: body.palps.map(newPalp),
    tapping: 0,

    // The default heading is read at the call, so a reset without one keeps the way the spider
    // faces by then.
    reset: (position, toward = engine.heading) => reset(engine, position, toward),
    update: (dt) => update(engine, dt),
    play: (name, opts) => engine.actionsLayer.play(name, opts),
    stop: (name) => engine.actionsLayer.stop(name),
    setLod(level) {
      engine.lod = lodLevel(level)
      return engine
    },
    dispose: () => engine.actionsLayer.clear(),
  }
  // The layer needs a finished engine to hold on to, so it can only be filled in here; `play`,
  // `stop`, `update` and `dispose` all go through it.
  engine.actionsLayer = spiderLayer(engine)
  engine.actions = engine.actionsLayer.names
  engine.reset(options.position ?? pos)
  return engine
}

const newAngles = ({ azimuths, elevations }: SpiderChain) => ({
  az: Float64Array.from(azimuths),
  el: Float64Array.from(elevations),
})

const newLimb = <Def extends SpiderChain>(def: Def): SpiderLimb & { def: Def } => ({
  def,
  ...newAngles(def),
  joints: def.joints.map(() => new Vector3()),
})

const newPalp = (def: SpiderChain): SpiderPalp => ({
  ...newLimb(def),
  twitch: new Float64Array(6),
  twitchTo: new Float64Array(6),
  nextTwitch: 0.5,
})

/**
 * Three sets of angles are kept apart from the current ones: `solved` before actions blend in,
 * `last` from the previous pose to keep turns continuous, and `lifting` from which a swing or leap
 * starts. Each needs arrays of its own, since they are overwritten in place.
 */
const newLeg = (def: SpiderBody['legs'][number]): SpiderLeg => ({
  ...newLimb(def),
  state: 'stance',
  mode: 'gait',
  plant: new Vector3(),
  from: new Vector3(),
  aim: new Vector3(),
  land: new Vector3(),
  aimed: false,
  progress: 0,
  duration: 0.1,
  lift: 0.002,
  clearance: 0,
  stanceTime: 0,
  phase: 0,
  stepped: false,
  solved: newAngles(def),
  last: newAngles(def),
  lifting: newAngles(def),
  swingStarts: false,
  heel: 0,
  miss: 0,
  air: { from: new Vector3(), root: new Vector3(), t: 1, carried: 0 },
})

function backOf({ abdomen, middle }: SpiderBody): Vector3 {
  const back = abdomen.centre.clone().add(middle)
  back.y += 0.9 * abdomen.height
  return back
}

/** Puts the spider there, standing on all legs. */
function reset(engine: SpiderEngine, { x, z }: { x: number; z: number }, heading: number): void {
  // Position, heading and zero speeds come before the feet, because `restingPlace` reads them:
  // with old velocity or yaw rate left in, later lookups would plant feet ahead of a spider that
  // stands still.
  const { pos, velocity, lastVelocity, terrainH, springs, body, cfg } = engine
  pos.set(x, terrainH(x, z), z)
  engine.heading = engine.input.heading = engine.wantHeading = heading
  engine.speed = engine.yawRate = 0
  velocity.set(0, 0, 0)
  lastVelocity.set(0, 0, 0)
  gaitAt(engine, 0)
  for (const leg of engine.legs) {
    restingPlace(engine, leg, leg.plant)
    leg.state = 'stance'
    leg.stanceTime = 1
  }
  const slope = fitGround(engine)
  // The springs jump straight to the fitted slope, so the body doesn't glide over from its former
  // height or tilt.
  springs.height.reset(slope.height + body.middle.y * cfg.stance.height)
  springs.pitch.reset(slope.pitch)
  springs.roll.reset(slope.roll)
}

/** One frame: wishes, actions, the way over the ground and the pose. */
function update(engine: SpiderEngine, elapsed: number): void {
  engine.frame++
  engine.waited += soundStep(elapsed)
  // A crowd's spiders move in every other frame, unless frames are slow.
  if (engine.lod === 2 && !engine.input.follow && engine.frame % 2 === 1 && engine.waited < 1 / 40) return
  // Time from a skipped frame is still in `waited`. At 60 frames a second an odd frame holds about
  // 0.017 s, less than 0.025, and is skipped; the next moves by about 0.033 s. At 30 a second,
  // each frame passes the limit and moves.
  const dt = soundStep(engine.waited)
  engine.waited = 0
  drive(engine)
  engine.actionsLayer.update(dt)
  // Near spiders split longer frames for travel alone: 1/60 s becomes two steps of 1/120 s, while
  // actions and pose still run once with the whole `dt`.
  const steps = dt > 1 / 70 && engine.lod === 0 ? 2 : 1
  for (let step = 0; step < steps; step++) travel(engine, dt / steps)
  pose(engine, dt)
  publish(engine)
}

function publish(engine: SpiderEngine): void {
  const { state, velocity, heading, air, P, legs, actionsLayer } = engine
  state.heading = heading
  state.speed = Math.hypot(velocity.x, velocity.z)
  state.gait = air.active ? 'jump' : state.stats.gait
  state.grounded = !air.active
  actionsLayer.publish(state)
  for (let at = 0; at < legs.length; at++) {
    const { def, plant, joints, state: does } = legs[at]
    const stands = does === 'stance' && !air.active
    // Sums up whatever actions do to this leg, so that even a small share of a pose counts as
    // lifting it.
    const posed = P.raise[at] + P.hold[at] + P.curl2 + P.air + P.drawIn + P.dead
    const published = state.legs[at]
    // A leg may be planted in the gait and still not count as standing: with `P.raise[at]` at 0.01
    // the sum exceeds 0.004, and `stance` is false.
    published.stance = stands && P.gaitW > 0.5 && posed < 0.004
    published.contact.copy(stands ? plant : joints[7])
    // Plants lie one claw height above the terrain, so taking it off gives the point on the
    // ground; for a lifted leg it gives the point below its claw joint.
    published.contact.y -= def.clawHeight
  }
}
