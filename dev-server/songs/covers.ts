import type { App } from '../core/app.ts'
import { entry } from '../core/data.ts'
import { paint, type Drawing, type Shape } from '../seed/painter.ts'
import type { Song } from './songs.ts'

const SIDE = 256

const disc = (color: string, x: number, y: number, rx: number, ry = rx): Shape => ({
  kind: 'oval',
  color,
  x,
  y,
  rx,
  ry,
})
const shape = (color: string, ...points: number[]): Shape => ({ kind: 'polygon', color, points })
const box = (color: string, left: number, top: number, right: number, bottom: number) =>
  shape(color, left, top, right, top, right, bottom, left, bottom)
const swell = (color: string, y: number, length: number, shift = 0): Shape => ({
  kind: 'hill',
  color,
  y,
  height: 0.03,
  length,
  shift,
})

const COVERS: Record<string, Drawing> = {
  varandaA: {
    ground: ['#3b1d63', '#e8705a'],
    shapes: [
      ...[0.1, 0.3, 0.5, 0.7, 0.9].map((x) => disc('#ffd98a', x, 0.34 - (x - 0.5) ** 2, 0.05)),
      box('#2a1433', 0, 0.62, 1, 0.68),
      ...[0.1, 0.3, 0.5, 0.7, 0.9].map((x) => box('#2a1433', x - 0.025, 0.66, x + 0.025, 1)),
      box('#2a1433', 0, 0.9, 1, 1),
    ],
  },
  acaiComG: {
    ground: ['#ffd166', '#f79d3c'],
    shapes: [
      disc('#5b217f', 0.5, 0.44, 0.27, 0.22),
      disc('#fff3c4', 0.4, 0.33, 0.06),
      disc('#fff3c4', 0.56, 0.29, 0.06),
      disc('#d9394f', 0.66, 0.38, 0.045),
      shape('#fffaf2', 0.2, 0.46, 0.8, 0.46, 0.69, 0.85, 0.31, 0.85),
      shape('#9a59c6', 0.235, 0.58, 0.765, 0.58, 0.73, 0.7, 0.27, 0.7),
    ],
  },
  mareBoaa: {
    ground: ['#8fdcf0', '#ffe9b8'],
    shapes: [
      disc('#ffb13d', 0.5, 0.45, 0.2),
      swell('#2ab3c0', 0.55, 0.4),
      swell('#15869e', 0.69, 0.5, 0.4),
      swell('#0d5c7d', 0.84, 0.45, 0.7),
    ],
  },
  soMaisUm: {
    ground: ['#1d1a5a', '#c2338f'],
    shapes: [
      disc('#f4efe7', 0.3, 0.53, 0.19),
      disc('#f4efe7', 0.7, 0.53, 0.19),
      box('#f4efe7', 0.3, 0.34, 0.7, 0.63),
      box('#35264a', 0.2, 0.49, 0.4, 0.55),
      box('#35264a', 0.27, 0.42, 0.33, 0.62),
      disc('#f0506e', 0.75, 0.47, 0.045),
      disc('#2fbf9b', 0.65, 0.56, 0.045),
    ],
  },
  cafeNaJa: {
    ground: ['#bfe3c0', '#5fa785'],
    shapes: [
      box('#fff4c9', 0.2, 0.1, 0.48, 0.52),
      box('#fff4c9', 0.52, 0.1, 0.8, 0.52),
      box('#8a4f2d', 0, 0.8, 1, 1),
      disc('#d9534a', 0.69, 0.64, 0.09),
      disc('#7dba98', 0.69, 0.64, 0.045),
      shape('#d9534a', 0.3, 0.5, 0.68, 0.5, 0.62, 0.82, 0.36, 0.82),
      disc('#47261a', 0.49, 0.5, 0.19, 0.04),
    ],
  },
  boaNoite: {
    ground: ['#16204d', '#16204d'],
    shapes: [
      disc('#ffe9a8', 0.48, 0.42, 0.22),
      disc('#16204d', 0.59, 0.35, 0.19),
      disc('#ffffff', 0.2, 0.2, 0.014),
      disc('#ffffff', 0.7, 0.3, 0.02),
      disc('#ffffff', 0.83, 0.55, 0.014),
      swell('#39408c', 0.76, 0.9),
      swell('#5c55ad', 0.88, 0.7, 0.5),
    ],
  },
}

/** The address of the song's cover, which is painted when it is first wanted. */
export function coverUrl(app: App, { score: { key } }: Song): string {
  entry(app.data.pictures, key, () => paint(SIDE, SIDE, COVERS[key]))
  return `${app.url}/pictures/${key}`
}
