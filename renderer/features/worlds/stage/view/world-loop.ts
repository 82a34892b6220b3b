import { createFrameLoop, frameTime, isWindowHidden } from '#core/graphics/frames.ts'

/** After a longer stall the camera glides on from there. */
const LONGEST_GLIDE_S = 0.25
const COUNT_EVERY_MS = 1000

/**
 * The frame loop of a world's picture, which also counts how many frames a second are drawn. `frame` gives false when
 * there is nothing to draw yet. `glide` are the seconds for what follows the pet: more than `dt` after a stall.
 */
export function createWorldLoop(frame: (time: number, dt: number, glide: number) => void | false) {
  let last = 0
  let fps = 60
  let frames = 0
  let countedFrom = 0

  const loop = createFrameLoop((dt, time) => {
    const glide = Math.min(LONGEST_GLIDE_S, (time - last) / 1000)
    last = time
    if (frame(time, dt, glide) === false) return
    frames++
    if (time - countedFrom <= COUNT_EVERY_MS) return
    fps = (frames * 1000) / (time - countedFrom)
    frames = 0
    countedFrom = time
  })
  return {
    // While the window is hidden the last count stands still, and would look like a slow machine.
    fps: () => (isWindowHidden() ? 60 : fps),
    start(): void {
      last = countedFrom = frameTime()
      frames = 0
      loop.start()
    },
    stop(): void {
      // Nor is a picture that stands still a slow one.
      fps = 60
      loop.stop()
    },
  }
}
