import { DEG, lerp, smoothstep } from '../scalar.ts'
import { vCross, vNormalize, vScale, vSub, type Vec3 } from '../vec.ts'
import {
  bindWingFrame,
  wingLengths,
  wingOpenness,
  type WingForm,
  type WingFrame,
  type WingLengths,
} from './wing.ts'
import { crossXyz, dotXyz, mixXyz, normalizeXyz, put, turnXyz, xyz, type ReadXyz, type Xyz } from './xyz.ts'

/** Shape and seat of a flight feather. Metres; angles in degrees in a species' table, in radians in a `Feather`. */
interface FeatherShape {
  len: number
  width: number
  /** Height of its root above the bone, so that feathers lie on one another. */
  lift: number
  /** Lifts the shaft out of the wing's or the tail's plane. */
  bend: number
  /** Turns the vane about its shaft. */
  twist: number
  /** How far the vane narrows toward its tip, 0 to 1. */
  emarg: number
  /** Share of the width in front of the shaft. */
  outer: number
  /** How far the shaft bends sideways and down, in shares of its length. */
  curve: number
  droop: number
  /** Share of the length over which the tip is rounded. */
  tipRound: number
  /** How far the vane's edges hang down, in shares of its width. */
  arch?: number
  /** Share of the width at its root. */
  base0?: number
  /** The small feather over its root. */
  cov?: FeatherCovert
}

export interface FeatherCovert {
  skip?: boolean
  /** In shares of the feather's own size. */
  lenK?: number
  widthK?: number
  /** Metres. */
  lift?: number
  shift?: number
  shape?: Partial<Pick<FeatherShape, 'emarg' | 'tipRound' | 'outer' | 'curve'>>
}

export interface WingFeatherRow extends Partial<FeatherShape> {
  len: number
  width: number
  /** Where it grows along its bone: 0 at the wrist, 1 at the hand's tip or the elbow. */
  u: number
  /** From the bone's direction toward the trailing edge, in the open and in the folded wing. */
  spread: number
  fold: number
  /** How far behind the bone it grows, in metres. */
  back?: number
}

export interface TailFeatherRow extends Partial<FeatherShape> {
  len: number
  width: number
  /** How far beside the tail's axis it grows, in metres. */
  x: number
  /** Away from the axis, in the fanned and in the closed tail. */
  fan: number
  fold?: number
  /** How far a cock's tail feather curls along its length. */
  arc?: number
}

/** A species' flight feathers, from the wrist outward, from the wrist to the elbow, and from the middle of the tail. */
export interface FeatherForm {
  primaries?: readonly WingFeatherRow[]
  secondaries?: readonly WingFeatherRow[]
  rectrices?: readonly TailFeatherRow[]
  coverts?: Partial<CovertLengths>
}

/** In shares of the feathers that they cover. */
interface CovertLengths {
  primary: number
  secondary: number
  tail: number
}

interface FeatherSeat {
  /** Its place in its row, and the row's length. */
  i: number
  n: number
}
export interface WingFeather extends FeatherShape, FeatherSeat {
  kind: 'pri' | 'sec'
  u: number
  spread: number
  fold: number
  back: number
}
export interface TailFeather extends FeatherShape, FeatherSeat {
  kind: 'rec'
  x: number
  fan: number
  fold: number
  arc: number
}
export interface FeatherList {
  primaries: WingFeather[]
  secondaries: WingFeather[]
  rectrices: TailFeather[]
  coverts: CovertLengths
}

const PRIMARY = { back: 0.002, emarg: 0, outer: 0.32, curve: 0.05, droop: 0.02, tipRound: 0.35 }
const SECONDARY = { back: 0.002, outer: 0.42, curve: 0.03, droop: 0.015, tipRound: 0.5 }
const RECTRIX = { outer: 0.4, curve: 0, droop: 0.01, tipRound: 0.55 }

