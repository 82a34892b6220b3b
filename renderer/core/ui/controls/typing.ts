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
