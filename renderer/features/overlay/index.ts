/** What floats over a game. These views are drawn in the settings, too: nothing that loads at the start imports them. */
export { OverlaySwitch } from './controls.tsx'
export { anchorToPoint, overlayDisplay, overlayPieceBox } from './geometry.ts'
export { DisplayChoice, ShortcutKeys, useLayoutReset } from './layout-controls.tsx'
export { OverlayPieceLook, OverlayPieceOptions } from './piece-controls.tsx'
export { OVERLAY_PIECE_INFO } from './piece-info.ts'
export { OverlayPieceSample } from './pieces.tsx'
export { hasOverlay, toggleOverlayEditing, useOverlayRuntime } from './runtime.ts'
export {
  OVERLAY_PIECES,
  type OverlayPieceId,
  patchOverlayPiece,
  setOverlaySettings,
  useOverlaySettings,
} from './settings.ts'
