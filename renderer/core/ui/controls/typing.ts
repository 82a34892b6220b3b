/** A click or a drag leaves the focus there, but nobody writes in them. */
const WORDLESS = '[type=range], [type=checkbox], [type=color]'

/** Whether keys write there. */
export const isTyping = (target: EventTarget | null | undefined): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches(`input:not(${WORDLESS}), textarea, select`))

/**
 * Whether a key is for the field or slider that has the focus, or for a button that floats over the game, such as a
 * ringing call's, and not for the game.
 */
export const isForField = ({ target, code }: KeyboardEvent): boolean =>
  isTyping(target) ||
  (target instanceof Element &&
    ((code.startsWith('Arrow') && target.matches('[type=range]')) ||
      (/^(Space|Enter|NumpadEnter)$/.test(code) && target.matches('.layer-root button'))))

/** Whether Space and Enter press what has the focus. */
export const isPressable = (target: EventTarget | null): boolean =>
  target instanceof Element &&
  target.closest('button, a, [role=button], [role=tab], [type=checkbox], [type=color]') !== null

/** The field in which the last key wrote a letter. */
let lettersIn: Element | null = null

/**
 * Whether the field has gone from under somebody who is writing, with its channel or call. The rest of the sentence
 * must not end up in what comes in its place.
 */
export const isCutOff = (): boolean => lettersIn?.isConnected === false

if (globalThis.document) {
  const leaveOff = () => void (lettersIn = null)
  const onKeyDown = ({ target, key, ctrlKey, altKey, metaKey }: KeyboardEvent) => {
    const writes = key.length === 1 && !ctrlKey && !altKey && !metaKey && isTyping(target)
    lettersIn = writes ? (target as Element) : null
  }
  document.addEventListener('keydown', onKeyDown, true)
  document.addEventListener('pointerdown', leaveOff, true)
  // A notification leads to its conversation, where one writes at once.
  addEventListener('blur', leaveOff)
}
