/** session.defaultSession: permissions and the display-media handler. */
import * as browser from './browser.ts'
import { onlyReady } from './refusals.ts'

type RequestHandler = (
  contents: any,
  permission: any,
  callback: (granted: boolean) => void,
  details: any,
) => void
type DisplayMediaHandler = (request: any, callback: (streams: any) => void) => void
let onRequest: RequestHandler | null = null
let onDisplayMedia: DisplayMediaHandler | null = null

/** Electron's permissions with Chromium's names for them. */
const PERMISSIONS: Record<string, string[]> = {
  media: ['microphone', 'camera'],
  notifications: ['notifications'],
  'clipboard-sanitized-write': ['clipboard-write'],
  'clipboard-read': ['clipboard-read'],
  geolocation: ['geolocation'],
  'speaker-selection': ['speaker-selection'],
  midi: ['midi'],
}

/** Asks the host's handler once per load instead of at each request, and tells Chromium the answers. */
export async function settlePermissions(contents: unknown, url: string): Promise<void> {
  const { origin } = new URL(browser.toPageUrl(url))
  if (!onRequest || origin === 'null') return
  const settle = async (permission: string, names: string[]) => {
    const details = {
      requestingUrl: url,
      isMainFrame: true,
      mediaTypes: permission === 'media' ? ['audio', 'video'] : undefined,
    }
    const granted = await new Promise<boolean>((ok) => onRequest!(contents, permission, ok, details))
    const setting = granted ? 'granted' : 'denied'
    for (const name of names)
      await browser.cdp
        .send('Browser.setPermission', { origin, permission: { name }, setting })
        .catch((error) => browser.log(String(error)))
  }
  await Promise.all(Object.entries(PERMISSIONS).map(([permission, names]) => settle(permission, names)))
}

export const askDisplayMedia = (frame: { url: string }, audioRequested: boolean): Promise<boolean> =>
  new Promise((ok) => {
    if (!onDisplayMedia) return ok(false)
    const request = {
      frame,
      securityOrigin: new URL(frame.url).origin,
      videoRequested: true,
      audioRequested,
      userGesture: true,
    }
    onDisplayMedia(request, (streams) => ok(!!streams?.video))
  })

const defaultSession = {
  setPermissionRequestHandler(handler: RequestHandler | null) {
    onRequest = handler
  },
  setPermissionCheckHandler(_handler: unknown) {},
  setDevicePermissionHandler(_handler: unknown) {},
  setDisplayMediaRequestHandler(handler: DisplayMediaHandler | null, _options?: unknown) {
    onDisplayMedia = handler
  },
  /** Chromium has no way in from outside; its own menu adds words here. */
  addWordToSpellCheckerDictionary(_word: string): boolean {
    return false
  },
  /** Chromium can't be told to from outside. */
  async closeAllConnections(): Promise<void> {},
  webRequest: { onHeadersReceived(..._args: unknown[]) {} },
}

export const session = {
  /** The updater names one with its requests, which need none here. */
  fromPartition: (_name: string) => ({}),
  get defaultSession() {
    onlyReady('session.defaultSession')
    return defaultSession
  },
}
