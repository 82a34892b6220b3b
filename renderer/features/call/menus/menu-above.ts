import { type ContextMenuItem, useUi } from '#core/ui/store.ts'

/** Opens a menu that ends just above a button. */
export function menuAbove(button: Element, items: ContextMenuItem[]): void {
  const { left, top } = button.getBoundingClientRect()
  useUi.getState().showContextMenu(left, top - 8, items, true)
}
