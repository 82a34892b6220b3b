import type { AudioConfig } from '#shared/host/device-config.ts'

/** How the user's voice is treated on its way. */
export interface MicSettings {
  /** Gain, 0 to 2. */
  inputVolume: number
  noise: 'ai' | 'standard' | 'off'
  /** 0 to 100, for `ai`. */
  noiseStrength: number
  echoCancellation: boolean
  autoGainControl: boolean
  gate: 'open' | 'auto' | 'manual' | 'ptt'
  /** dBFS, for the gate `manual`. */
  thresholdDb: number
}

/** Where the gate opens until the user says otherwise, in dBFS. */
export const DEFAULT_THRESHOLD_DB = -55

/** What a new account starts with, laid over the device's audio settings. */
export const CUSTOM_AUDIO_DEFAULTS = {
  inputProfile: 'custom',
  autoSensitivity: false,
  noiseSuppressionMode: 'standard',
  noiseSuppressionStrength: 70,
  echoCancellation: false,
  autoGainControl: false,
} as const satisfies Partial<AudioConfig>

type Processing = Omit<MicSettings, 'inputVolume'>

const STUDIO: Processing = {
  noise: 'off',
  noiseStrength: 100,
  echoCancellation: false,
  autoGainControl: false,
  gate: 'open',
  thresholdDb: DEFAULT_THRESHOLD_DB,
}
const ISOLATION: Processing = {
  noise: 'ai',
  noiseStrength: 100,
  echoCancellation: true,
  autoGainControl: true,
  gate: 'auto',
  thresholdDb: DEFAULT_THRESHOLD_DB,
}
const custom = (audio: AudioConfig): Processing => ({
  noise: audio.noiseSuppressionMode,
  noiseStrength: audio.noiseSuppressionStrength,
  echoCancellation: audio.echoCancellation,
  autoGainControl: audio.autoGainControl,
  gate: audio.autoSensitivity ? 'auto' : 'manual',
  thresholdDb: audio.inputSensitivityDb ?? DEFAULT_THRESHOLD_DB,
})

/** What the user's choice of a profile means for the microphone. */
export function resolveAudioProfile(audio: AudioConfig): MicSettings {
  const { inputProfile, inputMode, inputVolume } = audio
  const processing =
    inputProfile === 'studio' ? STUDIO : inputProfile === 'custom' ? custom(audio) : ISOLATION
  return { ...processing, ...(inputMode === 'ptt' && { gate: 'ptt' }), inputVolume }
}

/** How the device is opened. The denoiser brings a gain control of its own, and two of them would pump. */
export const micConstraints = (
  settings: MicSettings & { deviceId?: string | null },
): MediaTrackConstraints => ({
  ...(settings.deviceId && { deviceId: { ideal: settings.deviceId } }),
  echoCancellation: settings.echoCancellation,
  autoGainControl: settings.autoGainControl && settings.noise !== 'ai',
  noiseSuppression: settings.noise === 'standard',
  channelCount: 1,
  sampleRate: 48_000,
})
