import { useEffect, useEffectEvent } from 'react'
import { hasKeyboard, isKeyFor } from '#core/ui/layers/keyboard.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'

const REPEAT_MS = 60
const SLOTS = ['Digit1', 'Digit2', 'Digit3', 'Digit4', 'Digit5']

/** What the hand does in the world on the screen; null while the user may not act there. */
let work: (() => void) | null = null
let repeat: ReturnType<typeof setInterval> | undefined
let isShiftDown = false

/** Shift works on a single tile. */
export const isShiftHeld = (): boolean => isShiftDown

/** Uses once what is in hand. */
export function workOnce(): void {
  if (isOnTop(worldOnScreen())) work?.()
}

/** Uses what is in hand now, and again and again until it is called with false. */
export function startStopUse(on: boolean): void {
  clearInterval(repeat)
  if (!on) return
  workOnce()
  repeat = setInterval(() => {
    // A key that is held while a dialog opens mustn't work on behind it.
    if (isOnTop(worldOnScreen())) work?.()
    else startStopUse(false)
  }, REPEAT_MS)
}

interface HandOptions {
  isLive: boolean
  /** E was pressed, and no panel is open. */
  openBag: () => void
  /** Asked far more often than a tool can strike. Without it there is nothing to work on here. */
  work?: () => void
}

/** The keys of a world in which the user carries a bag: E opens it, 1 to 5 pick from it, Space and F use it. */
export function useHand({ isLive, openBag, work: use }: HandOptions): void {
  const onBag = useEffectEvent(openBag)
  const onWork = useEffectEvent(() => use?.())

  useEffect(() => {
    const { signal, abort } = endable()
    const followShift = (event: KeyboardEvent) => void (isShiftDown = event.shiftKey)
    addEventListener('keydown', followShift, { signal, capture: true })
    addEventListener('keyup', followShift, { signal, capture: true })
    addEventListener('blur', () => void (isShiftDown = false), { signal })
    return abort
  }, [])

  useEffect(() => {
    if (!isLive) return
    const mine = () => onWork()
    work = mine
    const { signal, abort } = endable()
    addEventListener('keydown', (event) => onKeyDown(event, () => onBag()), { signal })
    addEventListener('keyup', ({ code }) => isUseKey(code) && startStopUse(false), { signal })
    addEventListener('blur', () => startStopUse(false), { signal })
    return () => {
      abort()
      startStopUse(false)
      if (work === mine) work = null
    }
  }, [isLive])
}

function endable() {
  const ending = new AbortController()
  return { signal: ending.signal, abort: () => ending.abort() }
}

const isUseKey = (code: string) => code === 'Space' || code === 'KeyF'

function onKeyDown(event: KeyboardEvent, openBag: () => void): void {
  const { code, repeat: isRepeat } = event
  if (event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey) return
  const { ui, sel } = useFarm.getState()
  const isMine = isKeyFor(worldOnScreen(), event)
  if (code === 'KeyE') {
    const panel = [...document.querySelectorAll('.farm-sheet')].at(-1)
    if (!isMine && !(panel && hasKeyboard(panel))) return
    event.preventDefault()
    if (isRepeat) return
    if (ui) farm.open(null)
    else openBag()
    return
  }
  if (ui || !isMine) return
  const slot = SLOTS.indexOf(code)
  if (slot >= 0) farm.pick(slot === sel ? -1 : slot)
  if (!isUseKey(code)) return
  event.preventDefault()
  if (!isRepeat) startStopUse(true)
}
