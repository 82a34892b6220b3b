import { Matrix4, Quaternion, Vector3, type Bone } from 'three'
import type { ActionOptions } from '../core/motion/actions.ts'
import { easeField } from '../core/motion/ease-pose.ts'
import type { QuadLayer, QuadOneShot } from '../core/motion/quadruped/hooks.ts'
import type { QuadPose } from '../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../core/motion/quadruped/state.ts'
import { ONE3, tmpQuat, tmpQuatAxisAngle, tmpVec } from '../core/motion/scratch.ts'
import { smoothstep } from '../core/scalar.ts'

// What the hooks of several four-legged species do in the same way. Nothing here allocates from frame to frame.

/** A species' own record for each of its animals, made on first use. */
export function stateOf<State>(make: (engine: QuadrupedEngine) => State): (engine: QuadrupedEngine) => State {
  const states = new WeakMap<QuadrupedEngine, State>()
  return (engine) => {
    let state = states.get(engine)
    if (!state) {
      state = make(engine)
      states.set(engine, state)
    }
    return state
  }
}

/** It holds or leaves a posture, or a one-shot plays. */
export function isBusy({ postures, oneshots }: QuadLayer): boolean {
  if (postures.length) return true
  for (const { stopping } of oneshots) if (!stopping) return true
  return false
}

/** Whether a one-shot of one of these names plays and isn't ending. */
export function isPlaying({ oneshots }: QuadLayer, names: readonly string[]): boolean {
  for (const { name, stopping } of oneshots) if (!stopping && names.includes(name)) return true
  return false
}

/** The weight of a posture or one-shot, as its record holds it; 0 when none of that name plays. */
export function weightOf(records: readonly { name: string; w: number }[], name: string): number {
  let most = 0
  for (const record of records) if (record.name === name && record.w > most) most = record.w
  return most
}

/** Seconds of a one-shot; endless with the option `loop`. */
export const durationOf = ({ loop, duration }: ActionOptions, usual: number): number =>
  loop ? Infinity : (duration ?? usual)

/** Falls from 1 to 0 between `from` and `to` seconds before the end. An endless action never fades. */
export const fadeOut = (t: number, duration: number, from: number, to = 0): number =>
  duration === Infinity ? 1 : 1 - smoothstep(duration - from, duration - to, t)

/** For a posture that lets go early as the animal rises, so that its legs are free to push. */
export const risingEarly = (weight: number, { target }: { target: number }): number =>
  target > 0 ? weight : smoothstep(0.3, 1, weight)

/** Whether it does anything that ends a meal. */
export function doesMoreThanFeed({ oneshots }: QuadLayer): boolean {
  for (const { name, stopping } of oneshots) {
    if (!stopping && name !== 'eat' && name !== 'drink' && name !== 'hit') return true
  }
  return false
}

export function endFeeding(layer: QuadLayer): void {
  for (const record of layer.oneshots) {
    if (record.name === 'eat' || record.name === 'drink') layer.end(record, 'done')
  }
}

// Some hold the legs: an animal that is sent away in the middle would slide off on them.
const idleActs = new WeakSet<QuadOneShot>()

/** Plays something out of boredom. It ends as soon as the animal is to move, unlike what a caller plays. */
export function playIdly(layer: QuadLayer, name: string, options?: ActionOptions): void {
  void layer.play(name, options)
  const started = layer.oneshots.at(-1)
  if (started?.name === name) idleActs.add(started)
}

interface IdleTimer {
  /** Seconds to the next idle act. */
  nextAct: number
}

/**
 * Once a frame: true when an animal that stands about is to do something, and its timer to be set anew. After
 * anything else it waits at least `pause` seconds.
 */
export function isIdleActDue(layer: QuadLayer, timer: IdleTimer, dt: number, pause = 3): boolean {
  const { engine, oneshots, idle } = layer
  const { input, idleVariants, wantSpeed } = engine
  if (wantSpeed > 0.05 || input.follow) {
    for (const record of oneshots) {
      if (idleActs.has(record) && !layer.committed(record)) layer.end(record, 'interrupted')
    }
  }
  const busy = isBusy(layer)
  if (idleVariants !== false && idle.w > 0.98 && !busy && !input.look && !input.follow) {
    timer.nextAct -= dt
    return timer.nextAct <= 0
  }
  if (busy) timer.nextAct = Math.max(timer.nextAct, pause)
  return false
}

