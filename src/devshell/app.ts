import { spawn } from 'node:child_process'
import { EventEmitter } from 'node:events'
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, watch, writeFileSync } from 'node:fs'
import { homedir, tmpdir } from 'node:os'
import { isAbsolute, join, resolve } from 'node:path'
import * as browser from './browser.ts'
import type { AppEvents } from './events.ts'
import { enter, onlyLoading } from './refusals.ts'

/** The folder of an installed copy, to run that one; its program lies in resources/app. */
const installed = process.env.DEVSHELL_INSTALLED
// Else two folders above this file, in the sources as in the build.
const root = installed ? join(installed, 'resources/app') : resolve(import.meta.dirname, '../..')
const { name, productName, version } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'))

interface OpenWindow {
  isDestroyed: () => boolean
  /** False when the host keeps the window open. */
  askClose: () => boolean
  destroy: () => void
}

class App extends EventEmitter<AppEvents> {
  readonly isPackaged = !!installed
  readonly windows = new Set<OpenWindow>()
  /** Login item, link registration and identity, as last set. */
  readonly extra: Record<string, unknown> = {}
  readonly commandLine = {
    appendSwitch: (key: string, value?: string) => void browser.switches.set(key, value),
  }
  private readonly paths = new Map<string, string>()
  private readonly ready = new Promise<void>((ok) => void this.once('ready', () => ok()))
  private ending = false
  private name: string = productName ?? name

  getName(): string {
    return this.name
  }
  setName(to: string): void {
    this.name = to
  }
  getVersion(): string {
    return version
  }
  getAppPath(): string {
    return root
  }
  getPath(key: string): string {
    const appData = process.env.XDG_CONFIG_HOME ?? join(homedir(), '.config')
    const known: Record<string, string> = {
      appData,
      home: homedir(),
      temp: tmpdir(),
      exe: installed ? join(installed, `${productName}.exe`) : process.execPath,
      userData: join(appData, this.getName()),
    }
    const path = this.paths.get(key) ?? known[key]
    if (!path) throw new Error(`Failed to get '${key}' path`)
    return path
  }
  setPath(key: string, path: string): void {
    if (!isAbsolute(path)) throw new Error('Path must be absolute')
    this.paths.set(key, path)
  }
  whenReady(): Promise<void> {
    return this.ready
  }
  disableHardwareAcceleration(): void {
    onlyLoading('app.disableHardwareAcceleration()')
    browser.switches.set('disable-gpu', undefined)
  }
  setAppUserModelId(id: string): void {
    this.extra.appUserModelId = id
  }
  setToastActivatorCLSID(id: string): void {
    this.extra.toastActivator = id
  }
  setAsDefaultProtocolClient(...args: unknown[]): boolean {
    this.extra.protocolClient = args
    return true
  }
  setLoginItemSettings(settings: Electron.Settings): void {
    this.extra.loginItem = settings
  }
  getAppMetrics() {
    const host = {
      pid: process.pid,
      type: 'Browser' as Electron.ProcessMetric['type'],
      serviceName: undefined as string | undefined,
    }
    return [host]
  }

  /** The lock is a file with the holder's pid; a second start leaves its command line beside it. */
  requestSingleInstanceLock(): boolean {
    const folder = join(this.getPath('userData'), 'devshell')
    const lock = join(folder, 'lock')
    mkdirSync(folder, { recursive: true })
    for (let attempt = 0; attempt < 2; attempt++) {
      try {
        writeFileSync(lock, String(process.pid), { flag: 'wx' })
        process.once('exit', () => rmSync(lock, { force: true }))
        watch(folder, () => this.readStarts(folder)).unref()
        return true
      } catch {
        try {
          process.kill(Number(readFileSync(lock, 'utf8')), 0)
        } catch {
          rmSync(lock, { force: true }) // left behind by a crash
          continue
        }
        const note = join(folder, `${process.pid}.start`)
        writeFileSync(`${note}.tmp`, JSON.stringify({ argv: process.argv, cwd: process.cwd() }))
        renameSync(`${note}.tmp`, note)
        return false
      }
    }
    return false
  }
  private readStarts(folder: string): void {
    for (const file of readdirSync(folder).filter((entry) => entry.endsWith('.start'))) {
      const { argv, cwd } = JSON.parse(readFileSync(join(folder, file), 'utf8'))
      rmSync(join(folder, file))
      void this.ready.then(() => this.emit('second-instance', {}, argv, cwd, null))
    }
  }

  quit(): void {
    if (this.ending) return
    let prevented = false
    const event = { preventDefault: () => void (prevented = true) }
    this.emit('before-quit', event)
    if (prevented) return
    for (const win of this.windows) if (!win.isDestroyed() && !win.askClose()) return
    this.ending = true
    for (const win of this.windows) if (!win.isDestroyed()) win.destroy()
    this.emit('will-quit', event)
    this.emit('quit', {}, 0)
    void browser.stop().finally(() => process.exit(0))
  }
  exit(code = 0): void {
    this.ending = true
    browser.kill()
    process.exit(code)
  }
  relaunch(options: Electron.RelaunchOptions = {}): void {
    const args = [...process.execArgv, ...(options.args ?? process.argv.slice(1))]
    process.once('exit', () => spawn(process.execPath, args, { detached: true, stdio: 'ignore' }).unref())
  }

  windowClosed(win: OpenWindow): void {
    this.windows.delete(win)
    if (!this.windows.size && !this.ending && !this.emit('window-all-closed')) this.quit()
  }
  /** Runs once the host's own module has loaded, when all its switches are set. */
  async start(): Promise<void> {
    if (this.ending) return
    await browser.start(this.getPath('userData'))
    browser.cdp.once('closed', () => {
      if (!this.ending) process.exit(0)
    })
    enter('ready')
    this.emit('ready', {})
  }
}
export const app = new App()
