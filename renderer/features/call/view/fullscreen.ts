import { isPressable } from '#core/ui/controls/typing.ts'
import { focusFirstOf } from '#core/ui/layers/keyboard.ts'
import { callEngine } from '../door.ts'

/** Fills the screen with an element, or ends it when anything does already. */
export function toggleFullscreen(element: Element | null): void {
  const ignore = () => {}
  if (document.fullscreenElement) return void document.exitFullscreen().catch(ignore)
  callEngine.wake('tela cheia')
  const { activeElement } = document
  // The browser takes the keyboard from a text or game that can't be seen meanwhile. To a button it must not go back:
  // whoever plays on with Space would press that.
  const writeOn = () => {
    if (document.fullscreenElement) return
    document.removeEventListener('fullscreenchange', writeOn)
    if (!isPressable(activeElement)) focusFirstOf([activeElement])
  }
  element
    ?.requestFullscreen()
    .then(() => document.addEventListener('fullscreenchange', writeOn))
    .catch(ignore)
}
