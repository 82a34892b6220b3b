import { useEntities } from '#core/entities/store.ts'
import { isBaladinhaChannel, permissionAllows } from '#core/entities/permissions.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { RecordingBar, RecordingElsewhereBar, useIsRecordingFor } from '../voice-messages/recording-bars.tsx'
import { WritingBox } from './writing-box.tsx'
import './composer.css'

export interface ComposerProps {
  channelId: string
  /** What the user may do in the channel. */
  perms: bigint
  placeholder: string
  /** Why nothing may be written here, whatever the rights say. */
  blockedReason?: string | null
}

/** Where messages are written. */
export function Composer({ channelId, perms, placeholder, blockedReason }: ComposerProps) {
  const isMusicChannel = useEntities((s) => isBaladinhaChannel(s.channels[channelId]))
  const isRecording = useIsRecordingFor(channelId)
  const canWrite = !blockedReason && permissionAllows(perms, PERMISSIONS.SEND_MESSAGES)
  if (canWrite || (isMusicChannel && !blockedReason))
    return (
      <WritingBox
        // Open pickers belong to one channel.
        key={channelId}
        channelId={channelId}
        placeholder={placeholder}
        perms={perms}
        musicChannel={isMusicChannel}
        musicOnly={!canWrite}
      />
    )
  return (
    <div className="composer">
      <RecordingElsewhereBar channelId={channelId} />
      {isRecording ? (
        // Whoever loses the right to write must still be able to switch the microphone off.
        <div className="composer-row">
          <RecordingBar />
        </div>
      ) : (
        <p className="composer-refusal" aria-disabled>
          {blockedReason || 'Você não tem permissão para enviar mensagens neste canal.'}
        </p>
      )}
    </div>
  )
}
