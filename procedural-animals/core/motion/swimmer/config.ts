/*
 * Works out the fixed measures of a swimmer from its motion table and its rig, and samples the
 * table of waves by speed. `swimmerConfig` merges the tuning, joins spine and tail bones into one
 * chain and adds up the way from the snout along it. The shares, the swing and the spread of a
 * bend all follow from those distances, and speeds given in body lengths are scaled by the same
 * total. `sampleWave` is independent of this and fills an object that the caller passes in.
 */
import { Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import { clamp, lerp, smoothstep } from '../../scalar.ts'
import { rowBelow } from '../easing.ts'
import { mergeDeep } from '../variant.ts'
import { SWIMMER_DEFAULTS } from './defaults.ts'
import type { SwimmerMotion, SwimmerTuning, WaveRow } from './table.ts'

/** A swimmer's table and measures. Metres and seconds, but for `tuning`, which counts in body lengths. */
export interface SwimmerConfig {
  /**
   * Still in body lengths, unlike the speeds below of the same names, which are already multiplied
   * by the length.
   */
  tuning: SwimmerTuning
  J: Readonly<Record<string, Vector3>>
  /** From the snout to the tail's tip. */
  length: number
  /** The bones of spine and tail, from the head backward, and the number of the tail's first. */
  chain: readonly string[]
  caudalStart: number
  /** Of each bone: length, and its direction at rest. */
  boneLength: Float64Array
  /**
   * 0 is straight back along -z, since the bones run away from the head.
   */
  restYaw: Float64Array
  restPitch: Float64Array
  headLength: number
  headPitch: number
  /** Of each joint: the way from the snout, in metres and as a share of the length. */
  fromSnout: Float64Array
  /**
   * The first joint is where the head meets the spine, so the first entry is the head's share and
   * not 0.
   */
  share: Float64Array
  /** How far the wave swings each joint: 1 at the tail's tip. */
  swing: Float64Array
  /** Each bone's part of a bend; together 1. */
  bendShare: Float64Array

  /**
   * Metres per second by gear name, in the order in which the tuning lists them.
   */
  gears: Readonly<Record<string, number>>
  maxSpeed: number
  burstSpeed: number
  minSpeed: number
  accel: number
  decel: number
  hover: number
  clearance: number
}

export function swimmerConfig(motion: SwimmerMotion = {}, data: AnimalData): SwimmerConfig {
  const tuning = tuningOf(motion, data.params.variant)
  const J = Object.fromEntries(Object.entries(data.joints).map(([name, at]) => [name, new Vector3(...at)]))
  const spine = numberedBones(data, /^spine(\d+)$/)
  const tail = numberedBones(data, /^caudal(\d+)$/)
  const bones = [...spine, ...tail]
  // Must come before the joints are gathered, as that reads the last bone. A rig without tail
  // bones passes.
  if (!spine.length || !J.snout) {
    throw new Error('procedural-animals swimmer: the rig needs snout, spine0..N (core/rig/swimmer)')
  }
  // One joint more than there are bones: the start of each, and the end of the last.
  const joints = [...bones.map(({ headJ }) => J[headJ]), J[bones.at(-1)!.tailJ]]
  const ways = bones.map((_, at) => new Vector3().subVectors(joints[at + 1], joints[at]))
  // Points forward to the snout, whereas the bones' ways point backward.
  const head = new Vector3().subVectors(J.snout, joints[0])
  const boneLength = Float64Array.from(ways, (way) => way.length())
  const fromSnout = new Float64Array(joints.length)
  fromSnout[0] = head.length()
  // A running sum: a head of 0.1 and bones of 0.1 and 0.2 give 0.1, 0.2 and 0.4, and so shares of
  // 0.25, 0.5 and 1.
  for (const [at, length] of boneLength.entries()) fromSnout[at + 1] = fromSnout[at] + length
  const length = fromSnout.at(-1)!
  const share = fromSnout.map((way) => way / length)
  const swing = share.map((at) => swingAt(tuning, at))

  return {
    tuning,
    J,
    length,
    chain: bones.map(({ name }) => name),
    caudalStart: spine.length,
    boneLength,
    restYaw: Float64Array.from(ways, ({ x, z }) => Math.atan2(x, -z)),
    restPitch: Float64Array.from(ways, pitchOf),
    headLength: head.length(),
    headPitch: pitchOf(head),
    fromSnout,
    share,
    swing,
    bendShare: bendShares(tuning, share),
    gears: Object.fromEntries(Object.entries(tuning.speeds).map(([name, speed]) => [name, speed * length])),
    maxSpeed: tuning.maxSpeed * length,
    burstSpeed: tuning.burstSpeed * length,
    minSpeed: tuning.minSpeed * length,
    accel: tuning.accel * length,
    decel: tuning.decel * length,
    hover: tuning.hover * length,
    clearance: tuning.clearance * length,
  }
}

function tuningOf({ variants = {}, ...table }: SwimmerMotion, variant = ''): SwimmerTuning {
  // Only the table's own keys count, so a variant name that matches an inherited property such as
  // `toString` finds nothing.
  const own = Object.hasOwn(variants, variant) ? variants[variant] : {}
  // Later wins: defaults, then the species' table, then its variant.
  const merged = mergeDeep(mergeDeep(SWIMMER_DEFAULTS, table), own)
  // Gears of other names replace the defaults'.
  const speeds = own.speeds ?? table.speeds ?? SWIMMER_DEFAULTS.speeds
  return { ...merged, speeds: speeds as SwimmerTuning['speeds'] }
}

function numberedBones({ bones }: AnimalData, pattern: RegExp): AnimalData['bones'] {
  // Sorted as numbers, since as text `spine10` would come before `spine2`. The match cannot be
  // null, because the names are filtered first.
  const numberOf = ({ name }: { name: string }) => Number(pattern.exec(name)![1])
  return bones.filter(({ name }) => pattern.test(name)).sort((a, b) => numberOf(a) - numberOf(b))
}

const pitchOf = ({ x, y, z }: Vector3) => Math.atan2(y, Math.sqrt(x * x + z * z))

/**
 * Both curves reach 1 at the tail's tip. Halfway along, a `pow` of 2 gives 0.25 and an `exp` of 3
 * gives 0.22. Only the power falls to 0 at the snout; without a `pow` the exponential is used.
 */
const swingAt = ({ envelope: { exp, pow } }: SwimmerTuning, share: number) =>
  pow ? Math.max(0, share) ** pow : Math.exp(exp * (share - 1))

/**
 * Bones whose middle lies within the `flex` range take most of a bend, with soft edges on both
 * sides. Raw values of 1 and 3 become 0.25 and 0.75.
 */
function bendShares(tuning: SwimmerTuning, share: Float64Array): Float64Array {
  const [from, to] = tuning.flex
  const raw = new Float64Array(share.length - 1).map((_, bone) => {
    const middle = (share[bone] + share[bone + 1]) / 2
    const flexible =
      smoothstep(from - 0.1, from + 0.1, middle) * (1 - smoothstep(to - 0.05, to + 0.08, middle))
    // Even a bone that hardly swings keeps half its flexibility.
    return flexible * (0.5 + 0.5 * Math.sqrt(swingAt(tuning, middle)))
  })
  // If no bone is flexible, the shares stay 0 and do not become NaN.
  const sum = raw.reduce((total, one) => total + one, 0) || 1
  return raw.map((one) => one / sum)
}

const speedOf = ({ speed }: WaveRow) => speed

export const newWave = (): Omit<WaveRow, 'speed'> => ({
  freq: 0,
  amplitude: 0,
  wavelength: 1,
  rowing: 0,
  rowFreq: 0,
  fold: 0,
})

/** The wave at a speed in body lengths per second. */
export function sampleWave<Wave extends Omit<WaveRow, 'speed'>>(
  rows: readonly WaveRow[],
  speed: number,
  out: Wave,
): Wave {
  const at = rowBelow(rows, speed, speedOf)
  const a = rows[at]
  // At the last row both are the same, and the check below then avoids 0 / 0.
  const b = rows[Math.min(at + 1, rows.length - 1)]
  const t = a === b ? 0 : clamp((speed - a.speed) / (b.speed - a.speed), 0, 1)
  const eased = smoothstep(0, 1, t)
  // Frequency follows the speed in a straight line, while the rest eases in and out. Between rows
  // at 1 and 3, a speed of 1.5 gives `t` = 0.25 but `eased` = 0.156.
  out.freq = lerp(a.freq, b.freq, t)
  out.amplitude = lerp(a.amplitude, b.amplitude, eased)
  out.wavelength = lerp(a.wavelength, b.wavelength, eased)
  out.rowing = lerp(a.rowing, b.rowing, eased)
  out.rowFreq = lerp(a.rowFreq, b.rowFreq, eased)
  out.fold = lerp(a.fold, b.fold, eased)
  return out
}
