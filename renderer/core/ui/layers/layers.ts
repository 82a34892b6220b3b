import { type RefObject, use, useEffectEvent, useLayoutEffect } from 'react'
import { isTyping } from '../controls/typing.ts'
import { DialogEntry } from '../dialogs/dialog-entry.ts'
import { focusBack } from './keyboard.ts'
import { addLayer, type Layer, topLayer } from './open-layers.ts'

/** On the document, so that a window listener for Escape finds `defaultPrevented` set. */
function onKeyDown(event: KeyboardEvent): void {
  const { key, target } = event
  const top = topLayer()
  if (!top || event.defaultPrevented || event.isComposing) return
  // What has come by itself while one was writing below is reached with the next Tab.
  if (key === 'Tab' && isTyping(target) && top.element.ariaModal && !top.element.contains(target as Node))
    top.element.focus()
  if (key !== 'Escape') return
  event.preventDefault()
  // One held key must not close everything.
  if (!event.repeat) top.close()
}

function onMouseDown({ target, detail }: MouseEvent): void {
  const top = topLayer()
  // The second half of a double click would close what the first has just opened.
  if (!top || detail > 1 || !(target instanceof Element) || top.element.contains(target)) return
  // Toasts lie over everything and belong to no layer.
  if (!target.closest('.toast-stack') && top.closesOn?.(target) !== false) top.close()
}

let pressedOn: EventTarget | null = null

/**
 * Held down, Enter begins new lines and no more. It would press a button or send a form again and again, also one that asks
 * and then buys, and go on in whatever gets the focus next: a closed dialog would open again, a half-written message go out.
 */
function onHeldKey(event: KeyboardEvent): void {
  const { target, repeat, key } = event
  if (!repeat) pressedOn = target
  if (!repeat || key !== 'Enter' || (target === pressedOn && target instanceof HTMLTextAreaElement)) return
  event.preventDefault()
  event.stopPropagation()
}

if (globalThis.document) {
  document.addEventListener('keydown', onHeldKey, true)
  document.addEventListener('keydown', onKeyDown)
  document.addEventListener('mousedown', onMouseDown, true)
}

/** Makes the component's element a layer for as long as it is mounted. */
export function useLayer(
  element: RefObject<HTMLElement | null>,
  { close, closesOn }: Omit<Layer, 'element' | 'entry'>,
): void {
  const entry = use(DialogEntry)
  const onClose = useEffectEvent(close)
  const closes = useEffectEvent((target: Element) => closesOn?.(target) ?? true)
  useLayoutEffect(() => {
    const { current } = element
    const remove = addLayer({ element: current!, entry, close: onClose, closesOn: closes })
    return () => {
      remove()
      // React takes it out of the page after this; its strict mode only seems to.
      queueMicrotask(() => current!.isConnected || focusBack())
    }
  }, [element, entry])
}
