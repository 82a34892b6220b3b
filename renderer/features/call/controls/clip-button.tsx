import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { openClipModal } from '../clip-dialog/open-clip-modal.ts'

/** Makes a clip of the last minute. Where nothing is recorded, its dialog tells why. */
export function ClipButton({ compact }: { compact?: boolean }) {
  const isConnected = useCall((call) => call.status === 'connected')
  const records = useCall((call) => call.clipsActive)
  const off = `Clipes desligados ou indisponíveis${compact ? '' : ' neste aparelho'}`
  return (
    <IconButton
      icon="clip"
      size={compact ? 16 : 20}
      label="Criar clipe"
      title={records ? 'Criar clipe do último minuto' : off}
      data-idle={!records || undefined}
      disabled={!isConnected}
      onClick={openClipModal}
    />
  )
}
