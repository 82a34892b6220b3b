import { frameTime } from '#core/graphics/frames.ts'

const COUNT_EVERY_MS = 1000

/** How many frames a second are drawn. */
export function countFrames() {
  let fps = 60
  let frames = 0
  let countedFrom = 0
  return {
    fps: () => fps,
    restart(): void {
      countedFrom = frameTime()
      frames = 0
    },
    drawn(time: number): void {
      frames++
      if (time - countedFrom <= COUNT_EVERY_MS) return
      fps = (frames * 1000) / (time - countedFrom)
      frames = 0
      countedFrom = time
    },
  }
}
