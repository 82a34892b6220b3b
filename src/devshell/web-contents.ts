import { EventEmitter } from 'node:events'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { app } from './app.ts'
import * as browser from './browser.ts'
import type { CdpSession } from './cdp.ts'
import type { ContentsEvents } from './events.ts'
import { refuseAll } from './refusals.ts'
import { ipcMain } from './ipc.ts'
import { askDisplayMedia, session, settlePermissions } from './session.ts'

const UNDEFINED = '\u0000undefined'
const unpack = (text: string) => JSON.parse(text, (_key, value) => (value === UNDEFINED ? undefined : value))

class WebFrame {
  readonly url: string
  readonly parent: WebFrame | null = null
  constructor(url: string) {
    this.url = url
  }
}

/** The empty page that a window begins with. */
const isMark = (url: string) => url.startsWith('data:text/html,devshell-')

interface Opening {
  url: string
  frameName: string
  features: string
}
type OpenAnswer =
  | { action: 'allow'; overrideBrowserWindowOptions?: Electron.BrowserWindowConstructorOptions }
  | { action: 'deny' }
interface Child {
  isDestroyed: () => boolean
}

const all = new Map<number, WebContents>()
/** Windows that pages opened, by opener and frame name. */
const children = new Map<string, { win: Child; attach: (page: browser.Page) => void; attached: boolean }>()
let lastId = 0

/** `DEVSHELL_STORAGE`, a JSON record, is what a page finds in its local storage until it stores something else. */
const PRESET_STORAGE = `try {
  for (const [key, value] of Object.entries(${process.env.DEVSHELL_STORAGE ?? '{}'}))
    if (localStorage.getItem(key) === null) localStorage.setItem(key, value)
} catch {} // a page without an origin has no storage`

/** The page's first script: the stand-in's own part, then the preload script with the `require` it gives. */
function firstScript(preload?: string): string {
  const read = (file: string) => readFileSync(file, 'utf8')
  const { platform } = process
  return `(() => {
    ${PRESET_STORAGE}
    const own = { exports: {} }
    ;((module, exports) => {
      ${read(join(import.meta.dirname, 'page.cjs'))}
    })(own, own.exports)
    if (own.exports.load) ((require, module, exports, process) => {
      ${preload ? read(preload) : ''}
    })(own.exports.load, { exports: {} }, {}, ${JSON.stringify({ platform, versions: {} })})
  })()`
}

export class WebContents extends EventEmitter<ContentsEvents> {
  readonly id = ++lastId
  readonly session = session.defaultSession
  readonly opener: WebFrame | null
  targetId = ''
  /** Makes the window of a page that this one opens; set by the window that holds this page. */
  makeChild?: (
    options: Electron.BrowserWindowConstructorOptions,
    page: Promise<browser.Page>,
    opener: WebFrame,
  ) => Child
  /** True while the host keeps a window open whose close button was pressed. */
  keepOpen = false
  private readonly preload: string | undefined
  private readonly attached: Promise<CdpSession>
  private url = ''
  /** The host itself loads an address, which the page's own rules don't judge. */
  private loading = false
  private leaving = false
  /** A document other than the empty one has come. */
  private begun = false
  private destroyed = false
  private answerOpen: (details: any) => OpenAnswer = () => ({ action: 'allow' })

  constructor(
    preferences: Electron.WebPreferences,
    page: Promise<browser.Page>,
    opener: WebFrame | null = null,
  ) {
    super()
    all.set(this.id, this)
    this.preload = preferences.preload
    this.opener = opener
    this.attached = page.then(({ targetId, session }) => this.attach(targetId, session))
    this.attached.catch((error) => console.error('devshell:', error))
    app.emit('web-contents-created', {}, this)
  }

  private async attach(targetId: string, session: CdpSession): Promise<CdpSession> {
    this.targetId = targetId
    this.follow(session)
    // A page opened by another one lives in its opener's process and has no bridge of its own.
    const rules = this.opener
      ? []
      : [
          session.send('Runtime.addBinding', { name: '__devshell' }),
          session.send('Page.addScriptToEvaluateOnNewDocument', { source: firstScript(this.preload) }),
          session.send('Fetch.enable', {
            patterns: [{ resourceType: 'Document' }, { urlPattern: '*/__devshell/open' }],
          }),
        ]
    await Promise.all([
      session.send('Page.enable'),
      session.send('Runtime.enable'),
      session.send('Inspector.enable'),
      ...rules,
      session.send('Runtime.runIfWaitingForDebugger'),
    ])
    return session
  }

