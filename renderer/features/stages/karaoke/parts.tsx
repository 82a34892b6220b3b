// What several screens of karaoke show.
import { type ReactNode, useState } from 'react'
import { plural } from '#core/text/amounts.ts'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import type { KaraokePerson, KaraokeSong, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { KARAOKE_MODES, type KaraokeMode } from '#shared/call-games/karaoke.ts'
import { formatDuration } from '#shared/durations.ts'
import { WaitingDots } from '../kit/host-button.tsx'
import { PlayerName, useMyId, usePlayerName } from '../kit/players.tsx'
import './parts.css'

export interface ScreenProps {
  view: KaraokeView
  me: string
}

const SINGER_COLORS = ['#f472b6', '#22d3ee', '#fde047', '#a78bfa', '#34d399', '#fb923c', '#60a5fa', '#f87171']
export const singerColor = (place: number): string => SINGER_COLORS[place % SINGER_COLORS.length]

export const MODE_ICON: Record<KaraokeMode, IconName> = {
  juntos: 'users',
  revezamento: 'swap',
  coro: 'music',
  memoria: 'eyeOff',
}

export const formatSeconds = (seconds: number): string => formatDuration(seconds * 1000)

export const rankedCrew = (people: KaraokePerson[]): KaraokePerson[] =>
  people.toSorted((one, other) => other.pts - one.pts || other.wins - one.wins)

export const recordText = ({ songs, wins }: KaraokePerson): string =>
  `${plural(songs, 'música', 'músicas')} · ${plural(wins, 'vitória', 'vitórias')}`

/** Somebody without points has no place yet. */
export const placeProps = ({ pts }: KaraokePerson, at: number) =>
  pts > 0 ? { place: at + 1 } : { placeLabel: '·' }

export function CoverPicture({ thumb }: { thumb?: string }) {
  const [broken, setBroken] = useState<string>()
  if (!thumb || thumb === broken) return <Icon name="music" />
  return (
    <img src={thumb} alt="" referrerPolicy="no-referrer" draggable={false} onError={() => setBroken(thumb)} />
  )
}

/** The sleeve, with the record showing behind it. */
export function SongCover({ song, large }: { song: KaraokeSong; large?: boolean }) {
  return (
    <span className="song-cover" data-large={large || undefined}>
      <span>
        <CoverPicture thumb={song.thumb} />
      </span>
    </span>
  )
}

interface SongNameProps {
  over?: string
  title: string
  children: ReactNode
}

/** A title with a small line under it, and perhaps one over it. */
export function SongName({ over, title, children }: SongNameProps) {
  return (
    <span className="song-name">
      {over && <small className="song-name-over">{over}</small>}
      <b className="cut" title={title}>
        {title}
      </b>
      <small className="cut">{children}</small>
    </span>
  )
}

export function ModeChip({ mode }: { mode: KaraokeMode }) {
  const name = KARAOKE_MODES.find(({ id }) => id === mode)?.name
  return (
    <Chip icon={MODE_ICON[mode]} className="mode-chip" title={name}>
      <span>{name}</span>
    </Chip>
  )
}

export function SuggestedBy({ song }: { song: KaraokeSong }) {
  const name = usePlayerName(song.by)
  return useMyId() === song.by ? 'sua sugestão' : `de ${name}`
}

export function MicOffMark() {
  const text = 'Microfone do karaokê desligado'
  return (
    <span className="mic-off-mark" role="img" title={text} aria-label={text}>
      <Icon name="micOff" size={15} />
    </span>
  )
}

/** "Esperando {host} …" */
export function WaitingFor({ hostId, children }: { hostId: string; children: string }) {
  return (
    <>
      <WaitingDots />
      <span>
        Esperando <PlayerName userId={hostId} /> {children}
      </span>
    </>
  )
}
