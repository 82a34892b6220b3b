/**
 * The island's pictures. They draw from the generator that afterwards places the pillar's dents: a painter that is
 * skipped, cached or draws once more gives this screen another pillar than the others'.
 */
import { canvasTexture, type Paint, withStops } from '#core/graphics/textures.ts'
import type { Random } from '#shared/party/levels/random.ts'
import { pickOne } from '#shared/random.ts'
import { around, QUARTER, TURN } from '../../../core/models.ts'
import { fillAll, fillDot, stroke, trace } from '../models/textures.ts'

type Pen = CanvasRenderingContext2D

const tiled = (size: number, paint: Paint) => canvasTexture(size, size, paint, [1, 1])

/** So many marks, whose fill takes the colours in turn. */
function inTurn(pen: Pen, count: number, colors: string[], mark: (color: string) => void): void {
  for (let at = 0; at < count; at++) mark((pen.fillStyle = colors[at % colors.length]))
}

export function fillOval(pen: Pen, x: number, y: number, wide: number, tall: number, turn: number): void {
  pen.beginPath()
  pen.ellipse(x, y, wide, tall, turn, 0, TURN)
  pen.fill()
}

/** What is painted through this shows again at the opposite edge, so that the texture has no seam. */
export function forEachTiledCopy(
  size: number,
  x: number,
  y: number,
  margin: number,
  paint: (x: number, y: number) => void,
): void {
  for (const copyX of [x - size, x, x + size])
    for (const copyY of [y - size, y, y + size])
      if (Math.min(copyX, copyY) >= -margin && Math.max(copyX, copyY) <= size + margin) paint(copyX, copyY)
}

const CRACK_STEP = 6

export function drawCrack(
  pen: Pen,
  draw: Random,
  [x, y]: number[],
  angle: number,
  length: number,
  width: number,
  depth = 0,
): void {
  const points = [[x, y]]
  for (let left = Math.ceil(length / CRACK_STEP); left > 0; left--) {
    angle += (draw() - 0.5) * 0.9
    x += CRACK_STEP * Math.cos(angle)
    y += CRACK_STEP * Math.sin(angle)
    points.push([x, y])
    if (depth >= 2 || draw() >= 0.07) continue
    const turn = (draw() < 0.5 ? 1 : -1) * (0.5 + 0.6 * draw())
    drawCrack(pen, draw, [x, y], angle + turn, 0.45 * length, 0.6 * width, depth + 1)
  }
  function strokeTapered(color: string, widest: number, offset: number): void {
    const shifted = points.map((point) => point.map((value) => value + offset))
    for (let at = 1; at < points.length; at++) {
      trace(pen, shifted.slice(at - 1, at + 1))
      stroke(pen, color, Math.max(0.5, widest * (1 - at / points.length)))
    }
  }
  pen.lineCap = 'round'
  strokeTapered('rgba(255,214,160,0.35)', 0.8 * width, 1.2)
  strokeTapered('rgba(38,18,8,0.92)', width, 0)
}

const BLADES = ['#23801a', '#3cb52b', '#55cc38', '#7ee154', '#2c9a20', '#9be863']

export const turfTexture = (draw: Random) =>
  tiled(512, (pen) => {
    fillAll(pen, '#35a826')
    pen.globalAlpha = 0.55
    inTurn(pen, 70, ['#2a9420', '#46be30', '#5ccf3c', '#2f9c22', '#6fd447'], (color) => {
      const [centreX, centreY, radius] = [512 * draw(), 512 * draw(), 20 + 60 * draw()]
      forEachTiledCopy(512, centreX, centreY, radius, (x, y) => {
        pen.fillStyle = withStops(pen.createRadialGradient(x, y, 0, x, y, radius), [
          [0, color],
          [1, `${color}00`],
        ])
        fillDot(pen, x, y, radius)
      })
    })
    pen.globalAlpha = 1
    for (let blade = 0; blade < 7000; blade++) {
      const [baseX, baseY] = [512 * draw(), 512 * draw()]
      const [angle, length, color] = [-QUARTER + (draw() - 0.5) * 0.9, 3 + 6 * draw(), pickOne(draw, BLADES)]
      forEachTiledCopy(512, baseX, baseY, 8, (x, y) => {
        trace(pen, [
          [x, y],
          [x + length * Math.cos(angle), y + length * Math.sin(angle)],
        ])
        stroke(pen, color, 1.4)
      })
    }
    inTurn(pen, 90, ['#7a5428', '#8c6632', '#6d4a22'], () =>
      forEachTiledCopy(512, 512 * draw(), 512 * draw(), 4, (x, y) => pen.fillRect(x, y, 2 + 2 * draw(), 2)),
    )
  })

const BANDS = ['#b06a35', '#a05c2c', '#bb7438', '#985629', '#a96433', '#c27b3e']

function paintBands(pen: Pen, draw: Random): void {
  const across = Array.from({ length: 33 }, (_, at) => 16 * at)
  for (let top = 0; top < 512;) {
    const height = 10 + 34 * draw()
    pen.fillStyle = pickOne(draw, BANDS)
    const [phase, swing] = [6 * draw(), 4 + 9 * draw()]
    const edge = (y: number, shift: number, waves: number) =>
      across.map((x) => [x, y + swing * Math.sin(phase + shift + (waves * TURN * x) / 512)])
    trace(pen, [...edge(top, 0, 2), ...edge(top + height, 1, 3).reverse()])
    pen.fill()
    top += height
  }
  pen.fillStyle = '#bb7438'
  pen.fillRect(0, 508, 512, 4)
}

