import { useCall } from '#core/call/store.ts'
import { loadMeta } from '#core/session/meta.ts'
import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { leave } from '#core/ui/navigation/leaving.ts'
import { fillPlaceWhile } from '#core/ui/places.tsx'
import { showToast } from '#core/ui/store.ts'

const reload = () => leave('Recarregar', () => location.reload())

/**
 * The page's policy blocks every call on a media server that the host didn't know when it was loaded. The host tells of a
 * new address only once, and whoever goes on with what they were doing still needs a new page for their next call.
 */
let isOutdated = false
async function followMediaServer(isNew = false): Promise<void> {
  isOutdated ||= (await talvio.config.refreshMedia()).changed
  if (!isOutdated) return
  if (isNew) return reload()
  // By itself it would take away half a form, a game or a world.
  showToast('As chamadas têm um endereço novo. Recarregue o app para entrar nelas.', 'info', {
    label: 'Recarregar',
    run: () => void reload(),
  })
}

// Started without a network the page knows none, and a server may get one later.
onReady(async (_, { before }) => {
  const knowsMedia = () => useSession.getState().meta?.mediaConfigured
  if (knowsMedia()) return
  await loadMeta()
  if (knowsMedia()) await followMediaServer(!before)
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
