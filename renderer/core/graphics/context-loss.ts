/** Tells when the graphics card takes a canvas's picture away, and when it gives it back. The result ends that. */
export function watchContext(canvas: HTMLCanvasElement, changed: (isLost: boolean) => void): () => void {
  const ending = new AbortController()
  const { signal } = ending
  canvas.addEventListener('webglcontextlost', () => changed(true), { signal })
  canvas.addEventListener('webglcontextrestored', () => changed(false), { signal })
  return () => ending.abort()
}
