/**
 * A small media server for development and tests, for one machine: it speaks the signalling of `livekit-client` (one
 * connection per client, path /rtc/v1) and forwards sound, pictures and data without touching them.
 */
import { createHmac, timingSafeEqual } from 'node:crypto'
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gunzipSync } from 'node:zlib'
import {
  DisconnectReason,
  JoinRequest,
  LeaveRequest_Action,
  SignalRequest,
  SignalResponse,
  WrappedJoinRequest,
  WrappedJoinRequest_Compression,
} from '@livekit/protocol'
import { WebSocketServer, type WebSocket } from 'ws'
import type { Source } from '../calls/media.ts'
import { Participant, type Grant } from './participant.ts'
import { Room, SERVER_INFO } from './room.ts'
import { receiverReports } from './rtp.ts'
import { releaseConnections } from './transport.ts'

const SECRET = 'only for this machine'
const TOKEN_MS = 6 * 3600_000
const MAX_BITRATE = 50_000_000
/** How long a client without signalling still counts as there. */
const GRACE_MS = 5_000
const SIGNAL_PATH = '/rtc/v1'
/** The second connection through which a person shares the screen. */
const COMPANION = '~tela'

let running = 0

const sign = (text: string) => createHmac('sha256', SECRET).update(text).digest('base64url')
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')

