import { Vector3 } from 'three'
import { clamp, lerp, smoothstep, TAU } from '../../../scalar.ts'
import { easeField } from '../../ease-pose.ts'
import { fract, plateau } from '../../easing.ts'
import type { HeightAt } from '../../engine.ts'
import type { QuadConfig } from '../config.ts'
import { neckReach } from '../girdles.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../hooks.ts'
import { type QuadPose, reachHead } from '../pose.ts'
import type { QuadrupedEngine } from '../state.ts'
import type { QuadActionTunings } from '../table.ts'

/** What `grazeHeadTarget` reads of an engine. */
export interface Grazing {
  cfg: Pick<QuadConfig, 'mouthLocal' | 'noseLocal' | 'k' | 'legLen'>
  fr: { F: Vector3 }
  heading: number
  legs: readonly { plant: Vector3 }[]
}

/**
 * Where the head goes so that mouth or nose, whichever is lower, touches the ground `ahead` leg lengths before the
 * front feet, at this pitch of the head.
 */
export function grazeHeadTarget(
  { cfg, fr, heading, legs }: Grazing,
  out: Vector3,
  pitch: number,
  height: HeightAt,
  ahead = 0.5,
): Vector3 {
  const { mouthLocal: mouth, noseLocal: nose, k, legLen } = cfg
  const cos = Math.cos(pitch)
  const sin = Math.sin(pitch)
  const mouthUp = mouth.y * cos - mouth.z * sin
  const noseUp = nose.y * cos - nose.z * sin
  const byNose = smoothstep(-0.01 * k, 0.01 * k, mouthUp - noseUp)
  const aside = lerp(mouth.x, nose.x, byNose)
  const before = lerp(mouth.y * sin + mouth.z * cos, nose.y * sin + nose.z * cos, byNose)

  out.addVectors(legs[0].plant, legs[1].plant).multiplyScalar(0.5)
  out.addScaledVector(fr.F, ahead * legLen)
  out.y = height(out.x, out.z) - lerp(mouthUp, noseUp, byNose) + 0.015 * k
  out.x -= aside * Math.cos(heading) + before * Math.sin(heading)
  out.z -= before * Math.cos(heading) - aside * Math.sin(heading)
  return out
}

export interface FeedRecord extends QuadOneShot {
  tune: NonNullable<QuadActionTunings['eat']>
  /** What it eats or drinks from. */
  surface?: HeightAt
}

const eats = (seconds: number): Pick<QuadOneShotDefinition<FeedRecord>, 'start' | 'update'> => ({
  start(rec) {
    rec.dur = rec.opts.loop ? Infinity : (rec.opts.duration ?? seconds)
    rec.fade = 0.8
  },
  update: ({ t, dur }) => t >= dur,
})

/** Metres. Short necks needn't reach down to the soil. */
const GRASS = 0.01

/** How the mouth works: metres up in the animal's scale, and radians. */
const bite = { rise: 0, pitch: 0, yaw: 0, jaw: 0 }

export const eat: QuadOneShotDefinition<FeedRecord> = {
  ...eats(6),
  apply(pose, weight, rec, { engine }) {
    const { t, tune } = rec
    const grazes = tune.style === 'graze'
    rec.surface ??= (x, z) => engine.terrainH(x, z) + (grazes ? GRASS : 0)
    bite.pitch = tune.pitch ?? 1.3
    if (grazes) {
      bite.rise = -0.02 * Math.sin(Math.PI * smoothstep(0, 0.25, fract(0.9 * t)))
      bite.yaw = 0.12 * Math.sin(0.7 * t)
      bite.jaw = 0.12 + 0.1 * Math.sin(9.5 * t)
    } else {
      const cycle = fract(0.75 * t)
      const pull = plateau(cycle, 0.35, 0.5, 0.6, 0.95)
      bite.rise = 0.07 * pull
      bite.pitch -= 0.35 * pull
      bite.yaw = 0.25 * pull * Math.sin(Math.floor(0.75 * t) * 2.3)
      bite.jaw = 0.05 + 0.3 * plateau(cycle, 0, 0.15, 0.25, 0.4)
    }
    feed(pose, weight, rec, engine, rec.surface)
  },
}

export const drink: QuadOneShotDefinition<FeedRecord> = {
  ...eats(5),
  apply(pose, weight, rec, { engine }) {
    const lap = Math.sin(3 * TAU * rec.t)
    bite.pitch = rec.tune.pitch ?? 1.3
    bite.rise = 0.006 * lap
    bite.yaw = 0
    bite.jaw = 0.1 + 0.08 * Math.max(0, lap)
    rec.surface ??= (x, z) => Math.max(engine.terrainH(x, z), engine.water(x, z) ?? -Infinity)
    feed(pose, weight, rec, engine, rec.surface)
  },
}

const head = new Vector3()

/** Holds the mouth to the food. */
function feed(
  pose: QuadPose,
  weight: number,
  { tune }: FeedRecord,
  engine: QuadrupedEngine,
  height: HeightAt,
): void {
  const { cfg, fr, J } = engine
  const { ahead = 0.5, dropF = 0.1 } = tune
  grazeHeadTarget(engine, head, bite.pitch, height, ahead)
  // An animal whose neck is short takes what is near its feet: for more it would have to bow until its chest lies.
  const lowered = dropF * (cfg.chest.y - cfg.chest.hh)
  const neck = engine.terrainH(fr.neckBase.x, fr.neckBase.z) + J.neckBase.y - lowered
  const farthest = Math.max(0.45 * cfg.neckLen, neckReach(cfg, neck - head.y))
  // A long one hangs hardly bent: to what is nearer it would push its mouth into the ground.
  const away = fr.F.dot(head) - fr.F.dot(fr.neckBase)
  const further = clamp(away, 0.9 * farthest, farthest) - away
  if (further !== 0) grazeHeadTarget(engine, head, bite.pitch, height, ahead + further / cfg.legLen)
  head.y += bite.rise * cfg.k
  reachHead(pose, head, weight)
  easeField(pose, 'headReach', 1, weight)
  easeField(pose, 'headPitch', bite.pitch, weight)
  easeField(pose, 'headYaw', bite.yaw, weight)
  easeField(pose, 'lookW', 0, weight)
  easeField(pose, 'headOmega', 2.2, weight)
  easeField(pose, 'jaw', bite.jaw, weight)
  easeField(pose, 'jawOmega', 25, weight)
  easeField(pose, 'gaitW', 0, weight)
  easeField(pose, 'dropF', dropF, weight)
  easeField(pose, 'dropH', tune.dropH ?? 0, weight)
  easeField(pose, 'earTwitch', 1.5, weight)
  easeField(pose, 'speedScale', 0, weight)
}
