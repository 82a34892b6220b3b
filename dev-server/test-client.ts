import { WebSocket } from 'ws'
import { HEARTBEAT_MS } from '#shared/protocol/gateway.ts'
import { demoToken, startDevServer, type DevServer, type DevServerOptions } from './index.ts'

/** Only to name the event that never came. */
const PATIENCE_MS = 100_000

/** Of the heartbeat, which tests don't want to see. */
const BEAT = -1

export interface Answer {
  status: number
  // Tests look at whatever an answer or an event holds.
  body: any
}

/** A person of the demo in a test: calls the server and hears the gateway. */
export async function testClient(server: DevServer, username: string, token = demoToken(username)) {
  async function call(method: string, path: string, body?: object): Promise<Answer> {
    const form = body instanceof FormData
    const response = await fetch(`${server.url}/api/v1${path}`, {
      method,
      headers: { Authorization: `Bearer ${token}`, ...(!form && { 'Content-Type': 'application/json' }) },
      body: form ? body : body && JSON.stringify(body),
    })
    const isJson = response.headers.get('content-type') === 'application/json'
    return { status: response.status, body: isJson ? await response.json() : await response.text() }
  }

  const events: { name: string; payload: Answer['body'] }[] = []
  const waiting = new Set<() => void>()
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}/gateway`)
  const closed = new Promise<number>((resolve) => socket.on('close', resolve))
  socket.on('open', () => {
    say('identify', { token })
    // The server drops who is silent for a minute; on a slow machine a test may take longer.
    const heart = setInterval(() => say('ping', { t: BEAT }), HEARTBEAT_MS)
    socket.on('close', () => clearInterval(heart))
  })
  socket.on('message', (data: Buffer) => {
    const frame = JSON.parse(data.toString('utf8')) as { op: string; t?: string; d: Answer['body'] }
    if (frame.op === 'pong' && frame.d.t === BEAT) return
    events.push({ name: frame.t ?? frame.op, payload: frame.d })
    for (const look of waiting) look()
  })
  const say = (op: string, d: object) => socket.send(JSON.stringify({ op, d }))

  /** The next event of that name since the last one taken; events of other names stay. */
  function next(name: string): Promise<Answer['body']> {
    return new Promise((resolve, reject) => {
      const late = setTimeout(() => reject(new Error(`${username} got no ${name}`)), PATIENCE_MS)
      const look = () => {
        const at = events.findIndex((event) => event.name === name)
        if (at < 0) return
        clearTimeout(late)
        waiting.delete(look)
        resolve(events.splice(at, 1)[0].payload)
      }
      waiting.add(look)
      look()
    })
  }

  /** Waits for everything that the server has said so far. An answer to a request may overtake it. */
  async function catchUp(): Promise<void> {
    say('ping', { t: 0 })
    await next('pong')
  }
  async function forget(): Promise<void> {
    await catchUp()
    events.length = 0
  }

  const id = server.userId(username)
  const ready = await Promise.race([next('READY'), closed.then((code) => ({ code }))])
  const close = () => socket.terminate()
  return { id, token, ready, call, say, next, catchUp, forget, events, closed, close }
}

export type TestClient = Awaited<ReturnType<typeof testClient>>

/** A server of its own with the three friends connected. */
export async function openDemo(options: DevServerOptions = {}) {
  const server = await startDevServer({ port: 0, ...options })
  const ana = await testClient(server, 'ana')
  const bruno = await testClient(server, 'bruno')
  const caio = await testClient(server, 'caio')
  const close = () => {
    for (const client of [ana, bruno, caio]) client.close()
    return server.close()
  }
  return { server, ana, bruno, caio, close }
}

export function channelNamed(server: DevServer, name: string) {
  return [...server.data.channels.values()].find((channel) => channel.name === name)!
}
