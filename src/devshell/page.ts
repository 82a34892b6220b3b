/**
 * Runs first in every top page of a window, before the preload script and the page's own code: gives the preload
 * script its `require`, and the page what Electron does differently from Chromium.
 */
type Listener = (event: unknown, ...values: unknown[]) => void
interface Call {
  ok: (value: any) => void
  fail: (error: Error) => void
}

const UNDEFINED = '\u0000undefined'
const pack = (value: unknown) =>
  JSON.stringify(value, (_key, item) => (item === undefined ? UNDEFINED : item))

function start(post: (text: string) => void): (name: string) => unknown {
  const listeners = new Map<string, Set<Listener>>()
  const calls = new Map<number, Call>()
  let lastId = 0
  const tell = (op: string, body = {}) => post(pack({ op, ...body }))
  const call = (op: string, body: object) =>
    new Promise<any>((ok, fail) => {
      const id = ++lastId
      calls.set(id, { ok, fail })
      tell(op, { id, ...body })
    })

  // Focus is the host's: a test driver makes every page believe that it has the focus.
  let focused = true
  document.hasFocus = () => focused
  const setFocus = (on: boolean) => {
    if (focused === on) return
    focused = on
    dispatchEvent(new Event(on ? 'focus' : 'blur'))
  }
  for (const type of ['focus', 'blur', 'resize'])
    addEventListener(type, (event) => {
      if (!event.isTrusted || event.target !== window) return
      if (type !== 'resize') focused = type === 'focus'
      tell('window', { type })
    })
  document.addEventListener('visibilitychange', () => tell('window', { type: 'resize' }))

  // The host's way in: Runtime.evaluate of globalThis[Symbol.for('devshell')](…)
  Object.defineProperty(globalThis, Symbol.for('devshell'), {
    value: (kind: string, key: any, value: any) => {
      if (kind === 'focus') return setFocus(key)
      if (kind === 'event') {
        for (const listener of [...(listeners.get(key) ?? [])]) listener({ sender: ipcRenderer }, ...value)
        return
      }
      const waiting = calls.get(key)
      calls.delete(key)
      if (kind === 'ok') waiting?.ok(value)
      else waiting?.fail(new Error(value))
    },
  })

  const ipcRenderer = {
    // Cloning refuses what can't leave the page, such as a function.
    invoke: async (channel: string, ...args: unknown[]) =>
      call('invoke', { channel, args: structuredClone(args) }),
    send: (channel: string, ...args: unknown[]) => tell('send', { channel, args: structuredClone(args) }),
    on(channel: string, listener: Listener) {
      if (!listeners.has(channel)) listeners.set(channel, new Set())
      listeners.get(channel)!.add(listener)
      return ipcRenderer
    },
    removeListener(channel: string, listener: Listener) {
      listeners.get(channel)?.delete(listener)
      return ipcRenderer
    },
  }
  const copy = (value: any): unknown => {
    if (typeof value === 'function') return (...args: unknown[]) => value(...args)
    if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype)
      return value
    return Object.freeze(Object.fromEntries(Object.entries(value).map(([key, item]) => [key, copy(item)])))
  }
  const contextBridge = {
    exposeInMainWorld: (key: string, api: unknown) =>
      void Object.defineProperty(globalThis, key, { value: copy(api), enumerable: true }),
  }

  // The window's close button: the dialog of beforeunload lets the host answer.
  addEventListener('beforeunload', (event) => event.preventDefault())

  // window.open waits for the host, since setWindowOpenHandler answers before the page has the window.
  // A key pressed meanwhile is lost, as when a call opens the overlay: Chromium drops it where a debugger is attached.
  const realOpen = window.open
  window.open = (url = '', target = '_blank', features = '') => {
    const ask = new XMLHttpRequest()
    ask.open('POST', '/__devshell/open', false)
    const frameName = target === '_blank' ? '' : target
    ask.send(JSON.stringify({ url: url && new URL(url, location.href).href, frameName, features }))
    return ask.status === 200 ? realOpen.call(window, url, target, features) : null
  }
  addEventListener('click', (event) => {
    const isLink = (node: EventTarget): node is HTMLAnchorElement =>
      node instanceof HTMLAnchorElement && !!node.href && node.target === '_blank'
    const link = event.composedPath().find(isLink)
    if (!link || event.defaultPrevented) return
    event.preventDefault()
    window.open(link.href)
  })

  // Screen capture: the host's display-media handler decides; the picture is the page itself.
  const media = navigator.mediaDevices
  if (media) {
    const getDisplayMedia = media.getDisplayMedia.bind(media)
    const getUserMedia = media.getUserMedia.bind(media)
    const capturePage = (video: DisplayMediaStreamOptions['video'] = true) =>
      getDisplayMedia({ video, audio: false, preferCurrentTab: true } as DisplayMediaStreamOptions)
    media.getDisplayMedia = async (constraints = {}) => {
      if (await call('displayMedia', { audio: !!constraints.audio })) return capturePage(constraints.video)
      throw new DOMException('Permission denied', 'NotAllowedError')
    }
    media.getUserMedia = (constraints) => {
      const video = constraints?.video as { mandatory?: { chromeMediaSource?: string } } | undefined
      return video?.mandatory?.chromeMediaSource === 'desktop' ? capturePage() : getUserMedia(constraints)
    }
  }

  return (name) => {
    if (name === 'electron') return { ipcRenderer, contextBridge }
    throw new Error(`module not found: ${name}`)
  }
}

const scope = globalThis as { __devshell?: (text: string) => void }
const post = scope.__devshell
delete scope.__devshell
/** Absent in frames, which get no bridge. */
export const load = window === window.top && post ? start(post) : undefined
