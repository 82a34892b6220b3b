import { myId } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { messageRights } from '../messages/rights.ts'
import { useMessages } from '../store.ts'

/** Opens the user's newest message that has a text to edit; false when none is loaded. */
export function editNewestMessage(channelId: string, perms: bigint): boolean {
  const { ids, map } = useMessages.getState().ensure(channelId)
  const messageId = ids.findLast((id) => {
    const message = map[id]!
    return (
      message.type === 'default' && message.content !== '' && messageRights(message, perms, myId()).canEdit
    )
  })
  if (messageId) useUi.getState().setEditing({ channelId, messageId })
  return messageId !== undefined
}
