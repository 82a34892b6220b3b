import type { VoiceState } from '#shared/protocol/records.ts'
import type { EntityState } from './store.ts'

/** The order in which people came to their call. By the store's own order everybody would see another one. */
export const byArrival = (a: VoiceState, b: VoiceState) => a.joinedAt - b.joinedAt

/** The people in a channel's call: `useEntities((s) => callersIn(s, channelId))`. */
export const callersIn = ({ voiceStates }: EntityState, channelId?: string | null): VoiceState[] =>
  Object.values(voiceStates)
    .filter((state) => state.channelId === channelId)
    .sort(byArrival)
