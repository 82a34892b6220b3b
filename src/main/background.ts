import { screen, type BrowserWindow, type Rectangle } from 'electron'
import { logLine } from './diag-logs.ts'
import { desktop, handleOf, type Desktop } from './win32.ts'

const SYSTEM_WINDOWS = new Set(['Progman', 'WorkerW', 'Shell_TrayWnd'])

const covers = (over: Rectangle, under: Rectangle) =>
  over.x <= under.x &&
  over.y <= under.y &&
  over.x + over.width >= under.x + under.width &&
  over.y + over.height >= under.y + under.height

/** Whether another program, such as a full-screen game, fills the display that the window is on. */
export function coveredByFullscreen(win: BrowserWindow, system: Desktop | null = desktop()): boolean {
  try {
    const front = system?.foreground()
    if (!system || !front || front === handleOf(win.getNativeWindowHandle())) return false
    if (SYSTEM_WINDOWS.has(system.className(front)) || system.isMaximized(front)) return false
    const over = system.rectangle(front)
    const { bounds } = screen.getDisplayMatching(win.getBounds())
    return !!over && covers(over, screen.dipToScreenRect(null, bounds))
  } catch {
    return false
  }
}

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
