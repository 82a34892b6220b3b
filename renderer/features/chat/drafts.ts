import { createStore } from '#core/state/store.ts'
import type { MentionLabels } from '#core/text/mentions.ts'

/** What somebody is writing in a channel. */
export interface Draft {
  text: string
  /** The people picked as mentions. */
  labels: MentionLabels
}

const EMPTY: Draft = { text: '', labels: new Map() }

/** By channel; lives as long as the page, or until its owner signs out. */
export const useDrafts = createStore<Record<string, Draft | undefined>>(() => ({}))

export const draftOf = (channelId: string): Draft => useDrafts.getState()[channelId] ?? EMPTY
export const useDraftOf = (channelId: string): Draft => useDrafts((s) => s[channelId] ?? EMPTY)

/** Without labels the people picked so far stay. */
export function setDraft(channelId: string, text: string, labels = draftOf(channelId).labels): void {
  useDrafts.setState({ [channelId]: { text, labels } })
}

export function clearDraft(channelId: string): void {
  useDrafts.setState({ [channelId]: undefined })
}

export function clearDrafts(): void {
  for (const channelId of Object.keys(useDrafts.getState())) clearDraft(channelId)
}
