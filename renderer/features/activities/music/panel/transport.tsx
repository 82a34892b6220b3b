import { useState } from 'react'
import { Slider } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { useTimed } from '#core/ui/play/time.ts'
import type { MusicState } from '#shared/music.ts'
import { keepMusicVolume, musicControl, setMusicVolume } from '../actions.ts'
import { chosenVolume, currentTrack, musicPosition, useMusic } from '../store.ts'
import { TipButton } from './tooltip-layer.tsx'
import { formatTrackTime } from './track.tsx'

const CLOCK_MS = 500

interface Props {
  state: MusicState
  lost: boolean
}

/** The only part of the panel that follows the clock. */
export function MusicProgress({ state, lost }: Props) {
  const offset = useMusic((music) => music.offset)
  const heldAt = useMusic((music) => (music.lost ? music.playerTime : null))
  const running = useTimed(
    () => Math.floor(musicPosition(state, offset)),
    state.playing && !lost ? CLOCK_MS : null,
  )
  const [sought, setSought] = useState<{ play: MusicState['play']; position: number; isSent?: true } | null>(
    null,
  )
  // Another song may have begun under the thumb.
  if (sought && sought.play !== state.play) setSought(null)
  const track = currentTrack(state)
  const duration = track?.duration ?? 0
  const time = sought?.position ?? Math.min(duration || Infinity, heldAt ?? running)

  const seek = async () => {
    if (!sought || sought.isSent) return
    // Kept until the answer, or the thumb would jump back for a moment.
    const sent = { ...sought, isSent: true as const }
    setSought(sent)
    await musicControl('seek', { position: sent.position })
    setSought((now) => (now === sent ? null : now))
  }
  return (
    <div
      className="music-progress"
      onPointerUp={seek}
      onPointerCancel={() => setSought(null)}
      onKeyUp={seek}
      onBlur={seek}
    >
      <span>{formatTrackTime(time)}</span>
      <Slider
        label="Posição da música"
        value={time}
        min={0}
        max={Math.max(1, duration)}
        step={1}
        disabled={track?.status !== 'ready' || lost}
        onChange={(position) => setSought({ play: state.play, position })}
      />
      <span>{formatTrackTime(duration)}</span>
    </div>
  )
}

export function MusicTransport({ state: { shuffle, repeat, playing, queue, index }, lost }: Props) {
  return (
    <div className="music-transport">
      <TipButton
        icon="shuffle"
        label="Aleatório"
        tip={
          shuffle
            ? 'Aleatório ligado: sorteia entre as que ainda não tocaram'
            : 'Aleatório: a próxima é sorteada, sem repetir as que já tocaram'
        }
        on={shuffle}
        disabled={lost}
        onClick={() => musicControl('shuffle', { on: !shuffle })}
      />
      <IconButton
        icon="skipPrev"
        label="Voltar"
        disabled={lost || !queue.length}
        onClick={() => musicControl('prev')}
      />
      <IconButton
        icon={playing ? 'pause' : 'play'}
        className="music-play"
        label={playing ? 'Pausar' : 'Tocar'}
        disabled={lost || !queue.length}
        onClick={() => musicControl(playing ? 'pause' : 'play')}
      />
      <IconButton
        icon="skipNext"
        label="Próxima"
        disabled={lost || index >= queue.length}
        onClick={() => musicControl('next')}
      />
      <TipButton
        icon="repeat"
        label="Repetir a fila"
        tip={
          repeat
            ? 'Repetir ligado: quando a fila acabar, toca tudo de novo'
            : 'Repetir: quando a fila acabar, toca tudo de novo (até se for uma música só)'
        }
        on={repeat}
        disabled={lost}
        onClick={() => musicControl('repeat', { on: !repeat })}
      />
    </div>
  )
}

export function MusicVolume() {
  const volume = useMusic((music) => music.volume)
  return (
    <div
      className="music-volume"
      title="Seu volume (só para você)"
      onPointerUp={keepMusicVolume}
      onKeyUp={keepMusicVolume}
    >
      <IconButton
        icon={volume > 0 ? 'volume' : 'volumeOff'}
        size={18}
        label={volume > 0 ? 'Silenciar música' : 'Ativar som da música'}
        onClick={() => setMusicVolume(volume > 0 ? 0 : chosenVolume())}
      />
      <Slider label="Volume da música" value={volume} min={0} max={1} onChange={setMusicVolume} />
    </div>
  )
}
