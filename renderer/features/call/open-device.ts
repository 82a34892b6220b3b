/**
 * Opens a microphone, a camera or a screen for as long as it is wanted: when the signal fires, its tracks stop, also
 * when the device comes only then.
 */
export async function openDevice(
  open: () => Promise<MediaStream>,
  signal: AbortSignal,
): Promise<MediaStream> {
  signal.throwIfAborted()
  const stream = await open()
  const stop = () => stream.getTracks().forEach((track) => track.stop())
  if (signal.aborted) {
    stop()
    signal.throwIfAborted()
  }
  signal.addEventListener('abort', stop, { once: true })
  return stream
}

export const openUserMedia = (
  constraints: MediaStreamConstraints,
  signal: AbortSignal,
): Promise<MediaStream> => openDevice(() => navigator.mediaDevices.getUserMedia(constraints), signal)
