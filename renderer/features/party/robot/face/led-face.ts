import { drawEyes } from './eyes.ts'
import { arch, EYE_XS, EYE_Y, FACE_WIDTH, line, MIDDLE_X, oval, type Pen } from './strokes.ts'

export type Expression = 'idle' | 'focus' | 'happy' | 'tense' | 'scared' | 'hot' | 'dead'

export interface LedFace {
  expr: Expression
  /** A place in `ROBOT_EYES`. */
  eyes: number
  color: string
  blinking?: boolean
  /** Where tense eyes look: -1, 0 or 1. */
  peek?: number
}

const OWN_COLORS: Partial<Record<Expression, string>> = { hot: '#ff6a3d', dead: '#8a8f9c' }

function sweatDrop(pen: Pen, x: number, y: number): void {
  pen.fillStyle = pen.shadowColor = '#7cd9ff'
  pen.beginPath()
  pen.moveTo(x, y)
  pen.quadraticCurveTo(x + 14, y + 26, x, y + 32)
  pen.quadraticCurveTo(x - 14, y + 26, x, y)
  pen.fill()
}

/** Teeth that point down and up in turn; the odd ones point up. */
function zigzagMouth(
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  first: number,
  last: number,
): void {
  const points = [x, y]
  for (let tooth = first; tooth <= last; tooth++)
    points.push(x + width * tooth, y + (tooth % 2 ? -height : height))
  line(pen, 7, ...points)
}

function gape(pen: Pen, eyeRadius: number, mouthHeight: number): void {
  for (const x of EYE_XS) oval(pen, x, EYE_Y, eyeRadius)
  pen.lineWidth = 7
  pen.beginPath()
  pen.ellipse(MIDDLE_X, 124, 14, mouthHeight, 0, 0, Math.PI * 2)
  pen.stroke()
}

const EXPRESSIONS: Record<Expression, (pen: Pen, face: LedFace) => void> = {
  idle: (pen, { eyes, blinking = false }) => drawEyes(pen, eyes, blinking),
  focus(pen, face) {
    EXPRESSIONS.idle(pen, face)
    line(pen, 8, 56, 36, 102, 48)
    line(pen, 8, 200, 36, 154, 48)
  },
  happy(pen) {
    for (const x of EYE_XS) arch(pen, 11, x, 86, 22, 1.1, 1.9)
    arch(pen, 8, MIDDLE_X, 112, 22, 0.15, 0.85)
  },
  tense(pen, { peek = 0 }) {
    for (const x of EYE_XS) oval(pen, x + 7 * peek, 80, 17, 12)
    pen.clearRect(0, 0, FACE_WIDTH, 72)
    zigzagMouth(pen, 98, 126, 7.5, 6, 1, 8)
    sweatDrop(pen, 30, 26)
  },
  scared: (pen) => gape(pen, 11, 9),
  hot(pen) {
    gape(pen, 13, 14)
    sweatDrop(pen, 222, 30)
  },
  dead(pen) {
    for (const x of EYE_XS) {
      line(pen, 11, x - 18, 58, x + 18, 94)
      line(pen, 11, x + 18, 58, x - 18, 94)
    }
    zigzagMouth(pen, 104, 128, 8, 7, 0, 6)
  },
}

export function drawLedFace(pen: Pen, face: LedFace): void {
  pen.save()
  pen.fillStyle = pen.strokeStyle = pen.shadowColor = OWN_COLORS[face.expr] ?? face.color
  pen.shadowBlur = 18
  pen.lineCap = 'round'
  pen.lineJoin = 'round'
  EXPRESSIONS[face.expr](pen, face)
  pen.restore()
}
