import { gamesOrigin } from '#shared/host/addresses.ts'
import { app, BrowserWindow, Menu, screen, type Rectangle } from 'electron'
import { watchBackground } from './background.ts'
import { loadConfig, saveConfig } from './config.ts'
import {
  APP_ORIGIN,
  APP_USER_MODEL_ID,
  DEV_URL,
  host,
  PRELOAD,
  sendToRenderer,
  showWindow,
  WINDOW_ICON,
} from './host.ts'
import { installOverlay } from './overlay.ts'
import { endPageWork } from './page-work.ts'
import { keepTaskbarBadge, setTaskbarIdentity } from './taskbar.ts'
import { addTextMenu } from './text-menu.ts'
import { checkOnFocus } from './updater.ts'

const MIN_WIDTH = 940
const MIN_HEIGHT = 560

/** The place of a window that can be grabbed by its upper edge; elsewhere it opens centred. */
export function reachable(window: Partial<Rectangle> & { width: number }, displays: Rectangle[]) {
  const { x, y, width } = window
  if (x === undefined || y === undefined) return {}
  const seen = displays.some((display) => {
    const across = Math.min(x + width, display.x + display.width) - Math.max(x, display.x)
    const down = Math.min(y + 40, display.y + display.height) - Math.max(y, display.y)
    return across >= 100 && down >= 40
  })
  return seen ? { x, y } : {}
}

export function createWindow(onShown: () => void): BrowserWindow {
  const { window: place, startMinimized } = loadConfig()
  const displays = screen.getAllDisplays().map(({ bounds }) => bounds)
  const win = new BrowserWindow({
    width: place.width,
    height: place.height,
    ...reachable(place, displays),
    minWidth: MIN_WIDTH,
    minHeight: MIN_HEIGHT,
    show: false,
    title: 'Bramblo',
    backgroundColor: '#14161c',
    autoHideMenuBar: true,
    icon: WINDOW_ICON,
    webPreferences: {
      preload: PRELOAD,
      contextIsolation: true,
      nodeIntegration: false,
      sandbox: true,
      webSecurity: true,
      allowRunningInsecureContent: false,
      spellcheck: true,
      backgroundThrottling: false,
    },
  })
  host.win = win
  host.openMaximized = place.maximized
  Menu.setApplicationMenu(null)
  setTaskbarIdentity(win, APP_USER_MODEL_ID, WINDOW_ICON)
  keepTaskbarBadge(win)
  installOverlay(win, (list) => sendToRenderer('overlay:displays', list))
  reportActivity(win)
  addTextMenu(win.webContents)
  persistBounds(win)
  reloadAfterCrash(win)
  const stopWatching = watchBackground(win, (hidden) => sendToRenderer('window:background', hidden))
  win.on('focus', checkOnFocus)
  // A new document, that is; the page also "loads" whenever an embedded game does.
  win.webContents.on('did-navigate', endPageWork)

  // A hidden page that reloads is ready again, and would jump out of the tray.
  win.once('ready-to-show', () => {
    if (process.env.TALVIO_E2E_INACTIVE === '1') {
      win.webContents.setBackgroundThrottling(false)
      win.showInactive()
    } else if (!(startMinimized && process.argv.includes('--hidden'))) showWindow()
    onShown()
  })
  win.on('close', (event) => {
    if (host.quitting || !host.tray || !loadConfig().minimizeToTray) return
    event.preventDefault()
    win.hide()
  })
  // Other windows of the program, hidden ones too, would keep it alive without any way to reach it.
  win.on('closed', () => {
    stopWatching()
    endPageWork()
    host.win = null
    if (process.platform !== 'darwin') app.quit()
  })
  win.loadURL(DEV_URL ?? `${APP_ORIGIN}/index.html`).catch((error) => {
    console.error('A página não abriu:', error)
  })
  return win
}

/** Tells the page where its embedded game is. */
function reportActivity(win: BrowserWindow): void {
  const report = (url: string, isMainFrame: boolean) => {
    if (!isMainFrame && url.startsWith(`${gamesOrigin(loadConfig().apiUrl)}/`))
      sendToRenderer('activity:navigate', url)
  }
  win.webContents.on('did-frame-navigate', (_event, url, _code, _text, isMainFrame) =>
    report(url, isMainFrame),
  )
  win.webContents.on('did-navigate-in-page', (_event, url, isMainFrame) => report(url, isMainFrame))
}

/** Remembers the window's place, once it rests. */
function persistBounds(win: BrowserWindow): void {
  let timer: NodeJS.Timeout | undefined
  const save = () => {
    if (!timer || win.isDestroyed()) return
    clearTimeout(timer)
    timer = undefined
    const { x, y, width, height } = win.getNormalBounds()
    try {
      saveConfig({
        window: {
          x,
          y,
          width: Math.max(width, MIN_WIDTH),
          height: Math.max(height, MIN_HEIGHT),
          maximized: win.isMaximized() || host.openMaximized,
        },
      })
    } catch (error) {
      console.warn('Não foi possível guardar o lugar da janela:', error)
    }
  }
  const later = () => {
    clearTimeout(timer)
    timer = setTimeout(save, 500)
    timer.unref()
  }
  win.on('resize', later)
  win.on('move', later)
  win.on('maximize', later)
  win.on('unmaximize', later)
  win.on('close', save)
  app.on('before-quit', save)
}

/** Loads a page again whose process ended, but not without end. */
function reloadAfterCrash(win: BrowserWindow): void {
  let crashes: number[] = []
  win.webContents.on('render-process-gone', (_event, { reason }) => {
    console.error('Renderer encerrado:', reason)
    endPageWork()
    if (reason === 'clean-exit') return
    const now = Date.now()
    crashes = [...crashes.filter((at) => now - at < 60_000), now]
    const reload = () => {
      if (!win.isDestroyed()) win.webContents.reload()
    }
    setTimeout(reload, crashes.length >= 3 ? 30_000 : 0).unref()
  })
}
