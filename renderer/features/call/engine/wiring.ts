/** What follows from the state of the call by itself. */
import { useCall } from '#core/call/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { readStoredWord } from '#core/state/stored.ts'
import { activeFxParams, useVoiceFx } from '../audio/voice-fx.ts'
import { nativeActive, onNativeEvent } from '../screen/native.ts'
import { syncFxTrack } from './fx-track.ts'
import { micPipeline, onPushToTalk } from './microphone.ts'

const timeForOwnCue = atMostEvery(4_000)

const priorityOff = () => readStoredWord('kiv.sharePriority') === 'off'
const inCall = (status: string) => status === 'connected' || status === 'reconnecting'

useCall.subscribe(({ status, cameraOn, screenOn }, before) => {
  if (inCall(status) !== inCall(before.status)) void talvio.setInCall(inCall(status)).catch(() => {})
  if (cameraOn && !before.cameraOn && timeForOwnCue('camera')) playCue('camera')
  if (screenOn === before.screenOn) return
  if (screenOn && timeForOwnCue('stream')) playCue('stream')
  // The native engine raises its own priority.
  if (screenOn && (nativeActive() || priorityOff())) return
  void talvio.setSharing(screenOn).catch(() => {})
})

useVoiceFx.subscribe((state, before) => {
  if (activeFxParams(state) !== activeFxParams(before)) void syncFxTrack(micPipeline())
})

talvio.ptt.onChange(onPushToTalk)
talvio.nativeStream.onEvent(onNativeEvent)
