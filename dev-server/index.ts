import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { CLOSE_CODES } from '#shared/protocol/gateway.ts'
import type { App } from './core/app.ts'
import { areas } from './areas.ts'
import { createClock } from './core/clock.ts'
import { createGateway } from './core/gateway.ts'
import { answer } from './core/http.ts'
import { habitsFrom, type Habits } from './core/habits.ts'
import type { Media } from './calls/media.ts'
import { findByName } from './people/people.ts'
import { createRoutes } from './core/routes.ts'
import { seed } from './seed/index.ts'
import { createTroubles } from './core/troubles.ts'

export { demoToken } from './people/sessions.ts'
export type { Media } from './calls/media.ts'

export interface DevServerOptions {
  /** 0 takes a free port. */
  port?: number
  /** Without one, both loopback addresses. */
  host?: string
  media?: Media
  habits?: Habits
}

/** The server for development and tests: everything in memory, the same state at every start. */
export async function startDevServer({
  port = 4000,
  host,
  media,
  habits = habitsFrom(process.env.DEV_HABITS),
}: DevServerOptions = {}) {
  const troubles = createTroubles()
  const app: App = {
    data: seed(),
    url: '',
    clock: createClock(),
    random: Math.random,
    routes: createRoutes(),
    gateway: createGateway(() => app),
    troubles,
    habits,
    media,
    endedTokens: new Set(),
    onOnline: [],
    onReady: [],
    onOffline: [],
    onGone: [],
    onChange: [],
    onLeftCall: [],
  }
  for (const area of areas) area(app)

  let listening: Server[] = []
  async function start(): Promise<void> {
    const first = await listen(app, host ?? '127.0.0.1', port)
    port = (first.address() as AddressInfo).port
    app.url = `http://${host ?? '127.0.0.1'}:${port}`
    listening = [first]
    // Some clients say `localhost`, which may mean either address. Not every machine has this one.
    if (!host)
      listening.push(
        ...(await listen(app, '::1', port).then(
          (second) => [second],
          () => [],
        )),
      )
  }
  async function stop(): Promise<void> {
    app.gateway.close(CLOSE_CODES.SERVER_RESTARTING)
    // Who doesn't answer the goodbye must not hold up the stop.
    const force = setTimeout(app.gateway.terminate, 500)
    await Promise.all(
      listening.map((server) => {
        const closed = new Promise((resolve) => server.close(resolve))
        server.closeAllConnections()
        return closed
      }),
    )
    clearTimeout(force)
    listening = []
  }
  await start()

  const userId = (username: string) => {
    const account = findByName(app, username)
    if (!account) throw new Error(`No account is called ${username}`)
    return account.id
  }
  return {
    url: app.url,
    port,
    /** The server's whole state, to read and to change. */
    data: app.data,
    app,
    userId,
    /** Plans what goes wrong with the next call that fits, e.g. `next('POST', '/channels/:id/messages', { fail: 503 })`. */
    next: troubles.next,
    /** Holds the next call that fits until `release()`; `arrived` tells that it came. */
    hold: troubles.hold,
    /** Closes the sockets of one person, or of all. */
    closeSockets(code: number, username?: string): void {
      const id = username === undefined ? undefined : userId(username)
      app.gateway.close(code, (session) => id === undefined || session?.userId === id)
    },
    /** The person's present sockets stay open but neither say nor answer anything from now on. */
    silence(username: string): void {
      const id = userId(username)
      for (const connection of app.gateway.connections) {
        if (connection.session?.userId === id) connection.silent = true
      }
    },
    /** Goes off the network, with everything kept, until `start`. */
    stop,
    start,
    async restart(): Promise<void> {
      await stop()
      await start()
    },
    async close(): Promise<void> {
      app.clock.hold()
      app.gateway.stop()
      await stop()
      // The waits for people to come back still run, and must find no call to end.
      app.data.voice.clear()
      await media?.close()
    },
  }
}

export type DevServer = Awaited<ReturnType<typeof startDevServer>>

/** Over a slow line a later request may overtake the one that has to open a new connection. */
const IDLE_CONNECTION_MS = 75_000

function listen(app: App, host: string, port: number): Promise<Server> {
  const server = createServer(
    { keepAliveTimeout: IDLE_CONNECTION_MS },
    (request, response) => void answer(app, request, response),
  )
  server.on('upgrade', (request, socket, head) => {
    if (request.url?.split('?')[0] === '/gateway') app.gateway.upgrade(request, socket, head)
    else socket.destroy()
  })
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, host, () => resolve(server))
  })
}
