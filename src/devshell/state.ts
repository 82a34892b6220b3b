/** Parts of the system that Chromium can't stand for: plain state that a test reads and triggers. */
import { EventEmitter } from 'node:events'
import { readFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import http from 'node:http'
import https from 'node:https'
import { extname } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { NotificationEvents, PowerEvents, ScreenEvents, TrayEvents } from './events.ts'
import { onlyReady } from './refusals.ts'

export class NativeImage {
  private readonly png: Buffer
  private readonly size: Electron.Size

  constructor(png: Buffer, size: Electron.Size = { width: 16, height: 16 }) {
    this.png = png
    this.size = size
  }
  isEmpty(): boolean {
    return !this.png.length
  }
  getSize(): Electron.Size {
    return this.size
  }
  resize(options: { width?: number; height?: number }): NativeImage {
    return new NativeImage(this.png, { ...this.size, ...options })
  }
  toJPEG(_quality: number): Buffer {
    return this.png
  }
  toDataURL(): string {
    return `data:image/png;base64,${this.png.toString('base64')}`
  }
}
export const nativeImage = {
  createEmpty: () => new NativeImage(Buffer.alloc(0)),
  createFromPath(path: string): NativeImage {
    try {
      return new NativeImage(readFileSync(path))
    } catch {
      return this.createEmpty()
    }
  },
  createFromBitmap: (pixels: Buffer, options: Electron.Size & { scaleFactor?: number }) =>
    new NativeImage(pixels, options),
}

export class Menu {
  static application: Menu | null = null
  /** The menu that opened last beside the pointer. */
  static shown: Menu | null = null
  static setApplicationMenu(menu: Menu | null): void {
    Menu.application = menu
  }
  static buildFromTemplate(items: Electron.MenuItemConstructorOptions[]): Menu {
    return new Menu(items)
  }
  readonly items: Electron.MenuItemConstructorOptions[]
  constructor(items: Electron.MenuItemConstructorOptions[] = []) {
    this.items = items
  }
  popup(): void {
    Menu.shown = this
  }
}

export class Tray extends EventEmitter<TrayEvents> {
  static readonly all: Tray[] = []
  menu: { items: readonly any[] } | null = null
  tip = ''
  constructor(_image: NativeImage | string) {
    super()
    onlyReady('Tray')
    Tray.all.push(this)
  }
  setToolTip(tip: string): void {
    this.tip = tip
  }
  setContextMenu(menu: { items: readonly any[] } | null): void {
    this.menu = menu
  }
  destroy(): void {
    Tray.all.splice(Tray.all.indexOf(this), 1)
  }
}

export class Notification extends EventEmitter<NotificationEvents> {
  static readonly shown: Notification[] = []
  static isSupported(): boolean {
    return true
  }
  /** Hears of clicks in the system's list; a test calls it. */
  static activated: ((details: Electron.ActivationArguments) => void) | undefined
  static handleActivation(callback: NonNullable<typeof Notification.activated>): void {
    Notification.activated = callback
  }
  readonly options: unknown
  constructor(options: Omit<Electron.NotificationConstructorOptions, 'icon'> & { icon?: unknown } = {}) {
    super()
    this.options = options
  }
  show(): void {
    Notification.shown.push(this)
  }
  close(): void {}
}

/** Nobody sees its questions: a test sets the answer, and without one they are turned down. */
export const dialog = {
  asked: [] as Electron.MessageBoxOptions[],
  response: undefined as number | undefined,
  async showMessageBox(
    ...args: [win: unknown, options: Electron.MessageBoxOptions] | [options: Electron.MessageBoxOptions]
  ) {
    onlyReady('dialog')
    const options = args.at(-1) as Electron.MessageBoxOptions
    this.asked.push(options)
    return { response: this.response ?? options.cancelId ?? 0, checkboxChecked: false }
  },
}

export const globalShortcut = {
  keys: new Map<string, () => void>(),
  register(key: string, callback: () => void): boolean {
    onlyReady('globalShortcut')
    if (this.keys.has(key)) return false
    this.keys.set(key, callback)
    return true
  },
  unregisterAll(): void {
    onlyReady('globalShortcut')
    this.keys.clear()
  },
}

export const powerMonitor = Object.assign(new EventEmitter<PowerEvents>(), {
  idle: 0,
  getSystemIdleTime(): number {
    return this.idle
  },
})

// No protection: it only keeps the token out of plain sight in a developer's folder.
export const safeStorage = {
  available: true,
  getSelectedStorageBackend: (): ReturnType<Electron.SafeStorage['getSelectedStorageBackend']> =>
    'gnome_libsecret',
  async isAsyncEncryptionAvailable(): Promise<boolean> {
    return this.available
  },
  encryptStringAsync: async (text: string) => Buffer.from(`devshell:${Buffer.from(text).toString('base64')}`),
  async decryptStringAsync(bytes: Buffer) {
    const text = bytes.toString()
    if (!text.startsWith('devshell:')) throw new Error('Error while decrypting the ciphertext')
    return { result: Buffer.from(text.slice(9), 'base64').toString(), shouldReEncrypt: false }
  },
}

export const shell = {
  opened: [] as string[],
  async openExternal(url: string): Promise<void> {
    this.opened.push(url)
    console.log('devshell: opens outside:', url)
  },
}

const display = (width: number, height: number) => {
  const bounds = { x: 0, y: 0, width, height }
  const size = { width, height }
  return {
    id: 1,
    label: '',
    bounds,
    workArea: bounds,
    size,
    scaleFactor: 1,
    displayFrequency: 60,
    colorDepth: 24,
  }
}
/** Whole pixels around the scaled rectangle, as on Windows: there and back again one may be more. */
function enclosing({ x, y, width, height }: Electron.Rectangle, factor: number): Electron.Rectangle {
  const [left, top] = [Math.floor(x * factor), Math.floor(y * factor)]
  return {
    x: left,
    y: top,
    width: Math.ceil((x + width) * factor) - left,
    height: Math.ceil((y + height) * factor) - top,
  }
}
class Screen extends EventEmitter<ScreenEvents> {
  displays = [display(1920, 1080)]

  /** The size that the first page sees. */
  measured(width: number, height: number): void {
    const { size } = this.displays[0]!
    if (size.width === width && size.height === height) return
    this.displays[0] = display(width, height)
    this.emit('display-metrics-changed', {}, this.displays[0], ['bounds', 'workArea'])
  }
  getAllDisplays() {
    onlyReady('screen')
    return this.displays
  }
  getPrimaryDisplay() {
    onlyReady('screen')
    return this.displays[0]!
  }
  getDisplayMatching(_rect: Electron.Rectangle) {
    return this.displays[0]!
  }
  dipToScreenPoint(point: Electron.Point) {
    return point
  }
  dipToScreenRect(_win: unknown, rect: Electron.Rectangle) {
    return enclosing(rect, this.getDisplayMatching(rect).scaleFactor)
  }
  screenToDipRect(_win: unknown, rect: Electron.Rectangle) {
    return enclosing(rect, 1 / this.getDisplayMatching(rect).scaleFactor)
  }
}
export const screen = new Screen()

const PIXEL =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
export const desktopCapturer = {
  async getSources(options: Electron.SourcesOptions) {
    onlyReady('desktopCapturer')
    const picture = new NativeImage(Buffer.from(PIXEL, 'base64'), { width: 1, height: 1 })
    const sources = [
      { id: 'screen:1:0', name: 'Tela inteira', display_id: '1', thumbnail: picture, appIcon: null },
      { id: 'window:1:0', name: 'Janela', display_id: '', thumbnail: picture, appIcon: picture },
    ]
    return sources.filter((source) => options.types.some((type) => source.id.startsWith(`${type}:`)))
  },
}

const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.mjs': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.wasm': 'application/wasm',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
}
export const net = {
  /** The updater's way to its feed. */
  request: (options: any) => (options.protocol === 'https:' ? https : http).request(options),
  async fetch(input: string | URL | Request, init?: RequestInit): Promise<Response> {
    onlyReady('net')
    const url = String(input instanceof Request ? input.url : input)
    if (!url.startsWith('file:')) return fetch(input, init)
    const path = fileURLToPath(url)
    const body = await readFile(path).catch(() => {
      throw new Error('net::ERR_FILE_NOT_FOUND')
    })
    return new Response(body, {
      headers: { 'content-type': TYPES[extname(path)] ?? 'application/octet-stream' },
    })
  },
}
