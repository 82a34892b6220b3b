import { ART_CANVAS_H, ART_CANVAS_W, type StoredStroke } from '#shared/call-games/drawing.ts'
import { compositeBoard, createLayer, createRenderCache, frameEffort } from './composite.ts'

/** The drawing as a PNG: on the slate in its frame, or on paper. */
export async function exportBoard(strokes: StoredStroke[], style: 'board' | 'paper'): Promise<Blob> {
  const picture = createLayer(ART_CANVAS_W, ART_CANVAS_H)
  const slate = picture.createRadialGradient(800, 450, 40, 800, 450, 1200)
  slate.addColorStop(0, '#2c5642')
  slate.addColorStop(1, '#17362a')
  picture.fillStyle = style === 'board' ? slate : '#fffdf8'
  picture.fillRect(0, 0, ART_CANVAS_W, ART_CANVAS_H)

  const ink = createLayer(ART_CANVAS_W, ART_CANVAS_H).canvas
  const cache = createRenderCache()
  // Somebody may go on drawing.
  const finished = strokes.map((stroke) => ({ ...stroke, p: [...stroke.p] }))
  while (!compositeBoard(ink, finished, cache, undefined, frameEffort()))
    await new Promise((next) => setTimeout(next))
  picture.drawImage(ink, 0, 0)

  if (style === 'board') {
    picture.strokeStyle = '#7a4a1c'
    picture.lineWidth = 24
    picture.strokeRect(0, 0, ART_CANVAS_W, ART_CANVAS_H)
  }
  return new Promise((resolve, reject) =>
    picture.canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('imagem'))), 'image/png'),
  )
}
