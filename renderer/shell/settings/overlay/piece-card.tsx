import { Icon } from '#core/ui/controls/icon.tsx'
import {
  OVERLAY_PIECE_INFO,
  type OverlayPieceId,
  OverlayPieceLook,
  OverlayPieceOptions,
  patchOverlayPiece,
  useOverlaySettings,
} from '#features/overlay/index.ts'

export function OverlayPieceCard({ id }: { id: OverlayPieceId }) {
  const on = useOverlaySettings((settings) => settings[id].on)
  const { name, icon, description } = OVERLAY_PIECE_INFO[id]
  return (
    <div className="card">
      <label className="overlay-piece-head">
        <Icon name={icon} size={18} />
        <span className="grow">
          <b>{name}</b>
          <small className="muted">{description}</small>
        </span>
        <input
          type="checkbox"
          className="toggle"
          checked={on}
          onChange={(event) => patchOverlayPiece(id, { on: event.currentTarget.checked })}
        />
      </label>
      {on && (
        <div className="overlay-piece-body">
          <OverlayPieceLook id={id} />
          <OverlayPieceOptions id={id} />
        </div>
      )}
    </div>
  )
}
