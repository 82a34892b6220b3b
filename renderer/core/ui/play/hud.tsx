import type { ComponentProps, ReactNode } from 'react'
import { BusyButton, type BusyButtonProps } from '../controls/controls.tsx'
import { classes } from './style.ts'
import './play.css'

/** Over a picture. Only its pieces take the pointer. */
export function Hud({ className, ...rest }: ComponentProps<'div'>) {
  return <div className={classes('hud', className)} {...rest} />
}

type Spot = `${'top' | 'bottom'}${'' | '-left' | '-right'}`

/** Own state top left, money top right, call-outs top, the hand bottom. */
export function HudSpot({ at, children }: { at: Spot; children: ReactNode }) {
  return <div data-at={at}>{children}</div>
}

export function HudChip({ hot, className, ...rest }: ComponentProps<'span'> & { hot?: boolean }) {
  return <span className={classes('hud-chip', hot && 'is-hot', className)} {...rest} />
}

export function HudButton({ className, ...rest }: BusyButtonProps) {
  return <BusyButton quick className={classes('hud-chip', className)} {...rest} />
}

export function HudCard({ className, ...rest }: ComponentProps<'div'>) {
  return <div className={classes('hud-card', className)} {...rest} />
}
