import type { TalvioBridge } from '#shared/host/bridge.ts'
import { contextBridge, ipcRenderer } from 'electron'

/** A method that calls one channel. The page sees the host's own words, without Electron's around them. */
const invoke =
  (channel: string) =>
  (...args: unknown[]) =>
    ipcRenderer.invoke(channel, ...args).catch((error: unknown) => {
      const text = error instanceof Error ? error.message : String(error)
      throw new Error(text.replace(/^Error invoking remote method '[^']*': (?:\w*Error: )?/, ''))
    })

const on = (channel: string) => (callback: (...values: any[]) => void) => {
  const listener = (_event: unknown, ...values: unknown[]) => callback(...values)
  ipcRenderer.on(channel, listener)
  return () => void ipcRenderer.removeListener(channel, listener)
}

const react = invoke('streamReact:show')

/** What floats over other programs. */
const floating: Pick<TalvioBridge, 'streamReact' | 'overlay'> = {
  streamReact: {
    show: (value, name, text) => react(value, name, text === true),
    close: invoke('streamReact:close'),
    layout: invoke('streamReact:layout'),
  },
  overlay: {
    displays: invoke('overlay:displays'),
    place: invoke('overlay:place'),
    state: invoke('overlay:state'),
    onDisplays: on('overlay:displays'),
  },
}
// On Linux Electron's windows take the clicks meant for what is below them, and on Wayland they can't be placed.
const canFloat = process.platform !== 'linux' || !process.versions.electron

const talvio: Omit<TalvioBridge, keyof typeof floating> = {
  config: {
    get: invoke('config:get'),
    set: invoke('config:set'),
    refreshMedia: invoke('config:refreshMedia'),
  },
  auth: { getToken: invoke('auth:getToken'), setToken: invoke('auth:setToken') },
  screen: {
    getSources: invoke('screen:getSources'),
    select: invoke('screen:select'),
    thumbnail: invoke('screen:thumbnail'),
  },
  openExternal: invoke('shell:openExternal'),
  notify: invoke('notify'),
  flashWindow: invoke('window:flash'),
  setBadge: invoke('window:badge'),
  focusWindow: invoke('window:focus'),
  protectWindow: invoke('window:protect'),
  setSharing: invoke('perf:sharing'),
  setInCall: invoke('perf:call'),
  nativeStream: {
    start: invoke('stream:start'),
    stop: invoke('stream:stop'),
    keyframe: invoke('stream:keyframe'),
    onEvent: on('stream:event'),
  },
  diag: { log: invoke('diag:log'), chunk: invoke('diag:chunk'), ack: invoke('diag:ack') },
  onBackground: on('window:background'),
  music: {
    open: invoke('music:open'),
    close: invoke('music:close'),
    sync: invoke('music:sync'),
    onEvent: on('music:event'),
  },
  activity: { onNavigate: on('activity:navigate') },
  info: invoke('app:info'),
  takeDeepLink: invoke('app:takeDeepLink'),
  relaunch: invoke('app:relaunch'),
  clips: { sourceId: invoke('clips:sourceId') },
  ptt: { setActive: invoke('ptt:setActive'), onChange: on('ptt') },
  updates: {
    status: invoke('update:status'),
    check: invoke('update:check'),
    install: invoke('update:install'),
    onStatus: on('update:status'),
  },
  onShortcut: on('shortcut'),
  shortcuts: { setPaused: invoke('shortcuts:setPaused') },
  onDownload: on('download:done'),
  onIdle: on('system:idle'),
  onResume: on('system:resume'),
  onDeepLink: on('deep-link'),
  onNotificationClick: on('notification:click'),
}
contextBridge.exposeInMainWorld('talvio', { ...talvio, ...(canFloat && floating) })
