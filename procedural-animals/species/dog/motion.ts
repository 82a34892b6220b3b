/*
 * Holds the numbers that tune how a dog moves. A gait table goes through canidGaits, three tables
 * set how each variant carries its tail, and the motion object joins these with body, head, ear
 * and action settings on top of the shared canid stance. Nothing is computed here per frame; the
 * engine reads the values, and the hooks from behaviour.ts add the dog's own behaviour.
 */
import type { QuadrupedMotion, TailTuning } from '../../core/motion/quadruped/table.ts'
import { CANID_STANCE, canidGaits } from '../../kit/canid-gaits.ts'
import { hooks } from './behaviour.ts'

/**
 * Rows are in rising order of v, and the last one, at 13, matches maxSpeed below. Raising maxSpeed
 * alone would take the dog beyond the end of the table. From row to row f rises and D falls, while
 * both lifts grow.
 */
const gaits = canidGaits([
  {
    v: 0,
    f: 0.95,
    D: 0.72,
    liftF: 0.05,
    liftH: 0.042,
    bobF: 0.005,
    bobH: 0.005,
    flex: 0,
    drop: 0,
    width: 0.95,
  },
  {
    v: 1.25,
    f: 1.35,
    D: 0.62,
    liftF: 0.062,
    liftH: 0.05,
    bobF: 0.008,
    bobH: 0.008,
    flex: 0,
    drop: 0,
    width: 0.82,
  },
  {
    v: 1.75,
    f: 1.95,
    D: 0.47,
    liftF: 0.082,
    liftH: 0.07,
    bobF: 0.015,
    bobH: 0.015,
    flex: 0.02,
    drop: 0.005,
    width: 0.62,
  },
  {
    v: 3.3,
    f: 2.35,
    D: 0.38,
    liftF: 0.1,
    liftH: 0.085,
    bobF: 0.02,
    bobH: 0.02,
    flex: 0.03,
    drop: 0.01,
    width: 0.55,
  },
  {
    v: 4.2,
    f: 2.5,
    D: 0.35,
    liftF: 0.13,
    liftH: 0.115,
    bobF: 0.018,
    bobH: 0.028,
    flex: 0.2,
    drop: 0.016,
    width: 0.8,
  },
  {
    v: 7,
    f: 2.9,
    D: 0.27,
    liftF: 0.16,
    liftH: 0.15,
    bobF: 0.025,
    bobH: 0.036,
    flex: 0.34,
    drop: 0.025,
    width: 1,
  },
  {
    v: 13,
    f: 3.5,
    D: 0.21,
    liftF: 0.19,
    liftH: 0.18,
    bobF: 0.025,
    bobH: 0.04,
    flex: 0.44,
    drop: 0.04,
    width: 1,
  },
])

/**
 * The field is optional in TailTuning, so undefined is removed to let the tables below be checked
 * as real values.
 */
type Carriage = NonNullable<TailTuning['carriage']>

// The hooks wag it.
const SHEPHERD_TAIL: Carriage = [
  [0, [-45, -64, -72, -76, -77, -75, -70, -62]],
  [1, [-38, -54, -62, -65, -65, -62, -56, -48]],
  [2.4, [-20, -28, -32, -33, -32, -29, -24, -18]],
  [4.4, [-12, -16, -17, -16, -14, -11, -8, -5]],
  [9, [-6, -8, -8, -7, -6, -4, -2, 0]],
]
/**
 * Same layout as the shepherd's: a leading number, then eight values along the tail. They stay
 * closer to zero, with -52 as the extreme at rest against -77.
 */
const RETRIEVER_TAIL: Carriage = [
  [0, [-28, -40, -46, -50, -52, -52, -50, -46]],
  [1, [-18, -26, -30, -32, -33, -32, -30, -26]],
  [2.4, [-10, -14, -16, -17, -17, -16, -14, -12]],
  [4.4, [-6, -8, -9, -9, -8, -7, -5, -3]],
  [9, [-4, -5, -5, -4, -3, -2, -1, 0]],
]
/**
 * The signs are opposite to the other two tables, so this tail is carried the other way. It also
 * levels out in the faster rows, from a peak of 72 down to 8.
 */
