import { useCall } from '#core/call/store.ts'
import { Icon } from '#core/ui/icon.tsx'
import { openModal } from '#core/ui/store.ts'

/** Makes a clip of the last minute. Where nothing is recorded, its dialog tells why. */
export function ClipButton({ compact }: { compact?: boolean }) {
  const isConnected = useCall((call) => call.status === 'connected')
  const records = useCall((call) => call.clipsActive)
  const off = `Clipes desligados ou indisponíveis${compact ? '' : ' neste aparelho'}`
  return (
    <button
      type="button"
      className="icon-btn"
      data-idle={!records || undefined}
      title={records ? 'Criar clipe do último minuto' : off}
      aria-label="Criar clipe"
      disabled={!isConnected}
      onClick={() => openModal({ kind: 'clip' })}
    >
      <Icon name="clip" size={compact ? 16 : 20} />
    </button>
  )
}
