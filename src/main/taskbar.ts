import { clamp } from '#shared/numbers.ts'
import { app, nativeImage, type BrowserWindow } from 'electron'
import { spawn } from 'node:child_process'
import { existsSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { desktop } from './win32.ts'

const onWindows = process.platform === 'win32'

/** 32 × 32 pixels (blue, green, red, alpha) with a red dot at the bottom right, its edge smoothed. */
export function redDot(): Buffer {
  const size = 32
  const pixels = Buffer.alloc(size * size * 4)
  for (let y = 0; y < size; y++)
    for (let x = 0; x < size; x++) {
      const distance = Math.hypot(x + 0.5 - 23, y + 0.5 - 23)
      const cover = clamp(7 - distance + 0.5, 0, 1)
      pixels.set(
        [69, 66, 237, 255].map((colour) => Math.round(colour * cover)),
        (y * size + x) * 4,
      )
    }
  return pixels
}

let shown = 0
export function setTaskbarBadge(win: BrowserWindow | null, count: number): void {
  if (!onWindows || !win || win.isDestroyed() || count === shown) return
  shown = count
  drawBadge(win, count)
}

/** A window that comes back from the tray gets a new button, without the old one's dot. */
export function keepTaskbarBadge(win: BrowserWindow, system = desktop()): void {
  if (system) win.hookWindowMessage(system.message('TaskbarButtonCreated'), () => drawBadge(win, shown))
}

function drawBadge(win: BrowserWindow, count: number): void {
  if (!count) return win.setOverlayIcon(null, '')
  const dot = nativeImage.createFromBitmap(redDot(), { width: 32, height: 32, scaleFactor: 2 })
  const words = count === 1 ? 'notificação não vista' : 'notificações não vistas'
  win.setOverlayIcon(dot, `${count} ${words}`)
}

/** Without these details Windows looks the icon up by the program's id, and sometimes finds a blank page. */
export function setTaskbarIdentity(win: BrowserWindow, appId: string, iconPath: string): void {
  if (!onWindows) return
  const program = `"${process.execPath}"`
  try {
    win.setOverlayIcon(null, '')
    win.setAppDetails({
      appId,
      appIconPath: app.isPackaged ? process.execPath : iconPath,
      appIconIndex: 0,
      relaunchCommand: app.isPackaged ? program : `${program} "${app.getAppPath()}"`,
      relaunchDisplayName: 'Bramblo',
    })
  } catch (error) {
    console.warn('Identidade na barra de tarefas:', error)
  }
}

/** After an update the pinned icon may be a blank page until the system draws its icons anew. */
export function refreshIconCacheOnce(): void {
  if (!onWindows || !app.isPackaged) return
  const mark = join(app.getPath('userData'), `icon-cache-${app.getVersion()}`)
  const program = join(process.env.SystemRoot ?? 'C:\\Windows', 'System32', 'ie4uinit.exe')
  if (existsSync(mark)) return
  writeFileSync(mark, new Date().toISOString())
  if (!existsSync(program)) return
  const refresh = spawn(program, ['-show'], { detached: true, stdio: 'ignore', windowsHide: true })
  refresh.on('error', () => {})
  refresh.unref()
}
