/** A click or a drag leaves the focus there, but nobody writes in them. */
const WORDLESS = '[type=range], [type=checkbox], [type=color]'

/** Whether keys write there. */
export const isTyping = (target: EventTarget | null | undefined): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches(`input:not(${WORDLESS}), textarea, select`))

/** Whether a key is for the field or slider that has the focus, and not for the game around it. */
export const isForField = ({ target, code }: KeyboardEvent): boolean =>
  isTyping(target) ||
  (code.startsWith('Arrow') && target instanceof Element && target.matches('[type=range]'))

/** Whether Space and Enter press what has the focus. */
export const isPressable = (target: EventTarget | null): boolean =>
  target instanceof Element &&
  target.closest('button, a, [role=button], [role=tab], [type=checkbox], [type=color]') !== null
