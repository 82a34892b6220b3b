import { useCall } from '#core/call/store.ts'
import { gateway } from '#core/session/actions.ts'
import { useSession } from '#core/session/store.ts'
import { loadMusic, useMusic } from './store.ts'

const ROUNDS = 6
const ROUND_MS = 2500

/** Asks for the music's state until it comes. With `retry` the gateway doesn't wait for its next attempt either. */
export async function recoverMusic(retry = false): Promise<void> {
  if (retry) gateway.retryNow()
  if (useMusic.getState().retrying) return
  useMusic.setState({ retrying: true })
  for (let round = 0; round < ROUNDS; round++) {
    const { channelId } = useCall.getState()
    if (!channelId || !useMusic.getState().state) break
    if (useSession.getState().gateway === 'connected' && (await loadMusic(channelId))) break
    await new Promise((next) => setTimeout(next, ROUND_MS))
  }
  useMusic.setState({ retrying: false })
}

export function watchConnection(): void {
  useSession.subscribe((now, before) => {
    const { state, lost } = useMusic.getState()
    if (now.gateway === before.gateway || !state) return
    if (now.gateway !== 'connected') useMusic.setState({ lost: true })
    else if (lost) void recoverMusic()
  })
}
