import { useChatClear } from '#core/alerts/chat-clear.ts'
import { useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showChannel, uncoverView } from '#core/ui/navigation/open-channel.ts'
import { showToast, stillHere, useUi } from '#core/ui/store.ts'
import { compareIds } from '#shared/ids.ts'
import type { Message, User } from '#shared/protocol/records.ts'
import { conversationWith } from './direct-messages.ts'
import { fetchMessages, leavePast, loadMessagesAround } from './pages.ts'
import { storedMessage } from './store.ts'

type Place = Pick<Message, 'id' | 'channelId' | 'serverId'> & { author?: Pick<User, 'id'> | null }

let jumps = 0

/** Shows a message in its channel, unless the user went elsewhere or jumped again meanwhile. */
export async function jumpToMessage(place: Place): Promise<void> {
  const { id, channelId, serverId } = place
  const { servers, channels } = useEntities.getState()
  if (serverId && !servers[serverId]) return showToast('Você não participa mais desse servidor')
  if (serverId && !channels[channelId]) return showToast('Esse canal não está mais disponível')
  const jump = ++jumps
  const here = stillHere()
  // The list finds each message once: to be found again, the last one must be forgotten before.
  useUi.setState({ focusMessageId: null })
  try {
    if (!channels[channelId]) await reopen(place)
  } catch (error) {
    return reportError(error)
  }
  // Where the message can't be had, or a notice doesn't name it, the user at least sees its channel.
  let failure: unknown
  if (id && !storedMessage(place))
    await loadMessagesAround(channelId, id).catch((error: unknown) => (failure = error))
  if (jump !== jumps || !here()) return leavePast(channelId)
  batch(() => {
    const { upTo, undo } = useChatClear.getState()
    if (id && compareIds(id, upTo[channelId]) <= 0) undo(channelId)
    showChannel(channelId, serverId)
    // At once, so that the channel's composer gets the keyboard.
    uncoverView()
    useUi.setState({ focusMessageId: id || null })
  })
  if (failure) reportError(failure)
}

/** A closed conversation comes back by its other person, whom the user's own messages don't name. */
async function reopen({ id, channelId, author }: Place): Promise<void> {
  const isOther = (user: Place['author']) => user && user.id !== myId()
  const page = isOther(author) ? [] : await fetchMessages(channelId, `&around=${id}`)
  const other = [author, ...page.map((message) => message.author)].find(isOther)
  if (!other) throw new Error('Essa conversa está fechada. Abra-a de novo pelo perfil da pessoa.')
  await conversationWith(other.id)
}
