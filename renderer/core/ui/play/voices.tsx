import type { ComponentProps, ReactNode } from 'react'
import type { IconName } from '../controls/icon.tsx'
import { Tag } from './facts.tsx'
import { classes, cssVars } from './style.ts'
import './play.css'

interface ShoutProps extends ComponentProps<'p'> {
  tone?: string
}

/** Sticker letters, for the one thing to read now. */
export function Shout({ tone, className, style, ...rest }: ShoutProps) {
  return (
    <p
      className={classes('play-shout', className)}
      style={{ ...cssVars({ shout: tone }), ...style }}
      {...rest}
    />
  )
}

/** Pops anew with each number. */
export function Countdown({ value }: { value: string | number }) {
  return (
    <Shout key={value} className="play-countdown">
      {value}
    </Shout>
  )
}

/** A gain or loss that rises and fades. Whoever shows it removes it by a timer: without motion it would stay. */
export function Floater({ lifeMs, className, style, ...rest }: ShoutProps & { lifeMs?: number }) {
  const life = cssVars({ life: lifeMs && `${lifeMs}ms` })
  return <Shout className={classes('play-floater', className)} style={{ ...life, ...style }} {...rest} />
}

/** `tail` is where the speaker stands under it, such as "14%". */
export function SpeechBubble({ tail, className, style, ...rest }: ComponentProps<'p'> & { tail?: string }) {
  return (
    <p className={classes('speech-bubble', className)} style={{ ...cssVars({ tail }), ...style }} {...rest} />
  )
}

interface NarratorProps extends ComponentProps<'div'> {
  speaker?: ReactNode
  icon?: IconName
}

/** The game's own voice. A `<b>` in it is the headline. */
export function Narrator({ speaker, icon, className, children, ...rest }: NarratorProps) {
  return (
    <div className={classes('narrator', className)} {...rest}>
      {speaker && (
        <Tag icon={icon} tone="var(--band)">
          {speaker}
        </Tag>
      )}
      {children}
    </div>
  )
}
