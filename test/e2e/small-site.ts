import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

const PLAYER = `<script>
onmessage = ({ data }) => {
  if (data.source === 'kivcall-app') postMessage({ source: 'kivcall-music', type: 'time', id: data.id, t: data.at, state: 1 }, location.origin)
}
</script>`

/** A page with nothing on it, and the few answers that the host itself wants from a server. */
export async function startSmallSite() {
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url!, 'http://site')
    if (pathname === '/api/v1/meta') {
      response.setHeader('content-type', 'application/json')
      return response.end('{"mediaUrl":"ws://127.0.0.1:7880"}')
    }
    response.setHeader('content-type', 'text/html; charset=utf-8')
    response.end(
      pathname.endsWith('/music/player') ? PLAYER : '<!doctype html><title>Página</title><p id="oi">Oi',
    )
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
  const close = () => {
    server.closeAllConnections()
    return new Promise((closed) => server.close(closed))
  }
  return { url, close }
}
