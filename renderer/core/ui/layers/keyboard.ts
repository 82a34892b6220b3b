/**
 * The keyboard belongs to the place that has the focus: a game, a world, a dialog, a menu or, outside of these, the page.
 * Letters are moves in a game or world; elsewhere, and in a game that has a text, they are written.
 */
import { talkShortcuts } from '#shared/host/talk-shortcuts.ts'
import { keyCodeToVk } from '#shared/host/windows-keys.ts'
import { useCall } from '../../call/store.ts'
import { useSession } from '../../session/store.ts'
import { isPressable, isTyping } from '../controls/typing.ts'
import { COVERS, topCover } from './open-layers.ts'

/** A stage without colours of its own is a part of its dialog. */
const GAMES = '.play-stage[data-play], [data-world]'
/** `data-panel` is for a panel in the page that has a text or a frame of its own. */
const LAYERS = `.layer-root > :not(.toast-stack), ${COVERS}, [data-panel]`

const SLIDERS = '[type=range], [role=slider], [role=separator]'

/** Null is the page. */
const placeOf = (element: Element | null) => element?.closest(`${GAMES}, ${LAYERS}`) ?? null
const gameOf = (element: Element | null) => {
  const place = placeOf(element)
  return place?.matches(GAMES) ? place : null
}

/** Just around a game one is at the game. */
const placeAt = (element: Element) => [...element.querySelectorAll(GAMES)].at(-1) ?? placeOf(element)

/** What has the focus, or had it before a click on nothing: that takes the keyboard from nobody. */
function holder(): Element | null {
  const { activeElement, body } = document
  return activeElement === body ? lastVisited() : activeElement
}

/** The place that has the keyboard: the one with the focus, or what lies over that. */
function owner(): Element | null {
  const at = holder() ?? document.body
  const place = placeAt(at)
  const cover = topCover()
  // The menu of a game covers no conversation beside it.
  const isCovered = cover?.contains(at) === false && (gameOf(cover.parentElement) ?? place) === place
  return isCovered ? placeAt(cover) : place
}

/** Whether the game or world around an element has the keyboard, and nobody writes there. */
export const hasKeyboard = (element: Element | null): boolean =>
  !isTyping(document.activeElement) && owner() === placeOf(element)

/** Whether a key is for that game or world, and for no button or slider of it that one went to with Tab. */
export function isKeyFor(element: Element | null, { code }: KeyboardEvent): boolean {
  const at = document.activeElement
  const isTaken = code.startsWith('Arrow')
    ? at?.matches(SLIDERS)
    : /^(Space|Enter|NumpadEnter)$/.test(code) && isPressable(at)
  return !isTaken && hasKeyboard(element)
}

/** For a game or world that opens: it has the keyboard now, or after the dialog over it, unless somebody is writing. */
export function takeKeyboard(game: Element | null): void {
  if (!isWriting() && !game?.contains(document.activeElement) && !focusFirstOf([game])) visit(game)
}

/** For a field that comes by itself: it gets what is written in its place, and the focus if that has the keyboard. */
export function settle(field: HTMLElement): void {
  if (!visited.some(({ element }) => element === field)) visited.unshift(stopAt(field))
  if (hasKeyboard(field) && !isCutOff()) focusFirstOf([field])
}

/** Whether one points, until Tab: what has the focus then was clicked, or got it from the program. */
let isPointing = true
export const isByPointer = (): boolean => isPointing

/** The text in which the last key wrote or moved the cursor. */
let writtenIn: Element | null = null

/** Whether somebody is in the middle of a sentence: what opens now comes by itself, and must not take the rest of it. */
export const isWriting = (): boolean => writtenIn !== null && writtenIn === document.activeElement

/** The text has gone, with its channel or call. The rest of the sentence must not end up in what comes in its place. */
const isCutOff = () => writtenIn?.isConnected === false

