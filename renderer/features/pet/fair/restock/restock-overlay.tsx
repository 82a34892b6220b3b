import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import { react } from '../../state/reactions.ts'
import { loadStalls, setRestock, useStalls } from '../stalls-store.ts'

const RestockSession = lazily(async () => (await import('./restock-session.tsx')).RestockSession)

/** Not in the fair: that closes whenever a lost connection comes back, and would take the game along. */
export function RestockOverlay() {
  const session = useStalls(({ restock }) => restock)
  if (!session) return null
  function leave(): void {
    setRestock(null)
    // Also without a result: perhaps only the answer was lost, and the stall is full.
    void loadStalls({ quiet: true })
  }
  return (
    <FailsAlone key={session.sessionId} label="reabastecimento" onClose={leave}>
      <RestockSession
        session={session}
        onCancel={leave}
        onFinished={() => {
          leave()
          react('excited', 2500)
        }}
      />
    </FailsAlone>
  )
}
