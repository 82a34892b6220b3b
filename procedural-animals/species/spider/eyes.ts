/*
 * Supplies the spider's eyes from a table in millimetres. spiderEyes picks the rows by variant,
 * with wolf as the fallback, and converts them to metres without needing a rig; eyeSpecs then
 * places each row relative to the ceph joint and gives all eyes the same look.
 */
import type { EyeSpec } from '../../core/rig/eye-frame.ts'
import type { RigRecord } from '../../core/rig/rig.ts'
import type { EyeEntry, EyeLook } from '../../core/species.ts'
import type { Vec3 } from '../../core/vec.ts'
import { pairOfEyes } from '../../kit/eyes.ts'
import { metres } from './dims.ts'
import type { SpiderKind, SpiderParams } from './variation.ts'

/** A pair of eyes: millimetres from the head's origin, and radians. */
interface EyeRow {
  /**
   * Only one side is listed, with positive x; pairOfEyes makes the pair.
   */
  c: Vec3
  r: number
  /**
   * The wolf's second row has 2.1, about 120 degrees, which is what turns that pair backward.
   */
  yaw: number
  pitch: number
  back: number
}

/** Wolf spiders have two large eyes in front and two that look back; a tarantula's sit close on a mound. */
const SPIDER_EYES: Readonly<Record<SpiderKind, readonly EyeRow[]>> = {
  wolf: [
    { c: [1.02, 1.2, 4.57], r: 0.47, yaw: 0.14, pitch: 0.02, back: 0.2 },
    { c: [1.78, 1.54, 2.72], r: 0.3, yaw: 2.1, pitch: 0.75, back: 0.14 },
    { c: [0.42, 0.3, 5.26], r: 0.22, yaw: 0.05, pitch: -0.05, back: 0.07 },
    { c: [1, 0.3, 5.05], r: 0.17, yaw: 0.55, pitch: -0.05, back: 0.05 },
  ],
  tarantula: [
    { c: [0.62, 2.55, 6.1], r: 0.5, yaw: 0.08, pitch: 0.5, back: 0.2 },
    { c: [1.62, 2.05, 6.25], r: 0.52, yaw: 0.6, pitch: 0.25, back: 0.2 },
    { c: [0.85, 2.6, 5.05], r: 0.3, yaw: 0.5, pitch: 1, back: 0.12 },
    { c: [1.72, 2.2, 4.75], r: 0.42, yaw: 1.7, pitch: 0.45, back: 0.16 },
  ],
}

/**
 * Nearly black but for a brown outer iris, with the sclera hidden, so an eye reads as a dark bead.
 */
const EYE_LOOK: EyeLook = {
  pupil: 'round',
  lids: 'simple',
  iris: {
    inner: [0.02, 0.02, 0.02],
    mid: [0.03, 0.03, 0.025],
    hi: [0.05, 0.05, 0.04],
    outer: [0.3, 0.17, 0.05],
  },
  sclera: { color: [0.02, 0.02, 0.02], visible: false },
  lidColor: [0.02, 0.018, 0.015],
  pupilSize: [0.4, 0.5],
}

/** The four pairs. */
export const spiderEyes = ({ variant }: SpiderParams): EyeSpec[] =>
  SPIDER_EYES[variant === 'tarantula' ? 'tarantula' : 'wolf'].map(({ c, r, back, yaw, pitch }) => ({
    c: metres(c),
    r: 0.001 * r,
    back: 0.001 * back,
    yaw,
    pitch,
    tilt: 0,
    lid: 0,
    R: 0.0011 * r,
    d: 0.0006 * r,
  }))

export const eyeSpecs = (params: SpiderParams, { J }: RigRecord): EyeEntry[] =>
  spiderEyes(params).flatMap((spec) => pairOfEyes(spec, J.ceph, EYE_LOOK))
