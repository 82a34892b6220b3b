/*
 * Measures of the crow's wing and feathers, as plain data. The skeleton is laid out with them and
 * the feather cards are built from them, so both must take the same constants. In the lists of
 * primaries and secondaries u rises; the primaries are longest at u 0.71, with 0.228, and shrink
 * to 0.122 at u 1, which rounds the tip. The tail feathers are listed from the middle outwards,
 * with fan growing from 4 to 58 and length falling from 0.168 to 0.15.
 */
import type { BirdWing } from '../../core/motion/bird/table.ts'
import type { FeatherForm } from '../../core/rig/feathers.ts'

/**
 * Larger elbow and wrist angles mean more bending: the elbow has 175 folded, 95 in the bind pose
 * and 24 gliding. The power stroke beats faster than flap, 4.3 against 3.84, and wider, 112
 * against 92.
 */
export const CROW_WING: BirdWing = {
  lengths: [0.067, 0.078, 0.058],
  bind: { elev: -30, pitch: 0, alpha: 35, elbow: 95, wrist: 100, bend: 0, twist: 0 },
  fold: { elev: -82, pitch: 4, alpha: 80, elbow: 175, wrist: 174, bend: 0, twist: 0 },
  glide: { elev: 5, pitch: 3, alpha: 8, elbow: 24, wrist: 14, bend: 2, twist: 1 },
  flap: { freq: 3.84, amp: 92, mid: 5, down: 0.55, upFlex: 34, upWrist: 40, sweep: 10, twist: 14 },
  power: { freq: 4.3, amp: 112, mid: 12, down: 0.52, upFlex: 50, upWrist: 62, sweep: 20, twist: 18 },
  glideShare: 0.15,
}

/** Its outer primaries are notched: between them the spread wing tip shows the sky. */
export const CROW_FEATHERS: FeatherForm = {
  primaries: [
    { u: 0.06, len: 0.158, width: 0.03, spread: 80, fold: 9 },
    { u: 0.16, len: 0.166, width: 0.03, spread: 71, fold: 8 },
    { u: 0.27, len: 0.177, width: 0.029, spread: 62, fold: 7 },
    { u: 0.38, len: 0.19, width: 0.028, spread: 53, fold: 6 },
    { u: 0.49, len: 0.205, width: 0.027, spread: 44, fold: 5, emarg: 0.5 },
    { u: 0.6, len: 0.222, width: 0.026, spread: 36, fold: 4, emarg: 0.9 },
    { u: 0.71, len: 0.228, width: 0.025, spread: 28, fold: 3, emarg: 1 },
    { u: 0.81, len: 0.222, width: 0.024, spread: 20, fold: 2, emarg: 1 },
    { u: 0.91, len: 0.2, width: 0.022, spread: 12, fold: 1, emarg: 1 },
    { u: 1, len: 0.122, width: 0.019, spread: 5, fold: 0.5, emarg: 0.6 },
  ],
  secondaries: [
    { u: 0.03, len: 0.15, width: 0.033, spread: 90, fold: 176 },
    { u: 0.14, len: 0.15, width: 0.033, spread: 92, fold: 176 },
    { u: 0.25, len: 0.148, width: 0.033, spread: 94, fold: 176 },
    { u: 0.36, len: 0.146, width: 0.033, spread: 96, fold: 176 },
    { u: 0.47, len: 0.144, width: 0.033, spread: 99, fold: 176 },
    { u: 0.58, len: 0.14, width: 0.033, spread: 102, fold: 177 },
    { u: 0.7, len: 0.132, width: 0.032, spread: 108, fold: 177 },
    { u: 0.81, len: 0.122, width: 0.031, spread: 116, fold: 178 },
    { u: 0.92, len: 0.108, width: 0.03, spread: 125, fold: 179 },
  ],
  rectrices: [
    { x: 0.002, len: 0.168, width: 0.034, fan: 4, fold: 0.5, bend: 0 },
    { x: 0.004, len: 0.168, width: 0.033, fan: 14, fold: 1, bend: -1 },
    { x: 0.006, len: 0.166, width: 0.032, fan: 25, fold: 1.5, bend: -2 },
    { x: 0.008, len: 0.163, width: 0.031, fan: 36, fold: 2, bend: -3 },
    { x: 0.01, len: 0.158, width: 0.03, fan: 47, fold: 2.5, bend: -4 },
    { x: 0.012, len: 0.15, width: 0.029, fan: 58, fold: 3, bend: -5 },
  ],
  coverts: { primary: 0.34, secondary: 0.6, tail: 0.44 },
}
