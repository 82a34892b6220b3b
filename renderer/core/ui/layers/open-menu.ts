import type { MouseEvent } from 'react'
import { type ContextMenuItem, useUi } from '../store.ts'

/** Opens a context menu where the pointer, or for the menu key the focus, is. */
export function menuAt(event: MouseEvent, items: ContextMenuItem[]): void {
  event.preventDefault()
  const { left, bottom } = event.currentTarget.getBoundingClientRect()
  // A button that was pressed with the keyboard tells no place.
  const fromKeys = event.type === 'click' && event.detail === 0
  const [x, y] = fromKeys ? [left, bottom] : [event.clientX, event.clientY]
  useUi.getState().showContextMenu(x, y, items)
}

/** Opens a menu that ends just above a button. */
export function menuAbove(button: Element, items: ContextMenuItem[]): void {
  const { left, top } = button.getBoundingClientRect()
  useUi.getState().showContextMenu(left, top - 8, items, true)
}
