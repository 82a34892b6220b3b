import type { BirdWing } from '../../core/motion/bird/table.ts'
import type { FeatherForm } from '../../core/rig/feathers.ts'

export const EAGLE_WING = {
  lengths: [0.19, 0.22, 0.15],
  tilt: 46,
  bind: { elev: -5, pitch: 0, alpha: 50, elbow: 95, wrist: 100, bend: 0, twist: 0 },
  fold: { elev: -84, pitch: 2, alpha: 100, elbow: 152, wrist: 160, bend: 0, twist: 0 },
  glide: { elev: 3, pitch: 6, alpha: 2, elbow: 18, wrist: 16, bend: 3, twist: 1 },
  flap: { freq: 2.72, amp: 84, mid: 4, down: 0.56, upFlex: 30, upWrist: 36, sweep: 10, twist: 12 },
  power: { freq: 3.2, amp: 98, mid: 6, down: 0.52, upFlex: 46, upWrist: 56, sweep: 16, twist: 16 },
  glideShare: 0.6,
  soar: 0.8,
  fingerLift: 12,
  groundLift: 45,
  skin: 0.04,
} satisfies BirdWing

/** The outer primaries are notched, and stand apart like fingers. */
const PRIMARIES = [
  { u: 0.05, len: 0.33, width: 0.066, spread: 78, fold: 8 },
  { u: 0.15, len: 0.345, width: 0.066, spread: 70, fold: 7 },
  { u: 0.26, len: 0.36, width: 0.065, spread: 62, fold: 6 },
  { u: 0.37, len: 0.38, width: 0.064, spread: 54, fold: 5.5, emarg: 0.35 },
  { u: 0.48, len: 0.405, width: 0.062, spread: 46, fold: 5, emarg: 0.8 },
  { u: 0.59, len: 0.43, width: 0.06, spread: 38, fold: 4, emarg: 1, bend: 2 },
  { u: 0.7, len: 0.45, width: 0.058, spread: 30, fold: 3, emarg: 1, bend: 3 },
  { u: 0.8, len: 0.45, width: 0.055, spread: 21, fold: 2, emarg: 1, bend: 4 },
  { u: 0.9, len: 0.43, width: 0.052, spread: 12, fold: 1, emarg: 1, bend: 5 },
  { u: 1, len: 0.35, width: 0.046, spread: 3, fold: 0.5, emarg: 1, bend: 5 },
]

export const EAGLE_FEATHERS: FeatherForm = {
  primaries: PRIMARIES.map((feather) => ({ ...feather, droop: 0.008 })),
  secondaries: [
    { u: 0.03, len: 0.32, width: 0.072, spread: 84, fold: 144 },
    { u: 0.11, len: 0.325, width: 0.072, spread: 86, fold: 144 },
    { u: 0.19, len: 0.325, width: 0.072, spread: 88, fold: 144.5 },
    { u: 0.27, len: 0.325, width: 0.072, spread: 90, fold: 145 },
    { u: 0.35, len: 0.322, width: 0.072, spread: 92, fold: 145 },
    { u: 0.43, len: 0.318, width: 0.072, spread: 94, fold: 145.5 },
    { u: 0.51, len: 0.312, width: 0.071, spread: 96, fold: 146 },
    { u: 0.59, len: 0.304, width: 0.07, spread: 99, fold: 146 },
    { u: 0.67, len: 0.295, width: 0.069, spread: 104, fold: 146.5 },
    { u: 0.75, len: 0.29, width: 0.068, spread: 112, fold: 147 },
    { u: 0.84, len: 0.28, width: 0.068, spread: 124, fold: 147.5 },
    { u: 0.93, len: 0.265, width: 0.068, spread: 140, fold: 148 },
  ],
  rectrices: [
    { x: 0.004, len: 0.31, width: 0.075, fan: 4, fold: 0.5, bend: 0 },
    { x: 0.008, len: 0.305, width: 0.074, fan: 13, fold: 1, bend: -1 },
    { x: 0.012, len: 0.298, width: 0.073, fan: 23, fold: 1.5, bend: -2 },
    { x: 0.016, len: 0.29, width: 0.072, fan: 33, fold: 2, bend: -3 },
    { x: 0.02, len: 0.28, width: 0.07, fan: 43, fold: 2.5, bend: -4 },
    { x: 0.024, len: 0.268, width: 0.068, fan: 53, fold: 3, bend: -5 },
  ],
  coverts: { primary: 0.32, secondary: 0.46, tail: 0.5 },
}
