import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import * as z from 'zod'
import { idSchema } from '#shared/protocol/fields.ts'
import type { Events } from '#shared/protocol/events.ts'
import { CLOSE_CODES } from '#shared/protocol/gateway.ts'
import type { App } from './app.ts'
import { PUBLIC_EVENTS, say } from './habits.ts'
import type { Session } from '../people/records.ts'
import { viewers } from '../servers/rights.ts'
import { presenceChanged } from '../people/people.ts'
import { readyFor } from './ready.ts'
import { sessionOf } from '../people/sessions.ts'

const IDENTIFY_MS = 10_000
const SILENCE_MS = 60_000
const FRAMES_PER_10_S = 300
/** Whoever is offline for longer has left their match or table. */
export const RETURN_MS = 20_000

const frameSchema = z.discriminatedUnion('op', [
  z.object({ op: z.literal('identify'), d: z.object({ token: z.string() }) }),
  z.object({ op: z.literal('ping'), d: z.object({ t: z.number() }) }),
  z.object({ op: z.literal('typing'), d: z.object({ channelId: idSchema }) }),
  z.object({ op: z.literal('presence'), d: z.object({ idle: z.boolean() }) }),
])

export interface Connection {
  socket: WebSocket
  session?: Session
  idle: boolean
  /** A test plays dead with it: nothing is answered or sent any more. */
  silent: boolean
  heardAt: number
  frames: number
}

export type To = string | Iterable<string>

export function createGateway(app: () => App) {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 })
  const connections = new Set<Connection>()
  /** Each stops the time in which somebody must come back. */
  const returns = new Map<string, () => void>()

  const write = (connection: Connection, frame: string) => {
    if (!connection.silent && connection.socket.readyState === 1) connection.socket.send(frame)
  }

  const tell = (connection: Connection, frame: string) => {
    write(connection, frame)
    if (app().habits.has('twice')) write(connection, frame)
  }

  const eventFrame = (event: string, payload: unknown) =>
    JSON.stringify({ op: 'event', t: event, d: say(app().habits, event, payload) })

  function connected(socket: WebSocket): void {
    const connection: Connection = {
      socket,
      idle: false,
      silent: false,
      heardAt: Date.now(),
      frames: 0,
    }
    connections.add(connection)
    const late = setTimeout(() => {
      if (!connection.session) socket.close(CLOSE_CODES.NOT_AUTHENTICATED)
    }, IDENTIFY_MS)
    socket.on('error', () => socket.terminate())
    socket.on('message', (data: Buffer) => {
      if (!connection.silent) heard(connection, data.toString('utf8'))
    })
    socket.on('close', () => {
      clearTimeout(late)
      const userId = connection.session?.userId
      const wasIdle = userId !== undefined && idle(userId)
      connections.delete(connection)
      if (!userId) return
      if (!online(userId)) wentOffline(userId)
      if (!online(userId) || idle(userId) !== wasIdle) presenceChanged(app(), userId)
    })
  }

  function wentOffline(userId: string): void {
    for (const leave of app().onOffline) leave(userId)
    returns.get(userId)?.()
    const endReturn = () => {
      if (!online(userId)) for (const leave of app().onGone) leave(userId)
    }
    returns.set(userId, app().clock.after(RETURN_MS, endReturn))
  }

  function heard(connection: Connection, text: string): void {
    const { socket } = connection
    connection.heardAt = Date.now()
    if (++connection.frames > FRAMES_PER_10_S) return socket.close(CLOSE_CODES.RATE_LIMITED)
    const { data: frame } = frameSchema.safeParse(parse(text))
    if (!frame) return socket.close(CLOSE_CODES.INVALID_PAYLOAD)
    if (frame.op === 'identify') return identify(connection, frame.d.token)
    if (!connection.session) return socket.close(CLOSE_CODES.NOT_AUTHENTICATED)

    const { userId } = connection.session
    if (frame.op === 'ping') return write(connection, JSON.stringify({ op: 'pong', d: frame.d }))
    if (frame.op === 'presence') {
      const before = idle(userId)
      connection.idle = frame.d.idle
      if (idle(userId) !== before) presenceChanged(app(), userId)
      return
    }
    const { channelId } = frame.d
    const channel = app().data.channels.get(channelId)
    const readers = channel ? viewers(app(), channel) : []
    if (!readers.includes(userId)) return
    const others = readers.filter((id) => id !== userId)
    send(others, 'TYPING_START', { channelId, userId })
  }

  function identify(connection: Connection, token: string): void {
    if (connection.session) return connection.socket.close(CLOSE_CODES.ALREADY_AUTHENTICATED)
    const session = sessionOf(app(), token)
    if (!session) return connection.socket.close(CLOSE_CODES.AUTH_FAILED)
    const wasOnline = online(session.userId)
    const wasIdle = idle(session.userId)
    session.listed = true
    connection.session = session
    if (!wasOnline) for (const come of app().onOnline) come(session.userId)
    tell(connection, eventFrame('READY', readyFor(app(), session)))
    for (const goOn of app().onReady) goOn(session.userId)
    if (!wasOnline || wasIdle) presenceChanged(app(), session.userId)
  }

  const of = (userId: string) => [...connections].filter(({ session }) => session?.userId === userId)
  const online = (userId: string) => of(userId).length > 0
  const idle = (userId: string) => online(userId) && of(userId).every((connection) => connection.idle)

  /** A payload given as a function is made for each reader. `not` names a session that is left out. */
  function send<Name extends keyof Events>(
    to: To,
    event: Name,
    payload: Events[Name] | ((readerId: string) => Events[Name]),
    not?: Session,
  ): void {
    const inside = new Set(typeof to === 'string' ? [to] : to)
    const isPublic = inside.size > 0 && app().habits.has('everybody') && PUBLIC_EVENTS.has(event)
    const readers = isPublic ? new Set(app().data.accounts.keys()) : inside
    const frames = new Map<string, string>()
    for (const connection of connections) {
      const { session } = connection
      if (!session || session === not || !readers.has(session.userId)) continue
      const key = typeof payload === 'function' ? session.userId : ''
      let frame = frames.get(key)
      if (!frame) {
        // Who is outside hears what one of those inside does.
        const reader = inside.has(session.userId) ? session.userId : [...inside][0]
        const d: unknown =
          typeof payload === 'function' ? (payload as (readerId: string) => unknown)(reader) : payload
        frames.set(key, (frame = eventFrame(event, d)))
      }
      tell(connection, frame)
    }
  }

  const terminate = () => {
    for (const { socket } of connections) socket.terminate()
  }

  const watch = setInterval(() => {
    for (const connection of connections) {
      connection.frames = 0
      if (!connection.silent && Date.now() - connection.heardAt > SILENCE_MS) {
        connection.socket.close(CLOSE_CODES.SESSION_TIMEOUT)
      }
    }
  }, 10_000)
  watch.unref()

  return {
    send,
    online,
    idle,
    connections,
    upgrade: (request: IncomingMessage, socket: Duplex, head: Buffer) =>
      sockets.handleUpgrade(request, socket, head, connected),
    /** Closes the sockets that `which` picks. */
    close(code: number, which: (session: Session | undefined) => boolean = () => true): void {
      for (const { socket, session } of connections) if (which(session)) socket.close(code)
    },
    terminate,
    stop(): void {
      clearInterval(watch)
      terminate()
    },
  }
}

export type Gateway = ReturnType<typeof createGateway>

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
