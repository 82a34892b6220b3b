import { frameTime } from '#core/graphics/frames.ts'
import type { Point } from '#shared/world/geometry.ts'
import { toWorldX, toWorldZ } from '../../terrain/index.ts'
import type { Chunk, Ground } from './ground.ts'

/** Of each frame. */
const BUSY_MS = 4

/** From a world point to a chunk's middle, seen from above. */
export const toChunk = (chunk: Chunk, { x, z }: { x: number; z: number }): number =>
  Math.hypot(chunk.x - x, chunk.z - z)

export function nearestFirst(chunks: readonly Chunk[], { x, y }: Point): Chunk[] {
  const here = { x: toWorldX(x), z: toWorldZ(y) }
  return chunks.toSorted((a, b) => toChunk(a, here) - toChunk(b, here))
}

/** Lays out what is left of the valley while somebody walks in it: to be called at each frame. */
export function createGrowth(
  { chunks, raise }: Ground,
  plant: (chunk: Chunk) => void,
): (near: Point) => void {
  let work: Generator<void> | undefined
  let isWhole = false
  function* nextChunk(near: Point): Generator<void> {
    const [chunk] = nearestFirst(
      chunks.filter(({ heights }) => !heights),
      near,
    )
    if (!chunk) return void (isWhole = true)
    yield* raise(chunk)
    plant(chunk)
  }
  return (near) => {
    if (isWhole) return
    const until = frameTime() + BUSY_MS
    work ??= nextChunk(near)
    do {
      if (!work.next().done) continue
      work = undefined
      return
    } while (frameTime() < until)
  }
}
