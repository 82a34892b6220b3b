import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { atMostEvery } from '#core/state/at-most-every.ts'
import { diagLog } from './diag-log.ts'

const timeToReport = atMostEvery(30_000)

/** Notes a technical event of the call, and tells the server of it now and then. */
export function reportStreamDiag(event: string, detail: string): void {
  diagLog({ t: 'diag', event, detail: detail.slice(0, 2000) })
  if (!timeToReport(event)) return
  const version = useSession.getState().appInfo?.version ?? ''
  api.post('/voice/stream-diag', { event, detail: detail.slice(0, 400), version }).catch(() => {})
}
