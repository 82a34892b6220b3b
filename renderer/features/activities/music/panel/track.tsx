import { useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { MusicTrack } from '#shared/music.ts'

/** In minutes, also past the hour: "65:07". */
export function formatTrackTime(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds))
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`
}

export function TrackCover({ track, size }: { track: MusicTrack | undefined; size: 'small' | 'large' }) {
  const [broken, setBroken] = useState<string>()
  const thumb = track?.thumb
  return (
    <span className="track-cover" data-size={size}>
      {thumb && thumb !== broken ? (
        <img
          src={thumb}
          alt=""
          loading="lazy"
          referrerPolicy="no-referrer"
          draggable={false}
          onError={() => setBroken(thumb)}
        />
      ) : (
        <Icon name="music" size={size === 'large' ? 28 : 16} />
      )}
    </span>
  )
}

export function PlayingBars({ on }: { on: boolean }) {
  return (
    <span className="playing-bars" data-on={on || undefined} aria-hidden="true">
      <i />
      <i />
      <i />
      <i />
    </span>
  )
}
