import { useCall } from '#core/call/store.ts'
import { callEngine } from './door.ts'

/** Calls the other person of a conversation. */
export function startCall(channelId: string, video: boolean): Promise<void> {
  const { channelId: here, set } = useCall.getState()
  // Who is in this call already would wait for an answer that never comes.
  if (here !== channelId) set({ outgoingCall: channelId })
  return callEngine.join(channelId, null, { video })
}
