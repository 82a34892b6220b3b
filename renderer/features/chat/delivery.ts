import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { errorText, isCancelled } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import type { SendMessageRequest } from '#shared/protocol/requests/messages.ts'
import { loadNewestMessages } from './pages.ts'
import { type PendingSend, useMessages } from './store.ts'
import { replyTarget } from './targets.ts'

export type SendOptions = Partial<
  Pick<PendingSend, 'viewOnce' | 'spoilers' | 'voice' | 'noEmbeds' | 'stickerId'>
>

const messages = useMessages.getState

/** Names a message or poll until the server has given it an id. */
export const makeNonce = (): string => `${Date.now()}-${Math.random().toString(36).slice(2, 10)}`

export const attachmentMaxBytes = (): number =>
  useSession.getState().meta?.limits?.attachmentMaxBytes ?? LIMITS.ATTACHMENT_MAX_BYTES

/** Tells why files can't go in one message, or null. */
export function refusedFiles(files: readonly File[]): string | null {
  const max = attachmentMaxBytes()
  const large = files.find((file) => file.size > max)
  if (large) return `"${safeFileName(large.name)}" excede o limite de ${Math.round(max / 1024 ** 2)} MB`
  const count = LIMITS.ATTACHMENTS_PER_MESSAGE
  return files.length > count ? `Máximo de ${count} arquivos por mensagem` : null
}

/**
 * Shows the message at once and delivers it in the background. False when it was refused: what was written, chosen
 * or recorded must stay with the user.
 */
export function sendMessage(
  channelId: string,
  content: string,
  files: File[] = [],
  options: SendOptions = {},
): boolean {
  const refusal = refusedFiles(files)
  if (refusal) {
    showToast(refusal, 'error')
    return false
  }
  const entry: PendingSend = {
    ...options,
    nonce: makeNonce(),
    channelId,
    content,
    replyToId: replyTarget(channelId)?.id ?? null,
    files,
    attachments: [],
    stickerId: options.stickerId ?? null,
    status: 'sending',
    progress: 0,
    createdAt: Date.now(),
  }
  useUi.getState().setReply(channelId, null)
  messages().setPending(entry)
  if (messages().ensure(channelId).hasMoreAfter) void loadNewestMessages(channelId)
  void deliverPending(entry)
  return true
}

/** The plain files, then the spoilers: the server marks a whole upload. */
async function uploadFiles(
  { files, spoilers = [], voice, viewOnce }: PendingSend,
  onProgress: (sent: number) => void,
): Promise<Attachment[]> {
  const hidden = files.filter((_, at) => spoilers[at])
  const plain = files.filter((_, at) => !spoilers[at])
  const uploaded = plain.length
    ? await api.upload(plain, hidden.length ? undefined : onProgress, undefined, { voice, viewOnce })
    : []
  if (!hidden.length) return uploaded
  return [...uploaded, ...(await api.upload(hidden, onProgress, undefined, { spoiler: true }))]
}

export async function deliverPending({ nonce }: PendingSend): Promise<void> {
  const session = api.scope
  const entry = () => messages().pending[nonce]
  /** An entry that is gone was confirmed or discarded and must not come back. */
  const change = (changes: Partial<PendingSend>) => {
    const current = entry()
    if (current) messages().setPending({ ...current, ...changes })
  }
  try {
    let current = entry()
    if (!current) return
    if (current.files.length && !current.attachments.length) {
      change({ status: 'uploading', progress: 0, error: undefined })
      const attachments = await uploadFiles(current, (progress) => change({ progress }))
      change({ attachments })
    }
    change({ status: 'sending', error: undefined })
    current = entry()
    // Somebody else may be signed in by now.
    if (!current || session !== api.scope) return
    const { channelId, content, replyToId, attachments, stickerId, noEmbeds } = current
    const message = await api.post<Message>(`/channels/${channelId}/messages`, {
      content,
      replyToId,
      attachmentIds: attachments.map(({ id }) => id),
      stickerId: stickerId ?? undefined,
      nonce,
      noEmbeds: noEmbeds || undefined,
    } satisfies SendMessageRequest)
    storeSent(message, nonce)
  } catch (error) {
    if (!isCancelled(error)) change({ status: 'failed', error: errorText(error) })
  }
}

/** Keeps a message that the server answered with. */
export function storeSent(message: Message, nonce?: string): void {
  batch(() => {
    messages().add(message)
    if (nonce) messages().removePending(nonce)
    useEntities.getState().bumpChannel(message.channelId, message.id)
  })
}

export function retryPending(nonce: string): void {
  const entry = messages().pending[nonce]
  if (entry?.status !== 'failed') return
  messages().setPending({ ...entry, status: 'sending', error: undefined })
  void deliverPending(entry)
}
