/** A line between the program and its server, as `npm run look -- --line 250` lays it: far away, narrow, dead or cut. */
import { once } from 'node:events'
import { connect, createServer, type AddressInfo, type Socket } from 'node:net'

export interface Line {
  url: string
  /** Round trip in ms. */
  rtt: number
  /** Kilobits per second in each direction; 0 for no limit. */
  kbps: number
  /** Nothing passes and nobody is told, as when the Wi-Fi is out of reach. What was sent meanwhile comes afterwards. */
  dead: boolean
  /** Ends every connection, as when a router restarts. */
  cut: () => void
  close: () => void
}

const BUFFER_MS = 200

export async function openLine(target: string): Promise<Line> {
  const { hostname, port } = new URL(target)
  const sockets = new Set<Socket>()
  /** When each direction is free again: all connections share it. */
  const free = { up: 0, down: 0 }

  function pass(from: Socket, to: Socket, way: 'up' | 'down'): void {
    // A new connection carries nothing before its handshake.
    const open = way === 'up' ? performance.now() + line.rtt : 0
    const queue: { at: number; data: Buffer | null }[] = []
    let timer: NodeJS.Timeout | undefined
    const wake = () => (timer ??= setTimeout(flush, line.dead ? 100 : queue[0]!.at - performance.now()))
    function flush(): void {
      timer = undefined
      while (queue.length && !line.dead && queue[0]!.at <= performance.now()) {
        const { data } = queue.shift()!
        if (data) to.write(data)
        else to.end()
      }
      if (queue.length) wake()
      else from.resume()
    }
    function put(data: Buffer | null): void {
      const bits = data ? data.length * 8 : 0
      free[way] = Math.max(performance.now(), free[way]) + (line.kbps && bits / line.kbps)
      queue.push({ at: Math.max(open, free[way]) + line.rtt / 2, data })
      // No more than a router would hold back, or what is called off would still fill the line.
      if (free[way] - performance.now() > BUFFER_MS) from.pause()
      wake()
    }
    from.on('data', put)
    from.on('end', () => put(null))
    from.on('error', () => to.destroy())
    from.on('close', () => sockets.delete(from))
  }

  const server = createServer({ allowHalfOpen: true }, (client) => {
    const upstream = connect({ host: hostname, port: Number(port), allowHalfOpen: true })
    for (const socket of [client, upstream]) sockets.add(socket.setNoDelay(true))
    pass(client, upstream, 'up')
    pass(upstream, client, 'down')
  })
  const cut = () => sockets.forEach((socket) => socket.destroy())
  const close = () => {
    cut()
    server.close()
  }
  const line: Line = { url: '', rtt: 0, kbps: 0, dead: false, cut, close }
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  line.url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  return line
}
