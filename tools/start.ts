/**
 * npm start [-- --user bruno]: opens the program on the local server, signed in as a demo account.
 * With --dev the pages come from their sources and follow every change.
 */
import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readFileSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { homedir } from 'node:os'
import { join, resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { createServer } from 'vite'
import { demoToken, startDevServer, type DevServer } from '../dev-server/index.ts'
import { startMediaServer } from '../dev-server/media/index.ts'
import { PEOPLE } from '../dev-server/seed/people.ts'
import { buildHost, buildUi, UI_CONFIG } from './build.ts'

const root = resolve(import.meta.dirname, '..')
const PORT = 4000
const MEDIA_PORT = 7880
const API_URL = `http://127.0.0.1:${PORT}`

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { user: { type: 'string', default: 'ana' }, dev: { type: 'boolean', default: false } },
})
const { user } = values
const person = PEOPLE.find(({ username }) => username === user)
if (!person) {
  const names = PEOPLE.map(({ username }) => username).join(', ')
  console.error(`Não existe uma conta chamada "${user}". Há estas: ${names}.`)
  process.exit(1)
}

/** Whether another `npm start` already runs the local server. */
async function serverRuns(): Promise<boolean> {
  try {
    return (await fetch(`${API_URL}/api/v1/meta`, { signal: AbortSignal.timeout(2000) })).ok
  } catch {
    return false
  }
}

/** Each account has its own data, apart from an installed program's. */
function userData(): string {
  const home = homedir()
  const folder =
    process.platform === 'win32'
      ? (process.env.APPDATA ?? home)
      : process.platform === 'darwin'
        ? join(home, 'Library/Application Support')
        : (process.env.XDG_CONFIG_HOME ?? join(home, '.config'))
  return join(folder, 'Bramblo local', user)
}

const hasDisplay = process.platform !== 'linux' || !!(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)

const electronFolder = join(root, 'node_modules/electron')
function installedElectron(): string | null {
  const name = join(electronFolder, 'path.txt')
  const program = existsSync(name) && join(electronFolder, 'dist', readFileSync(name, 'utf8'))
  return program && existsSync(program) ? program : null
}

/** Electron's own program; null where it can be neither found nor downloaded. It needs a display. */
async function findElectron(): Promise<string | null> {
  const failed = join(electronFolder, '.download-failed')
  if (!hasDisplay) return null
  if (installedElectron() || existsSync(failed)) return installedElectron()
  console.log('Baixando o Electron…')
  const download = spawn(process.execPath, [join(electronFolder, 'install.js')], { stdio: 'ignore' })
  const timer = setTimeout(() => download.kill(), 90_000)
  await once(download, 'exit')
  clearTimeout(timer)
  if (!installedElectron()) {
    await writeFile(failed, '')
    console.log('Não deu para baixar o Electron; usando o Chromium no lugar dele.')
  }
  return installedElectron()
}

function open(electron: string | null): ChildProcess {
  const env = {
    ...process.env,
    TALVIO_API_URL: API_URL,
    TALVIO_DEV_TOKEN: demoToken(user),
    ...(pages && { TALVIO_DEV_URL: pages.resolvedUrls!.local[0] }),
    TALVIO_USER_DATA: process.env.TALVIO_USER_DATA ?? userData(),
  }
  const asRoot = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  if (electron) return spawn(electron, [root, ...asRoot, ...positionals], { env, stdio: 'inherit' })
  const standIn = ['-r', join(root, 'dist/devshell/index.cjs'), join(root, 'dist/main/index.cjs')]
  return spawn(process.execPath, [...standIn, ...positionals], {
    env,
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
  })
}

console.log('Preparando o programa…')
const pages = values.dev ? await (await createServer(UI_CONFIG)).listen() : null
await Promise.all([buildHost(), pages ?? buildUi()])
let server: DevServer | undefined
if (!(await serverRuns())) {
  server = await startDevServer({ port: PORT, media: await startMediaServer(MEDIA_PORT) })
}

const client = open(await findElectron())
client.on('message', (message: { ready?: string }) => {
  if (!message.ready) return
  console.log(`Bramblo aberto como ${person.displayName}, no servidor local ${API_URL}.`)
  if (hasDisplay) return
  console.log(`
Este computador não tem tela, então o programa roda sem janela. Para vê-lo:
  ${`npm run look -- --user ${user} tela.png`.padEnd(45)} tira uma foto dele
  ${`xvfb-run -a npm start -- --user ${user}`.padEnd(45)} abre a janela numa tela virtual (pacote xvfb)
  ${message.ready}   endereço para ferramentas de depuração
Ctrl+C encerra.`)
})
// Ctrl+C reaches the program, too; this process goes last.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => client.kill())
const [code] = await once(client, 'exit')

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
process.exit(code ?? 0)
