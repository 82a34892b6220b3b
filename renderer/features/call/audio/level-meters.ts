import { outliveDevice } from '#core/sound/chosen-output.ts'
import { levelDb } from './levels.ts'

export const TICK_MS = 50

/** Measures the level of some tracks twenty times a second. Without a first track it costs nothing. */
export class TrackMeters {
  private readonly samples: Float32Array<ArrayBuffer>
  private readonly onLevel: (key: string, db: number) => void
  private readonly meters = new Map<string, { source: AudioNode; analyser: AnalyserNode }>()
  private context: AudioContext | null = null
  private timer: ReturnType<typeof setInterval> | undefined

  /** Each level is that of the newest `size` samples. */
  constructor(size: number, onLevel: (key: string, db: number) => void) {
    this.samples = new Float32Array(size)
    this.onLevel = onLevel
  }

  add(key: string, track: MediaStreamTrack): void {
    this.context ??= new AudioContext()
    outliveDevice(this.context)
    this.context.resume().catch(() => {})
    const source = this.context.createMediaStreamSource(new MediaStream([track]))
    const analyser = new AnalyserNode(this.context, { fftSize: this.samples.length })
    source.connect(analyser)
    this.meters.set(key, { source, analyser })
    this.timer ??= setInterval(() => this.tick(), TICK_MS)
  }

  remove(key: string): void {
    this.meters.get(key)?.source.disconnect()
    this.meters.delete(key)
  }

  private tick(): void {
    for (const [key, { analyser }] of this.meters) {
      analyser.getFloatTimeDomainData(this.samples)
      this.onLevel(key, levelDb(this.samples))
    }
  }

  close(): void {
    for (const key of [...this.meters.keys()]) this.remove(key)
    clearInterval(this.timer)
    this.timer = undefined
    this.context?.close().catch(() => {})
    this.context = null
  }
}
