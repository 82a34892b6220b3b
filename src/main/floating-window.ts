import { BrowserWindow, type BrowserWindowConstructorOptions } from 'electron'

/** What the small windows without a frame have in common. */
export const FLOATING: BrowserWindowConstructorOptions = {
  show: false,
  frame: false,
  resizable: false,
  minimizable: false,
  maximizable: false,
  fullscreenable: false,
}

export function floatingWindow(options: BrowserWindowConstructorOptions): BrowserWindow {
  const win = new BrowserWindow({ ...FLOATING, ...options })
  win.setMenu(null)
  return win
}

/** Calls a function of a window's own page; a window that is gone, or not ready, hears nothing. */
export async function callPage(win: BrowserWindow | null, name: string, ...args: unknown[]): Promise<void> {
  if (!win || win.isDestroyed()) return
  const values = args.map((value) => JSON.stringify(value)).join()
  await win.webContents.executeJavaScript(`${name}(${values})`).catch(() => {})
}

export const pageAddress = (html: string) => `data:text/html;charset=utf-8,${encodeURIComponent(html)}`
