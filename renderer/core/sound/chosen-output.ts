import { useSession } from '../session/store.ts'

/** Some devices never finish the change. */
const LONGEST_MS = 1500

/**
 * Lets the context go on when its headphones are switched off: on the default output or, when that was lost, on none.
 * It would otherwise stand still for good, also when the device is back.
 */
export function outliveDevice(context: AudioContext): void {
  context.onerror = () =>
    context
      .setSinkId?.(context.sinkId ? '' : { type: 'none' })
      .catch(() => context.setSinkId?.({ type: 'none' }))
      .then(() => context.resume())
      .catch(() => {})
}

/** Settles when the context or element plays on the device or, should that fail, on the default one. */
export async function playOnDevice(
  player: AudioContext | HTMLMediaElement,
  deviceId: string | null | undefined,
): Promise<void> {
  if ('resume' in player) outliveDevice(player)
  const id = !deviceId || deviceId === 'default' ? '' : deviceId
  // Only the player knows where it plays: it leaves headphones that are switched off, and doesn't return by itself.
  if (!player.setSinkId || player.sinkId === id) return
  await Promise.race([
    player
      .setSinkId(id)
      .catch(() => player.setSinkId?.(''))
      .catch(() => {}),
    new Promise((done) => setTimeout(done, LONGEST_MS)),
  ])
}

/** The same for the output chosen in the settings. */
export const playOnChosenOutput = (player: AudioContext | HTMLMediaElement): Promise<void> =>
  playOnDevice(player, useSession.getState().device?.audio.outputDeviceId)
