import type { CaptureSource } from '#shared/host/bridge.ts'
import { SOURCE_ID } from '#shared/host/bridge-schemas.ts'
import { desktopCapturer, screen, session, type Size } from 'electron'
import { host } from './host.ts'
import { isTrustedUrl } from './security.ts'
import { desktop } from './win32.ts'

/** What the next request of the page gets. */
let picked: string | null = null
/** What is being shared, for the reactions that float over it. */
let shared: string | null = null

export const noteSharedSource = (id: string) => void (shared = id)
export const forgetPickedSource = () => void (picked = null)

/** For whoever only looks for a source: a picture of every window takes seconds. */
const NO_THUMBNAIL = { width: 0, height: 0 }

/** On Wayland each listing opens the system's own dialog, so everyone gets what the picker's one found. */
export const listingAsks = () =>
  process.platform === 'linux' && process.env.XDG_SESSION_TYPE === 'wayland' && !!process.env.WAYLAND_DISPLAY
type Sources = Awaited<ReturnType<typeof desktopCapturer.getSources>>
let listed: Sources = []

/** The program's own window, for clips. On Wayland each of its captures would open the dialog, too. */
export const ownWindow = () => (listingAsks() ? null : (host.win?.getMediaSourceId() ?? null))

async function findSource(id: string, thumbnailSize: Size): Promise<Sources[number] | undefined> {
  const sources = listingAsks()
    ? listed
    : await desktopCapturer.getSources({ types: [typeOf(id)], thumbnailSize })
  return sources.find((source) => source.id === id)
}

const typeOf = (id: string) => (id.startsWith('screen:') ? 'screen' : 'window')

export async function listSources(): Promise<CaptureSource[]> {
  const sources = await desktopCapturer.getSources({
    types: ['screen', 'window'],
    thumbnailSize: { width: 320, height: 180 },
    fetchWindowIcons: true,
  })
  if (listingAsks()) listed = sources
  return sources.map(({ id, name, thumbnail, appIcon }) => ({
    id,
    name,
    type: typeOf(id),
    thumbnail: thumbnail.toDataURL(),
    appIcon: appIcon && !appIcon.isEmpty() ? appIcon.toDataURL() : null,
  }))
}

export async function sourceThumbnail(id: string): Promise<string | null> {
  if (!SOURCE_ID.test(id)) return null
  const thumbnail = (await findSource(id, { width: 480, height: 270 }))?.thumbnail
  if (!thumbnail || thumbnail.isEmpty()) return null
  return `data:image/jpeg;base64,${thumbnail.toJPEG(60).toString('base64')}`
}

export function selectSource(id: string): void {
  if (!SOURCE_ID.test(id)) throw new Error('fonte inválida')
  picked = id
  noteSharedSource(id)
}

/** Gives the page the source picked in the program itself, once. */
export function installDisplayMediaHandler(): void {
  session.defaultSession.setDisplayMediaRequestHandler(
    async ({ frame }, answer) => {
      // An embedded page may ask as well, but nothing was picked for it.
      const id = isTrustedUrl(frame?.url) ? picked : null
      if (id) picked = null
      const video = id ? await findSource(id, NO_THUMBNAIL).catch(() => undefined) : undefined
      // Without sound: the system's own would send the call back to everyone.
      answer(video ? { video } : null)
    },
    { useSystemPicker: false },
  )
}

/** The display of a screen, or the one that a window is on. */
export async function displayOfSource(id: string | null) {
  const primary = screen.getPrimaryDisplay()
  if (!id) return primary
  try {
    if (typeOf(id) === 'window') {
      const rectangle = desktop()?.rectangle(BigInt(id.split(':')[1]!))
      return rectangle ? screen.getDisplayMatching(screen.screenToDipRect(null, rectangle)) : primary
    }
    const displayId = (await findSource(id, NO_THUMBNAIL))?.display_id
    return screen.getAllDisplays().find((display) => String(display.id) === displayId) ?? primary
  } catch {
    return primary
  }
}
export const targetDisplay = () => displayOfSource(shared)
