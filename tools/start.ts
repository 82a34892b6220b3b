/**
 * npm start [-- --user bruno]: opens the program on the local server, signed in as a demo account. With TALVIO_API_URL
 * it opens on that server instead, for anybody. With --dev the pages come from their sources and follow every change.
 */
import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, statSync } from 'node:fs'
import { homedir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { createServer } from 'vite'
import { demoToken, startDevServer, type DevServer } from '../dev-server/index.ts'
import { startMediaServer } from '../dev-server/media/index.ts'
import { PEOPLE } from '../dev-server/seed/people.ts'
import { buildHost, buildUi, UI_CONFIG } from './build.ts'
import { downloadElectron, installedElectron, missingLibraries } from './electron.ts'
import { needChromium } from './need-chromium.ts'

const root = resolve(import.meta.dirname, '..')
const PORT = 4000
const MEDIA_PORT = 7880
const OTHER_SERVER = process.env.TALVIO_API_URL
const API_URL = OTHER_SERVER || `http://127.0.0.1:${PORT}`
// The program would pass over it, and open on the public server.
if (!/^https?:\/\/./.test(API_URL) || !URL.canParse(API_URL)) {
  console.error(`TALVIO_API_URL não é um endereço como http://127.0.0.1:8080: ${API_URL}`)
  process.exit(1)
}

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { user: { type: 'string', default: 'ana' }, dev: { type: 'boolean', default: false } },
})
const { user } = values
const person = PEOPLE.find(({ username }) => username === user)
if (!person && !OTHER_SERVER) {
  const names = PEOPLE.map(({ username }) => username).join(', ')
  console.error(`Não existe uma conta chamada "${user}". Há estas: ${names}.`)
  process.exit(1)
}

/** Whether another `npm start` already runs the local server. */
async function serverRuns(): Promise<boolean> {
  try {
    const answer = await fetch(`${API_URL}/api/v1/meta`, { signal: AbortSignal.timeout(2000) })
    // Many a web server answers every address with its home page.
    return 'mediaConfigured' in (await answer.json())
  } catch {
    return false
  }
}

/** Apart from an installed program's. What one server gave an account to sign in with, no other may get. */
function userData(): string {
  const home = homedir()
  const folder =
    process.platform === 'win32'
      ? (process.env.APPDATA ?? home)
      : process.platform === 'darwin'
        ? join(home, 'Library/Application Support')
        : (process.env.XDG_CONFIG_HOME ?? join(home, '.config'))
  const server = OTHER_SERVER ? `em ${new URL(API_URL).host.replaceAll(':', ' ')}` : 'local'
  return join(folder, `Bramblo ${server}`, user)
}

const hasDisplay = process.platform !== 'linux' || !!(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)

/** Electron's own program; null where Chromium has to stand in for it, which it can on Linux alone. */
async function findElectron(): Promise<string | null> {
  // Electron needs a display.
  if (hasDisplay && !installedElectron()) await downloadElectron().catch(reportDownload)
  const electron = hasDisplay ? installedElectron() : null
  if (electron && !missingLibraries(electron).length) return electron
  if (process.platform !== 'linux') process.exit(1)
  if (electron) console.log(`Faltam bibliotecas ao Electron: ${missingLibraries(electron).join(', ')}`)
  needChromium()
  // Its packages may have brought them.
  return electron && !missingLibraries(electron).length ? electron : null
}

function reportDownload(error: Error): void {
  const { message } = (error.cause as Error | undefined) ?? error
  console.error(`Não deu para baixar o Electron: ${message}. O próximo início tenta de novo.`)
  console.error(
    process.platform === 'linux'
      ? 'Até lá o Chromium fica no lugar dele.'
      : 'Sem ele o programa não abre. A variável ELECTRON_MIRROR pode indicar outro endereço.',
  )
}

/** The program ends with this code to be opened again, on the same server. */
const RESTART = 75

