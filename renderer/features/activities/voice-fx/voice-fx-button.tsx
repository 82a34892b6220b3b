import { useCall } from '#core/call/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { openModal } from '#core/ui/store.ts'
import { activeFxName, useVoiceFx } from '#features/call/index.ts'
import './voice-fx-button.css'

export function VoiceFxButton({ compact }: { compact?: boolean }) {
  const isConnected = useCall((call) => call.status === 'connected')
  const name = useVoiceFx(activeFxName)
  const label = name ? `Efeito de voz ligado: ${name}` : 'Efeitos de voz (desligado)'
  return (
    <button
      type="button"
      className={name ? 'icon-btn voice-fx-button on' : 'icon-btn voice-fx-button'}
      title={label}
      aria-label={label}
      disabled={!isConnected}
      onClick={() => openModal({ kind: 'voiceFx' })}
    >
      <Icon name="voiceFx" size={compact ? 16 : 20} />
      {name && !compact && <span className="cut">{name}</span>}
    </button>
  )
}
