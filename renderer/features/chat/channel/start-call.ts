import { useCall } from '#core/call/store.ts'
import { callEngine } from '#features/call/index.ts'

/** Calls the other person of a conversation, or joins the call that they are in. */
export function startCall(channelId: string, video: boolean): Promise<void> {
  useCall.getState().set({ outgoingCall: channelId })
  return callEngine.join(channelId, null, { video })
}
