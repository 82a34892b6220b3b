/*
 * Builds the single record that holds everything about one four-legged animal and advances it
 * frame by frame. `createQuadruped` fills the record, adds the actions layer and stands the animal
 * on the ground through `reset`. From then on each `update` runs in a fixed order: wishes,
 * actions, one or two steps of travel, flight and legs, then the bones, then the published state.
 * The stages hand their results on through fields of the engine, so a stage moved forward would
 * work with last frame's values.
 */
import { Quaternion, Vector3 } from 'three'
import { aimBone, turnBone } from '../../bone-frame.ts'
import { CriticalSpring, xorshift32 } from '../easing.ts'
import type { MotionOptions } from '../engine.ts'
import { UP } from '../scratch.ts'
import {
  bodyToWorld,
  forward,
  groundNormal,
  left,
  lodLevel,
  newInput,
  newState,
  soundGround,
  soundStep,
  soundWater,
  worldToBody,
} from '../surroundings.ts'
import { quadrupedLayer } from './action-rules.ts'
import { poseBody } from './body.ts'
import { quadrupedConfig } from './config.ts'
import { newEars } from './ears.ts'
import { fly, takeOff, touchDown } from './flight.ts'
import { neutralContact } from './foot-place.ts'
import { gaitAt, stepGait } from './gait.ts'
import { headClearings, solveHead } from './head.ts'
import { solveLeg } from './leg.ts'
import { posedSum } from './leg-postures.ts'
import { newQuadPose } from './pose.ts'
import { reachSpan } from './reach.ts'
import { newBodyFrame, newGait, newLeg } from './records.ts'
import { carriedBones, quadrupedAttachments, restRotations } from './skeleton.ts'
import type { QuadrupedEngine } from './state.ts'
import { drive, travel } from './steering.ts'
import { stepLegs } from './stepping.ts'
import { newTail, solveTail } from './tail.ts'
import type { QuadrupedMotion } from './table.ts'

