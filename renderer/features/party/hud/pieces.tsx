import type { ComponentProps, ReactNode } from 'react'
import { usePersonInCall } from '#core/call/person-in-call.ts'
import { plural } from '#core/text/amounts.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { PlayerDot as Dot } from '#core/ui/play/facts.tsx'
import { Hud, HudCard, HudSpot } from '#core/ui/play/hud.tsx'
import { KeyCap } from '#core/ui/play/pieces.tsx'
import { classes, cssVars, shareOf } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { PARTY_RULES } from '#shared/party/rules.ts'
import type { PartyView } from '#shared/party/views.ts'
import { playerColorCss } from './players.ts'
import './hud.css'

export function PlayerDot({ v, id }: { v: PartyView; id: string }) {
  return <Dot tone={playerColorCss(v, id)} />
}

export function PlayerName({ id }: { id: string }) {
  return usePersonInCall(id).name
}

interface PartyHudProps {
  className?: string
  /** Over the whole stage, under the children: veils, frames, the crosshair. */
  overlay?: ReactNode
  /** A `HudTop`, and a `HudSpot` for each other corner. */
  children?: ReactNode
}

/** A game's HUD. Only its buttons take the pointer. */
export function PartyHud({ className, overlay, children }: PartyHudProps) {
  return (
    <div className={classes('pt-hud', className)}>
      {overlay}
      <Hud>{children}</Hud>
    </div>
  )
}

interface HudTopProps {
  /** `HudChip`s and the clock. */
  children?: ReactNode
  message?: ReactNode
  /** The message pops again when this changes. */
  messageKey?: string | number
  /** The message's colour. */
  tone?: string
  /** Under the message. */
  below?: ReactNode
}

export function HudTop({ children, message, messageKey, tone, below }: HudTopProps) {
  return (
    <HudSpot at="top">
      <div className="pt-top">{children}</div>
      {message && (
        <Shout key={messageKey} className="pt-message play-pop" tone={tone} role="status">
          {message}
        </Shout>
      )}
      {below}
    </HudSpot>
  )
}

/** Holds `HudRow`s; it goes into a `HudSpot`. */
export function HudBoard({ className, ...rest }: ComponentProps<'div'>) {
  return <HudCard role="list" className={classes('pt-board', className)} {...rest} />
}

interface HudRowProps {
  v: PartyView
  id: string
  me: string
  place?: number
  out?: boolean
  /** On the top, arrived, holding the potato: whatever stands out in this game. */
  up?: boolean
  className?: string
  /** After the name; a `<b>` is the score. */
  children?: ReactNode
}

export function HudRow({ v, id, me, place, out, up, className, children }: HudRowProps) {
  return (
    <div
      role="listitem"
      className={classes('pt-row', id === me && 'is-me', out && 'is-out', up && 'is-up', className)}
    >
      {place !== undefined && <small>{place}º</small>}
      <PlayerDot v={v} id={id} />
      <span className="grow cut">
        <PlayerName id={id} />
      </span>
      {children}
    </div>
  )
}

/** A key, and what it does. */
export function KeyHint({ cap, children }: { cap: string; children?: ReactNode }) {
  return (
    <span className="pt-key">
      <KeyCap>{cap}</KeyCap> {children}
    </span>
  )
}

interface HudRingProps {
  /** 0 to 1, clockwise from the top. */
  share: number
  color: string
  /** In a box of 60. */
  radius?: number
  /** A faint full ring lies under it. */
  track?: boolean
}

/** Centred on its positioned parent. */
export function HudRing({ share, color, radius = 24, track }: HudRingProps) {
  const circle = { cx: 30, cy: 30, r: radius }
  const length = Math.round(2 * Math.PI * radius)
  return (
    <svg className="pt-ring" viewBox="0 0 60 60" aria-hidden="true">
      {track && <circle {...circle} stroke="#fff" strokeOpacity={0.25} />}
      <circle
        {...circle}
        stroke={color}
        strokeDasharray={length}
        strokeDashoffset={length * (1 - shareOf(share, 1))}
      />
    </svg>
  )
}

/** For the overlay. Its children, such as rings, lie around the dot. */
export function Crosshair({ className, children }: { className?: string; children?: ReactNode }) {
  return <div className={classes('pt-crosshair', className)}>{children}</div>
}

/** For the overlay: a pulsing frame around the whole picture. */
export function HudFrame({ tone, periodMs = 1200 }: { tone: string; periodMs?: number }) {
  return <div className="pt-frame" style={cssVars({ tone, period: `${periodMs}ms` })} />
}

/** How many of the crime scene's swapped places are right again. */
export function CrimeChecks({ n }: { n: number }) {
  return (
    <span className="pt-checks" title={plural(n, 'acerto', 'acertos')}>
      {Array.from({ length: 2 * PARTY_RULES.CRIME_SWAPS }, (_, at) => (
        <i key={at} className={classes(at < n && 'is-on play-pop')}>
          {at < n && <Icon name="check" size={10} strokeWidth={4} />}
        </i>
      ))}
    </span>
  )
}
