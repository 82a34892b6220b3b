import { Suspense, useEffect } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import { showToast } from '#core/ui/store.ts'
import { type Trade, tradePartner } from '#shared/pet/social.ts'
import { useActivePet, usePet } from '../state/store.ts'
import { useMyId, usePetSocial } from '../visits/store.ts'
import { Nudge } from '../widgets/nudge.tsx'
import { useUserName } from '../widgets/user-name.ts'
import { answerTrade, setReviewing, TRADE_ENDS } from './actions.ts'
import { useOpenTrades } from './open-trades.ts'

const TradeReview = lazily(async () => (await import('./trade-dialogs.tsx')).TradeReview)

/** The reminder of a trade that waits for the user, and the window of the one under review. */
export function TradeOverlay() {
  const pet = useActivePet()
  const hasMoment = usePet(({ found, evolving }) => Boolean(found || evolving))
  const { reviewing, trades } = usePetSocial(({ reviewing, trades }) => ({ reviewing, trades }))
  const { mine, theirs } = useOpenTrades()
  const [waiting] = mine
  const reviewed = [...mine, ...theirs].find(({ id }) => id === reviewing)
  // Not every server tells of it.
  const isLate = !reviewed && trades.some(({ id }) => id === reviewing)
  useEffect(() => {
    if (!isLate) return
    setReviewing(null)
    showToast(TRADE_ENDS.expired)
  }, [isLate])
  if (!pet) return null
  return (
    <>
      {waiting && waiting !== reviewed && !hasMoment && <TradeNudge key={waiting.id} trade={waiting} />}
      <Suspense>
        {reviewed && (
          <TradeReview key={reviewed.id} pet={pet} trade={reviewed} onClose={() => setReviewing(null)} />
        )}
      </Suspense>
    </>
  )
}

function TradeNudge({ trade }: { trade: Trade }) {
  const name = useUserName(tradePartner(trade, useMyId()))
  return (
    <Nudge
      icon="swap"
      until={trade.expiresAt}
      acceptLabel="Analisar"
      onAccept={() => setReviewing(trade.id)}
      onDecline={() => answerTrade(trade.id, 'decline')}
    >
      <b>{name}</b>
      {trade.status === 'offered' ? ' quer negociar' : ' respondeu a sua proposta'}
    </Nudge>
  )
}
