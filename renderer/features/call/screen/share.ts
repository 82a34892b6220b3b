/**
 * The user's shared screen. A share ends with its signal, whatever it is doing at that moment: what it opened closes,
 * and what comes too late is closed at once.
 */
import { screenIsSeenWhile } from '#core/alerts/notify.ts'
import { useCall } from '#core/call/store.ts'
import { isInBrowser } from '#core/session/store.ts'
import { showToast } from '#core/ui/store.ts'
import { handleDeviceError } from '../device-errors.ts'
import { deviceLane, getLive, isSteady, type Connection } from '../engine/live.ts'
import { allowToggle } from '../engine/switch-limit.ts'
import { refreshTiles } from '../engine/tiles.ts'
import { syncState } from '../engine/voice-state.ts'
import { diagLog } from '../reports/diag-log.ts'
import { startNative, startNativeSound } from './native.ts'
import { nativeAvailable, nativeFacts } from './native-settings.ts'
import { captureFromBrowser, captureFromHost, publishCapture } from './page-capture.ts'
import { currentScreenQuality, type ScreenQuality } from './presets.ts'
import { sendPreviews } from './preview.ts'

interface Request {
  /** The host's name of the screen or window; empty in a browser, which asks by itself. */
  sourceId: string
  withAudio: boolean
  quality: ScreenQuality
  /** The user refuses the native engine. */
  basic: boolean
}
export interface Share extends Request {
  readonly signal: AbortSignal
}

let wish: (Share & { end: AbortController }) | null = null
let shown: Share | null = null

// A browser doesn't tell what it shows.
screenIsSeenWhile(() => shown !== null && !shown.sourceId.startsWith('window:'))

function wishFor(request: Request | null): void {
  const before = wish
  const end = new AbortController()
  wish = request && { ...request, end, signal: end.signal }
  // Last, or what it takes down would count as the end of the new one.
  before?.end.abort()
}

function noteStart({ sourceId, quality, basic }: Request, native: boolean): void {
  diagLog({
    t: 'share',
    mode: native ? 'nativo' : isInBrowser() ? 'web' : 'basico',
    escolheuBasico: basic,
    ...nativeFacts(),
    fonte: sourceId.split(':')[0] || 'navegador',
    quality,
  })
}

async function start(connection: Connection, share: Share): Promise<void> {
  const { sourceId, withAudio, signal } = share
  const native = !share.basic && nativeAvailable() && sourceId !== ''
  noteStart(share, native)
  if (native) return startNative(share, { over: () => stopIf(share), again: () => restart(share) })
  const capture = await (isInBrowser() ? captureFromBrowser(share) : captureFromHost(share))
  await publishCapture(connection, share, capture)
  if (withAudio && !isInBrowser()) void startNativeSound(sourceId, signal)
}

const settle = deviceLane(async (connection) => {
  const mine = wish
  if (mine === shown || (mine && !isSteady(connection))) return
  shown = mine
  if (mine) {
    try {
      await start(connection, mine)
      if (!mine.signal.aborted) sendPreviews(mine)
    } catch (error) {
      // Stopped, or the user closed the browser's own picker.
      const cancelled = isInBrowser() && error instanceof DOMException && error.name === 'NotAllowedError'
      if (!mine.signal.aborted && !cancelled) handleDeviceError(error, 'o compartilhamento de tela')
      if (wish === mine) wishFor(null)
      shown = null
    }
  }
  if (connection.signal.aborted) return
  useCall.getState().set({ screenOn: wish !== null })
  refreshTiles()
  void syncState()
})
export const syncScreen = settle

/** Shares a screen or window, or changes what is shared and how. */
export async function startScreenShare(
  sourceId: string,
  withAudio: boolean,
  quality: ScreenQuality = currentScreenQuality(),
  basic = false,
): Promise<void> {
  if (!getLive()) return
  if (!useCall.getState().canPublish.includes('screen_share'))
    return showToast('Você não tem permissão para compartilhar a tela neste canal')
  if (!wish && !allowToggle()) return
  wishFor({ sourceId, withAudio, quality, basic })
  await settle()
}

export async function stopScreenShare(): Promise<void> {
  wishFor(null)
  useCall.getState().set({ screenOn: false })
  await settle()
}

function stopIf(share: Share): void {
  if (wish === share) void stopScreenShare()
}

/** The native engine gave up on the share; what it learned decides how the next attempt goes. */
function restart(share: Share): void {
  if (wish !== share || !getLive()) return
  wishFor(share)
  void settle()
}

/** What was shared has ended by itself: the window closed, or the browser's own button was pressed. */
export function screenEnded(): void {
  if (wish && shown === wish) void stopScreenShare()
}

export function startScreen({ signal }: Connection): void {
  signal.addEventListener('abort', () => {
    wishFor(null)
    shown = null
    useCall.getState().set({ screenOn: false })
  })
}
