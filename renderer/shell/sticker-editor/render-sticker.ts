import type { Crop } from './crop.ts'

export interface Stroke {
  color: string
  /** Share of the picture's width. */
  size: number
  /** Shares of the picture's width and height. */
  points: [number, number][]
}
export interface Caption {
  id: number
  text: string
  color: string
  /** Font size as a share of the picture's width. */
  size: number
  x: number
  y: number
}

const DARK = '#111111'
const font = (size: number) => `900 ${size}px 'Segoe UI', system-ui, sans-serif`

/** Short captions are all of one size, long ones small enough to be read whole. */
export function captionSize(text: string): number {
  const context = document.createElement('canvas').getContext('2d')!
  context.font = font(100)
  return Math.min(0.12, 94 / context.measureText(text).width)
}

/** Draws the composition, filling the given width and height. */
export function renderSticker(
  context: CanvasRenderingContext2D,
  picture: CanvasImageSource,
  { x, y, w, h }: Crop,
  circular: boolean,
  strokes: readonly Stroke[],
  captions: readonly Caption[],
  width: number,
  height: number,
): void {
  context.clearRect(0, 0, width, height)
  context.save()
  if (circular) {
    context.beginPath()
    context.ellipse(width / 2, height / 2, width / 2, height / 2, 0, 0, Math.PI * 2)
    context.clip()
  }
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, x, y, w, h, 0, 0, width, height)
  context.lineCap = 'round'
  context.lineJoin = 'round'
  for (const { color, size, points } of strokes) {
    context.strokeStyle = color
    context.lineWidth = size * width
    context.beginPath()
    for (const [px, py] of points) context.lineTo(px * width, py * height)
    // A line to itself would leave no dot.
    if (points.length === 1) context.lineTo(points[0]![0] * width + 0.1, points[0]![1] * height)
    context.stroke()
  }
  // Captions may stand out of the circle.
  context.restore()
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  context.lineJoin = 'round'
  for (const caption of captions) {
    const size = Math.max(8, caption.size * width)
    context.font = font(size)
    context.lineWidth = size * 0.18
    context.strokeStyle = caption.color === DARK ? '#ffffff' : DARK
    context.strokeText(caption.text, caption.x * width, caption.y * height)
    context.fillStyle = caption.color
    context.fillText(caption.text, caption.x * width, caption.y * height)
  }
}

/** The top caption at a place, given in shares of the canvas. */
export function captionAt(
  canvas: HTMLCanvasElement,
  captions: readonly Caption[],
  x: number,
  y: number,
): Caption | undefined {
  const context = canvas.getContext('2d')!
  const { width, height } = canvas
  return captions.findLast((caption) => {
    const size = caption.size * width
    context.font = font(size)
    const halfWidth = context.measureText(caption.text).width / width / 2 + 0.02
    const halfHeight = (size * 1.2) / height / 2
    return Math.abs(x - caption.x) <= halfWidth && Math.abs(y - caption.y) <= halfHeight
  })
}

export async function encode(
  width: number,
  height: number,
  type: 'image/png' | 'image/webp',
  draw: (context: CanvasRenderingContext2D) => void,
): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  draw(canvas.getContext('2d')!)
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, type, 0.92))
  if (!blob) throw new Error('Falha ao gerar a imagem')
  return blob
}
