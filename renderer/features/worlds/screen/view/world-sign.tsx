import { type ComponentProps, useRef } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { spreadLabels } from '#features/pet/world/index.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { Anchor, type AnchorProps } from './anchor.tsx'
import { useSignBubble } from './feedback.ts'
import { moveWhole, useEachFrame, type WorldView } from './world-view.ts'
import './world-stage.css'

/** Where a sign hangs. It makes room for its neighbours and for the HUD. */
export const SignPlace = ({ children, ...rest }: Omit<AnchorProps, 'className' | 'place'>) => (
  <Anchor {...rest} place={moveWhole} className="world-sign-place">
    <div>{children}</div>
  </Anchor>
)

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
    <SignPlace at={at} lift={lift} when={when}>
      <Piece className={`world-sign ${className}`.trimEnd()} {...rest} />
      {said && <SpeechBubble role="status">{said}</SpeechBubble>}
    </SignPlace>
  )
}

const SPREAD_EVERY_MS = 250
/** A sign that had to rise higher, over two others, would seem to name something else. */
const MOST_RISE = 40
/** Nearer to the picture's upper edge, half of it would be cut off. */
const TOP_EDGE = 20

/**
 * Lets the signs of places that stand close together rise over each other, and keeps them from under the HUD. Where far
 * away too many crowd, some wait until the pet comes nearer.
 */
export function SpreadSigns({ stage }: { stage: Element | null }) {
  const last = useRef(0)
  useEachFrame(({ world, me }) => {
    if (!stage || frameTime() - last.current < SPREAD_EVERY_MS) return
    last.current = frameTime()
    const picture = stage.getBoundingClientRect()
    const places = [...stage.querySelectorAll<HTMLElement>('.world-sign-place')]
      .filter(({ style }) => style.visibility !== 'hidden')
      .map((place) => {
        const { left, top } = place.getBoundingClientRect()
        return { sign: place.firstElementChild as HTMLElement, x: left - picture.left, y: top - picture.top }
      })
    const isInside = ({ x, y }: Point) => x > 0 && x < picture.width && y > 0 && y < picture.height
    const inside = places.filter(isInside)
    // What they say may lie over others, for a moment.
    const lifts = spreadLabels(
      inside.map(({ sign }) => sign),
      '.world-sign',
      [...stage.querySelectorAll('.world-hud > [data-at^="top"] > *')],
      [...stage.querySelectorAll('.world-hud > [data-at^="bottom"] > *, .world-hud > .wld-chat, .edge-sign')],
    )
    const pet = me && world?.project(world.ground(me))
    const isFar = (place: Point) => pet && distance(place, pet) > picture.height / 3
    const isCut = ({ y }: Point, lift: number) => lift > 0 && Math.max(y, TOP_EDGE) - lift < TOP_EDGE
    const shown = new Set(
      inside.filter((place, i) => !isCut(place, lifts[i]) && (lifts[i] < MOST_RISE || !isFar(place))),
    )
    for (const place of places) place.sign.toggleAttribute('data-out', !shown.has(place))
  })
  return null
}
