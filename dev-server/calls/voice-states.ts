import type { VoiceState } from '#shared/protocol/records.ts'
import type { App } from '../core/app.ts'
import { viewers } from '../servers/rights.ts'
import { voiceView } from '../servers/views.ts'

/** Everybody in the channel's call. */
export function callers(app: App, channelId: string): string[] {
  return [...app.data.voice.values()]
    .filter((state) => state.channelId === channelId)
    .map(({ userId }) => userId)
}

export function tellVoice(app: App, state: VoiceState): void {
  const channel = app.data.channels.get(state.channelId)
  if (channel) app.gateway.send(viewers(app, channel), 'VOICE_STATE_UPDATE', voiceView(app, state))
}

/** Takes somebody out of their call, if they are in one. */
export function endCall(app: App, userId: string): void {
  const state = app.data.voice.get(userId)
  if (!state) return
  app.data.voice.delete(userId)
  const { channelId } = state
  const channel = app.data.channels.get(channelId)
  const readers = channel ? viewers(app, channel) : []
  app.gateway.send([...readers, userId], 'VOICE_STATE_REMOVE', { userId, channelId })
  // A page leaves when it hears of it. One that has lost the gateway would go on listening.
  if (!app.gateway.online(userId)) app.media?.remove(userId, channelId)
  leftCall(app, state)
}

export function leftCall(app: App, { userId, channelId, joinedAt }: VoiceState): void {
  app.data.callLog.push({ channelId, userId, from: joinedAt, to: Date.now() })
  for (const listener of app.onLeftCall) listener(userId, channelId)
}
