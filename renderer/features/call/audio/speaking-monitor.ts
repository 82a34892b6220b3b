/*
 * Turns the levels of voices into changes between speaking and silent. LevelMeters calls hear for
 * each voice every 50 ms, and hear calls onChange just when the state flips, so a listener gets
 * true and false in turn.
 */
import { LevelMeters } from './level-meters.ts'

const SPEECH_DB = -52
const HOLD_MS = 280

/** Tells who speaks. It listens in where the voices are played, since a graph of its own would cost as much again. */
export class SpeakingMonitor {
  private readonly onChange: (identity: string, speaking: boolean) => void
  private readonly voices = new Map<string, { lastLoud: number; speaking: boolean }>()
  private readonly meters = new LevelMeters(1024, (identity, db) => this.hear(identity, db))

  constructor(onChange: (identity: string, speaking: boolean) => void) {
    this.onChange = onChange
  }

  add(identity: string, voice: AnalyserNode): void {
    this.remove(identity)
    // Puts the last loud moment a full hold before time zero, so a new voice starts out silent.
    this.voices.set(identity, { lastLoud: -HOLD_MS, speaking: false })
    this.meters.add(identity, voice)
  }

  remove(identity: string): void {
    const voice = this.voices.get(identity)
    this.voices.delete(identity)
    this.meters.remove(identity)
    if (voice?.speaking) this.onChange(identity, false)
  }

  private hear(identity: string, db: number): void {
    const voice = this.voices.get(identity)!
    const now = performance.now()
    if (db > SPEECH_DB) voice.lastLoud = now
    const speaking = now - voice.lastLoud < HOLD_MS
    if (speaking === voice.speaking) return
    voice.speaking = speaking
    this.onChange(identity, speaking)
  }

  close(): void {
    // Going through remove reports false for whoever is still speaking.
    for (const identity of [...this.voices.keys()]) this.remove(identity)
    this.meters.close()
  }
}
