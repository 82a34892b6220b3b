/** How far each channel may be from that of the start. */
const FILL_TOLERANCE = 48

type Pixels = Pick<ImageData, 'width' | 'height' | 'data'>

/** Turns the picture into a mask: the region of like colour around a point, in `color` on a clear ground. */
export function floodFill({ width, height, data }: Pixels, x: number, y: number, color: string): void {
  const within = (value: number, size: number) => Math.min(size - 1, Math.max(0, value))
  const start = within(y, height) * width + within(x, width)
  const open = pixelsLike(data, start)
  const rgba = Uint8Array.from([1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16)).concat(255))
  const [ink] = new Uint32Array(rgba.buffer)
  const mask = new Uint32Array(data.buffer).fill(0)
  // Row by row, as a full board is searched for each of hundreds of fills: each run of pixels leaves a seed for every run
  // that touches it above and below.
  const seeds = [start]
  while (seeds.length) {
    let from = seeds.pop()!
    if (!open[from]) continue
    const row = from - (from % width)
    let to = from
    while (from > row && open[from - 1]) from--
    while (to < row + width && open[to]) to++
    open.fill(0, from, to)
    // One pixel more on each side, or a fringe would stay under the soft edge of an outline.
    mask.fill(ink, Math.max(row, from - 1), Math.min(row + width, to + 1))
    for (const next of [-width, width]) {
      if (row + next < 0 || row + next >= open.length) continue
      mask.fill(ink, from + next, to + next)
      for (let at = from + next; at < to + next; at++)
        if (open[at] && (at === from + next || !open[at - 1])) seeds.push(at)
    }
  }
}

/** Kept, as new memory takes longer to get than to fill. */
let like = new Uint8Array()

/** 1 for each pixel whose colour is near that of the start. */
function pixelsLike(data: Pixels['data'], start: number): Uint8Array {
  const pixels = new Uint32Array(data.buffer)
  if (like.length !== pixels.length) like = new Uint8Array(pixels.length)
  const isNear = (at: number) =>
    [0, 1, 2, 3].every(
      (channel) => Math.abs(data[at * 4 + channel] - data[start * 4 + channel]) <= FILL_TOLERANCE,
    )
  // Most pixels are as the one before.
  let last = pixels[start]
  let answer = 1
  for (let at = 0; at < pixels.length; at++) {
    if (pixels[at] !== last) {
      last = pixels[at]
      answer = isNear(at) ? 1 : 0
    }
    like[at] = answer
  }
  return like
}
