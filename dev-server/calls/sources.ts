import type { VoiceState } from '#shared/protocol/records.ts'
import { type App, areaState } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import { may, rightsInChannel } from '../servers/rights.ts'
import type { Source } from './media.ts'

/** By channel, whom a game keeps silent. Apart from a moderator's mute, so that neither lifts the other. */
const gags = areaState(() => new Map<string, string[]>())

/** What somebody may send in their call. */
export function sourcesOf(app: App, channel: StoredChannel, { userId, serverMute }: VoiceState): Source[] {
  const rights = rightsInChannel(app, channel, userId)
  const isGagged = gags(app).get(channel.id)?.includes(userId)
  const sources: Source[] = []
  if (may(rights, 'SPEAK') && !serverMute && !isGagged) sources.push('microphone')
  if (may(rights, 'VIDEO')) sources.push('camera')
  if (may(rights, 'SCREEN_SHARE')) sources.push('screen_share')
  return sources
}

/** Takes the microphone from these people, and gives it back to whoever is no longer among them. */
export function setGagged(app: App, channelId: string, userIds: string[]): void {
  const before = gags(app).get(channelId) ?? []
  gags(app).set(channelId, userIds)
  const channel = app.data.channels.get(channelId)
  for (const userId of [...before, ...userIds]) {
    const state = app.data.voice.get(userId)
    if (channel && state?.channelId === channelId && before.includes(userId) !== userIds.includes(userId))
      app.media?.permit(userId, channelId, sourcesOf(app, channel, state))
  }
}
