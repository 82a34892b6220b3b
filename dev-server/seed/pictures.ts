/*
 * Describes every picture of the seed data as lists of coloured shapes, ready for the painter to
 * draw. Small helpers build the shapes, and two tables hold the drawings: square portraits, and
 * wider sketches. Order within a list matters, because the painter lays each shape over those
 * before it; pupils come before their sparks, and a pot's body before its rim. Coordinates are
 * parts of the picture's height with y growing downwards, so x runs from 0 to 1 in a square but
 * further in a sketch. The types at the end take their names from the tables' keys.
 */
import type { Drawing, Shape } from './painter.ts'

/**
 * Without ry the oval is a circle, since ry falls back to rx. Scattered dots such as stars and
 * seeds come from flat lists of x and y pairs: the callback acts on even places, reads y from the
 * next place and returns nothing for odd ones. The list 0.15, 0.2, 0.82, 0.3 thus gives dots at
 * (0.15, 0.2) and (0.82, 0.3).
 */
const oval = (color: string, x: number, y: number, rx: number, ry = rx): Shape => ({
  kind: 'oval',
  color,
  x,
  y,
  rx,
  ry,
})
/**
 * Corners are given as x, y, x, y and so on, in order around the outline; the painter joins the
 * last to the first, so the first is not repeated. The count must be even, which the type does not
 * check. Two neighbouring corners must differ, because an edge of no length would divide zero by
 * zero in the painter.
 */
const polygon = (color: string, ...points: number[]): Shape => ({ kind: 'polygon', color, points })
/**
 * The wave swings by height to both sides of y, one full wave is length wide, and shift moves it
 * by parts of a wave. With y 0.55, height 0.06 and length 0.5, the line starts at 0.55 on the
 * left, rises to 0.49 at x = 0.125 and sinks to 0.61 at x = 0.375. A hill fills everything down to
 * the bottom edge, so nearer, lower hills must come later in the list.
 */
const hill = (color: string, y: number, height: number, length: number, shift = 0): Shape => ({
  kind: 'hill',
  color,
  y,
  height,
  length,
  shift,
})

/** Two small eyes with a spark. */
const eyes = (y: number, apart: number, color = '#2b1b2e'): Shape[] =>
  [0.5 - apart, 0.5 + apart].flatMap((x) => [
    oval(color, x, y, 0.045, 0.06),
    oval('#ffffff', x + 0.015, y - 0.02, 0.015),
  ])

