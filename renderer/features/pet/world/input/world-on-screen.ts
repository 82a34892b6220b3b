/** The world that is walked in now, for the questions who has the keyboard and what lies over it. */
export const worldOnScreen = (): Element | null =>
  [...document.querySelectorAll('[data-world]')].at(-1) ?? null

export const isCoarsePointer = (): boolean => globalThis.matchMedia?.('(pointer: coarse)').matches ?? false
