/**
 * What was written but has not arrived is kept on this computer, under its author: the page may end at any moment,
 * and the server may end the session.
 */
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { readKept, writeKept } from '#core/state/kept.ts'
import { isRecord } from '#core/state/stored.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { showToast } from '#core/ui/store.ts'
import { newest } from '#core/state/newest.ts'
import {
  chosenFile,
  type Draft,
  draftOf,
  setChosenFiles,
  useChosenFiles,
  useDrafts,
  writeOn,
} from './drafts.ts'
import { asWritten } from './names.ts'
import type { ChosenFile } from './composer/attachment-tray.tsx'
import { showAsUnsent } from './delivery.ts'
import { type PendingSend, useMessages } from './store.ts'
import { goOnInComposer } from './targets.ts'

let author: string | null = null
const waiting = new Map<string, unknown>()

function keep(key: string, value: unknown): void {
  if (!author) return
  waiting.set(`${author}/${key}`, value)
  void write()
}

/** One after the other; what changes again meanwhile is written once. */
const write = newest(async () => {
  for (const [key, value] of waiting) {
    waiting.delete(key)
    try {
      await writeKept(key, value)
    } catch (error) {
      console.error('Não foi possível guardar neste computador o que falta enviar:', error)
    }
  }
})

useDrafts.subscribe((drafts, before) => {
  for (const [channelId, draft] of Object.entries(drafts))
    if (draft !== before[channelId]) keep(`draft/${channelId}`, draft?.text ? draft : undefined)
})
useChosenFiles.subscribe((chosen, before) => {
  for (const [channelId, files] of Object.entries(chosen))
    if (files !== before[channelId]) keep(`files/${channelId}`, files.length ? files : undefined)
})
/** Its progress is of no use to another page, and a draw that was asked for no message to try again. */
const isKeptAs = (kept?: PendingSend, entry?: PendingSend) =>
  entry?.asked || (kept?.attachments === entry?.attachments && kept?.postedAfter === entry?.postedAfter)
useMessages.subscribe(({ pending }, { pending: before }) => {
  if (pending === before) return
  for (const nonce of Object.keys({ ...before, ...pending }))
    if (!isKeptAs(before[nonce], pending[nonce])) keep(`send/${nonce}`, pending[nonce])
})

// Another version of the program may have kept them in another form.
const isDraft = (value: unknown): value is Draft =>
  isRecord(value) && typeof value.text === 'string' && value.labels instanceof Map
const isChosen = (value: unknown): value is readonly ChosenFile[] =>
  Array.isArray(value) && value.every((chosen) => isRecord(chosen) && chosen.file instanceof File)
const isSend = (value: unknown): value is PendingSend =>
  isRecord(value) &&
  [value.nonce, value.channelId, value.content].every((text) => typeof text === 'string') &&
  Number.isFinite(value.createdAt) &&
  Array.isArray(value.attachments) &&
  Array.isArray(value.files) &&
  value.files.every((file) => file instanceof File)

/** From now on what this person writes is kept; what they left unsent comes back. */
export async function restoreUnsent(userId: string): Promise<void> {
  author = userId
  const session = api.scope
  const found = await readKept(`${userId}/`)
  if (session !== api.scope) return
  const { channels } = useEntities.getState()
  for (const [key, value] of found) {
    const [kind, id = ''] = key.split('/')
    if (kind === 'draft' && isDraft(value) && channels[id]) {
      if (!draftOf(id).text) useDrafts.setState({ [id]: value })
    } else if (kind === 'files' && isChosen(value) && channels[id]) {
      setChosenFiles(
        id,
        value.map(({ file, spoiler }) => chosenFile(file, spoiler)),
      )
    } else if (kind === 'send' && isSend(value) && channels[value.channelId]) showAsUnsent(value)
    else keep(key, undefined)
  }
}

/** What is emptied from now on stays kept, until its author is back. */
export function stopKeeping(): void {
  author = null
}

/** The channels are gone, perhaps only until their reader has the right to them again. What was written stays. */
export function saveWritten(channelIds: readonly string[]): void {
  const { pending, removePending } = useMessages.getState()
  const texts = channelIds.flatMap((channelId) => {
    goOnInComposer(channelId)
    const unsent = Object.values(pending).filter((entry) => entry.channelId === channelId)
    for (const { nonce, content, asked } of unsent.reverse()) {
      removePending(nonce)
      if (!asked) writeOn(channelId, asWritten(content))
    }
    return draftOf(channelId).text || []
  })
  if (texts.length)
    showToast('O texto que você escrevia no canal não se perdeu', 'info', {
      label: 'Copiar',
      run: () => void copyText(texts.join('\n\n'), 'Texto copiado'),
    })
}
