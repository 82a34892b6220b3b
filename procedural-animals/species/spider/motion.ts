/*
 * Holds the numbers that drive a spider's movement, as data without logic. The main record is the
 * wolf spider's, and the tarantula entry lists only what differs; it has no decel, feet or look,
 * for instance. In both gait lists v, f and lift rise from row to row while D falls, so a new row
 * belongs where it keeps that order.
 */
import type { SpiderMotion } from '../../core/motion/spider/table.ts'

/** Two sets of four legs take turns, each as a wave from back to front. In the order of `SPIDER_LEGS`. */
const WALK_PHASES = [0.74, 0.16, 0.58, 0, 0.24, 0.66, 0.08, 0.5]
/**
 * The legs start in the same order as in the walk, and the second set still begins half a cycle
 * after the first. Within a set the steps follow each other by 0.04 of a cycle instead of 0.08, so
 * the four legs move almost together: 0, 0.04, 0.08, 0.12, then 0.5 to 0.62. A change to the order
 * of SPIDER_LEGS must be repeated in both lists.
 */
const RUN_PHASES = [0.62, 0.08, 0.54, 0, 0.12, 0.58, 0.04, 0.5]

/** A wolf spider's; tarantulas are slower and heavier. */
export const motion: SpiderMotion = {
  maxSpeed: 0.32,
  accel: 1.6,
  decel: 2.4,
  turnRate: 4,
  latAccelMax: 0.4,
  gears: { walk: 0.05, run: 0.14, sprint: 0.3 },
  gaits: [
    { name: 'walk', v: 0, f: 1.6, D: 0.72, off: WALK_PHASES, lift: 0.0022, bob: 0.00008, sway: 0.015 },
    { name: 'walk', v: 0.05, f: 2.4, D: 0.66, off: WALK_PHASES, lift: 0.0026, bob: 0.00012, sway: 0.015 },
    { name: 'run', v: 0.1, f: 3.3, D: 0.58, off: RUN_PHASES, lift: 0.003, bob: 0.00016, sway: 0.01 },
    { name: 'run', v: 0.18, f: 4.9, D: 0.5, off: RUN_PHASES, lift: 0.0034, bob: 0.0002, sway: 0.008 },
    { name: 'run', v: 0.3, f: 6, D: 0.48, off: RUN_PHASES, lift: 0.0038, bob: 0.00022, sway: 0.006 },
  ],
  stance: { reach: [0.8, 0.9, 0.9, 0.78], height: 1, width: 1 },
  feet: { heelLift: 12 },
  abdomen: { stiffness: 16, lag: 0.12, droop: 0.05 },
  breath: { rate: 0.55, amp: 0.018 },
  chelicerae: { fang: 'labidognath', fangOpen: 1.25, spread: 0.35, pitch: 0.45 },
  palps: { twitch: 1, tap: 0.6 },
  idle: { twitch: 1, raiseFront: 0.12, look: 0.35 },
  look: { yaw: 0.45, pitch: 0.32 },
  actions: {
    jump: { height: 0.016, distance: 0.035, crouch: 0.25 },
    attack: { rear: 0.3, lunge: 0.005, threat: 0.7 },
    sleep: { tuck: 0.85 },
  },
  variants: {
    tarantula: {
      maxSpeed: 0.18,
      accel: 1.2,
      turnRate: 3.2,
      gears: { walk: 0.035, run: 0.1, sprint: 0.2 },
      gaits: [
        { name: 'walk', v: 0, f: 0.8, D: 0.7, off: WALK_PHASES, lift: 0.005, bob: 0.00015, sway: 0.012 },
        { name: 'walk', v: 0.04, f: 1.4, D: 0.65, off: WALK_PHASES, lift: 0.0055, bob: 0.0002, sway: 0.012 },
        { name: 'run', v: 0.11, f: 2.4, D: 0.6, off: RUN_PHASES, lift: 0.0065, bob: 0.0003, sway: 0.008 },
        { name: 'run', v: 0.236, f: 3.6, D: 0.54, off: RUN_PHASES, lift: 0.0075, bob: 0.0004, sway: 0.006 },
      ],
      stance: { reach: [0.88, 0.93, 0.93, 0.88] },
      breath: { rate: 0.35, amp: 0.012 },
      chelicerae: { fang: 'orthognath', fangOpen: 1.2, spread: 0.12, pitch: 0.55 },
      idle: { twitch: 0.5, raiseFront: 0.05, look: 0.2 },
      actions: {
        jump: { height: 0.012, distance: 0.05, crouch: 0.2 },
        attack: { rear: 0.7, raise2: 0.65, lunge: 0.008, threat: 0.9 },
        sleep: { tuck: 0.8 },
      },
    },
  },
}
