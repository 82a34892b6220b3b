import { useCall } from '#core/call/store.ts'
import { Icon } from '#core/ui/icon.tsx'
import { Place, useIsFilled } from '#core/ui/places.tsx'
import { callEngine } from '../door.ts'
import { ClipButton } from './clip-button.tsx'
import { useDeviceButtons } from './device-buttons.ts'
import './call-controls.css'

/** Everything that the user does to their call. */
export function CallControls({ compact = false }: { compact?: boolean }) {
  const channelId = useCall((call) => call.channelId)
  const muted = useCall((call) => call.muted)
  const deafened = useCall((call) => call.deafened)
  const devices = useDeviceButtons()
  const hasActivities = useIsFilled('callActivities')
  if (!channelId) return null
  return (
    <div className="call-controls" data-compact={compact || undefined}>
      {!compact && <Place name="callNotes" channelId={channelId} />}
      <div className="control-group" role="group" aria-label="Voz e vídeo">
        <button
          type="button"
          className={muted ? 'icon-btn off' : 'icon-btn'}
          title={muted ? 'Ativar microfone' : 'Silenciar'}
          onClick={callEngine.toggleMute}
        >
          <Icon name={muted ? 'micOff' : 'mic'} />
        </button>
        <button
          type="button"
          className={deafened ? 'icon-btn off' : 'icon-btn'}
          title={deafened ? 'Ativar áudio' : 'Desativar áudio'}
          onClick={callEngine.toggleDeafen}
        >
          <Icon name={deafened ? 'headphonesOff' : 'headphones'} />
        </button>
        {devices.map(({ label, title, icon, on, disabled, press, menuTitle, openMenu }) => (
          <span key={label} className="control-split">
            <button
              type="button"
              className={on ? 'icon-btn on' : 'icon-btn'}
              title={title}
              disabled={disabled}
              onClick={press}
            >
              <Icon name={icon} />
            </button>
            <button
              type="button"
              className="icon-btn caret"
              title={menuTitle}
              aria-haspopup="menu"
              disabled={disabled}
              onClick={({ currentTarget }) => void openMenu(currentTarget)}
            >
              <Icon name="chevronDown" size={12} />
            </button>
          </span>
        ))}
      </div>
      <div className="control-group" role="group" aria-label="Clipes e efeitos">
        <ClipButton />
        <Place name="callEffects" />
      </div>
      {hasActivities && (
        <div className="control-group" role="group" aria-label="Atividades">
          <Place name="callActivities" />
        </div>
      )}
      <div className="control-group">
        <button
          type="button"
          className="icon-btn hangup"
          title="Sair da chamada"
          onClick={() => void callEngine.leave()}
        >
          <Icon name="hangup" />
        </button>
      </div>
    </div>
  )
}
