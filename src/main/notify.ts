import type { NotifyOptions } from '#shared/host/bridge.ts'
import { Notification } from 'electron'
import { ICON, sendToRenderer, showWindow } from './host.ts'

/** Notifications on screen: one that is collected as garbage loses its click. */
const shown = new Set<Notification>()

export function notify({ title, body, tag, silent }: NotifyOptions): boolean {
  if (!Notification.isSupported()) return false
  const notification = new Notification({ title, body, icon: ICON, silent: silent === true })
  const forget = () => void shown.delete(notification)
  notification.on('click', () => {
    forget()
    showWindow()
    sendToRenderer('notification:click', tag ?? null)
  })
  notification.on('close', forget)
  shown.add(notification)
  notification.show()
  return true
}