function tokenFor({ identity, room, sources }: Grant): string {
  const expires = Math.floor((Date.now() + TOKEN_MS) / 1000)
  const claims = { sub: identity, exp: expires, video: { roomJoin: true, room, canPublishSources: sources } }
  const body = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`
  return `${body}.${sign(body)}`
}

function grantOf(url: URL): Grant | undefined {
  const [head, body, signature = ''] = (url.searchParams.get('access_token') ?? '').split('.')
  const expected = Buffer.from(sign(`${head}.${body}`))
  const given = Buffer.from(signature)
  if (expected.length !== given.length || !timingSafeEqual(expected, given)) return undefined
  const claims = JSON.parse(Buffer.from(body, 'base64url').toString()) as {
    sub: string
    exp: number
    video: { room: string; canPublishSources: Source[] }
  }
  if (claims.exp * 1000 < Date.now()) return undefined
  return { identity: claims.sub, room: claims.video.room, sources: claims.video.canPublishSources }
}

function joinRequestOf(url: URL): JoinRequest {
  const wrapped = WrappedJoinRequest.fromBinary(
    Buffer.from(url.searchParams.get('join_request') ?? '', 'base64url'),
  )
  const zipped = wrapped.compression === WrappedJoinRequest_Compression.GZIP
  return JoinRequest.fromBinary(zipped ? gunzipSync(wrapped.joinRequest) : wrapped.joinRequest)
}

const INVALID_DATA = 1007
/** Whoever sends what can't be read is put out. */
function orClose(socket: WebSocket, work: () => void): void {
  try {
    work()
  } catch {
    socket.close(INVALID_DATA)
  }
}

const addressOf = (request: IncomingMessage) => new URL(request.url ?? '/', 'http://media')

/** Port 0 takes a free one. */
export async function startMediaServer(port = 0) {
  const rooms = new Map<string, Room>()
  const gone: ((identity: string, room: string) => void)[] = []

  function roomOf(name: string): Room {
    let room = rooms.get(name)
    if (!room) {
      room = new Room(name)
      rooms.set(name, room)
      room.onGone = (identity) => {
        // Nobody shares a screen in a call that they have left.
        remove(`${identity}${COMPANION}`, name)
        for (const listener of gone) listener(identity, name)
      }
    }
    return room
  }

  function remove(identity: string, room: string): void {
    rooms.get(room)?.participants.get(identity)?.dismiss(DisconnectReason.PARTICIPANT_REMOVED)
  }

  function admit(socket: WebSocket, url: URL, grant: Grant): void {
    const request = joinRequestOf(url)
    const room = roomOf(grant.room)
    const known = room.participants.get(grant.identity)
    if (request.reconnect) {
      const resumable = known?.sid === request.participantSid && room.resume && known.transport?.alive
      if (!known || !resumable) {
        const value = { reason: DisconnectReason.STATE_MISMATCH, action: LeaveRequest_Action.RECONNECT }
        return socket.send(new SignalResponse({ message: { case: 'leave', value } }).toBinary())
      }
      known.socket = socket
      listen(socket, known, room)
      known.say({ case: 'reconnect', value: { iceServers: [], serverInfo: SERVER_INFO } })
      const connected = [...room.participants.values()].map((participant) => participant.info())
      return known.say({
        case: 'update',
        value: { participants: [...connected, ...room.announced.values()] },
      })
    }
    const subscribesAll = request.connectionSettings?.autoSubscribe ?? true
    // A client that joins afresh comes with its first token.
    const sources = room.allowed.get(grant.identity) ?? grant.sources
    const participant = new Participant(room, { ...grant, sources }, socket, subscribesAll)
    listen(socket, participant, room)
    room.join(participant, request.publisherOffer)
  }

  function listen(socket: WebSocket, participant: Participant, room: Room): void {
    socket.on('message', (bytes: Buffer) =>
      orClose(socket, () => participant.hear(SignalRequest.fromBinary(bytes).message)),
    )
    socket.on('close', () => {
      setTimeout(() => {
        if (participant.socket === socket) room.remove(participant, DisconnectReason.SIGNAL_CLOSE)
      }, GRACE_MS).unref()
    })
  }

  const sockets = new WebSocketServer({ noServer: true })
  const http = createServer((request, response) => {
    const url = addressOf(request)
    // The client asks at `/` whether its network is back, and shows the text of a refusal.
    const [status, text] =
      url.pathname === '/'
        ? [200, 'OK']
        : !url.pathname.startsWith(SIGNAL_PATH)
          ? [404, 'not found']
          : grantOf(url)
            ? [200, 'success']
            : [401, 'invalid token']
    response.writeHead(status, { 'Access-Control-Allow-Origin': '*' }).end(text)
  })
  http.on('upgrade', (request, socket, head) => {
    const url = addressOf(request)
    const grant = url.pathname === SIGNAL_PATH && grantOf(url)
    if (!grant) return void socket.end('HTTP/1.1 401 Unauthorized\r\n\r\n')
    sockets.handleUpgrade(request, socket, head, (client) => orClose(client, () => admit(client, url, grant)))
  })
  await new Promise<void>((resolve, reject) => {
    http.once('error', reject)
    http.listen(port, '127.0.0.1', resolve)
  })
  running++

  const reports = setInterval(() => {
    for (const room of rooms.values())
      for (const { upstreams, transport } of room.participants.values()) {
        const streams = [...upstreams.values()].flatMap((upstream) => [...upstream.streams.values()])
        const live = streams.filter(({ seenAt }) => Date.now() - seenAt < 5_000)
        if (live.length) transport?.send(receiverReports(live, MAX_BITRATE))
      }
  }, 1_000)

  return {
    url: `ws://127.0.0.1:${(http.address() as AddressInfo).port}`,
    token: (identity: string, room: string, sources: Source[]): string => {
      roomOf(room).allowed.set(identity, sources)
      return tokenFor({ identity, room, sources })
    },
    permit(identity: string, room: string, sources: Source[]): void {
      roomOf(room).allowed.set(identity, sources)
      roomOf(room).participants.get(identity)?.permit(sources)
    },
    remove,
    announce: (identity: string, room: string, isThere: boolean) => roomOf(room).announce(identity, isThere),
    sendAs: (
      identity: string,
      room: string,
      topic: string,
      text: string,
      to?: (identity: string) => boolean,
    ) => rooms.get(room)?.sendAs(identity, topic, text, to),
    /** Tells of everybody who leaves a room, whatever the reason. */
    onGone: (listener: (identity: string, room: string) => void): void => void gone.push(listener),
    /** For tests: what happens in a room, down to a participant's socket and connection. */
    room: roomOf,
    async close(): Promise<void> {
      clearInterval(reports)
      for (const room of rooms.values())
        for (const participant of [...room.participants.values()])
          participant.dismiss(DisconnectReason.SERVER_SHUTDOWN)
      const closed = new Promise((resolve) => http.close(resolve))
      http.closeAllConnections()
      for (const client of sockets.clients) client.terminate()
      await closed
      if (--running === 0) releaseConnections()
    },
  }
}
