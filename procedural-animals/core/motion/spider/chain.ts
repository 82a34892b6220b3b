/*
 * Carries points and chains of bones from the body's frame to the world, by the engine's turn and
 * root, which must be set first. Two functions walk a chain segment by segment: writeChain lays
 * its bones and joints, while chainEnd only returns the end, so angles can be tried without moving
 * anything.
 */
import { Quaternion, Vector3 } from 'three'
import { turnBone } from '../../bone-frame.ts'
import type { Side } from '../../rig/eye-frame.ts'
import { angleDelta } from '../easing.ts'
import { UP } from '../scratch.ts'
import type { ChainAngles, SpiderEngine, SpiderLimb } from './state.ts'

/** From the body to the world. `out` may be the point. */
export const toWorld = ({ turn, root }: SpiderEngine, point: Readonly<Vector3>, out: Vector3): Vector3 =>
  out.copy(point).applyQuaternion(turn).add(root)

/** Places a bone, turned from how it rests. */
export function setBone(
  { sk, body }: SpiderEngine,
  bone: number,
  position: Vector3,
  turn: Quaternion,
  scale?: Readonly<Vector3>,
): void {
  // A negative index means there is no such bone, and nothing is written.
  if (bone >= 0) turnBone(sk.bones[bone].matrixWorld, position, turn, body.restTurns[bone], scale)
}

/** Moves a point along a segment; see `chainDirection`. */
export function alongSegment(
  point: Vector3,
  azimuth: number,
  elevation: number,
  side: Side,
  length: number,
): Vector3 {
  // What is left on the level once the rise is taken. At azimuth 0 and elevation 0 the whole
  // length goes along z.
  const level = Math.cos(elevation) * length
  point.x += side * Math.sin(azimuth) * level
  point.y += Math.sin(elevation) * length
  point.z += Math.cos(azimuth) * level
  return point
}

const end = new Vector3()
const turn = new Quaternion()
const bend = new Quaternion()

/** Lays a leg's or palp's bones by its angles. */
export function writeChain(engine: SpiderEngine, { def, az, el, joints }: SpiderLimb): void {
  const { side, bones, lengths, azimuths, elevations, hinge } = def
  end.copy(def.joints[0])
  toWorld(engine, end, joints[0])
  for (let segment = 0; segment < lengths.length; segment++) {
    // Angles count as differences from rest, since setBone adds the bone's rest turn.
    turn.setFromAxisAngle(UP as Vector3, side * angleDelta(azimuths[segment], az[segment]))
    bend.setFromAxisAngle(hinge, el[segment] - elevations[segment])
    // Takes effect from right to left: the bend, then the azimuth, then the body's turn.
    turn.multiply(bend).premultiply(engine.turn)
    setBone(engine, bones[segment], joints[segment], turn)
    // The end stays in the body's frame; only the joints are in the world, one more of them than
    // segments.
    alongSegment(end, az[segment], el[segment], side, lengths[segment])
    toWorld(engine, end, joints[segment + 1])
  }
}

/** Where a chain with these angles ends. */
export function chainEnd(
  engine: SpiderEngine,
  { def }: SpiderLimb,
  { az, el }: ChainAngles,
  out: Vector3,
): Vector3 {
  out.copy(def.joints[0])
  for (let segment = 0; segment < def.lengths.length; segment++) {
    alongSegment(out, az[segment], el[segment], def.side, def.lengths[segment])
  }
  return toWorld(engine, out, out)
}
