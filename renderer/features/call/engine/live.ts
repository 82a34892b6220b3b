import type { Room } from 'livekit-client'
import { newest } from '#core/state/newest.ts'

/** One connection to the media server, from its first step to its end. */
export interface Connection {
  readonly room: Room
  /** Mixes what is heard of the others. */
  readonly audio: AudioContext
  /** Fires when the connection ends or is given up. Whatever was opened for it closes then. */
  readonly signal: AbortSignal
  connectedAt: number
}

let live: Connection | null = null

/** The connection through which the user talks now. */
export const getLive = (): Connection | null => live

export function goLive(connection: Connection): void {
  live = connection
  connection.connectedAt = Date.now()
  connection.signal.addEventListener('abort', () => {
    if (live === connection) live = null
  })
}

/**
 * False while the client recovers the connection: it then takes its tracks down and puts them up again by itself, and
 * a missing one must not be taken for one that has yet to be opened.
 */
export const isSteady = ({ room, signal }: Connection): boolean =>
  !signal.aborted && (room.state as string) === 'connected'

const endOf = (signal: AbortSignal) =>
  new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve(), { once: true }))

/**
 * A lane for a device of the call: brings it to the newest wish, one step at a time. A step that hangs when its
 * connection ends no longer holds up the next call, so after each wait it must look at the signal.
 */
export const deviceLane = (step: (connection: Connection) => Promise<void>): (() => Promise<void>) =>
  newest(async () => {
    const connection = live
    if (connection) await Promise.race([step(connection), endOf(connection.signal)])
  })
