import { useRef } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { isFuture } from '../state/care-state.ts'
import { react } from '../state/reactions.ts'
import { act } from '../state/requests.ts'
import { usePet } from '../state/store.ts'

const LEAST_STEP_PX = 2
const TURNS = 5
const WITHIN_MS = 1500

/** Moving the pointer from side to side over the pet pets it. */
export function usePettingGesture() {
  const stroke = useRef({ dir: 0, turns: 0, since: 0 })
  function onPointerMove({ movementX }: { movementX: number }): void {
    if (!movementX || Math.abs(movementX) < LEAST_STEP_PX) return
    const held = stroke.current
    const restart = { turns: 0, since: wallTime() }
    if (restart.since - held.since > WITHIN_MS) Object.assign(held, restart)
    if (held.dir && Math.sign(movementX) !== held.dir) held.turns++
    held.dir = Math.sign(movementX)
    if (held.turns < TURNS) return
    Object.assign(held, restart)
    if (isFuture(usePet.getState().readyAt.pet)) react('love', 1400)
    else void act('pet')
  }
  return { onPointerMove }
}
