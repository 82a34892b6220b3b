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
  const stroke = useRef({ dir: 0, turns: 0, since: 0, step: 0 })
  function onPointerMove({ movementX }: { movementX: number }): void {
    const held = stroke.current
    // The faster the display, the smaller the steps in which it tells of the same stroke.
    const step = (held.step += movementX)
    if (Math.abs(step) < LEAST_STEP_PX) return
    held.step = 0
    const restart = { turns: 0, since: wallTime() }
    if (restart.since - held.since > WITHIN_MS) Object.assign(held, restart)
    if (held.dir && Math.sign(step) !== held.dir) held.turns++
    held.dir = Math.sign(step)
    if (held.turns < TURNS) return
    Object.assign(held, restart)
    if (isFuture(usePet.getState().readyAt.pet)) react('love', 1400)
    else void act('pet')
  }
  return { onPointerMove }
}
