import { useEffect, useEffectEvent, useState } from 'react'
import { isWindowHidden } from '#core/graphics/frames.ts'
import { playCue } from '#core/sound/play-cue.ts'
import type { Message } from '#shared/protocol/records.ts'
import { messageTime } from '../clock.ts'

/** Older results are history and show at once. A wrong clock may put a message into the future. */
const ROLL_ANIMATE_WINDOW_MS = 15_000

/** Whether a message's card still has its result to reveal; decided when it is first drawn. */
const unrevealed = new Map<string, boolean>()

export const prefersStillness = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches

function isUnrevealed({ id, createdAt }: Message): boolean {
  let known = unrevealed.get(id)
  if (known === undefined) {
    known = Math.abs(messageTime() - Date.parse(createdAt)) < ROLL_ANIMATE_WINDOW_MS && !prefersStillness()
    unrevealed.set(id, known)
  }
  return known
}

export function playRevealTap(): void {
  if (!isWindowHidden()) playCue('tap', 0.08)
}

/** True while the result is still being awaited. A reveal that is cut short plays again. */
export function useRollReveal(message: Message, ms: number, onDone?: () => void): boolean {
  const [isRunning, setIsRunning] = useState(() => isUnrevealed(message))
  const { id } = message
  const finish = useEffectEvent(() => {
    unrevealed.set(id, false)
    setIsRunning(false)
    onDone?.()
  })
  useEffect(() => {
    if (!isRunning) return
    const timer = setTimeout(finish, ms)
    return () => clearTimeout(timer)
  }, [isRunning, ms])
  return isRunning
}

/** How long each step of a running highlight waits: twice over everything, then ever slower to the final one. */
export function spinDelays(count: number, final: number): number[] {
  const steps = 2 * count + (final % count) + 1
  return Array.from({ length: steps }, (_, at) => 45 + (at / steps) ** 2.4 * 260)
}

export function useSpinPick(
  message: Message,
  count: number,
  final: number,
): { at: number; isSpinning: boolean } {
  const [isSpinning, setIsSpinning] = useState(() => count > 1 && isUnrevealed(message))
  const [step, setStep] = useState(0)
  const { id } = message
  const finish = useEffectEvent(() => {
    unrevealed.set(id, false)
    setIsSpinning(false)
    playRevealTap()
  })
  useEffect(() => {
    if (!isSpinning) return
    const delays = spinDelays(count, final)
    // The last step rests on the final one.
    const isLast = step + 2 === delays.length
    const timer = setTimeout(() => (isLast ? finish() : setStep(step + 1)), delays[step + 1])
    return () => clearTimeout(timer)
  }, [isSpinning, step, count, final])
  return { at: isSpinning ? step % count : final, isSpinning }
}
