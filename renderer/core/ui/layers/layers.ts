import { type RefObject, useEffectEvent, useLayoutEffect } from 'react'
import { isTyping } from '../controls/typing.ts'
import { focusFirstOf, focusNear, lastOutside, REACHABLE, TAKES_KEYS } from './lost-focus.ts'
import { type Layer, layers, type OpenLayer } from './open-layers.ts'

/** Where the focus was in a layer that went: React's strict mode takes each away once and brings it back. */
const lastInside = new WeakMap<Element, Element>()

/** On the document, so that a window listener for Escape finds `defaultPrevented` set. */
function onKeyDown(event: KeyboardEvent): void {
  const top = layers.at(-1)
  if (!top || event.defaultPrevented || event.isComposing) return
  if (event.key === 'Escape') {
    event.preventDefault()
    // One held key must not close everything.
    if (!event.repeat) top.close()
  } else if (event.key === 'Tab' && top.trap) {
    reachTexts(top.element)
    const inside = [...top.element.querySelectorAll<HTMLElement>(REACHABLE)].filter(isTabStop)
    const at = document.activeElement
    const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
    // The focus may also lie on something that is no stop itself, such as a heading after the last one.
    if (top.element.contains(at) && inside.some((stop) => at!.compareDocumentPosition(stop) & ahead)) return
    event.preventDefault()
    inside.at(event.shiftKey ? -1 : 0)?.focus()
  }
}

/**
 * A page of mere text that is longer than its room becomes a stop of its own: only what has the focus is scrolled by the
 * arrow keys. Such pages carry `data-scrolls`.
 */
export function reachTexts(layer: Element): void {
  for (const page of layer.querySelectorAll<HTMLElement>('[data-scrolls]')) {
    page.removeAttribute('tabindex')
    if (page.scrollHeight > page.clientHeight + 1 && !page.querySelector(REACHABLE)) page.tabIndex = 0
  }
}

/** Of a group of tabs or choices only the chosen one is. */
const isTabStop = (element: HTMLElement) =>
  element.tabIndex >= 0 && (element.checkVisibility?.({ visibilityProperty: true }) ?? true)

function onMouseDown(event: MouseEvent): void {
  const { target, detail } = event
  const top = layers.at(-1)
  // The second half of a double click would close what the first has just opened.
  if (!top || detail > 1 || !(target instanceof Element) || top.element.contains(target)) return
  // Toasts lie over everything and belong to no layer.
  if (target.closest('.toast-stack') || top.closesOn?.(target) === false) return
  top.close()
  // Whoever was writing before writes on, as after Escape.
  if (isTyping(top.opener) && !isTyping(target) && !target.closest(TAKES_KEYS)) event.preventDefault()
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

/** Puts a layer on top; the result takes it away and gives the focus back. */
function openLayer(layer: Layer): () => void {
  const { element, under } = layer
  const active = document.activeElement
  const open: OpenLayer = { ...layer, opener: element.contains(active) ? lastOutside(element) : active }
  if (under) layers.unshift(open)
  else layers.push(open)
  const before = lastInside.get(element)
  if (before) focusFirstOf([before])
  return () => {
    const at = layers.indexOf(open)
    layers.splice(at, 1)
    // What was opened from here goes back to where this came from.
    for (const above of layers.slice(at)) if (element.contains(above.opener)) above.opener = open.opener
    const focus = document.activeElement
    const inside = element.contains(focus)
    if (inside && focus) lastInside.set(element, focus)
    if (at < layers.length || (focus && focus !== document.body && !inside)) return
    const { opener } = open
    // It may be gone, or seen only while its row has the focus.
    if (opener && opener !== document.body && (focusFirstOf([opener]) || focusNear(opener))) return
    layers.at(-1)?.element.focus({ preventScroll: true })
  }
}

/** Makes the component's element a layer for as long as it is mounted. */
export function useLayer(
  element: RefObject<HTMLElement | null>,
  { close, trap, closesOn, under }: Omit<Layer, 'element'>,
): void {
  const onClose = useEffectEvent(close)
  const closes = useEffectEvent((target: Element) => closesOn?.(target) ?? true)
  useLayoutEffect(() => {
    if (element.current)
      return openLayer({ element: element.current, close: onClose, trap, closesOn: closes, under })
  }, [element, trap, under])
}
