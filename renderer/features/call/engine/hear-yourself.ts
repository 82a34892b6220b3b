import { useCall } from '#core/call/store.ts'
import { useSession } from '#core/session/store.ts'
import { lane } from '#shared/lane.ts'
import { useVoiceFx } from '../audio/voice-fx.ts'
import { outputVolume } from '../preferences.ts'
import { getLive, isSteady } from './live.ts'
import { audioCfg, micPipeline, micTrack, setTesting } from './microphone.ts'
import { syncState } from './voice-state.ts'

/** How the user was before the test; null while none runs. */
let before: { muted: boolean; deafened: boolean } | null = null
const inOrder = lane()

export const isHearing = (): boolean => before !== null

/** As loud as the user hears everything, and on the same device. */
const listen = (pipeline = micPipeline()) =>
  pipeline?.monitor(true, { volume: outputVolume(), sinkId: audioCfg()?.outputDeviceId })

// Both are chosen beside the test, while it runs.
useSession.subscribe(({ device }, { device: was }) => {
  if (device?.audio !== was?.audio && useVoiceFx.getState().hearing) void listen()
})

/** Gives the user back the mute and deafen of before the test. The microphone follows by itself. */
function restore(): void {
  if (!before) return
  useCall.getState().set(before)
  before = null
  useVoiceFx.setState({ hearing: false })
}

/** Ends the test at once, where the user's own mute must be known. */
export function dropHearing(): void {
  if (!before) return
  restore()
  void setTesting(false)
}

async function start(): Promise<boolean> {
  const connection = getLive()
  if (before) return true
  if (!connection || !isSteady(connection)) return false
  const { muted, deafened, set } = useCall.getState()
  before = { muted, deafened }
  connection.signal.addEventListener('abort', restore)
  await setTesting(true)
  const pipeline = micPipeline()
  // Meanwhile the call may have ended, or the server may have taken the voice away.
  if (!pipeline || !micTrack() || !before) {
    restore()
    await setTesting(false)
    return false
  }
  // The others see that they are not heard, and the user hears nobody but themselves.
  set({ muted: true, deafened: true })
  void syncState()
  await listen(pipeline)
  if (!before) return false
  useVoiceFx.setState({ hearing: true })
  return true
}

async function stop(): Promise<boolean> {
  if (!before) return false
  restore()
  await setTesting(false)
  void syncState()
  return false
}

/** The hear-yourself test: the user hears their own voice as the call would. Tells whether it runs. */
export const hearFx = (on: boolean): Promise<boolean> => inOrder(on ? start : stop)
