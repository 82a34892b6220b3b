import { useCall } from '#core/call/store.ts'
import { flipDeafen, flipMute } from '../self-audio.ts'
import { hearFx, isHearing } from './hear-yourself.ts'
import { getLive } from './live.ts'
import { syncMicrophone } from './microphone.ts'
import { explainSilence } from './silencing.ts'
import { syncState } from './voice-state.ts'

async function follow(): Promise<void> {
  void syncState()
  await syncMicrophone()
}

async function endTest(): Promise<void> {
  await hearFx(false)
}

export async function toggleMute(): Promise<void> {
  if (isHearing()) return endTest()
  // Before the connection stands nobody knows yet what the user may do.
  if (getLive() && !useCall.getState().canPublish.includes('microphone')) return explainSilence()
  flipMute()
  await follow()
}

export async function toggleDeafen(): Promise<void> {
  if (isHearing()) return endTest()
  flipDeafen()
  await follow()
}
