import type { VoiceState } from '#shared/protocol/records.ts'
import type { EntityState } from './store.ts'

/** Servers tell it in milliseconds or as a date. */
const arrival = ({ joinedAt }: VoiceState) => new Date(joinedAt).getTime()

/** The order in which people came to their call. By the store's own order everybody would see another one. */
export const byArrival = (a: VoiceState, b: VoiceState) => arrival(a) - arrival(b)

/** The people in a channel's call: `useEntities((s) => callersIn(s, channelId))`. */
export const callersIn = ({ voiceStates }: EntityState, channelId?: string | null): VoiceState[] =>
  Object.values(voiceStates)
    .filter((state) => state.channelId === channelId)
    .sort(byArrival)
