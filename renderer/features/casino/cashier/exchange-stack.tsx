import { clamp } from '#shared/numbers.ts'
import { classes, cssVars } from '#core/ui/play/style.ts'

export interface ExchangeStackProps {
  kind: 'coin' | 'chip'
  amount: number
  className?: string
}

/** 1 for a single coin, 3 for 10, 5 for 100, and never more than 8. */
export const discsFor = (amount: number): number =>
  clamp(1 + Math.floor(2.4 * Math.log10(Math.max(1, amount))), 1, 8)

export function ExchangeStack({ kind, amount, className }: ExchangeStackProps) {
  return (
    <span className={classes('exchange-stack', `is-${kind}`, className)} aria-hidden>
      {Array.from({ length: discsFor(amount) }, (_, i) => (
        <i key={i} style={cssVars({ i })} />
      ))}
    </span>
  )
}
