import { useCall } from '#core/call/store.ts'
import { openUserMedia } from './open-device.ts'

const devices = async () =>
  (await navigator.mediaDevices.enumerateDevices()).filter(({ kind }) => kind === 'videoinput')

/** The cameras in the system's order; the first one is its default. */
export async function listCameras(): Promise<{ deviceId: string; label: string }[]> {
  let found = await devices()
  if (found.length && !found.some(({ label }) => label) && !useCall.getState().cameraOn) {
    // The system names its devices only to who was once allowed to open one.
    const end = new AbortController()
    await openUserMedia({ video: true }, end.signal).catch(() => {})
    end.abort()
    found = await devices()
  }
  return found.map(({ deviceId, label }, at) => ({ deviceId, label: label || `Câmera ${at + 1}` }))
}

/** The chosen camera or, while that is unplugged, any other: the browser gives the first one to who only prefers another. */
export async function openCamera(
  deviceId: string | null | undefined,
  signal: AbortSignal,
): Promise<MediaStream> {
  const size = { width: { ideal: 1280 }, height: { ideal: 720 } }
  if (!deviceId) return openUserMedia({ video: size }, signal)
  try {
    return await openUserMedia({ video: { ...size, deviceId: { exact: deviceId } } }, signal)
  } catch (error) {
    if (!['OverconstrainedError', 'NotFoundError'].includes((error as Error).name)) throw error
    return openUserMedia({ video: size }, signal)
  }
}