/** An engine that stands at its starting point. */
export function createQuadruped(options: MotionOptions): QuadrupedEngine {
  const { species, data, skeleton } = options
  const motion = (species.motion ?? {}) as Partial<QuadrupedMotion>
  const cfg = quadrupedConfig(motion, data)
  // A seed of 0 or none counts as 1. The two generators below start from different multiples of it
  // (7932 and 104736 for seed 1), so draws from one do not shift the sequence of the other.
  const seed = data.seed || 1
  const heading = options.heading ?? 0
  const spring = () => new CriticalSpring()
  const pos = new Vector3()
  const velocity = new Vector3()
  const legs = cfg.legs.map(newLeg)
  const terrainH = soundGround(options.ground)

  const engine: QuadrupedEngine = {
    species,
    cfg,
    params: data.params,
    hooks: motion.hooks ?? {},
    sk: skeleton,
    bone: skeleton.byName,
    bindQ: restRotations(skeleton),
    J: cfg.J,
    extraBones: carriedBones(skeleton),
    attachmentPoints: quadrupedAttachments(skeleton, cfg, data.eyes, motion.attachments),
    input: newInput(heading, 3),
    state: {
      ...newState(pos, velocity, heading),
      furRaise: 0,
      legs: legs.map(({ def }) => ({ key: def.key, stance: true, contact: new Vector3() })),
    },
    gaits: [...new Set(cfg.gaits.map(({ name }) => name))],
    gears: cfg.gears,
    actions: [],
    frame: 0,
    frameDt: 1 / 60,
    time: 0,
    lod: 0,
    headPose: { position: new Vector3(), quaternion: new Quaternion() },
    emit: options.emit ?? (() => {}),
    rand: xorshift32(seed * 7919 + 13),
    randS: xorshift32(seed * 104729 + 7),

    wantSpeed: 0,
    wantHeading: heading,
    speedOverride: null,
    pos,
    velocity,
    lastVel: new Vector3(),
    accel: new Vector3(),
    heading,
    speed: 0,
    yawRate: 0,
    yawAcc: 0,
    crab: 0,
    push: new Vector3(),
    heat: 0,
    turnTo: null,
    follow: { speed: spring(), heading: null, turnRate: 0, started: false },
    phase: 0,
    gait: newGait(),
    sv: { a: [0, 0, 0, 0], b: [0, 0, 0, 0], x: [0, 0, 0, 0] },
    band: { range: null, w: 0 },
    legs,
    air: { active: false, t: 0, vy: 0, vh: 0, y0: 0, T: 0 },
    lift: 0,
    sag: { on: false, F: spring(), H: spring(), wF: 17, wH: 17 },

    P: newQuadPose(),
    fr: newBodyFrame(),
    shY: spring(),
    hipY: spring(),
    height: spring(),
    pitch: spring(),
    bank: spring(),
    flexS: spring(),
    latS: spring(),
    latH: spring(),
    bendF: 0,
    bendH: 0,
    poseHeading: heading,
    qBprev: new Quaternion(),
    load: { F: null, H: null },
    bobGate: 0,
    thrust: 0,
    brake: 0,
    rests: 0,
    breath: 0,

    hx: spring(),
    hy: spring(),
    hz: spring(),
    headInit: false,
    lookYaw: spring(),
    headPitch: spring(),
    headRollS: spring(),
    jaw: spring(),
    lookTarget: new Vector3(),
    headClearings: headClearings(cfg),
    ears: newEars(cfg, data),
    tail: newTail(cfg),
    tailNames: Array.from({ length: cfg.tailN }, (_, at) => `tail${at}`),

    forward,
    left,
    bodyToWorld,
    // The heading is read anew on each call, but `pos` is the vector created above. The position
    // must therefore be changed in place; a new vector put into `engine.pos` would not be seen
    // here.
    worldToBody: (point, out) => worldToBody(point, engine.heading, pos, out),
    terrainH,
    terrainN: (x, z, out) => groundNormal(terrainH, x, z, 0.2 * cfg.k, out),
    water: soundWater(options.water),
    takeOff: (up, ahead) => takeOff(engine, up, ahead),
    touchDown: () => touchDown(engine),
    neutralContact: (def, ahead, later, out, leg) => neutralContact(engine, def, ahead, later, out, leg),
    // A name the skeleton lacks is passed over without an error. The bone's resting rotation goes
    // along from `bindQ`, so `rotation` need not contain it.
    setBoneQ(name, position, rotation, scale) {
      const bone = engine.bone[name]
      if (bone) turnBone(bone.matrixWorld, position, rotation, engine.bindQ[name], scale)
    },
    setBoneF(name, origin, direction, side) {
      const bone = engine.bone[name]
      if (bone) aimBone(bone.matrixWorld, origin, direction, side)
    },
    reset: (position, toward = engine.heading) => reset(engine, position, toward),

    actionsLayer: undefined!,
    update: (dt) => update(engine, soundStep(dt)),
    play: (name, opts) => engine.actionsLayer.play(name, opts),
    stop: (name) => engine.actionsLayer.stop(name),
    setLod(level) {
      engine.lod = lodLevel(level)
      return engine
    },
    dispose: () => engine.actionsLayer.clear(),
  }
  // The layer needs a finished engine, so it is filled in afterwards. Before this line `update`,
  // `play`, `stop` and `dispose` would fail on the undefined field.
  engine.actionsLayer = quadrupedLayer(engine)
  engine.actions = engine.actionsLayer.names
  // Without a position the animal stands at x = 0, z = 0. A given height is ignored, since `reset`
  // takes just x and z and asks the ground for y.
  reset(engine, options.position ?? pos, heading)
  return engine
}

