import type { ComponentProps } from 'react'
import type { Point } from '#shared/world/geometry.ts'
import type { ScreenPoint } from '../../stage/world-controller.ts'
import { useAnchor, useWorldView, type WorldView } from './world-view.ts'
import './world-stage.css'

export interface AnchorProps extends ComponentProps<'div'> {
  at: Point
  /** Above the ground, in world units. */
  lift?: number
  /** Asked at each frame. */
  when?: (view: WorldView) => boolean
  place?: (element: HTMLElement, point: ScreenPoint) => void
}

/** Its children stand centred over a point of the map. */
export function Anchor({ at, lift, when, place, className = '', ...rest }: AnchorProps) {
  const view = useWorldView()
  const ref = useAnchor<HTMLDivElement>(() => (!when || when(view)) && { at, lift }, place)
  return <div ref={ref} className={`world-anchor ${className}`.trimEnd()} {...rest} />
}
