import { useSession } from '../session/store.ts'

/** Some devices never finish the change. */
const LONGEST_MS = 1500

/** Settles when the context plays on the device, or, should that fail, stays where it was. */
export async function playOnDevice(
  context: AudioContext,
  deviceId: string | null | undefined,
): Promise<void> {
  const id = !deviceId || deviceId === 'default' ? '' : deviceId
  // Only the context knows where it plays: it leaves headphones that are switched off, and doesn't return by itself.
  if (!context.setSinkId || context.sinkId === id) return
  await Promise.race([
    context.setSinkId(id).catch(() => {}),
    new Promise((done) => setTimeout(done, LONGEST_MS)),
  ])
}

/** The same for the output chosen in the settings. */
export const playOnChosenOutput = (context: AudioContext): Promise<void> =>
  playOnDevice(context, useSession.getState().device?.audio.outputDeviceId)
