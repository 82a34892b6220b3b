/** The items' pictures: each is painted once and outlives the scenes. */
import { canvasTexture, type Paint, withStops } from '#core/graphics/textures.ts'
import { keptTexture, starPath } from '../../../core/textures.ts'
import { around, TURN } from '../../../core/models.ts'

type Pen = CanvasRenderingContext2D

const cached = (width: number, height: number, draw: Paint, repeat?: [number, number]) =>
  keptTexture(() => canvasTexture(width, height, draw, repeat))

/**
 * Covers the whole canvas only while the pen has no transform, so the ground is painted before
 * anything moves or turns the pen.
 */
export function fillAll(pen: Pen, fill: Pen['fillStyle']): void {
  pen.fillStyle = fill
  pen.fillRect(0, 0, pen.canvas.width, pen.canvas.height)
}

/**
 * Uses whatever fill colour the pen holds, so the caller sets `fillStyle` first.
 */
export function fillDot(pen: Pen, x: number, y: number, radius: number): void {
  pen.beginPath()
  pen.arc(x, y, radius, 0, TURN)
  pen.fill()
}

/** Begins a path through the points. */
export function trace(pen: Pen, points: number[][]): void {
  pen.beginPath()
  // On an empty path the first `lineTo` only sets the starting point, so it needs no case of its
  // own. The path stays open until the caller closes it.
  for (const [x, y] of points) pen.lineTo(x, y)
}

export function stroke(pen: Pen, color: string, width: number): void {
  pen.strokeStyle = color
  pen.lineWidth = width
  pen.stroke()
}

function strokeCircle(pen: Pen, centre: number, radius: number, color: string, width: number): void {
  pen.beginPath()
  pen.arc(centre, centre, radius, 0, TURN)
  stroke(pen, color, width)
}

/**
 * Leans the stripe by shearing the pen: its lower edge ends `slant` further right than its upper
 * edge. Saving and restoring keeps the shear from piling up over repeated calls.
 */
function fillStripe(pen: Pen, x: number, y: number, width: number, height: number, slant: number): void {
  pen.save()
  pen.transform(1, 0, slant / height, 1, x, y)
  pen.fillRect(0, 0, width, height)
  pen.restore()
}

interface Lettering {
  size: number
  fill: string
  outline: [color: string, width: number]
}

function heavyText(pen: Pen, text: string, x: number, y: number, { size, fill, outline }: Lettering): void {
  pen.font = `900 ${size}px "Segoe UI Black", "Arial Black", system-ui, sans-serif`
  pen.textAlign = 'center'
  pen.textBaseline = 'middle'
  pen.lineJoin = 'round'
  ;[pen.strokeStyle, pen.lineWidth] = outline
  // The outline goes first because a stroke straddles the letter's edge. The fill then covers its
  // inner half, so a width of 14 shows as 7 around the glyph.
  pen.strokeText(text, x, y)
  pen.fillStyle = fill
  pen.fillText(text, x, y)
}

export const towerPowTexture = cached(256, 256, (pen) => {
  starPath(pen, 128, 128, 124, 84, 14)
  pen.fillStyle = '#2f6bff'
  pen.fill()
  starPath(pen, 128, 128, 108, 72, 14)
  pen.fillStyle = '#ff2d3d'
  pen.fill()
  // Filling does not clear the path, so this outlines the inner star that was just filled.
  stroke(pen, '#ffe14d', 6)
  // Moving the origin first makes the word turn about its own middle. The transform is not undone,
  // so anything drawn after it would be tilted too.
  pen.translate(128, 132)
  pen.rotate(-0.22)
  heavyText(pen, 'POW', 0, 0, { size: 78, fill: '#fff6c2', outline: ['#7a0a14', 14] })
})

export const towerSpiralTexture = cached(256, 256, (pen) => {
  fillAll(
    pen,
    withStops(pen.createRadialGradient(128, 128, 4, 128, 128, 128), [
      [0, '#ffffff'],
      [1, '#ffe6ff'],
    ]),
  )
  pen.lineCap = 'round'
  for (const [arm, color] of ['#a21caf', '#7c3aed', '#ec4899'].entries()) {
    pen.beginPath()
    for (let wound = 0; wound <= 5 * Math.PI; wound += 0.05) {
      // Two and a half turns take the radius from 6 to about 125, just within the half-width of
      // 128. An arm moves out 47.8 per turn, so the three arms lie about 15.9 apart and strokes 16
      // wide just about meet.
      const [radius, angle] = [6 + 7.6 * wound, wound + (arm / 3) * TURN]
      pen.lineTo(128 + radius * Math.cos(angle), 128 + radius * Math.sin(angle))
    }
    stroke(pen, color, 16)
  }
})

