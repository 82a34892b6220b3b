import { gamesOrigin, IMAGE_HOSTS } from '#shared/host/addresses.ts'
import { session, shell, type WebContents } from 'electron'
import { loadConfig } from './config.ts'
import { APP_ORIGIN, DEV_URL } from './host.ts'

const ALLOWED_PERMISSIONS = new Set([
  'media',
  'display-capture',
  'notifications',
  'clipboard-sanitized-write',
  'fullscreen',
  'speaker-selection',
  'pointerLock',
])
/** What the games site may do inside its frame. */
const GAME_PERMISSIONS = new Set(['fullscreen', 'pointerLock'])

export const originOf = (url: string | null | undefined) =>
  url && URL.canParse(url) ? new URL(url).origin : null
const wsOrigin = (origin: string) => origin.replace(/^http/, 'ws')
const devOrigin = originOf(DEV_URL)

/** The program's own pages, and nothing else. */
export function isTrustedUrl(url: string | null | undefined): boolean {
  if (!url) return false
  return url.startsWith(`${APP_ORIGIN}/`) || (devOrigin !== null && originOf(url) === devOrigin)
}

/** Made anew for each page, so a changed server address holds from the next load on. */
export function buildCsp(): string {
  const { apiUrl, mediaUrl } = loadConfig()
  const api = originOf(apiUrl)
  const media = originOf(mediaUrl?.replace(/^ws/, 'http'))
  const servers = [api, media, devOrigin].filter((origin) => origin !== null)
  // A large picture is read before it is shown, and many are blobs.
  const connect = new Set(["'self'", 'blob:', ...servers.flatMap((origin) => [origin, wsOrigin(origin)])])
  const script = ["'self'", "'wasm-unsafe-eval'", ...(devOrigin ? ["'unsafe-inline'", devOrigin] : [])]
  const ownApi = api ? [api] : []
  return [
    "default-src 'self'",
    `script-src ${script.join(' ')}`,
    "style-src 'self' 'unsafe-inline'",
    `img-src ${["'self'", 'data:', 'blob:', ...ownApi, ...IMAGE_HOSTS].join(' ')}`,
    "media-src 'self' blob: mediastream:",
    `connect-src ${[...connect].join(' ')}`,
    "font-src 'self' data:",
    "worker-src 'self' blob:",
    "object-src 'none'",
    "base-uri 'none'",
    `frame-src ${[gamesOrigin(apiUrl), ...ownApi].join(' ')}`,
    "form-action 'none'",
    "frame-ancestors 'none'",
  ].join('; ')
}

export function applySessionSecurity(): void {
  const { defaultSession } = session
  const allowed = (permission: string, url: string) =>
    isTrustedUrl(url)
      ? ALLOWED_PERMISSIONS.has(permission)
      : GAME_PERMISSIONS.has(permission) && originOf(url) === gamesOrigin(loadConfig().apiUrl)
  defaultSession.setPermissionRequestHandler((contents, permission, answer, details) =>
    answer(allowed(permission, details.requestingUrl || contents.getURL())),
  )
  defaultSession.setPermissionCheckHandler((_contents, permission, origin) =>
    allowed(permission, `${origin.replace(/\/+$/, '')}/`),
  )
  defaultSession.setDevicePermissionHandler(() => false)
  if (devOrigin)
    defaultSession.webRequest.onHeadersReceived({ urls: [`${devOrigin}/*`] }, (details, answer) =>
      answer({ responseHeaders: { ...details.responseHeaders, 'Content-Security-Policy': [buildCsp()] } }),
    )
}

/** Opens an address outside the program; true when it is one that may leave it. */
export function openExternalSafe(url: string): boolean {
  if (!URL.canParse(url) || !['https:', 'http:', 'mailto:'].includes(new URL(url).protocol)) return false
  shell.openExternal(url).catch((error) => console.warn('Não foi possível abrir o endereço:', error))
  return true
}

const homes = new WeakMap<WebContents, string>()
/** A page of the server's own may be redirected within its origin. */
export const allowRedirects = (contents: WebContents, origin: string) => void homes.set(contents, origin)

/** Keeps a page where it is, whatever it holds. */
export function hardenWebContents(contents: WebContents): void {
  contents.on('will-navigate', (event) => {
    if (!isTrustedUrl(event.url)) event.preventDefault()
  })
  contents.on('will-redirect', (event) => {
    // Embedded games redirect as they like; their frame holds them.
    if (!event.isMainFrame || isTrustedUrl(event.url)) return
    if (originOf(event.url) !== homes.get(contents)) event.preventDefault()
  })
  contents.on('will-attach-webview', (event) => event.preventDefault())
  // An embedded game that asks "Leave page?" would keep the program from ending; nobody sees its question.
  contents.on('will-prevent-unload', (event) => event.preventDefault())
  contents.setWindowOpenHandler(({ url }) => {
    openExternalSafe(url)
    return { action: 'deny' }
  })
}
