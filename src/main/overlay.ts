/** The windows that the page opens over a game. They share the page's process; the host gives them form and place. */
import type { OverlayDisplay, OverlayWindow, Rect } from '#shared/host/bridge.ts'
import { app, screen, type BrowserWindow, type BrowserWindowConstructorOptions } from 'electron'
import { FLOATING } from './floating-window.ts'
import { isTrustedUrl, openExternalSafe } from './security.ts'
import { desktop, handleOf, type Handle } from './win32.ts'

const PREFIX = 'kiv-ovl-'
const EDITOR = `${PREFIX}edit`
const RAISE_MS = 2000

const overlays = new Map<string, BrowserWindow>()
/** The game that had the focus before the editor took it. */
let before: Handle = 0n
let raising: NodeJS.Timeout | undefined

const live = () => [...overlays].filter(([, win]) => !win.isDestroyed())

export const overlayDisplays = (): OverlayDisplay[] =>
  screen.getAllDisplays().map(({ id, label, bounds }, at) => ({
    id: String(id),
    label: label || `Monitor ${at + 1}`,
    primary: id === screen.getPrimaryDisplay().id,
    bounds,
  }))

export const overlayState = (): OverlayWindow[] =>
  live().map(([name, win]) => ({
    name,
    visible: win.isVisible(),
    bounds: win.getBounds(),
    focused: win.isFocused(),
  }))

function options(name: string): BrowserWindowConstructorOptions {
  const editor = name === EDITOR
  return {
    ...FLOATING,
    title: editor ? 'Editar sobreposição' : 'Sobreposição',
    width: 10,
    height: 10,
    transparent: true,
    backgroundColor: '#00000000',
    movable: false,
    skipTaskbar: true,
    hasShadow: false,
    focusable: editor,
    alwaysOnTop: true,
    ...(!editor && { type: 'toolbar' }),
    webPreferences: { backgroundThrottling: false, spellcheck: false, devTools: !app.isPackaged },
  }
}

export function installOverlay(main: BrowserWindow, send: (displays: OverlayDisplay[]) => void): void {
  const { webContents } = main
  webContents.setWindowOpenHandler(({ url, frameName }) => {
    if (frameName.startsWith(PREFIX) && (url === 'about:blank' || url === ''))
      return { action: 'allow', overrideBrowserWindowOptions: options(frameName) }
    openExternalSafe(url)
    return { action: 'deny' }
  })
  webContents.on('did-create-window', (win, { frameName }) => {
    // An embedded page could take the place of a real piece.
    if (isTrustedUrl(win.webContents.opener?.url)) adopt(frameName, win)
    else win.destroy()
  })
  // The editor of a page that hangs would hold mouse and keyboard over everything.
  main.on('unresponsive', closeAllOverlays)

  const changed = () => send(overlayDisplays())
  screen.on('display-added', changed)
  screen.on('display-removed', changed)
  screen.on('display-metrics-changed', changed)
}

function adopt(name: string, win: BrowserWindow): void {
  overlays.get(name)?.destroy()
  overlays.set(name, win)
  win.setMenu(null)
  win.setIgnoreMouseEvents(name !== EDITOR)
  win.setAlwaysOnTop(true, 'screen-saver')
  win.setContentProtection(true) // neither in the user's share nor in clips
  win.on('closed', () => {
    if (overlays.get(name) !== win) return
    overlays.delete(name)
    if (name === EDITOR) restoreForeground()
  })
}

function restoreForeground(): void {
  const window = before
  before = 0n
  if (window) desktop()?.bringToFront(window)
}

export function placeOverlay(name: string, rect: Rect | null): void {
  const win = overlays.get(name)
  if (!win || win.isDestroyed()) return
  if (!rect) {
    if (win.isVisible()) win.hide()
    return
  }
  const bounds = {
    x: Math.round(rect.x),
    y: Math.round(rect.y),
    width: Math.max(1, Math.round(rect.width)),
    height: Math.max(1, Math.round(rect.height)),
  }
  const now = win.getBounds()
  if ((['x', 'y', 'width', 'height'] as const).some((side) => now[side] !== bounds[side]))
    win.setBounds(bounds)
  if (!win.isVisible()) show(name, win)
  keepOnTop()
}

function show(name: string, win: BrowserWindow): void {
  if (name === EDITOR) {
    before = desktop()?.foreground() ?? 0n
    win.show()
  } else win.showInactive()
  win.setAlwaysOnTop(true, 'screen-saver')
  if (name !== EDITOR) return
  win.focus()
  desktop()?.bringToFront(handleOf(win.getNativeWindowHandle()))
}

/** Some games put themselves above everything again whenever they get the focus. */
function keepOnTop(): void {
  raising ??= setInterval(() => {
    const visible = live().filter(([, win]) => win.isVisible())
    for (const [name, win] of visible) if (name !== EDITOR) win.moveTop()
    if (!visible.length) stopRaising()
  }, RAISE_MS).unref()
}
function stopRaising(): void {
  clearInterval(raising)
  raising = undefined
}

export function closeAllOverlays(): void {
  for (const [, win] of live()) win.destroy()
  overlays.clear()
  stopRaising()
}
