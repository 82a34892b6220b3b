import type { MouseEvent } from 'react'
import { type ContextMenuItem, useUi } from './store.ts'

/** Opens a context menu where the pointer, or for the menu key the focus, is. */
export function menuAt(event: MouseEvent, items: ContextMenuItem[]): void {
  event.preventDefault()
  useUi.getState().showContextMenu(event.clientX, event.clientY, items)
}
