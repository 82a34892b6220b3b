/*
 * Paints the disc's top view into a square canvas and hands it on as a three.js texture. Radii are
 * in wheel units and turned into pixels by px where they are used, while the font and the line
 * width are pixels from the start.
 */
import type { CanvasTexture } from 'three'
import { canvasTexture } from '#core/graphics/textures.ts'
import { POCKET_ANGLE, pocketColor, WHEEL_ORDER } from '#shared/casino/roulette-wheel.ts'

const SIZE = 2048
/** Of the disc that it covers. */
const RADIUS = 0.625
const COLORS = { red: '#c8101c', black: '#141418', green: '#0a8a42' }
const GOLD = '#d9a441'

/** The wheel's disc from above: its pockets with their numbers. */
export const pocketNumbersTexture = (anisotropy: number): CanvasTexture =>
  Object.assign(canvasTexture(SIZE, SIZE, paint), { anisotropy })

function paint(context: CanvasRenderingContext2D): void {
  // 1024 / 0.625 is 1638.4 pixels a unit, so the gold ring at 0.62 still ends inside the canvas.
  const px = SIZE / 2 / RADIUS
  context.translate(SIZE / 2, SIZE / 2)
  context.fillStyle = '#4a2410'
  context.fillRect(-SIZE / 2, -SIZE / 2, SIZE, SIZE)

  const fillRing = (from: number, to: number, inner: number, outer: number, color: string) => {
    context.fillStyle = color
    context.beginPath()
    context.arc(0, 0, outer * px, from, to)
    context.arc(0, 0, inner * px, to, from, true)
    context.fill()
  }
  context.font = '800 66px Gabarito, sans-serif'
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  WHEEL_ORDER.forEach((number, k) => {
    // On the canvas angles run clockwise.
    const angle = -k * POCKET_ANGLE
    const [from, to] = [angle - POCKET_ANGLE / 2, angle + POCKET_ANGLE / 2]
    fillRing(from, to, 0.5, 0.62, COLORS[pocketColor(number)])
    // A translucent layer darkens the inner part of each pocket, whatever its colour.
    fillRing(from, to, 0.5, 0.56, 'rgb(0 0 0 / 0.28)')
    context.save()
    context.rotate(angle)
    context.translate(0.593 * px, 0)
    // After the quarter turn the digits stand with their tops to the rim.
    context.rotate(Math.PI / 2)
    context.fillStyle = '#fff3da'
    context.fillText(String(number), 0, 0)
    context.restore()
  })
  context.strokeStyle = GOLD
  context.lineWidth = 8
  for (const radius of [0.5, 0.62]) {
    context.beginPath()
    context.arc(0, 0, radius * px, 0, 2 * Math.PI)
    context.stroke()
  }
}