export const strataTexture = (draw: Random) =>
  tiled(512, (pen) => {
    fillAll(pen, '#a7622f')
    paintBands(pen, draw)
    inTurn(pen, 9000, ['rgba(255,230,190,0.12)', 'rgba(0,0,0,0.16)'], () =>
      pen.fillRect(512 * draw(), 512 * draw(), 1 + 3 * draw(), 1 + 2 * draw()),
    )
    for (let crack = 0; crack < 16; crack++) {
      const start = [512 * draw(), 512 * draw()]
      if (start.every((at) => at >= 60 && at <= 452))
        drawCrack(pen, draw, start, TURN * draw(), 50 + 110 * draw(), 2.4)
    }
    inTurn(pen, 55, ['#9fd33a', '#d9c63b', '#7cc232'], () => {
      const [lichenX, lichenY] = [512 * draw(), 512 * draw()]
      for (let dot = 0; dot < 9; dot++)
        forEachTiledCopy(512, lichenX, lichenY, 12, (x, y) =>
          fillDot(pen, x + (draw() - 0.5) * 14, y + (draw() - 0.5) * 10, 1 + 2.2 * draw()),
        )
    })
  })

export const blueStoneTexture = (draw: Random) =>
  tiled(256, (pen) => {
    fillAll(pen, '#2d5fb5')
    pen.globalAlpha = 0.6
    inTurn(pen, 90, ['#244f9e', '#4a80d4', '#3a6fc6', '#1c428a', '#5a8fdc', '#2a5aa8'], () => {
      const [centreX, centreY, radius] = [256 * draw(), 256 * draw(), 8 + 26 * draw()]
      forEachTiledCopy(256, centreX, centreY, radius, (x, y) =>
        fillOval(pen, x, y, radius, 0.7 * radius, 3 * draw()),
      )
    })
    pen.globalAlpha = 1
    inTurn(pen, 3000, ['rgba(200,225,255,0.22)', 'rgba(8,16,45,0.3)', 'rgba(8,16,45,0.3)'], () =>
      pen.fillRect(256 * draw(), 256 * draw(), 1.5, 1.5),
    )
    for (let crack = 0; crack < 6; crack++)
      drawCrack(pen, draw, [40 + 176 * draw(), 40 + 176 * draw()], 6 * draw(), 40 + 50 * draw(), 1.8)
  })

export const plankTexture = (draw: Random) =>
  tiled(256, (pen) => {
    const down = Array.from({ length: 33 }, (_, at) => 8 * at)
    for (const [plank, color] of ['#c9631d', '#b25218', '#db7a2c', '#bf5a1a'].entries()) {
      const left = 64 * plank
      pen.fillStyle = color
      pen.fillRect(left, 0, 64, 256)
      for (let grain = 0; grain < 14; grain++) {
        const x = left + 4 + 56 * draw()
        trace(
          pen,
          down.map((y) => [x + 2.5 * Math.sin(0.05 * y + grain), y]),
        )
        stroke(pen, 'rgba(80,30,5,0.35)', 1)
      }
      pen.fillStyle = 'rgba(40,14,2,0.85)'
      pen.fillRect(left, 0, 3, 256)
      pen.fillStyle = '#7d8590'
      for (const y of [18, 234]) fillDot(pen, left + 32, y, 3.5)
    }
  })

/** With a fringe of grass along its top. */
export const soilTexture = (draw: Random) =>
  tiled(256, (pen) => {
    fillAll(pen, '#7f4b22')
    inTurn(pen, 2600, ['#6a3c18', '#94592b', '#a86a36', '#5a3214'], () =>
      pen.fillRect(256 * draw(), 256 * draw(), 2 + 3 * draw(), 2 + 2 * draw()),
    )
    inTurn(pen, 40, ['#9a948c', '#b8aa96', '#7d7468'], () =>
      fillOval(pen, 256 * draw(), 256 * draw(), 2 + 4 * draw(), 1.5 + 2.5 * draw(), 3 * draw()),
    )
    for (let x = 0; x < 256; x += 2) {
      pen.fillStyle = ['#2f9c22', '#45b92f', '#5ccf3c'][x % 3]
      pen.fillRect(x, 0, 2, 6 + 14 * draw())
    }
  })

export const cobbleTexture = (draw: Random) =>
  canvasTexture(512, 512, (pen) => {
    fillAll(pen, '#3b2210')
    inTurn(pen, 260, ['#4f9a2a', '#3d7f1f', '#62b334'], () => pen.fillRect(512 * draw(), 512 * draw(), 2, 2))
    inTurn(pen, 620, ['#c97a35', '#b0652a', '#d98f45', '#9c5424', '#e0a050', '#a85e2c'], () => {
      const [x, y, size] = [512 * draw(), 512 * draw(), 7 + 9 * draw()]
      const corners = around(7).map((angle) => {
        const distance = size * (0.75 + 0.3 * draw())
        return [x + distance * Math.cos(angle), y + distance * Math.sin(angle)]
      })
      trace(pen, corners)
      pen.fill()
      pen.fillStyle = 'rgba(255,230,190,0.16)'
      fillDot(pen, x - 0.25 * size, y - 0.25 * size, 0.4 * size)
      pen.fillStyle = 'rgba(40,18,6,0.25)'
      fillDot(pen, x + 0.3 * size, y + 0.35 * size, 0.35 * size)
    })
  })
