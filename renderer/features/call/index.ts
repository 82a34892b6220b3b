/** The call as the other rooms know it. Everything here is light: the engine itself loads with the first call. */
import type { MicPipeline } from './audio/mic-pipeline.ts'
import type { MicSettings } from './audio/profile.ts'

export {
  DEFAULT_THRESHOLD_DB,
  micConstraints,
  CUSTOM_AUDIO_DEFAULTS,
  resolveAudioProfile,
} from './audio/profile.ts'
export {
  activeFxName,
  useVoiceFx,
  VOICE_FX_LIMITS,
  VOICE_FX_PRESETS,
  voiceFxActions,
} from './audio/voice-fx.ts'
export { openCamera } from './cameras.ts'
export { openClipModal } from './clip-dialog/open-clip-modal.ts'
export { clipsEnabled, clipsSupported } from './clips/switch.ts'
export { AudioButton } from './controls/audio-button.tsx'
export { callEngine } from './door.ts'
export { deviceErrorText } from './device-errors.ts'
export { addToStreamMenu, streamMenuItems } from './menus/stream-menu.ts'
export { openUserMedia } from './open-device.ts'
export { microphoneInstead } from './preferred-microphone.ts'
export { useOwnSilence } from './preferences.ts'
export {
  closeReactionWindow,
  setReactOverlayChoices,
  showReactionsWhile,
  useStreamReactions,
} from './reactions/store.ts'
export { freeTalkKey, startCall } from './start-call.ts'
export { type ActivityTileProps, setCallActivity } from './view/activities.ts'
export { isCallOpen, openCallChannel } from './view/call-place.ts'
export { toggleFullscreen } from './view/fullscreen.ts'
export { VideoTrackView } from './view/video-track-view.tsx'
export type { MicPipeline, MicSettings }

/** The way of the voice outside of a call, for tests of the microphone. Whoever opens it closes it. */
export async function openMicPipeline(settings: MicSettings): Promise<MicPipeline> {
  const loaded = await import('./audio/mic-pipeline.ts')
  return new loaded.MicPipeline(settings)
}
