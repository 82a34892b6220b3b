import { type ComponentProps, useRef } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { spreadLabels } from '#features/pet/world/index.ts'
import type { Point } from '#shared/world/geometry.ts'
import { Anchor } from './anchor.tsx'
import { useSignBubble } from './feedback.ts'
import { useEachFrame, type WorldView } from './world-view.ts'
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

const SPREAD_EVERY_MS = 250

/** Lets the signs of places that stand close together rise over each other, and keeps them from under the HUD. */
export function SpreadSigns({ stage }: { stage: Element | null }) {
  const last = useRef(0)
  useEachFrame(() => {
    if (!stage || frameTime() - last.current < SPREAD_EVERY_MS) return
    last.current = frameTime()
    const signs = [...stage.querySelectorAll<HTMLElement>('.world-sign-place > div')]
    // What they say may lie over others, for a moment.
    spreadLabels(
      signs.filter((sign) => sign.parentElement!.style.visibility !== 'hidden'),
      '.world-sign',
      [...stage.querySelectorAll('.world-hud > [data-at^="top"] > *')],
    )
  })
  return null
}
