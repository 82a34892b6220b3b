import { useSession } from '../session/store.ts'

/** Some devices never finish the change. */
const LONGEST_MS = 1500

/** Its device was switched off: it would stay silent, also when the device is back. */
async function leaveLostDevice(context: AudioContext): Promise<void> {
  if (!context.sinkId) return
  await context.setSinkId!('')
  await context.resume()
}

/** Settles when the context or element plays on the device, or, should that fail, stays where it was. */
export async function playOnDevice(
  player: AudioContext | HTMLAudioElement,
  deviceId: string | null | undefined,
): Promise<void> {
  if ('resume' in player) player.onerror = () => leaveLostDevice(player).catch(() => {})
  const id = !deviceId || deviceId === 'default' ? '' : deviceId
  // Only the player knows where it plays: it leaves headphones that are switched off, and doesn't return by itself.
  if (!player.setSinkId || player.sinkId === id) return
  await Promise.race([
    player.setSinkId(id).catch(() => {}),
    new Promise((done) => setTimeout(done, LONGEST_MS)),
  ])
}

/** The same for the output chosen in the settings. */
export const playOnChosenOutput = (player: AudioContext | HTMLAudioElement): Promise<void> =>
  playOnDevice(player, useSession.getState().device?.audio.outputDeviceId)
