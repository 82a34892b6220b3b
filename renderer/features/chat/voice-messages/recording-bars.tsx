import { useEffect, useLayoutEffect, useRef } from 'react'
import { partnerOf } from '#core/entities/partner.ts'
import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { settle } from '#core/ui/layers/keyboard.ts'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import { formatDuration } from '#shared/durations.ts'
import {
  discardRecording,
  pauseRecording,
  recordedMs,
  recorderLevels,
  resumeRecording,
  sendVoiceRecording,
  useVoiceRecorder,
} from './recorder.ts'
import { useTicker } from './use-ticker.ts'
import './recording-bars.css'

export const useIsRecordingFor = (channelId: string): boolean =>
  useVoiceRecorder((s) => s.phase !== 'idle' && s.channelId === channelId)

/** Stands in the place of the text while a voice message is recorded. */
export function RecordingBar() {
  const recorder = useVoiceRecorder()
  const { phase } = recorder
  const isLive = phase === 'rec'
  const isOpen = isLive || phase === 'paused'
  const bar = useRef<HTMLDivElement>(null)
  useTicker(isLive)
  // The button that began it is gone; with the keyboard one goes on from here.
  useLayoutEffect(() => settle(bar.current!), [])
  return (
    <div
      ref={bar}
      className="recording-bar"
      role="group"
      aria-label="Gravação de mensagem de voz"
      tabIndex={-1}
    >
      <IconButton
        icon="trash"
        className="danger"
        label="Apagar gravação"
        disabled={phase === 'sending'}
        onClick={discardRecording}
      />
      <span className="recording-dot" data-live={isLive} />
      <time>{formatDuration(recordedMs(recorder))}</time>
      <LiveWaveform live={isLive} />
      {isLive ? (
        <IconButton icon="pause" label="Pausar gravação" title="Pausar" onClick={pauseRecording} />
      ) : (
        <IconButton
          icon="mic"
          label="Continuar gravando"
          disabled={phase !== 'paused'}
          onClick={resumeRecording}
        />
      )}
      <IconButton
        icon="send"
        className="send"
        label="Enviar áudio"
        disabled={!isOpen}
        busy={phase === 'sending'}
        onClick={sendVoiceRecording}
      />
    </div>
  )
}

const BAR_STEP = 4
const BAR_WIDTH = 2.4

function LiveWaveform({ live }: { live: boolean }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    let frame = 0
    const draw = () => {
      if (canvas.current) drawLevels(canvas.current, live)
      frame = requestAnimationFrame(draw)
    }
    draw()
    return () => cancelAnimationFrame(frame)
  }, [live])
  return <canvas ref={canvas} className="live-waveform" aria-hidden />
}

function drawLevels(canvas: HTMLCanvasElement, live: boolean): void {
  const { clientWidth: width, clientHeight: height } = canvas
  const [w, h] = [Math.round(width * devicePixelRatio), Math.round(height * devicePixelRatio)]
  // Setting a size empties the canvas, even when it is the same one.
  if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h })
  const pen = canvas.getContext('2d')
  if (!pen) return
  pen.setTransform(devicePixelRatio, 0, 0, devicePixelRatio, 0, 0)
  pen.clearRect(0, 0, width, height)
  pen.globalAlpha = live ? 1 : 0.55
  pen.fillStyle = getComputedStyle(canvas).color
  const shown = Math.min(recorderLevels.length, Math.floor(width / BAR_STEP))
  for (let back = 0; back < shown; back++) {
    const bar = Math.max(2, recorderLevels[recorderLevels.length - 1 - back]! * height * 0.95)
    pen.fillRect(width - (back + 1) * BAR_STEP, (height - bar) / 2, BAR_WIDTH, bar)
  }
}

/** Tells in the other channels that the microphone is open, and leads back. */
export function RecordingElsewhereBar({ channelId }: { channelId: string }) {
  const recorder = useVoiceRecorder()
  const target = useEntities((s) => s.channels[recorder.channelId ?? ''])
  const partner = useEntities((s) => partnerOf(s, recorder.channelId ?? ''))
  const isElsewhere = recorder.phase !== 'idle' && target !== undefined && target.id !== channelId
  useTicker(isElsewhere && recorder.phase === 'rec')
  if (!isElsewhere) return null
  return (
    <div className="recording-elsewhere">
      <span className="recording-dot" data-live={recorder.phase === 'rec'} />
      <span className="grow cut">
        Gravando áudio para <b>{target.serverId === undefined ? displayName(partner) : `#${target.name}`}</b>{' '}
        · {formatDuration(recordedMs(recorder))}
      </span>
      <button type="button" className="link" onClick={() => openChannel(target.id)}>
        Voltar
      </button>
    </div>
  )
}
