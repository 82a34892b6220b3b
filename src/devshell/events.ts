/** The events that the host hears, each with what Electron sends along; `conformance.ts` compares them with its own. */
interface Preventable {
  preventDefault: () => void
}
interface Navigation extends Preventable {
  url: string
  isMainFrame: boolean
}

export interface AppEvents {
  ready: [event: object]
  activate: [event: object, hasVisibleWindows: boolean]
  'web-contents-created': [event: object, contents: any]
  'second-instance': [event: object, argv: string[], workingDirectory: string, additionalData: unknown]
  'window-all-closed': []
  'before-quit': [event: Preventable]
  'will-quit': [event: Preventable]
  quit: [event: object, exitCode: number]
}

export interface WindowEvents {
  'ready-to-show': []
  close: [event: Preventable]
  closed: []
  unresponsive: []
  show: []
  hide: []
  minimize: []
  restore: []
  maximize: []
  unmaximize: []
  resize: []
  move: []
  focus: []
  blur: []
}

export interface ContentsEvents {
  'did-start-loading': []
  'dom-ready': []
  'did-finish-load': []
  'did-navigate': [event: object, url: string, code: number, text: string]
  'did-frame-navigate': [
    event: object,
    url: string,
    code: number,
    text: string,
    isMainFrame: boolean,
    frameProcessId: number,
    frameRoutingId: number,
  ]
  'did-navigate-in-page': [
    event: object,
    url: string,
    isMainFrame: boolean,
    frameProcessId: number,
    frameRoutingId: number,
  ]
  'will-navigate': [event: Navigation]
  'will-redirect': [event: Navigation]
  'will-attach-webview': [event: Preventable]
  'will-prevent-unload': [event: Preventable]
  'did-create-window': [win: any, details: Electron.DidCreateWindowDetails]
  'context-menu': [event: object, params: Electron.ContextMenuParams]
  'render-process-gone': [event: object, details: { reason: string; exitCode?: number }]
  destroyed: []
  /** Between a page of the stand-in and its window. */
  'devshell-close': []
  'devshell-window': [type: string]
}

export interface TrayEvents {
  click: [event: object]
}
export interface NotificationEvents {
  click: [event: object]
}
export interface PowerEvents {
  'lock-screen': []
  'unlock-screen': []
  resume: []
}
export interface ScreenEvents {
  'display-added': [event: object, display: object]
  'display-removed': [event: object, display: object]
  'display-metrics-changed': [event: object, display: object, changed: string[]]
}
