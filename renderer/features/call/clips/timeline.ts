/** What the recorder keeps of the past. All times are microseconds of the page's clock. */
export interface Recorded<Chunk> {
  chunk: Chunk
  at: number
  key: boolean
}

export const SECOND = 1_000_000
const KEPT = 64 * SECOND
const CLIP = 60 * SECOND

type Frames = readonly Pick<Recorded<unknown>, 'at' | 'key'>[]

/** The last key frame at or before the first frame since a time: nothing can be shown from anywhere else. */
function keyBefore(frames: Frames, since: number): number {
  let at = frames.findIndex((frame) => frame.at >= since)
  while (at > 0 && !frames[at].key) at--
  return at
}

/** How many frames at the beginning no clip can need any more. */
export function outdated(frames: Frames): number {
  return frames.length ? keyBefore(frames, frames.at(-1)!.at - KEPT) : 0
}

/** Where a clip of the last minute begins; −1 when nothing can be shown yet. */
export function clipStart(frames: Frames): number {
  if (!frames.length) return -1
  const start = keyBefore(frames, frames.at(-1)!.at - CLIP)
  return frames[start].key ? start : frames.findIndex(({ key }) => key)
}

/**
 * When a piece of sound begins. The measured times jitter, even backwards, so one piece follows the other and is drawn
 * slowly to its measured time; only a gap is taken over.
 */
export function soundTime(
  last: { at: number; chunk: { duration: number | null } } | undefined,
  measured: number,
): number {
  if (!last) return measured
  const expected = last.at + (last.chunk.duration ?? 0)
  const off = measured - expected
  return off > SECOND / 10 ? measured : Math.max(last.at, Math.round(expected + off / 100))
}
