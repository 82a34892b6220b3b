import type { NativeStreamEvent } from '#shared/host/bridge.ts'
import { reportStreamDiag } from '../reports/stream-diag.ts'

export type NativeStats = Extract<NativeStreamEvent, { t: 'stats' }>

const isDark = (luma: NativeStats['srcLuma']) => luma !== undefined && luma[0] < 4 && luma[1] < 2

/** Counts how a share through the stream engine goes, and reports what looks wrong while it does. */
export class NativeSummary {
  private readonly startedAt = performance.now()
  private samples = 0
  private fps = 0
  private rejected = 0
  private dropped = 0
  private keyFrames = 0
  private reopened = 0
  private still = 0
  private stillRun = 0
  private darkOutput = 0
  private darkSource = 0
  private reported = false

  add(stats: NativeStats, gpu: string): void {
    // An older engine leaves fields out.
    const {
      encodedFps = 0,
      capturedFps = 0,
      submittedFps = 0,
      dropped = 0,
      rejected = 0,
      keyframesTotal = 0,
      keyReopens = 0,
    } = stats as Partial<NativeStats>
    const { backend, rtc, srcLuma, outLuma } = stats
    this.samples++
    this.fps += encodedFps
    this.rejected += rejected
    this.dropped += dropped
    this.reopened += keyReopens
    this.keyFrames = Math.max(this.keyFrames, keyframesTotal)
    this.stillRun = encodedFps === 0 ? this.stillRun + 1 : 0
    if (encodedFps === 0) this.still++

    const detail = JSON.stringify({
      enc: encodedFps,
      cap: capturedFps,
      sub: submittedFps,
      drop: dropped,
      rej: rejected,
      keys: keyframesTotal,
      reopens: keyReopens,
      backend,
      rtc,
    })
    if (this.stillRun === 3) reportStreamDiag('nativo_sem_quadros', detail)
    else if (rejected > 0) reportStreamDiag('nativo_recusado', detail)

    this.darkOutput = isDark(outLuma) && !isDark(srcLuma) ? this.darkOutput + 1 : 0
    this.darkSource = isDark(srcLuma) ? this.darkSource + 1 : 0
    const luma = { src: srcLuma, out: outLuma, backend }
    if (this.darkOutput === 4) reportStreamDiag('nativo_saida_preta', JSON.stringify({ ...luma, gpu }))
    if (this.darkSource === 6) reportStreamDiag('nativo_captura_preta', JSON.stringify(luma))
  }

  /** Once for each share, and only when the engine got to work. */
  report(info: { backend: string; gpu: string } | null, end: string): void {
    if (this.reported || !info || !this.samples) return
    this.reported = true
    const parts = [
      `${Math.round((performance.now() - this.startedAt) / 1000)}s`,
      info.backend,
      `fps médio ${Math.round(this.fps / this.samples)}`,
      `chaves ${this.keyFrames}`,
      `recriou ${this.reopened}x`,
      `parado ${this.still}s`,
      `recusados ${this.rejected}`,
      `perdidos ${this.dropped}`,
      `fim: ${end}`,
    ]
    reportStreamDiag('nativo_resumo', parts.join(' · '))
  }
}
