import { useEffectEvent, useLayoutEffect } from 'react'
import { createFrameLoop } from '#core/graphics/frames.ts'
import { type Walk, walkerPosition, type WalkerState } from '#shared/world/walking.ts'

/** Each gives whether it is still moving. */
const walks = new Set<() => boolean>()

const loop = createFrameLoop(() => {
  for (const step of walks) if (!step()) walks.delete(step)
  if (!walks.size) loop.stop()
})

/**
 * Calls `place` with where a walker is: now, and at every frame while it walks. So `place` writes to the element itself,
 * and has React draw only what isn't its place. `clock` is the server's time.
 */
export function useWalk(walk: Walk, clock: () => number, place: (state: WalkerState) => void): void {
  const onPlace = useEffectEvent(place)
  useLayoutEffect(() => {
    const step = () => {
      const state = walkerPosition(walk, clock())
      onPlace(state)
      return state.moving
    }
    if (!step()) return
    walks.add(step)
    loop.start()
    return () => void walks.delete(step)
  }, [walk, clock])
}