  /** Turns the browser's messages into Electron's events. */
  private follow(session: CdpSession): void {
    const main = (id: string) => id === this.targetId
    session.on('gone', () => this.gone())
    session.on('Runtime.bindingCalled', ({ payload }) => void this.receive(unpack(payload)))
    const follow = (events: string[], leaving: boolean) => {
      for (const event of events)
        session.on(event, ({ frameId }) => {
          if (main(frameId)) this.leaving = leaving
        })
    }
    follow(['Page.frameStartedNavigating', 'Page.frameRequestedNavigation'], true)
    follow(['Page.frameStoppedLoading', 'Page.frameClearedScheduledNavigation'], false)
    // The tab's spinner turns for embedded frames, too.
    session.on('Page.frameStartedLoading', () => this.begun && this.emit('did-start-loading'))
    session.on('Page.domContentEventFired', () => this.begun && this.emit('dom-ready'))
    session.on('Page.loadEventFired', () => this.begun && this.emit('did-finish-load'))
    session.on('Page.frameNavigated', ({ frame }) => {
      const url = browser.toAppUrl(frame.url)
      if (!frame.parentId) {
        if (isMark(frame.url)) return
        this.url = url
        this.begun = true
        this.loading = false
        this.emit('did-navigate', {}, url, 200, '')
      }
      // Electron's address has its fragment; the browser tells it apart.
      this.emit('did-frame-navigate', {}, url + (frame.urlFragment ?? ''), 200, '', !frame.parentId, 0, 0)
    })
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) =>
      this.emit('did-navigate-in-page', {}, browser.toAppUrl(url), main(frameId), 0, 0),
    )
    session.on('Inspector.targetCrashed', () =>
      this.emit('render-process-gone', {}, { reason: 'crashed', exitCode: 1 }),
    )
    session.on('Page.javascriptDialogOpening', ({ type }) => {
      // A reload or a navigation announces itself before this dialog; the close button does not.
      const stay = type === 'beforeunload' && !this.leaving && this.emit('devshell-close') && this.keepOpen
      session.send('Page.handleJavaScriptDialog', { accept: !stay }).catch(() => {}) // a test driver may have answered
    })
    session.on('Fetch.requestPaused', (paused) => this.judge(session, paused))
  }

  /** Navigations and new windows wait here for the host's word. */
  private judge(session: CdpSession, paused: any): void {
    const { requestId, request, frameId, redirectedRequestId } = paused
    const answer = (method: string, params = {}) =>
      void session.send(method, { requestId, ...params }).catch(() => {})
    if (paused.resourceType === 'XHR') {
      const responseCode = this.mayOpen(JSON.parse(request.postData)) ? 200 : 403
      return answer('Fetch.fulfillRequest', { responseCode })
    }
    const url = browser.toAppUrl(request.url)
    const isMainFrame = frameId === this.targetId
    let prevented = false
    const event = { url, isMainFrame, preventDefault: () => void (prevented = true) }
    if (redirectedRequestId) this.emit('will-redirect', event)
    else if (isMainFrame && !this.loading) this.emit('will-navigate', event)
    if (prevented) answer('Fetch.failRequest', { errorReason: 'Aborted' })
    else answer('Fetch.continueRequest')
  }

  private async receive(message: any): Promise<void> {
    const { op, id, channel, args } = message
    const senderFrame = new WebFrame(this.url)
    const event = { sender: this, senderFrame, frameId: 1, processId: 1 }
    if (op === 'window') return void this.emit('devshell-window', message.type)
    if (op === 'send') return void ipcMain.emit(channel, event, ...args)
    try {
      const work =
        op === 'invoke' ? ipcMain.call(event, channel, args) : askDisplayMedia(senderFrame, message.audio)
      await this.tell('ok', id, structuredClone(await work))
    } catch (error) {
      await this.tell('fail', id, `Error invoking remote method '${channel}': ${String(error)}`)
    }
  }
  /** Calls the page's own part of the stand-in. */
  async tell(kind: string, key: unknown, value?: unknown): Promise<void> {
    const values = [kind, key, value].map((item) => JSON.stringify(item) ?? 'undefined').join()
    const expression = `globalThis[Symbol.for('devshell')]?.(${values})`
    await this.command('Runtime.evaluate', { expression }).catch(() => {})
  }

  async loadURL(url: string): Promise<void> {
    const session = await this.attached
    const target = browser.toPageUrl(url)
    await settlePermissions(this, url)
    this.loading = true
    this.url = url
    const loaded = new Promise<void>((ok) => {
      // The page that the window began with may still be loading.
      const onNavigated = ({ frame }: any) => {
        if (frame.parentId || isMark(frame.url)) return
        session.off('Page.frameNavigated', onNavigated)
        session.once('Page.loadEventFired', () => ok())
      }
      session.on('Page.frameNavigated', onNavigated)
    })
    const { errorText } = await session.send('Page.navigate', { url: target })
    if (!errorText) await loaded
    this.loading = false
    if (errorText) throw new Error(`${errorText} (-2) loading '${url}'`)
  }
  async executeJavaScript(code: string, userGesture = false): Promise<any> {
    const { result, exceptionDetails } = await this.command('Runtime.evaluate', {
      expression: code,
      awaitPromise: true,
      returnByValue: true,
      userGesture,
    })
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
    return result.value
  }
  async command(method: string, params = {}): Promise<any> {
    return (await this.attached).send(method, params)
  }
  send(channel: string, ...args: unknown[]): void {
    void this.tell('event', channel, structuredClone(args))
  }
  reload(): void {
    this.loading = true
    void this.command('Page.reload')
  }
  /** A right click has selected the misspelt word. */
  replaceMisspelling(text: string): void {
    void this.command('Input.insertText', { text }).catch(() => {})
  }
  getURL(): string {
    return this.url
  }
  isDestroyed(): boolean {
    return this.destroyed
  }
  setBackgroundThrottling(_on: boolean): void {}
  setZoomFactor(pageScaleFactor: number): void {
    void this.command('Emulation.setPageScaleFactor', { pageScaleFactor }).catch(() => {})
  }
  close(): void {
    void this.attached
      .then(() => browser.cdp.send('Target.closeTarget', { targetId: this.targetId }))
      .catch(() => {})
  }
  private gone(): void {
    if (this.destroyed) return
    this.destroyed = true
    all.delete(this.id)
    refuseAll(this, ['gone', 'follow', 'judge', 'receive', 'tell', 'command', 'attach'])
    this.emit('destroyed')
  }

  setWindowOpenHandler(handler: (details: any) => any): void {
    this.answerOpen = handler
  }
  /** Runs while the page waits in window.open, so the host knows the window before the page has it. */
  private mayOpen(details: Opening): boolean {
    const key = `${this.id} ${details.frameName}`
    if (details.frameName && children.get(key)?.win.isDestroyed() === false) return true // the browser reuses it
    const asked = {
      ...details,
      url: browser.toAppUrl(details.url) || 'about:blank',
      disposition: 'new-window' as const,
      referrer: { url: '', policy: 'default' as const },
    }
    const answer = this.answerOpen(asked)
    if (answer.action !== 'allow' || !this.makeChild) return false
    const options = answer.overrideBrowserWindowOptions ?? {}
    let attach!: (page: browser.Page) => void
    const page = new Promise<browser.Page>((ok) => void (attach = ok))
    const win = this.makeChild(options, page, new WebFrame(this.url))
    children.set(key, { win, attach, attached: false })
    this.emit('did-create-window', win, { ...asked, options })
    return true
  }
  /** The page of a window that `mayOpen` allowed. */
  static async popup(page: browser.Page): Promise<void> {
    const { targetId, openerId, session } = page
    const opener = [...all.values()].find((contents) => contents.targetId === openerId)
    await session.send('Runtime.runIfWaitingForDebugger')
    if (!opener) return
    const { result } = await session.send('Runtime.evaluate', { expression: 'window.name' })
    const frameName: string = result.value
    const key = `${opener.id} ${frameName}`
    if (children.get(key)?.attached) {
      // Closed and opened again before the host heard of the closing.
      children.delete(key)
      opener.mayOpen({ url: 'about:blank', frameName, features: '' })
    }
    const child = children.get(key)
    if (!child) return void browser.cdp.send('Target.closeTarget', { targetId }).catch(() => {})
    child.attached = true
    child.attach(page)
  }
}
browser.takePopups((page) => void WebContents.popup(page).catch((error) => browser.log(error)))
