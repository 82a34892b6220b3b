/** session.defaultSession: permissions and the display-media handler. */
import { EventEmitter } from 'node:events'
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

class DownloadItem extends EventEmitter<{ done: [event: object, state: 'completed' | 'cancelled'] }> {
  private readonly url: string
  constructor(url: string) {
    super()
    this.url = url
  }
  getURL = (): string => this.url
}

const defaultSession = {
  setPermissionRequestHandler(handler: RequestHandler | null) {
    onRequest = handler
  },
  setPermissionCheckHandler(_handler: unknown) {},
  setDevicePermissionHandler(_handler: unknown) {},
  setDisplayMediaRequestHandler(handler: DisplayMediaHandler | null, _options?: unknown) {
    onDisplayMedia = handler
  },
  on(_event: 'will-download', onDownload: (event: object, item: DownloadItem) => void): void {
    const { cdp } = browser
    cdp.on('Browser.downloadWillBegin', ({ guid, url }) => {
      const item = new DownloadItem(browser.toAppUrl(url))
      onDownload({}, item)
      const follow = (progress: { guid: string; state: string }) => {
        if (progress.guid !== guid || progress.state === 'inProgress') return
        cdp.off('Browser.downloadProgress', follow)
        item.emit('done', {}, progress.state === 'completed' ? 'completed' : 'cancelled')
      }
      cdp.on('Browser.downloadProgress', follow)
    })
    cdp
      .send('Browser.setDownloadBehavior', { behavior: 'default', eventsEnabled: true })
      .catch((error) => browser.log(String(error)))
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
