import { useCall } from '#core/call/store.ts'

/** After joining, after changing the channel and after every reconnection: never while it still connects. */
export function onCallConnected(load: (channelId: string) => unknown): void {
  useCall.subscribe(({ channelId, status }, before) => {
    if (!channelId || status !== 'connected') return
    if (before.status !== 'connected' || before.channelId !== channelId) load(channelId)
  })
}
