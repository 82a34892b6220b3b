import { isKeyFor } from '#core/ui/layers/keyboard.ts'
import type { ModeContext } from '../mode.ts'

/**
 * For games without pointer lock: Space and the arrows neither scroll the page nor press its buttons. `onKey` gets each
 * press that is the game's, so none in a text field, a menu or a pause.
 */
export function takeGameKeys({ core, scope }: ModeContext, onKey?: (event: KeyboardEvent) => void): void {
  function take(event: KeyboardEvent): void {
    if (!core.input.on || !isKeyFor(core.canvas, event)) return
    if (event.code === 'Space' || event.code.startsWith('Arrow')) event.preventDefault()
    onKey?.(event)
  }
  scope.listen(window, 'keydown', take, { capture: true })
}
