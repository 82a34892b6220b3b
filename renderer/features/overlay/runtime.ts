import { overlayDisplay } from './geometry.ts'
import { type OverlayPieceId, useOverlaySettings } from './settings.ts'
import { createStore } from '#core/state/store.ts'
import type { OverlayDisplay, Rect } from '#shared/host/bridge.ts'

interface OverlayRuntime {
  displays: OverlayDisplay[]
  /** The editor lies over the game. */
  editing: boolean
  /** The program's own window has the focus. */
  front: boolean
  /** The piece that is chosen in the editor. */
  sel: OverlayPieceId | null
}

export const useOverlayRuntime = createStore<OverlayRuntime>(() => ({
  displays: [],
  editing: false,
  front: document.hasFocus(),
  sel: null,
}))

/** Windows over other programs are the desktop program's alone. */
export const hasOverlay = (): boolean => 'overlay' in talvio

export const setOverlayEditing = (editing: boolean): void =>
  useOverlayRuntime.setState({ editing, sel: null })

export function toggleOverlayEditing(): void {
  if (hasOverlay()) setOverlayEditing(!useOverlayRuntime.getState().editing)
}

export const selectPiece = (sel: OverlayPieceId | null): void => useOverlayRuntime.setState({ sel })

/** Where on the desktop the chosen monitor lies, once the host has told. */
export function useDisplayBounds(): Rect | undefined {
  const chosen = useOverlaySettings((settings) => settings.display)
  return useOverlayRuntime(({ displays }) => overlayDisplay(displays, chosen)?.bounds)
}
