import type { NotifyOptions } from '#shared/host/bridge.ts'
import { app, Notification } from 'electron'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { onceListening } from './deep-links.ts'
import { ICON, sendToRenderer, showWindow } from './host.ts'

/**
 * One that is collected as garbage loses its click. It may come long after the notification has left the screen, from
 * the system's list, which keeps so many of a program.
 */
const KEPT = 20
const shown: { notification: Notification; tag?: string }[] = []

function onClick(tag: string | null): void {
  showWindow()
  onceListening(() => sendToRenderer('notification:click', tag))
}

// XML has no place for control characters and halves of emojis, not even escaped ones.
const escaped = (text: string) =>
  text
    .replaceAll(/(?!\n)\p{Cc}|\p{Surrogate}|\p{Noncharacter_Code_Point}/gu, '')
    .replaceAll(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)

const TAG = '&tag='
/** Windows' own form of a notification. From its list, that gives back nothing of it but what `launch` says. */
function toast({ title, body, tag, silent }: NotifyOptions): string {
  const launch = tag === undefined ? 'type=click' : `type=click${TAG}${tag}`
  // Windows can't look into an installed program's archive.
  const icon = app.isPackaged ? join(process.resourcesPath, 'icon.png') : ICON
  return `<toast launch="${escaped(launch)}">
  <visual><binding template="ToastGeneric">
    <text>${escaped(title)}</text>
    <text>${escaped(body)}</text>
    <image placement="appLogoOverride" src="${escaped(pathToFileURL(icon).href)}"/>
  </binding></visual>
  ${silent ? '<audio silent="true"/>' : ''}
</toast>`
}

/** On Windows a click comes this way, too, when the program has forgotten the notification or was started by it. */
export function followNotifications(): void {
  if (process.platform === 'win32')
    Notification.handleActivation((details) => onClick(details.arguments.split(TAG)[1] ?? null))
}

export function notify(options: NotifyOptions): boolean {
  if (!Notification.isSupported()) return false
  const { title, body, tag, silent } = options
  const notification = new Notification({
    title,
    body,
    icon: ICON,
    silent: silent === true,
    // A conversation's newest takes the place of one that an earlier run of the program has left in the list.
    ...(process.platform === 'win32' && { id: tag, toastXml: toast(options) }),
  })
  notification.on('click', () => onClick(tag ?? null))
  // Windows shows one after the other, for seconds each: of a conversation only the latest is news.
  const before = tag === undefined ? -1 : shown.findIndex((one) => one.tag === tag)
  if (before >= 0) shown.splice(before, 1)[0]!.notification.close()
  shown.push({ notification, tag })
  if (shown.length > KEPT) shown.shift()
  notification.show()
  return true
}
