import { hexToLinear } from '../core/coat-kit.ts'
import { eyeTiltToward, type EyeSpec } from '../core/rig/eye-frame.ts'
import type { EyeEntry, EyeLook } from '../core/species.ts'
import { vAdd, vNormalize, vScale, type Vec3 } from '../core/vec.ts'
import type { HeadFrame } from './head-frame.ts'

/** The left and the right eye of a head. */
export const pairOfEyes = (spec: EyeSpec, headOrigin: Vec3, look: EyeLook): EyeEntry[] =>
  ([1, -1] as const).map((side) => ({ side, spec, headOrigin, bone: 'head', look }))

/** A bird's round pupil, and lids that close from below. */
export const BIRD_EYE = {
  pupil: 'round',
  lids: 'bird',
  sclera: { visible: false, color: [0.02, 0.02, 0.02] },
} as const satisfies EyeLook

interface SidewaysGaze {
  /** Radians from straight sideways toward the face's direction. */
  angle: number
  /** Toward the top of the head, as a slope. */
  lift?: number
}

/** Where the left eye of a grazing animal looks. */
export const gazeDirection = (head: HeadFrame, { angle, lift = 0 }: SidewaysGaze): Vec3 =>
  vNormalize(
    vAdd(vScale(head.forward, Math.sin(angle)), [Math.cos(angle), lift * head.up[1], lift * head.up[2]]),
  )

/** The same as an eye's angles. Its corners lie along the face, but for `roll`. */
export function sidewaysGaze(
  head: HeadFrame,
  { roll = 0, ...gaze }: SidewaysGaze & { roll?: number },
): Pick<EyeSpec, 'yaw' | 'tilt'> & { pitch: number } {
  const [x, y, z] = gazeDirection(head, gaze)
  const angles = { yaw: Math.atan2(x, z), pitch: Math.asin(y) }
  const level: EyeSpec = { c: [0, 0, 0], r: 0, back: 0, lid: 0, tilt: 0, ...angles }
  return { ...angles, tilt: eyeTiltToward(level, head.origin, head.forward) + roll }
}

/** An iris in a palette's colours (0xRRGGBB). */
export const irisOf = ({ inner, mid, hi, outer }: Record<'inner' | 'mid' | 'hi' | 'outer', number>) => ({
  inner: hexToLinear(inner),
  mid: hexToLinear(mid),
  hi: hexToLinear(hi),
  outer: hexToLinear(outer),
})
