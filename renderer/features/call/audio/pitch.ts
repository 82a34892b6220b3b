import { clamp } from '#shared/numbers.ts'

const LINE = 8192
/** The stretch of the line that the two read heads sweep, in samples. */
const WINDOW = 1700

/**
 * Reads a delay line faster or slower than it is written. Each of two heads jumps back to the start of the window
 * while the other one is at full weight, so the jump is not heard.
 */
export class PitchShifter {
  private readonly line = new Float32Array(LINE)
  private at = 0
  private phase = 0
  private ratio = 1

  setSemitones(semitones: unknown): void {
    const wanted = Number.isFinite(semitones) ? (semitones as number) : 0
    this.ratio = 2 ** (clamp(wanted, -12, 12) / 12)
  }

  process(input: Float32Array | undefined, output: Float32Array): void {
    const step = (1 - this.ratio) / WINDOW
    for (let i = 0; i < output.length; i++) {
      this.line[this.at] = input?.[i] ?? 0
      this.phase = (this.phase + step + 1) % 1
      const other = (this.phase + 0.5) % 1
      output[i] =
        this.read(this.phase) * Math.sin(Math.PI * this.phase) ** 2 +
        this.read(other) * Math.sin(Math.PI * other) ** 2
      this.at = (this.at + 1) % LINE
    }
  }

  private read(phase: number): number {
    const position = (this.at - 1 - phase * WINDOW + LINE) % LINE
    const whole = Math.floor(position)
    const share = position - whole
    return this.line[whole] * (1 - share) + this.line[(whole + 1) % LINE] * share
  }
}
