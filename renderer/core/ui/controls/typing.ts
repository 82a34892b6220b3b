/** A click or a drag leaves the focus there, but nobody writes in them. */
const WORDLESS = '[type=range], [type=checkbox], [type=color]'

/** Whether keys write there. */
export const isTyping = (target: EventTarget | null | undefined): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches(`input:not(${WORDLESS}), textarea, select`))

/** Whether Space and Enter press what has the focus. */
export const isPressable = (target: EventTarget | null): boolean =>
  target instanceof Element &&
  target.closest('button, a, [role=button], [role=tab], [type=checkbox], [type=color]') !== null

/** Whether one points, until Tab: what has the focus then was clicked, or got it from the program. */
let isPointing = true
export const isByPointer = (): boolean => isPointing

/**
 * Whether a key is for the field or slider that has the focus, for a button that one went to with Tab, or for one that
 * floats over the game, such as a ringing call's, and not for the game.
 */
export const isForField = ({ target, code }: KeyboardEvent): boolean =>
  isTyping(target) ||
  (target instanceof Element &&
    ((code.startsWith('Arrow') && target.matches('[type=range]')) ||
      (/^(Space|Enter|NumpadEnter)$/.test(code) &&
        (isPointing ? target.matches('.layer-root button') : isPressable(target)))))

/** The field in which the last key wrote or moved the cursor. */
let writtenIn: Element | null = null

/**
 * Whether the field has gone from under somebody who is writing, with its channel or call. The rest of the sentence
 * must not end up in what comes in its place.
 */
export const isCutOff = (): boolean => writtenIn?.isConnected === false

/** Whether somebody is in the middle of a sentence: what opens now comes by itself, and must not take the rest of it. */
export const isWriting = (): boolean => writtenIn !== null && writtenIn === document.activeElement

if (globalThis.document) {
  const onKeyDown = ({ target, key, ctrlKey, altKey, metaKey }: KeyboardEvent) => {
    const isDone = ctrlKey || altKey || metaKey || /^(Enter|Tab|Escape)$/.test(key)
    writtenIn = isTyping(target) && !isDone ? (target as Element) : null
    isPointing &&= key !== 'Tab'
  }
  const onPointerDown = () => {
    writtenIn = null
    isPointing = true
  }
  document.addEventListener('keydown', onKeyDown, true)
  document.addEventListener('pointerdown', onPointerDown, true)
  // A notification leads to its conversation, where one writes at once.
  addEventListener('blur', () => (writtenIn = null))
}
