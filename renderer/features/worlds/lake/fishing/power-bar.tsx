import { useEffect, useRef } from 'react'
import { createFrameLoop } from '#core/graphics/frames.ts'
import { armProgress, castPower } from './power.ts'
import './hud.css'

/** How far the cast would fly if it were let go now. */
export function PowerBar({ start }: { start: number }) {
  const bar = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const clock = createFrameLoop(() => {
      const armed = armProgress(start)
      bar.current?.toggleAttribute('data-arming', armed < 1)
      bar.current?.style.setProperty('--at', String(armed < 1 ? armed : castPower(start)))
    })
    clock.start()
    return clock.stop
  }, [start])
  return (
    <div ref={bar} className="fishing-power" data-arming="">
      <div />
    </div>
  )
}
