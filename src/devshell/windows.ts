/** BrowserWindow and WebContentsView. Their state lives here and is answered at once; the browser follows. */
import { EventEmitter } from 'node:events'
import { app } from './app.ts'
import * as browser from './browser.ts'
import type { WindowEvents } from './events.ts'
import { onlyReady, onlyWhole, refuseAll } from './refusals.ts'
import { screen } from './state.ts'
import { WebContents } from './web-contents.ts'

type Rect = Electron.Rectangle
let lastId = 0

export class BrowserWindow extends EventEmitter<WindowEvents> {
  private static readonly all = new Set<BrowserWindow>()
  static getAllWindows(): BrowserWindow[] {
    return [...BrowserWindow.all]
  }

  readonly id = ++lastId
  readonly options: Electron.BrowserWindowConstructorOptions
  readonly webContents: WebContents
  /** Everything that a plain browser window can't show, for tests to read. */
  readonly extra: Record<string, unknown> = {}
  readonly contentView = {
    addChildView: (view: unknown) => void this.views.add(view),
    removeChildView: (view: unknown) => void this.views.delete(view),
  }
  readonly views = new Set<unknown>()
  private visible: boolean
  private minimized = false
  private maximized = false
  private focused = false
  private destroyed = false
  private bounds: Rect
  private placing = false
  private placeAgain = false

  constructor(
    options: Electron.BrowserWindowConstructorOptions = {},
    page: Promise<browser.Page> = browser.windowPage(),
    opener: WebContents['opener'] = null,
  ) {
    super()
    onlyReady('BrowserWindow')
    BrowserWindow.all.add(this)
    app.windows.add(this)
    this.options = options
    this.visible = options.show !== false
    const { x = 40, y = 40, width = 800, height = 600 } = options
    this.bounds = { x, y, width, height }
    const contents = new WebContents(options.webPreferences ?? {}, page, opener)
    this.webContents = contents
    contents.makeChild = (childOptions, childPage, frame) => new BrowserWindow(childOptions, childPage, frame)
    contents.once('destroyed', () => this.gone())
    contents.on('did-finish-load', () => this.emit('ready-to-show'))
    contents.on('devshell-close', () => void (contents.keepOpen = !this.destroyed && !this.askClose()))
    contents.on('devshell-window', (type: string) => void this.userDid(type))
    contents.on('dom-ready', () => void contents.tell('focus', this.focused))
    void this.place()
  }

  /** Puts the browser's window where the state says. */
  private async place(): Promise<void> {
    if (this.placing) return void (this.placeAgain = true)
    this.placing = true
    try {
      const contents = this.webContents
      await contents.command('Page.enable') // waits for the page
      if (!browser.headless) {
        const [width, height] = await contents.executeJavaScript('[screen.width, screen.height]')
        screen.measured(width, height)
      }
      const { targetId } = contents
      const { windowId } = await browser.cdp.send('Browser.getWindowForTarget', { targetId })
      const set = (bounds: object) => browser.cdp.send('Browser.setWindowBounds', { windowId, bounds })
      do {
        this.placeAgain = false
        const { x: left, y: top, width, height } = this.bounds
        const away = !this.visible || this.minimized
        if (browser.headless)
          await contents.command('Emulation.setDeviceMetricsOverride', {
            width,
            height,
            deviceScaleFactor: 1,
            mobile: false,
          })
        // Window managers restore a minimised window late and with its old size, so a frameless one hides as a dot.
        else if (this.options.frame === false)
          await set(this.visible ? { left, top, width, height } : { left: 0, top: 0, width: 1, height: 1 })
        else {
          await set({ windowState: 'normal' })
          await set({ left, top, width, height })
          if (away || this.maximized) await set({ windowState: away ? 'minimized' : 'maximized' })
        }
        // A page out of sight goes on drawing and counts as visible, as with backgroundThrottling: false.
        await contents.command('Emulation.setFocusEmulationEnabled', { enabled: away })
      } while (this.placeAgain)
    } catch (error) {
      if (!this.destroyed) browser.log(error)
    }
    this.placing = false
  }

  /** Follows what the user did to the window. */
  private async userDid(type: string): Promise<void> {
    if (this.placing || this.destroyed) return
    if (type !== 'resize') return this.setFocus(type === 'focus')
    if (browser.headless || !this.visible || this.options.frame === false) return
    const { targetId } = this.webContents
    // A window that closes changes its size, too, and is gone when it is looked for.
    const found = await browser.cdp.send('Browser.getWindowForTarget', { targetId }).catch(() => null)
    if (!found || this.placing || this.destroyed) return
    const { bounds } = found
    const { left: x, top: y, width, height, windowState } = bounds
    const { minimized, maximized } = this
    this.minimized = windowState === 'minimized'
    this.maximized = windowState === 'maximized'
    if (windowState === 'normal') this.bounds = { x, y, width, height }
    if (minimized !== this.minimized) this.emit(this.minimized ? 'minimize' : 'restore')
    if (maximized !== this.maximized) this.emit(this.maximized ? 'maximize' : 'unmaximize')
    this.emit('resize')
  }
  private setFocus(on: boolean): void {
    if (this.focused === on) return
    this.focused = on
    void this.webContents.tell('focus', on)
    this.emit(on ? 'focus' : 'blur')
  }
  private change(
    event: 'show' | 'hide' | 'minimize' | 'restore' | 'maximize' | 'unmaximize' | 'resize',
    state: () => void,
  ): void {
    state()
    void this.place()
    this.emit(event)
  }

