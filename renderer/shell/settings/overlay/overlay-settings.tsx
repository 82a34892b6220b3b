import { BusyButton, FormRow } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import {
  DisplayChoice,
  hasOverlay,
  OVERLAY_PIECES,
  OverlaySwitch,
  setOverlaySettings,
  toggleOverlayEditing,
  useLayoutReset,
  useOverlaySettings,
} from '#features/overlay/index.ts'
import { OverlayEditShortcut } from './edit-shortcut.tsx'
import { LayoutPreview } from './layout-preview.tsx'
import { OverlayPieceCard } from './piece-card.tsx'
import './overlay-settings.css'

export function OverlaySettings() {
  const on = useOverlaySettings((settings) => settings.on)
  const hideOnApp = useOverlaySettings((settings) => settings.hideOnApp)
  const hasEditor = hasOverlay()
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
              role="switch"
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
            label="Esconder quando o Bramblo estiver na frente"
            hint="A call já está na tela; a sobreposição volta quando você vai para o jogo. Ela só aparece durante uma call."
          />
        </div>
        <ResetButton />
      </div>
    </>
  )
}

function ResetButton() {
  const { armed, press } = useLayoutReset()
  return (
    <BusyButton className={armed ? 'btn danger' : 'btn secondary'} onClick={press}>
      <Icon name="restart" size={18} />
      {armed ? 'Clique de novo para confirmar' : 'Restaurar o padrão'}
    </BusyButton>
  )
}
