import { formatAmount } from '#core/text/amounts.ts'
import type { TablePlayer } from '#shared/casino/records.ts'
import './rounds.css'

/** What the round brought the user. Nothing without a stake or before the result. */
export function PayoutNote({ me }: { me: TablePlayer | null }) {
  if (!me?.total || me.payout === null) return null
  const { payout, total } = me
  return (
    <p
      className="payout-note"
      role="status"
      data-result={payout > total ? 'up' : payout > 0 ? 'some' : 'down'}
    >
      {payout > 0 ? `Você recebeu +${formatAmount(payout)}` : `Não foi dessa vez (−${formatAmount(total)})`}
    </p>
  )
}
