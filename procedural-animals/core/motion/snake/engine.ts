/*
 * Builds a snake's engine and runs its frames. All state lives in one engine object, which the
 * steering, path, action and pose functions read and change in turn. In a frame, the wishes and
 * the head's way come first, then the body is laid along the trail, actions shape the pose, and
 * the bones are written from it. A reset lays a new trail behind the head, so the body has a path
 * to lie on before it has moved.
 */
import { type Bone, Quaternion, Vector3 } from 'three'
import { smoothstep, TAU } from '../../scalar.ts'
import { CriticalSpring, xorshift32 } from '../easing.ts'
import type { AttachmentPoint, MotionOptions } from '../engine.ts'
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
import { snakeLayer } from './action-rules.ts'
import { BodyPath } from './body-path.ts'
import { layOnPath, poseBody } from './body.ts'
import { snakeConfig } from './config.ts'
import { newCrossings } from './crossings.ts'
import { newSkull, poseHead } from './head.ts'
import { measureSnake, type SnakeBody } from './measures.ts'
import { newSnakePose } from './pose.ts'
import type { SnakeEngine, SnakeJoint, SnakeSegment } from './state.ts'
import { drive, travel } from './steering.ts'
import type { SnakeMotion } from './table.ts'
import { newTongue } from './tongue.ts'

/** An engine that rests at its starting point. */
export function createSnake(options: MotionOptions): SnakeEngine {
  const { species, data, skeleton } = options
  const motion = (species.motion ?? {}) as SnakeMotion
  // Cached with the animal's data, so treat it as shared between snakes and don't write to it;
  // what changes per snake goes into the joints made below.
  const body = recordCache(data, 'snake body', () => measureSnake(data, motion))
  const cfg = snakeConfig(motion, data, body)
  const heading = options.heading ?? 0
  // A seed of 0, or none, counts as 1.
  const seed = data.seed || 1
  const rand = xorshift32(seed * 7919 + 29)
  const joints = body.joints.map(newJoint)
  const pos = new Vector3()
  const velocity = new Vector3()

  // A segment lies between the joint of its own index and the next one toward the tail, so there
  // is one fewer than joints. The contacts hold the joints' own ground vectors: write into those,
  // as replacing one would leave the state with the old.
  const engine: SnakeEngine = {
    cfg,
    body,
    sk: skeleton,
    joints,
    segments: joints
      .slice(1)
      .map((joint, at) => newSegment(joint, joints[at], skeleton.byName[`spine${at}`])),
    attachmentPoints: snakeAttachments(options, body),
    input: newInput(heading, 0.3),
    state: {
      ...newState(pos, velocity, heading),
      contacts: joints.map(({ ground }, at) => ({ key: `v${at}`, contact: true, position: ground })),
    },
    gaits: [...new Set(cfg.gaits.map(({ name }) => name))],
    gears: cfg.gears,
    actions: [],
    frame: 0,
    time: 0,
    lod: 0,
    headPose: { position: new Vector3(), quaternion: new Quaternion() },
    emit: options.emit ?? (() => {}),
    rand,
    terrainH: soundGround(options.ground),
    P: newSnakePose(joints.length - 1),
    actionsLayer: undefined!,

    wantSpeed: 0,
    wantHeading: heading,
    pos,
    velocity,
    heading,
    speed: 0,
    yawRate: 0,
    gait: { ...cfg.gaits[0] },
    freq: 0,
    follow: { started: false, x: 0, z: 0 },
    trail: new BodyPath(2048),
    wave: { amplitude: new CriticalSpring(), length: new CriticalSpring(), phase: 0 },
    leader: { place: new Vector3(), on: false, heading, curvature: 0, goalX: 0, goalZ: 0 },
    setOut: true,
    coil: null,
    coiled: false,

    laid: { version: -1, lod: 0 },
    posed: false,
    unposed: 0,
    crossing: newCrossings(joints.length),
    skull: newSkull(),
    tongue: newTongue(rand),

    // Without a new heading it keeps its present one.
    reset: (position, toward = engine.heading) => reset(engine, position, toward, seed),
    update: (dt) => update(engine, soundStep(dt)),
    // Its actions have a pace of their own.
    play: (name, opts) => engine.actionsLayer.play(name, { ...opts, speed: 1 }),
    stop: (name) => engine.actionsLayer.stop(name),
    setLod(level) {
      engine.lod = lodLevel(level)
      return engine
    },
    dispose: () => engine.actionsLayer.clear(),
  }
  // The layer is made from the engine, so it can't be part of the literal above. The reset comes
  // last, when everything it touches exists.
  engine.actionsLayer = snakeLayer(engine)
  engine.actions = engine.actionsLayer.names
  engine.reset(options.position ?? pos)
  return engine
}

const newJoint = (measured: SnakeBody['joints'][number]): SnakeJoint => ({
  ...measured,
  path: new Vector3(),
  pathNormal: new Vector3(),
  ground: new Vector3(),
  normal: new Vector3(),
  centre: new Vector3(),
  held: 0,
  stack: 0,
})

/**
 * Distances along the body grow toward the tail, so the length is positive. The bone is the
 * skeleton's own matrix, and writing to it moves the bone.
 */
