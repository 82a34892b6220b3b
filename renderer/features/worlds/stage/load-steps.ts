import { frameTime, nextFrame } from '#core/graphics/frames.ts'
import type { LoadStep } from './world-controller.ts'

/** How long the page may stand still while a world is built. */
const BUSY_MS = 12

/** By its number, from 1 on. */
export const loadStep = (labels: readonly string[], i: number, part: number): LoadStep => ({
  i,
  n: labels.length,
  part,
  label: labels[i - 1],
})

/** The labels are those of all steps. */
export function createLoadSteps(labels: readonly string[], onStep: (step: LoadStep) => void) {
  let pausedAt = frameTime()
  /** Reports a loading step, and lets the page show it. */
  async function step(i: number, part = 0): Promise<void> {
    onStep(loadStep(labels, i, part))
    await nextFrame()
    pausedAt = frameTime()
  }
  /** The same for the middle of long work: it waits only when the page has waited long enough. */
  async function pace(i: number, part: number): Promise<void> {
    if (frameTime() - pausedAt > BUSY_MS) await step(i, part)
  }
  return { step, pace }
}

export type LoadSteps = ReturnType<typeof createLoadSteps>
