import type { NotifyOptions } from '#shared/host/bridge.ts'
import { Notification } from 'electron'
import { ICON, sendToRenderer, showWindow } from './host.ts'

/**
 * One that is collected as garbage loses its click. It may come long after the notification has left the screen, from
 * the system's list, which keeps so many of a program.
 */
const KEPT = 20
const shown: { notification: Notification; tag?: string }[] = []

export function notify({ title, body, tag, silent }: NotifyOptions): boolean {
  if (!Notification.isSupported()) return false
  const notification = new Notification({ title, body, icon: ICON, silent: silent === true })
  notification.on('click', () => {
    showWindow()
    sendToRenderer('notification:click', tag ?? null)
  })
  // Windows shows one after the other, for seconds each: of a conversation only the latest is news.
  const before = tag === undefined ? -1 : shown.findIndex((one) => one.tag === tag)
  if (before >= 0) shown.splice(before, 1)[0]!.notification.close()
  shown.push({ notification, tag })
  if (shown.length > KEPT) shown.shift()
  notification.show()
  return true
}
