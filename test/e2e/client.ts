/**
 * Starts the program as it ships, on the stand-in for Electron, with a server of the test's own:
 *
 *     const server = await startServer()
 *     const { page, close } = await startClient({ server, user: 'ana' })
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { chromium, type BrowserContext, type Page } from 'playwright-core'
import type * as Electron from '../../src/devshell/index.ts'
import { demoToken, startDevServer, type DevServer, type DevServerOptions } from '../../dev-server/index.ts'
import { buildHost } from '../../tools/build.ts'
import { servePages } from './pages.ts'

const root = resolve(import.meta.dirname, '../..')

/** Only for what hangs: on a busy machine the pages' sources alone take minutes to load. */
const PATIENCE_MS = 500_000

export const startServer = (options: DevServerOptions = {}) => startDevServer({ port: 0, ...options })

export interface ClientOptions {
  server?: DevServer
  /** A demo account; without one the client shows the sign-in screen. */
  user?: string
  theme?: 'dark' | 'light'
  /** The user's font scale, 0.8 to 1.4. */
  scale?: number
  size?: { width: number; height: number }
  /** In a call the clip recorder takes a good part of a core, so it runs only where it is asked for. */
  clips?: boolean
  /** Command line and environment of the host. */
  args?: string[]
  env?: Record<string, string>
  /** A data folder to start with, kept afterwards. */
  userData?: string
  /** The folder of an installed copy, to start that one. */
  installed?: string
  /** The pages' address; the private origin with the built files when null. */
  pages?: string | null
}

export interface Client {
  page: Page
  /** Runs a function inside the host. It gets the module `electron` and one plain value. */
  evaluate: <T, A = undefined>(work: (electron: typeof Electron, arg: A) => T, arg?: A) => Promise<Awaited<T>>
  userData: string
  /** What the host has printed. */
  output: () => string
  /** Settles when the host has ended by itself. */
  exited: Promise<number | null>
  close: () => Promise<void>
}

export async function startClient(options: ClientOptions = {}): Promise<Client> {
  const { server, user, theme, scale, size, clips = false, installed, args = [], env = {} } = options
  const account = user && server?.data.accounts.get(server.userId(user))
  if (account && theme) account.settings = { ...account.settings, theme }
  if (account && scale) account.settings = { ...account.settings, fontScale: scale }
  await buildHost()
  const { pages = process.env.E2E_BUILT || installed ? null : await servePages() } = options
  const userData = options.userData ?? (await mkdtemp(join(tmpdir(), 'bramblo-')))
  if (size)
    await writeFile(join(userData, 'config.json'), JSON.stringify({ window: { ...size, maximized: false } }))

  const program = installed ? join(installed, 'resources/app') : root
  const host = fork(join(program, 'dist/main/index.cjs'), args, {
    cwd: program,
    execArgv: ['-r', join(root, 'dist/devshell/index.cjs')],
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    env: {
      ...process.env,
      DEVSHELL_HEADLESS: '1',
      DEVSHELL_STORAGE: JSON.stringify(clips ? {} : { 'kiv.clips': '0' }),
      TALVIO_USER_DATA: userData,
      TALVIO_FAKE_MEDIA: '1',
      ...(installed && { DEVSHELL_INSTALLED: installed }),
      ...(pages && { TALVIO_DEV_URL: pages }),
      ...(server && { TALVIO_API_URL: server.url }),
      ...(user && { TALVIO_DEV_TOKEN: demoToken(user) }),
      ...env,
    },
  })
  let printed = ''
  host.stdout!.on('data', (data) => void (printed += data))
  host.stderr!.on('data', (data) => void (printed += data))
  const exited = once(host, 'exit').then(([code]) => code as number | null)

  const ready = await Promise.race([once(host, 'message'), exited])
  if (!Array.isArray(ready)) throw new Error(`The host ended with ${ready}\n${printed}`)
  const browser = await chromium.connectOverCDP((ready[0] as { ready: string }).ready, {
    timeout: PATIENCE_MS,
  })
  const context = browser.contexts()[0]!
  context.setDefaultTimeout(PATIENCE_MS)
  const origin = pages ? new URL(pages).origin : 'http://talvio.app.localhost'
  const page = await findPage(context, origin)
  await page.waitForLoadState()

  let lastId = 0
  const evaluate: Client['evaluate'] = (work, arg) =>
    new Promise((ok, fail) => {
      const id = ++lastId
      const answer = (message: { id?: number; error?: string; value?: any }) => {
        if (message.id !== id) return
        host.off('message', answer)
        if (message.error) fail(new Error(message.error))
        else ok(message.value)
      }
      host.on('message', answer)
      host.send({ id, code: String(work), arg })
    })

  const close = async () => {
    // On Windows one that has ended may still count as connected.
    if (host.exitCode === null && host.connected)
      await evaluate(({ app }) => void setImmediate(() => app.quit())).catch(() => {})
    // Its browser would outlive it, so this is only for a host that hangs.
    const timer = setTimeout(() => host.kill('SIGKILL'), 60_000)
    await exited
    clearTimeout(timer)
    if (options.userData) return
    // The browser's last processes may still write there; what is left of it then is the system's to clear.
    await rm(userData, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 }).catch(() => {})
  }
  return { page, evaluate, userData, output: () => printed, exited, close }
}

/** The window's page exists before it has its address. */
async function findPage(context: BrowserContext, origin: string): Promise<Page> {
  for (
    const end = Date.now() + PATIENCE_MS;
    Date.now() < end;
    await new Promise((next) => setTimeout(next, 20))
  ) {
    const page = context.pages().find((candidate) => candidate.url().startsWith(`${origin}/`))
    if (page) return page
  }
  const urls = context.pages().map((page) => page.url())
  throw new Error(`No main page among ${urls.join(', ')}`)
}