const TERRIER_TAIL: Carriage = [
  [0, [55, 64, 70, 72, 72, 70, 66, 60]],
  [1, [52, 60, 65, 66, 65, 62, 58, 52]],
  [2.4, [42, 48, 50, 50, 48, 45, 40, 35]],
  [4.4, [25, 28, 28, 26, 24, 21, 18, 15]],
  [9, [8, 8, 7, 5, 3, 2, 1, 0]],
]

/**
 * The stance is spread first, so the keys written here win over it. In the head and tail carriage
 * tables, the leading numbers 0, 1, 2.4, 4.4 and 9 are standstill and the four gears, so a changed
 * gear needs its rows changed too. The variants list has no shepherd, whose tail is the one in the
 * base settings.
 */
export const motion: QuadrupedMotion = {
  ...CANID_STANCE,
  hooks,
  maxSpeed: 13,
  accel: [5.5, 9],
  decel: 10,
  turnRate: 2.8,
  latAccelMax: 11,
  gears: { walk: 1, trot: 2.4, canter: 4.4, gallop: 9 },
  gallopBlend: [3.8, 7],
  gaits,
  body: {
    chest: { y: 0.41, hh: 0.1, hw: 0.112 },
    pelvis: { y: 0.41, hh: 0.15, hw: 0.118 },
    back: 0.055,
  },
  head: {
    carriage: [
      [0, 0.07, -0.02, -0.04],
      [1, 0.03, -0.01, 0.1],
      [2.4, -0.065, 0.045, 0.3],
      [4.4, -0.06, 0.05, 0.25],
      [9, -0.06, 0.07, 0.18],
    ],
    stab: [
      [0, 0],
      [0.9, 0.22],
      [1.8, 0.3],
      [4.5, 0.34],
      [9, 0.6],
    ],
    neckBend: 55,
    yaw: 1.25,
    pitchUp: 0.65,
    pitchDown: 0.75,
  },
  tail: { carriage: SHEPHERD_TAIL, stiffness: 0.9, balance: 0.4, radius: [0.055, 0.04] },
  ears: { speedFlatten: 0.6, prick: 0.45 },
  breath: { pant: true, pantRate: 3.6, pantAmp: 0.045, heatSpeed: 3.2 },
  actions: {
    attack: { style: 'bite-lunge', paws: false },
    eat: { style: 'tear', dropF: 0.3, dropH: 0.1, ahead: 0.9, pitch: 1 },
    drink: { dropF: 0.32, dropH: 0.1, ahead: 0.9, pitch: 1 },
    jump: { height: 0.9, distance: 2.8 },
    sit: { dropH: 1 },
    sleep: { style: 'curl' },
  },
  variants: {
    retriever: {
      tail: { carriage: RETRIEVER_TAIL, stiffness: 1, sway: 9, balance: 0.35, radius: [0.04, 0.018] },
      // Heavy ears.
      ears: { mobility: 0.25, speedFlatten: 0.25, twitch: 0.3, prick: 0.05 },
      body: {
        chest: { y: 0.385, hh: 0.112, hw: 0.128 },
        pelvis: { y: 0.41, hh: 0.16, hw: 0.13 },
        back: 0.05,
      },
      head: {
        carriage: [
          [0, 0.09, -0.045, -0.03],
          [1, 0.04, -0.01, 0.07],
          [2.4, -0.04, 0.04, 0.22],
          [4.4, -0.045, 0.05, 0.2],
          [9, -0.05, 0.07, 0.15],
        ],
      },
    },
    terrier: {
      tail: { carriage: TERRIER_TAIL, stiffness: 1.3, sway: 5, balance: 0.3, radius: [0.026, 0.014] },
      ears: { mobility: 0.55, speedFlatten: 0.35, twitch: 0.8, prick: 0.15 },
      body: {
        chest: { y: 0.41, hh: 0.105, hw: 0.108 },
        pelvis: { y: 0.41, hh: 0.15, hw: 0.11 },
        back: 0.05,
      },
      head: {
        carriage: [
          [0, 0.085, -0.04, -0.04],
          [1, 0.04, -0.01, 0.05],
          [2.4, -0.02, 0.03, 0.15],
          [4.4, -0.03, 0.05, 0.15],
          [9, -0.04, 0.07, 0.12],
        ],
      },
    },
  },
}
