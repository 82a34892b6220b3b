import { type MouseEvent, useEffect } from 'react'
import { isTypingOrModal, WORLDS } from './blocked.ts'

/**
 * Gives a world the focus, or its keys would be the panel's, which has it on a tab. The result is for `onMouseDown`: a
 * button that was clicked would keep the focus, and Enter would press it again instead of opening the chat.
 */
export function useSceneFocus(root: HTMLElement | null, live: boolean) {
  useEffect(() => {
    if (live && root && !isTypingOrModal(document.activeElement)) root.focus({ preventScroll: true })
  }, [live, root])
  return function keepFocus(event: MouseEvent): void {
    if (!(event.target instanceof Element && event.target.closest('button'))) return
    event.preventDefault()
    root?.focus({ preventScroll: true })
  }
}

/**
 * From a world's button back to the world itself, for who goes on: Space would press that button again, or the one that
 * takes its place, instead of using what is in hand.
 */
export function leaveButton(): void {
  const button = document.activeElement?.closest('button')
  button?.closest<HTMLElement>(WORLDS)?.focus({ preventScroll: true })
}
