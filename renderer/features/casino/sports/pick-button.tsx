import { memo } from 'react'
import { formatAmount, formatPercent } from '#core/text/amounts.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { poolOdds } from '#shared/casino/sports.ts'
import type { MarketOption, SportsMarket } from '#shared/casino/sports-records.ts'
import { AnimatedAmount } from '../widgets/animated-amount.tsx'
import { formatOdds } from '../widgets/formats.ts'
import { togglePick } from './actions.ts'
import { poolTotal } from './formats.ts'
import { useSportsBets } from './store.ts'

/** Odds depend on the stake: the buttons tell those of ten chips. */
const PICK_REFERENCE_STAKE = 10
const LEAST_BAR = 0.02

interface PickButtonProps {
  /** The game's id and title. */
  game: string
  title: string
  m: SportsMarket
  o: MarketOption
  compact?: boolean
}

/** An option to bet on: on the coupon with one press, off it with the next. */
export const PickButton = memo(function PickButton({ game, title, m, o, compact }: PickButtonProps) {
  const isPicked = useSportsBets(({ c }) => c.some((pick) => pick.m === m.id && pick.o === o.k))
  const cut = useSportsBets((bets) => bets.cut)
  const total = poolTotal(m.pool)
  const share = total ? (m.pool[o.k] ?? 0) / total : 0
  const estimate = poolOdds(m.pool, o.k, PICK_REFERENCE_STAKE, cut)
  const isOpen = m.status === 'open'
  const mine = m.mine[o.k] ?? 0
  const won = m.winner === o.k
  const hint = `${o.l}: ${formatPercent(share)} do pote. Retorno estimado ${formatOdds(estimate)}; muda até o jogo começar.`

  function outcome() {
    if (won) return 'Venceu'
    if (m.status === 'void') return 'Devolvido'
    if (m.status === 'settled') return null
    return total ? <AnimatedAmount v={estimate} fmt={formatOdds} /> : '—'
  }

  return (
    <Piece
      className={classes(
        'pick',
        compact && 'compact',
        won && 'won',
        m.winner && !won && 'lost',
        mine > 0 && 'mine',
      )}
      aria-pressed={isPicked}
      disabled={!isOpen}
      title={isOpen ? hint : o.l}
      onClick={() => togglePick({ m: m.id, o: o.k, game, title, mk: m.kind, ol: o.l })}
    >
      <span className="pick-head">
        <span className="cut">{o.l}</span>
        <b>{outcome()}</b>
      </span>
      <i className="pick-bar" style={cssVars({ at: total ? Math.max(LEAST_BAR, share) : 0 })} />
      {!compact && (
        <small>
          {formatPercent(share)} do pote
          {mine > 0 && <b>Você: {formatAmount(mine)}</b>}
        </small>
      )}
    </Piece>
  )
})
