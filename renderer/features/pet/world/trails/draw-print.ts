import { hiddenPicture } from '#core/graphics/pictures.ts'
import { TRAIL_LIFETIME, type TrailPrint } from './prints.ts'

type Canvas = CanvasRenderingContext2D

/** A print's place on the canvas, and its size in pixels. */
export interface ProjectedPrint {
  x: number
  y: number
  s: number
}

const TOES = [-0.62, -0.2, 0.2, 0.62]

function oval(canvas: Canvas, x: number, y: number, rx: number, ry: number): void {
  canvas.beginPath()
  canvas.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI)
  canvas.fill()
}

function paw(canvas: Canvas, x: number, y: number, s: number): void {
  oval(canvas, x, y, 0.62 * s, 0.42 * s)
  for (const k of TOES) oval(canvas, x + k * s, y - s * (0.62 - 0.3 * Math.abs(k)), 0.17 * s, 0.13 * s)
}

function sparkle(canvas: Canvas, x: number, y: number, r: number): void {
  const w = 0.2 * r
  canvas.beginPath()
  canvas.moveTo(x, y - r)
  for (const [dx, dy] of [
    [w, -w],
    [r, 0],
    [w, w],
    [0, r],
    [-w, w],
    [-r, 0],
    [-w, -w],
  ])
    canvas.lineTo(x + dx, y + dy)
  canvas.fill()
}

/** The size at which glows are drawn. */
const GLOW_S = 24
const GLOW_REACH = 4 * GLOW_S
const glows = new Map<string, HTMLCanvasElement>()

/** Blurring is slow, and there may be hundreds of prints: each glow is drawn once, and stamped from then on. */
function stampGlow(
  canvas: Canvas,
  { x, y, s }: ProjectedPrint,
  shape: typeof paw,
  color: string,
  blur: number,
  size = 1,
): void {
  // No two kinds share a colour.
  const key = `${color} ${blur}`
  let glow = glows.get(key)
  if (!glow) {
    const painter = hiddenPicture(GLOW_REACH, GLOW_REACH)
    glow = painter.canvas
    painter.shadowColor = color
    painter.shadowBlur = blur * GLOW_S
    // The shape itself stays outside: only its glow is wanted.
    painter.shadowOffsetX = GLOW_REACH
    shape(painter, -GLOW_REACH / 2, GLOW_REACH / 2, GLOW_S * size)
    glows.set(key, glow)
  }
  const side = (GLOW_REACH / GLOW_S) * s
  canvas.drawImage(glow, x - side / 2, y - side / 2, side, side)
}

const HEATS = 8
const HUES = 24

interface Draw {
  canvas: Canvas
  /** The foot's point. */
  x: number
  y: number
  s: number
  /** From 0 to 1 over the print's life. */
  t: number
  age: number
  seed: number
}

function drawLava({ canvas, x, y, s, t, seed }: Draw): void {
  const heat = Math.max(0, 1 - 1.8 * t)
  canvas.globalAlpha = Math.min(1, 1.6 * (1 - t))
  const blur = Math.round(heat * HEATS) / HEATS
  if (blur) stampGlow(canvas, { x, y, s }, paw, '#f97316', 1.1 * blur)
  canvas.fillStyle = heat ? `rgb(${200 + 55 * heat} ${40 + 170 * heat} ${10 + 30 * heat})` : '#3f1d12'
  paw(canvas, x, y, s)
  if (heat <= 0.15) return
  canvas.globalAlpha = heat
  canvas.fillStyle = '#fde047'
  for (const n of [0, 1, 2]) {
    const angle = seed * 6.28 + 2.1 * n
    oval(canvas, x + Math.cos(angle) * 0.6 * s, y - t * s * (5 + 2 * n), 0.09 * s, 0.09 * s)
  }
}

function drawIce({ canvas, x, y, s, t, seed }: Draw): void {
  canvas.globalAlpha = Math.min(1, 1.5 * (1 - t))
  stampGlow(canvas, { x, y, s }, paw, '#7dd3fc', 0.7)
  canvas.fillStyle = '#bae6fd'
  paw(canvas, x, y, s)
  canvas.fillStyle = '#fff'
  for (const n of [0, 1, 2]) {
    const across = Math.cos(seed * 9 + 2.2 * n) * 0.9 * s
    sparkle(canvas, x + across, y - s * (0.2 + 0.3 * n) - 2 * t * s, s * (0.3 - 0.05 * n))
  }
}

function drawStardust({ canvas, x, y, s, t, age, seed }: Draw): void {
  for (const n of [0, 1, 2, 3]) {
    const angle = seed * 6.28 + 1.57 * n
    const twinkle = 0.5 + 0.5 * Math.sin(age / 90 + 2 * n)
    const hue = (Math.round(((seed * 360 + 70 * n) / 360) * HUES) % HUES) * (360 / HUES)
    const color = `hsl(${hue} 95% 72%)`
    const at = { x: x + Math.cos(angle) * s * (0.7 + t), y: y + Math.sin(angle) * 0.4 * s - 3.4 * t * s, s }
    canvas.globalAlpha = (1 - t) * (0.4 + 0.6 * twinkle)
    stampGlow(canvas, at, sparkle, color, 0.6, 0.36)
    canvas.fillStyle = color
    sparkle(canvas, at.x, at.y, 0.42 * s * (0.6 + 0.5 * twinkle))
  }
}

/** Of a coin's life, it bounces so long. */
const BOUNCE = 0.08

function drawCoin({ canvas, x, y, s, t, age, seed }: Draw): void {
  const isFalling = t < BOUNCE
  const lift = isFalling ? Math.abs(Math.sin((t / BOUNCE) * Math.PI)) * 1.6 * s : 0
  const width = 0.58 * s * Math.max(0.25, isFalling ? Math.abs(Math.cos(age / 40)) : 1)
  canvas.globalAlpha = Math.min(1, 2.2 * (1 - t))
  canvas.fillStyle = '#a16207'
  oval(canvas, x, y - lift + 0.1 * s, width, 0.34 * s)
  canvas.fillStyle = '#fde047'
  oval(canvas, x, y - lift, width, 0.34 * s)
  if (Math.sin(age / 200 + 20 * seed) <= 0.7) return
  canvas.fillStyle = '#fff7c2'
  sparkle(canvas, x + 0.3 * s, y - 0.2 * s, 0.32 * s)
}

const DRAW = { lava: drawLava, gelo: drawIce, brilho: drawStardust, ouro: drawCoin }

export function drawTrailPrint(canvas: Canvas, print: TrailPrint, at: ProjectedPrint, age: number): void {
  const { kind, side, seed } = print
  const t = age / TRAIL_LIFETIME[kind]
  DRAW[kind]({ canvas, x: at.x + side * 0.7 * at.s, y: at.y, s: at.s, t, age, seed })
  canvas.globalAlpha = 1
}
