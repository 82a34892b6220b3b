import { formatAmount } from '#core/text/amounts.ts'
import { classes } from '#core/ui/play/style.ts'
import { CHIP_COLORS, LIGHT_CHIP_STRIPE } from '../rounds/colors.ts'

interface BetChipProps {
  x: number
  y: number
  amount: number
  color: string
  mine?: boolean
  /** Of somebody else: its amount is only worth a glance. */
  small?: boolean
}

/** Chips on the cloth, seen from above. */
export function BetChip({ x, y, amount, color, mine, small }: BetChipProps) {
  const text = formatAmount(amount)
  const r = small ? 10 : 15
  return (
    <g
      className={classes('board-chip', mine && 'mine', small && 'small')}
      transform={`translate(${x} ${y})`}
      pointerEvents="none"
    >
      <circle cy={2} r={r + 1.5} fill="var(--ink)" />
      <circle r={r} fill={color} stroke="var(--ink)" strokeWidth={1.5} />
      <circle
        r={r - 2.2}
        fill="none"
        stroke={color === CHIP_COLORS[1] ? LIGHT_CHIP_STRIPE : 'var(--paper)'}
        strokeWidth={3}
        strokeDasharray={`${r / 3} ${r / 2.2}`}
      />
      <circle r={r * 0.68} fill="var(--paper)" />
      <text y={r * 0.24} fontSize={Math.min(r * 0.8, (r * 2.1) / text.length)}>
        {text}
      </text>
    </g>
  )
}
