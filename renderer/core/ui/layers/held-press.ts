import type { KeyboardEvent, MouseEvent } from 'react'

/** A key that is held down would go on pressing: the same button again and again, and whatever takes its place. */
export function dropHeldPress(event: KeyboardEvent): void {
  if (event.repeat && (event.key === 'Enter' || event.key === ' ')) event.preventDefault()
}

let clicked: Element | null = null

/** For `onClickCapture`. After the first click of a double click the list may have moved up: the second would press the next row's button. */
export function dropStrayClick(event: MouseEvent): void {
  const button = event.target instanceof Element ? event.target.closest('button') : null
  if (event.detail < 2 || button === clicked) {
    clicked = button
    return
  }
  event.stopPropagation()
  // A form would be sent all the same.
  event.preventDefault()
}
