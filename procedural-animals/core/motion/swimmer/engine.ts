/*
 * Builds the engine of one swimmer and runs its frames. Config, measures, springs, buffers and
 * motion state sit in a single object, which steering, actions, travel and posing are handed in
 * turn and change in place. The action layer needs that object to exist, so it is attached
 * afterwards, and only then does `reset` place the fish and pose it for the first time. In each
 * later frame the results are published at the very end, so the public state matches the pose just
 * made.
 */
import { Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import { clamp } from '../../scalar.ts'
import { CriticalSpring, xorshift32 } from '../easing.ts'
import type { AttachmentPoint, MotionOptions } from '../engine.ts'
import {
  attachmentPoints,
  betweenEyes,
  lodLevel,
  newInput,
  newState,
  soundGround,
  soundStep,
  soundWater,
} from '../surroundings.ts'
import { swimmerLayer } from './action-rules.ts'
import { pose } from './body.ts'
import { newWave, swimmerConfig, type SwimmerConfig } from './config.ts'
import { swimmerParts } from './fins.ts'
import { flop } from './leap.ts'
import { measureSwimmer } from './measures.ts'
import { newSwimmerPose } from './pose.ts'
import type { SwimmerBody, SwimmerEngine, SwimmerMeasures, SwimmerSprings } from './state.ts'
import { drive, followLeader } from './steering.ts'
import type { SwimmerMotion } from './table.ts'
import { swim } from './travel.ts'
import { bodyHeight, depthRange, waterDepth } from './water.ts'
import { advancePhases } from './wave.ts'

/** An engine whose fish rests in the water, or lies on dry ground. */
export function createSwimmer({ species, data, skeleton, ...options }: MotionOptions): SwimmerEngine {
  const cfg = swimmerConfig((species.motion ?? {}) as SwimmerMotion, data)
  const heading = options.heading ?? 0
  // A seed of 0 or none counts as 1. Equal seeds give equal fish, and the three phases below are
  // drawn in the order written, so an extra draw before them would change them.
  const rand = xorshift32((data.seed || 1) * 7919 + 29)
  const measures = measureSwimmer(data, skeleton, cfg)
  const pos = new Vector3()
  const velocity = new Vector3()
  // `pos.y` stands for this height; `below` and `above` are the distances from it to the lowest
  // and highest point at rest.
  const centre = restingCentre(cfg, measures)

  const engine: SwimmerEngine = {
    cfg,
    sk: skeleton,
    emit: options.emit ?? (() => {}),
    rand,
    ground: soundGround(options.ground),
    water: typeof options.water === 'function' ? soundWater(options.water) : null,
    surfaceY: Infinity,
    actionsLayer: undefined!,
    P: newSwimmerPose(),
    time: 0,
    measures,
    below: centre - measures.lowest,
    above: measures.highest - centre,

    input: newInput(heading, cfg.gears.cruise ?? cfg.length),
    state: {
      ...newState(pos, velocity, heading),
      eyeRoll: 0,
      nictitate: 0,
      inWater: true,
      depth: 0,
      pitch: 0,
      roll: 0,
      stats: { gait: 'stand', freq: 0, duty: 0 },
    },
    gaits: Object.keys(cfg.gears),
    gears: cfg.gears,
    actions: [],
    attachmentPoints: swimmerAttachments(skeleton, cfg, measures, data.eyes),
    frame: 0,
    lod: 0,
    headPose: { position: new Vector3(), quaternion: new Quaternion() },

    wantSpeed: 0,
    wantHeading: heading,
    wantPitch: 0,
    wantVy: 0,
    targetY: null,
    wantY: 0,
    turnTo: null,

    pos,
    velocity,
    heading,
    speed: 0,
    thrust: 0,
    pitch: 0,
    roll: 0,
    yawRate: 0,
    vy: 0,
    air: false,
    leapSpeed: 0,
    beached: false,
    strandSide: 1,
    toWater: null,
    searched: 0,

    phase: rand(),
    rowPhase: rand(),
    breathPhase: rand(),
    wave: newWave(),
    springs: newSprings(),
    lookTarget: new Vector3(),
    body: newBody(cfg.chain.length),
    fins: swimmerParts(skeleton, cfg),
    lift: 0,

    // Without a heading the fish keeps the one it has.
    reset: (position, toward = engine.heading) => reset(engine, position, toward),
    // Every step passes through `soundStep` before any part of the frame uses it.
    update: (dt) => update(engine, soundStep(dt)),
    play: (name, opts) => engine.actionsLayer.play(name, opts),
    stop: (name) => engine.actionsLayer.stop(name),
    setLod(level) {
      engine.lod = lodLevel(level)
      return engine
    },
    dispose: () => engine.actionsLayer.clear(),
  }
  // Until here the field is undefined. The methods above look it up when called, so they work as
  // soon as this line has run.
  engine.actionsLayer = swimmerLayer(engine)
  engine.actions = engine.actionsLayer.names
  // Needs a complete engine, because it ends by posing the body.
  reset(engine, options.position ?? pos, heading)
  return engine
}

const newSprings = (): SwimmerSprings => {
  const spring = (x = 0) => new CriticalSpring(x)
  return {
    pitch: spring(),
    roll: spring(),
    yawRate: spring(),
    bend: spring(),
    arch: spring(),
    amplitude: spring(),
    freq: spring(0.8),
    wavelength: spring(1),
    rowing: spring(1),
    rowFreq: spring(1.5),
    fold: spring(),
    flare: spring(),
    pelvics: spring(),
    gape: spring(),
    protrusion: spring(),
    gills: spring(),
    lookYaw: spring(),
    lookPitch: spring(),
    headLift: spring(),
    eyeRoll: spring(),
    nictitate: spring(),
  }
}

/**
 * Sizes follow the chain: one angle per bone, one offset per joint, and two points more than
 * bones, for the last joint and the snout. `sides` has one more than the bones, for the head.
 */
function newBody(bones: number): SwimmerBody {
  // The callback makes a separate vector for each slot; a filled array would share a single one.
  const vectors = (count: number) => Array.from({ length: count }, () => new Vector3())
  return {
    yaw: new Float64Array(bones),
    pitch: new Float64Array(bones),
    offset: new Float64Array(bones + 1),
    headYaw: 0,
    headPitch: 0,
    local: vectors(bones + 2),
    world: vectors(bones + 2),
    sides: vectors(bones + 1),
    forward: new Vector3(),
    up: new Vector3(),
    left: new Vector3(),
  }
}

/** The height of the centre of mass at rest. */
function restingCentre(
  { J, chain, boneLength, restPitch }: SwimmerConfig,
  { mass }: SwimmerMeasures,
): number {
  // Starts where spine and head meet and walks backward, tracking each joint's height.
  let joint = J.spine0.y
  // The last mass is the head's, taken to sit midway between joint and snout. Nothing is divided
  // by a total at the end, so the masses have to be shares that add up to 1.
  let centre = (mass[chain.length] * (joint + J.snout.y)) / 2
  for (let bone = 0; bone < chain.length; bone++) {
    const rise = boneLength[bone] * Math.sin(restPitch[bone])
    // A bone's mass sits at its middle, hence half of its rise. A bone of 0.1 m pitched up by 0.2
    // radians rises by about 0.02 and counts at 0.01 above its joint.
    centre += mass[bone] * (joint + rise / 2)
    joint += rise
  }
  return centre
}

function swimmerAttachments(
  skeleton: AnimalSkeleton,
  { J, chain }: SwimmerConfig,
  { highest }: SwimmerMeasures,
  eyes: AnimalData['eyes'],
): Record<string, AttachmentPoint> {
  // Three tenths along the chain: with ten bones, the one at index 3.
  const backBone = chain[Math.min(chain.length - 1, Math.round(0.3 * chain.length))]
  const { headJ } = skeleton.defs[skeleton.index[backBone]]
  return attachmentPoints(skeleton, [
    ['mouth', 'head', J.snout],
    ['head', 'head', betweenEyes(eyes, J.snout.clone().lerp(J.spine0, 0.5))],
    ['back', backBone, J[headJ].clone().setY(highest)],
  ])
}

/**
 * Scratch that `reset` passes to `depthRange`, to avoid a new object on each call.
 */
const range = { low: 0, high: 0 }

function reset(
  engine: SwimmerEngine,
  position: Readonly<Pick<Vector3, 'x' | 'y' | 'z'>>,
  heading: number,
): void {
  const { cfg, pos, velocity, springs, below, ground } = engine
  engine.heading = engine.input.heading = engine.wantHeading = heading
  engine.speed = engine.thrust = engine.vy = engine.yawRate = 0
  velocity.set(0, 0, 0)
  // Only attitude and bend start afresh; the springs of wave, fins, jaw and gaze keep their
  // values.
  for (const spring of [springs.pitch, springs.roll, springs.yawRate, springs.bend, springs.arch])
    spring.reset(0)
  engine.pitch = engine.roll = 0
  engine.air = false

  pos.copy(position)
  const bottom = ground(pos.x, pos.z)
  const { low, high } = depthRange(engine, pos.x, pos.z, range)
  // Written as a negation so that a height of NaN also counts as out of range. A height exactly on
  // a limit does too.
  if (!(pos.y > low && pos.y < high)) {
    // Cruising depth is counted from the bottom up: with the bottom at -5, `below` 0.1, a
    // `cruiseDepth` of 2 and a length of 0.5, the fish starts at -3.9, or at `high` if that is
    // lower.
    const cruising = Math.min(bottom + below + cfg.tuning.cruiseDepth * cfg.length, high)
    // In very shallow water `high` can fall under `low`; then `low` wins.
    pos.y = clamp(cruising, low, Math.max(low, high))
  }
  // Stranded where the water covers less than half of the body's height; the fish is then laid on
  // the bottom, whatever height was asked for.
  engine.beached = waterDepth(engine, pos.x, pos.z) < bodyHeight(engine) / 2
  engine.strandSide = 1
  engine.toWater = null
  if (engine.beached) pos.y = bottom + below
  // Taken after the last change to the height, so that the wish does not pull the fish away from
  // where it was put.
  engine.wantY = pos.y
  // No time passes, but the bones move to the new place before the first update.
  pose(engine, 0)
}

/** One frame: wishes, actions, the way through the water, and the pose. */
function update(engine: SwimmerEngine, dt: number): void {
  // Counted before the pose, since the clearance step uses odd and even frames to decide when to
  // measure at coarse detail.
  engine.frame++
  engine.time += dt
  drive(engine)
  engine.actionsLayer.update(dt)
  // Following comes first, even for a beached fish. Exactly one of the three moves the fish in a
  // frame.
  if (engine.input.follow) followLeader(engine, dt)
  else if (engine.beached) flop(engine, dt)
  else swim(engine, dt)
  advancePhases(engine, dt)
  // Comes after travel, so that the bones are set from this frame's position, heading and speed.
  pose(engine, dt)
  publish(engine)
}

function publish(engine: SwimmerEngine): void {
  const { state, springs, P, pos, air, beached, actionsLayer } = engine
  state.heading = engine.heading
  state.speed = engine.speed
  state.pitch = engine.pitch
  state.roll = engine.roll
  state.stats.gait = gaitOf(engine)
  // Kept above 0 even when the fish is still.
  state.stats.freq = Math.max(0.05, springs.freq.x)
  // Leaping and flopping replace the gear here only; `stats.gait` still names the gear by speed.
  state.gait = air ? 'jump' : beached ? 'flop' : state.stats.gait
  state.grounded = !air
  state.inWater = !air && !beached
  state.beached = beached
  // `surfaceY` starts out infinite, and the depth is infinite as long as it stays so.
  state.depth = engine.surfaceY - pos.y
  state.breaching = air || P.breach > 0.01 || P.surfaceOK > 0.01
  state.eyeRoll = clamp(springs.eyeRoll.x, 0, 1)
  state.nictitate = clamp(springs.nictitate.x, 0, 1)
  actionsLayer.publish(state)
}

/** The gear whose speed is nearest. */
function gaitOf({ cfg, gaits, gears, speed }: SwimmerEngine): string {
  // Below 0.08 lengths per second the fish counts as standing, whatever its slowest gear.
  if (speed <= 0.08 * cfg.length) return 'stand'
  let gait = gaits[0]
  for (let at = 1; at < gaits.length; at++) {
    // The change falls midway between neighbours: with gears of 0.5, 1 and 2, a speed of 0.8 is
    // past 0.75 but not 1.5, so the second is chosen. This relies on the gears being listed from
    // slow to fast, because the last one passed wins.
    if (speed > (gears[gaits[at]] + gears[gaits[at - 1]]) / 2) gait = gaits[at]
  }
  return gait
}
