import { memo, useRef, useState } from 'react'
import { WalkerPet } from '#art/pet/walker-pet.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { useWalk } from '#features/pet/world/index.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { bankTime } from '../store.ts'

export const HALL = { w: 480, h: 270 }

/** A share of the hall's width and height. */
export const shareOfHall = ({ x, y }: Point): Point => ({ x: x / HALL.w, y: y / HALL.h })

interface BankWalkerProps {
  walker: Walker
  /** In pixels. */
  size: number
  calm: boolean
  isMine: boolean
  bubble?: string
}

/** Draws itself again only when the pet turns, sets out or stops. */
export const BankWalker = memo(function BankWalker({ walker, size, calm, isMine, bubble }: BankWalkerProps) {
  const box = useRef<HTMLDivElement>(null)
  const label = useRef<HTMLDivElement>(null)
  const [state, setState] = useState(() => walkerPosition(walker, bankTime()))
  useWalk(walker, bankTime, (next) => {
    const { x, y } = shareOfHall(next)
    // The hall is a size container, so this follows it without being measured.
    const place = `${(100 * x).toFixed(3)}cqw ${(100 * y).toFixed(3)}cqh`
    box.current!.style.translate = label.current!.style.translate = place
    box.current!.style.zIndex = String(Math.round(next.y))
    label.current!.style.setProperty('--at', x.toFixed(3))
    if (next.moving !== state.moving || next.left !== state.left || next.up !== state.up) setState(next)
  })
  const { appearance, stage, accessories, sleeping } = walker
  const { moving, left, up } = state
  return (
    <>
      <div ref={box} className="bank-walker" style={{ width: size }}>
        <WalkerPet {...{ appearance, stage, accessories, sleeping, size, calm, moving, left, up }} />
      </div>
      <div
        ref={label}
        className={isMine ? 'bank-walker bank-label mine' : 'bank-walker bank-label'}
        style={{ width: size, height: size }}
      >
        {bubble && <SpeechBubble>{bubble}</SpeechBubble>}
        <div>
          <span className="bank-walker-name">{isMine ? 'Você' : walker.name}</span>
        </div>
      </div>
    </>
  )
})
