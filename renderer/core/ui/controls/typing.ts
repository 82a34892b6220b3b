const isSlider = (target: EventTarget | null) => target instanceof Element && target.matches('[type=range]')

/** Whether keys write there. A slider keeps the focus after a drag, but has use for the arrows alone. */
export const isTyping = (target: EventTarget | null | undefined): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('input:not([type=range]), textarea, select'))

/** Whether a key is for the field or slider that has the focus, and not for the game around it. */
export const isForField = ({ target, code }: KeyboardEvent): boolean =>
  isTyping(target) || (code.startsWith('Arrow') && isSlider(target))
