/** Clips are laid out on this many pixels and then scaled to the size of the video. */
export const WIDTH = 1280
export const HEIGHT = 720
const STRIP = 150
/** Behind all that is drawn. */
export const GROUND = '#1d131e'

export interface Box {
  x: number
  y: number
  w: number
  h: number
}

/** People without a shared screen: rows of equal tiles, each row in the middle. */
export function gridOf(count: number): Box[] {
  const gap = 10
  const columns = Math.ceil(Math.sqrt(count))
  const rows = Math.ceil(count / columns)
  const w = (WIDTH - gap * (columns + 1)) / columns
  const h = (HEIGHT - gap * (rows + 1)) / rows
  return Array.from({ length: count }, (_, at) => {
    const row = Math.floor(at / columns)
    const inRow = Math.min(columns, count - row * columns)
    const start = (WIDTH - inRow * w - (inRow + 1) * gap) / 2
    return { x: start + gap + (at % columns) * (w + gap), y: gap + row * (h + gap), w, h }
  })
}

/** The shared screen takes what the people below leave. */
export const screenBox = (people: number): Box => ({
  x: 0,
  y: 0,
  w: WIDTH,
  h: HEIGHT - (people ? STRIP : 0),
})

/** People below a shared screen. */
export function stripOf(count: number): Box[] {
  const gap = 8
  const w = Math.min(240, (WIDTH - 2 * gap) / count - gap)
  const h = Math.min(STRIP - 2 * gap, (w * 9) / 16)
  const start = (WIDTH - count * (w + gap) + gap) / 2
  const y = HEIGHT - STRIP + (STRIP - h) / 2
  return Array.from({ length: count }, (_, at) => ({ x: start + at * (w + gap), y, w, h }))
}

/** Centres a picture in a box: whole with `contain`, filling it with `cover`. */
export function fit(width: number, height: number, box: Box, how: 'contain' | 'cover'): Box {
  const scales = [box.w / width, box.h / height]
  const scale = how === 'contain' ? Math.min(...scales) : Math.max(...scales)
  const w = width * scale
  const h = height * scale
  return { x: box.x + (box.w - w) / 2, y: box.y + (box.h - h) / 2, w, h }
}
