/** The object `talvio` through which the page reaches the host. Types only: the preload script imports this file. */
import type { DeviceConfig, DevicePatch } from './device-config.ts'

/** The page never sees where the window stands. */
export type PageConfig = Omit<DeviceConfig, 'window'>

export interface AppInfo {
  version: string
  /** "win32" on Windows. */
  platform: string
  packaged: boolean
  systemAudioShare: boolean
  /** Push-to-talk works while another program has the focus. */
  globalPushToTalk: boolean
  nativeStream: boolean
  /** The system could run the stream engine, but its program isn't there. */
  nativeStreamMissing: boolean
  /** Each listing of screens and windows opens a dialog of the system's own. */
  listingAsks: boolean
}

export interface CaptureSource {
  id: string
  name: string
  type: 'screen' | 'window'
  /** Data address of a small picture. */
  thumbnail: string
  appIcon: string | null
}

export interface NotifyOptions {
  title: string
  body: string
  /** Comes back when the notification is clicked: "channel:{id}" or "call:{id}". */
  tag?: string
  silent?: boolean
}

export interface NativeStreamOptions {
  url: string
  token: string
  iceServers: { urls: string[]; username?: string; credential?: string }[]
  sourceId: string
  width: number
  height: number
  fps: number
  /** Bits per second. */
  bitrate: number
  audio: boolean
  /** False sends the sound alone. */
  video?: boolean
  encoder?: 'auto' | 'amf' | 'mf' | 'software'
  convert?: 'auto' | 'vp' | 'shader'
}

export type NativeStreamEvent =
  | {
      t: 'ready'
      backend: string
      gpu: string
      width: number
      height: number
      fps: number
      convert?: 'vp' | 'shader'
    }
  | {
      t: 'stats'
      encodedFps: number
      capturedFps: number
      submittedFps: number
      dropped: number
      rejected: number
      keyframesTotal: number
      keyReopens: number
      backend: string
      rtc?: unknown
      /** Brightness of the captured and of the sent picture. */
      srcLuma?: [number, number]
      outLuma?: [number, number]
    }
  | { t: 'warn'; code: string; msg: string; stage?: string; ms?: number; minimized?: boolean }
  | { t: 'stopped'; reason: string }
  | { t: 'exit'; code: number | null }

export interface ReactionLayout {
  /** Shares of the free space left of and above the reactions, 0 to 1. */
  ax: number
  ay: number
  /** 0.4 to 2.5 */
  size: number
}

export interface Rect {
  x: number
  y: number
  width: number
  height: number
}
export interface OverlayDisplay {
  id: string
  label: string
  primary: boolean
  bounds: Rect
}
export interface OverlayWindow {
  name: string
  visible: boolean
  bounds: Rect
  focused: boolean
}

/** End offsets by file key. */
export type DiagCursor = Record<string, number>
export interface DiagChunk {
  file: string
  offset: number
  end: number
  key: string
  /** The piece, compressed with gzip, as Base64. */
  gz: string
}

/** What the hidden player should be doing. */
export interface MusicSync {
  id: string | null
  /** Position in seconds. */
  at: number
  play: boolean
  /** 0 to 1 */
  volume: number
}
export type MusicEvent = { source: 'kivcall-music' } & (
  | { type: 'ready' }
  | { type: 'loaded' }
  | { type: 'time'; id: string; t: number; state: number }
  | { type: 'duration'; id: string; duration: number }
  | { type: 'ended'; id: string }
  | { type: 'error'; id: string; code: number }
)

export type UpdateStatus =
  | { state: 'idle' }
  | { state: 'disabled'; reason: string }
  | { state: 'checking' }
  | { state: 'none' }
  | { state: 'downloading'; version: string; percent: number }
  | { state: 'ready'; version: string }
  | { state: 'error'; message: string }

export type ShortcutAction = DeviceConfig['shortcuts']['customList'][number]['action']

/** Listens until the returned function is called. */
type On<Values extends unknown[]> = (callback: (...values: Values) => void) => () => void

export interface TalvioBridge {
  config: {
    get(): Promise<PageConfig>
    /** Fields of `audio` and `shortcuts` are replaced whole. */
    set(patch: DevicePatch): Promise<PageConfig>
    refreshMedia(): Promise<{ changed: boolean }>
  }
  auth: {
    getToken(): Promise<string | null>
    setToken(token: string | null): Promise<void>
  }
  screen: {
    getSources(): Promise<CaptureSource[]>
    select(id: string, audio: boolean): Promise<void>
    thumbnail(id: string): Promise<string | null>
  }
  openExternal(url: string): Promise<boolean>
  notify(options: NotifyOptions): Promise<boolean>
  flashWindow(): Promise<void>
  setBadge(count: number): Promise<void>
  focusWindow(): Promise<void>
  protectWindow(on: boolean): Promise<void>
  setSharing(on: boolean): Promise<void>
  setInCall(on: boolean): Promise<void>
  nativeStream: {
    start(options: NativeStreamOptions): Promise<void>
    stop(): Promise<void>
    keyframe(): Promise<void>
    onEvent: On<[event: NativeStreamEvent]>
  }
  streamReact: {
    show(value: string, name: string, text?: boolean): Promise<void>
    close(): Promise<void>
    layout(layout: ReactionLayout): Promise<void>
  }
  overlay: {
    displays(): Promise<OverlayDisplay[]>
    place(name: string, rect: Rect | null): Promise<void>
    state(): Promise<OverlayWindow[]>
    onDisplays: On<[displays: OverlayDisplay[]]>
  }
  diag: {
    log(record: Record<string, unknown>): Promise<void>
    chunk(cursor?: DiagCursor): Promise<DiagChunk | null>
    ack(key: string, end: number): Promise<void>
  }
  onBackground: On<[hidden: boolean]>
  music: {
    open(): Promise<boolean>
    close(): Promise<void>
    sync(desired: MusicSync): Promise<void>
    onEvent: On<[event: MusicEvent]>
  }
  activity: { onNavigate: On<[url: string]> }
  info(): Promise<AppInfo>
  takeDeepLink(): Promise<string | null>
  relaunch(): Promise<void>
  clips: { sourceId(): Promise<string | null> }
  ptt: {
    setActive(active: boolean): Promise<void>
    onChange: On<[held: boolean]>
  }
  updates: {
    status(): Promise<UpdateStatus>
    check(): Promise<UpdateStatus>
    install(): Promise<boolean>
    onStatus: On<[status: UpdateStatus]>
  }
  onShortcut: On<[action: ShortcutAction]>
  shortcuts: { setPaused(paused: boolean): Promise<void> }
  /** A file that the page had the user save was written, or not; named by its address. */
  onDownload: On<[url: string, outcome: 'completed' | 'cancelled' | 'interrupted']>
  onIdle: On<[idle: boolean]>
  onResume: On<[]>
  onDeepLink: On<[link: string]>
  onNotificationClick: On<[tag: string | null]>
}
