import { useCall } from '#core/call/store.ts'
import { listCameras } from '../cameras.ts'
import { handleDeviceError } from '../device-errors.ts'
import { microphoneInstead } from '../preferred-microphone.ts'
import { selectCamera, syncCamera } from './camera.ts'
import { playOn } from './listening.ts'
import { deviceLane, getLive } from './live.ts'
import { audioCfg, microphoneBack, microphoneFailed, micTrack } from './microphone.ts'

/** Uses another device in the running call. A failure leaves the old one in use. */
export async function switchDevice(kind: MediaDeviceKind, deviceId: string): Promise<void> {
  const connection = getLive()
  if (!connection) return
  if (kind === 'videoinput') {
    // Off, the camera takes the chosen device when it comes on.
    if (!useCall.getState().cameraOn) return
    const device = deviceId === 'default' ? (await listCameras())[0]?.deviceId : deviceId
    return device ? selectCamera(device) : undefined
  }
  const { room, audio } = connection
  const before = room.getActiveDevice(kind)
  // Any other must not be the only one allowed: pulled out while muted, it would keep the user from ever unmuting.
  const change = (to: string) => room.switchActiveDevice(kind, to, to === 'default')
  try {
    await change(deviceId)
    // The client would stay with what is the default now.
    if (kind === 'audiooutput' && deviceId === 'default') await audio.setSinkId?.('')
  } catch (error) {
    handleDeviceError(error, 'o dispositivo')
    // The client lets go of the old microphone before it opens the new one.
    if (kind === 'audioinput') await change(before ?? 'default').catch(microphoneFailed)
  }
}

/**
 * Devices have come or gone, or another has become the system's default: the call goes back to those that the user has
 * chosen. By itself the client only ever leaves one that was pulled out.
 */
export const followDevices = deviceLane(async ({ audio }) => {
  const devices = await navigator.mediaDevices.enumerateDevices()
  const find = (kind: MediaDeviceKind, chosen?: string | null) =>
    devices.find((device) => device.kind === kind && device.deviceId === (chosen || 'default'))

  const output = find('audiooutput', audioCfg()?.outputDeviceId) ?? find('audiooutput')
  if (output) {
    const { deviceId } = output
    if (audio.setSinkId && audio.sinkId !== (deviceId === 'default' ? '' : deviceId))
      await switchDevice('audiooutput', deviceId)
    playOn()
  }

  // First, or the device that is being opened would not yet be known.
  if (devices.some(({ kind }) => kind === 'audioinput')) await microphoneBack()
  const [source] = micTrack()?.mediaStream?.getAudioTracks() ?? []
  const input = source && (await microphoneInstead(source, audioCfg()?.inputDeviceId))
  if (input) await switchDevice('audioinput', input)

  if (!useCall.getState().cameraOn || find('videoinput', audioCfg()?.videoDeviceId)) await syncCamera()
})
