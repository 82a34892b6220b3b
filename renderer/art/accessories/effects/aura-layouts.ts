/*
 * Holds the hand-placed numbers of the auras as read-only tables, one row for each drawn piece.
 * Nearly everything is literal; only the galaxy arms are computed, by galaxyArmPath, once when the
 * module loads. Rows often come in left and right pairs with equal shapes but different durations
 * and phases, which keeps the two sides from moving in step.
 */
import { galaxyArmPath } from '../kit/auras.tsx'

// Where the pieces of each aura stand. `dx` and `dy` count from the foot of the body; `d` is a loop's
// duration and `b` its phase, in seconds; `c` is a colour.

export const FIRE_BACK_TONGUES = [
  { dx: -46, dy: -6, h: 42, w: 10, rot: -12, d: 2.8, b: 0.2 },
  { dx: -38, dy: -10, h: 52, w: 11, rot: -6, d: 3.2, b: 1.3 },
  { dx: -30, dy: -16, h: 58, w: 11, rot: -3, d: 2.6, b: 0.8 },
  { dx: 30, dy: -16, h: 58, w: 11, rot: 3, d: 3, b: 2.1 },
  { dx: 38, dy: -10, h: 52, w: 11, rot: 6, d: 2.7, b: 0.5 },
  { dx: 46, dy: -6, h: 42, w: 10, rot: 12, d: 3.3, b: 1.6 },
  { dx: -15, dy: -34, h: 56, w: 10, rot: -2, d: 2.9, b: 1 },
  { dx: 15, dy: -34, h: 56, w: 10, rot: 2, d: 3.1, b: 2.4 },
] as const

/**
 * Mirrored pairs: dx and rot change sign while dy, h and w stay equal. Change both rows of a pair
 * to keep the fire balanced.
 */
export const FIRE_FRONT_TONGUES = [
  { dx: -44, dy: -2, h: 36, w: 9, rot: -10, d: 2.2, b: 0.4 },
  { dx: -34, dy: 2, h: 26, w: 8, rot: -4, d: 2.5, b: 1.5 },
  { dx: 34, dy: 2, h: 26, w: 8, rot: 4, d: 2.4, b: 0.9 },
  { dx: 44, dy: -2, h: 36, w: 9, rot: 10, d: 2.6, b: 1.9 },
] as const

/**
 * The sparks start between 38 and 52 to either side, which leaves the middle free.
 */
export const FIRE_SPARKS = [
  { dx: -42, rise: 70, drift: -6, r: 1.8, d: 3.4, b: 0.2, c: '#fbbf24' },
  { dx: -48, rise: 56, drift: 4, r: 1.2, d: 3, b: 2.6, c: '#fde047' },
  { dx: -44, rise: 86, drift: 8, r: 1.4, d: 4.2, b: 1.8, c: '#fb923c' },
  { dx: 44, rise: 78, drift: -8, r: 1.6, d: 3.8, b: 0.9, c: '#fbbf24' },
  { dx: 48, rise: 64, drift: 6, r: 1.8, d: 3.2, b: 2.2, c: '#fb923c' },
  { dx: 52, rise: 50, drift: -3, r: 1.2, d: 2.8, b: 1.1, c: '#fde047' },
  { dx: -38, rise: 60, drift: 5, r: 1.4, d: 3.6, b: 3, c: '#fb923c' },
] as const

/**
 * The points are drawing coordinates, not offsets from the body. Two bolts run down the sides and
 * the third crosses the top. Loops of 2.4, 2.9 and 3.3 seconds line up again only after 765.6
 * seconds, so the flashes look irregular.
 */
export const LIGHTNING_BACK_BOLTS = [
  {
    pts: [
      [22, 26],
      [28, 38],
      [20, 50],
      [27, 62],
      [19, 76],
      [26, 90],
    ],
    d: 2.4,
    b: 0,
  },
  {
    pts: [
      [98, 24],
      [92, 38],
      [101, 52],
      [93, 64],
      [101, 78],
      [94, 92],
    ],
    d: 2.9,
    b: 1.1,
  },
  {
    pts: [
      [36, 16],
      [44, 8],
      [52, 14],
      [60, 6],
      [68, 14],
      [76, 8],
      [84, 16],
    ],
    d: 3.3,
    b: 2.2,
  },
] as const

/**
 * Each pair mirrors around x 60, so matching x values add up to 120, as 16 and 104 do. Moving a
 * point on one side means moving its partner.
 */
