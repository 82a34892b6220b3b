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

/** A piece of sound that waits for its place. */
export interface Arrived {
  /** When it reached the recorder. */
  arrived: number
  duration: number
}

/**
 * How much later than `at` these pieces, one after the other, were really heard. A busy thread gets some of them late
 * and then catches up, so the earliest one counts; after a stall of the sound's own clock all of them are late.
 */
export function soundLag(pieces: readonly Arrived[], at: number): number {
  let lag = Infinity
  for (const { arrived, duration } of pieces) {
    lag = Math.min(lag, arrived - at)
    at += duration
  }
  return Math.round(lag)
}
