/*
 * Turns the trail behind the head into posed bones. `layOnPath` places the joints on the ground
 * and derives each segment's length, slope and heading; it has to run before `poseBody`, which
 * reads them. `poseBody` then bends, lifts and stacks the joints, notes which ones touch the
 * ground and aims the bones.
 */
import { Vector3 } from 'three'
import { aimBone } from '../../bone-frame.ts'
import { clamp, smoothstep } from '../../scalar.ts'
import { angleDelta } from '../easing.ts'
import { UP } from '../scratch.ts'
import { groundNormal, left } from '../surroundings.ts'
import { supportDepth } from './measures.ts'
import { stackCrossings } from './crossings.ts'
import type { SnakeEngine } from './state.ts'

/** Lays the body on the path that the head has left. */
export function layOnPath(engine: SnakeEngine): void {
  const { trail, lod, laid, joints, segments, terrainH } = engine
  // Nothing is laid again while neither the trail nor the level of detail has changed.
  if (laid.version === trail.version && laid.lod === lod) return
  laid.version = trail.version
  laid.lod = lod
  // A crowd's snakes are laid by every other joint.
  const step = lod === 2 ? 2 : 1
  const last = joints.length - 1
  let near = trail.count - 2
  // The last joint is sampled even if the step would miss it: with `last` at 7 and a step of 2 the
  // order is 0, 2, 4, 6, 7.
  for (let at = 0; at <= last; at = at === last ? last + 1 : Math.min(last, at + step)) {
    const { path, along } = joints[at]
    trail.sample(trail.end - along, path, near)
    // Joints follow each other toward the tail, so the stretch just found is a close hint for the
    // next search.
    near = trail.hit
    path.y = terrainH(path.x, path.z)
  }
  for (let at = 1; step === 2 && at < last; at += 2) {
    const before = joints[at - 1]
    const after = joints[at + 1]
    const { path, along } = joints[at]
    path.lerpVectors(before.path, after.path, (along - before.along) / (after.along - before.along))
    path.y = terrainH(path.x, path.z)
  }
  for (const { path, pathNormal } of joints) normalAt(engine, path, pathNormal)

  let yaw = engine.heading
  let turned = 0
  for (let at = 0; at < last; at++) {
    const segment = segments[at]
    const { path } = joints[at]
    const next = joints[at + 1].path
    const x = path.x - next.x
    const y = path.y - next.y
    const z = path.z - next.z
    segment.chord = Math.sqrt(x * x + y * y + z * z)
    segment.slope = segment.chord > 1e-9 ? y / segment.chord : 0
    const before = yaw
    // Two joints above the same spot give no direction, so the heading before is kept.
    if (Math.sqrt(x * x + z * z) > 1e-9) yaw = Math.atan2(x, z)
    // Sums the turns from segment to segment, so a body wound more than once around can be told
    // from a straight one, which `yaw` alone cannot show.
    turned = at ? turned + angleDelta(before, yaw) : yaw
    segment.yaw = yaw
    segment.turned = turned
  }
}

function normalAt({ lod, body, terrainH }: SnakeEngine, { x, z }: Vector3, out: Vector3): void {
  if (lod === 2) out.copy(UP as Vector3)
  else groundNormal(terrainH, x, z, 0.05 * body.size, out)
}

/** Bends and lifts the body as actions ask, and poses its bones. */
export function poseBody(engine: SnakeEngine): void {
  const { joints, P, body, lod } = engine
  const bent = isBent(engine)
  if (bent) bend(engine)
  for (let at = 0; at < joints.length; at++) {
    const joint = joints[at]
    const { ground, normal, centre } = joint
    if (bent) {
      // Bending moves joints sideways, so height and normal are read again at the new place.
      ground.y = engine.terrainH(ground.x, ground.z)
      normalAt(engine, ground, normal)
    } else {
      ground.copy(joint.path)
      normal.copy(joint.pathNormal)
    }
    const ride = P.roll[at] === 0 ? joint.rideHeight : supportDepth(body, at, P.roll[at])
    centre.copy(ground).addScaledVector(normal, ride)
    centre.y += P.lift[at]
    // Cleared even when no stacking follows, because `findContacts` reads it.
    joint.stack = 0
  }
  if (lod < 2 && P.stackW > 0) {
    stackCrossings(engine)
    for (const { centre, stack } of joints) centre.y += stack
  }
  // Contacts depend on the stacking, and the spine on the final centres, so both come last.
  findContacts(engine)
  poseSpine(engine)
}

