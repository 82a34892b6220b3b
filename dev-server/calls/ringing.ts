import type { App } from '../core/app.ts'
import type { StoredChannel } from '../servers/records.ts'
import type { StoredMessage } from '../chat/records.ts'
import { publicUser } from '../people/people.ts'
import { messageChanged, post } from '../chat/posting.ts'

const RING_MS = 45_000

interface Ring {
  channel: StoredChannel
  callerId: string
  calledId: string
  /** Lets it ring at the one who is called. */
  tell: () => void
  notice: StoredMessage
  timer: NodeJS.Timeout
}

/** Calls in direct messages that nobody has answered yet, by channel. */
export function createRinging(app: App) {
  const rings = new Map<string, Ring>()
  // On a broken line, or before the program is open, nobody hears a call begin.
  app.onReady.push((userId) => {
    for (const { calledId, tell } of rings.values()) if (calledId === userId) tell()
  })

  function end(channelId: string, reason: 'answered' | 'declined' | 'timeout' | 'canceled'): void {
    const ring = rings.get(channelId)
    if (!ring && reason !== 'answered') return
    const people = ring?.channel.people ?? app.data.channels.get(channelId)?.people ?? []
    // "Chamando…" ends only with this event, also for somebody who joins a call that runs already.
    app.gateway.send(people, 'CALL_RING_CANCEL', { channelId, reason })
    if (!ring) return
    clearTimeout(ring.timer)
    rings.delete(channelId)
    if (reason === 'answered') return
    ring.notice.content = 'call_missed'
    messageChanged(app, ring.channel, ring.notice)
  }

  return {
    end,
    start(channel: StoredChannel, callerId: string, calledId: string, video: boolean): void {
      const notice = post(app, channel, callerId, { type: 'system', content: 'call_started' })
      const timer = setTimeout(() => end(channel.id, 'timeout'), RING_MS)
      timer.unref()
      const caller = publicUser(app, callerId)
      const tell = () => app.gateway.send(calledId, 'CALL_RING', { channelId: channel.id, caller, video })
      rings.set(channel.id, { channel, callerId, calledId, tell, notice, timer })
      tell()
    },
    callerLeft(channelId: string, userId: string): void {
      if (rings.get(channelId)?.callerId === userId) end(channelId, 'canceled')
    },
  }
}
