import { type KeyboardEvent, type MouseEvent, useEffect } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { cssVars, shareOf } from '#core/ui/play/style.ts'
import type { KaraokeVideo } from '#shared/call-games/karaoke-view.ts'
import { clamp } from '#shared/numbers.ts'
import { CoverPicture, formatSeconds, SongName } from '../parts.tsx'
import { playKaraokePreview } from '../player.ts'
import { useKaraoke } from '../store.ts'
import './search.css'

const KEY_SECONDS: Record<string, number> = { ArrowLeft: -5, ArrowRight: 5 }

interface VideoChoiceProps {
  video: KaraokeVideo
  picked?: boolean
  /** Without it the video can only be heard. */
  onPick?: () => void
}

export function VideoChoice({ video, picked = false, onPick }: VideoChoiceProps) {
  const { id, title, thumb, duration, channel } = video
  const isPlaying = useKaraoke(({ pvPlay }) => pvPlay === id)
  // Nothing would be left to stop it with.
  useEffect(
    () => () => {
      if (useKaraoke.getState().pvPlay === id) playKaraokePreview(null)
    },
    [id],
  )
  return (
    <div className="song-row video-choice" data-picked={picked || undefined}>
      <button
        type="button"
        className="video-cover"
        aria-label={`${isPlaying ? 'Parar' : 'Ouvir'} ${title}`}
        onClick={() => playKaraokePreview(isPlaying ? null : id)}
      >
        <CoverPicture thumb={thumb} />
        <Icon name={isPlaying ? 'pause' : 'play'} className="video-badge" size={12} />
        {duration > 0 && <small>{formatSeconds(duration)}</small>}
      </button>
      <button
        type="button"
        role={onPick && 'radio'}
        aria-checked={onPick && picked}
        disabled={!onPick}
        onClick={onPick}
      >
        <SongName title={title}>
          <Icon name="video" size={12} /> {channel || 'canal desconhecido'}
        </SongName>
      </button>
      {isPlaying && <PreviewPosition video={video} />}
    </div>
  )
}

function PreviewPosition({ video: { id, duration } }: { video: KaraokeVideo }) {
  const seconds = useKaraoke(({ pvT }) => pvT)
  function seek(to: number): void {
    if (duration > 0) playKaraokePreview(id, clamp(to, 0, duration))
  }
  function onClick({ currentTarget, clientX }: MouseEvent): void {
    const { left, width } = currentTarget.getBoundingClientRect()
    seek(shareOf(clientX - left, width) * duration)
  }
  function onKeyDown(event: KeyboardEvent): void {
    if (!KEY_SECONDS[event.key]) return
    event.preventDefault()
    seek(seconds + KEY_SECONDS[event.key])
  }
  return (
    <div
      className="meter preview-position"
      role="slider"
      tabIndex={0}
      aria-label="Posição da prévia"
      aria-valuemin={0}
      aria-valuemax={duration}
      aria-valuenow={Math.round(seconds)}
      style={cssVars({ at: shareOf(seconds, duration) })}
      {...{ onClick, onKeyDown }}
    />
  )
}
