/** Starts Chromium, serves the private schemes to it and hands out its pages. */
import { spawn, type ChildProcess } from 'node:child_process'
import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { dirname, join } from 'node:path'
import { Readable, type Writable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { Cdp, type CdpSession } from './cdp.ts'
import { findChromium } from './chromium.ts'

export interface Page {
  targetId: string
  openerId?: string
  url: string
  session: CdpSession
}

export const headless =
  process.env.DEVSHELL_HEADLESS === '1' ||
  (process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY)
export const switches = new Map<string, string | undefined>()
export const schemes = new Map<string, (request: Request) => Response | Promise<Response>>()
export function log(...values: unknown[]): void {
  if (process.env.DEVSHELL_LOG) console.error(...values)
}

// app://talvio/x  <->  http://talvio.app.localhost/x: a secure context. A resolver rule maps the port, so the
// origin, and with it localStorage, stays the same from start to start.
export const toPageUrl = (url: string) =>
  url.replace(/^([a-z][a-z0-9]*):\/\/([^/?#]*)/, (all, scheme, host) =>
    schemes.has(scheme) ? `http://${host}.${scheme}.localhost` : all,
  )
export const toAppUrl = (url: string) =>
  url.replace(/^http:\/\/([^/?#]*)\.([a-z0-9]+)\.localhost(?=[/?#]|$)/, (all, host, scheme) =>
    schemes.has(scheme) ? `${scheme}://${host}` : all,
  )

export let cdp: Cdp
export let devtoolsUrl = ''
let program: ChildProcess | undefined
let profile: string[]

/** Pages that were attached but belong to no window, by target id. */
const unclaimed = new Map<string, Page>()
const expected = new Map<string, (page: Page) => void>()
let onPopup: (page: Page) => void = () => {}
/** Takes the pages that other pages open. */
export const takePopups = (taker: typeof onPopup) => void (onPopup = taker)

/** A mouse can hover and point finely. */
const MOUSE =
  '--blink-settings=primaryHoverType=2,availableHoverTypes=2,primaryPointerType=4,availablePointerTypes=4'

/** Answers requests for the private schemes with the host's own handlers. */
async function serveSchemes(): Promise<number> {
  const server = createServer(async (request, response) => {
    try {
      const url = toAppUrl(`http://${request.headers.host}${request.url}`)
      const handler = schemes.get(url.slice(0, url.indexOf(':')))
      if (!handler) return void response.writeHead(404).end()
      const headers = request.headers as Record<string, string>
      const answer = await handler(new Request(url, { method: request.method, headers }))
      response.writeHead(answer.status, Object.fromEntries(answer.headers))
      if (!answer.body) return void response.end()
      const body = Readable.fromWeb(answer.body as ReadableStream)
      body.on('error', () => response.destroy()).pipe(response)
    } catch (error) {
      log(request.url, error)
      response.destroy() // the page sees a network error, as when the handler of Electron's scheme rejects
    }
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  server.unref()
  return (server.address() as AddressInfo).port
}

export async function start(userData: string): Promise<void> {
  // Left behind by a killed Chromium; the host's own lock keeps others off this profile.
  for (const name of ['SingletonLock', 'SingletonSocket', 'SingletonCookie'])
    rmSync(join(userData, 'chromium', name), { force: true })
  const preferences = join(userData, 'chromium/Default/Preferences')
  if (!existsSync(preferences)) {
    // Chromium would offer to translate the program.
    mkdirSync(dirname(preferences), { recursive: true })
    const intl = { accept_languages: 'pt-BR,pt' }
    writeFileSync(preferences, JSON.stringify({ translate: { enabled: false }, intl }))
  }
  const port = await serveSchemes()
  const rules = ['app', ...schemes.keys()].map((scheme) => `MAP *.${scheme}.localhost:80 127.0.0.1:${port}`)
  const disabled = ['IsolateOrigins', 'site-per-process', 'Translate', switches.get('disable-features')]
  switches.set('disable-features', disabled.filter(Boolean).join())
  profile = [
    `--user-data-dir=${join(userData, 'chromium')}`,
    '--no-first-run',
    '--no-default-browser-check',
    '--test-type',
    ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
  ]
  const args = [
    ...profile,
    // Whoever looks in with tools of their own would otherwise find a window too small for the program, and no mouse.
    ...(headless ? ['--headless=new', '--screen-info={1920x1080}', '--window-size=1280,800', MOUSE] : []),
    '--no-startup-window',
    '--remote-debugging-pipe',
    '--remote-debugging-port=0',
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    '--disable-default-apps',
    '--disable-popup-blocking',
    '--disable-site-isolation-trials',
    '--password-store=basic',
    '--use-mock-keychain',
    '--autoplay-policy=no-user-gesture-required',
    '--auto-accept-this-tab-capture',
    '--hide-crash-restore-bubble',
    `--host-resolver-rules=${rules.join()}`,
    ...[...switches].map(([name, value]) => (value === undefined ? `--${name}` : `--${name}=${value}`)),
  ]
  const started = spawn(findChromium(), args, { stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'] })
  program = started
  const ready = new Promise<void>((ok, fail) => {
    started.once('error', fail)
    started.once('exit', (code) => fail(new Error(`Chromium ended with ${code}`)))
    started.stderr!.setEncoding('utf8').on('data', (text: string) => {
      log(text)
      const found = /DevTools listening on (ws:\S+)/.exec(text)
      if (!found) return
      devtoolsUrl = found[1]!
      ok()
    })
  })
  cdp = new Cdp(started.stdio[3] as Writable, started.stdio[4] as Readable)
  cdp.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const { targetId, openerId, url, type } = targetInfo
    const page: Page = { targetId, openerId, url, session: cdp.session(sessionId) }
    const take = expected.get(url)
    expected.delete(url)
    if (take) take(page)
    else if (type === 'page') onPopup(page)
    else {
      unclaimed.set(targetId, page)
      // A stopped worker answers nothing; a page without a window has type "other" and is resumed by its view.
      if (type !== 'other') page.session.send('Runtime.runIfWaitingForDebugger').catch(() => {})
    }
  })
  cdp.on('Target.detachedFromTarget', ({ sessionId, targetId }) => {
    unclaimed.delete(targetId)
    cdp.session(sessionId).emit('gone')
  })
  await Promise.all([
    ready,
    cdp.send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true }),
  ])
}

let marks = 0
/** A new page in a window without browser controls, stopped before its first script. */
export async function windowPage(): Promise<Page> {
  const mark = `data:text/html,devshell-${++marks}`
  const page = new Promise<Page>((ok) => expected.set(mark, ok))
  // A second start of the same profile hands its --app window to the running browser: the only way to a bare window.
  if (headless) await cdp.send('Target.createTarget', { url: mark, newWindow: true })
  else spawn(findChromium(), [...profile, `--app=${mark}`], { stdio: 'ignore' })
  return page
}

/** A new page without any window. It is attached before the answer comes, without an address to know it by. */
export async function hiddenPage(): Promise<Page> {
  const { targetId } = await cdp.send('Target.createTarget', { url: 'about:blank', hidden: true })
  return unclaimed.get(targetId)!
}

export async function stop(): Promise<void> {
  if (!program || program.exitCode !== null || program.signalCode !== null) return
  const ended = new Promise((exited) => program!.once('exit', exited))
  cdp.send('Browser.close').catch(() => {})
  const timer = setTimeout(kill, 3000)
  await ended
  clearTimeout(timer)
}
export const kill = () => void program?.kill('SIGKILL')
