import { useCall } from '#core/call/store.ts'
import { loadMeta } from '#core/session/meta.ts'
import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'

// Started without a network, the page knows no media server, and its policy would block every call: a new page
// is made for the address that the host learns now.
onReady(async () => {
  if (useSession.getState().meta || !(await loadMeta())) return
  const { changed } = await talvio.config.refreshMedia()
  if (changed && useCall.getState().status === 'idle') location.reload()
})

const LOCAL_SERVER_PATTERN = /^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?\/*$/
fillPlaceWhile(
  'overlays',
  useSession,
  ({ device }) => LOCAL_SERVER_PATTERN.test(device?.apiUrl ?? ''),
  async () => (await import('./test-balance.tsx')).TestBalanceEditor,
)
