import { classes, cssVars, shareOf } from './style.ts'
import { useSecondsLeft } from './time.ts'
import './play.css'

interface RingProps {
  /** Seconds of the full ring. */
  total: number
  /** Yellow from this many seconds down. */
  soonAt?: number
  /** Red and beating from this many down. */
  hotAt?: number
  large?: boolean
}

/** Counts down by itself, so the screen around it isn't redrawn. Nothing without a deadline. */
export function RingClock({ deadline, ...ring }: RingProps & { deadline: number | null | undefined }) {
  const left = useSecondsLeft(deadline)
  return deadline ? <Ring left={left} {...ring} /> : null
}

/** The clock's face, for whoever counts the seconds himself. */
export function Ring({ left, total, soonAt = 0, hotAt = 5, large }: RingProps & { left: number }) {
  return (
    <div
      className={classes('ring-clock', left <= hotAt && 'is-hot')}
      role="timer"
      title="Tempo que falta"
      data-soon={left <= soonAt || undefined}
      data-large={large || undefined}
      style={cssVars({ at: shareOf(left, total) })}
    >
      {left}
    </div>
  )
}
