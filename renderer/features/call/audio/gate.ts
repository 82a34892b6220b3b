import type { GateLevel } from '#core/call/mic-level.ts'
import { clamp } from '#shared/numbers.ts'
import { levelDb } from './levels.ts'
import type { MicSettings } from './profile.ts'

type GateMode = MicSettings['gate']
export interface GateMessage {
  mode?: GateMode
  thresholdDb?: number
  /** The push-to-talk key is held. */
  ptt?: boolean
  /** Bring the voice slowly to an even level. */
  agc?: boolean
}

const MODES: readonly unknown[] = ['open', 'auto', 'manual', 'ptt'] satisfies GateMode[]
/** The sound waits this long, so that the gate is open before the first syllable arrives. */
const LOOK_AHEAD_S = 0.05
const SUSTAIN_S = 0.04
const HOLD_S = 0.3
const REPORT_S = 0.05
/** What speech is brought to by the automatic gain. */
const SPEECH_DB = -20
const LIMIT = 0.9

function limited(value: number): number {
  if (value > LIMIT) return LIMIT + Math.tanh((value - LIMIT) * 10) / 10
  if (value < -LIMIT) return -LIMIT + Math.tanh((value + LIMIT) * 10) / 10
  return value
}

/** Decides block by block whether the microphone is heard. Runs on the audio thread: nothing is allocated per block. */
export class Gate {
  private mode: GateMode = 'auto'
  private thresholdDb = -50
  private ptt = false
  private agc = false

  private level = -100
  private floor = -70
  /** Consecutive blocks at or above the threshold. */
  private above = 0
  private holdUntil = 0
  private open = false
  private gain = 0
  private speech = -24
  private agcDb = 0

  private readonly rate: number
  private readonly lookAhead: number
  private readonly ring: Float32Array
  private at = 0
  private readonly attack: number
  private readonly release: number
  private lastReport = 0

  constructor(sampleRate: number) {
    this.rate = sampleRate
    this.lookAhead = Math.round(sampleRate * LOOK_AHEAD_S)
    this.ring = new Float32Array(this.lookAhead + 256)
    this.attack = 1 - Math.exp(-1 / (0.003 * sampleRate))
    this.release = 1 - Math.exp(-1 / (0.06 * sampleRate))
  }

  /** Fields that make no sense leave things as they were. */
  receive(message: unknown): void {
    const { mode, thresholdDb, ptt, agc } = (Object(message) ?? {}) as Record<keyof GateMessage, unknown>
    if (MODES.includes(mode)) this.mode = mode as GateMode
    if (Number.isFinite(thresholdDb)) this.thresholdDb = clamp(thresholdDb as number, -100, 0)
    if (typeof ptt === 'boolean') this.ptt = ptt
    if (typeof agc === 'boolean') this.agc = agc
  }

  /** Turns one block of input, absent while nothing is connected, into output. Answers a report when one is due. */
  process(input: Float32Array | undefined, output: Float32Array, frame: number): GateLevel | null {
    const db = input?.length ? levelDb(input) : -120
    this.level = db > this.level ? db : Math.max(db, this.level - 0.55)
    // The background is learnt quickly when it gets quieter and slowly when louder, or speech would become noise.
    this.floor = clamp(this.floor + (db - this.floor) * (db < this.floor ? 0.08 : 0.0006), -100, -20)
    const threshold = this.mode === 'auto' ? clamp(this.floor + 22, -50, -30) : this.thresholdDb
    this.open = this.decide(db, threshold, frame / this.rate, output.length)
    this.render(input, output, this.open ? 1 : 0, 10 ** (this.automaticGain(db, threshold) / 20))

    if (frame - this.lastReport < this.rate * REPORT_S) return null
    this.lastReport = frame
    return { level: this.level, threshold, open: this.open, floor: this.floor }
  }

  private decide(db: number, threshold: number, now: number, block: number): boolean {
    if (this.mode === 'open') return true
    if (this.mode === 'ptt') return this.ptt
    this.above = db >= threshold ? this.above + 1 : 0
    const sustained = this.above >= Math.ceil((SUSTAIN_S * this.rate) / block)
    const goesOn = now < this.holdUntil && db >= threshold - 3
    if (sustained || goesOn) this.holdUntil = now + HOLD_S
    return now < this.holdUntil
  }

  private automaticGain(db: number, threshold: number): number {
    if (!this.agc) return (this.agcDb = 0)
    if (this.open && db >= threshold) {
      this.speech += (db - this.speech) * 0.02
      const wanted = clamp(SPEECH_DB - this.speech, -6, 12)
      this.agcDb += clamp(wanted - this.agcDb, -0.05, 0.05)
    }
    return this.agcDb
  }

  private render(input: Float32Array | undefined, output: Float32Array, target: number, boost: number): void {
    const { ring, lookAhead } = this
    const size = ring.length
    const speed = target > this.gain ? this.attack : this.release
    // Push-to-talk doesn't fade: releasing the key cuts at once.
    if (this.mode === 'ptt') this.gain = target
    for (let i = 0; i < output.length; i++) {
      ring[this.at] = input?.[i] ?? 0
      const delayed = ring[(this.at + size - lookAhead) % size]
      this.at = (this.at + 1) % size
      this.gain += (target - this.gain) * speed
      output[i] = limited(delayed * this.gain * boost)
    }
  }
}
