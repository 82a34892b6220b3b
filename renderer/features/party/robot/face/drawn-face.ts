import { hiddenPicture } from '#core/graphics/pictures.ts'
import {
  faceCellColor,
  ROBOT_FACE_COLORS,
  ROBOT_FACE_COLUMNS,
  ROBOT_FACE_ROWS,
} from '#shared/party/robots.ts'
import { FACE_HEIGHT, FACE_WIDTH, type Pen } from './strokes.ts'

export const FACE_CODE_LENGTH = ROBOT_FACE_COLUMNS * ROBOT_FACE_ROWS

const CELL_WIDTH = FACE_WIDTH / ROBOT_FACE_COLUMNS
const CELL_HEIGHT = FACE_HEIGHT / ROBOT_FACE_ROWS
const KEPT_PICTURES = 16

export const createFace = (): Pen => hiddenPicture(FACE_WIDTH, FACE_HEIGHT)

// Blurring every cell takes longer than a frame, and each blink and each new robot would do it again.
const pictures = new Map<string, HTMLCanvasElement>()

function paintCells(code: string): HTMLCanvasElement {
  const pen = createFace()
  pen.shadowBlur = 7
  for (let cell = 0; cell < code.length; cell++) {
    const color = faceCellColor(code[cell])
    if (color < 0) continue
    const column = cell % ROBOT_FACE_COLUMNS
    const row = Math.floor(cell / ROBOT_FACE_COLUMNS)
    pen.fillStyle = pen.shadowColor = ROBOT_FACE_COLORS[color]
    pen.beginPath()
    pen.roundRect(column * CELL_WIDTH + 0.5, row * CELL_HEIGHT + 0.5, CELL_WIDTH - 1, CELL_HEIGHT - 1, 1.6)
    pen.fill()
  }
  return pen.canvas
}

export function drawGrid(pen: Pen, code: string, opacity: number): void {
  const picture = pictures.get(code) ?? paintCells(code)
  pictures.delete(code)
  pictures.set(code, picture)
  if (pictures.size > KEPT_PICTURES) pictures.delete(pictures.keys().next().value!)
  pen.globalAlpha = opacity
  pen.drawImage(picture, 0, 0)
  pen.globalAlpha = 1
}
