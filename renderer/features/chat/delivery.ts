import { useEntities } from '#core/entities/store.ts'
import { api, type UploadOptions } from '#core/net/api.ts'
import { errorText, isCancelled, isRefusal, NETWORK_TEXT, networkError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { isViewInSight, viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import type { SendMessageRequest } from '#shared/protocol/requests/messages.ts'
import { messageTime } from './clock.ts'
import { loadNewestMessages } from './pages.ts'
import { type PendingSend, useMessages } from './store.ts'
import { replyTarget } from './targets.ts'

export type SendOptions = Partial<
  Pick<PendingSend, 'viewOnce' | 'spoilers' | 'voice' | 'noEmbeds' | 'stickerId'>
>

const UPLOAD_STALL_MS = 60_000

const messages = useMessages.getState

/** Names a message or poll until the server has given it an id. */
export const makeNonce = (): string => ownNonce(`${Date.now()}-${Math.random().toString(36).slice(2, 10)}`)

/** By nonce, the id that this page's sends were given. */
const became = new Map<string, string | null>()
const copies = new Set<string>()

export function ownNonce(nonce: string): string {
  became.set(nonce, null)
  return nonce
}

/**
 * The browser itself sends a request again whose connection broke before the answer, and not every server knows a nonce
 * again. The copy is taken back.
 */
export function isCopy({ id, nonce, channelId }: Message): boolean {
  const first = nonce === undefined ? undefined : became.get(nonce)
  if (first === undefined || first === id) return false
  if (first === null) {
    became.set(nonce!, id)
    return false
  }
  if (!copies.has(id)) void api.delete(`/channels/${channelId}/messages/${id}`).catch(() => {})
  copies.add(id)
  return true
}

export const attachmentMaxBytes = (): number =>
  useSession.getState().meta?.limits?.attachmentMaxBytes ?? LIMITS.ATTACHMENT_MAX_BYTES

const { MESSAGE_MAX, ATTACHMENTS_PER_MESSAGE } = LIMITS
export const TOO_MANY_FILES = `Máximo de ${ATTACHMENTS_PER_MESSAGE} arquivos por mensagem`

/** Tells why this can't go in one message, or null. */
function refusalOf(content: string, files: readonly File[]): string | null {
  if (content.length > MESSAGE_MAX) return `Máximo de ${MESSAGE_MAX} caracteres por mensagem`
  const max = attachmentMaxBytes()
  const large = files.find((file) => file.size > max)
  if (large) return `"${safeFileName(large.name)}" excede o limite de ${Math.round(max / 1024 ** 2)} MB`
  return files.length > ATTACHMENTS_PER_MESSAGE ? TOO_MANY_FILES : null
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
  const refusal = refusalOf(content, files)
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
    createdAt: messageTime(),
  }
  useUi.getState().setReply(channelId, null)
  messages().setPending(entry)
  if (messages().ensure(channelId).hasMoreAfter) void loadNewestMessages(channelId)
  void deliverPending(entry)
  return true
}

/** An upload that stands still counts as failed. */
async function upload(
  files: File[],
  onProgress: ((sent: number) => void) | undefined,
  options: UploadOptions,
): Promise<Attachment[]> {
  const stalled = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const moves = () => {
    clearTimeout(timer)
    timer = setTimeout(() => stalled.abort(), UPLOAD_STALL_MS)
  }
  const report = (sent: number) => {
    moves()
    onProgress?.(sent)
  }
  moves()
  try {
    return await api.upload(files, report, stalled.signal, options)
  } catch (error) {
    throw stalled.signal.aborted ? networkError('Falha de rede durante o envio') : error
  } finally {
    clearTimeout(timer)
  }
}

/** The plain files, then the spoilers: the server marks a whole upload. */
async function uploadFiles(
  { files, spoilers = [], voice, viewOnce }: PendingSend,
  onProgress: (sent: number) => void,
): Promise<Attachment[]> {
  const hidden = files.filter((_, at) => spoilers[at])
  const plain = files.filter((_, at) => !spoilers[at])
  const uploaded = plain.length
    ? await upload(plain, hidden.length ? undefined : onProgress, { voice, viewOnce })
    : []
  if (!hidden.length) return uploaded
  return [...uploaded, ...(await upload(hidden, onProgress, { spoiler: true }))]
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
    const body: SendMessageRequest = {
      content,
      replyToId,
      attachmentIds: attachments.map(({ id }) => id),
      stickerId: stickerId ?? undefined,
      nonce,
      noEmbeds: noEmbeds || undefined,
    }
    storeSent(await api.post<Message>(`/channels/${channelId}/messages`, body), nonce)
  } catch (error) {
    if (isCancelled(error)) return
    // Uploaded files don't wait for ever; another try brings them again.
    change({ status: 'failed', error: errorText(error), ...(isRefusal(error) && { attachments: [] }) })
    const failed = entry()
    if (failed) tellUnsent(failed)
  }
}

function tellUnsent({ channelId, error }: PendingSend): void {
  // In the channel itself the message says so.
  if (channelId === viewedChannelId() && isViewInSight()) return
  showToast(`Mensagem não enviada: ${error}`, 'error', { label: 'Ver', run: () => openChannel(channelId) })
}

/** Keeps a message that the server answered with. */
export function storeSent(message: Message, nonce?: string): void {
  batch(() => {
    if (!isCopy(message)) messages().add(message)
    if (nonce) messages().removePending(nonce)
    useEntities.getState().bumpChannel(message.channelId, message.id)
  })
}

/** The same for a poll or a draw. Nothing stood at the end while it was on its way: its author is led there now. */
export function showMade(message: Message): void {
  batch(() => {
    storeSent(message)
    useMessages.setState({ madeId: message.id })
  })
  if (messages().ensure(message.channelId).hasMoreAfter) void loadNewestMessages(message.channelId)
}

export function retryPending(nonce: string): void {
  const entry = messages().pending[nonce]
  if (entry?.status !== 'failed') return
  messages().setPending({ ...entry, status: 'sending', error: undefined })
  void deliverPending(entry)
}

/** Takes back a message that an earlier page could not deliver. Its author decides whether it still goes out. */
export function showAsUnsent(entry: PendingSend): void {
  if (messages().pending[entry.nonce]) return
  const unsent: PendingSend = { ...entry, status: 'failed', error: entry.error ?? NETWORK_TEXT }
  messages().setPending(unsent)
  tellUnsent(unsent)
}
