import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'
import { useCall } from '../../call/store.ts'
import { useSession } from '../../session/store.ts'
import { isByPointer, isPressable, isTyping, isWriting } from '../controls/typing.ts'
import { isPlaying } from '../play/playing.ts'
import { isOnTop } from './open-layers.ts'

export const REACHABLE =
  ':is(a[href], button, input, select, textarea):not(:disabled, [tabindex="-1"]), [tabindex]:not(a, button, input, select, textarea)'

/** A game or world, which takes keys wherever its focus is. */
export const TAKES_KEYS = 'canvas, [data-takes-keys]'

/**
 * For a row whose buttons cost something: when the pressed one is spent, the keyboard stays on the row. On the next
 * button, whoever taps Enter would buy or sell that, too.
 */
export const keepsFocus = { tabIndex: -1, 'data-keeps-focus': true } as const

/** What has had the keyboard and is still there, the last one at the end. */
let visited: Element[] = []
let isPressing = false

export const lastOutside = (layer: Element): Element | null =>
  visited.findLast((element) => element.isConnected && !layer.contains(element)) ?? null

const isText = (element: EventTarget | null): element is HTMLElement =>
  isTyping(element) && !(element as Element).matches('select, [readonly], [data-takes-keys]')

function onFocusIn({ target, relatedTarget: before }: FocusEvent): void {
  if (!(target instanceof Element)) return
  visited = [...visited.filter((element) => element !== target && element.isConnected), target]
  // Whoever presses a button while they write goes on writing, unless what it opens wants the keyboard.
  if (isPressing && isText(before) && isPressable(target)) before.focus({ preventScroll: true })
}

/** What is written or pasted after a click elsewhere goes to the text that one was in last. */
function onKeyDown(event: KeyboardEvent): void {
  const { target, key, ctrlKey, altKey, metaKey } = event
  const isShortcut = (ctrlKey || altKey || metaKey) && !event.getModifierState('AltGraph')
  const isMeant = isShortcut ? ctrlKey && /^v$/i.test(key) : /^(.|Dead|Backspace)$/u.test(key)
  if (!isMeant || event.repeat || isTyping(target) || (key === ' ' && isPressable(target))) return
  if ((target as Element).closest?.(TAKES_KEYS) || (!isShortcut && isTalkKey(event))) return
  // While a game runs, only its own texts count.
  const place = isPlaying() ? '.play-stage *' : '*'
  const isOpen = (text: Element) => text.matches(place) && text.checkVisibility() && isOnTop(text)
  visited.filter(isText).findLast(isOpen)?.focus({ preventScroll: true })
}

function isTalkKey({ code }: KeyboardEvent): boolean {
  const { device } = useSession.getState()
  if (device?.audio.inputMode !== 'ptt' || !useCall.getState().channelId) return false
  return talkShortcuts(device.shortcuts).some(({ vk }) => vk === keyCodeToVk(code))
}

/** What stood around an element that has lost the keyboard, from the inside out. */
const surroundings = new WeakMap<Element, Element[]>()

/** Comes also right before the element is taken out of the page, and when it is hidden. */
function onFocusOut({ target }: FocusEvent): void {
  // Whoever writes or plays goes on pressing Space when the field or game is gone: it would press the button beside it.
  if (isByPointer() || isWriting(target) || !(target instanceof Element) || target.matches(TAKES_KEYS)) return
  // From a dialog there is no way on into the page: Space would press whatever comes first there.
  const edge = target.closest('.layer-root > *, body > *')
  const around: (Element | null)[] = []
  let at = target.closest('[data-keeps-focus]') ?? target
  for (; edge?.contains(at); at = at.parentElement!)
    around.push(at, at.nextElementSibling, at.previousElementSibling)
  surroundings.set(target, around.filter((near) => near !== null && edge!.contains(near)) as Element[])
  // Whatever replaces it may want the focus for itself.
  setTimeout(() => {
    if (!isByPointer() && !target.checkVisibility() && document.activeElement === document.body)
      focusNear(target)
  })
}

/**
 * Goes on beside an element that is gone, such as a deleted row or a button that did its work: the browser would leave
 * the keyboard at the top of the page. False when nothing is there, or the element was never reached with the keyboard.
 */
export const focusNear = (gone: Element): boolean =>
  (surroundings.get(gone) ?? []).some(
    (near) =>
      near.isConnected &&
      focusFirstOf([...(near.matches(REACHABLE) ? [near] : []), ...near.querySelectorAll(REACHABLE)]),
  )

/** Back to an element that was disabled for a while, or near it when it stays so or went away meanwhile. */
export function focusAgain(element: Element): void {
  if (document.activeElement !== document.body) return
  focusFirstOf([element])
  setTimeout(() => {
    if (document.activeElement === document.body) focusNear(element)
  })
}

/** Gives the focus to the first one that takes it: hidden and disabled ones refuse. */
export function focusFirstOf(candidates: Iterable<Element>): boolean {
  return [...candidates].some((candidate) => {
    // Scrolling there would take the reader from the newest messages. Whoever points needs no ring around a button.
    const focusVisible = isByPointer() && !isTyping(candidate) ? false : undefined
    if (candidate instanceof HTMLElement) candidate.focus({ preventScroll: true, focusVisible })
    return document.activeElement === candidate
  })
}

if (globalThis.document) {
  addEventListener('keydown', onKeyDown, true)
  addEventListener('mousedown', () => (isPressing = true), true)
  addEventListener('mouseup', () => (isPressing = false), true)
  document.addEventListener('focusin', onFocusIn, true)
  document.addEventListener('focusout', onFocusOut, true)
}
