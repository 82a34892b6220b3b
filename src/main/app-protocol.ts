import { net, protocol } from 'electron'
import { extname, resolve, sep } from 'node:path'
import { pathToFileURL } from 'node:url'
import { RENDERER_DIR } from './host.ts'
import { buildCsp } from './security.ts'

/** Serves the pages' files on the private origin. */
export function registerAppProtocol(): void {
  protocol.handle('app', async (request) => {
    const url = new URL(request.url)
    if (url.host !== 'talvio') return refuse(404, 'Not found')
    let path: string
    try {
      path = decodeURIComponent(url.pathname)
    } catch {
      return refuse(400, 'Bad request')
    }
    // Every path that names no file is a place inside the one page.
    if (!extname(path)) path = '/index.html'
    const file = resolve(RENDERER_DIR, `.${path}`)
    if (!file.startsWith(RENDERER_DIR + sep)) return refuse(403, 'Forbidden')
    const answer = await net.fetch(pathToFileURL(file).href).catch(() => null)
    if (!answer) return refuse(404, 'Not found')
    const headers = new Headers(answer.headers)
    if (/\.html$/i.test(path)) headers.set('Content-Security-Policy', buildCsp())
    headers.set('X-Content-Type-Options', 'nosniff')
    return new Response(answer.body, { status: answer.status, headers })
  })
}

const refuse = (status: number, text: string) =>
  new Response(text, { status, headers: { 'X-Content-Type-Options': 'nosniff' } })
