import { memo, type ReactNode, useRef, useState } from 'react'
import { WalkerPet } from '#art/pet/walker-pet.tsx'
import type { Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { walkerPosition, type WalkerState } from '#shared/world/walking.ts'
import { walkTime } from '../walking/store.ts'
import { useWalk } from './use-walk.ts'

export const MAP_W = 480
export const MAP_H = 300

/** The scene is a size container, so these follow it without being measured. */
export const placeOnMap = ({ x, y }: Point): string =>
  `${((x / MAP_W) * 100).toFixed(3)}cqw ${((y / MAP_H) * 100).toFixed(3)}cqh`

export type WalkerExtra = (walker: Walker, state: WalkerState, size: number) => ReactNode

interface WalkerSpriteProps {
  walker: Walker
  size: number
  calm: boolean
  extra?: WalkerExtra
}

/** Draws itself again only when the pet turns, sets out or stops. */
export const WalkerSprite = memo(function WalkerSprite({ walker, size, calm, extra }: WalkerSpriteProps) {
  const box = useRef<HTMLDivElement>(null)
  const [state, setState] = useState(() => walkerPosition(walker, walkTime()))
  useWalk(walker, walkTime, (next) => {
    box.current!.style.translate = placeOnMap(next)
    box.current!.style.zIndex = String(Math.round(next.y))
    if (next.moving !== state.moving || next.left !== state.left || next.up !== state.up) setState(next)
  })
  const { appearance, stage, accessories, sleeping } = walker
  const { moving, left, up } = state
  return (
    <div ref={box} className="wld-walker" style={{ width: size }}>
      <WalkerPet {...{ appearance, stage, accessories, sleeping, size, calm, moving, left, up }} />
      {extra?.(walker, state, size)}
    </div>
  )
})
