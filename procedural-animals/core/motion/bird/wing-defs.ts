/*
 * Turns a bird's wing and feather settings into the measures that the motion code works with.
 * Lengths come from the joints at rest, angles go from degrees to radians, and sizes are scaled to
 * the bird. Feathers are built as a full list, then cut down to those whose bones the skeleton
 * has, and given their measured length and outline.
 */
import type { Vector3 } from 'three'
import {
  buildFeatherList,
  vaneHalfWidths,
  type FeatherForm,
  type TailFeather,
  type WingFeather,
} from '../../rig/feathers.ts'
import { wingAnglesRad, type WingAngles, type WingLengths } from '../../rig/wing.ts'
import { DEG } from '../../scalar.ts'
import { WING_FLAP, WING_POWER } from './defaults.ts'
import type { BirdWing, WingBeat } from './table.ts'

type RestJoints = Readonly<Record<string, Vector3>>

/** Metres at the bird's own size, and radians. */
export interface WingDef {
  L: WingLengths
  bind: WingAngles
  fold: WingAngles
  glide: WingAngles
  flap: WingBeat
  power: WingBeat
  glideShare: number
  soar: number
  tilt: number
  fingerLift: number
  groundLift: number
  /** For size 1. */
  skin: number
  /** From between the hips. */
  shoulder: readonly [left: Vector3, right: Vector3]
}

/**
 * Lengths are measured on the left wing and serve for both; only the shoulders are kept for each
 * side.
 */
export function wingDef(wing: Partial<BirdWing>, J: RestJoints, pivot: Vector3, sq: number): WingDef {
  const { shoulderL, shoulderR, elbowL, wristL, handTipL } = J
  // A wing without a glide pose glides in its bind pose, and one without a power beat uses its
  // flap settings, laid over the power defaults.
  const { tilt = 0, bind = {}, glide = bind, flap, power = flap } = wing
  // The wing's tilt is put in last, so it replaces one given in a single pose.
  const angles = (pose: Partial<WingAngles> = {}) => wingAnglesRad({ ...pose, tilt })
  // Larger birds beat more slowly: a frequency of 8 with `sq` 2 becomes 4. `down` is a share of
  // the beat, so it is not converted.
  const beat = (stroke: WingBeat): WingBeat => ({
    freq: stroke.freq / sq,
    amp: stroke.amp * DEG,
    mid: stroke.mid * DEG,
    down: stroke.down,
    upFlex: stroke.upFlex * DEG,
    upWrist: stroke.upWrist * DEG,
    sweep: stroke.sweep * DEG,
    twist: stroke.twist * DEG,
  })
  return {
    L: {
      h: shoulderL.distanceTo(elbowL),
      u: elbowL.distanceTo(wristL),
      m: wristL.distanceTo(handTipL),
    },
    bind: angles(bind),
    fold: angles(wing.fold),
    glide: angles(glide),
    flap: beat({ ...WING_FLAP, ...flap }),
    power: beat({ ...WING_POWER, ...power }),
    glideShare: wing.glideShare ?? 0.15,
    soar: wing.soar ?? 0,
    tilt: tilt * DEG,
    fingerLift: (wing.fingerLift ?? 0) * DEG,
    groundLift: (wing.groundLift ?? 0) * DEG,
    skin: wing.skin ?? 0.006,
    shoulder: [shoulderL.clone().sub(pivot), shoulderR.clone().sub(pivot)],
  }
}

/** A flight feather that the skeleton has, in metres at the bird's own size. */
interface InUse {
  /** The bird's size. */
  sc: number
  /** The widest half of its vane. */
  vane: number
  /** How far its tip hangs down and bends sideways. */
  droopM: number
  curveM: number
  /** Its outline: place along the shaft, outer and inner half-width, five times. */
  vp: Float64Array
}
export type WingFeatherDef = WingFeather & InUse & { u0: number }
export type TailFeatherDef = TailFeather & InUse

export function featherDefs(form: FeatherForm, J: RestJoints, bones: ReadonlySet<string>, s: number) {
  const list = buildFeatherList(form)
  // Only the left bone's name is looked up, counted from 1, so the skeleton must have its feathers
  // in pairs.
  const exists = ({ kind, i }: WingFeather | TailFeather) => bones.has(`${kind}${i + 1}L`)
  // The scaled values come after the spread feather, or the unscaled ones would win.
  const ofWing = (feather: WingFeather): WingFeatherDef => ({
    ...feather,
    ...measured(feather, J, s),
    u0: feather.u,
    lift: feather.lift * s,
    back: feather.back * s,
  })
  const ofTail = (feather: TailFeather): TailFeatherDef => ({
    ...feather,
    ...measured(feather, J, s),
    x: feather.x * s,
    lift: feather.lift * s,
  })
  return {
    pri: list.primaries.filter(exists).map(ofWing),
    sec: list.secondaries.filter(exists).map(ofWing),
    rec: list.rectrices.filter(exists).map(ofTail),
  }
}

/**
 * Its result is spread over the list's feather, so the `len` measured here replaces the feather's
 * own. If either joint is missing the length is 0, and droop and curve become 0 with it.
 */
function measured(feather: WingFeather | TailFeather, J: RestJoints, s: number): InUse & { len: number } {
  const root = J[`${feather.kind}${feather.i + 1}rL`]
  const tip = J[`${feather.kind}${feather.i + 1}tL`]
  const len = root && tip ? root.distanceTo(tip) : 0
  const width = feather.width * s
  // The wider side of the shaft with a fifth added: width 0.02 and `outer` 0.3 give 0.7 · 0.02 ·
  // 1.2 = 0.0168.
  const vane = width * Math.max(feather.outer, 1 - feather.outer) * 1.2
  const { outer, tipRound, emarg } = feather
  // Near the tip the real outline is sampled at three places and widened by 5%. A feather without
  // width gets zeros.
  const atTip = [0.8, 0.92, 1].flatMap((t) => {
    const widths = width ? vaneHalfWidths({ outer, tipRound, emarg }, t, width) : [0, 0]
    return [t, widths[0] * 1.05, widths[1] * 1.05]
  })
  // Five groups of three numbers, from root to tip. The first two use the widest half on both
  // sides, so they cover the vane generously.
  const vp = Float64Array.of(0.22, vane, vane, 0.55, vane, vane, ...atTip)
  return { sc: s, len, vane, droopM: feather.droop * len, curveM: feather.curve * len, vp }
}
