import { useEntities } from '#core/entities/store.ts'
import { api, type UploadOptions } from '#core/net/api.ts'
import {
  errorText,
  isAnswerLost,
  isCancelled,
  isRefusal,
  NETWORK_TEXT,
  networkError,
} from '#core/net/errors.ts'
import { watchForStall } from '#core/net/stall.ts'
import { useSession } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { makeBearable } from '#core/ui/controls/pick-image.ts'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import { showToast, useUi } from '#core/ui/store.ts'
import { isViewInSight, viewedChannelId } from '#core/ui/navigation/viewed-channel.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import type { SendMessageRequest } from '#shared/protocol/requests/messages.ts'
import { messageTime } from './clock.ts'
import { chosenFile, writeOn } from './drafts.ts'
import { asWritten } from './names.ts'
import { loadNewestMessages } from './pages.ts'
import { isCopy, newestId, post } from './posting.ts'
import { isSent, type PendingSend, storedMessage, useMessages } from './store.ts'
import { replyTarget, replyTo } from './targets.ts'

export type SendOptions = Partial<
  Pick<PendingSend, 'viewOnce' | 'spoilers' | 'voice' | 'noEmbeds' | 'stickerId'>
>

const UPLOAD_STALL_MS = 60_000
const BREAK_MS = 1_000

const messages = useMessages.getState

/** Names a message or poll until the server has given it an id. */
export const makeNonce = (): string => `${Date.now()}-${Math.random().toString(36).slice(2, 10)}`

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
  const replyToId = replyTarget(channelId)?.id ?? null
  useUi.getState().setReply(channelId, null)
  void deliverPending(queue({ ...options, nonce: makeNonce(), channelId, content, replyToId, files }))
  return true
}

type Written = Pick<PendingSend, 'nonce' | 'channelId' | 'content'> & Partial<PendingSend>

/** Shows what was just written behind everything that is still on its way. */
function queue(written: Written): PendingSend {
  const entry: PendingSend = {
    replyToId: null,
    files: [],
    attachments: [],
    stickerId: null,
    status: 'sending',
    progress: 0,
    createdAt: messageTime(),
    ...written,
  }
  messages().setPending(entry)
  if (messages().ensure(entry.channelId).hasMoreAfter) void loadNewestMessages(entry.channelId)
  return entry
}

/** Makes a poll or a draw after the messages written before it. Whoever removes its pending entry calls it off. */
export async function makeInTurn(
  { channelId, nonce, content }: Written,
  work: () => Promise<Message>,
): Promise<void> {
  const entry = queue({ channelId, nonce, content, asked: true })
  try {
    await until(() => isNext(entry))
    if (!messages().pending[nonce]) throw new DOMException('Descartado', 'AbortError')
    storeSent(await work(), nonce)
  } finally {
    messages().removePending(nonce)
  }
}

/** What was changed or deleted since it was chosen can't be read any more. */
const isReadable = (file: File) =>
  file
    .slice(0, 1)
    .arrayBuffer()
    .then(
      () => true,
      () => false,
    )

/** Where a file can't be read no other try helps: its author gets back the rest, to attach it again. */
async function isGivenBack({
  nonce,
  channelId,
  content,
  files,
  spoilers,
  replyToId,
}: PendingSend): Promise<boolean> {
  if (!files.length) return false
  const readable = await Promise.all(files.map(isReadable))
  const entry = messages().pending[nonce]
  if (readable.every(Boolean) || !entry || entry.attachments.length) return false
  const rest = files.flatMap((file, at) => (readable[at] ? chosenFile(file, spoilers?.[at]) : []))
  const lost = files.flatMap(({ name }, at) => (readable[at] ? [] : `"${safeFileName(name)}"`))
  const answered = replyToId && storedMessage({ channelId, id: replyToId })
  batch(() => {
    messages().removePending(nonce)
    writeOn(channelId, asWritten(content, useEntities.getState().channels[channelId]?.serverId), rest)
    if (answered && !replyTarget(channelId)) replyTo(answered)
  })
  showToast(`Mensagem não enviada: não deu para ler ${lost.join(', ')}. Anexe de novo.`, 'error', {
    label: 'Ver',
    run: () => openChannel(channelId),
  })
  return true
}

/** An upload that stands still counts as failed. */
async function upload(
  files: File[],
  onProgress: ((sent: number) => void) | undefined,
  options: UploadOptions,
): Promise<Attachment[]> {
  const { signal, moves, end } = watchForStall(UPLOAD_STALL_MS)
  const report = (sent: number) => {
    moves()
    onProgress?.(sent)
  }
  try {
    return await api.upload(files, report, signal, options)
  } catch (error) {
    throw signal.aborted ? networkError('Falha de rede durante o envio') : error
  } finally {
    end()
  }
}

