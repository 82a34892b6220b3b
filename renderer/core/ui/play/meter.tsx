import { classes, cssVars, shareOf } from './style.ts'
import './play.css'

interface MeterProps {
  label: string
  value: number
  max?: number
  tone?: string
  thin?: boolean
  /** What was just lost stays a moment. */
  trail?: boolean
  title?: string
  className?: string
}

/** In a `meter-row` it takes the room between an icon and a number. */
export function Meter({ label, value, max = 1, tone, thin, trail, title, className }: MeterProps) {
  return (
    <span
      className={classes('meter', className)}
      title={title}
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={value}
      data-thin={thin || undefined}
      data-trail={trail || undefined}
      style={cssVars({ at: shareOf(value, max), tone })}
    />
  )
}
