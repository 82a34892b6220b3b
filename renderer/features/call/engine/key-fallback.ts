/*
 * Turns keys and mouse buttons pressed in the page into one held-or-not signal for push-to-talk.
 * Presses are compared with the shortcuts stored for the device, read anew at each press, so a
 * changed key counts at once. One code is held at a time, and its release, a lost focus or the
 * returned stop function ends it.
 */
import { useSession } from '#core/session/store.ts'
import { isTyping } from '#core/ui/controls/typing.ts'
import type { CustomShortcut } from '#shared/host/device-config.ts'
import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'

/** Windows codes of the mouse buttons that can be a key, by the browser's numbers. */
const BUTTONS: Record<number, number> = { 1: 4, 3: 5, 4: 6 }

function talkKeys(): CustomShortcut[] {
  const shortcuts = useSession.getState().device?.shortcuts
  return shortcuts ? talkShortcuts(shortcuts) : []
}

/** Where the host can't watch the push-to-talk key, the page hears it while it has the focus. */
export function listenForKey(onChange: (held: boolean) => void): () => void {
  let heldCode = 0
  const press = (code: number, event: KeyboardEvent | MouseEvent) => {
    const fits = ({ vk, modifiers = {} }: CustomShortcut) =>
      vk === code &&
      (!modifiers.ctrl || event.ctrlKey) &&
      (!modifiers.alt || event.altKey) &&
      (!modifiers.shift || event.shiftKey)
    // A held code also swallows the repeated keydown events of a key that stays down.
    if (heldCode || isTyping(event.target) || !talkKeys().some(fits)) return
    heldCode = code
    onChange(true)
  }
  const release = (code = heldCode) => {
    if (!heldCode || code !== heldCode) return
    heldCode = 0
    onChange(false)
  }
  const end = new AbortController()
  const options = { signal: end.signal, capture: true }
  // A key without a Windows code becomes -1, as does the left mouse button below.
  addEventListener('keydown', (event) => press(keyCodeToVk(event.code) ?? -1, event), options)
  addEventListener('keyup', ({ code }) => release(keyCodeToVk(code) ?? -1), options)
  addEventListener('mousedown', (event) => press(BUTTONS[event.button] ?? -1, event), options)
  addEventListener('mouseup', (event) => release(BUTTONS[event.button] ?? -1), options)
  // A key let go in another window sends no keyup here.
  addEventListener('blur', () => release(), options)
  return () => {
    end.abort()
    release()
  }
}