function isBent({ P }: SnakeEngine): boolean {
  for (let at = 0; at < P.lift.length; at++) if (P.lift[at] > 1e-7) return true
  for (let at = 0; at < P.dyaw.length; at++) if (Math.abs(P.dyaw[at]) > 1e-7) return true
  return false
}

/** Joints that no action holds stay on the path on the whole; the held ones move against them. */
function bend({ joints, segments, P }: SnakeEngine): void {
  // Walks from the head back, setting each joint behind the one before by the turned heading, and
  // sums how far the result strays from the path.
  let { x, z } = joints[0].path
  let shiftX = 0
  let shiftZ = 0
  let weights = 0
  for (let at = 0; at < joints.length; at++) {
    const { path, ground, held } = joints[at]
    if (at) {
      const { chord, slope, yaw } = segments[at - 1]
      const rise = (P.lift[at - 1] - P.lift[at]) / Math.max(chord, 1e-9)
      const sine = clamp(slope + rise, -0.995, 0.995)
      // A tilted segment covers less ground, which keeps its length: a chord of 0.1 with a sine of
      // 0.6 covers 0.08. The clamp leaves at least about a tenth of it.
      const across = chord * Math.sqrt(1 - sine * sine)
      const heading = yaw + P.dyaw[at - 1]
      x -= across * Math.sin(heading)
      z -= across * Math.cos(heading)
    }
    ground.set(x, 0, z)
    // A fully held joint hardly counts in the average shift. The floor of 0.001 avoids dividing by
    // zero when all are held.
    const weight = Math.max(0.001, 1 - clamp(held, 0, 1))
    shiftX += weight * (path.x - x)
    shiftZ += weight * (path.z - z)
    weights += weight
  }
  for (const { ground } of joints) {
    // One shift for all joints moves the body without changing its shape.
    ground.x += shiftX / weights
    ground.z += shiftZ / weights
  }
}

function findContacts(engine: SnakeEngine): void {
  const { joints, P, body, state } = engine
  const least = 0.0015 * body.size
  for (let at = 0; at < joints.length; at++) {
    const lies =
      raised(engine, at - 1) < least && raised(engine, at) < least && raised(engine, at + 1) < least
    // A joint touches the ground only if its neighbours are down too. For a held joint even a tiny
    // lift ends the contact.
    state.contacts![at].contact = lies && !(joints[at].held > 0.05 && P.lift[at] > 1e-5)
  }
}

const raised = ({ joints, P }: SnakeEngine, at: number) =>
  at < 0 || at === joints.length ? 0 : P.lift[at] + joints[at].stack

const toHead = new Vector3()
const side = new Vector3()
/**
 * Carries the side from one segment to the next within `poseSpine`; the other vectors are refilled
 * on each pass.
 */
const sideBehind = new Vector3()
const toTail = new Vector3()
const over = new Vector3()

/** From the tail forward: where the body climbs steeply, its left is that of the segment behind. */
function poseSpine({ joints, segments, P, heading }: SnakeEngine): void {
  const last = segments.length - 1
  for (let at = last; at >= 0; at--) {
    const segment = segments[at]
    const front = joints[at]
    const back = joints[at + 1]
    toTail.subVectors(back.centre, front.centre)
    toHead.copy(toTail).negate().normalize()
    // The cross product points left, and its length shrinks toward 0 as the segment nears the
    // direction of the normal, where left is no longer defined.
    side.addVectors(front.normal, back.normal).multiplyScalar(0.5).cross(toHead)
    const level = side.length()
    if (level > 1e-9) side.divideScalar(level)
    if (at < last) {
      // Made perpendicular to this segment first, so that blending it in does not skew the side.
      sideBehind.addScaledVector(toHead, -sideBehind.dot(toHead)).normalize()
      // Below a length of 0.25 the side behind decides alone, above 0.6 the segment's own.
      side.lerpVectors(sideBehind, side, smoothstep(0.25, 0.6, level))
    }
    if (side.length() < 1e-9) left(heading, side)
    side.normalize()
    // Stored before the roll is applied, so one segment's roll does not pass to the next.
    sideBehind.copy(side)

    const roll = (P.roll[at] + P.roll[at + 1]) / 2
    segment.side.copy(side)
    if (Math.abs(roll) > 1e-6) {
      over.crossVectors(toHead, side)
      // Turns the side about the body's axis: a quarter turn brings it to where `over` points.
      segment.side.multiplyScalar(Math.cos(roll)).addScaledVector(over, Math.sin(roll))
    }
    aimBone(segment.bone, front.centre, toTail, segment.side)
  }
}
