import { Menu, nativeImage, Tray } from 'electron'
import { host, ICON, quit, sendToRenderer, showWindow, WINDOW_ICON } from './host.ts'
import { run } from './run-program.ts'

/** Where desktops on Linux say whether one of their parts shows tray icons; GNOME has none by itself. */
const WATCHER = 'org.kde.StatusNotifierWatcher'
const ASK = ['--session', '--print-reply', `--dest=${WATCHER}`, '/StatusNotifierWatcher']
const HOST = [
  'org.freedesktop.DBus.Properties.Get',
  `string:${WATCHER}`,
  'string:IsStatusNotifierHostRegistered',
]

async function trayIsShown(): Promise<boolean> {
  if (process.platform !== 'linux') return true
  const answer = await run('dbus-send', [...ASK, ...HOST], { timeout: 2000, maxBuffer: 10_000 })
  return !!answer?.includes('boolean true')
}

/** Without a tray closing the window ends the program: hidden, it could neither be reached nor ended. */
export async function createTray(): Promise<void> {
  try {
    if (!(await trayIsShown())) return
    // Windows takes the size that its scale asks for out of the file, which holds them all.
    const small = () => nativeImage.createFromPath(ICON).resize({ width: 16, height: 16 })
    const tray = new Tray(process.platform === 'win32' ? WINDOW_ICON : small())
    tray.setToolTip('Bramblo')
    tray.setContextMenu(
      Menu.buildFromTemplate([
        { label: 'Abrir Bramblo', click: showWindow },
        { label: 'Silenciar/ativar microfone', click: () => sendToRenderer('shortcut', 'toggleMute') },
        { label: 'Desativar/ativar áudio', click: () => sendToRenderer('shortcut', 'toggleDeafen') },
        { type: 'separator' },
        { label: 'Sair', click: quit },
      ]),
    )
    tray.on('click', showWindow)
    host.tray = tray
  } catch (error) {
    console.warn('Bandeja indisponível:', error)
  }
}
