import type { VoiceState } from '#shared/protocol/records.ts'

export const emptyCalls = () => ({
  /** Who is in a call, by person. */
  voice: new Map<string, VoiceState>(),
  /** Who talked with whom and for how long. */
  callLog: [] as PastCall[],
})

export interface PastCall {
  channelId: string
  userId: string
  from: number
  to: number
}
