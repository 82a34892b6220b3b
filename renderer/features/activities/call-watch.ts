import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'

/** After joining, after changing the channel and after every reconnection: never while it still connects. */
export function onCallConnected(load: (channelId: string) => unknown): void {
  useCall.subscribe(({ channelId, status }, before) => {
    if (!channelId || status !== 'connected') return
    if (before.status !== 'connected' || before.channelId !== channelId) load(channelId)
  })
}

/** At each READY, and when the user gains or loses channels: what went on there meanwhile was told to the others. */
export function onChannelsListed(load: () => unknown): void {
  useEntities.subscribe(({ serverChannels }, before) => {
    if (serverChannels !== before.serverChannels && api.token) load()
  })
}
