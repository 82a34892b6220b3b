import { levelDb } from './levels.ts'

const TICK_MS = 50
const SPEECH_DB = -52
const HOLD_MS = 280

interface Voice {
  source: AudioNode
  analyser: AnalyserNode
  lastLoud: number
  speaking: boolean
}

/** Tells from the received microphones who speaks. */
export class SpeakingMonitor {
  private readonly onChange: (identity: string, speaking: boolean) => void
  private readonly voices = new Map<string, Voice>()
  private readonly samples = new Float32Array(1024)
  private context: AudioContext | null = null
  private timer: ReturnType<typeof setInterval> | undefined

  constructor(onChange: (identity: string, speaking: boolean) => void) {
    this.onChange = onChange
  }

  add(identity: string, track: MediaStreamTrack): void {
    this.remove(identity)
    this.context ??= new AudioContext()
    this.context.resume().catch(() => {})
    const source = this.context.createMediaStreamSource(new MediaStream([track]))
    const analyser = new AnalyserNode(this.context, { fftSize: this.samples.length })
    source.connect(analyser)
    this.voices.set(identity, { source, analyser, lastLoud: -HOLD_MS, speaking: false })
    this.timer ??= setInterval(() => this.tick(), TICK_MS)
  }

  remove(identity: string): void {
    const voice = this.voices.get(identity)
    if (!voice) return
    this.voices.delete(identity)
    voice.source.disconnect()
    if (voice.speaking) this.onChange(identity, false)
  }

  private tick(): void {
    const now = performance.now()
    for (const [identity, voice] of this.voices) {
      voice.analyser.getFloatTimeDomainData(this.samples)
      if (levelDb(this.samples) > SPEECH_DB) voice.lastLoud = now
      const speaking = now - voice.lastLoud < HOLD_MS
      if (speaking === voice.speaking) continue
      voice.speaking = speaking
      this.onChange(identity, speaking)
    }
  }

  close(): void {
    for (const identity of [...this.voices.keys()]) this.remove(identity)
    clearInterval(this.timer)
    this.timer = undefined
    this.context?.close().catch(() => {})
    this.context = null
  }
}