/** By default inner primaries lie over outer ones, secondaries over both, and the tail's middle feathers on top. */
export function buildFeatherList({
  primaries = [],
  secondaries = [],
  rectrices = [],
  coverts,
}: FeatherForm = {}): FeatherList {
  return {
    primaries: primaries.map((row, i) => ({
      ...PRIMARY,
      lift: (primaries.length - 1 - i) * 0.0006,
      ...row,
      kind: 'pri',
      i,
      n: primaries.length,
      spread: row.spread * DEG,
      fold: row.fold * DEG,
      bend: (row.bend ?? 0) * DEG,
      twist: (row.twist ?? 4) * DEG,
    })),
    secondaries: secondaries.map((row, i) => ({
      ...SECONDARY,
      lift: (primaries.length + i) * 0.0006,
      ...row,
      kind: 'sec',
      i,
      n: secondaries.length,
      emarg: 0,
      spread: row.spread * DEG,
      fold: row.fold * DEG,
      bend: (row.bend ?? 0) * DEG,
      twist: (row.twist ?? 3) * DEG,
    })),
    rectrices: rectrices.map((row, i) => ({
      ...RECTRIX,
      ...(i === 0 && { outer: 0.5 }),
      lift: (rectrices.length - 1 - i) * 0.0008,
      ...row,
      kind: 'rec',
      i,
      n: rectrices.length,
      emarg: 0,
      fan: row.fan * DEG,
      fold: (row.fold ?? 0) * DEG,
      arc: (row.arc ?? 0) * DEG,
      bend: (row.bend ?? 0) * DEG,
      twist: (row.twist ?? 2) * DEG,
    })),
    coverts: { primary: 0.36, secondary: 0.46, tail: 0.42, ...coverts },
  }
}

/** Where a feather's shaft starts and points, and where its upper face looks. */
export interface FeatherFrame {
  root: Xyz
  axis: Xyz
  normal: Xyz
}
export const newFeatherFrame = (): FeatherFrame => ({ root: xyz(), axis: xyz(), normal: xyz() })

const trailing = xyz()

/**
 * A feather at `angle` on the hand, or on the forearm, whose feathers grow from the wrist backward (`reverse`).
 * Direction and normal have length 1.
 */
export function wingFeatherFrame(
  out: FeatherFrame,
  wrist: ReadXyz,
  direction: ReadXyz,
  normal: ReadXyz,
  length: number,
  side: number,
  feather: Pick<WingFeather, 'u' | 'back' | 'lift' | 'bend' | 'twist'>,
  angle: number,
  reverse = false,
): FeatherFrame {
  crossXyz(trailing, normal, direction)
  put(trailing, side * trailing.x, side * trailing.y, side * trailing.z)
  mixXyz(out.root, wrist, 1, direction, length * feather.u * (reverse ? -1 : 1))
  mixXyz(out.root, out.root, 1, trailing, feather.back)
  mixXyz(out.root, out.root, 1, normal, feather.lift)
  mixXyz(out.axis, direction, Math.cos(angle), trailing, Math.sin(angle))
  return turnVane(out, normal, feather.bend, side * feather.twist)
}

/** A tail feather at `angle` from the tail's axis. All directions have length 1. */
export function tailFeatherFrame(
  out: FeatherFrame,
  base: ReadXyz,
  tail: ReadXyz,
  up: ReadXyz,
  left: ReadXyz,
  side: number,
  feather: Pick<TailFeather, 'x' | 'lift' | 'bend' | 'twist'>,
  angle: number,
): FeatherFrame {
  mixXyz(out.root, base, 1, left, side * feather.x)
  mixXyz(out.root, out.root, 1, up, feather.lift)
  mixXyz(out.axis, tail, Math.cos(angle), left, side * Math.sin(angle))
  return turnVane(out, up, feather.bend, -side * feather.twist)
}

/** Bends the shaft out of its plane, and finds the upper face. */
function turnVane(out: FeatherFrame, up: ReadXyz, bend: number, twist: number): FeatherFrame {
  const { axis, normal } = out
  normalizeXyz(mixXyz(axis, axis, Math.cos(bend), up, Math.sin(bend)))
  normalizeXyz(mixXyz(normal, up, 1, axis, -dotXyz(up, axis)))
  if (twist) turnXyz(normal, normal, axis, twist)
  return out
}

export interface LaidFeather<F> extends FeatherFrame {
  f: F
}
export interface FeatherLayout {
  J: Record<string, Vec3>
  frames: {
    pri: LaidFeather<WingFeather>[]
    sec: LaidFeather<WingFeather>[]
    rec: LaidFeather<TailFeather>[]
  }
  F: FeatherList
  wing: WingFrame
  lengths: WingLengths
}

/**
 * Sets the root and tip joints of the left side's feathers in the resting skeleton, which has its shoulder and tail.
 * `bindFan` says how far the tail is fanned.
 */
