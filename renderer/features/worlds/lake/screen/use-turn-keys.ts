/*
 * Listens for keydown on the window and hands `turn` a signed angle, leaving alone keys already
 * handled, combined with Ctrl, Meta or Alt, or not meant for the world.
 */
import { useEffect, useEffectEvent } from 'react'
import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'

/**
 * Physical key codes, whatever the keyboard layout; 0.35 radians is about 20 degrees.
 */
const TURNS: Partial<Record<string, number>> = { KeyQ: 0.35, KeyE: -0.35 }

/** Turns the camera by Q and E. */
export function useTurnKeys(turn: (radians: number) => void): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const radians = TURNS[event.code]
    const isForOthers = event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey
    if (radians && !isForOthers && isKeyFor(worldOnScreen(), event)) turn(radians)
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event)
    addEventListener('keydown', listen)
    return () => removeEventListener('keydown', listen)
  }, [])
}
