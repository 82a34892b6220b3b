/*
 * Turns one step of a track into scheduled sounds: drums, bass, chord stabs and lead. The synth's
 * timer calls `playStep` slightly ahead of time with the step's exact start and a running count,
 * and nothing is remembered here between calls. The lead goes through a table of instruments, some
 * struck with a fixed or capped length, others held for the whole note.
 */
import { noteFrequency } from './notes.ts'
import type { LeadInstrument, Track } from './tracks.ts'
import {
  after,
  type Cue,
  envelope,
  filter,
  glide,
  hiHat,
  kick,
  oscillator,
  run,
  SILENCE,
  snare,
  tone,
} from './voices.ts'

/**
 * Four bars. A track needs as many lead entries as this, and a chord for each bar.
 */
export const LOOP_STEPS = 64
const BAR_STEPS = 16

/** A sixteenth note, in seconds. */
export const stepLength = (track: Track): number => 60 / track.bpm / 4

type Lead = (cue: Cue, hertz: number, length: number) => void

interface HeldVoice {
  wave: OscillatorType
  /** One oscillator for each, as a factor of the pitch. */
  tunings: number[]
  vibratoHz: number
  /**
   * A share of the pitch: 0.012 at 440 Hz sways by about 5 Hz either way.
   */
  vibratoDepth: number
  cutoff: number
  peak: number
  attack: number
}

const held =
  ({ wave, tunings, vibratoHz, vibratoDepth, cutoff, peak, attack }: HeldVoice): Lead =>
  (cue, hertz, length) => {
    // The minimum puts the release at 0.05 s or later, after the slowest attack of 0.03 s.
    const end = Math.max(0.08, 0.95 * length)
    const level = envelope(cue, SILENCE, [attack, peak])
    // Silent at `end` + 0.06, before the oscillators stop at `end` + 0.1, so the note does not
    // break off.
    glide(level.gain, cue.time + end - 0.03, 0.8 * peak, [0.09, SILENCE])
    const mouth = filter(cue, 'lowpass', cutoff, 2)
    glide(mouth.frequency, cue.time, 0.4 * cutoff, [0.05, cutoff], [length, 0.5 * cutoff])
    mouth.connect(level)

    const vibrato = cue.ctx.createGain()
    vibrato.gain.value = vibratoDepth * hertz
    oscillator(cue, 'sine', vibratoHz, end + 0.1).connect(vibrato)
    for (const tuning of tunings) {
      const voice = oscillator(cue, wave, hertz * tuning, end + 0.1)
      // A signal connected to a frequency is added to it, so all the voices sway together round
      // their own pitch.
      vibrato.connect(voice.frequency)
      voice.connect(mouth)
    }
  }

const REEDS = { wave: 'sawtooth', vibratoHz: 5, vibratoDepth: 0.004 } as const

const LEADS: Record<LeadInstrument, Lead> = {
  marimba(cue, hertz) {
    tone(cue, hertz, 0.32, 'sine', 0.42, 6000)
    tone(cue, 4 * hertz, 0.06, 'sine', 0.08, 8000)
  },
  pizz: (cue, hertz) => tone(cue, hertz, 0.14, 'triangle', 0.4, 3000),
  chip(cue, hertz, length) {
    tone(cue, hertz, Math.min(length, 0.22), 'square', 0.14, 4200)
    tone(cue, 2 * hertz, 0.05, 'square', 0.04, 6000)
  },
  twang: held({
    wave: 'square',
    tunings: [1],
    vibratoHz: 6,
    vibratoDepth: 0.012,
    cutoff: 1500,
    peak: 0.13,
    attack: 0.01,
  }),
  accordion: held({ ...REEDS, tunings: [1, 1.006], cutoff: 2000, peak: 0.11, attack: 0.01 }),
  brass: held({ ...REEDS, tunings: [1, 0.997], cutoff: 2600, peak: 0.16, attack: 0.03 }),
}

/** `onBeat` is the step's time without swing; `count` runs on through the loops. */
export function playStep(onBeat: Cue, track: Track, count: number): void {
  const { drums, leadInst } = track
  const length = stepLength(track)
  const step = count % LOOP_STEPS
  // Swing delays the odd steps only, by a share of a step: at 120 bpm, 0.2 makes 0.025 s.
  const cue = step % 2 ? after(onBeat, length * track.swing) : onBeat
  const bar = Math.floor(step / BAR_STEPS)
  const position = step % BAR_STEPS
  const chord = track.chords[bar]

  if (drums.k[position] === 'x') kick(cue)
  if (drums.s[position] === 'x') snare(cue, leadInst === 'pizz' ? 0.35 : 0.7)
  if (drums.h[position] === 'x') hiHat(cue, leadInst === 'twang' ? 0.25 : 0.4)

  const bass = track.bass(bar, position, chord)
  if (bass !== null)
    tone(cue, noteFrequency(bass), 1.8 * length, leadInst === 'accordion' ? 'square' : 'triangle', 0.55, 700)

  if (track.stabs.includes(position)) {
    const stabLength = (leadInst === 'brass' ? 2.4 : 1.1) * length
    // A gap of 0 sounds the chord's notes together.
    run(cue, chord, 0, stabLength, 'sawtooth', 0.07, leadInst === 'pizz' ? 1400 : 1900)
  }

  // Null for a rest and also for a held step, whose time is already in the `len` of its note.
  const note = track.lead[step]
  if (note) LEADS[leadInst](cue, noteFrequency(note.n), length * note.len)
}
