import { screen, type BrowserWindow, type Rectangle } from 'electron'
import { logLine } from './diag-logs.ts'
import { desktop, handleOf, type Desktop } from './win32.ts'

const SYSTEM_WINDOWS = new Set(['Progman', 'WorkerW', 'Shell_TrayWnd'])

/** Rounding makes 2561 of a display's 2560 pixels at 150 %: up to one logical pixel is too much. */
const ROUNDED = 5

const covers = (over: Rectangle, under: Rectangle) =>
  over.x <= under.x + ROUNDED &&
  over.y <= under.y + ROUNDED &&
  over.x + over.width >= under.x + under.width - ROUNDED &&
  over.y + over.height >= under.y + under.height - ROUNDED

const pixelsOf = ({ bounds }: { bounds: Rectangle }) => screen.dipToScreenRect(null, bounds)

/** Whether another program's window is in front and, not merely maximised, covers one of these places. */
function covered(win: BrowserWindow, system: Desktop | null, places: () => (Rectangle | null)[]): boolean {
  try {
    const front = system?.foreground()
    if (!system || !front || front === handleOf(win.getNativeWindowHandle())) return false
    if (SYSTEM_WINDOWS.has(system.className(front)) || system.isMaximized(front)) return false
    const over = system.rectangle(front)
    return !!over && places().some((place) => place && covers(over, place))
  } catch {
    return false
  }
}

/** Whether another program, such as a full-screen game, fills the display that the window is on. */
export const coveredByFullscreen = (win: BrowserWindow, system = desktop()) =>
  covered(win, system, () => [pixelsOf(screen.getDisplayMatching(win.getBounds()))])

/** A game fills any display, or keeps the mouse in its window. What people write in does neither. */
export const gameInFront = (win: BrowserWindow, system = desktop()) =>
  covered(win, system, () => [system!.mouseRoom(), ...screen.getAllDisplays().map(pixelsOf)])

/** Tells whether the window can be seen at all. Returns the function that stops telling. */
export function watchBackground(win: BrowserWindow, send: (hidden: boolean) => void): () => void {
  let last: boolean | undefined
  const test = () => {
    if (win.isDestroyed()) return
    const reason = win.isMinimized()
      ? 'minimizado'
      : !win.isVisible()
        ? 'invisivel'
        : coveredByFullscreen(win)
          ? 'coberto'
          : 'visivel'
    const hidden = reason !== 'visivel'
    if (hidden === last) return
    last = hidden
    send(hidden)
    const system = reason === 'coberto' && desktop()
    logLine({
      src: 'app',
      t: 'background',
      hidden,
      motivo: reason,
      ...(system && { frente: system.className(system.foreground()).slice(0, 60) }),
      telas: screen.getAllDisplays().length,
    })
  }
  const timer = setInterval(test, 2000)
  timer.unref()
  win.on('minimize', test)
  win.on('restore', test)
  win.on('hide', test)
  win.on('show', test)
  win.on('focus', test)
  // What comes to the front has its place only a moment later.
  win.on('blur', () => setTimeout(test, 400).unref())
  win.webContents.on('did-finish-load', () => {
    last = undefined
    test()
  })
  return () => clearInterval(timer)
}
