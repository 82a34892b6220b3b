import { Icon } from '#core/ui/controls/icon.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import { cssVars, shareOf } from '#core/ui/play/style.ts'
import { useNow } from '#core/ui/play/time.ts'
import { Countdown, Shout } from '#core/ui/play/voices.tsx'
import type { KaraokeSong, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { formatSeconds, ModeChip, type ScreenProps, SongCover, SongName } from '../parts.tsx'
import { secondsSince, useKaraoke } from '../store.ts'
import { KaraokeLyrics } from './karaoke-lyrics.tsx'
import { LiveBoard } from './live-board.tsx'
import { MicPanel } from './mic-panel.tsx'
import { firstLyricTime, type LyricBreak, lyricBreak, songSeconds } from './timing.ts'
import './sing.css'

const CLOCK_MS = 250
const SPLASH_SECONDS = 1.4
const GET_READY_SECONDS = 3

interface SongProps {
  view: KaraokeView
  song: KaraokeSong
}

export function SingView({ view, me }: ScreenProps) {
  const { song } = view
  if (!song) return null
  return (
    <StageBody className="sing-view">
      <LiveBoard view={view} me={me} />
      <div className="sing-middle">
        <div className="song-bar">
          <SongCover song={song} />
          <SongName title={song.title}>{song.artist}</SongName>
          <ModeChip mode={view.config.mode} />
          <SongProgress view={view} song={song} />
        </div>
        <div className="sing-sheet">
          <KaraokeLyrics {...{ view, song, me }} />
          {view.phase === 'score' ? <Scoring /> : <SongCalls view={view} song={song} />}
        </div>
      </div>
      <MicPanel view={view} me={me} />
    </StageBody>
  )
}

function SongProgress({ view, song }: SongProps) {
  useNow(view.phase === 'sing' ? CLOCK_MS : null)
  const nudge = useKaraoke((karaoke) => karaoke.nudge)
  const duration = view.videoDuration ?? 0
  // The clock runs on after a song that was stopped.
  const stoppedAt = useKaraoke(({ pt }) => view.phase === 'score' && pt)
  const seconds = Math.min(stoppedAt || songSeconds(view), duration || Infinity)
  const intro = song.synced ? firstLyricTime(song) - nudge : 0
  return (
    <>
      <b className="song-time">
        {formatSeconds(seconds)}
        {duration > 0 && ` / ${formatSeconds(duration)}`}
      </b>
      <div className="song-progress">
        <Meter label="Andamento da música" value={seconds} max={duration} tone="var(--accent)" thin />
        {duration > 0 && intro > 0 && (
          <i
            title={`Introdução até ${formatSeconds(intro)}`}
            style={cssVars({ at: shareOf(intro, duration) })}
          />
        )}
      </div>
    </>
  )
}

/** What is called out over the lyrics: the count, the start, and the stretches without words. */
function SongCalls({ view, song }: SongProps) {
  useNow(CLOCK_MS)
  const nudge = useKaraoke((karaoke) => karaoke.nudge)
  if (view.phase === 'count') {
    const count = view.startAt ? Math.ceil(-secondsSince(view.startAt)) : 0
    return <div className="sing-call">{count > 0 && <Countdown value={count} />}</div>
  }
  const seconds = songSeconds(view)
  if (seconds < SPLASH_SECONDS)
    return (
      <div className="sing-call">
        <Shout className="sing-splash play-pop">Canta!</Shout>
      </div>
    )
  const rest = lyricBreak(song, seconds + nudge)
  return rest && <BreakBanner {...rest} time={seconds + nudge} />
}

function BreakBanner({ kind, from, to, time }: LyricBreak & { time: number }) {
  const isIntro = kind === 'intro'
  const isSoon = to - time <= GET_READY_SECONDS
  const name = isIntro ? 'Introdução' : 'Pausa instrumental'
  return (
    <div className="break-banner" data-soon={isSoon || undefined}>
      <Icon name={isIntro ? 'music' : 'pause'} />
      <SongName title={name}>
        {isSoon ? 'Prepara que já vai!' : `A letra ${isIntro ? 'começa' : 'volta'} em ${formatSeconds(to)}`}
      </SongName>
      <b className="score-points">{Math.max(0, Math.ceil(to - time))}s</b>
      <Meter label={name} value={time - from} max={Math.max(1, to - from)} thin />
    </div>
  )
}

function Scoring() {
  return (
    <div className="sing-call" role="status">
      <span className="sing-equaliser" aria-hidden="true">
        {Array.from({ length: 5 }, (_, at) => (
          <i key={at} style={cssVars({ i: at })} />
        ))}
      </span>
      <Shout>Apurando as notas...</Shout>
      <p>Conferindo com calma os últimos trechos</p>
    </div>
  )
}
