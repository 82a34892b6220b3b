/*
 * Checks how stored audio settings become MicSettings, and those the constraints for opening the
 * device. Changes are laid over the schema's defaults, so a case names just what matters to it.
 */
import { expect, test } from 'vitest'
import { deviceConfigSchema, type AudioConfig } from '#shared/host/device-config.ts'
import { micConstraints, resolveAudioProfile } from './profile.ts'

const audio = (changes: Partial<AudioConfig>): AudioConfig => ({
  ...deviceConfigSchema.parse({}).audio,
  ...changes,
})

// Push-to-talk replaces the profile's gate and leaves its noise setting alone. A sensitivity of 0
// has to survive as a threshold; a truthiness check would turn it into −55.
test.each<[Partial<AudioConfig>, object]>([
  [{ inputProfile: 'studio' }, { noise: 'off', gate: 'open', echoCancellation: false, inputVolume: 1 }],
  [
    { inputProfile: 'studio', inputMode: 'ptt' },
    { noise: 'off', gate: 'ptt' },
  ],
  [{ inputProfile: 'isolation' }, { noise: 'ai', noiseStrength: 100, gate: 'auto', autoGainControl: true }],
  [{ inputProfile: 'custom' }, { noise: 'standard', noiseStrength: 70, gate: 'manual', thresholdDb: -55 }],
  [
    { inputProfile: 'custom', autoSensitivity: true, inputSensitivityDb: 0, inputVolume: 0.5 },
    { gate: 'auto', thresholdDb: 0, inputVolume: 0.5 },
  ],
])('%j', (changes, expected) => {
  expect(resolveAudioProfile(audio(changes))).toMatchObject(expected)
})

test('the device does nothing that the pipeline does already', () => {
  const isolation = resolveAudioProfile(audio({ inputProfile: 'isolation' }))
  expect(micConstraints({ ...isolation, deviceId: 'usb' })).toMatchObject({
    deviceId: { ideal: 'usb' },
    echoCancellation: true,
    autoGainControl: false,
    noiseSuppression: false,
  })
  // With `standard` instead of `ai`, gain control and suppression move to the device.
  const standard = { ...isolation, noise: 'standard' as const, deviceId: null }
  expect(micConstraints(standard)).toMatchObject({ autoGainControl: true, noiseSuppression: true })
  expect(micConstraints(standard)).not.toHaveProperty('deviceId')
})
