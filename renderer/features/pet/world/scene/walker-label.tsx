import { memo, type ReactNode, useRef } from 'react'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import type { Walker } from '#shared/world/room.ts'
import { walkTime } from '../walking/store.ts'
import { useWalk } from './use-walk.ts'
import { MAP_W, placeOnMap } from './walker-sprite.tsx'

interface WalkerLabelProps {
  walker: Walker
  name: string
  isMine: boolean
  bubble?: string
  /** What its owner says. */
  children?: ReactNode
}

/** Above the pet's head. */
export const WalkerLabel = memo(function WalkerLabel(props: WalkerLabelProps) {
  const { walker, name, isMine, bubble, children } = props
  const label = useRef<HTMLDivElement>(null)
  useWalk(walker, walkTime, (state) => {
    const { style } = label.current!
    style.translate = placeOnMap(state)
    style.zIndex = String(Math.round(state.y))
    style.setProperty('--at', (state.x / MAP_W).toFixed(3))
  })
  return (
    <div ref={label} className="wld-label">
      <div>
        {bubble && <SpeechBubble>{bubble}</SpeechBubble>}
        {children}
        {/* For the photo, where "Você" would be whoever looks at it. */}
        <span className={isMine ? 'wld-tag mine' : 'wld-tag'} data-name={walker.name}>
          {name}
        </span>
      </div>
    </div>
  )
})
