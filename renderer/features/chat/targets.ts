import { channelOfView } from '#core/ui/navigation/viewed-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { takeBack } from './arrivals.ts'
import { type Draft, draftOf, setDraft } from './drafts.ts'
import { nameOfUser } from './names.ts'
import { useMessages } from './store.ts'

/** By channel, who wrote what the next message there answers: that one may be far from what is loaded by now. */
const answered = new Map<string, string>()

/** The next message in this one's channel answers it. */
export function replyTo({ channelId, id, author, serverId }: Message): void {
  answered.set(channelId, nameOfUser(author.id, serverId))
  useUi.getState().setReply(channelId, id)
}

const targetOf = (channelId: string, id: string | null | undefined) =>
  id ? { id, name: answered.get(channelId) ?? '' } : null
export const replyTarget = (channelId: string) => targetOf(channelId, useUi.getState().replyTo[channelId])
export const useReplyTarget = (channelId: string) =>
  targetOf(
    channelId,
    useUi((s) => s.replyTo[channelId]),
  )

/** What the open edit of a message holds beyond the message itself, also while another channel is shown. */
export const openEdit: { draft: Draft | null } = { draft: null }
useUi.subscribe(({ editing, view, setEditing }, before) => {
  if (editing?.messageId !== before.editing?.messageId) openEdit.draft = null
  // With nothing changed it would only wait to take the next message that is written there.
  const isLeft =
    channelOfView(before.view) === editing?.channelId && channelOfView(view) !== editing?.channelId
  if (editing && isLeft && !openEdit.draft) setEditing(null)
})

/** Where its message can't be edited any more, its author would type on in the composer: that gets the text. */
export function goOnInComposer(channelId: string): boolean {
  const { editing, setEditing } = useUi.getState()
  if (editing?.channelId !== channelId) return false
  const { draft } = openEdit
  if (draft) {
    const begun = draftOf(channelId)
    const texts = [begun.text, draft.text].filter(Boolean)
    setDraft(channelId, texts.join('\n'), new Map([...begun.labels, ...draft.labels]))
  }
  setEditing(null)
  return draft !== null
}

/** Messages that the user is deleting. What they were writing about these isn't missed. */
export const deleting = new Set<string>()

/** Deletes messages on this screen, and what was being written about them. */
export function removeMessages(channelId: string, ids: readonly string[]): void {
  useMessages.getState().remove(channelId, ids)
  takeBack(channelId, ids)
  const { replyTo: replies, editing, setReply, setEditing } = useUi.getState()
  const answeredId = replies[channelId]
  if (answeredId && ids.includes(answeredId)) {
    setReply(channelId, null)
    if (!deleting.has(answeredId)) showToast('A mensagem que você respondia foi excluída.')
  }
  if (!editing || !ids.includes(editing.messageId)) return
  if (deleting.has(editing.messageId)) setEditing(null)
  else if (goOnInComposer(channelId))
    showToast('A mensagem que você editava foi excluída. Seu texto está no campo de mensagem.')
}