  loadURL(url: string): Promise<void> {
    return this.webContents.loadURL(url)
  }
  show(): void {
    this.showInactive()
    this.focus()
  }
  showInactive(): void {
    if (!this.visible) this.change('show', () => void (this.visible = true))
  }
  hide(): void {
    if (this.visible) this.change('hide', () => void (this.visible = false))
    this.setFocus(false)
  }
  minimize(): void {
    if (!this.minimized) this.change('minimize', () => void (this.minimized = true))
    this.setFocus(false)
  }
  restore(): void {
    if (this.minimized) this.change('restore', () => void (this.minimized = false))
  }
  maximize(): void {
    this.showInactive() // as Electron does
    if (!this.maximized) this.change('maximize', () => void (this.maximized = true))
  }
  unmaximize(): void {
    if (this.maximized) this.change('unmaximize', () => void (this.maximized = false))
  }
  setBounds(bounds: Partial<Rect>): void {
    onlyWhole(bounds)
    this.change('resize', () => void (this.bounds = { ...this.bounds, ...bounds }))
  }
  focus(): void {
    void this.webContents.command('Page.bringToFront').catch(() => {})
    this.setFocus(true)
  }
  blur(): void {
    this.setFocus(false)
  }
  isVisible(): boolean {
    return this.visible
  }
  isMinimized(): boolean {
    return this.minimized
  }
  isMaximized(): boolean {
    return this.maximized
  }
  isFocused(): boolean {
    return this.focused
  }
  isDestroyed(): boolean {
    return this.destroyed
  }
  getBounds(): Rect {
    return { ...this.bounds }
  }
  getNormalBounds(): Rect {
    return { ...this.bounds }
  }
  /** None in sight: Chromium puts a bar above the program for as long as it records itself. */
  getMediaSourceId(): string {
    return browser.headless ? `window:${this.id}:0` : ''
  }
  getNativeWindowHandle(): Buffer {
    const handle = Buffer.alloc(8)
    handle.writeUInt32LE(this.id)
    return handle
  }

  /** The system's own messages, which a test sends. */
  readonly systemMessages = new Map<number, () => void>()
  hookWindowMessage(message: number, callback: (...args: any[]) => void): void {
    this.systemMessages.set(message, callback)
  }
  setMenu(menu: unknown): void {
    this.extra.menu = menu
  }
  setIgnoreMouseEvents(on: boolean): void {
    this.extra.ignoreMouseEvents = on
  }
  setAlwaysOnTop(on: boolean, level?: string): void {
    this.extra.alwaysOnTop = on && (level ?? 'floating')
  }
  setContentProtection(on: boolean): void {
    this.extra.contentProtection = on
  }
  setOverlayIcon(icon: unknown, description: string): void {
    this.extra.overlayIcon = icon && description
  }
  setAppDetails(details: Electron.AppDetailsOptions): void {
    this.extra.appDetails = details
  }
  flashFrame(on: boolean): void {
    this.extra.flash = on
  }
  moveTop(): void {
    this.extra.raised = Number(this.extra.raised ?? 0) + 1
  }

  /** True when the window may close. */
  askClose(): boolean {
    let prevented = false
    this.emit('close', { preventDefault: () => void (prevented = true) })
    return !prevented
  }
  close(): void {
    if (this.askClose()) this.destroy()
  }
  destroy(): void {
    this.webContents.close()
    this.gone()
  }
  private gone(): void {
    if (this.destroyed) return
    this.destroyed = true
    BrowserWindow.all.delete(this)
    refuseAll(this, ['gone', 'userDid', 'place', 'setFocus'])
    this.emit('closed')
    app.windowClosed(this)
  }
}

export class WebContentsView {
  readonly webContents: WebContents
  bounds: Rect = { x: 0, y: 0, width: 0, height: 0 }

  constructor(options: { webPreferences?: Electron.WebPreferences } = {}) {
    this.webContents = new WebContents(options.webPreferences ?? {}, browser.hiddenPage())
  }
  setBounds(bounds: Rect): void {
    onlyWhole(bounds)
    this.bounds = bounds
  }
  setBackgroundColor(_color: string): void {}
}
