import type { ComponentProps } from 'react'
import { Piece } from '#core/ui/play/pieces.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import type { Point } from '#shared/world/geometry.ts'
import { Anchor } from './anchor.tsx'
import { useSignBubble } from './feedback.ts'
import type { WorldView } from './world-view.ts'
import './world-stage.css'

interface WorldSignProps extends ComponentProps<'button'> {
  /** By which `saySign` lets it speak. */
  id: string
  at: Point
  /** Above the ground, in world units. */
  lift: number
  /** Asked at each frame. */
  when?: (view: WorldView) => boolean
}

/** Names something on the map, and can be asked about it. */
export function WorldSign({ id, at, lift, when, className = '', ...rest }: WorldSignProps) {
  const said = useSignBubble(id)
  return (
    <Anchor at={at} lift={lift} when={when} className="world-sign-place">
      <div>
        <Piece className={`world-sign ${className}`.trimEnd()} {...rest} />
        {said && <SpeechBubble role="status">{said}</SpeechBubble>}
      </div>
    </Anchor>
  )
}
