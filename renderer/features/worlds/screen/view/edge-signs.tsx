import { useRef, useState } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { Point } from '#shared/world/geometry.ts'
import { turnBetween, yawToward } from './camera-lead.ts'
import { isOnScreen, useEachFrame, type WorldView } from './world-view.ts'
import './edge-signs.css'

export interface Place {
  id: string
  label: string
  at: Point
  /** Above the ground, in world units. */
  lift: number
  /** Asked at each frame. */
  when?: (view: WorldView) => boolean
}

const LOOK_EVERY_MS = 250

interface EdgeSignsProps {
  places: readonly Place[]
  onPick: (place: Place) => void
}

/** Names what lies outside the picture, at the side to which one turns for it. */
export function EdgeSigns({ places, onPick }: EdgeSignsProps) {
  const ref = useRef<HTMLDivElement>(null)
  const last = useRef(0)
  /** The ids at each side, what is least far round first. */
  const [sides, setSides] = useState({ left: '', right: '' })

  useEachFrame((view) => {
    const { world, me } = view
    if (!world || !me || !ref.current || frameTime() - last.current < LOOK_EVERY_MS) return
    last.current = frameTime()
    const { offsetWidth: width, offsetHeight: height } = ref.current
    const outside = places
      .filter(({ at, lift, when }) => {
        const point = world.project(world.ground(at, lift))
        const isInside = point.x > 0 && point.x < width && point.y > 0 && point.y < height
        return !(isOnScreen(point) && isInside) && (!when || when(view))
      })
      .map(({ id, at }) => ({
        id,
        turn: turnBetween(world.yaw(), yawToward({ x: at.x - me.x, y: at.y - me.y })),
      }))
      .sort((a, b) => Math.abs(a.turn) - Math.abs(b.turn))
    const at = (isLeft: boolean) =>
      outside
        .filter(({ turn }) => turn > 0 === isLeft)
        .map(({ id }) => id)
        .join()
    const [left, right] = [at(true), at(false)]
    if (left !== sides.left || right !== sides.right) setSides({ left, right })
  })

  const side = (name: 'left' | 'right') => (
    <div data-side={name}>
      {sides[name].split(',').map((id) => {
        const place = places.find((place) => place.id === id)
        return (
          place && (
            <Piece
              key={id}
              className="edge-sign"
              title={`Olhar para: ${place.label}`}
              onClick={() => onPick(place)}
            >
              <Icon name={name === 'left' ? 'chevronLeft' : 'chevronRight'} size={12} />
              {place.label}
            </Piece>
          )
        )
      })}
    </div>
  )
  return (
    <div ref={ref} className="edge-signs">
      {side('left')}
      {side('right')}
    </div>
  )
}
