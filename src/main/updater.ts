import type { UpdateStatus } from '#shared/host/bridge.ts'
import { compareVersions } from '#shared/versions.ts'
import { app } from 'electron'
import type { AppUpdater } from 'electron-updater'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename, dirname, join } from 'node:path'
import { writeWhole } from './files.ts'
import { host } from './host.ts'
import type { SplashState } from './splash.ts'
import { askForFeed, feedUrl, isAllowed, isRefused } from './update-source.ts'

const CHECK_EVERY_MS = 600_000
const REFUSED_MS = 10_000
const pause = (ms: number) => new Promise((ok) => setTimeout(ok, ms))

let status: UpdateStatus = { state: 'idle' }
let onStatus: (status: UpdateStatus) => void = () => {}
let started = false
let lastCheck = 0
let updater: Promise<AppUpdater> | undefined

export const getUpdateStatus = () => status

function report(next: UpdateStatus): UpdateStatus {
  status = next
  onStatus(next)
  return next
}
function reportError(error: unknown): void {
  // An update that waits is good, whatever a later check says.
  if (status.state === 'ready') return
  const text = error instanceof Error ? error.message : String(error)
  report({ state: 'error', message: text.split('\n')[0]!.slice(0, 200) })
}

/** Loaded in installed copies alone: elsewhere its library can't even start. */
async function load(): Promise<AppUpdater> {
  // `autoUpdater` is a getter, which Node's `import()` doesn't find among the names of the package.
  const { autoUpdater }: { autoUpdater: AppUpdater } = createRequire(import.meta.url)('electron-updater')
  autoUpdater.autoDownload = false // what is downloaded is installed when the program ends
  autoUpdater.autoInstallOnAppQuit = true
  autoUpdater.allowDowngrade = false
  autoUpdater.logger = null
  autoUpdater.on('download-progress', ({ percent }) => {
    if (status.state === 'downloading') report({ ...status, percent: Math.round(percent) })
  })
  autoUpdater.on('update-downloaded', ({ version }) => report({ state: 'ready', version }))
  autoUpdater.on('error', reportError)
  return autoUpdater
}

/** A loose copy that ran the installer would be opened again by the shortcut, and install itself for ever. */
function isInstalledCopy(): boolean {
  if (process.platform !== 'win32') return true
  const program = app.getPath('exe')
  return existsSync(join(dirname(program), `Uninstall ${basename(program, '.exe')}.exe`))
}

export function initUpdater(listener: typeof onStatus): void {
  onStatus = listener
  if (started || !app.isPackaged) return
  started = true
  setTimeout(() => void checkForUpdates(), 15_000).unref()
  setInterval(() => void checkForUpdates(), CHECK_EVERY_MS).unref()
}

/** Only a user who looks for updates is asked again about an address that they refused. */
export async function checkForUpdates(byUser = false): Promise<UpdateStatus> {
  // First: a second check gets the answer of the first, which may have come from another address.
  if (['downloading', 'ready', 'checking'].includes(status.state)) return status
  const disabled = (reason: string) => report({ state: 'disabled', reason })
  if (!app.isPackaged || !isInstalledCopy())
    return disabled('Atualizações automáticas só funcionam no aplicativo instalado.')
  const url = feedUrl()
  if (!url) return disabled('O servidor precisa usar HTTPS para distribuir atualizações.')
  const refused = () =>
    disabled(`As atualizações de ${new URL(url).host} não foram aceitas neste computador.`)
  if (!byUser && isRefused(url)) return refused()
  lastCheck = Date.now()
  report({ state: 'checking' })
  try {
    const autoUpdater = await (updater ??= load())
    autoUpdater.setFeedURL({ provider: 'generic', url })
    const found = await autoUpdater.checkForUpdates()
    if (!found?.isUpdateAvailable) return report({ state: 'none' })
    const { version } = found.updateInfo
    if (!isAllowed(url)) {
      if (!byUser && !host.win?.isFocused()) {
        // Nobody is asked over a game; the window's next focus checks again.
        lastCheck = 0
        return report({ state: 'none' })
      }
      if (!(await askForFeed(url, version))) return refused()
    }
    report({ state: 'downloading', version, percent: 0 })
    autoUpdater.downloadUpdate().catch(() => {}) // reported by the updater's own event
  } catch (error) {
    reportError(error)
  }
  return status
}

export function checkOnFocus(): void {
  if (app.isPackaged && Date.now() - lastCheck > 180_000) void checkForUpdates()
}

/** True when the program is closing to install. */
export function installUpdateNow(): boolean {
  if (status.state !== 'ready' || !updater) return false
  host.quitting = true
  void updater.then((autoUpdater) => autoUpdater.quitAndInstall(true, true)).catch(reportError)
  // An updater that refuses says nothing, and the window would no longer hide.
  setTimeout(() => void (host.quitting = false), REFUSED_MS).unref()
  return true
}

/** Looks for an update behind the splash. True when the program is closing to install it. */
export async function startupUpdate(
  onProgress: (state: SplashState, percent: number | null, version: string) => void,
): Promise<boolean> {
  const feed = feedUrl()
  // There is no window yet to ask in.
  if (!app.isPackaged || !feed || !isAllowed(feed)) return false
  onProgress('check', null, '')
  const checked = await Promise.race([checkForUpdates().then(() => true), pause(10_000)])
  if (!checked) return false
  // The computer's clock may be set back by hours just after its start.
  for (const deadline = performance.now() + 300_000; performance.now() < deadline; await pause(250)) {
    const now = getUpdateStatus()
    if (now.state === 'ready') return installAtStart(now.version, onProgress)
    if (now.state !== 'downloading') return false
    onProgress('download', now.percent, now.version)
  }
  return false
}

/** Tries each version once: an installer that can't run would lock the user out at every start. */
async function installAtStart(
  version: string,
  onProgress: (state: SplashState, percent: number, version: string) => void,
): Promise<boolean> {
  const tried = join(app.getPath('userData'), 'atualizacao-tentada.txt')
  try {
    if (existsSync(tried) && readFileSync(tried, 'utf8') === version) return false
    writeWhole(tried, version)
  } catch {
    return false
  }
  onProgress('install', 100, version)
  await pause(900)
  if (!installUpdateNow()) return false
  await pause(REFUSED_MS)
  return false // still here, so the updater refused
}

/** Deletes the installer of the version that runs by now. */
export function cleanUpdaterCache(): void {
  const { LOCALAPPDATA } = process.env
  if (!app.isPackaged || process.platform !== 'win32' || !LOCALAPPDATA) return
  try {
    const settings = readFileSync(join(process.resourcesPath, 'app-update.yml'), 'utf8')
    const name = /^updaterCacheDirName:\s*['"]?(.+?)['"]?\s*$/m.exec(settings)?.[1]
    if (!name) return
    const pending = join(LOCALAPPDATA, name, 'pending')
    const { fileName } = JSON.parse(readFileSync(join(pending, 'update-info.json'), 'utf8'))
    const version = /\d+\.\d+\.\d+/.exec(fileName)?.[0]
    // The copy beside this folder stays: the next download starts from it.
    if (version && compareVersions(version, app.getVersion()) <= 0) rmSync(pending, { recursive: true })
  } catch {
    // Nothing was downloaded, or it is in use; it can stay.
  }
}
