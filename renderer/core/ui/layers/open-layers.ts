import { createStore } from '../../state/store.ts'

/** Something that lies over the page: a dialog, menu, picker, viewer or recorder. */
export interface Layer {
  element: HTMLElement
  /** The dialog of the stack in which it is drawn, or that it is. */
  entry?: number
  /** Escape was pressed, or the pointer outside. */
  close: () => void
  /** Which presses outside close it; all of them when absent. */
  closesOn?: (target: Element) => boolean
}

/** From the bottom up. */
export const useLayers = createStore<{ open: readonly Layer[] }>(() => ({ open: [] }))

/** Returns what takes it away. */
export function addLayer(layer: Layer): () => void {
  useLayers.setState(({ open }) => ({ open: [...open, layer] }))
  return () => useLayers.setState(({ open }) => ({ open: open.filter((other) => other !== layer) }))
}

export const topLayer = (): Layer | undefined => useLayers.getState().open.at(-1)

/** Menus and pickers leave the page in sight, dialogs don't. */
export const openDialogs = (): Layer[] =>
  useLayers.getState().open.filter(({ element }) => element.matches('[aria-modal]'))

/** False while something lies over it. What is open within a text, such as names for a mention, leaves a game beside it alone. */
export const isOnTop = (element: Element | null): boolean =>
  useLayers
    .getState()
    .open.findLast((layer) => layer.element.matches('[role=dialog], [role=alertdialog], [role=menu]'))
    ?.element.contains(element) ?? true