/** What has had the focus last: in each layer one, and every text. The browser keeps its range right when it goes. */
let visited: ReturnType<typeof stopAt>[] = []
/** What that stood in, once it is gone: whoever has opened another conversation is there, not in the game before. */
function lastVisited(): Element | null {
  const last = visited.at(-1)
  return last?.element.isConnected === false
    ? (last.range.startContainer as Element)
    : (last?.element ?? null)
}
/** Has the focus for what had it last, as long as that is disabled or gone. */
let standIn: Element | null = null
/** What held the keyboard when the mouse went down; undefined while it is up. */
let before: Element | null | undefined

/** Where letters go that are typed beside it. From a world's chat one walks on. */
const isText = (element: EventTarget | null): element is HTMLInputElement | HTMLTextAreaElement =>
  isTyping(element) &&
  (element as Element).matches('html :not(select, [readonly])') &&
  !(element as Element).closest('[data-world]')

/** A button or slider: whoever uses it goes on writing or playing. */
const isControl = (element: Element | null) => isPressable(element) || element?.matches(SLIDERS) === true

function stopAt(element: Element) {
  const range = new Range()
  range.selectNode(element)
  return { element, layer: element.closest(LAYERS), range }
}

function visit(target: EventTarget | null): void {
  if (!(target instanceof Element) || target === standIn || (before !== undefined && isControl(target)))
    return
  // Nobody goes back to a toast, nor to a field that takes the next key for a shortcut.
  if (target.closest('.toast-stack') || target.matches('[readonly]')) return
  standIn = null
  const stop = stopAt(target)
  visited = visited.filter(
    ({ element, layer }) => layer !== stop.layer || (element !== target && isText(element)),
  )
  visited.push(stop)
}

/**
 * The focus goes back, unless what a button opens wants the keyboard. Kept from it at the press, the browser would begin
 * no drag, and leave no field: what is taken from one only then, such as a sticker's caption, would be lost.
 */
function onPressEnd(): void {
  const at = document.activeElement
  // The press may have closed the menu that had it.
  const was = before?.isConnected === false ? lastVisited() : (before ?? null)
  before = undefined
  const isFrame = was instanceof HTMLIFrameElement
  // No key reaches a game in a frame without the focus, which a click on nothing takes as well.
  if (!isControl(at) && !(isFrame && at === document.body)) return
  const game = gameOf(at)
  // A game's own menu is a part of it.
  const isFree = at?.closest(GAMES)?.contains(was) ?? true
  const menu = topCover()
  // Also a menu that only the click closes, and that gives it on.
  const keepsKeys = isText(was) || isFrame || (menu?.contains(was) && !menu.contains(at))
  const giveBack = () => {
    if (!focusFirstOf([keepsKeys && isFree ? was : (game ?? gameOf(was && placeAt(was)))])) visit(at)
  }
  // A frame gets it late, and would take it from the menu that the click opens.
  if (isFrame) setTimeout(() => document.activeElement === at && giveBack())
  else giveBack()
}

function onKeyDown(event: KeyboardEvent): void {
  const { target, key, ctrlKey, altKey, metaKey } = event
  const isDone = ctrlKey || altKey || metaKey || /^(Enter|Tab|Escape)$/.test(key)
  isPointing &&= key !== 'Tab'
  if (!isTyping(target) && isCutOff() && key !== 'Tab') return
  if (!isTyping(target)) writeOn(event)
  writtenIn = isTyping(document.activeElement) && !isDone ? document.activeElement : null
}

