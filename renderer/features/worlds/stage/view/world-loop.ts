import { createFrameLoop, frameTime, isWindowHidden } from '#core/graphics/frames.ts'

/** More of a stall, such as a hidden window, neither moves the camera on nor counts as slow. */
const LONGEST_GLIDE_S = 0.25

/**
 * The frame loop of a world's picture, which also counts how many frames a second are drawn. `frame` gives false when
 * there is nothing to draw yet. `glide` are the seconds for what follows the pet: more than `dt` after a stall.
 */
export function createWorldLoop(frame: (time: number, dt: number, glide: number) => void | false) {
  let last = 0
  let fps = 60
  let frames = 0
  /** In which these were drawn. */
  let seconds = 0

  const loop = createFrameLoop((dt, time) => {
    const glide = Math.min(LONGEST_GLIDE_S, (time - last) / 1000)
    last = time
    if (frame(time, dt, glide) === false) return
    frames++
    seconds += glide
    if (seconds <= 1) return
    fps = frames / seconds
    frames = seconds = 0
  })
  return {
    // While the window is hidden the last count stands still, and would look like a slow machine.
    fps: () => (isWindowHidden() ? 60 : fps),
    start(): void {
      last = frameTime()
      frames = seconds = 0
      loop.start()
    },
    stop(): void {
      // Nor is a picture that stands still a slow one.
      fps = 60
      loop.stop()
    },
  }
}
