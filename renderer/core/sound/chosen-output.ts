import { useSession } from '../session/store.ts'

/** Settles when the context plays on the output chosen in the settings, or, should that fail, stays where it was. */
export async function playOnChosenOutput(context: AudioContext): Promise<void> {
  const chosen = useSession.getState().device?.audio.outputDeviceId
  const id = !chosen || chosen === 'default' ? '' : chosen
  // Only the context knows where it plays: it leaves headphones that are switched off, and doesn't return by itself.
  if (context.setSinkId && context.sinkId !== id) await context.setSinkId(id).catch(() => {})
}