/** What is written, pasted or sent after a click elsewhere goes to the place's text. */
function writeOn(event: KeyboardEvent): void {
  const { target, key, ctrlKey, altKey, metaKey } = event
  const isShortcut = (ctrlKey || altKey || metaKey) && !event.getModifierState('AltGraph')
  const isMeant = isShortcut
    ? ctrlKey && /^v$/i.test(key)
    : /^(.|Dead|Backspace|Enter)$/u.test(key) && !isTalkKey(event)
  if (!isMeant || event.repeat) return
  // Whoever goes about with Tab presses buttons with these; a film stops and goes on.
  const isPress = isPressable(target) || target instanceof HTMLMediaElement || !isPointing
  if ((key === ' ' || key === 'Enter') && isPress) return
  const place = owner()
  const text = visited
    .flatMap(({ element }) => (isText(element) && placeOf(element) === place ? element : []))
    .findLast((text) => (key !== 'Enter' || text.value) && focusFirstOf([text]))
  if (!text) {
    // Else the next Space would press the button again that one plays on from.
    if (isPressable(target)) focusFirstOf([gameOf(place)])
    return
  }
  // What was clicked may have a use for it, too.
  event.stopPropagation()
  if (key !== 'Enter') return
  event.preventDefault()
  text.form?.requestSubmit()
}

function isTalkKey({ code }: KeyboardEvent): boolean {
  const { device } = useSession.getState()
  if (device?.audio.inputMode !== 'ptt' || !useCall.getState().channelId) return false
  return talkShortcuts(device.shortcuts).some(({ vk }) => vk === keyCodeToVk(code))
}

/**
 * Gives the lost focus back to what had it last, outside layers that have closed. Where that is disabled, or gone as a
 * deleted row is, it goes on beside it, but on no button: the next Enter would buy or sell there.
 */
export function focusBack(): void {
  visited = visited.filter(({ layer }) => layer?.isConnected !== false)
  const last = visited.at(-1)
  const isElsewhere = ![document.body, standIn].includes(document.activeElement)
  if (!last || isElsewhere || focusFirstOf([last.element])) return
  const { startContainer: around, startOffset: at } = last.range
  const near = [around.childNodes[at], around.childNodes[at - 1], around].find(
    (node) => node instanceof HTMLElement && !isPressable(node) && !isTyping(node),
  )
  if (!(near instanceof HTMLElement)) return
  if (near.tabIndex < 0 && !near.hasAttribute('tabindex')) {
    near.tabIndex = -1
    // Else every later click on nothing there would take the keyboard.
    near.addEventListener('blur', () => near.removeAttribute('tabindex'), { once: true })
  }
  standIn = near
  focusFirstOf([near])
}

/** Gives the focus to the first one that takes it: hidden and disabled ones refuse, and what lies under a dialog. */
export function focusFirstOf(candidates: Iterable<Element | null>): boolean {
  return [...candidates].some((candidate) => {
    // Scrolling there would take the reader from the newest messages. Whoever points needs no ring around a button.
    const focusVisible = isPointing && !isTyping(candidate) ? false : undefined
    const element = candidate as (Element & HTMLOrSVGElement) | null
    element?.focus({ preventScroll: true, focusVisible })
    return document.activeElement === candidate
  })
}

if (globalThis.document) {
  const onPress = ({ target }: PointerEvent) => {
    // The microphone's switch opens nothing, and what is folded away and out again was there already.
    if (!(target as Element).closest('[aria-pressed], [aria-expanded]')) writtenIn = null
    isPointing = true
  }
  addEventListener('keydown', onKeyDown, true)
  addEventListener('pointerdown', onPress, true)
  addEventListener('mousedown', () => (before = holder()), true)
  addEventListener('mouseup', onPressEnd, true)
  addEventListener('dragend', onPressEnd, true)
  // A notification leads to its conversation, where one writes at once.
  addEventListener('blur', () => {
    writtenIn = null
    // A click into a frame tells the page nothing else.
    if (document.activeElement instanceof HTMLIFrameElement) visit(document.activeElement)
  })
  document.addEventListener('focusin', ({ target }) => visit(target), true)
  // Comes also right before an element is taken out of the page. A busy button soon has the focus again.
  const onFocusOut = ({ target }: FocusEvent) =>
    queueMicrotask(() => (target as Element).matches('html :is(:not(:disabled), [aria-busy])') || focusBack())
  document.addEventListener('focusout', onFocusOut, true)
}
