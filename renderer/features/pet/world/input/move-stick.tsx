import { type PointerEvent, useRef, useState } from 'react'
import { classes } from '#core/ui/play/style.ts'
import type { Direction } from './steering.ts'
import './input.css'

const REACH_PX = 34
const DEAD_PX = 10
const SECTOR = Math.PI / 4

/** For fingers: pulled in one of eight directions. */
export function MoveStick({
  onDir,
  className,
}: {
  onDir: (way: Direction | null) => void
  className?: string
}) {
  const box = useRef<HTMLDivElement>(null)
  const [knob, setKnob] = useState({ x: 0, y: 0 })
  const [isHeld, setHeld] = useState(false)

  function pull(event: PointerEvent): void {
    const { left, top, width, height } = box.current!.getBoundingClientRect()
    const dx = event.clientX - left - width / 2
    const dy = event.clientY - top - height / 2
    const length = Math.hypot(dx, dy)
    const shortened = Math.min(1, REACH_PX / (length || 1))
    setKnob({ x: dx * shortened, y: dy * shortened })
    const angle = Math.round(Math.atan2(dy, dx) / SECTOR) * SECTOR
    onDir(length < DEAD_PX ? null : [Math.round(Math.cos(angle)), Math.round(Math.sin(angle))])
  }

  function letGo(): void {
    setHeld(false)
    setKnob({ x: 0, y: 0 })
    onDir(null)
  }

  return (
    <div
      ref={box}
      className={classes('wld-stick', className)}
      role="application"
      aria-label="Controle para andar"
      onPointerDown={(event) => {
        event.preventDefault()
        event.stopPropagation()
        box.current!.setPointerCapture?.(event.pointerId)
        setHeld(true)
        pull(event)
      }}
      onPointerMove={(event) => isHeld && pull(event)}
      onPointerUp={letGo}
      onPointerCancel={letGo}
      onClick={(event) => event.stopPropagation()}
    >
      <span className="wld-stick-knob" style={{ translate: `${knob.x}px ${knob.y}px` }} />
    </div>
  )
}
