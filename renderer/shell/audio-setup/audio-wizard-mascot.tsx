import { useEffect, useRef } from 'react'
import { Mascot, type MascotMood } from '#core/ui/look/mascot.tsx'

/** Where the eyes are, as a share of the drawing's height. */
const EYES_AT = 150 / 270
/** Farther away the pupils don't turn any more. */
const FAR = 220
const REACH = 5.5

/** The mascot, whose eyes follow the pointer. */
export function AudioWizardMascot({ mood }: { mood: MascotMood }) {
  const frame = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const follow = ({ clientX, clientY }: PointerEvent) => {
      const { left, top, width, height } = frame.current!.getBoundingClientRect()
      const x = clientX - left - width / 2
      const y = clientY - top - height * EYES_AT
      const distance = Math.hypot(x, y) || 1
      const reach = (Math.min(1, distance / FAR) * REACH) / distance
      frame.current!.style.setProperty('--look', `${x * reach}px ${y * reach * 0.9}px`)
    }
    addEventListener('pointermove', follow)
    return () => removeEventListener('pointermove', follow)
  }, [])
  return (
    <div ref={frame} className="audio-wizard-mascot">
      <Mascot mood={mood} size={190} />
    </div>
  )
}