function open(electron: string | null, args: string[]): ChildProcess {
  const env = {
    ...process.env,
    TALVIO_API_URL: API_URL,
    TALVIO_DEV_TOKEN: OTHER_SERVER ? undefined : demoToken(user),
    ...(pages && { TALVIO_DEV_URL: pages.resolvedUrls!.local[0] }),
    TALVIO_USER_DATA: process.env.TALVIO_USER_DATA ?? userData(),
    TALVIO_RESTART_CODE: String(RESTART),
    // Some editors set it in their terminals; Electron would run no program then, but be a Node.
    ELECTRON_RUN_AS_NODE: undefined,
  }
  if (!electron) {
    const standIn = ['-r', join(root, 'dist/devshell/index.cjs'), join(root, 'dist/main/index.cjs')]
    const stdio = ['inherit', 'inherit', 'inherit', 'ipc'] as const
    return spawn(process.execPath, [...standIn, ...args], { env, stdio: [...stdio] })
  }
  const asRoot = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  const program = spawn(electron, [root, ...asRoot, ...args], { env, stdio: 'inherit' })
  program.once('spawn', sayOpened)
  return program
}

/** Some systems let Electron build no sandbox of its own, and it crashes with a long text about that. */
function explainCrash(electron: string): void {
  const helper = join(dirname(electron), 'chrome-sandbox')
  if (!existsSync(helper) || statSync(helper).mode & 0o4000) return
  console.error(`
O Electron não abriu. Se acima ele se queixa da "SUID sandbox", isto resolve:
  sudo chown root '${helper}' && sudo chmod 4755 '${helper}'`)
}

const sayOpened = () =>
  console.log(`Bramblo aberto para ${person?.displayName ?? user}, no servidor ${API_URL}.`)

function explainHeadless(debugging: string): void {
  console.log(`
Este computador não tem tela, então o programa roda sem janela. Para vê-lo:
  ${`npm run look -- --user ${user} tela.png`.padEnd(45)} mostra outro, recém-aberto no servidor local
  ${`xvfb-run -a npm start -- --user ${user}`.padEnd(45)} abre a janela numa tela virtual (pacote xvfb)
  ${debugging}   endereço para ferramentas de depuração
Ctrl+C encerra.`)
}

const electron = await findElectron()
console.log('Preparando o programa…')
const pages = values.dev ? await (await createServer(UI_CONFIG)).listen() : null
await Promise.all([buildHost(), pages ?? buildUi()])
let server: DevServer | undefined
if (!OTHER_SERVER && !(await serverRuns())) {
  try {
    server = await startDevServer({ port: PORT, media: await startMediaServer(MEDIA_PORT) })
  } catch (error) {
    const { code, port } = error as { code?: string; port?: number }
    // Windows answers EACCES for a port that it keeps for itself, until its next start.
    if (code !== 'EADDRINUSE' && code !== 'EACCES') throw error
    console.error(`A porta ${port} deste computador está ocupada.`)
    console.error('Feche o programa que a usa, ou reinicie o computador, e tente de novo.')
    process.exit(1)
  }
}

let client: ChildProcess
let interrupted = false
const endClient = () => {
  interrupted = true
  client.kill()
}
process.on('SIGTERM', endClient)
// Ctrl+C reaches the program, too; this process goes last. On Windows a terminal tells nothing to programs with windows.
if (process.platform === 'win32') process.on('SIGINT', endClient).on('SIGHUP', endClient)
else process.on('SIGINT', () => (interrupted = true))
let code: number | null
let signal: string | null
let args = positionals
do {
  client = open(electron, args)
  client.on('message', (message: { ready?: string }) => {
    if (!message.ready) return
    sayOpened()
    if (!hasDisplay) explainHeadless(message.ready)
  })
  ;[code, signal] = await once(client, 'exit')
  args = []
} while (code === RESTART)

if (electron && signal && !interrupted) explainCrash(electron)

const others = () => server && server.app.gateway.connections.size > 0
const pause = () => new Promise((next) => setTimeout(next, 500))
if (others()) await pause() // this client's own connection closes a moment after it
if (others()) {
  console.log('Outras janelas ainda usam este servidor. Ctrl+C encerra.')
  process.on('SIGINT', () => process.exit(0))
  while (others()) await pause()
}
await server?.close()
await pages?.close()
process.exit(code ?? (interrupted ? 0 : 1))
