import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { firstTextChannel } from '#core/entities/first-channel.ts'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { channelOfView, viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'

/** Shows the channel or conversation of the user's call. */
export function openCallChannel(): void {
  const { channelId, serverId, set } = useCall.getState()
  if (!channelId) return
  set({ smallCall: null })
  showChannel(channelId, serverId)
}

/** Whether the channel on screen shows who and what is in the user's call. */
export function isCallOpen(): boolean {
  const { channelId, smallCall } = useCall.getState()
  return channelId === viewedChannelId() && channelId !== smallCall
}

export function useViewingCallChannel(): boolean {
  const viewed = useUi((ui) => channelOfView(ui.view))
  return useCall((call) => call.channelId !== null && call.channelId === viewed)
}

/** The server's text chat, while the call goes on. */
export function openServerChat(serverId: string): void {
  const { lastChannelByServer, navigate } = useUi.getState()
  const last = useEntities.getState().channels[lastChannelByServer[serverId] ?? '']
  const channelId = last?.type === 'text' ? last.id : firstTextChannel(serverId)
  if (channelId) navigate({ kind: 'server', serverId, channelId })
  else showToast('Este servidor não tem um canal de texto para mostrar.')
}
