import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { callEngine } from './door.ts'
import { toggleCamera } from './menus/camera.ts'

/** For who joins: the key that is held to talk may be a letter, which would be written in the open channel. */
export function freeTalkKey(): void {
  // A conversation that opens with its call takes the keyboard first.
  setTimeout(() => {
    const { activeElement } = document
    const isPtt = useSession.getState().device?.audio.inputMode === 'ptt'
    if (isPtt && activeElement instanceof HTMLTextAreaElement) activeElement.blur()
  })
}

/** Calls the other person of a conversation. During their call it only adds the picture. */
export function startCall(channelId: string, video: boolean): Promise<void> {
  const { channelId: here, status, cameraOn, set } = useCall.getState()
  if (here === channelId && status === 'connected') {
    if (video && !cameraOn) toggleCamera()
    return Promise.resolve()
  }
  const isRunning = here === channelId || callersIn(useEntities.getState(), channelId).length > 0
  // Who comes to a call that runs already would wait for an answer that never comes.
  if (!isRunning) set({ outgoingCall: channelId })
  freeTalkKey()
  return callEngine.join(channelId, null, { video })
}
