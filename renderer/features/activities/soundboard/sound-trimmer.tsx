import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react'
import { clamp } from '#shared/numbers.ts'
import { type Cut, CUT_DRAGS, LONGEST_CUT } from './cutting.ts'
import { Waveform } from './waveform.tsx'
import './sound-trimmer.css'

/** Seconds of the sound that are in sight at once. */
const WINDOW = 12
const KEY_STEPS: Record<string, number> = { ArrowLeft: -0.1, ArrowRight: 0.1, PageDown: -1, PageUp: 1 }
const HANDLES = [
  { edge: 'start', label: 'Início do trecho', title: 'Arraste para escolher o começo' },
  { edge: 'end', label: 'Fim do trecho', title: 'Arraste para escolher o fim' },
] as const

const formatSeconds = (seconds: number) => `${seconds.toFixed(1).replace('.', ',')} s`

interface SoundTrimmerProps extends Cut {
  buffer: AudioBuffer
  playAt: number | null
  onChange: (cut: Cut) => void
}

export function SoundTrimmer({ buffer, start, end, playAt, onChange }: SoundTrimmerProps) {
  const { duration } = buffer
  const cut = { start, end }
  const span = Math.min(duration, WINDOW)
  const inSound = (seconds: number) => clamp(seconds, 0, duration - span)
  const [view, setView] = useState({ buffer, from: inSound(start - 1) })
  // Another file begins at its start.
  const from = view.buffer === buffer ? view.from : 0
  const scrollTo = (seconds: number) => setView({ buffer, from: inSound(seconds) })
  const drag = useRef<(clientX: number) => void>(null)

  function change(next: Cut): void {
    onChange(next)
    if (next.start < from) scrollTo(next.start)
    else if (next.end > from + span) scrollTo(next.end - span)
  }
  /** Tells how many seconds the pointer has gone since the press, in a strip that shows so many. */
  const dragging = (shown: number, moved: (seconds: number) => void) => (press: PointerEvent) => {
    if (press.button !== 0) return
    press.preventDefault()
    press.stopPropagation()
    press.currentTarget.setPointerCapture(press.pointerId)
    const width = press.currentTarget.parentElement!.clientWidth
    drag.current = (clientX) => moved(((clientX - press.clientX) * shown) / width)
  }
  const dragOf = (part: keyof typeof CUT_DRAGS) =>
    dragging(span, (by) => change(CUT_DRAGS[part](cut, by, duration)))
  const stepOf = (part: keyof typeof CUT_DRAGS) => (event: KeyboardEvent) => {
    if (!(event.key in KEY_STEPS)) return
    event.preventDefault()
    change(CUT_DRAGS[part](cut, KEY_STEPS[event.key], duration))
  }
  const moveCutHere = ({ button, clientX, currentTarget }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    if (button === 0) change(CUT_DRAGS.whole(cut, from + ((clientX - left) / width) * span - start, duration))
  }

  const inWindow = (seconds: number) => `${((seconds - from) / span) * 100}%`
  const inWhole = (first: number, last: number) => ({
    left: `${(first / duration) * 100}%`,
    width: `${((last - first) / duration) * 100}%`,
  })
  return (
    <div
      className="sound-trimmer"
      onPointerMove={({ clientX }) => drag.current?.(clientX)}
      onLostPointerCapture={() => (drag.current = null)}
    >
      <div className="trimmer-frame">
        <div className="trimmer-wave" onPointerDown={moveCutHere}>
          <Waveform buffer={buffer} from={from} to={from + span} />
          <div className="trimmer-shade" style={{ left: 0, width: `clamp(0%, ${inWindow(start)}, 100%)` }} />
          <div className="trimmer-shade" style={{ left: `max(0%, ${inWindow(end)})`, right: 0 }} />
          <div
            className="trimmer-cut"
            style={{ left: inWindow(start), width: `${((end - start) / span) * 100}%` }}
            title="Arraste para mover o trecho"
            onPointerDown={dragOf('whole')}
          />
          {playAt !== null && <div className="trimmer-head" style={{ left: inWindow(playAt) }} />}
          {HANDLES.map(({ edge, label, title }) => (
            <div
              key={edge}
              className="trimmer-handle"
              data-edge={edge}
              style={{ left: inWindow(cut[edge]) }}
              role="slider"
              tabIndex={0}
              aria-label={label}
              aria-valuemin={0}
              aria-valuemax={duration}
              aria-valuenow={cut[edge]}
              aria-valuetext={formatSeconds(cut[edge])}
              title={title}
              onPointerDown={dragOf(edge)}
              onKeyDown={stepOf(edge)}
            />
          ))}
        </div>
      </div>
      {duration > span + 0.05 && (
        <div className="trimmer-overview">
          <Waveform buffer={buffer} from={0} to={duration} />
          <div className="trimmer-mark" style={inWhole(start, end)} />
          <div
            className="trimmer-window"
            style={inWhole(from, from + span)}
            title="Arraste para ver outra parte do áudio"
            onPointerDown={dragging(duration, (by) => scrollTo(from + by))}
          />
        </div>
      )}
      <p className="trimmer-times">
        <span>
          {formatSeconds(start)} até {formatSeconds(end)}
        </span>
        <b>
          {formatSeconds(end - start)} de {LONGEST_CUT} s
        </b>
      </p>
    </div>
  )
}
