import { useCall } from '#core/call/store.ts'
import { listCameras } from '../cameras.ts'
import { handleDeviceError } from '../device-errors.ts'
import { selectCamera } from './camera.ts'
import { getLive } from './live.ts'
import { microphoneFailed } from './microphone.ts'

/** Uses another device in the running call. A failure leaves the old one in use. */
export async function switchDevice(kind: MediaDeviceKind, deviceId: string): Promise<void> {
  const room = getLive()?.room
  if (!room) return
  if (kind === 'videoinput') {
    // Off, the camera takes the chosen device when it comes on.
    if (!useCall.getState().cameraOn) return
    const device = deviceId === 'default' ? (await listCameras())[0]?.deviceId : deviceId
    return device ? selectCamera(device) : undefined
  }
  const before = room.getActiveDevice(kind)
  try {
    await room.switchActiveDevice(kind, deviceId)
  } catch (error) {
    handleDeviceError(error, 'o dispositivo')
    // The client lets go of the old microphone before it opens the new one.
    if (kind === 'audioinput')
      await room.switchActiveDevice(kind, before ?? 'default').catch(microphoneFailed)
  }
}
