import type { ComponentProps, ReactNode } from 'react'
import { Icon } from '../controls/icon.tsx'
import { classes } from './style.ts'
import './play.css'

interface Named {
  name: ReactNode
  isMe?: boolean
  isHost?: boolean
}

export function NameTag({ name, isMe, isHost }: Named) {
  return (
    <span className={classes('play-name', isMe && 'is-me')}>
      {isHost && <Icon name="crown" size={14} role="img" aria-hidden={false} aria-label="Comanda o jogo" />}
      {name}
    </span>
  )
}

export function Seats({ className, ...rest }: ComponentProps<'div'>) {
  return <div role="group" className={classes('play-seats', className)} {...rest} />
}

/** A figure, its child, on a saucer with its name. */
export function Seat({ name, isMe, isHost, className, children, ...rest }: Named & ComponentProps<'div'>) {
  return (
    <div className={classes('play-seat', className)} {...rest}>
      {children}
      <NameTag {...{ name, isMe, isHost }} />
    </div>
  )
}

export function EmptySeat({ label }: { label: string }) {
  return (
    <Seat name={label} data-empty>
      <Icon name="userPlus" />
    </Seat>
  )
}
