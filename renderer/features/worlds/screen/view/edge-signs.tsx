import { useRef, useState } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import type { Point } from '#shared/world/geometry.ts'
import { turnBetween, yawToward } from './camera-lead.ts'
import { isOnScreen, useEachFrame } from './world-view.ts'
import './edge-signs.css'

export interface Place {
  id: string
  label: string
  at: Point
  /** Above the ground, in world units. */
  lift: number
}

const LOOK_EVERY_MS = 250
/** Farther round than this, in radians, it stays at its side: right behind the pet, each step would change it. */
const BEHIND = 2.6

interface EdgeSignsProps<P extends Place> {
  places: readonly P[]
  onPick: (place: P) => void
}

/** Names what lies outside the picture, at the side to which one turns for it. */
export function EdgeSigns<P extends Place>({ places, onPick }: EdgeSignsProps<P>) {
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
      .filter(({ at, lift }) => {
        const point = world.project(world.ground(at, lift))
        const isInside = point.x > 0 && point.x < width && point.y > 0 && point.y < height
        return !(isOnScreen(point) && isInside)
      })
      .map(({ id, at }) => ({
        id,
        turn: turnBetween(world.yaw(), yawToward({ x: at.x - me.x, y: at.y - me.y })),
      }))
      .sort((a, b) => Math.abs(a.turn) - Math.abs(b.turn))
    const isAt = (ids: string, id: string) => ids.split(',').includes(id)
    const at = (isLeft: boolean) =>
      outside
        .filter(({ id, turn }) => {
          const isKept = Math.abs(turn) > BEHIND && (isAt(sides.left, id) || isAt(sides.right, id))
          return (isKept ? isAt(sides.left, id) : turn > 0) === isLeft
        })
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
