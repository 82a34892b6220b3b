/** Reactions to the user's own share, which float up over the display that is shared. */
import type { ReactionLayout } from '#shared/host/bridge.ts'
import type { BrowserWindow, Rectangle } from 'electron'
import { callPage, floatingWindow, pageAddress } from './floating-window.ts'
import { targetDisplay } from './screen-share.ts'
import { STREAM_OVERLAY_HTML } from './stream-overlay-html.ts'

const W = 260
const H = 300
const MARGIN = 12
const LIFE_MS = 3200
const TEXT_LIFE_MS = 4800

let layout: ReactionLayout = { ax: 1, ay: 1, size: 1 }
let overlay: { win: BrowserWindow; ready: Promise<void> } | null = null
/** When the last reaction on screen ends. */
let hideAt = 0
let hiding: NodeJS.Timeout | undefined

export function reactionBounds(display: Rectangle, { ax, ay, size }: ReactionLayout): Rectangle {
  const width = Math.round(W * size)
  const height = Math.round(H * size)
  const free = (space: number, used: number) => Math.max(0, space - 2 * MARGIN - used)
  return {
    x: Math.round(display.x + MARGIN + ax * free(display.width, width)),
    y: Math.round(display.y + MARGIN + ay * free(display.height, height)),
    width,
    height,
  }
}

function open(): NonNullable<typeof overlay> {
  const win = floatingWindow({
    width: W,
    height: H,
    title: 'Reações',
    transparent: true,
    backgroundColor: '#00000000',
    movable: false,
    focusable: false,
    skipTaskbar: true,
    hasShadow: false,
    alwaysOnTop: true,
    type: 'toolbar',
    webPreferences: { sandbox: true, contextIsolation: true, backgroundThrottling: false, devTools: false },
  })
  win.setIgnoreMouseEvents(true)
  win.setAlwaysOnTop(true, 'screen-saver')
  win.setContentProtection(true) // the viewers have seen the reaction already
  win.on('closed', () => {
    if (overlay?.win === win) overlay = null
  })
  const ready = win
    .loadURL(pageAddress(STREAM_OVERLAY_HTML))
    .then(() => win.webContents.setZoomFactor(layout.size))
    .catch(() => {})
  return { win, ready }
}

async function placeWindow(win: BrowserWindow): Promise<void> {
  const { bounds } = await targetDisplay()
  if (!win.isDestroyed()) win.setBounds(reactionBounds(bounds, layout))
}

export async function showStreamReact(value: string, name: string, isText: boolean): Promise<void> {
  overlay ??= open()
  const { win, ready } = overlay
  await ready
  if (win.isDestroyed()) return
  if (!win.isVisible()) {
    await placeWindow(win)
    if (win.isDestroyed()) return
    win.showInactive()
    win.setAlwaysOnTop(true, 'screen-saver')
  }
  void callPage(win, '__r', value, name, isText)
  hideAt = Math.max(hideAt, Date.now() + (isText ? TEXT_LIFE_MS : LIFE_MS) + 300)
  clearTimeout(hiding)
  hiding = setTimeout(() => {
    if (!win.isDestroyed()) win.hide()
  }, hideAt - Date.now())
  hiding.unref()
}

export function setStreamReactLayout(next: ReactionLayout): void {
  layout = next
  if (!overlay || overlay.win.isDestroyed()) return
  overlay.win.webContents.setZoomFactor(next.size)
  if (overlay.win.isVisible()) void placeWindow(overlay.win)
}

export function closeStreamOverlay(): void {
  clearTimeout(hiding)
  overlay?.win.destroy()
  overlay = null
}
