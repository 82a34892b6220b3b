import type { Paint } from './textures.ts'

// When the graphics process restarts, the page's canvases come back empty.

/** For a picture that is painted once, for others to use: it lies in the program's own memory, which no restart empties. */
export const hiddenPicture = (width: number, height: number): CanvasRenderingContext2D =>
  // It lacks only what reaches into the page.
  new OffscreenCanvas(width, height).getContext('2d', {
    willReadFrequently: true,
  }) as unknown as CanvasRenderingContext2D

/** Paints what is in sight now, and again after a restart. The latest `paint` of a canvas counts. */
export function paintInSight(canvas: HTMLCanvasElement, paint: Paint): void {
  const pen = canvas.getContext('2d')
  if (!pen) return
  paint(pen)
  canvas.oncontextrestored = () => paint(pen)
}