export const LIGHTNING_FRONT_BOLTS = [
  {
    pts: [
      [16, 96],
      [26, 88],
      [22, 78],
      [32, 72],
      [28, 62],
    ],
    d: 2.1,
    b: 0.6,
  },
  {
    pts: [
      [104, 96],
      [94, 88],
      [98, 78],
      [88, 72],
      [92, 62],
    ],
    d: 2.6,
    b: 1.7,
  },
  {
    pts: [
      [30, 108],
      [38, 100],
      [44, 106],
      [52, 98],
    ],
    d: 3.1,
    b: 0.3,
  },
  {
    pts: [
      [90, 108],
      [82, 100],
      [76, 106],
      [68, 98],
    ],
    d: 2.8,
    b: 2.5,
  },
] as const

/**
 * Two consecutive rows share one ellipse, duration and direction, and their phases lie half a loop
 * apart: 0 and 3.5 of 7 seconds, 1 and 5.5 of 9. That keeps the two opposite each other, so change
 * d and b together.
 */
export const MAGIC_ORBITERS = [
  { cy: 94, rx: 40, ry: 9, d: 7, b: 0, dir: 1, lift: 22, star: true, r: 5, c: '#fde047' },
  { cy: 94, rx: 40, ry: 9, d: 7, b: 3.5, dir: 1, lift: 22, star: false, r: 2, c: '#c4b5fd' },
  { cy: 82, rx: 47, ry: 12, d: 9, b: 1, dir: -1, lift: 26, star: true, r: 5.4, c: '#c4b5fd' },
  { cy: 82, rx: 47, ry: 12, d: 9, b: 5.5, dir: -1, lift: 26, star: false, r: 2, c: '#fde68a' },
  { cy: 70, rx: 43, ry: 12, d: 11, b: 2, dir: 1, lift: 10, star: true, r: 5.8, c: '#fde047' },
  { cy: 70, rx: 43, ry: 12, d: 11, b: 7.5, dir: 1, lift: 10, star: true, r: 3.2, c: '#a78bfa' },
  { cy: 88, rx: 36, ry: 8, d: 6, b: 2, dir: -1, lift: 30, star: true, r: 3.2, c: '#fef9c3' },
  { cy: 88, rx: 36, ry: 8, d: 6, b: 5, dir: -1, lift: 30, star: false, r: 1.6, c: '#ddd6fe' },
] as const

/**
 * The phases are 2 seconds apart, so the runes follow one another evenly, with alternating
 * colours.
 */
export const RUNE_RISERS = [
  { i: 0, b: 0, c: '#e9d5ff' },
  { i: 3, b: 2, c: '#a5f3fc' },
  { i: 5, b: 4, c: '#e9d5ff' },
  { i: 6, b: 6, c: '#a5f3fc' },
] as const

/**
 * The last colour repeats the first, so the loop closes without a jump.
 */
export const BUBBLE_RAINBOW_CYCLE = '#f472b6;#c084fc;#60a5fa;#2dd4bf;#a3e635;#fbbf24;#f472b6'

/**
 * Here x and y are drawing coordinates. Each phase is shorter than its own duration, which spreads
 * the bubbles over different stages of their loops.
 */
export const RAINBOW_BUBBLES_BACK = [
  { x: 24, y: 98, r: 9, dx: 6, dy: 64, d: 7, b: 0 },
  { x: 96, y: 100, r: 8, dx: -6, dy: 60, d: 8, b: 2.5 },
  { x: 14, y: 86, r: 6, dx: 4, dy: 50, d: 6, b: 4.5 },
  { x: 104, y: 88, r: 7, dx: -5, dy: 58, d: 7.5, b: 1.2 },
  { x: 48, y: 96, r: 6, dx: -4, dy: 70, d: 9, b: 3.5 },
] as const

/**
 * Each dx points towards the middle: positive on the left, negative on the right.
 */
export const RAINBOW_BUBBLES_FRONT = [
  { x: 20, y: 102, r: 10, dx: 6, dy: 66, d: 7.5, b: 1 },
  { x: 100, y: 104, r: 9, dx: -5, dy: 70, d: 8.5, b: 3.7 },
  { x: 110, y: 92, r: 5, dx: -4, dy: 44, d: 6.5, b: 5.2 },
] as const

/**
 * A fan in even steps of 24 degrees from -84 to 84, longest near the middle. The values of core
 * mirror too, and no flame stands exactly at 0.
 */
export const PHOENIX_BACK_FLAMES = [
  { rot: -84, length: 40, core: false, d: 2.6, b: 0.2 },
  { rot: -60, length: 52, core: true, d: 3.1, b: 1.1 },
  { rot: -36, length: 66, core: false, d: 2.8, b: 0.6 },
  { rot: -12, length: 74, core: true, d: 3.3, b: 1.9 },
  { rot: 12, length: 74, core: true, d: 2.9, b: 0.9 },
  { rot: 36, length: 66, core: false, d: 3.2, b: 2.2 },
  { rot: 60, length: 52, core: true, d: 2.7, b: 1.4 },
  { rot: 84, length: 40, core: false, d: 3, b: 0.4 },
] as const

/**
 * The lean has the opposite sign to dx, and the gap from -29 to 29 stays clear of flames.
 */
