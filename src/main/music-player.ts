/** The server's page that plays the call's music, out of sight. The video site refuses the program's own origin. */
import type { MusicSync } from '#shared/host/bridge.ts'
import { clamp } from '#shared/numbers.ts'
import { ipcMain, WebContentsView, type BrowserWindow, type IpcMainEvent } from 'electron'
import { secureApiUrl } from './config.ts'
import { host, PLAYER_PRELOAD, sendToRenderer } from './host.ts'
import { allowRedirects } from './security.ts'

const RETRY_MS = 5000

let view: WebContentsView | null = null
let holder: BrowserWindow | null = null

function playerUrl(): URL | null {
  const url = secureApiUrl('/music/player')
  if (url?.hostname === '127.0.0.1') url.hostname = 'localhost' // the video site accepts names only
  return url
}

export function openMusicPlayer(): boolean {
  const { win } = host
  const url = playerUrl()
  if (!win || !url) return false
  if (view && holder === win) return true
  closeMusicPlayer()
  const player = new WebContentsView({
    webPreferences: {
      preload: PLAYER_PRELOAD,
      sandbox: true,
      contextIsolation: true,
      backgroundThrottling: false,
      autoplayPolicy: 'no-user-gesture-required',
      devTools: false,
    },
  })
  view = player
  holder = win
  player.setBackgroundColor('#000000')
  win.contentView.addChildView(player)
  // Outside the visible area, but with a size: the video site's player fails when it has none.
  player.setBounds({ x: -4000, y: 0, width: 356, height: 200 })

  const { webContents } = player
  webContents.setWindowOpenHandler(() => ({ action: 'deny' }))
  allowRedirects(webContents, url.origin)
  const relay = (event: IpcMainEvent, data: unknown) => {
    if (event.sender.id === webContents.id) sendToRenderer('music:event', data)
  }
  ipcMain.on('music:event', relay)
  webContents.once('destroyed', () => ipcMain.removeListener('music:event', relay))
  webContents.on('did-finish-load', () =>
    sendToRenderer('music:event', { source: 'kivcall-music', type: 'loaded' }),
  )
  const load = () => {
    if (view === player) webContents.loadURL(url.href).catch(loadLater)
  }
  const loadLater = () => void setTimeout(load, RETRY_MS).unref()
  webContents.on('render-process-gone', loadLater)
  // A server that restarts answers with an error page, which counts as loaded.
  webContents.on('did-navigate', (_event, _url, status) => {
    if (status >= 400) loadLater()
  })
  load()
  return true
}

export function closeMusicPlayer(): void {
  const player = view
  view = null
  if (!player) return
  if (holder && !holder.isDestroyed()) holder.contentView.removeChildView(player)
  player.webContents.close()
}

export function syncMusic(desired: unknown): void {
  if (view && typeof desired === 'object' && desired) view.webContents.send('music:cmd', playable(desired))
}

/** Whatever can't be played stands still and silent. */
export function playable({ id, at, play, volume }: { [K in keyof MusicSync]?: unknown }): MusicSync {
  const number = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : 0)
  return {
    id: typeof id === 'string' && /^[\w-]{11}$/.test(id) ? id : null,
    at: number(at),
    play: play === true,
    volume: clamp(number(volume), 0, 1),
  }
}
