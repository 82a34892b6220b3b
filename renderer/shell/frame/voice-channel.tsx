import { useCall } from '#core/call/store.ts'
import { permissionAllows, useChannelPermissions, visibleChannels } from '#core/entities/permissions.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useUi } from '#core/ui/store.ts'
import { callEngine, freeTalkKey } from '#features/call/index.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { groupChannels } from '#core/entities/channel-order.ts'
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
  if (isId(userId) && isId(from) && from !== target.id) await moveVoiceUser(userId, from, target)
}

async function moveVoiceUser(userId: string, from: string, target: Channel): Promise<void> {
  if (userId === myId()) return callEngine.join(target.id, target.serverId)
  // Their own client is told to change over, and joins the channel by itself.
  await api.post(`/voice/${from}/members/${userId}/move`, { channelId: target.id }).catch(reportError)
}

/** The voice channel above or below another one in the list. */
function neighbour({ id, serverId = '' }: Channel, step: 1 | -1): Channel | undefined {
  const { root, categories } = groupChannels(visibleChannels(serverId))
  const rooms = [...root, ...categories.flatMap(({ items }) => items)].filter(({ type }) => type === 'voice')
  return rooms[rooms.findIndex((room) => room.id === id) + step]
}

/** A voice channel with the people in it. A click joins; once inside, or where one can't join, it opens the view. */
export function VoiceChannel({ channel, active }: { channel: Channel; active: boolean }) {
  const { id: channelId, serverId = '' } = channel
  const isConnected = useCall((call) => (call.entering ?? call.channelId) === channelId)
  const mayJoin = permissionAllows(useChannelPermissions(channelId), PERMISSIONS.CONNECT)
  const target = useDropTarget(VOICE_USER_DRAG_TYPE, (data) => void dropVoiceUser(data, channel))
  const open = () => {
    if (isConnected || !mayJoin) return useUi.getState().navigate({ kind: 'server', serverId, channelId })
    void callEngine.join(channelId, serverId)
    freeTalkKey()
  }
  const move = (userId: string, step: 1 | -1) => {
    const next = neighbour(channel, step)
    if (next) void moveVoiceUser(userId, channelId, next)
  }
  return (
    <>
      <div className="voice-channel" {...target}>
        <ChannelRow channel={channel} active={active} connected={isConnected} onOpen={open} />
      </div>
      <VoiceParticipants channelId={channelId} serverId={serverId} onMove={move} />
    </>
  )
}