type Place = { readonly x: number; readonly z: number }

/** The heading toward a point; the animal's own without one. */
export const bearingTo = ({ pos, heading }: QuadrupedEngine, target: Place | null): number =>
  target ? Math.atan2(target.x - pos.x, target.z - pos.z) : heading

/** The same as a level direction, of length 1: a new vector, for events. */
export const directionTo = (engine: QuadrupedEngine, target: Place | null): Vector3 =>
  engine.forward(bearingTo(engine, target), new Vector3())

/** Takes body and legs out of the gait. */
export function holdLegs(pose: QuadPose, weight: number): void {
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'legGait', 0, weight)
}

/** Somewhere to look: so far off and up, at most half of `spread` radians from straight ahead. Metres. */
export function pointAround(
  engine: QuadrupedEngine,
  spread: number,
  away: number,
  up: number,
  out: Vector3,
): Vector3 {
  const toward = engine.heading + spread * (engine.rand() - 0.5)
  return engine.bodyToWorld(0, up, away, toward, engine.pos, out)
}

/** Tells that it struck with its head. */
export function tellHeadbutt(engine: QuadrupedEngine, target: Place | null): void {
  engine.emit('attackHit', {
    position: engine.headPose.position.clone(),
    direction: directionTo(engine, target),
    style: 'headbutt',
  })
}

/** Where its mouth is: a new vector, for events. */
export const mouthPoint = ({ cfg, headPose }: QuadrupedEngine): Vector3 =>
  cfg.mouthLocal.clone().applyQuaternion(headPose.quaternion).add(headPose.position)

/** Metres by which the shoulders are above where they stand: front legs fold only once they bear nothing. */
export function shoulderRise(engine: QuadrupedEngine): number {
  const { cfg, heading, pos, shY } = engine
  const { x, z } = engine.bodyToWorld(0, 0, cfg.zS, heading, pos, tmpVec())
  return shY.x - engine.terrainH(x, z)
}

/** A posed bone's place and rotation, for this frame. */
export function bonePose({ matrixWorld }: Bone): { position: Vector3; rotation: Quaternion } {
  matrixWorld.decompose(posed.position, posed.rotation, posed.scale)
  return posed
}
const posed = { position: new Vector3(), rotation: new Quaternion(), scale: new Vector3() }

/** A posed bone's own axis in the world: 0 to its side, 1 along it, 2 the third. */
export const boneAxis = ({ matrixWorld }: Bone, axis: 0 | 1 | 2): Vector3 =>
  tmpVec().setFromMatrixColumn(matrixWorld, axis).normalize()

/** Turns a posed bone where it is. Its scale becomes 1. */
export function turnBone(bone: Bone, turn: Quaternion): void {
  const { position, rotation } = bonePose(bone)
  bone.matrixWorld.compose(position, tmpQuat().multiplyQuaternions(turn, rotation), ONE3)
}

interface SnoutTwitch {
  /** Metres at size 1, and radians upward. */
  drawnIn: number
  pitch: number
}

/** Draws in the bone at the nose, by a weight from 0 to 1 or a little more. */
export function twitchSnout(
  { bone: { snout }, cfg }: QuadrupedEngine,
  weight: number,
  { drawnIn, pitch }: SnoutTwitch,
): void {
  if (!snout || weight <= 0.0001) return
  const inward = boneAxis(snout, 1).multiplyScalar(-drawnIn * weight * cfg.s)
  turnBone(snout, tmpQuatAxisAngle(boneAxis(snout, 0), -pitch * weight))
  snout.matrixWorld.setPosition(inward.add(tmpVec().setFromMatrixPosition(snout.matrixWorld)))
}

/** Swings posed bones around a point. Names that the animal lacks are passed over. */
export function swingBones(
  { bone }: QuadrupedEngine,
  names: readonly string[],
  pivot: Vector3,
  turn: Quaternion,
): void {
  swing.makeRotationFromQuaternion(turn)
  const moved = tmpVec().copy(pivot).applyQuaternion(turn)
  swing.setPosition(pivot.x - moved.x, pivot.y - moved.y, pivot.z - moved.z)
  for (const name of names) bone[name]?.matrixWorld.premultiply(swing)
}
const swing = new Matrix4()
