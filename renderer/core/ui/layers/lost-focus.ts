import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'
import { useCall } from '../../call/store.ts'
import { useSession } from '../../session/store.ts'
import { isByPointer, isPressable, isTyping } from '../controls/typing.ts'
import { isPlaying } from '../play/playing.ts'

/** What has had the keyboard last: in each layer one, and every text. The browser keeps its place right when it goes. */
let visited: { element: Element; layer: Element | null; place: Range }[] = []
/** Has the keyboard for what had it last, as long as that is disabled or gone. */
let standIn: Element | null = null
let isPressing = false

const isText = (element: EventTarget | null): element is HTMLElement =>
  isTyping(element) && (element as Element).matches('html :not(select, [readonly], [data-takes-keys])')

function onFocusIn({ target, relatedTarget: before }: FocusEvent): void {
  // Nobody goes back to a toast.
  if (!(target instanceof Element) || target === standIn || target.closest('.toast-stack')) return
  standIn = null
  const place = new Range()
  place.selectNode(target)
  const layer = target.closest('.layer-root > *, [role=dialog], [role=menu]')
  visited = visited.filter((one) => one.layer !== layer || (one.element !== target && isText(one.element)))
  visited.push({ element: target, layer, place })
  // Whoever presses a button while they write goes on writing, unless what it opens wants the keyboard.
  if (isPressing && isText(before) && isPressable(target)) before.focus({ preventScroll: true })
}

/** What is written or pasted after a click elsewhere goes to the text that one was in last. */
function onKeyDown(event: KeyboardEvent): void {
  const { target, key, ctrlKey, altKey, metaKey } = event
  const isShortcut = (ctrlKey || altKey || metaKey) && !event.getModifierState('AltGraph')
  const isMeant = isShortcut
    ? ctrlKey && /^v$/i.test(key)
    : /^(.|Dead|Backspace)$/u.test(key) && !isTalkKey(event)
  if (!isMeant || event.repeat || isTyping(target) || !(target instanceof Element)) return
  // Whoever goes about with Tab presses buttons with Space. Games and worlds take keys wherever their focus is.
  if (key === ' ' && (isPressable(target) || !isByPointer())) return
  if (target.closest('canvas, [data-takes-keys]')) return
  // While a game runs, only its own texts count.
  const place = isPlaying() ? '.play-stage *' : '*'
  const texts = visited.map(({ element }) => element).filter((text) => isText(text) && text.matches(place))
  focusFirstOf(texts.toReversed())
}

function isTalkKey({ code }: KeyboardEvent): boolean {
  const { device } = useSession.getState()
  if (device?.audio.inputMode !== 'ptt' || !useCall.getState().channelId) return false
  return talkShortcuts(device.shortcuts).some(({ vk }) => vk === keyCodeToVk(code))
}

/**
 * Gives the lost keyboard back to what had it last, outside layers that have closed. Where that is disabled, or gone as a
 * deleted row is, it goes on beside it, but on no button: the next Enter would buy or sell there.
 */
export function focusBack(): void {
  visited = visited.filter(({ layer }) => layer?.isConnected !== false)
  const last = visited.at(-1)
  const isElsewhere = ![document.body, standIn].includes(document.activeElement)
  if (!last || isElsewhere || focusFirstOf([last.element])) return
  const { startContainer: around, startOffset: at } = last.place
  const near = [around.childNodes[at], around.childNodes[at - 1], around].find(
    (node) => node instanceof HTMLElement && !isPressable(node) && !isTyping(node),
  )
  if (!(near instanceof HTMLElement)) return
  if (near.tabIndex < 0) near.tabIndex = -1
  standIn = near
  focusFirstOf([near])
}

/** Gives the focus to the first one that takes it: hidden and disabled ones refuse, and what lies under a dialog. */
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
  // Comes also right before an element is taken out of the page. A busy button soon has the keyboard again.
  const onFocusOut = ({ target }: FocusEvent) =>
    queueMicrotask(() => (target as Element).matches('html :is(:not(:disabled), [aria-busy])') || focusBack())
  document.addEventListener('focusout', onFocusOut, true)
}