export function layoutFeathers(
  joints: Record<string, Vec3>,
  wing: WingForm,
  feathers: FeatherForm,
  { bindFan = 0.2 }: { bindFan?: number } = {},
): FeatherLayout {
  const F = buildFeatherList(feathers)
  const lengths = wingLengths(wing.lengths)
  const frame = bindWingFrame(wing)
  const { bind, fold, open = wing.glide } = wing
  const handOpen = wingOpenness(bind.wrist, fold.wrist, open.wrist)
  const armOpen = wingOpenness(bind.elbow, fold.elbow, open.elbow)
  const wrist = mixXyz(xyz(), frame.wrist, 1, point(joints.shoulderL), 1)
  const tail = restingTail(joints)

  const lay = <Row extends WingFeather | TailFeather>(f: Row, at: FeatherFrame): LaidFeather<Row> => {
    const { root, axis } = at
    const name = `${f.kind}${f.i + 1}`
    joints[`${name}rL`] = [root.x, root.y, root.z]
    joints[`${name}tL`] = [root.x + axis.x * f.len, root.y + axis.y * f.len, root.z + axis.z * f.len]
    return { f, ...at }
  }
  const wingFeathers = layWingFeathers(F, { ...frame, wrist }, lengths, handOpen, armOpen)
  return {
    J: joints,
    frames: {
      pri: wingFeathers.pri.map(({ f, ...at }) => lay(f, at)),
      sec: wingFeathers.sec.map(({ f, ...at }) => lay(f, at)),
      rec: F.rectrices.map((f) => {
        const angle = lerp(f.fold, f.fan, bindFan)
        return lay(
          f,
          tailFeatherFrame(newFeatherFrame(), tail.tip, tail.axis, tail.up, tail.left, 1, f, angle),
        )
      }),
    },
    F,
    wing: frame,
    lengths,
  }
}

/** The left wing's feathers, with hand and forearm opened from 0 (folded) to 1. */
export function layWingFeathers(
  { primaries, secondaries }: Pick<FeatherList, 'primaries' | 'secondaries'>,
  { wrist, dM, nM, dU, nU }: Pick<WingFrame, 'wrist' | 'dM' | 'nM' | 'dU' | 'nU'>,
  lengths: WingLengths,
  handOpen: number,
  armOpen: number,
): Pick<FeatherLayout['frames'], 'pri' | 'sec'> {
  return {
    pri: primaries.map((f) => {
      const angle = lerp(f.fold, f.spread, handOpen)
      return { f, ...wingFeatherFrame(newFeatherFrame(), wrist, dM, nM, lengths.m, 1, f, angle) }
    }),
    sec: secondaries.map((f) => {
      const angle = lerp(f.fold, f.spread, armOpen)
      return { f, ...wingFeatherFrame(newFeatherFrame(), wrist, dU, nU, lengths.u, 1, f, angle, true) }
    }),
  }
}

const point = ([x, y, z]: Vec3): Xyz => xyz(x, y, z)

/** The tail's directions in the resting skeleton. */
export function restingTail({ tailBase, tailTip }: Readonly<Record<string, Vec3>>) {
  const axis = vNormalize(vSub(tailTip, tailBase))
  const up = vNormalize(vCross(axis, [1, 0, 0]))
  return {
    tip: point(tailTip),
    axis: point(axis),
    up: point(up[1] < 0 ? vScale(up, -1) : up),
    left: xyz(1),
  }
}

/** Half-widths of a feather's vane on either side of its shaft, at `t` from its root (0) to its tip (1). */
export function vaneHalfWidths(
  { outer, tipRound, emarg, base0 = 0.3 }: Pick<FeatherShape, 'outer' | 'tipRound' | 'emarg' | 'base0'>,
  t: number,
  width: number,
): [outer: number, inner: number] {
  const inTip = t > 1 - tipRound ? (t - (1 - tipRound)) / tipRound : 0
  const full = width * lerp(base0, 1, smoothstep(0, 0.16, t)) * Math.sqrt(Math.max(0, 1 - inTip * inTip))
  const notch = emarg > 0 ? smoothstep(0.5, 0.64, t) * emarg : 0
  return [full * outer * (1 - 0.3 * notch), Math.max(full * (1 - outer) * (1 - 0.62 * notch), 0.0006)]
}
