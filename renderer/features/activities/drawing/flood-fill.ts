/** How far each channel may be from that of the start. */
const FILL_TOLERANCE = 48

type Pixels = Pick<ImageData, 'width' | 'height' | 'data'>

/** The region of like colour around a point, in `color` on a clear ground. */
export function floodFill(
  image: Pixels,
  x: number,
  y: number,
  color: string,
): Uint8ClampedArray<ArrayBuffer> {
  const { width, height } = image
  const within = (value: number, size: number) => Math.min(size - 1, Math.max(0, value))
  const region = findRegion(image, within(x, width), within(y, height))
  const rgba = Uint8Array.from([1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16)).concat(255))
  const [ink] = new Uint32Array(rgba.buffer)
  const mask = new Uint32Array(width * height)
  for (let at = 0; at < mask.length; at++) {
    if (!region[at]) continue
    // One pixel more on each side, or a fringe would stay under the soft edge of an outline.
    const column = at % width
    mask[at] = ink
    if (column > 0) mask[at - 1] = ink
    if (column < width - 1) mask[at + 1] = ink
    if (at >= width) mask[at - width] = ink
    if (at + width < mask.length) mask[at + width] = ink
  }
  return new Uint8ClampedArray(mask.buffer)
}

/** Row by row: each run of pixels leaves one seed for every run that touches it above and below. */
function findRegion({ width, height, data }: Pixels, startX: number, startY: number): Uint8Array {
  const region = new Uint8Array(width * height)
  const seeds = [startY * width + startX]
  const [red, green, blue, alpha] = data.subarray(seeds[0] * 4)
  const isOpen = (at: number) =>
    !region[at] &&
    Math.abs(data[at * 4] - red) <= FILL_TOLERANCE &&
    Math.abs(data[at * 4 + 1] - green) <= FILL_TOLERANCE &&
    Math.abs(data[at * 4 + 2] - blue) <= FILL_TOLERANCE &&
    Math.abs(data[at * 4 + 3] - alpha) <= FILL_TOLERANCE

  while (seeds.length) {
    let at = seeds.pop()!
    const rowStart = at - (at % width)
    while (at > rowStart && isOpen(at - 1)) at--
    let runAbove = false
    let runBelow = false
    for (; at < rowStart + width && isOpen(at); at++) {
      region[at] = 1
      const above = at >= width && isOpen(at - width)
      const below = at + width < region.length && isOpen(at + width)
      if (above && !runAbove) seeds.push(at - width)
      if (below && !runBelow) seeds.push(at + width)
      runAbove = above
      runBelow = below
    }
  }
  return region
}
