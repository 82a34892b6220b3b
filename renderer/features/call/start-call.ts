import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useEntities } from '#core/entities/store.ts'
import { callEngine } from './door.ts'

/** Calls the other person of a conversation. */
export function startCall(channelId: string, video: boolean): Promise<void> {
  const { channelId: here, set } = useCall.getState()
  const isRunning = here === channelId || callersIn(useEntities.getState(), channelId).length > 0
  // Who comes to a call that runs already would wait for an answer that never comes.
  if (!isRunning) set({ outgoingCall: channelId })
  return callEngine.join(channelId, null, { video })
}
