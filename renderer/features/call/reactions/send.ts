import { recentEmojis, rememberEmoji } from '#core/emoji/recent.ts'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { atMostWithin } from '#core/state/at-most-every.ts'
import { showToast } from '#core/ui/store.ts'
import { CALL_REACTION_LIMITS } from '#shared/protocol/limits.ts'
import type { StreamReactionRequest } from '#shared/protocol/requests/voice.ts'

const { MAX, WINDOW_MS } = CALL_REACTION_LIMITS
const QUICK_REACTIONS = ['😂', '🔥', '👏', '😮', '❤️']

/** The three that are closest at hand. */
export const quickReactions = (): string[] =>
  [...new Set([...recentEmojis(), ...QUICK_REACTIONS])].slice(0, 3)

const oneMore = atMostWithin(MAX, WINDOW_MS)

/** True when the others get to see it. */
export async function sendStreamReact(streamerId: string, reaction: StreamReactionRequest): Promise<boolean> {
  if (reaction.emoji) rememberEmoji(reaction.emoji)
  if (!oneMore()) {
    showToast('Calma! No máximo 5 reações a cada 5 segundos.')
    return false
  }
  try {
    await api.post(`/voice/streams/${streamerId}/react`, reaction)
    return true
  } catch (error) {
    showToast(error instanceof ApiError ? error.message : 'Não deu para reagir agora.', 'error')
    return false
  }
}
