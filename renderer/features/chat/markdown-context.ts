import { myId } from '#core/session/store.ts'
import { openModal } from '#core/ui/store.ts'
import { nameOfUser } from './names.ts'

/** What the text of a message needs to know of the place where it stands. */
export interface MarkdownContext {
  readonly selfId: string | undefined
  resolveUser: (userId: string) => string
  onMentionClick: (userId: string) => void
  onLinkClick: (url: string) => void
}

const contexts = new Map<string | undefined, MarkdownContext>()

/** The same object for the same server, so that rows needn't be drawn again. */
export function markdownContext(serverId?: string): MarkdownContext {
  let context = contexts.get(serverId)
  if (!context) {
    context = {
      get selfId() {
        return myId()
      },
      resolveUser: (userId) => nameOfUser(userId, serverId),
      onMentionClick: (userId) => openModal({ kind: 'profile', userId, serverId }),
      onLinkClick: (url) => openModal({ kind: 'linkWarning', url }),
    }
    contexts.set(serverId, context)
  }
  return context
}
