import { useSession } from '#core/session/store.ts'
import { trySaveDevice } from '#core/session/try-save.ts'
import { callEngine, resolveAudioProfile } from '#features/call/index.ts'
import type { AudioConfig } from '#shared/host/device-config.ts'

const DEVICE_FIELDS = [
  ['inputDeviceId', 'audioinput'],
  ['outputDeviceId', 'audiooutput'],
  ['videoDeviceId', 'videoinput'],
] as const

/** Saves what the user changed and carries it into the running call. */
export async function saveAudioSettings(patch: Partial<AudioConfig>): Promise<void> {
  const shown = () => useSession.getState().device?.audio
  const audio = shown()
  if (!audio) return
  // What could not be written counts until the program ends, and the controls show it.
  await trySaveDevice({ audio: { ...audio, ...patch } })
  for (const [field, kind] of DEVICE_FIELDS)
    if (patch[field] !== undefined) await callEngine.switchDevice(kind, shown()?.[field] ?? 'default')
  if (patch.outputVolume !== undefined) callEngine.applyAllVolumes()
  await callEngine.applyAudioSettings()
}

/** Changes one part of the voice's processing. A ready-made profile becomes the user's own, starting from what it did. */
export function applyProcessingChange(patch: Partial<AudioConfig>): Promise<void> {
  const audio = useSession.getState().device?.audio
  if (!audio || audio.inputProfile === 'custom') return saveAudioSettings(patch)
  const { noise, noiseStrength, echoCancellation, autoGainControl, gate } = resolveAudioProfile(audio)
  return saveAudioSettings({
    inputProfile: 'custom',
    noiseSuppressionMode: noise,
    noiseSuppressionStrength: noiseStrength,
    echoCancellation,
    autoGainControl,
    autoSensitivity: gate !== 'manual',
    ...patch,
  })
}
