/** The order in which the host starts and ends. */
import { app, powerMonitor, protocol, session } from 'electron'
import { resolve } from 'node:path'
import { registerAppProtocol } from './app-protocol.ts'
import { registerIpc } from './bridge.ts'
import { reportDownloads } from './downloads.ts'
import { loadConfig, writeSeededConfig } from './config.ts'
import { extractDeepLink, receiveDeepLink, registerDeepLinks } from './deep-links.ts'
import { refreshShortcuts, stopGlobalShortcuts } from './global-shortcuts.ts'
import { APP_USER_MODEL_ID, host, sendToRenderer, showWindow, WINDOW_ICON } from './host.ts'
import { refreshMediaOrigin } from './meta.ts'
import { killNativeStream } from './native-stream.ts'
import { closeAllOverlays } from './overlay.ts'
import { followNotifications } from './notify.ts'
import { installDisplayMediaHandler } from './screen-share.ts'
import { applySessionSecurity, hardenWebContents } from './security.ts'
import { closeSplash, holdSplash, setSplash, showSplash } from './splash.ts'
import { closeStreamOverlay } from './stream-overlay.ts'
import { refreshIconCacheOnce, setTaskbarBadge } from './taskbar.ts'
import { dropStrayToken } from './token-store.ts'
import { createTray } from './tray.ts'
import { cleanUpdaterCache, initUpdater, startupUpdate } from './updater.ts'
import { createWindow } from './window.ts'

const TOAST_ACTIVATOR = '{8223548A-5510-462C-892B-45A81855E617}'
const { TALVIO_USER_DATA, TALVIO_ALLOW_MULTI, TALVIO_FAKE_MEDIA, TALVIO_FAKE_AUDIO_FILE } = process.env

if (TALVIO_USER_DATA) {
  app.setPath('userData', resolve(TALVIO_USER_DATA))
  // Windows makes an entry of the Start menu by this name, in place of the installed program's.
  if (!app.isPackaged) app.setName('Bramblo local')
}
if (!loadConfig().hardwareAcceleration) app.disableHardwareAcceleration()

// A call goes on at full speed while its window is minimised, in the tray or behind a game.
app.commandLine.appendSwitch('disable-renderer-backgrounding')
app.commandLine.appendSwitch('disable-backgrounding-occluded-windows')
// The page has no address in any network, so Chromium would cut it off from a server on this computer.
app.commandLine.appendSwitch('disable-features', 'UseEcoQoSForBackgroundProcess,LocalNetworkAccessChecks')
// The worlds are 3-D without a graphics card, too. Their code is the program's own.
app.commandLine.appendSwitch('enable-unsafe-swiftshader')
if (TALVIO_FAKE_MEDIA === '1') {
  app.commandLine.appendSwitch('use-fake-device-for-media-stream')
  app.commandLine.appendSwitch('use-fake-ui-for-media-stream')
  if (TALVIO_FAKE_AUDIO_FILE)
    app.commandLine.appendSwitch('use-file-for-fake-audio-capture', TALVIO_FAKE_AUDIO_FILE)
}
protocol.registerSchemesAsPrivileged([
  {
    scheme: 'app',
    privileges: {
      standard: true,
      secure: true,
      supportFetchAPI: true,
      corsEnabled: true,
      stream: true,
      codeCache: true,
    },
  },
])

if (TALVIO_ALLOW_MULTI === '1' || app.requestSingleInstanceLock()) begin()
else app.quit()

function begin(): void {
  // First: once the file is written anew, nothing tells that the address was lost.
  void attempt(dropStrayToken)
  writeSeededConfig()
  receiveDeepLink(extractDeepLink(process.argv))
  app.on('second-instance', (_event, commandLine) => {
    showWindow()
    receiveDeepLink(extractDeepLink(commandLine))
  })
  if (!TALVIO_USER_DATA) registerDeepLinks()
  app.setAppUserModelId(APP_USER_MODEL_ID)
  // By it Windows starts the program for a click on an old notification; Electron's own is another one at each start.
  if (process.platform === 'win32' && app.isPackaged) app.setToastActivatorCLSID(TOAST_ACTIVATOR)
  app.on('web-contents-created', (_event, contents) => hardenWebContents(contents))
  app.on('before-quit', () => {
    host.quitting = true
    setTaskbarBadge(host.win, 0)
  })
  app.on('will-quit', () => {
    stopGlobalShortcuts()
    killNativeStream()
    closeStreamOverlay()
    closeAllOverlays()
  })
  app.on('window-all-closed', () => {
    if (process.platform !== 'darwin') app.quit()
  })
  void app.whenReady().then(start)
}

/** A step that fails is reported, and the window comes all the same. */
async function attempt(step: () => unknown): Promise<void> {
  try {
    await step()
  } catch (error) {
    console.error(error)
  }
}

const reportUpdate = (status: unknown) => sendToRenderer('update:status', status)

async function start(): Promise<void> {
  const hidden = process.argv.includes('--hidden') && loadConfig().startMinimized
  const splash = process.env.TALVIO_SPLASH === '1' || (app.isPackaged && !TALVIO_USER_DATA)
  if (splash && !hidden && (await updateBehindSplash())) return

  applySessionSecurity()
  registerAppProtocol()
  installDisplayMediaHandler()
  reportDownloads()
  registerIpc()
  followNotifications()
  await attempt(refreshMediaOrigin)
  createWindow(closeSplash)
  await attempt(createTray)
  // A click on the program in the Dock of macOS.
  app.on('activate', () => (host.win ? showWindow() : createWindow(closeSplash)))
  await attempt(refreshIconCacheOnce)
  await attempt(refreshShortcuts)
  initUpdater(reportUpdate)
  setTimeout(cleanUpdaterCache, 60_000).unref()
  watchPresence()
}

/** True when the program is closing to install an update. */
async function updateBehindSplash(): Promise<boolean> {
  showSplash(WINDOW_ICON)
  initUpdater(reportUpdate)
  if (await startupUpdate(setSplash)) return true
  setSplash('open')
  await holdSplash(1400)
  return false
}

/** Tells the page when the user leaves the computer and comes back. */
function watchPresence(): void {
  let idle = false
  let locked = false
  const poll = () => {
    const now = powerMonitor.getSystemIdleTime() >= 600
    // The mouse may move on the lock screen.
    if (now === idle || locked) return
    idle = now
    sendToRenderer('system:idle', idle)
  }
  setInterval(poll, 15_000).unref()
  powerMonitor.on('lock-screen', () => {
    locked = true
    sendToRenderer('system:idle', true)
  })
  powerMonitor.on('unlock-screen', () => {
    locked = false
    sendToRenderer('system:idle', false)
  })
  powerMonitor.on('resume', async () => {
    // The first request would wait for an answer on a connection that the server has long forgotten.
    await attempt(() => session.defaultSession.closeAllConnections())
    sendToRenderer('system:resume')
  })
}
