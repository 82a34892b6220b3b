export type Pen = CanvasRenderingContext2D

export const FACE_WIDTH = 256
export const FACE_HEIGHT = 168
export const EYE_XS = [82, 174]
export const EYE_Y = 76
export const MIDDLE_X = 128

const TURN = Math.PI * 2

/** `points` is x, y, x, y… */
export function trace(pen: Pen, points: number[]): void {
  pen.beginPath()
  for (let at = 0; at < points.length; at += 2) pen.lineTo(points[at], points[at + 1])
}

export function line(pen: Pen, width: number, ...points: number[]): void {
  pen.lineWidth = width
  trace(pen, points)
  pen.stroke()
}

/** The angles count half turns, clockwise from the right. */
export function arch(
  pen: Pen,
  width: number,
  x: number,
  y: number,
  radius: number,
  from: number,
  to: number,
): void {
  pen.lineWidth = width
  pen.beginPath()
  pen.arc(x, y, radius, from * Math.PI, to * Math.PI)
  pen.stroke()
}

export function oval(pen: Pen, x: number, y: number, radiusX: number, radiusY = radiusX): void {
  pen.beginPath()
  pen.ellipse(x, y, radiusX, radiusY, 0, 0, TURN)
  pen.fill()
}

/** Paints in another colour and without the glow of the LEDs. */
export function unlit(pen: Pen, color: string, paint: () => void): void {
  pen.save()
  pen.shadowBlur = 0
  pen.fillStyle = color
  paint()
  pen.restore()
}
