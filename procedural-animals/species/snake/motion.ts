/*
 * Holds the speeds, gaits and action settings of the snake as plain data, with the fields in which
 * the rattlesnake differs under `variants`.
 */
import type { SnakeMotion } from '../../core/motion/snake/table.ts'

/**
 * In both gait lists `v` rises from 0, and the last row reaches at least `maxSpeed` (0.8 for 0.7,
 * and 0.38 for 0.38). A gear's speed falls between the two rows of its name: `slither` at 0.24
 * lies between 0.16 and 0.35. Keep these in step when changing a speed. The variant has a full
 * list of gaits of its own, while its `tongue` and `strike` name just some fields.
 */
export const motion: SnakeMotion = {
  maxSpeed: 0.7,
  accel: 0.9,
  decel: 1.6,
  turnRate: 2.2,
  minTurnRadius: 0.1,
  gears: { crawl: 0.07, slither: 0.24, dash: 0.6 },
  gaits: [
    { name: 'crawl', v: 0, wave: 0.5, amp: 0.028, stab: 0.75 },
    { name: 'crawl', v: 0.1, wave: 0.46, amp: 0.05, stab: 0.7 },
    { name: 'slither', v: 0.16, wave: 0.43, amp: 0.066, stab: 0.65 },
    { name: 'slither', v: 0.35, wave: 0.4, amp: 0.078, stab: 0.6 },
    { name: 'dash', v: 0.45, wave: 0.37, amp: 0.085, stab: 0.55 },
    { name: 'dash', v: 0.8, wave: 0.35, amp: 0.09, stab: 0.5 },
  ],
  body: { neck: 0.12 },
  tongue: { rate: 0.7, length: 0.6, freq: 7.5 },
  breath: { rate: 0.28, roll: 0.03 },
  actions: {
    strike: { reach: 0.33, speed: 2.8, gape: 75, coilHeight: 0.07 },
    coil: { pitch: 0.88, speed: 0.34 },
    sit: { raise: 0.13 },
    eat: { swallow: 3.2 },
    drink: { pumps: 4 },
  },
  variants: {
    rattlesnake: {
      maxSpeed: 0.38,
      gears: { crawl: 0.04, slither: 0.16, dash: 0.34 },
      tailCarry: 0.012,
      gaits: [
        { name: 'crawl', v: 0, wave: 0.6, amp: 0.012, stab: 0.85 },
        { name: 'crawl', v: 0.06, wave: 0.55, amp: 0.022, stab: 0.8 },
        { name: 'slither', v: 0.1, wave: 0.46, amp: 0.05, stab: 0.7 },
        { name: 'slither', v: 0.22, wave: 0.42, amp: 0.062, stab: 0.65 },
        { name: 'dash', v: 0.28, wave: 0.4, amp: 0.07, stab: 0.6 },
        { name: 'dash', v: 0.38, wave: 0.38, amp: 0.075, stab: 0.55 },
      ],
      tongue: { length: 0.85, amp: 0.55 },
      strike: { gape: 115, reach: 0.36, coilHeight: 0.1 },
      rattle: true,
    },
  },
}
