import { MASCOT_SVG } from '#shared/art/mascot.ts'
import type { BrowserWindow } from 'electron'
import { callPage, floatingWindow, pageAddress } from './floating-window.ts'
import { splashHtml } from './splash-html.ts'

export type SplashState = 'check' | 'download' | 'install' | 'open'

let splash: BrowserWindow | null = null
let since = 0

export function showSplash(icon: string): void {
  const win = floatingWindow({
    width: 340,
    height: 400,
    center: true,
    title: 'Bramblo',
    backgroundColor: '#14161c',
    icon,
    webPreferences: { sandbox: true, contextIsolation: true, devTools: false },
  })
  splash = win
  // The computer's clock may be set back by hours just after its start.
  since = performance.now()
  win.once('ready-to-show', () => {
    if (process.env.TALVIO_E2E_INACTIVE === '1') win.showInactive()
    else win.show()
  })
  win.on('closed', () => {
    if (splash === win) splash = null
  })
  win.loadURL(pageAddress(splashHtml(MASCOT_SVG))).catch(() => {}) // closed before it was loaded
}

export const setSplash = (state: SplashState, percent: number | null = null, version = '') =>
  void callPage(splash, '__set', state, percent, version)

/** So that the splash doesn't merely flicker when there is nothing to do. */
export async function holdSplash(minMs: number): Promise<void> {
  const left = since + minMs - performance.now()
  if (splash && left > 0) await new Promise((ok) => setTimeout(ok, left))
}

export function closeSplash(): void {
  splash?.destroy()
  splash = null
}
