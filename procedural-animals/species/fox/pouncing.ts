/*
 * Shapes the fox's leap at prey: it listens and crouches, dives with its front paws reaching down,
 * then pushes its muzzle to the ground and bites. `pounceOf` runs the phases and calls `takeAim`
 * while the fox waits, then `dive` in the air and `plunge` after landing. They share the record:
 * `begin` resets it, `dive` writes its posture there on each call, and `plunge` fades out from the
 * last one. Later eases work on top of earlier ones, so the order of calls within a phase matters.
 */
import { Vector3 } from 'three'
import { easeField } from '../../core/motion/ease-pose.ts'
import { GRAVITY, plateau } from '../../core/motion/easing.ts'
import { grazeHeadTarget } from '../../core/motion/quadruped/actions/feed.ts'
import type { JumpRecord } from '../../core/motion/quadruped/actions/jump.ts'
import { reachFoot, reachHead, type QuadPose } from '../../core/motion/quadruped/pose.ts'
import type { QuadrupedEngine } from '../../core/motion/quadruped/state.ts'
import { tmpVec } from '../../core/motion/scratch.ts'
import { clamp, lerp, smoothstep } from '../../core/scalar.ts'
import { pounce as pounceOf, type Pounce } from '../../kit/pounce.ts'
import { listenClosely } from './listening.ts'

interface MousingLeap extends Pounce {
  /** Shifts when it cocks its head. */
  tilt: number
  /** How it dives, which the landing evens out. */
  dive: Dive
  /** Where its head goes once it has landed. */
  prey: Vector3 | null
}

interface Dive {
  pitch: number
  flex: number
  tailLift: number
  headPitch: number
  jaw: number
  /** How far the hind legs are stretched. */
  stretched: number
}

/** Listens, leaps high and dives nose first, with its front paws on what it heard. */
const mousing = (lunges: boolean) =>
  pounceOf<MousingLeap>({
    leap: { height: 0.55, distance: 1.2, land: [0.55, 0.3] },
    // A caller can set the wait through `listen`. With 0 the listening weight is 0 from the start
    // and the crouch is full at once.
    delay: ({ listen = 1.4 }) => listen,
    rest: 1.25,
    lunges,
    begin(record, { engine }) {
      record.tilt = 2 * engine.rand()
      // Stored on the record because the landing needs the last posture of the flight.
      record.dive = { pitch: 0, flex: 0, tailLift: 0, headPitch: 0, jaw: 0, stretched: 0 }
      record.prey = null
    },
    wait: takeAim,
    fly(pose, weight, record, leap, engine) {
      if (leap.phase === 'air') dive(pose, weight, record, leap, engine)
      else if (leap.phase === 'land') plunge(pose, weight, record, leap, engine)
    },
  })

/** Out of a run it bites instead. */
export const attack = mousing(true)
export const pounce = mousing(false)

function takeAim(pose: QuadPose, weight: number, record: MousingLeap, engine: QuadrupedEngine): void {
  const { t, delay, leap, landT, opts } = record
  // With the usual delay of 1.4 the listening fades between 1.05 and 1.35 seconds, while the
  // crouch below gathers from 0.95 to 1.3.
  const listens = weight * (1 - smoothstep(delay - 0.35, delay - 0.05, t))
  listenClosely(pose, listens, record, engine)
  if (opts.target) {
    pose.look = opts.target
    // `listenClosely` pulls `lookW` to 0, so the gaze gets its weight only as the listening ends.
    easeField(pose, 'lookW', 0.5, weight * (1 - listens))
  }
  // Once airborne the crouch is dropped at once and leaves the body to `dive`.
  if (!leap || leap.phase === 'crouch') {
    const gathered = smoothstep(delay - 0.45, delay - 0.1, t) * weight
    easeField(pose, 'dropH', 0.3, gathered)
    easeField(pose, 'dropF', 0.12, gathered)
    easeField(pose, 'headPitch', 0.35, gathered)
  }
  easeField(pose, 'earFlat', -0.2, weight * (1 - smoothstep(0.4, 0.9, t - landT)))
}

function dive(
  pose: QuadPose,
  weight: number,
  record: MousingLeap,
  { t, tAir, vy }: JumpRecord,
  engine: QuadrupedEngine,
): void {
  // The share of the flight, which lasts 2 * vy / GRAVITY on level ground: after vy / GRAVITY, at
  // the top, this is 0.5. The clamp holds the last posture if the ground is lower. `vy` has to be
  // above zero.
  const flown = clamp(((t - tAir) * GRAVITY) / (2 * vy), 0, 1)
  const inAir = smoothstep(0, 0.1, t - tAir) * weight
  const form = record.dive
  form.pitch = lerp(0.35, -0.8, smoothstep(0.1, 0.7, flown))
  form.flex = lerp(-0.15, 0.25, smoothstep(0.2, 0.8, flown))
  form.tailLift = lerp(0.2, 1.1, smoothstep(0.2, 0.85, flown))
  // Partly follows the body's pitch. Late in the dive it is 0.35 + 0.9 * 0.8 = 1.07, close to the
  // 1.1 that `plunge` eases to, so the head barely turns on landing.
  form.headPitch = lerp(-0.1, 0.35, smoothstep(0.2, 0.75, flown)) - 0.9 * form.pitch
  // Back at 0 by the end of the flight, so the hind legs are free again to land.
  form.stretched = plateau(flown, 0.1, 0.5, 0.8, 1)
  form.jaw = 0.3 * smoothstep(0.6, 0.95, flown)
  holdDive(pose, inAir, form)
  easeField(pose, 'jawOmega', 25, weight)
  pinDown(pose, smoothstep(0.05, 0.4, flown) * inAir, flown, engine)
}