const newSegment = (back: SnakeJoint, front: SnakeJoint, bone: Bone): SnakeSegment => ({
  length: back.along - front.along,
  yaw: 0,
  turned: 0,
  chord: 0,
  slope: 0,
  side: new Vector3(),
  bone: bone.matrixWorld,
})

function snakeAttachments(
  { data, skeleton }: MotionOptions,
  { joints, head }: SnakeBody,
): Record<string, AttachmentPoint> {
  // With 51 joints this is 25: the point hangs on spine25, at v25 raised by the half width there.
  const middle = Math.floor((joints.length - 1) / 2)
  // Cloned, since lerp would otherwise move the nose in the cached measures.
  const mouth = head.nose.clone().lerp(new Vector3(...data.joints.jawTip), 0.5)
  const back = new Vector3(...data.joints[`v${middle}`])
  back.y += joints[middle].halfWidth
  return attachmentPoints(skeleton, [
    ['mouth', 'head', mouth],
    ['head', 'head', betweenEyes(data.eyes, head.neck.clone().lerp(head.nose, 0.55))],
    ['back', `spine${middle}`, back],
  ])
}

/** Puts the snake there, at rest in a curl of its own. */
function reset(engine: SnakeEngine, { x, z }: { x: number; z: number }, heading: number, seed: number): void {
  const { trail, body, cfg, terrainH, pos, wave, leader, skull } = engine
  const { totalLength, size } = body
  // A generator of its own, so a seed gives the same curl at each reset, however often the
  // engine's rand was called in between.
  const rand = xorshift32(Math.imul(seed, 2654435761) ^ 1540483477)
  const phase = TAU * rand()
  const wavelength = (0.42 + 0.16 * rand()) * totalLength
  const curl = (0.3 + 0.45 * rand()) * cfg.restCurl
  // The path goes on behind the tail by a quarter of the total length.
  const length = body.length + 0.25 * totalLength
  const spacing = 0.01 * size
  const points: Vector3[] = []
  const point = new Vector3(x, 0, z)
  // Walks backward from the head, taking the height from the ground at each point.
  for (let back = 0; back < length + spacing; back += spacing) {
    points.push(point.clone().setY(terrainH(point.x, point.z)))
    // Straight at the neck and beyond the tail.
    const curls =
      smoothstep(0.02 * totalLength, 0.15 * totalLength, back) * (1 - smoothstep(body.length, length, back))
    // Taking off the sine of the phase starts the wave at no deflection. With a phase of 0 and a
    // curl of 0.5, the path three quarters of a wavelength back is turned by -0.5 radians from the
    // heading.
    const toward = heading + curl * curls * (Math.sin((TAU * back) / wavelength + phase) - Math.sin(phase))
    point.x -= spacing * Math.sin(toward)
    point.z -= spacing * Math.cos(toward)
  }
  trail.clear()
  // The trail ends at the head, so the points go in from the far end. The distance is measured in
  // space and thus includes climbs.
  let along = 0
  for (let at = points.length - 1; at >= 0; at--) {
    if (at < points.length - 1) along += points[at].distanceTo(points[at + 1])
    trail.push(points[at].x, points[at].y, points[at].z, along)
  }

  // The wish is set as well, or the snake would at once turn toward the old one.
  engine.heading = engine.input.heading = heading
  engine.speed = engine.yawRate = 0
  engine.velocity.set(0, 0, 0)
  pos.copy(points[0])
  leader.place.copy(pos)
  leader.on = false
  wave.phase = 0
  wave.amplitude.reset(0)
  wave.length.reset(0.42 * totalLength)
  engine.setOut = true
  engine.coil = null
  engine.follow.started = false
  // Lets poseHead start its springs afresh rather than swing over from the former pose.
  skull.started = false
}

/** One frame: wishes, the way over the ground, actions and the pose. */
function update(engine: SnakeEngine, dt: number): void {
  engine.time += dt
  drive(engine)
  travel(engine, dt)
  engine.frame = (engine.frame + 1) | 0
  // Time adds up over skipped frames, so that actions and springs lose none of it: two frames of
  // 0.016 reach them as one step of 0.032. Steering still runs in every frame.
  engine.unposed += dt
  // A crowd's snakes are posed in every other frame.
  if (engine.lod < 2 || engine.frame % 2 === 0 || !engine.posed) {
    // The order matters: actions change the pose that poseBody applies, and poseHead starts from
    // the centres of the first two joints.
    layOnPath(engine)
    engine.actionsLayer.update(engine.unposed)
    poseBody(engine)
    poseHead(engine, engine.unposed)
    engine.unposed = 0
    engine.posed = true
  }
  publish(engine)
}

/**
 * Winding a coil counts as slithering, although startCoil has set the speed to 0. Otherwise a
 * snake slower than 0.004 times its pace is said to stand.
 */
function publish({ state, actionsLayer, heading, speed, body, coil, gait, freq }: SnakeEngine): void {
  state.heading = heading
  state.speed = speed
  state.gait = coil ? 'slither' : speed > 0.004 * body.pace ? gait.name : 'stand'
  state.stats.gait = state.gait
  state.stats.freq = freq
  actionsLayer.publish(state)
}
