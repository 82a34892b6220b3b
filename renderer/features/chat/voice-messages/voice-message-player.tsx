import { type CSSProperties, type KeyboardEvent, type MouseEvent, useEffect, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { Attachment } from '#shared/protocol/records.ts'
import { formatDuration } from '#shared/durations.ts'
import { decodeWaveform } from './waveform.ts'
import { createVoicePlayer } from './player.ts'
import './voice-message-player.css'

const EVEN_BARS = Array<number>(48).fill(0.3)
const KEY_STEP = 0.05

export function VoiceMessagePlayer({ attachment: { id, voice } }: { attachment: Attachment }) {
  const ms = voice?.ms ?? 0
  const [player] = useState(() => createVoicePlayer(id, ms))
  const [bars] = useState(() => {
    const levels = decodeWaveform(voice?.wave ?? '')
    return levels.length ? levels : EVEN_BARS
  })
  const { phase, position, speed, unavailable } = player.usePlayback()
  const isConnected = useSession((s) => s.gateway === 'connected')
  useEffect(() => player.close, [player])
  // What couldn't be fetched on a broken line can be by now.
  useEffect(() => {
    if (isConnected) player.usePlayback.setState({ unavailable: false })
  }, [player, isConnected])

  const progress = ms ? Math.min(1, position / ms) : 0
  const isPlaying = phase === 'playing'
  const time = isPlaying || phase === 'paused' || position > 0 ? position : ms

  const seekTo = ({ currentTarget, clientX }: MouseEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    void player.seek((clientX - left) / width)
  }
  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowRight: KEY_STEP, ArrowLeft: -KEY_STEP }[event.key]
    if (!step) return
    event.preventDefault()
    void player.seek(progress + step)
  }
  const playLabel = isPlaying ? 'Pausar áudio' : 'Ouvir áudio'
  return (
    <div className="voice-message">
      <button
        type="button"
        className="voice-message-play"
        title={playLabel}
        aria-label={playLabel}
        disabled={unavailable}
        onClick={() => void player.toggle()}
      >
        {phase === 'loading' ? <Spinner /> : <Icon name={isPlaying ? 'pause' : 'play'} />}
      </button>
      <div
        className="voice-message-wave"
        role="slider"
        tabIndex={unavailable ? -1 : 0}
        aria-label="Posição do áudio"
        aria-disabled={unavailable}
        aria-valuemin={0}
        aria-valuemax={Math.round(ms / 1000)}
        aria-valuenow={Math.round(position / 1000)}
        aria-valuetext={formatDuration(position)}
        onClick={unavailable ? undefined : seekTo}
        onKeyDown={unavailable ? undefined : onKeyDown}
      >
        {bars.map((level, at) => (
          <i
            key={at}
            data-done={at / bars.length < progress}
            style={{ '--level': `${Math.round(12 + level * 88)}%` } as CSSProperties}
          />
        ))}
      </div>
      <span className="voice-message-time">{unavailable ? 'indisponível' : formatDuration(time)}</span>
      <button
        type="button"
        className="voice-message-speed"
        title="Velocidade"
        aria-label={`Velocidade ${speed}x`}
        onClick={() => void player.changeSpeed()}
      >
        {speed}x
      </button>
    </div>
  )
}
