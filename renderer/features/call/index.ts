/** The call as the other rooms know it. Everything here is light: the engine itself loads with the first call. */
export { NEW_ACCOUNT_AUDIO, resolveAudioProfile } from './audio/profile.ts'
export {
  activeFxName,
  activeFxParams,
  useVoiceFx,
  VOICE_FX_PRESETS,
  voiceFxActions,
  type VoiceEffect,
  type VoiceFxParams,
} from './audio/voice-fx.ts'
export { callEngine } from './door.ts'
export { handleDeviceError } from './device-errors.ts'
export { companionOf, screenOwnerId, tileKey, userIdOf } from './identity.ts'
export { openDevice, openUserMedia } from './open-device.ts'
export { currentScreenQuality, SCREEN_QUALITY, type ScreenQuality } from './screen/presets.ts'
export { nativeAvailable, nativeSoundAvailable, nativeStalledBefore } from './screen/native-settings.ts'
export { startCall } from './start-call.ts'
