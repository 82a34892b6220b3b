import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { reportError } from '#core/ui/report-error.ts'
import { useUi } from '#core/ui/store.ts'
import { callEngine } from '#features/call/index.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { ChannelRow } from './channel-row.tsx'
import { useDropTarget } from './use-drop-target.ts'
import { VOICE_USER_DRAG_TYPE, VoiceParticipants } from './voice-participants.tsx'

const isId = (value: unknown): value is string => typeof value === 'string' && /^\d+$/.test(value)

/** Somebody was dragged here from another voice channel: they change over, or the user does. */
export async function dropVoiceUser(data: string, target: Channel): Promise<void> {
  let dragged: { userId?: unknown; from?: unknown } | null
  try {
    dragged = JSON.parse(data)
  } catch {
    return
  }
  const { userId, from } = dragged ?? {}
  if (!isId(userId) || !isId(from) || from === target.id) return
  if (userId === myId()) return callEngine.join(target.id, target.serverId)
  // Their own client is told to change over, and joins the channel by itself.
  await api.post(`/voice/${from}/members/${userId}/move`, { channelId: target.id }).catch(reportError)
}

/** A voice channel with the people in it. A click joins; once inside, it opens the call. */
export function VoiceChannel({ channel, active }: { channel: Channel; active: boolean }) {
  const { id: channelId, serverId = '' } = channel
  const isConnected = useCall((call) => call.channelId === channelId)
  const target = useDropTarget(VOICE_USER_DRAG_TYPE, (data) => void dropVoiceUser(data, channel))
  const open = () => {
    if (isConnected) useUi.getState().navigate({ kind: 'server', serverId, channelId })
    else void callEngine.join(channelId, serverId)
  }
  return (
    <>
      <div className="voice-channel" {...target}>
        <ChannelRow channel={channel} active={active} connected={isConnected} onOpen={open} />
      </div>
      <VoiceParticipants channelId={channelId} serverId={serverId} />
    </>
  )
}
