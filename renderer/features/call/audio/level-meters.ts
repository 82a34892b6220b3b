import { levelDb } from './levels.ts'

export const TICK_MS = 50

/** Reads the level of some sounds twenty times a second. Without a first one it costs nothing. */
export class LevelMeters {
  private readonly samples: Float32Array<ArrayBuffer>
  private readonly onLevel: (key: string, db: number) => void
  private readonly meters = new Map<string, AnalyserNode>()
  private timer: ReturnType<typeof setInterval> | undefined

  /** Each level is that of the newest `size` samples. */
  constructor(size: number, onLevel: (key: string, db: number) => void) {
    this.samples = new Float32Array(size)
    this.onLevel = onLevel
  }

  add(key: string, analyser: AnalyserNode): void {
    this.meters.set(key, analyser)
    this.timer ??= setInterval(() => this.tick(), TICK_MS)
  }

  remove(key: string): void {
    this.meters.delete(key)
  }

  private tick(): void {
    for (const [key, analyser] of this.meters) {
      analyser.getFloatTimeDomainData(this.samples)
      this.onLevel(key, levelDb(this.samples))
    }
  }

  close(): void {
    this.meters.clear()
    clearInterval(this.timer)
    this.timer = undefined
  }
}
