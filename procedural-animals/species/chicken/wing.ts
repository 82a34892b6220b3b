/*
 * Gives the measures of a chicken's wing and feathers for a form: bone lengths, poses and beats on
 * one side, rows for primaries, secondaries and tail on the other. Rig, surfaces and wing fitting
 * read the same tables, so a change here moves the feathers, their cards and the pockets in the
 * body together. Angles are in degrees and lengths in metres.
 */
import type { BirdWing } from '../../core/motion/bird/table.ts'
import type { FeatherForm, TailFeatherRow } from '../../core/rig/feathers.ts'
import type { ChickenForm } from './form.ts'

/**
 * In the fold, alpha gives way by twice the body's tilt: an up of 13 brings it from 76 to 50. A
 * chick beats with smaller strokes than an adult but at the same rate.
 */
export function chickenWing({ wingK = 1, up = 0, chick }: ChickenForm): BirdWing {
  return {
    lengths: [0.077 * wingK, 0.07 * wingK, 0.066 * wingK],
    bind: { elev: -30, pitch: 0, alpha: 35, elbow: 95, wrist: 100, bend: 0, twist: 0 },
    fold: { elev: -76, pitch: 4, alpha: 76 - 2 * up, elbow: 171, wrist: 170, bend: 0, twist: 0 },
    glide: { elev: 6, pitch: 4, alpha: 6, elbow: 22, wrist: 12, bend: 2, twist: 2 },
    flap: chick
      ? { freq: 8.5, amp: 70, mid: 30, down: 0.55, upFlex: 30, upWrist: 36, sweep: 12, twist: 12 }
      : { freq: 8.5, amp: 108, mid: 8, down: 0.55, upFlex: 40, upWrist: 48, sweep: 16, twist: 16 },
    power: chick
      ? { freq: 9.6, amp: 78, mid: 32, down: 0.52, upFlex: 36, upWrist: 44, sweep: 14, twist: 14 }
      : { freq: 9.6, amp: 124, mid: 14, down: 0.52, upFlex: 52, upWrist: 62, sweep: 22, twist: 18 },
    glideShare: 0.35,
  }
}

const PRIMARIES = [
  { u: 0.06, len: 0.128, spread: 78, fold: -4 },
  { u: 0.16, len: 0.136, spread: 70, fold: -2.5 },
  { u: 0.26, len: 0.145, spread: 62, fold: -1 },
  { u: 0.36, len: 0.154, spread: 54, fold: 0.5 },
  { u: 0.46, len: 0.163, spread: 46, fold: 2.7 },
  { u: 0.56, len: 0.171, spread: 38, fold: 2.5 },
  { u: 0.66, len: 0.178, spread: 30, fold: 2.3 },
  { u: 0.76, len: 0.18, spread: 22, fold: 2 },
  { u: 0.87, len: 0.172, spread: 14, fold: 1 },
  { u: 0.98, len: 0.15, spread: 6, fold: 0.5 },
]

const SECONDARY_LENGTHS = [0.122, 0.123, 0.123, 0.122, 0.12, 0.118, 0.116, 0.128, 0.118, 0.108]
/** A chick's inner secondaries are still growing. */
const CHICK_SECONDARIES = [1, 1, 1, 1, 1, 1, 0.9, 0.7, 0.62, 0.55]

/**
 * Rows run from the middle of the tail outward. Lift falls by 0.0003 a row, so inner feathers lie
 * over outer ones.
 */
const RECTRICES = [
  { x: 0.002, len: 0.13, fan: 3, bend: 12, fold: 1, twist: 80, lift: 0.0024 },
  { x: 0.004, len: 0.128, fan: 7, bend: 6, fold: 1.4, twist: 74, lift: 0.0021 },
  { x: 0.006, len: 0.125, fan: 12, bend: 0, fold: 1.8, twist: 68, lift: 0.0018 },
  { x: 0.008, len: 0.12, fan: 17, bend: -6, fold: 2.2, twist: 66, lift: 0.0015 },
  { x: 0.01, len: 0.113, fan: 22, bend: -12, fold: 2.6, twist: 64, lift: 0.0012 },
  { x: 0.012, len: 0.105, fan: 27, bend: -18, fold: 3, twist: 62, lift: 0.0009 },
  { x: 0.014, len: 0.096, fan: 32, bend: -24, fold: 3.4, twist: 60, lift: 0.0006 },
]

/**
 * Spreading a row first lets later entries override its length, bend and twist. Lift rises in even
 * steps of 0.0008, from 0 at the last primary to 0.0072 at the first, then on from 0.008 at the
 * first secondary, so no two of these feathers share a layer. A chick's secondary is capped at
 * 0.122 before its growth factor: the eighth is 0.122 * 0.7 * 0.25 = 0.0214. Sickles also narrow
 * the ordinary tail feathers and set them farther from the middle.
 */
export function chickenFeathers({ chick, priK = 1, recK = 1, fwK = 1, sickles }: ChickenForm): FeatherForm {
  return {
    primaries: PRIMARIES.map((row, i) => ({
      ...row,
      len: row.len * priK,
      width: 0.036 * fwK,
      emarg: 0,
      tipRound: 0.5,
      outer: i < 3 ? 0.42 : 0.34,
      lift: (9 - i) * 0.0008,
      twist: 1,
      droop: 0.01,
      curve: 0.03,
      arch: 0.03,
      ...(i < 2 && { cov: { shift: 0.004, lenK: 0.3, ...(i === 0 && !chick && { lift: 0.003 }) } }),
    })),
    secondaries: SECONDARY_LENGTHS.map((length, i) => ({
      u: 0.03 + 0.1 * i,
      len: priK * (chick ? Math.min(length, 0.122) * CHICK_SECONDARIES[i] : length),
      width: 0.046 * fwK,
      spread: 90 + 3.5 * i,
      fold: 163 + 1.2 * i,
      ...(i >= 7 && !chick ? { tipRound: 0.32, base0: 0.6 } : { tipRound: 0.6 }),
      outer: 0.42,
      lift: 0.008 + 0.0008 * i,
      twist: 1,
      arch: 0.03,
      cov: { skip: true },
    })),
    rectrices: [
      ...RECTRICES.map((row, i) => ({
        ...row,
        len: row.len * recK,
        width: (sickles ? 0.034 : 0.042) * fwK,
        tipRound: 0.62,
        outer: 0.44,
        cov: { skip: true },
        ...(sickles && { x: 1.4 * row.x + 0.006, bend: row.bend - 6, twist: 90 - i, arc: 55 + 5 * i }),
      })),
      ...(sickles ? sickleFeathers(sickles, fwK) : []),
    ],
    coverts: { primary: 0.4, secondary: 0.5, tail: sickles ? 0.62 : 0.55 },
  }
}

/**
 * Appended after the seven ordinary rows, with lifts of 0.004 and 0.0035 against their highest
 * 0.0024, so the sickles lie on top of the tail. A lengthK of 1 gives lengths of 0.36 and 0.3.
 */
function sickleFeathers(lengthK: number, widthK: number): TailFeatherRow[] {
  const both = { twist: 90, tipRound: 0.8, outer: 0.46, droop: 0.02 }
  const upper = { x: 0.001, len: 0.36 * lengthK, width: 0.03 * widthK, fan: 2, fold: 0.5, bend: 30 }
  const lower = { x: 0.003, len: 0.3 * lengthK, width: 0.026 * widthK, fan: 3, fold: 1, bend: 18 }
  return [
    { ...both, ...upper, lift: 0.004, arc: 118 },
    { ...both, ...lower, lift: 0.0035, arc: 108 },
  ]
}
