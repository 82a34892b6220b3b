import {
  anchorToPoint,
  OVERLAY_PIECES,
  overlayDisplay,
  overlayPieceBox,
  OverlayPieceSample,
  useOverlayRuntime,
  useOverlaySettings,
} from '#features/overlay/index.ts'

/** The chosen monitor in small, with the pieces where they will be. */
export function LayoutPreview() {
  const settings = useOverlaySettings()
  const displays = useOverlayRuntime((runtime) => runtime.displays)
  const { width, height } = overlayDisplay(displays, settings.display)?.bounds ?? {
    width: 1920,
    height: 1080,
  }
  return (
    <svg
      className="overlay-layout"
      // Games are dark more often than not, and so are the pieces' texts made for it.
      data-theme="dark"
      viewBox={`0 0 ${width} ${height}`}
      role="img"
      aria-label="Prévia das peças"
    >
      {OVERLAY_PIECES.filter((id) => settings[id].on).map((id) => {
        const { w, h } = overlayPieceBox(id, settings)
        const { ax, ay, size, alpha } = settings[id]
        const { x, y } = anchorToPoint({ x: 0, y: 0, width, height }, w, h, ax, ay)
        const style = { '--s': size, opacity: id === 'reacts' ? 1 : alpha }
        return (
          <foreignObject key={id} x={x} y={y} width={w} height={h} overflow="visible">
            <div className="ov-piece" style={style}>
              <OverlayPieceSample id={id} sample />
            </div>
          </foreignObject>
        )
      })}
    </svg>
  )
}