export const towerHexTexture = cached(256, 256, (pen) => {
  fillAll(
    pen,
    withStops(pen.createRadialGradient(128, 128, 10, 128, 128, 128), [
      [0, '#9ffcff'],
      [0.7, '#28b8e8'],
      [1, '#0b5f9a'],
    ]),
  )
  // The grid starts one cell outside the canvas and runs past its far side, so that cut cells fill
  // the edges.
  for (let row = -1; row <= 13; row++)
    for (let column = -1; column <= 9; column++) {
      // Odd columns sit half a row lower, which makes the honeycomb. Cells of radius 22 would
      // touch; at 20.24 neighbouring edges are about 3.05 apart, so strokes 3 wide lie side by
      // side without doubling their translucent white.
      const [x, y] = [33 * column, 38.104 * row + (column % 2 ? 19.052 : 0)]
      trace(
        pen,
        around(6).map((angle) => [x + 20.24 * Math.cos(angle), y + 20.24 * Math.sin(angle)]),
      )
      pen.closePath()
      stroke(pen, 'rgba(255,255,255,0.75)', 3)
    }
})

export const towerSmokeLabelTexture = cached(256, 128, (pen) => {
  fillAll(pen, '#5b4a8a')
  for (const y of [0, 104]) {
    pen.fillStyle = '#ffd23f'
    pen.fillRect(0, y, 256, 24)
    pen.fillStyle = '#1b1530'
    for (let x = -24; x < 256; x += 24) fillStripe(pen, x, y, 12, 24, 12)
  }
  pen.fillStyle = '#f2eefc'
  fillDot(pen, 100, 70, 18)
  fillDot(pen, 124, 60, 24)
  fillDot(pen, 150, 70, 18)
  fillDot(pen, 126, 76, 18)
})

export const towerTrampolineTexture = cached(256, 256, (pen) => {
  fillAll(pen, '#16181f')
  pen.fillStyle = 'rgba(255,255,255,0.08)'
  for (let at = 0; at < 256; at += 8) {
    pen.fillRect(at, 0, 2, 256)
    pen.fillRect(0, at, 256, 2)
  }
  strokeCircle(pen, 128, 54, '#2fd27a', 10)
  pen.fillStyle = '#2fd27a'
  fillDot(pen, 128, 128, 16)
})

export const candyStripeTexture = cached(
  64,
  64,
  (pen) => {
    fillAll(pen, '#ffffff')
    pen.fillStyle = '#ef3d6a'
    // The stripes lean by the full 64, so the one starting at -66 reaches the bottom edge at -2 to
    // 9. Starting further right would leave the lower left corner white.
    for (let x = -66; x < 64; x += 22) fillStripe(pen, x, 0, 11, 64, 64)
  },
  [1, 3],
)

export const questionMarkTexture = cached(128, 128, (pen) =>
  heavyText(pen, '?', 64, 70, { size: 104, fill: '#ffe14d', outline: ['#3b0764', 14] }),
)

export const towerBoxTexture = cached(256, 256, (pen) => {
  fillAll(
    pen,
    withStops(pen.createLinearGradient(0, 0, 256, 256), [
      [0, '#ff5fa2'],
      [0.5, '#ffb43d'],
      [1, '#40d0ff'],
    ]),
  )
  pen.beginPath()
  pen.rect(14, 14, 228, 228)
  // The stroke is centred on the rectangle's edge, so the border covers 7 to 21 from each side.
  stroke(pen, 'rgba(255,255,255,0.8)', 14)
  pen.fillStyle = 'rgba(255,255,255,0.9)'
  for (const x of [30, 226]) for (const y of [30, 226]) fillDot(pen, x, y, 9)
  pen.fillStyle = 'rgba(255,255,255,0.18)'
  pen.fillRect(14, 14, 228, 70)
  heavyText(pen, '?', 128, 140, { size: 170, fill: '#ffffff', outline: ['#3b0764', 22] })
})

export const portalRingTexture = cached(128, 128, (pen) => {
  strokeCircle(pen, 64, 56, '#ffffff', 6)
  // The dash pattern stays set on the pen, so the solid outer ring has to be drawn before it.
  pen.setLineDash([10, 8])
  strokeCircle(pen, 64, 44, '#ffffff', 4)
})
