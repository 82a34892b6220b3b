import { useCall } from '#core/call/store.ts'
import { loadMeta } from '#core/session/meta.ts'
import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { leave } from '#core/ui/navigation/leaving.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'

/**
 * The page's policy blocks every call on a media server that the host didn't know when it was loaded: a new page is made
 * for the address that the host learns now.
 */
async function followMediaServer(): Promise<void> {
  const { changed } = await talvio.config.refreshMedia()
  if (changed && useCall.getState().status !== 'connected') await leave('Recarregar', () => location.reload())
}

// Started without a network the page knows none, and a server may get one later.
onReady(async () => {
  const knowsMedia = () => useSession.getState().meta?.mediaConfigured
  if (knowsMedia()) return
  await loadMeta()
  if (knowsMedia()) await followMediaServer()
})
// It may have moved.
useCall.subscribe(({ status }, before) => {
  if (status === 'failed' && before.status !== 'failed') followMediaServer().catch(reportError)
})

const LOCAL_SERVER_PATTERN = /^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?\/*$/
fillPlaceWhile(
  'overlays',
  useSession,
  ({ device }) => LOCAL_SERVER_PATTERN.test(device?.apiUrl ?? ''),
  async () => (await import('./test-balance.tsx')).TestBalanceEditor,
)
