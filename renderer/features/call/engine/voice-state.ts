import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { isRefusal } from '#core/net/errors.ts'
import { newest } from '#core/state/newest.ts'
import type { VoiceStateRequest } from '#shared/protocol/requests/voice.ts'
import { watchTarget } from './watched.ts'

const RETRY_MS = 3000

let retry: ReturnType<typeof setTimeout> | undefined
/** What the server was last told, as JSON; empty after it may have forgotten. */
let told = { flags: '', watching: '' }

function flagsOf(): VoiceStateRequest {
  const { muted, deafened, cameraOn, screenOn } = useCall.getState()
  return { selfMute: muted, selfDeaf: deafened, selfVideo: cameraOn, selfStream: screenOn }
}

/**
 * Tells the others how the user is. One request at a time and then the newest state, or an older one could arrive last
 * and stay.
 */
export const syncState: () => Promise<void> = newest(async () => {
  clearTimeout(retry)
  const { channelId, status } = useCall.getState()
  if (!channelId || status === 'connecting') return
  const flags = flagsOf()
  const watching = watchTarget()
  const next = { flags: JSON.stringify(flags), watching: JSON.stringify(watching) }
  const before = told
  told = next
  try {
    if (next.flags !== before.flags) await api.patch('/voice/state', flags)
    if (next.watching !== before.watching) await api.patch('/voice/state', { watching })
  } catch (error) {
    told = { flags: '', watching: '' }
    // What the server has refused, only the next change or reconnection tells again.
    if (!isRefusal(error)) retry = setTimeout(() => void syncState(), RETRY_MS)
  }
})

/** After a new connection the server hears everything again. */
export function tellStateAgain(): Promise<void> {
  told = { flags: '', watching: '' }
  return syncState()
}
