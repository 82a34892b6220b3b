import type { Vector3Like } from 'three'
import type { Point } from '#shared/world/geometry.ts'
import type { LakeRod } from '../lake-controller.ts'
import { rodColour } from '../rod-colours.ts'
import { fromWorldX, fromWorldZ } from '../terrain/index.ts'
import { MAP_PICTURE } from './map-picture.ts'
import { paintThings } from './paint-things.ts'
import { type FlatView, toPicture, viewScale } from './view.ts'

/** Beyond the picture's edges. */
const BEYOND = '#6b7a6b'

export function drawMap(context: CanvasRenderingContext2D, picture: HTMLCanvasElement, view: FlatView): void {
  const { centre, width, height } = view
  const scale = viewScale(view)
  const [x0, y0] = [centre.x - width / scale / 2, centre.y - height / scale / 2]
  context.fillStyle = BEYOND
  context.fillRect(0, 0, width, height)
  context.imageSmoothingEnabled = true
  context.drawImage(
    picture,
    (x0 - MAP_PICTURE.x) * MAP_PICTURE.scale,
    (y0 - MAP_PICTURE.y) * MAP_PICTURE.scale,
    (width / scale) * MAP_PICTURE.scale,
    (height / scale) * MAP_PICTURE.scale,
    0,
    0,
    width,
    height,
  )
  context.save()
  context.scale(scale, scale)
  context.translate(-x0, -y0)
  paintThings(context, picture, { x0, y0, x1: x0 + width / scale, y1: y0 + height / scale })
  context.restore()
}

export const worldToPicture = (view: FlatView, { x, y: lift, z }: Vector3Like): Point =>
  toPicture(view, { x: fromWorldX(x), y: fromWorldZ(z) }, lift)

/** How high the hand holds it, in world units. */
const GRIP = 0.8

export function drawRods(
  context: CanvasRenderingContext2D,
  view: FlatView,
  rods: readonly LakeRod[],
  rodTip: (at: Point, dir: Point) => Vector3Like,
): void {
  context.lineWidth = 2.2
  for (const { at, dir, rod } of rods) {
    const hand = toPicture(view, at, GRIP)
    const tip = worldToPicture(view, rodTip(at, dir))
    context.strokeStyle = rodColour(rod)
    context.beginPath()
    context.moveTo(hand.x, hand.y)
    context.lineTo(tip.x, tip.y)
    context.stroke()
  }
}

export interface FlatWeather {
  night: number
  rain: number
}

const STREAKS = 120

export function drawWeather(
  context: CanvasRenderingContext2D,
  { width, height }: FlatView,
  { night, rain }: FlatWeather,
): void {
  if (night > 0.01) {
    context.fillStyle = `rgb(12 20 48 / ${0.55 * night})`
    context.fillRect(0, 0, width, height)
  }
  if (rain <= 0.05) return
  context.strokeStyle = 'rgb(210 225 245 / 0.5)'
  context.lineWidth = 1
  context.beginPath()
  for (let streak = 0; streak < STREAKS * rain; streak++) {
    const [x, y] = [Math.random() * width, Math.random() * height]
    context.moveTo(x, y)
    context.lineTo(x - 3, y + 12)
  }
  context.stroke()
}
