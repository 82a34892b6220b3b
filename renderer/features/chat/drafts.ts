import { useEntities } from '#core/entities/store.ts'
import { createStore } from '#core/state/store.ts'
import type { MentionLabels } from '#core/text/mentions.ts'
import type { ChosenFile } from './composer/attachment-tray.tsx'

/** What somebody is writing in a channel. */
export interface Draft {
  text: string
  /** The people picked as mentions. */
  labels: MentionLabels
}

const EMPTY: Draft = { text: '', labels: new Map() }

/** By channel; lives as long as the page, or until its owner signs out. */
export const useDrafts = createStore<Record<string, Draft | undefined>>(() => ({}))

const NO_FILES: readonly ChosenFile[] = []
/** By channel, too: a text without the pictures that belong to it would be sent by mistake. */
export const useChosenFiles = createStore<Record<string, readonly ChosenFile[]>>(() => ({}))
const chosenFilesOf = (channelId: string) => useChosenFiles.getState()[channelId] ?? NO_FILES
export const useChosenFilesOf = (channelId: string) => useChosenFiles((s) => s[channelId] ?? NO_FILES)
export const setChosenFiles = (channelId: string, files: readonly ChosenFile[]): void =>
  useChosenFiles.setState({ [channelId]: files })
let fileKeys = 0
export const chosenFile = (file: File, spoiler = false): ChosenFile => ({ key: fileKeys++, file, spoiler })

export const draftOf = (channelId: string): Draft => useDrafts.getState()[channelId] ?? EMPTY
export const useDraftOf = (channelId: string): Draft => useDrafts((s) => s[channelId] ?? EMPTY)

/** Without labels the people picked so far stay. */
export function setDraft(channelId: string, text: string, labels = draftOf(channelId).labels): void {
  useDrafts.setState({ [channelId]: { text, labels } })
}

/** What could not go out is written on, before what has been begun since. */
export function writeOn(channelId: string, { text, labels }: Draft, files: readonly ChosenFile[] = []): void {
  const begun = draftOf(channelId)
  setDraft(channelId, [text, begun.text].filter(Boolean).join('\n'), new Map([...labels, ...begun.labels]))
  setChosenFiles(channelId, [...files, ...chosenFilesOf(channelId)])
}

export function clearDraft(channelId: string): void {
  useDrafts.setState({ [channelId]: undefined })
}

/** What waits in a channel that is gone can't be sent. */
export const hasDrafts = (): boolean =>
  Object.keys(useEntities.getState().channels).some(
    (channelId) => draftOf(channelId).text.trim() || chosenFilesOf(channelId).length > 0,
  )

export function clearDrafts(): void {
  for (const channelId of Object.keys(useDrafts.getState())) clearDraft(channelId)
  for (const channelId of Object.keys(useChosenFiles.getState())) setChosenFiles(channelId, [])
}
