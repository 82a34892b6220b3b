import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'
import { useSession } from '../../session/store.ts'
import { isPressable, isTyping } from '../controls/typing.ts'
import { isPlaying } from '../play/playing.ts'
import { isOnTop } from './open-layers.ts'

/** An element and what stood beside it. */
interface Level {
  element: Element
  beside: (Element | null)[]
}

const REACHABLE =
  ':is(a[href], button, input, select, textarea):not(:disabled, [tabindex="-1"]), [tabindex]:not(a, button, input, select, textarea)'

/**
 * For a row whose buttons cost something: when the pressed one is spent, the keyboard stays on the row. On the next
 * button, whoever taps Enter would buy or sell that, too.
 */
export const keepsFocus = { tabIndex: -1, 'data-keeps-focus': true } as const

/** Where the keyboard was, from the inside out. Whoever points has their own place: the pointer. */
const places = new WeakMap<Element, Level[]>()
let byKeys = false

/** Whether the pointer was used last. What has the focus doesn't tell: a press may have left it in a text. */
let isPointing = false
export const isByPointer = (): boolean => isPointing

function onFocusIn({ target }: FocusEvent): void {
  if (isTyping(target)) lastField = target as HTMLElement
  // A text always counts as visible. One that gets the keyboard back at a click may be gone with it.
  byKeys = !isPointing && target instanceof Element && target.matches(':focus-visible')
}

/**
 * Whoever is writing goes on when the field is gone: the next space would press the button beside it. Capitals, accents and
 * corrections are part of it.
 */
function onKeyDown({ target, key, repeat }: KeyboardEvent): void {
  // One may go on talking with a held key.
  isPointing &&= repeat
  if (isTyping(target)) byKeys = /^(Enter|Tab|Escape|Arrow)/.test(key)
}

/** Comes also right before the element is taken out of the page, and when it is hidden. */
function onFocusOut({ target }: FocusEvent): void {
  // A canvas or a world has it for the keys of a game. Whoever plays goes on pressing Space when something takes them
  // out of it. In a chat that may end at any time one writes on after Enter, too.
  if (!byKeys || !(target instanceof Element) || target.matches('canvas, [data-takes-keys]')) return
  const levels: Level[] = []
  for (
    let element: Element | null = target;
    // From a dialog there is no way on into the page: Space would press whatever comes first there.
    element && element !== document.body && !element.matches('.layer-root');
    element = element.parentElement
  )
    levels.push({ element, beside: [element.nextElementSibling, element.previousElementSibling] })
  places.set(target, levels)
  // Whatever replaces it may want the focus for itself.
  setTimeout(() => {
    if (byKeys && !target.checkVisibility() && document.activeElement === document.body) focusNear(target)
  })
}

/**
 * Goes on beside an element that is gone, such as a deleted row or a button that did its work: the browser would leave
 * the keyboard at the top of the page. False when nothing is there, or the element was never reached with the keyboard.
 */
export function focusNear(gone: Element): boolean {
  const levels = places.get(gone) ?? []
  const removed = levels.findLastIndex(({ element }) => !element.isConnected)
  const keeper = levels.findIndex(({ element }) => element.matches('[data-keeps-focus]'))
  return levels
    .slice(Math.max(0, removed, keeper))
    .some(({ element, beside }) => [element, ...beside].some((near) => near?.isConnected && focusIn(near)))
}

/** Back to an element that was disabled for a while, or near it when it stays so or went away meanwhile. */
export function focusAgain(element: Element): void {
  if (!(element instanceof HTMLElement) || document.activeElement !== document.body) return
  element.focus({ preventScroll: true })
  setTimeout(() => {
    if (document.activeElement === document.body) focusNear(element)
  })
}

function focusIn(element: Element): boolean {
  return focusFirstOf([
    ...(element.matches(REACHABLE) ? [element] : []),
    ...element.querySelectorAll(REACHABLE),
  ])
}

/** Gives the focus to the first one that takes it: hidden and disabled ones refuse. */
export function focusFirstOf(candidates: Iterable<Element>): boolean {
  return [...candidates].some((candidate) => {
    // Scrolling there would take the reader from the newest messages. Whoever points needs no ring around a button.
    const focusVisible = isPointing && !isTyping(candidate) ? false : undefined
    if (candidate instanceof HTMLElement) candidate.focus({ preventScroll: true, focusVisible })
    return document.activeElement === candidate
  })
}

/** The text field that had the keyboard last. */
let lastField: HTMLElement | null = null

const isTalkKey = ({ code }: KeyboardEvent) => {
  const shortcuts = useSession.getState().device?.shortcuts
  return shortcuts !== undefined && talkShortcuts(shortcuts).some(({ vk }) => vk === keyCodeToVk(code))
}

/** Letters that no field takes go on where one wrote last: a click beside the text has taken the keyboard there. */
function onLetter(event: KeyboardEvent): void {
  const { target, key, repeat, ctrlKey, altKey, metaKey } = event
  if (isTyping(target) || key.length > 1 || repeat || ctrlKey || altKey || metaKey) return
  // Space presses what the keyboard has reached.
  if (key === ' ' && !isPointing) return
  if (target instanceof Element && target.closest('canvas, [data-takes-keys]')) return
  if (isPlaying() || isTalkKey(event) || !lastField?.checkVisibility() || !isOnTop(lastField)) return
  lastField.focus({ preventScroll: true })
}

/** A press on a button takes the keyboard from the text only if what it opens wants it. */
function onPress({ target, detail }: MouseEvent): void {
  const text = writing
  writing = null
  if (!detail || !text || !isPressable(target)) return
  setTimeout(() => {
    const { activeElement: active } = document
    if (
      (active === document.body || active?.contains(target as Node)) &&
      text.checkVisibility() &&
      isOnTop(text)
    )
      text.focus({ preventScroll: true })
  })
}
let writing: HTMLElement | null = null
/** The text from which the present press has taken the keyboard. */
export const textBefore = (): HTMLElement | null => writing

if (globalThis.document) {
  addEventListener('keydown', onLetter, true)
  addEventListener('click', onPress)
  document.addEventListener('focusin', onFocusIn, true)
  document.addEventListener('focusout', onFocusOut, true)
  document.addEventListener('keydown', onKeyDown, true)
  const onPointerDown = (event: PointerEvent) => {
    byKeys = false
    isPointing = true
    writing = isTyping(document.activeElement) ? (document.activeElement as HTMLElement) : null
    // The second half of a double click meets a button that is at work already. No `mousedown` comes there, but the
    // browser would still take the focus from the text.
    if (event.target instanceof Element && event.target.closest('button:disabled')) event.preventDefault()
  }
  document.addEventListener('pointerdown', onPointerDown, true)
}
