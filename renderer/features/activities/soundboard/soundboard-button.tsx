import { useCall } from '#core/call/store.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { openModal } from '#core/ui/store.ts'

export function SoundboardButton({ compact }: { compact?: boolean }) {
  const serverId = useCall((call) => call.serverId)
  const isConnected = useCall((call) => call.status === 'connected')
  return (
    serverId && (
      <IconButton
        icon="soundboard"
        size={compact ? 16 : 20}
        label="Efeitos sonoros"
        disabled={!isConnected}
        onClick={() => openModal({ kind: 'soundboard', serverId })}
      />
    )
  )
}
