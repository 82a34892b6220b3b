import { Menu, nativeImage, Tray } from 'electron'
import { host, ICON, quit, sendToRenderer, showWindow } from './host.ts'

export function createTray(): void {
  try {
    const icon = nativeImage.createFromPath(ICON).resize({ width: 16, height: 16 })
    const tray = new Tray(icon.isEmpty() ? nativeImage.createEmpty() : icon)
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
