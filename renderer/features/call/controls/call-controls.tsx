import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Place, useIsFilled } from '#core/ui/places.tsx'
import { callEngine } from '../door.ts'
import { AudioButton } from './audio-button.tsx'
import { ClipButton } from './clip-button.tsx'
import { useDeviceButtons } from './device-buttons.ts'
import './call-controls.css'

/** Everything that the user does to their call. */
export function CallControls({ compact = false }: { compact?: boolean }) {
  const channelId = useCall((call) => call.channelId)
  const devices = useDeviceButtons()
  const hasActivities = useIsFilled('callActivities')
  if (!channelId) return null
  return (
    <div className="call-controls" data-compact={compact || undefined}>
      {!compact && <Place name="callNotes" alone="apostas da call" channelId={channelId} />}
      <div className="control-group" role="group" aria-label="Voz e vídeo">
        <AudioButton of="muted" />
        <AudioButton of="deafened" />
        {devices.map(({ label, title, icon, on, disabled, press, menuTitle, openMenu }) => (
          <span key={label} className="control-split">
            <IconButton
              icon={icon}
              label={title}
              className={on ? 'on' : undefined}
              disabled={disabled}
              onClick={press}
            />
            <IconButton
              icon="chevronDown"
              size={12}
              className="caret"
              label={menuTitle}
              aria-haspopup="menu"
              disabled={disabled}
              onClick={({ currentTarget }) => void openMenu(currentTarget)}
            />
          </span>
        ))}
      </div>
      <div className="control-group" role="group" aria-label="Clipes e efeitos">
        <ClipButton />
        <Place name="callEffects" alone="efeitos" />
      </div>
      {hasActivities && (
        <div className="control-group" role="group" aria-label="Atividades">
          <Place name="callActivities" alone="atividades" />
        </div>
      )}
      <div className="control-group">
        <IconButton
          icon="hangup"
          className="hangup"
          label="Sair da chamada"
          onClick={() => void callEngine.leave()}
        />
      </div>
    </div>
  )
}
