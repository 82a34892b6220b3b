const GAP = 10
const MARGIN = 12

/** The largest 16:9 tiles of which `count` find room side by side in a box. */
export function fitTiles(count: number, boxWidth: number, boxHeight: number) {
  const [width, height] = [boxWidth - 2 * MARGIN, boxHeight - 2 * MARGIN]
  let best = 0
  for (let columns = 1; columns <= Math.max(1, count); columns++) {
    const rows = Math.ceil(count / columns)
    const across = (width - GAP * (columns - 1)) / columns
    const down = (height - GAP * (rows - 1)) / rows
    best = Math.max(best, Math.min(across, (down * 16) / 9))
  }
  return { width: Math.floor(best), height: Math.floor((best * 9) / 16) }
}
