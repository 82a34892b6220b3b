import { ROBOT_EYES } from '#shared/party/robots.ts'
import { arch, EYE_XS, EYE_Y, line, MIDDLE_X, oval, type Pen, trace, unlit } from './strokes.ts'

/** `side` is -1 for the eye on the viewer's left, 1 for the other. */
type Eye = (pen: Pen, x: number, side: number) => void

const highlight = (pen: Pen, x: number) => unlit(pen, 'rgba(255,255,255,.85)', () => oval(pen, x + 7, 68, 6))

const roundEye: Eye = (pen, x) => {
  oval(pen, x, EYE_Y, 21)
  highlight(pen, x)
}

const OPEN_EYES: Partial<Record<(typeof ROBOT_EYES)[number], Eye>> = {
  Oval(pen, x) {
    oval(pen, x, EYE_Y, 15, 27)
    highlight(pen, x)
  },
  Quadrado(pen, x) {
    pen.beginPath()
    pen.roundRect(x - 18, 58, 36, 36, 7)
    pen.fill()
    highlight(pen, x)
  },
  Coração(pen, x) {
    const y = 78
    const size = 24
    pen.beginPath()
    pen.moveTo(x, y + 0.9 * size)
    pen.bezierCurveTo(x - 1.4 * size, y - 0.1 * size, x - 0.9 * size, y - 1.2 * size, x, y - 0.45 * size)
    pen.bezierCurveTo(x + 0.9 * size, y - 1.2 * size, x + 1.4 * size, y - 0.1 * size, x, y + 0.9 * size)
    pen.fill()
  },
  Estrela(pen, x) {
    pen.beginPath()
    for (let corner = 0; corner < 10; corner++) {
      const angle = (corner / 5) * Math.PI - Math.PI / 2
      const radius = corner % 2 ? 0.45 * 27 : 27
      pen.lineTo(x + Math.cos(angle) * radius, EYE_Y + Math.sin(angle) * radius)
    }
    pen.fill()
  },
  Sonolento(pen, x) {
    pen.beginPath()
    pen.ellipse(x, 82, 20, 14, 0, 0, Math.PI)
    pen.fill()
    line(pen, 7, x - 22, 80, x + 22, 80)
  },
  Bravo(pen, x, side) {
    oval(pen, x, 82, 17)
    line(pen, 9, x - 24 * side, 46, x + 20 * side, 62)
  },
  Pixel(pen, x) {
    for (let across = -1; across <= 1; across++)
      for (let down = -1; down <= 1; down++)
        if (!across || !down) pen.fillRect(x + 13 * across - 6, EYE_Y + 13 * down - 6, 12, 12)
  },
  Brilhante(pen, x) {
    oval(pen, x, EYE_Y, 22, 28)
    unlit(pen, 'rgba(255,255,255,.95)', () => {
      oval(pen, x + 8, 66, 8)
      oval(pen, x - 8, 88, 4)
    })
  },
  Piscadinha(pen, x, side) {
    if (side < 0) roundEye(pen, x, side)
    else arch(pen, 10, x, 86, 20, 1.15, 1.85)
  },
}

function drawCyclops(pen: Pen, blinking: boolean): void {
  if (blinking) return line(pen, 12, 98, EYE_Y, 158, EYE_Y)
  oval(pen, MIDDLE_X, EYE_Y, 36)
  unlit(pen, 'rgba(10,12,20,.85)', () => oval(pen, MIDDLE_X, EYE_Y, 15))
  unlit(pen, 'rgba(255,255,255,.9)', () => oval(pen, 138, 64, 7))
}

function drawSunglasses(pen: Pen): void {
  pen.save()
  pen.shadowBlur = 8
  pen.fillStyle = '#0d0f17'
  pen.lineWidth = 5
  for (const x of EYE_XS) {
    pen.beginPath()
    pen.roundRect(x - 34, 54, 68, 42, 14)
    pen.fill()
    pen.stroke()
  }
  line(pen, 5, 116, 68, 140, 68)
  unlit(pen, 'rgba(255,255,255,.55)', () => {
    for (const x of EYE_XS) {
      trace(pen, [x - 20, 62, x - 8, 62, x - 22, 84, x - 30, 84])
      pen.fill()
    }
  })
  pen.restore()
}

export function drawEyes(pen: Pen, style: number, blinking: boolean): void {
  const name = ROBOT_EYES[style]
  if (name === 'Ciclope') return drawCyclops(pen, blinking)
  if (name === 'Óculos escuros') return drawSunglasses(pen)
  const drawOpen = OPEN_EYES[name] ?? roundEye
  for (const x of EYE_XS) {
    if (blinking) line(pen, 10, x - 20, EYE_Y, x + 20, EYE_Y)
    else drawOpen(pen, x, Math.sign(x - MIDDLE_X))
  }
}
