/*
 * Poses the palps and jaws for a frame from the weights in `P`, added to their angles at rest.
 * Palp angles become joints through `writeChain`; those joints are then tested against the ground,
 * and the palp is raised if any is too low. Jaws are built as rotations in the body and then
 * turned by `engine.turn`, which must already hold this frame's rotation.
 */
import { Quaternion, Vector3 } from 'three'
import { clamp, TAU } from '../../scalar.ts'
import { approach } from '../easing.ts'
import { AXIS_X, AXIS_Z } from '../scratch.ts'
import { setBone, toWorld, writeChain } from './chain.ts'
import type { SpiderEngine, SpiderPalp } from './state.ts'

/** Feels with its palps: they twitch, tap as it walks, and help as it eats. */
export function posePalps(engine: SpiderEngine, dt: number): void {
  const { P, cfg, time, phase, rand } = engine
  engine.tapping = approach(engine.tapping, engine.moving ? 1 : 0, dt, 0.12)
  const { tapping } = engine
  for (let at = 0; at < engine.palps.length; at++) {
    const palp = engine.palps[at]
    const { az, el, def, twitch, twitchTo } = palp
    palp.nextTwitch -= dt
    if (palp.nextTwitch <= 0) {
      palp.nextTwitch = 0.4 + 2.2 * rand()
      // With both twitch factors at 1 a joint's goal lies within 0.125 rad of rest as it stands,
      // and within 0.05 once the palps tap fully.
      const reach = 0.25 * cfg.palps.twitch * P.twitch * (1 - 0.6 * tapping)
      for (let joint = 0; joint < 6; joint++) twitchTo[joint] = (rand() - 0.5) * reach
    }
    for (let joint = 0; joint < 6; joint++) {
      twitch[joint] = approach(twitch[joint], twitchTo[joint], dt, 0.07)
      // The goal itself fades to 0, so a palp drifts back to rest between twitches.
      twitchTo[joint] = approach(twitchTo[joint], 0, dt, 0.6)
    }

    // The two take turns.
    const works = P.palpWork * Math.sin(TAU * 2.2 * time + at * Math.PI)
    const taps = tapping * cfg.palps.tap * 0.25 * Math.sin(TAU * (phase + 0.5 * at))
    const { palpRaise: raise, palpReach: reach, palpDown: down, palpFold: fold } = P
    const shakes = 0.6 * (twitch[2] + twitch[3])
    // Starts again from rest each frame: the sums below, and what `liftPalp` adds, would otherwise
    // pile up.
    el.set(def.elevations)
    az.set(def.azimuths)
    // Each elevation is a segment's own, not relative to the segment before: a full raise lifts
    // this one by 0.85 rad and lowers the next three by 0.3, 0.2 and 0.4, which arches the palp.
    el[2] += 0.85 * raise + 0.2 * reach - 0.35 * down + 0.3 * works + taps + shakes + 0.5 * fold
    el[3] += -0.3 * raise - 0.4 * down - 0.2 * works - 0.9 * fold + 0.5 * twitch[4]
    el[4] += -0.2 * raise + 0.35 * reach - 0.25 * works - 0.7 * fold
    el[5] += -0.4 * raise + 0.45 * reach + 0.35 * works - 0.4 * fold + 0.5 * twitch[5]
    const aside = -0.12 * raise - 0.05 * works + 0.1 * twitch[1]
    for (let joint = 1; joint < 6; joint++) az[joint] += aside
    writeChain(engine, palp)
    liftPalp(engine, palp)
  }
}

function liftPalp(engine: SpiderEngine, palp: SpiderPalp): void {
  const { el, def } = palp
  const { lengths } = def
  const length = lengths[2] + lengths[3] + lengths[4] + lengths[5]
  for (let round = 0; round < 3; round++) {
    const depth = depthInGround(engine, palp)
    if (depth <= 0) return
    // The arcsine is the angle that lifts the tip of a straight palp by `depth`: a tenth of the
    // length gives 0.1 rad, and 0.14 after the factor. A bent palp rises differently, hence the
    // new measurement each round.
    el[2] += Math.min(0.9, 1.4 * Math.asin(Math.min(1, depth / length)))
    el[5] += Math.min(0.6, depth / lengths[5])
    writeChain(engine, palp)
  }
}

const middle = new Vector3()

/** How deep a palp's tip, joints or segments are in the ground. */
function depthInGround({ terrainH, cfg }: SpiderEngine, { joints }: SpiderPalp): number {
  const radius = 0.0004 * cfg.size
  const depth = ({ x, y, z }: Vector3, radii: number) => terrainH(x, z) + radii * radius - y
  let deepest = depth(joints[6], 1)
  for (let at = 3; at < 6; at++) {
    middle.addVectors(joints[at], joints[at + 1]).multiplyScalar(0.5)
    // Midpoints count too, since a segment can cut through a bump that both its joints clear.
    deepest = Math.max(deepest, depth(joints[at], 2.4), depth(middle, 2.2))
  }
  return deepest
}

const base = new Vector3()
const chelicera = new Quaternion()
const part = new Quaternion()

/** The two jaws chew in turn, and carry the fangs. */
export function poseChelicerae(engine: SpiderEngine): void {
  const { P, cfg, body, time, turn } = engine
  const { pitch, spread, fangOpen } = cfg.chelicerae
  for (let at = 0; at < body.chelicerae.length; at++) {
    const jaw = body.chelicerae[at]
    const chews = P.chelWork * Math.sin(TAU * 2.6 * time + at * Math.PI)
    const forward = pitch * (0.35 * P.chelOpen + 0.25 * chews) - 0.1 * P.dead
    const outward = spread * (P.chelOpen + 0.3 * Math.max(0, chews)) * jaw.side
    chelicera.setFromAxisAngle(AXIS_Z as Vector3, outward)
    // Read from the right: first the pitch, then the spread, then the body's rotation.
    chelicera.multiply(part.setFromAxisAngle(AXIS_X as Vector3, -forward)).premultiply(turn)
    toWorld(engine, jaw.base, base)
    setBone(engine, jaw.bone, base, chelicera)

    // From here `base` is the chelicera's tip, where the fang is hinged.
    base.add(middle.copy(jaw.way).applyQuaternion(chelicera))
    const opens = clamp(P.fangOpen + 0.15 * Math.max(0, chews) * P.chelWork, 0, 1.1) * fangOpen
    setBone(engine, jaw.fangBone, base, chelicera.multiply(part.setFromAxisAngle(jaw.fangHinge, opens)))
  }
}
