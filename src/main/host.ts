/** What the whole host shares: its window and tray, and the ways to reach them. Imports no other file of the host. */
import { app, type BrowserWindow, type Tray } from 'electron'
import { resolve } from 'node:path'

// Folders of the built host, which lies in dist/main.
const built = (path: string) => resolve(import.meta.dirname, path)

export const APP_ORIGIN = 'app://talvio'
/** A development server for the pages, in place of the built ones. */
export const DEV_URL = app.isPackaged ? null : process.env.TALVIO_DEV_URL || null
export const RENDERER_DIR = built('../renderer')
export const PRELOAD = built('../preload/index.cjs')
export const PLAYER_PRELOAD = built('../preload/music-player.cjs')
export const ICON = built('../../resources/icon.png')
export const WINDOW_ICON = process.platform === 'win32' ? built('../../resources/icon.ico') : ICON
export const APP_USER_MODEL_ID = `com.bramblo.app${
  app.isPackaged ? '' : process.env.TALVIO_USER_DATA ? '.teste' : '.local'
}`

export const host = {
  win: null as BrowserWindow | null,
  tray: null as Tray | null,
  /** From here on closing the window doesn't hide it. */
  quitting: false,
  /** The window was maximised when it was last seen; showing it is also what maximises it. */
  openMaximized: false,
}

/** Events for a page that doesn't exist are dropped; the page asks for what it missed. */
export function sendToRenderer(channel: string, ...values: unknown[]): void {
  if (host.win && !host.win.isDestroyed()) host.win.webContents.send(channel, ...values)
}

export function showWindow(): void {
  const { win } = host
  if (!win || win.isDestroyed()) return
  if (win.isMinimized()) win.restore()
  if (host.openMaximized) {
    host.openMaximized = false
    win.maximize()
  }
  win.show()
  win.focus()
}

export function quit(): void {
  host.quitting = true
  app.quit()
}
