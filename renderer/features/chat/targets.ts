import { channelOfView } from '#core/ui/navigation/viewed-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { takeBack } from './arrivals.ts'
import { type Draft, draftOf, setDraft } from './drafts.ts'
import { useMessages } from './store.ts'

const targetIn = (channelId: string, messageId: string | null | undefined): Message | undefined =>
  messageId ? useMessages.getState().byChannel[channelId]?.map[messageId] : undefined

/** The message that the next one answers. One that isn't loaded can't be shown above the composer, so it counts for none. */
export const replyTarget = (channelId: string): Message | undefined =>
  targetIn(channelId, useUi.getState().replyTo[channelId])

export function useReplyTarget(channelId: string): Message | undefined {
  const messageId = useUi((s) => s.replyTo[channelId])
  return useMessages((s) => (messageId ? s.byChannel[channelId]?.map[messageId] : undefined))
}

/** What the open edit of a message holds beyond the message itself, also while another channel is shown. */
export const openEdit: { draft: Draft | null } = { draft: null }
useUi.subscribe(({ editing, view, setEditing }, before) => {
  if (editing?.messageId !== before.editing?.messageId) openEdit.draft = null
  // With nothing changed it would only wait to take the next message that is written there.
  const isLeft =
    channelOfView(before.view) === editing?.channelId && channelOfView(view) !== editing?.channelId
  if (editing && isLeft && !openEdit.draft) setEditing(null)
})

/** Somebody else deleted the message under its author's hands, who would type on in the composer: it gets the text. */
function goOnInComposer(channelId: string, { text, labels }: Draft): void {
  const begun = draftOf(channelId)
  const texts = [begun.text, text].filter(Boolean)
  setDraft(channelId, texts.join('\n'), new Map([...begun.labels, ...labels]))
  showToast('A mensagem que você editava foi excluída. Seu texto está no campo de mensagem.')
}

/** Deletes messages on this screen, and what was being written about them. */
export function removeMessages(channelId: string, ids: readonly string[]): void {
  useMessages.getState().remove(channelId, ids)
  takeBack(channelId, ids)
  const { replyTo, editing, modals, setReply, setEditing } = useUi.getState()
  if (ids.includes(replyTo[channelId] ?? '')) setReply(channelId, null)
  if (editing?.channelId !== channelId || !ids.includes(editing.messageId)) return
  // Authors delete in a dialog.
  if (openEdit.draft && modals.length === 0) goOnInComposer(channelId, openEdit.draft)
  setEditing(null)
}
