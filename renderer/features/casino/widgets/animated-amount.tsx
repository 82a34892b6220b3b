import { useEffect, useRef, useState } from 'react'
import { createFrameLoop, frameTime } from '#core/graphics/frames.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { useCalmMode } from '#features/pet/index.ts'
import { roundCents } from '#shared/numbers.ts'

const TWEEN_MS = 480

/** Moves to each new target from where it is. The first one is there at once. */
export function useTweenedNumber(target: number, duration = TWEEN_MS): number {
  const isStill = useCalmMode()
  const [shown, setShown] = useState(target)
  const last = useRef(target)
  useEffect(() => {
    const from = last.current
    if (isStill || from === target) return void (last.current = target)
    const startedAt = frameTime()
    const loop = createFrameLoop((_, time) => {
      const t = Math.min(1, (time - startedAt) / duration)
      last.current = t < 1 ? from + (target - from) * (1 - (1 - t) ** 3) : target
      setShown(last.current)
      if (t === 1) loop.stop()
    })
    loop.start()
    return loop.stop
  }, [target, duration, isStill])
  return isStill ? target : shown
}

export function AnimatedAmount({ v, fmt = formatAmount }: { v: number; fmt?: (value: number) => string }) {
  return <>{fmt(roundCents(useTweenedNumber(v)))}</>
}