/** Puts the animal there, standing. */
function reset(engine: QuadrupedEngine, { x, z }: { x: number; z: number }, heading: number): void {
  const { pos, cfg, sag } = engine
  pos.set(x, engine.terrainH(x, z), z)
  engine.heading = engine.input.heading = heading
  engine.speed = engine.yawRate = engine.yawAcc = 0
  engine.velocity.set(0, 0, 0)
  engine.lastVel.set(0, 0, 0)
  // `neutralContact` reads the gait's width and gallop as well as speed and yaw rate, so all of
  // these are settled before the feet are placed.
  gaitAt(engine, 0)
  for (const leg of engine.legs) {
    neutralContact(engine, leg.def, 0, 0, leg.plant)
    leg.contact.copy(leg.plant)
    engine.terrainN(leg.plant.x, leg.plant.z, leg.plantN)
    leg.state = 'stance'
    // With the flags down, the next pose takes the foot's direction and the shoulder blade's swing
    // as they are, instead of easing over from the old place.
    leg.fwdInit = leg.protInit = false
  }
  // Springs start at the new ground height; left alone, they would carry the body over from where
  // it stood before.
  for (const height of [engine.height, engine.hipY, engine.shY]) height.reset(pos.y)
  sag.on = false
  sag.F.reset(0)
  sag.H.reset(0)
  const groundAt = (ahead: number) =>
    engine.terrainH(x + Math.sin(heading) * ahead, z + Math.cos(heading) * ahead)
  // The slope comes from the ground at `zS` and `zH` along the heading: 0.1 higher in front over a
  // span of 1 gives atan2(0.1, 1), about 0.1 radians.
  engine.pitch.reset(Math.atan2(groundAt(cfg.zS) - groundAt(cfg.zH), cfg.zS - cfg.zH))
  engine.headInit = engine.tail.init = false
  engine.qBprev.setFromAxisAngle(UP, heading)
}

/** One frame: wishes, actions, the way over the ground, and the pose. */
function update(engine: QuadrupedEngine, dt: number): void {
  engine.frame++
  engine.frameDt = dt
  drive(engine)
  engine.actionsLayer.update(dt)
  // Long frames are halved at full detail: at 60 frames a second dt is 0.0167, above 0.0143, so
  // two steps of 0.0083 run. At 120 frames a second, or at a lower level of detail, one step does.
  // The pose is solved once either way, with the whole dt.
  const steps = dt > 1 / 70 && engine.lod === 0 ? 2 : 1
  for (let at = 0; at < steps; at++) step(engine, dt / steps)
  pose(engine, dt)
  publish(engine)
}

/**
 * Moves the animal without touching its bones, so it can run twice before one pose. `fly`
 * subtracts `pos.y` from its arc and therefore follows `travel`.
 */
function step(engine: QuadrupedEngine, dt: number): void {
  travel(engine, dt)
  fly(engine, dt)
  // Before the third frame there is no body from which to measure.
  if (engine.frame >= 3) for (const leg of engine.legs) reachSpan(engine, leg)
  // The inner call runs first: the gait has moved on by dt before the legs decide whether to stand
  // or swing.
  stepLegs(engine, dt, stepGait(engine, dt))
}

/**
 * The body comes first because shoulders and hips are carried by the chest and pelvis frames it
 * leaves in `fr`. Carried bones copy their parents' finished matrices, and the species' hook comes
 * last, so it can still change what was solved.
 */
function pose(engine: QuadrupedEngine, dt: number): void {
  poseBody(engine, dt)
  for (const leg of engine.legs) solveLeg(engine, leg, dt)
  solveHead(engine)
  solveTail(engine)
  for (const { bone, parent, rel } of engine.extraBones) {
    bone.matrixWorld.multiplyMatrices(parent.matrixWorld, rel)
  }
  engine.hooks.pose?.(engine, dt)
}

function publish({ state, P, air, legs, actionsLayer, heading, speed }: QuadrupedEngine): void {
  state.heading = heading
  state.speed = speed
  state.gait = air.active ? 'jump' : state.stats.gait
  state.grounded = !air.active
  state.eyelid = P.eyelid
  state.furRaise = P.furRaise
  actionsLayer.publish(state)
  for (const leg of legs) {
    // `state.legs` was filled in the order of the engine's legs, so `def.idx` must be the leg's
    // place in that list.
    const published = state.legs[leg.def.idx]
    // A foot is reported as standing just while the gait holds more than half of the legs' weight
    // and no posture has a noticeable share in this leg.
    const bears = leg.state === 'stance' && !air.active && P.legGait > 0.5
    published.stance = bears && posedSum(P.legs[leg.def.idx]) < 0.005
    published.contact.copy(leg.contact)
  }
}
