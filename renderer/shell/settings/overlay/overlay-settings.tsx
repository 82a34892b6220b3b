import { useEffect, useState } from 'react'
import { FormRow } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useIsFilled } from '#core/ui/places.tsx'
import {
  hasOverlay,
  OVERLAY_PIECES,
  overlayDisplay,
  OverlaySwitch,
  resetOverlayLayout,
  setOverlaySettings,
  toggleOverlayEditing,
  useOverlayRuntime,
  useOverlaySettings,
} from '#features/overlay/index.ts'
import { OverlayEditShortcut } from './edit-shortcut.tsx'
import { LayoutPreview } from './layout-preview.tsx'
import { OverlayPieceCard } from './piece-card.tsx'
import './overlay-settings.css'

export function OverlaySettings() {
  const on = useOverlaySettings((settings) => settings.on)
  const hideOnApp = useOverlaySettings((settings) => settings.hideOnApp)
  // The windows over the game bring their editor.
  const hasEditor = useIsFilled('tryOverlay')
  useDisplays()
  return (
    <>
      <div className="card">
        <FormRow
          label="Ver a call por cima do jogo"
          description="Quem está na call e quem está falando, câmeras e telas flutuando por cima de tudo, sem sair do jogo. Não entra na sua transmissão nem nos clipes."
        >
          <label className="overlay-switch">
            {on ? 'Ligada' : 'Desligada'}
            <input
              type="checkbox"
              className="toggle"
              aria-label="Ver a call por cima do jogo"
              checked={on}
              onChange={(event) => setOverlaySettings({ on: event.currentTarget.checked })}
            />
          </label>
        </FormRow>
        {!on && (
          <small className="muted overlay-off">
            <Icon name="power" size={16} /> Tudo desligado: nenhuma janela é aberta e nada é recebido a mais,
            nem as reações na sua tela.
          </small>
        )}
      </div>
      <div className="overlay-body" data-off={!on || undefined}>
        {hasEditor && <OverlayEditShortcut />}
        <div className="overlay-heading">
          <h3 className="settings-title">Onde fica cada peça</h3>
          <DisplayChoice />
          {hasEditor && (
            <button type="button" className="btn secondary sm" onClick={toggleOverlayEditing}>
              <Icon name="maximize" size={16} />
              Arrumar na tela
            </button>
          )}
        </div>
        <LayoutPreview />
        <h3 className="settings-title">Peças</h3>
        {OVERLAY_PIECES.map((id) => (
          <OverlayPieceCard key={id} id={id} />
        ))}
        <h3 className="settings-title">Quando aparece</h3>
        <div className="card">
          <OverlaySwitch
            checked={hideOnApp}
            onChange={(next) => setOverlaySettings({ hideOnApp: next })}
            label="Esconder quando o KivCall estiver na frente"
            hint="A call já está na tela; a sobreposição volta quando você vai para o jogo. Ela só aparece durante uma call."
          />
        </div>
        <ResetButton />
      </div>
    </>
  )
}

function useDisplays(): void {
  useEffect(() => {
    if (!hasOverlay() || useOverlayRuntime.getState().displays.length) return
    talvio.overlay.displays().then(
      (displays) => useOverlayRuntime.setState({ displays }),
      () => {},
    )
  }, [])
}

function DisplayChoice() {
  const displays = useOverlayRuntime((runtime) => runtime.displays)
  const chosen = useOverlaySettings((settings) => settings.display)
  if (displays.length < 2) return null
  return (
    <select
      className="input overlay-display"
      aria-label="Monitor"
      value={overlayDisplay(displays, chosen)?.id}
      onChange={(event) => setOverlaySettings({ display: event.currentTarget.value })}
    >
      {displays.map(({ id, label, primary, bounds }, at) => (
        <option key={id} value={id}>
          {at + 1}. {primary ? 'Principal' : label} ({bounds.width}×{bounds.height})
        </option>
      ))}
    </select>
  )
}

const ARMED_MS = 3000

function ResetButton() {
  const [armed, setArmed] = useState(false)
  useEffect(() => {
    if (!armed) return
    const timer = setTimeout(() => setArmed(false), ARMED_MS)
    return () => clearTimeout(timer)
  }, [armed])
  const press = () => {
    if (armed) resetOverlayLayout()
    setArmed(!armed)
  }
  return (
    <button type="button" className={armed ? 'btn danger' : 'btn secondary'} onClick={press}>
      <Icon name="restart" size={18} />
      {armed ? 'Clique de novo para confirmar' : 'Restaurar o padrão'}
    </button>
  )
}
