import type { ComponentProps, ReactNode } from 'react'
import { formatAmount } from '../../text/amounts.ts'
import { Icon, type IconName } from '../controls/icon.tsx'
import { classes, cssVars } from './style.ts'
import './play.css'

interface FactProps extends ComponentProps<'span'> {
  icon?: IconName
}

/** A fact: round, turn, balance. */
export function Chip({ icon, className, children, ...rest }: FactProps) {
  return (
    <span className={classes('play-chip', className)} {...rest}>
      {icon && <Icon name={icon} size={14} />}
      {children}
    </span>
  )
}

/** A kind or state, in any colour. */
export function Tag({ icon, tone, className, style, children, ...rest }: FactProps & { tone?: string }) {
  return (
    <span className={classes('play-tag', className)} style={{ ...cssVars({ tone }), ...style }} {...rest}>
      {icon && <Icon name={icon} size={13} />}
      {children}
    </span>
  )
}

export function PlayerDot({ tone }: { tone: string }) {
  return <span className="player-dot" style={cssVars({ tone })} />
}

const UNITS = {
  coins: { icon: 'coin', name: 'moedas' },
  chips: { icon: 'chip', name: 'fichas' },
} as const

interface AmountProps {
  value: number
  /** Any other currency brings its own sign. */
  unit?: keyof typeof UNITS | { sign: ReactNode }
  /** A gain or a loss: with its sign and colour. */
  signed?: boolean
  format?: (value: number) => string
  title?: string
}

export function Amount({ value, unit = 'coins', signed, format = formatAmount, title }: AmountProps) {
  const change = signed && value !== 0 ? (value > 0 ? 'gain' : 'loss') : undefined
  return (
    <span
      className="amount"
      title={title}
      data-unit={typeof unit === 'string' ? unit : undefined}
      data-sign={change}
    >
      {typeof unit === 'string' ? (
        <Icon
          name={UNITS[unit].icon}
          size={15}
          role="img"
          aria-hidden={false}
          aria-label={UNITS[unit].name}
        />
      ) : (
        unit.sign
      )}
      {change === 'gain' && '+'}
      {format(value)}
    </span>
  )
}
