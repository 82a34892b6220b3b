import { useCallback, useEffect, useState } from 'react'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { createSteering, type Direction, MOVE_KEYS, type MoveOptions } from './steering.ts'
import { worldOnScreen } from './world-on-screen.ts'

const REFRESH_MS = 200

/** The worlds on the screen that take keys. Only the newest one hears them. */
const listening: { letGo: () => void }[] = []

interface MoveKeysOptions extends MoveOptions {
  enabled: boolean
}

/** Walks by W A S D, the arrows or a stick. It only says where to: `move` is asked once for each change of direction. */
export function useMoveKeys({ enabled, ...options }: MoveKeysOptions) {
  const [steering] = useState(createSteering)
  useEffect(() => steering.follow(options))

  useEffect(() => {
    if (!enabled) return
    listening.at(-1)?.letGo()
    listening.push(steering)
    steering.update()
    const refresh = setInterval(() => {
      // A key that is held while a dialog opens mustn't walk the pet on behind it.
      if (isOnTop(worldOnScreen())) steering.refresh()
      else steering.letGo()
    }, REFRESH_MS)

    function onKeyDown(event: KeyboardEvent): void {
      if (listening.at(-1) !== steering) return
      if (event.key === 'Shift') return steering.setShift(true)
      const isForOthers = event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey
      if (!MOVE_KEYS[event.code] || isForOthers || !isKeyFor(worldOnScreen(), event)) return
      event.preventDefault()
      steering.press(event.code)
    }
    function onKeyUp(event: KeyboardEvent): void {
      if (event.key === 'Shift') steering.setShift(false)
      else if (MOVE_KEYS[event.code]) steering.release(event.code)
    }
    const ended = new AbortController()
    const { signal } = ended
    addEventListener('keydown', onKeyDown, { signal })
    addEventListener('keyup', onKeyUp, { signal })
    addEventListener('blur', () => steering.letGo(), { signal })
    document.addEventListener('visibilitychange', () => document.hidden && steering.letGo(), { signal })
    return () => {
      ended.abort()
      clearInterval(refresh)
      steering.letGo()
      listening.splice(listening.indexOf(steering), 1)
    }
  }, [enabled, steering])

  const setStick = useCallback(
    (way: Direction | null): void => {
      if (steering.setStick(way) && listening.at(-1) === steering) steering.update()
    },
    [steering],
  )
  return { setStick }
}
