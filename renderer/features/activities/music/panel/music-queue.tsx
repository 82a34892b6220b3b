import { memo, useEffect, useRef } from 'react'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import type { MusicState, MusicTrack } from '#shared/music.ts'
import { clamp } from '#shared/numbers.ts'
import { controlTrack, favMusic } from '../actions.ts'
import { TipButton } from './tooltip-layer.tsx'
import { formatTrackTime, PlayingBars, TrackCover } from './track.tsx'
import './music-queue.css'

export function MusicQueue({ state: { queue, index }, isLive }: { state: MusicState; isLive: boolean }) {
  const list = useRef<HTMLOListElement>(null)
  useEffect(() => {
    // Not `scrollIntoView`: in a low window that would also scroll the controls away.
    const rows = list.current
    const row = rows?.children[index] as HTMLElement | undefined
    if (!rows || !row) return
    const top = clamp(rows.scrollTop, row.offsetTop + row.offsetHeight - rows.clientHeight, row.offsetTop)
    rows.scrollTo({ top, behavior: 'smooth' })
  }, [index])
  return (
    <section className="music-tracks">
      <h3>Fila {queue.length > 0 && <small>{plural(queue.length, 'música', 'músicas')}</small>}</h3>
      {queue.length ? (
        <ol ref={list}>
          {queue.map((track, at) => (
            <MusicQueueItem
              key={track.id}
              track={track}
              index={at}
              current={at === index}
              playing={at === index && isLive}
            />
          ))}
        </ol>
      ) : (
        <div className="music-empty">
          <Mascot mood="acenando" size={80} />
          <p>A fila está vazia. Cole um link aí embaixo!</p>
        </div>
      )}
    </section>
  )
}

interface MusicQueueItemProps {
  track: MusicTrack
  index: number
  current: boolean
  playing: boolean
}

const STATUS_TEXTS: Partial<Record<MusicTrack['status'], string>> = {
  error: 'Indisponível',
  loading: 'Preparando…',
}

const SHOWN = ['status', 'error', 'title', 'artist', 'duration', 'thumb', 'fav'] as const

/** Every state brings all tracks anew, mostly as they were. */
const looksSame = (a: MusicQueueItemProps, b: MusicQueueItemProps) =>
  a.index === b.index &&
  a.current === b.current &&
  a.playing === b.playing &&
  SHOWN.every((field) => a.track[field] === b.track[field])

const MusicQueueItem = memo(function MusicQueueItem({ track, index, current, playing }: MusicQueueItemProps) {
  const { id, title, artist, status, error, duration, fav = false } = track
  return (
    <li className="music-track" aria-current={current || undefined}>
      <BusyButton
        className="music-track-main"
        title={status === 'error' ? error : 'Tocar agora'}
        disabled={status === 'error'}
        onClick={() => controlTrack('jump', id)}
      >
        <span className="music-track-place">{current ? <PlayingBars on={playing} /> : index + 1}</span>
        <TrackCover track={track} size="small" />
        <span className="grow">
          <b className="cut">{title}</b>
          <small className="cut">{STATUS_TEXTS[status] ?? artist}</small>
        </span>
        {Boolean(duration) && <small className="music-track-time">{formatTrackTime(duration!)}</small>}
      </BusyButton>
      <TipButton
        icon="star"
        size={16}
        className="music-star"
        label={fav ? `Tirar ${title} das favoritas` : `Favoritar ${title}`}
        tip={fav ? 'Favorita do canal: clique para tirar' : 'Favoritar: entra nas favoritas deste canal'}
        aria-pressed={fav}
        onClick={() => favMusic(id, !fav)}
      />
      <TipButton
        icon="x"
        size={16}
        label={`Tirar ${title} da fila`}
        tip="Tirar da fila"
        onClick={() => controlTrack('remove', id)}
      />
    </li>
  )
}, looksSame)
