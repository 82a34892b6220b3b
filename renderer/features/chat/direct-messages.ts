import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showChannel, uncoverView } from '#core/ui/navigation/open-channel.ts'
import { stillHere } from '#core/ui/store.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { sendMessage } from './delivery.ts'

/** The conversation with somebody; the server makes it when there is none yet. */
export async function conversationWith(userId: string): Promise<Channel> {
  const known = Object.values(useEntities.getState().channels).find(
    ({ type, recipients }) => type === 'dm' && recipients?.length === 1 && recipients[0]!.id === userId,
  )
  if (known) return known
  const channel = await api.post('/dms', { userId })
  useEntities.getState().upsertChannel(channel)
  return channel
}

/**
 * Shows the conversation with somebody and sends a first text there. `close` closes the dialog that holds the text, and
 * tells whether it was still open.
 */
export async function openDirectMessage(userId: string, text = '', close?: () => boolean): Promise<void> {
  const here = stillHere()
  try {
    const { id: channelId } = await conversationWith(userId)
    // Below it the conversation would get no keyboard.
    const isDiscarded = close?.() === false
    // Who has opened something else meanwhile must not be torn away from it.
    if (here()) {
      showChannel(channelId, null)
      uncoverView()
    }
    if (text.trim() && !isDiscarded) sendMessage(channelId, text.trim())
  } catch (error) {
    reportError(error)
  }
}
