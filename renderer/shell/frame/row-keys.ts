import type { KeyboardEvent } from 'react'
import { arrowKeys } from '#core/ui/controls/controls.tsx'

/** The arrow keys go up and down a list of rows; left and right stay with whatever else wants them. */
export function rowKeys(event: KeyboardEvent<HTMLElement>): void {
  if (event.altKey || event.ctrlKey || /^Arrow(Left|Right)$/.test(event.key)) return
  arrowKeys(event, 'button:not(.icon-btn)', false)
}