export const PHOENIX_FRONT_FLAMES = [
  { dx: -40, length: 48, w: 9, lean: 11, d: 3.4, b: 0.3 },
  { dx: -29, length: 34, w: 7, lean: 7, d: 3, b: 1.6 },
  { dx: 29, length: 34, w: 7, lean: -7, d: 3.2, b: 0.9 },
  { dx: 40, length: 48, w: 9, lean: -11, d: 3.6, b: 2.1 },
] as const

/**
 * Three sparks on each side, 40 to 50 from the middle.
 */
export const PHOENIX_SPARKS = [
  { dx: -46, rise: 80, drift: -8, r: 1.8, d: 3.6, b: 0.4, c: '#fbbf24' },
  { dx: -40, rise: 62, drift: 6, r: 1.4, d: 3, b: 2.3, c: '#fb923c' },
  { dx: 46, rise: 84, drift: 8, r: 1.8, d: 3.9, b: 1.2, c: '#fde047' },
  { dx: 42, rise: 60, drift: -6, r: 1.4, d: 3.2, b: 2.8, c: '#f97316' },
  { dx: -50, rise: 46, drift: 3, r: 1.2, d: 2.7, b: 1.5, c: '#fde047' },
  { dx: 50, rise: 52, drift: -4, r: 1.3, d: 3.1, b: 0.1, c: '#fbbf24' },
] as const

/**
 * Four arms a quarter turn apart: the two wide ones lie opposite each other, with the two thin,
 * more opaque ones between them.
 */
export const GALAXY_ARMS = [
  { d: galaxyArmPath(0), c: '#c084fc', w: 7, o: 0.8 },
  { d: galaxyArmPath(Math.PI), c: '#60a5fa', w: 7, o: 0.75 },
  { d: galaxyArmPath(Math.PI / 2), c: '#f0abfc', w: 3, o: 0.9 },
  { d: galaxyArmPath(-Math.PI / 2), c: '#7dd3fc', w: 3, o: 0.9 },
] as const

/**
 * Drawing coordinates around the top and sides; none lies below y 62.
 */
export const GALAXY_STARS = [
  { x: 14, y: 30, r: 1.4, c: '#fff' },
  { x: 30, y: 12, r: 1, c: '#bae6fd' },
  { x: 52, y: 7, r: 1.2, c: '#fde68a' },
  { x: 88, y: 9, r: 1.3, c: '#fff' },
  { x: 106, y: 26, r: 1, c: '#fbcfe8' },
  { x: 114, y: 52, r: 1.2, c: '#bae6fd' },
  { x: 8, y: 62, r: 1, c: '#fde68a' },
] as const

/**
 * Even steps of 14, so a curtain has to be wider than that to overlap its neighbour.
 */
export const AURORA_CURTAIN_XS = [6, 20, 34, 48, 62, 76, 90, 104] as const

/**
 * Only the lower end carries a height, y1; the rows store none for x0.
 */
export const DIVINE_BACK_BOLTS = [
  { x0: 16, x1: 22, y1: 94, d: 2.4, b: 0 },
  { x0: 104, x1: 98, y1: 92, d: 2.9, b: 1.1 },
  { x0: 36, x1: 30, y1: 70, d: 3.3, b: 2.2 },
] as const

export const DIVINE_FRONT_BOLTS = [
  { x0: 24, x1: 28, y1: 100, d: 2.7, b: 0.7 },
  { x0: 96, x1: 92, y1: 102, d: 3.1, b: 1.8 },
  { x0: 112, x1: 108, y1: 70, d: 2.5, b: 2.7 },
] as const

/**
 * A half circle of radius 6 forms the head. The hem then takes four steps of -3 from x 6 back to
 * -6, and each t mirrors the previous control point, which makes the wave alternate up and down.
 */
export const SPIRIT_BODY_OUTLINE = 'M-6 7V-1A6 6 0 0 1 6 -1V7q-1.5 -2.4 -3 0t-3 0t-3 0t-3 0Z'
/** The eyes have no length: they need round ends. */
export const SPIRIT_FACE_OUTLINE = 'M-2.5 0h0M2.5 0h0M-1.6 2.6q1.6 1.4 3.2 0'

/**
 * Directions alternate and no two durations are equal, so the spirits keep changing their spacing.
 */
export const SPIRIT_ORBITS = [
  { cy: 66, rx: 46, ry: 18, d: 11, b: 0, dir: 1, s: 1.6 },
  { cy: 72, rx: 40, ry: 14, d: 9, b: 3, dir: -1, s: 1.4 },
  { cy: 80, rx: 48, ry: 12, d: 13, b: 6, dir: 1, s: 1.2 },
  { cy: 60, rx: 42, ry: 20, d: 15, b: 9, dir: -1, s: 1.05 },
] as const
