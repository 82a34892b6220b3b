/** Something that lies over the page: a dialog, menu, picker, viewer or recorder. */
export interface Layer {
  element: HTMLElement
  /** Escape was pressed, or the pointer outside. */
  close: () => void
  /** Which presses outside close it; all of them when absent. */
  closesOn?: (target: Element) => boolean
}

/** From the bottom up. */
export const layers: Layer[] = []

/** False while something lies over it. */
export const isOnTop = (element: Element | null): boolean => layers.at(-1)?.element.contains(element) ?? true
