import type { CanvasTexture, Texture } from 'three'
import { canvasTexture, type Stops, withStops } from '#core/graphics/textures.ts'
import { markKept } from './dispose.ts'

/** A sky: offset 0 is the top. */
export const gradientTexture = (stops: Stops, height = 256): CanvasTexture =>
  canvasTexture(4, height, (pen) => {
    pen.fillStyle = withStops(pen.createLinearGradient(0, 0, 0, height), stops)
    pen.fillRect(0, 0, 4, height)
  })

/** Gives the function that paints the texture at its first call, and keeps it for as long as the page lives. */
export function keptTexture<T extends Texture>(make: () => T): () => T {
  let texture: T | undefined
  return () => (texture ??= markKept(make()))
}

/** Begins and closes the path of a star whose first point is up; the caller fills or strokes it. */
export function starPath(
  pen: CanvasRenderingContext2D,
  x: number,
  y: number,
  outer: number,
  inner: number,
  points: number,
): void {
  pen.beginPath()
  for (let corner = 0; corner <= 2 * points; corner++) {
    const angle = (corner / points - 0.5) * Math.PI
    const radius = corner % 2 ? inner : outer
    pen.lineTo(x + Math.cos(angle) * radius, y + Math.sin(angle) * radius)
  }
  pen.closePath()
}

export const glowTexture = keptTexture(() =>
  canvasTexture(128, 128, (pen) => {
    pen.fillStyle = withStops(pen.createRadialGradient(64, 64, 0, 64, 64, 64), [
      [0, 'rgba(255,255,255,1)'],
      [0.25, 'rgba(255,255,255,.6)'],
      [1, 'rgba(255,255,255,0)'],
    ])
    pen.fillRect(0, 0, 128, 128)
  }),
)

const PUFFS = [
  [70, 80, 44],
  [120, 62, 56],
  [175, 78, 46],
  [100, 92, 40],
  [150, 94, 42],
  [205, 92, 30],
  [45, 96, 28],
]

export const cloudTexture = keptTexture(() =>
  canvasTexture(256, 128, (pen) => {
    for (const [x, y, radius] of PUFFS) {
      pen.fillStyle = withStops(pen.createRadialGradient(x, y - 0.3 * radius, 0.2 * radius, x, y, radius), [
        [0, 'rgba(255,255,255,1)'],
        [0.7, 'rgba(250,246,255,.95)'],
        [1, 'rgba(240,235,255,0)'],
      ])
      pen.beginPath()
      pen.arc(x, y, radius, 0, 2 * Math.PI)
      pen.fill()
    }
  }),
)
