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

export const COVERS = '[role=dialog], [role=alertdialog], [role=menu]'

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

/** What lies over all else. An open edit, or names for a mention, lie in the page, and leave the games beside them alone. */
export const topCover = (): Element | undefined =>
  useLayers.getState().open.findLast(({ element }) => element.matches(COVERS))?.element

/** False while something lies over it. */
export const isOnTop = (element: Element | null): boolean => topCover()?.contains(element) ?? true