/** The plain files, then the spoilers: the server marks a whole upload. */
async function uploadFiles(
  { files: chosen, spoilers = [], voice, viewOnce }: PendingSend,
  onProgress: (sent: number) => void,
): Promise<Attachment[]> {
  const files: File[] = []
  // One after the other: each large photo takes hundreds of megabytes meanwhile.
  for (const file of chosen) files.push(await makeBearable(file))
  const hidden = files.filter((_, at) => spoilers[at])
  const plain = files.filter((_, at) => !spoilers[at])
  const uploaded = plain.length
    ? await upload(plain, hidden.length ? undefined : onProgress, { voice, viewOnce })
    : []
  if (!hidden.length) return uploaded
  return [...uploaded, ...(await upload(hidden, onProgress, { spoiler: true }))]
}

const isConnected = () => useSession.getState().gateway === 'connected'
/** How often the line has broken. */
let breaks = 0
useSession.subscribe(({ gateway }, before) => {
  if (before.gateway === 'connected' && gateway !== 'connected') breaks++
})

/** Messages arrive in the order in which they were written: nothing before this one may still be on its way. */
function isNext({ nonce, channelId }: PendingSend): boolean {
  const { pending } = messages()
  const first = Object.values(pending).find(
    (entry) => entry.channelId === channelId && entry.status !== 'failed',
  )
  return isConnected() && (!pending[nonce] || first?.nonce === nonce)
}

function until(isSo: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    const stores = [useSession, useMessages]
    const stops = stores.map((store) => store.subscribe(() => check()))
    const check = () => {
      if (!isSo()) return
      for (const stop of stops) stop()
      resolve()
    }
    check()
  })
}

function bodyOf(entry: PendingSend): SendMessageRequest & { nonce: string } {
  const { content, replyToId, attachments, stickerId, nonce, noEmbeds } = entry
  return {
    content,
    replyToId,
    attachmentIds: attachments.map(({ id }) => id),
    stickerId: stickerId ?? undefined,
    nonce,
    noEmbeds: noEmbeds || undefined,
  }
}

/** While the server is away nothing is sent: what never went out can't have arrived and needs no other try. */
export async function deliverPending(pending: PendingSend): Promise<void> {
  const { nonce } = pending
  const session = api.scope
  /** An entry that is gone was confirmed or discarded and must not come back; somebody else may be signed in by now. */
  const entry = () => (session === api.scope ? messages().pending[nonce] : undefined)
  const change = (changes: Partial<PendingSend>) => {
    const current = entry()
    if (current) messages().setPending({ ...current, ...changes })
    return entry()
  }
  const breaksBefore = breaks
  if (await isGivenBack(pending)) return
  try {
    await until(isConnected)
    let current = entry()
    if (current?.files.length && !current.attachments.length) {
      change({ status: 'uploading', progress: 0 })
      const attachments = await uploadFiles(current, (progress) => change({ progress }))
      change({ attachments, status: 'sending' })
    }
    await until(() => isNext(pending))
    current = entry()
    if (!current) return
    const { channelId, postedAfter } = current
    const posted = { ...current, postedAfter: postedAfter ?? newestId(channelId) }
    messages().setPending(posted)
    const isIt = postedAfter !== undefined && ((message: Message) => isSent(posted, message))
    storeSent(await post(channelId, 'messages', bodyOf(posted), isIt), nonce)
  } catch (error) {
    if (isCancelled(error) || (await isGivenBack(pending))) return
    // The socket may hear a moment later that the line broke.
    if (isAnswerLost(error) && breaks === breaksBefore)
      await new Promise((done) => setTimeout(done, BREAK_MS))
    if (isAnswerLost(error) && breaks !== breaksBefore) {
      // It keeps its place: what was written after it must not overtake it.
      change({ status: 'sending' })
      return deliverPending(pending)
    }
    // Uploaded files don't wait for ever; another try brings them again.
    const failed = change({
      status: 'failed',
      error: errorText(error),
      ...(isRefusal(error) && { attachments: [] }),
    })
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

/** The same for an answer to a command. Nothing stood at the end while it was on its way: its author is led there now. */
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
  batch(() => {
    // It goes out after what was written since.
    messages().removePending(nonce)
    messages().setPending({ ...entry, status: 'sending', error: undefined })
  })
  void deliverPending(entry)
}

/** Takes back a message that an earlier page could not deliver. Its author decides whether it still goes out. */
export function showAsUnsent(entry: PendingSend): void {
  if (messages().pending[entry.nonce]) return
  const unsent: PendingSend = { ...entry, status: 'failed', error: entry.error ?? NETWORK_TEXT }
  messages().setPending(unsent)
  tellUnsent(unsent)
}
