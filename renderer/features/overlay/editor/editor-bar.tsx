import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { OverlaySwitch } from '../controls.tsx'
import { DisplayChoice, useLayoutReset } from '../layout-controls.tsx'
import { OVERLAY_PIECE_INFO } from '../piece-info.ts'
import { setOverlayEditing } from '../runtime.ts'
import { OVERLAY_PIECES, type OverlayPieceId, setOverlaySettings, useOverlaySettings } from '../settings.ts'
import { showPiece } from './inspector.tsx'

export function OverlayEditorBar() {
  const on = useOverlaySettings((settings) => settings.on)
  const reset = useLayoutReset()
  return (
    <header className="ov-ed-bar">
      <Icon name="pip" size={24} />
      <div>
        <h3>Sobreposição</h3>
        <p className="small muted">
          {on ? 'Arraste as peças para onde quiser' : 'Desligada: nada aparece no jogo'}
        </p>
      </div>
      <OverlaySwitch
        checked={on}
        label={on ? 'Ligada' : 'Desligada'}
        onChange={(next) => setOverlaySettings({ on: next })}
      />
      <div className="ov-ed-chips" role="group" aria-label="Peças">
        {OVERLAY_PIECES.map((id) => (
          <PieceChip key={id} id={id} />
        ))}
      </div>
      <DisplayChoice />
      <BusyButton className={reset.armed ? 'btn danger sm' : 'btn secondary sm'} onClick={reset.press}>
        {reset.armed ? 'Confirmar?' : 'Restaurar'}
      </BusyButton>
      <button type="button" className="btn sm" onClick={() => setOverlayEditing(false)}>
        Concluir
      </button>
    </header>
  )
}

function PieceChip({ id }: { id: OverlayPieceId }) {
  const on = useOverlaySettings((settings) => settings[id].on)
  const { icon, name } = OVERLAY_PIECE_INFO[id]
  return (
    <button
      type="button"
      aria-pressed={on}
      title={`${on ? 'Esconder' : 'Mostrar'}: ${name}`}
      onClick={() => showPiece(id, !on)}
    >
      <Icon name={icon} size={16} />
      {name}
      <Icon name={on ? 'eye' : 'eyeOff'} size={14} />
    </button>
  )
}
