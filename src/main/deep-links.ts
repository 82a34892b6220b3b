import { app } from 'electron'
import { resolve } from 'node:path'
import { sendToRenderer } from './host.ts'

const DEEP_LINK_SCHEME = 'bramblo'

let pendingDeepLink: string | null = null
/** The page has asked for its link since it was last loaded, so it hears of the next one. */
let listening = false
/** What else a page that is still loading shall hear. */
let waiting = () => {}

export const extractDeepLink = (commandLine: readonly string[]) =>
  commandLine.find((argument) => argument.startsWith(`${DEEP_LINK_SCHEME}://`)) ?? null

export function receiveDeepLink(link: string | null): void {
  if (!link) return
  if (listening) sendToRenderer('deep-link', link)
  else pendingDeepLink = link
}
export function takeDeepLink(): string | null {
  const link = pendingDeepLink
  pendingDeepLink = null
  listening = true
  waiting()
  waiting = () => {}
  return link
}
/** Tells the page at once, or as soon as it listens; of several things only the last. */
export function onceListening(tell: () => void): void {
  if (listening) tell()
  else waiting = tell
}
/** A new page listens only once it has asked. */
export const forgetListener = () => void (listening = false)

/** Makes the program the system's one for its links. */
export function registerDeepLinks(): void {
  const script = process.defaultApp && process.argv[1]
  if (script) app.setAsDefaultProtocolClient(DEEP_LINK_SCHEME, process.execPath, [resolve(script)])
  else app.setAsDefaultProtocolClient(DEEP_LINK_SCHEME)
}