function holdDive(pose: QuadPose, weight: number, { stretched, ...form }: Dive): void {
  if (weight <= 0) return
  easeField(pose, 'pitch', form.pitch, weight)
  easeField(pose, 'flex', form.flex, weight)
  easeField(pose, 'tailLift', form.tailLift, weight)
  easeField(pose, 'headPitch', form.headPitch, weight)
  easeField(pose, 'jaw', form.jaw, weight)
  easeField(pose, 'tailStiff', 1.4, weight)
  easeField(pose, 'tailIdle', 0, weight)
  // Legs 2 and 3 are the hind ones; the front ones belong to `pinDown`.
  for (let leg = 2; leg < 4; leg++) easeField(pose.legs[leg], 'extend', 1, stretched * weight)
}

/** Its front paws hang under the chest, and reach the ground ahead of it as it lands. */
function pinDown(pose: QuadPose, weight: number, flown: number, engine: QuadrupedEngine): void {
  if (weight <= 0) return
  const { cfg, fr, heading, terrainH } = engine
  for (let leg = 0; leg < 2; leg++) {
    const { s, cx } = cfg.legs[leg]
    const place = tmpVec().copy(fr.shC)
    place.addScaledVector(engine.forward(heading, tmpVec()), lerp(0.14, 0.1, flown) * cfg.s)
    // This `s` is the leg's own and puts the paw on its side; `cfg.s` scales the lengths.
    place.addScaledVector(engine.left(heading, tmpVec()), 0.5 * s * cx)
    const ground = terrainH(place.x, place.z) + 0.004 * cfg.s
    // Hangs 0.12 below `shC` until 0.45 of the flight, then sinks to the ground by its end. The
    // maximum keeps the paw out of rising terrain.
    place.y = Math.max(ground, lerp(fr.shC.y - 0.12 * cfg.s, ground, smoothstep(0.45, 1, flown)))
    reachFoot(pose.legs[leg], place, weight)
  }
}

/** Its muzzle goes to the ground between its paws, and bites. */
function plunge(
  pose: QuadPose,
  weight: number,
  record: MousingLeap,
  { t, tLand }: JumpRecord,
  engine: QuadrupedEngine,
): void {
  const landed = t - tLand
  // Lets go of the dive within 0.3 seconds. It comes first, so the eases below prevail where they
  // touch the same fields.
  holdDive(pose, weight * (1 - smoothstep(0, 0.3, landed)), record.dive)
  const pinned = (1 - smoothstep(0.45, 0.8, landed)) * weight
  // With `flown` at 1 the paws are on the ground, 0.1 ahead of `shC`, as `preyBelow` assumes.
  pinDown(pose, pinned, 1, engine)
  // Chosen once, on the first call after landing, so the muzzle keeps to one spot while the body
  // settles over it.
  record.prey ??= preyBelow(engine)
  const digs = plateau(landed, 0.03, 0.42, 0.7, 1.15) * weight
  reachHead(pose, record.prey, digs)
  easeField(pose, 'headReach', 1, digs)
  easeField(pose, 'headPitch', 1.1, digs)
  easeField(pose, 'headOmega', 2.2, digs)
  // Begins at the 0.3 that the dive opened the jaw to and shuts it by 0.3 seconds; the small
  // plateau below opens it once more, as if chewing.
  const snaps = 0.3 * (1 - smoothstep(0.1, 0.3, landed))
  easeField(pose, 'jaw', snaps + 0.05 * plateau(landed, 0.35, 0.6, 0.9, 1.1), weight)
  easeField(pose, 'jawOmega', 30, weight)
  easeField(pose, 'dropF', 0.45, pinned)
  easeField(pose, 'dropH', 0.15, pinned)
  easeField(pose, 'tailLift', 0.5, (1 - smoothstep(0.2, 0.8, landed)) * weight)
}

/**
 * Both paws are given the same point, which puts the target between them. The vectors are new ones
 * instead of scratch because the record keeps the result over many frames.
 */
function preyBelow(engine: QuadrupedEngine): Vector3 {
  const { cfg, fr, heading, terrainH } = engine
  const plant = fr.shC.clone().addScaledVector(engine.forward(heading, tmpVec()), 0.1 * cfg.s)
  const paws = [{ plant }, { plant }]
  const place = grazeHeadTarget({ cfg, fr, heading, legs: paws }, new Vector3(), 1.1, terrainH, 0.55)
  place.y += 0.012 * cfg.s
  return place
}
