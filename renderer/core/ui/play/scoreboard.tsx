import type { ComponentProps, ReactNode } from 'react'
import { classes } from './style.ts'
import './play.css'

export function Scoreboard({ className, ...rest }: ComponentProps<'ol'>) {
  return <ol className={classes('scoreboard', className)} {...rest} />
}

interface ScoreRowProps extends ComponentProps<'li'> {
  /** The first three get their medal's colour. */
  place?: number
  /** Stands there instead of the place's number. */
  placeLabel?: ReactNode
  /** An avatar or a dot. */
  figure?: ReactNode
  name: ReactNode
  /** Small, under the name. */
  detail?: ReactNode
  points?: ReactNode
  isMe?: boolean
  isOut?: boolean
}

/** Its children stand between name and points. */
export function ScoreRow({
  place,
  placeLabel = place,
  figure,
  name,
  detail,
  points,
  isMe,
  isOut,
  className,
  children,
  ...rest
}: ScoreRowProps) {
  return (
    <li
      className={classes('score-row', isMe && 'is-me', className)}
      data-place={place}
      data-out={isOut || undefined}
      {...rest}
    >
      {placeLabel !== undefined && <span className="score-place">{placeLabel}</span>}
      {figure}
      <span className="grow">
        <span className="score-name">{name}</span>
        {detail && <small>{detail}</small>}
      </span>
      {children}
      {points !== undefined && <b className="score-points">{points}</b>}
    </li>
  )
}

/** Equal scores share a place: 10, 7, 7 and 3 are first, second, second and fourth. */
export const placeOf = (score: number, scores: readonly number[]): number =>
  1 + scores.filter((other) => other > score).length