/** Square pictures: people and servers. */
export const PORTRAITS = {
  gato: {
    ground: ['#8b5bc4', '#5f3a96'],
    shapes: [
      polygon('#f2a65a', 0.2, 0.5, 0.22, 0.16, 0.46, 0.34),
      polygon('#f2a65a', 0.8, 0.5, 0.78, 0.16, 0.54, 0.34),
      polygon('#f9cfa0', 0.25, 0.42, 0.27, 0.25, 0.39, 0.35),
      polygon('#f9cfa0', 0.75, 0.42, 0.73, 0.25, 0.61, 0.35),
      oval('#f2a65a', 0.5, 0.58, 0.33, 0.28),
      oval('#fff1dd', 0.5, 0.7, 0.15, 0.11),
      ...eyes(0.54, 0.14),
      polygon('#d65a6b', 0.46, 0.635, 0.54, 0.635, 0.5, 0.68),
    ],
  },
  arara: {
    ground: ['#7ccf9b', '#2f8f6b'],
    shapes: [
      oval('#d63f3f', 0.5, 0.6, 0.3, 0.4),
      oval('#d63f3f', 0.5, 0.4, 0.25),
      oval('#fff6e8', 0.62, 0.42, 0.14, 0.13),
      oval('#2b1b2e', 0.62, 0.4, 0.04),
      oval('#ffffff', 0.635, 0.385, 0.013),
      polygon('#3a2b33', 0.7, 0.36, 0.9, 0.46, 0.82, 0.62, 0.72, 0.52),
      polygon('#f7c948', 0.2, 0.62, 0.46, 0.55, 0.4, 0.9, 0.24, 0.96),
      polygon('#2d7dd2', 0.22, 0.75, 0.42, 0.7, 0.36, 1, 0.2, 1),
    ],
  },
  concha: {
    ground: ['#4fb7bd', '#1f7f8f'],
    shapes: [
      polygon(
        '#ffd9c2',
        0.5,
        0.84,
        0.14,
        0.5,
        0.2,
        0.32,
        0.36,
        0.2,
        0.5,
        0.17,
        0.64,
        0.2,
        0.8,
        0.32,
        0.86,
        0.5,
      ),
      polygon('#f2a58f', 0.5, 0.8, 0.3, 0.27, 0.36, 0.24),
      polygon('#f2a58f', 0.5, 0.8, 0.47, 0.2, 0.53, 0.2),
      polygon('#f2a58f', 0.5, 0.8, 0.7, 0.27, 0.64, 0.24),
      polygon('#f2a58f', 0.5, 0.8, 0.17, 0.42, 0.2, 0.37),
      polygon('#f2a58f', 0.5, 0.8, 0.83, 0.42, 0.8, 0.37),
      oval('#ffd9c2', 0.5, 0.82, 0.14, 0.06),
    ],
  },
  cacto: {
    ground: ['#e86d92', '#b13e68'],
    shapes: [
      oval('#3f9b63', 0.5, 0.45, 0.16, 0.3),
      oval('#3f9b63', 0.27, 0.46, 0.07, 0.13),
      oval('#3f9b63', 0.73, 0.4, 0.07, 0.13),
      polygon('#3f9b63', 0.24, 0.52, 0.42, 0.52, 0.42, 0.6, 0.28, 0.6),
      polygon('#3f9b63', 0.76, 0.46, 0.58, 0.46, 0.58, 0.54, 0.72, 0.54),
      ...eyes(0.42, 0.06),
      oval('#ffd54f', 0.5, 0.15, 0.07, 0.05),
      polygon('#f0a35e', 0.3, 0.68, 0.7, 0.68, 0.64, 0.92, 0.36, 0.92),
      polygon('#d9803f', 0.27, 0.66, 0.73, 0.66, 0.73, 0.74, 0.27, 0.74),
    ],
  },
  foguete: {
    ground: ['#33295e', '#120e2b'],
    shapes: [
      ...[0.15, 0.2, 0.82, 0.3, 0.2, 0.75, 0.86, 0.7, 0.7, 0.12].flatMap((x, at, all) =>
        at % 2 ? [] : [oval('#ffffff', x, all[at + 1], 0.012)],
      ),
      polygon('#ffb347', 0.42, 0.72, 0.58, 0.72, 0.5, 0.96),
      polygon('#e4572e', 0.3, 0.78, 0.4, 0.5, 0.6, 0.5, 0.7, 0.78),
      oval('#f4f1fa', 0.5, 0.45, 0.15, 0.32),
      polygon('#e4572e', 0.5, 0.08, 0.4, 0.26, 0.6, 0.26),
      oval('#4ea8de', 0.5, 0.42, 0.075),
    ],
  },
  melancia: {
    ground: ['#ffe08a', '#f7b955'],
    shapes: [
      oval('#2e8b57', 0.5, 0.36, 0.42, 0.46),
      oval('#e9f7d0', 0.5, 0.36, 0.37, 0.4),
      oval('#f0566a', 0.5, 0.36, 0.34, 0.37),
      polygon('#fbd374', 0, 0, 1, 0, 1, 0.35, 0, 0.35),
      ...[0.32, 0.48, 0.5, 0.6, 0.68, 0.48, 0.42, 0.46, 0.59, 0.45].flatMap((x, at, all) =>
        at % 2 ? [] : [oval('#3b1c26', x, all[at + 1], 0.018, 0.03)],
      ),
    ],
  },
  sol: {
    ground: ['#7fc8f0', '#3c8fcf'],
    shapes: [
      ...Array.from({ length: 12 }, (_, at) => {
        // Twelve rays stand 30 degrees apart. As y grows downwards, the angle runs clockwise: ray
        // 0 points right and ray 3 points down.
        const turn = (at / 12) * 2 * Math.PI
        // Turns a radius and an angle beside the ray's middle, in radians, into an x, y pair
        // around the centre of the square. The pair is spread straight into the polygon's corners.
        const point = (r: number, by: number) => [
          0.5 + r * Math.cos(turn + by),
          0.5 + r * Math.sin(turn + by),
        ]
        // One corner of the base, the tip, then the other corner. For ray 0 that is about (0.784,
        // 0.442), (0.92, 0.5) and (0.784, 0.558). Each base spans 0.4 radians of the roughly 0.52
        // between rays, which leaves a gap between neighbours. The disc follows in the list and so
        // lies on top.
        return polygon('#ffb703', ...point(0.29, -0.2), ...point(0.42, 0), ...point(0.29, 0.2))
      }),
      oval('#ffd60a', 0.5, 0.5, 0.28),
      ...eyes(0.47, 0.1),
      oval('#f28482', 0.34, 0.56, 0.04, 0.025),
      oval('#f28482', 0.66, 0.56, 0.04, 0.025),
      oval('#b5651d', 0.5, 0.59, 0.06, 0.04),
      oval('#ffd60a', 0.5, 0.57, 0.07, 0.035),
    ],
  },
  arvore: {
    ground: ['#63b37a', '#3c8a57'],
    shapes: [
      polygon('#7a4b2a', 0.45, 0.55, 0.55, 0.55, 0.59, 0.88, 0.41, 0.88),
      oval('#1f6b3d', 0.36, 0.46, 0.2),
      oval('#1f6b3d', 0.64, 0.46, 0.2),
      oval('#2a8a4f', 0.5, 0.33, 0.23),
      ...[0.4, 0.35, 0.58, 0.3, 0.66, 0.48, 0.33, 0.5, 0.5, 0.46].flatMap((x, at, all) =>
        at % 2 ? [] : [oval('#ffb347', x, all[at + 1], 0.032)],
      ),
    ],
  },
  onda: {
    ground: ['#ffd39b', '#ff9f7a'],
    shapes: [
      oval('#fff3c4', 0.68, 0.32, 0.13),
      hill('#2b9eb3', 0.55, 0.06, 0.5),
      hill('#1b7f94', 0.7, 0.05, 0.4, 0.3),
      hill('#f6e7c8', 0.88, 0.03, 0.8, 0.1),
    ],
  },
  livros: {
    ground: ['#c98558', '#96573a'],
    shapes: [
      polygon('#2f6690', 0.2, 0.7, 0.8, 0.7, 0.8, 0.82, 0.2, 0.82),
      polygon('#f4e8d0', 0.24, 0.72, 0.8, 0.72, 0.8, 0.8, 0.24, 0.8),
      polygon('#d1495b', 0.26, 0.57, 0.84, 0.57, 0.84, 0.69, 0.26, 0.69),
      polygon('#f4e8d0', 0.26, 0.59, 0.8, 0.59, 0.8, 0.67, 0.26, 0.67),
      polygon('#edae49', 0.18, 0.44, 0.74, 0.44, 0.74, 0.56, 0.18, 0.56),
      polygon('#f4e8d0', 0.22, 0.46, 0.74, 0.46, 0.74, 0.54, 0.22, 0.54),
      oval('#ffffff', 0.47, 0.34, 0.12, 0.09),
      oval('#6b3e26', 0.47, 0.28, 0.1, 0.03),
    ],
  },
} satisfies Record<string, Drawing>

