import { type ReactNode, useEffect, useState } from 'react'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useNow } from '#core/ui/play/time.ts'
import { classes } from '#core/ui/play/style.ts'
import type { SportsGame } from '#shared/casino/sports-records.ts'
import { formatClockTime, formatTimeLeft } from './formats.ts'
import { useSportsBets } from './store.ts'
import { TeamCrest } from './team-crest.tsx'

const HIT_MS = 1500

export const LiveDot = ({ title }: { title?: string }) => <i className="live-dot" title={title} />

type MatchState = Pick<SportsGame, 'snap' | 'start' | 'sport'>

export function MatchStateLabel({ snap: { state, clock, period }, start, sport }: MatchState) {
  if (state === 'void') return 'Adiado'
  if (state === 'final') return 'Encerrado'
  if (state === 'pre') return formatClockTime(start)
  return (
    <span className="match-live">
      <LiveDot />
      {sport === 'f1' ? 'Correndo' : sport === 'basquete' ? `${period}º · ${clock}` : clock || 'Ao vivo'}
    </span>
  )
}

/** How long bets are still taken. */
export function ClosingCountdown({ to }: { to: string }) {
  const off = useSportsBets((bets) => bets.off)
  return <b className="closing">{formatTimeLeft(Date.parse(to) - off - useNow())}</b>
}

/** Is marked for a moment after each change. */
export function ScoreDigit({ v }: { v: number }) {
  const [seen, setSeen] = useState(v)
  useEffect(() => {
    if (seen === v) return
    const timer = setTimeout(() => setSeen(v), HIT_MS)
    return () => clearTimeout(timer)
  }, [seen, v])
  return <b className={classes('score-digit', seen !== v && 'is-hit')}>{v}</b>
}

/** Both teams around what stands between them. */
export function Sides({
  game: { home, away },
  size,
  children,
}: {
  game: SportsGame
  size: number
  children: ReactNode
}) {
  return (
    <div className="match-sides">
      <span>
        <TeamCrest team={home} size={size} />
        <span className="cut">{home?.short}</span>
      </span>
      <div>{children}</div>
      <span>
        <TeamCrest team={away} size={size} />
        <span className="cut">{away?.short}</span>
      </span>
    </div>
  )
}

interface NoneListedProps {
  /** Why the list didn't come; undefined while it is awaited. */
  error: string | null | undefined
  reload: () => Promise<void>
  /** What is said once it is sure that there is nothing. */
  children: ReactNode
}

/** In place of an empty list. */
export const NoneListed = ({ error, reload, children }: NoneListedProps) => (
  <Loaded from={{ value: error === null || undefined, loading: false, error: error ?? null, reload }}>
    {() => children}
  </Loaded>
)
