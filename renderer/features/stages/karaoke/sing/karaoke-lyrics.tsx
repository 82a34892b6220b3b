import { memo, useEffect, useMemo, useRef } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import type { KaraokeSong } from '#shared/call-games/karaoke-view.ts'
import { PlayerAvatar, PlayerName } from '../../kit/players.tsx'
import { type ScreenProps, singerColor } from '../parts.tsx'
import { useKaraoke } from '../store.ts'
import { type CutLine, cutLyrics, type LyricPiece, markOf, maskWord } from './lyric-pieces.ts'
import { currentLyricLine } from './timing.ts'
import './lyrics.css'

const LINE_CHECK_MS = 200
const WHEEL_HOLD_MS = 6000
const EVERYBODY_COLOR = '#fde047'

export function KaraokeLyrics({ view, song, me }: ScreenProps & { song: KaraokeSong }) {
  const { assign, singers, config, phase } = view
  const lines = useMemo(() => cutLyrics(song.lines), [song.lines])
  const current = useTimed(
    () => currentLyricLine(view),
    song.synced && phase === 'sing' ? LINE_CHECK_MS : null,
  )
  const auto = useKaraoke((karaoke) => karaoke.auto)
  const sheet = useRef<HTMLDivElement>(null)
  const wheeledAt = useRef(-Infinity)

  useEffect(() => {
    if (!auto || current < 0 || wallTime() - wheeledAt.current < WHEEL_HOLD_MS) return
    const box = sheet.current!
    const line = box.querySelector<HTMLElement>('[data-when=current]')!
    // `scrollIntoView` would move the stage's own scrollers too.
    box.scrollTop = line.offsetTop + (line.offsetHeight - box.clientHeight) / 2
  }, [auto, current])

  return (
    <div
      ref={sheet}
      className="karaoke-lyrics"
      role="region"
      aria-label="Letra"
      tabIndex={0}
      data-auto={(song.synced && auto) || undefined}
      onWheel={() => (wheeledAt.current = wallTime())}
    >
      {lines.map((line, at) => {
        if (!song.lines[at].x) return <div key={at} className="lyric-gap" />
        const singer = assign?.[at] ?? null
        const isMine = singer === null || singer === me
        return (
          <Line
            key={at}
            {...{ line, at, me, singer, isMine }}
            tone={assign ? (singer ? singerColor(singers.indexOf(singer)) : EVERYBODY_COLOR) : undefined}
            opensTurn={Boolean(assign) && (!song.lines[at - 1]?.x || singer !== (assign?.[at - 1] ?? null))}
            when={at === current ? 'current' : at < current ? 'past' : undefined}
            hide={isMine && config.mode === 'memoria'}
          />
        )
      })}
    </div>
  )
}

interface LineProps {
  line: CutLine
  at: number
  me: string
  /** Null for everybody. */
  singer: string | null
  isMine: boolean
  tone?: string
  opensTurn: boolean
  when?: 'past' | 'current'
  hide: boolean
}

/** Takes its own marks from the store, so that new scores redraw neither the sheet nor the other lines. */
const Line = memo(function Line({ line, at, me, singer, isMine, tone, opensTurn, when, hide }: LineProps) {
  const marks = useKaraoke(({ live }) => live[me]?.m.slice(line.from, line.to) ?? '')
  const progress = useKaraoke(({ live }) => live[me]?.p[at] ?? 0)
  return (
    <>
      {opensTurn && <TurnTag {...{ singer, me, tone }} />}
      <p
        className={when === 'current' ? 'lyric-line play-shout' : 'lyric-line'}
        data-when={when}
        data-mine={isMine}
        data-progress={progress}
        style={cssVars({ tone })}
      >
        <span className="lyric-text">
          <LyricWords pieces={line.pieces} marks={marks} hide={hide} />
        </span>
        {progress > 0 && (
          <Icon
            name="check"
            size={16}
            strokeWidth={3.2}
            role="img"
            aria-hidden={false}
            aria-label={progress === 2 ? 'frase certa' : 'parte da frase certa'}
          />
        )}
      </p>
    </>
  )
})

function TurnTag({ singer, me, tone }: Pick<LineProps, 'singer' | 'me' | 'tone'>) {
  return (
    <Tag tone={tone} icon={singer ? undefined : 'users'}>
      {singer && <PlayerAvatar userId={singer} size={18} />}
      <span className="cut">
        {singer === me ? 'Sua vez' : singer ? <PlayerName userId={singer} /> : 'Todo mundo'}
      </span>
    </Tag>
  )
}

function LyricWords({ pieces, marks, hide }: { pieces: LyricPiece[]; marks: string; hide: boolean }) {
  return pieces.map((piece, at) => {
    if (!piece.text.trim()) return piece.text
    const mark = markOf(piece, marks)
    return (
      <span key={at} data-mark={mark || undefined} data-aside={piece.isAside || undefined}>
        {hide && !mark ? maskWord(piece.text) : piece.text}
      </span>
    )
  })
}