/** Which of them also serve as stickers. */
export const STICKERS: Portrait[] = ['gato', 'cacto', 'sol']

/**
 * Gives a ratio of 1.6, so x runs from 0 to 1.6 in a sketch. The wide polygons in praia and serra
 * reach to 1.7, just past the right edge; a ratio above that would leave ground showing beside
 * them.
 */
export const SKETCH_SIZE = { width: 480, height: 300 }

/** Pictures that people send. */
export const SKETCHES = {
  praia: {
    ground: ['#f79a5b', '#ffe1a8'],
    shapes: [
      oval('#fff0c9', 1.05, 0.42, 0.14),
      hill('#7d5a86', 0.47, 0.1, 1.5, 0.55),
      hill('#5a4470', 0.5, 0.07, 1, 0.1),
      polygon('#3b8f9c', 0, 0.5, 1.7, 0.5, 1.7, 1, 0, 1),
      ...[0.55, 0.6, 0.65].map((y, at) =>
        polygon(
          '#ffe1a8',
          0.95 + at * 0.02,
          y,
          1.17 - at * 0.03,
          y,
          1.17 - at * 0.03,
          y + 0.015,
          0.95 + at * 0.02,
          y + 0.015,
        ),
      ),
      hill('#2b7482', 0.74, 0.03, 0.9),
      hill('#f4ead2', 0.92, 0.03, 1.4, 0.2),
    ],
  },
  serra: {
    ground: ['#8fb8e0', '#ffd7b5'],
    shapes: [
      oval('#fff6da', 0.5, 0.42, 0.1),
      polygon('#8d8fb5', 0, 0.62, 0.3, 0.34, 0.62, 0.6, 0.95, 0.26, 1.35, 0.58, 1.7, 0.38, 1.7, 1, 0, 1),
      polygon('#ffffff', 0.95, 0.26, 0.88, 0.335, 0.94, 0.32, 0.98, 0.35, 1.04, 0.33),
      hill('#5f7f7a', 0.68, 0.06, 1.1, 0.3),
      hill('#3e6353', 0.8, 0.05, 0.8),
      hill('#28483b', 0.93, 0.04, 0.6, 0.4),
      ...[0.15, 0.28, 1.4, 1.55].map((x) => polygon('#1c362c', x - 0.06, 0.95, x, 0.68, x + 0.06, 0.95)),
    ],
  },
  mangas: {
    ground: ['#d9f0c2', '#a9d68a'],
    shapes: [
      oval('#f6a21e', 0.55, 0.52, 0.19, 0.15),
      oval('#f7c331', 0.85, 0.48, 0.2, 0.16),
      oval('#e8622c', 1.08, 0.54, 0.17, 0.14),
      oval('#ffe08a', 0.8, 0.42, 0.05, 0.03),
      polygon('#3f8f3b', 0.84, 0.33, 0.9, 0.2, 1.06, 0.2, 0.98, 0.3),
      polygon('#b07a4a', 0.25, 0.6, 1.35, 0.6, 1.2, 0.92, 0.4, 0.92),
      polygon('#8e5c34', 0.22, 0.58, 1.38, 0.58, 1.36, 0.66, 0.24, 0.66),
    ],
  },
  vaso: {
    ground: ['#fbe3d0', '#f1c4a6'],
    shapes: [
      polygon('#c8643c', 0.58, 0.62, 1.02, 0.62, 0.95, 0.94, 0.65, 0.94),
      polygon('#a94f2d', 0.55, 0.58, 1.05, 0.58, 1.05, 0.67, 0.55, 0.67),
      polygon('#4c9a4e', 0.785, 0.6, 0.815, 0.6, 0.815, 0.3, 0.785, 0.3),
      oval('#5fb85f', 0.7, 0.36, 0.11, 0.055),
      oval('#5fb85f', 0.9, 0.3, 0.11, 0.055),
      oval('#e5383b', 0.84, 0.46, 0.065),
      oval('#ff8080', 0.82, 0.44, 0.015),
    ],
  },
} satisfies Record<string, Drawing>

/**
 * The table is checked with satisfies and not annotated as a Record, which keeps its literal keys.
 * With an annotation this type would widen to string, and a misspelt portrait name would pass.
 */
export type Portrait = keyof typeof PORTRAITS
/**
 * Talk lines name their picture by this type, so removing or renaming a sketch that a message uses
 * breaks the type check there.
 */
export type Sketch = keyof typeof SKETCHES
