import type { Stroke } from '#shared/call-games/drawing.ts'

/** Traces a stroke. A dot is to be filled, a path to be outlined. */
export function strokeToCanvas(
  context: CanvasRenderingContext2D,
  { k, w, p }: Stroke,
  scale: number,
): 'dot' | 'path' {
  const [x, y, toX = x, toY = y] = p.slice(0, 4).map((value) => value * scale)
  const [width, height] = [Math.abs(toX - x), Math.abs(toY - y)]
  context.beginPath()
  if (k === 'rect') context.rect(Math.min(x, toX), Math.min(y, toY), width, height)
  else if (k === 'oval')
    context.ellipse((x + toX) / 2, (y + toY) / 2, width / 2, height / 2, 0, 0, 2 * Math.PI)
  else if (k === 'line') {
    context.moveTo(x, y)
    context.lineTo(toX, toY)
  } else if (p.length <= 4 && !width && !height) {
    context.arc(x, y, (w * scale) / 2, 0, 2 * Math.PI)
    return 'dot'
  } else {
    context.moveTo(x, y)
    for (let at = 2; at < p.length - 2; at += 2) {
      const [middleX, middleY] = [(p[at] + p[at + 2]) / 2, (p[at + 1] + p[at + 3]) / 2]
      context.quadraticCurveTo(p[at] * scale, p[at + 1] * scale, middleX * scale, middleY * scale)
    }
    context.lineTo(p[p.length - 2] * scale, p[p.length - 1] * scale)
  }
  return 'path'
}

export function paintStroke(context: CanvasRenderingContext2D, stroke: Stroke, scale: number): void {
  context.globalCompositeOperation = stroke.e ? 'destination-out' : 'source-over'
  context.strokeStyle = context.fillStyle = stroke.c
  context.lineWidth = stroke.w * scale
  context.lineCap = context.lineJoin = 'round'
  if (strokeToCanvas(context, stroke, scale) === 'dot') context.fill()
  else context.stroke()
  context.globalCompositeOperation = 'source-over'
}
