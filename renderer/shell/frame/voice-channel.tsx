import { useCall } from '#core/call/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { ChannelRow } from './channel-row.tsx'

/** A voice channel with the people in it. */
export function VoiceChannel({ channel, active }: { channel: Channel; active: boolean }) {
  const { id: channelId, serverId = '' } = channel
  const isConnected = useCall((call) => call.channelId === channelId)
  return (
    <ChannelRow
      channel={channel}
      active={active}
      connected={isConnected}
      onOpen={() => useUi.getState().navigate({ kind: 'server', serverId, channelId })}
    />
  )
}
