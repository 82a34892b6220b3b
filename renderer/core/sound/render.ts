/*
 * Computes a compiled cue's samples by plain arithmetic, without an audio context. The length is
 * worked out first, then each sample is mixed from tones, noise and clicks and panned to two
 * channels; cues that don't loop get an echo and a fade, and one gain brings both channels to the
 * target loudness. Phases, filters and noise generators carry over from sample to sample, so
 * samples must be made in order. The noise is seeded from the pack and cue names, which makes the
 * result repeatable.
 */
import { clamp } from '#shared/numbers.ts'
import { fnv1a, mulberry32 } from '#shared/random.ts'
import type { CompiledCue, CompiledNote } from './compile.ts'
import type { Waveform } from './packs.ts'

export interface RenderedCue {
  sampleRate: number
  /** Seconds. */
  duration: number
  left: Float32Array<ArrayBuffer>
  right: Float32Array<ArrayBuffer>
  /** The largest absolute sample. */
  peak: number
}

const TURN = 2 * Math.PI

/** The cue's samples: for the same cue and rate the same ones every time. */
export function renderCue(cue: CompiledCue, sampleRate = 44_100): RenderedCue {
  // At least one sample, because an audio buffer can't have length 0.
  const count = Math.max(1, Math.round(soundingTime(cue) * sampleRate))
  const left = new Float32Array(count)
  const right = new Float32Array(count)
  synthesize(cue, sampleRate, left, right)
  // A loop gets neither, as a fade would leave a gap at each turn. The echo comes before the fade,
  // so that its tail ends in silence too.
  if (!cue.loop) {
    for (const channel of [left, right]) {
      if (cue.echo > 0) addEcho(channel, cue.echo, sampleRate)
      fadeOut(channel, sampleRate)
    }
  }
  const loudest = Math.max(peakOf(left), peakOf(right))
  // A peak of 0.1 with a target of 0.42 would need 4.2 times; the cap makes it 2.2, so the result
  // peaks at 0.22. Sharing the gain between the channels keeps the panning.
  const gain = loudest > 0 ? Math.min(2.2, targetPeak(cue) / loudest) : 1
  for (let i = 0; i < count; i++) {
    left[i]! *= gain
    right[i]! *= gain
  }
  const peak = Math.max(peakOf(left), peakOf(right))
  return { sampleRate, duration: count / sampleRate, left, right, peak }
}

function soundingTime(cue: CompiledCue): number {
  if (cue.loop) return cue.duration
  // The 0 covers a cue without notes. With a last end of 0.2 s, an echo of 0.11 and a longer
  // `duration`, an ordinary cue lasts 0.2 + 0.06 + 0.024 + 0.176 = 0.46 s.
  const lastEnd = Math.max(0, ...cue.notes.map((note) => note.at + note.length))
  const body = Math.min(cue.duration, lastEnd + (cue.pack === 'zen' ? 0.12 : 0.06))
  return body + (cue.cue === 'typing' ? 0.048 : 0.024) + 1.6 * cue.echo
}

function targetPeak({ cue, pack, loop }: CompiledCue): number {
  const zen = pack === 'zen'
  if (cue === 'typing') return zen ? 0.15 : 0.28
  if (loop) return zen ? 0.18 : 0.32
  if (cue === 'hover') return zen ? 0.15 : 0.3
  return zen ? 0.28 : 0.42
}

function synthesize(cue: CompiledCue, rate: number, left: Float32Array, right: Float32Array): void {
  const { notes, decay, brightness, bitDepth } = cue
  const zen = cue.pack === 'zen'
  const attack = cue.loop ? Math.max(0.0018, cue.attack) : cue.attack
  // Each note's phase is added up step by step, because its frequency moves; phase taken as
  // frequency times time would go wrong during a glide.
  const phases = new Float64Array(notes.length)
  const breathNoise = mulberry32(fnv1a(`${cue.pack}:${cue.cue}`))
  // Coefficient of a one-pole low-pass filter whose cut-off rises with brightness: 0.5 gives 2920
  // Hz.
  const lowPass = 1 - Math.exp((-TURN * (520 + 4800 * brightness)) / rate)
  const steps = 2 ** bitDepth
  const materials = cue.paper + cue.brush + cue.wood + cue.chime > 0 ? materialLayers(cue) : null
  let low = 0

  for (let i = 0; i < left.length; i++) {
    const time = i / rate
    let tonal = 0
    let breath = 0
    let click = 0
    for (let n = 0; n < notes.length; n++) {
      const note = notes[n]!
      const at = time - note.at
      if (at < 0 || at > note.length) continue
      const frequency = frequencyAt(note, at, cue.elasticity)
      const phase = (phases[n]! += (TURN * frequency) / rate)
      tonal += tone(cue, phase, frequency / rate, at) * envelope(at, note.length, attack, decay) * note.gain
      // The noise starts within 4 ms and falls by a steeper power than the tone, so it dies away
      // sooner.
      breath += envelope(at, note.length, Math.min(0.004, attack), Math.max(2.35, 1.25 * decay)) * note.gain
      click += (1 - Math.exp(-800 * at)) * Math.exp(-at * (105 + 170 * brightness)) * note.gain
    }

    // Drawn for every sample, with or without a sounding note, so the sequence doesn't depend on
    // the notes.
    const white = 2 * breathNoise() - 1
    low += (white - low) * lowPass
    const high = white - low
    const noise =
      (high * (0.52 + 0.28 * brightness) + low * (0.18 - 0.08 * brightness)) *
      cue.noise *
      Math.min(1.4, breath)
    const clicks = high * cue.transient * Math.min(1.35, click)

    let mix = zen
      ? 0.58 * tonal + 0.1 * noise + 0.08 * clicks + 0.34 * (materials?.(time) ?? 0)
      : 0.62 * tonal + 0.32 * noise + 0.3 * clicks
    // With a depth of 8 there are 256 steps to 1, so 0.3 becomes 77 / 256.
    if (bitDepth < 16) mix = Math.round(mix * steps) / steps
    const sample = zen ? mix : softClip(mix)
    // Constant-power panning: -1 is fully left, 1 fully right, and 0 gives both sides about 0.707.
    const angle = ((panAt(cue, time) + 1) * Math.PI) / 4
    left[i] = sample * Math.cos(angle)
    right[i] = sample * Math.sin(angle)
  }
}

/** The note's glide, with a springy wobble that dies away. */
function frequencyAt(
  { frequency, endFrequency, length }: CompiledNote,
  at: number,
  elasticity: number,
): number {
  // Equal times give equal intervals: from 400 to 800 Hz, halfway is about 566 Hz. Both
  // frequencies must be above zero.
  const glided = frequency * (endFrequency / frequency) ** (at / length)
  if (!elasticity) return glided
  // Elasticity counts in semitones, so 1 starts the note about 6 % sharp.
  return glided * 2 ** ((elasticity * Math.exp(-19 * at) * Math.cos(TURN * 12.5 * at)) / 12)
}

function tone(cue: CompiledCue, phase: number, step: number, at: number): number {
  const offset = cue.fmDepth > 0 ? Math.sin(phase * cue.fmRatio) * cue.fmDepth * Math.exp(-7.5 * at) : 0
  let sum = 0
  for (const [multiple, amplitude] of cue.harmonics)
    sum += oscillator(phase * multiple + offset, cue.waveform, Math.min(0.49, step * multiple)) * amplitude
  return sum
}

/** `step` is the part of a cycle that one sample covers. */
function oscillator(phase: number, waveform: Waveform, step: number): number {
  const cycles = phase / TURN
  const part = cycles - Math.floor(cycles)
  if (waveform === 'triangle') return 2 * Math.abs(2 * (cycles - Math.floor(cycles + 0.5))) - 1
  // A square wave jumps up at 0 and down at a half, so it needs two corrections.
  if (waveform === 'square')
    return (part < 0.5 ? 1 : -1) + smoothStep(part, step) - smoothStep((part + 0.5) % 1, step)
  if (waveform === 'saw') return 2 * part - 1 - smoothStep(part, step)
  return Math.sin(phase)
}

/** Rounds off a waveform's jump at `part` 0, which would otherwise alias (PolyBLEP). */
function smoothStep(part: number, step: number): number {
  if (step <= 0 || step >= 0.5) return 0
  // At the jump itself this gives -1, which brings a square wave from 1 to 0, midway between its
  // levels; one step later the correction is gone.
  if (part < step) {
    const n = part / step
    return 2 * n - n * n - 1
  }
  if (part > 1 - step) {
    const n = (part - 1) / step
    return n * n + 2 * n + 1
  }
  return 0
}

function envelope(at: number, length: number, attack: number, decay: number): number {
  if (at < attack) return at / Math.max(attack, 0.0001)
  // From 1 after the attack down to 0 at the note's end. Halfway, a decay of 2 leaves 0.25. The
  // small minimums prevent division by zero.
  return Math.max(0, 1 - (at - attack) / Math.max(length - attack, 0.0001)) ** decay
}

/**
 * Leaves 1 at 1 and lifts quieter values, 0.5 to about 0.64; louder ones level off below 1.2.
 */
const softClip = (value: number) => Math.tanh(1.2 * value) / Math.tanh(1.2)

/** A loop swings to `panTo` and back, so that its end meets its start. */
function panAt({ panFrom, panTo, duration, loop }: CompiledCue, time: number): number {
  const part = Math.min(1, time / Math.max(duration, 0.001))
  if (!loop) return panFrom + (panTo - panFrom) * part
  return (panFrom + panTo) / 2 - ((panTo - panFrom) / 2) * Math.cos(TURN * part)
}

/** Paper, brush, wood and bell under the notes; to be asked for every sample in order. */
function materialLayers({ cue, pack, notes, paper, brush, wood, chime }: CompiledCue) {
  const noise = mulberry32(fnv1a(`${pack}:${cue}:materials`))
  let fast = 0
  let middle = 0
  let slow = 0
  return (time: number): number => {
    const white = 2 * noise() - 1
    // Three low-pass filters of different speed. The difference of two is a band of noise: the
    // higher one serves paper, the lower one brush.
    fast += (white - fast) * 0.08
    middle += (white - middle) * 0.018
    slow += (white - slow) * 0.004
    let sum = 0
    for (const note of notes) {
      const at = time - note.at
      if (at < 0 || at > note.length) continue
      // A note of 0.1 s rustles for 0.062 s, and a long one for at most 0.075 s; never longer than
      // the note.
      if (paper)
        sum +=
          (fast - middle) * paper * rustle(at, Math.min(note.length, clamp(0.62 * note.length, 0.028, 0.075)))
      if (brush)
        sum +=
          (middle - slow) * brush * stroke(at, Math.min(note.length, clamp(0.95 * note.length, 0.045, 0.11)))
      if (wood && at <= clamp(0.8 * note.length, 0.09, 0.22))
        sum += knock(at, TURN * note.frequency * at) * wood
      if (chime && at <= clamp(1.25 * note.length, 0.16, 0.42))
        sum += ring(at, TURN * note.frequency * at) * chime
    }
    return sum
  }
}

/**
 * Two short crackles, at 24 % and 64 % of the width, under an arch that is zero at both ends.
 */
function rustle(at: number, width: number): number {
  if (at > width) return 0
  const part = at / width
  const crackle =
    0.16 +
    0.52 * Math.exp(-(((at - 0.24 * width) / 0.003) ** 2)) +
    0.24 * Math.exp(-(((at - 0.64 * width) / 0.005) ** 2))
  return Math.sin(Math.PI * part) ** 1.1 * (1 - 0.48 * part) * crackle
}

function stroke(at: number, width: number): number {
  if (at > width) return 0
  const part = at / width
  return Math.sin(Math.PI * part) ** 1.3 * (0.42 + 0.08 * part)
}

/**
 * Two partials below the note: at 440 Hz they lie near 136 and 207 Hz.
 */
const knock = (at: number, phase: number) =>
  (Math.sin(0.31 * phase) + 0.34 * Math.sin(0.47 * phase + 0.3)) *
  (1 - Math.exp(-480 * at)) *
  Math.exp(-18 * at)

/**
 * Partials above the note, near 884 and 1703 Hz for 440 Hz, dying away more slowly than the knock.
 */
const ring = (at: number, phase: number) =>
  (Math.sin(2.01 * phase) + 0.28 * Math.sin(3.87 * phase + 0.4)) *
  (1 - Math.exp(-520 * at)) *
  Math.exp(-7.4 * at)

function addEcho(channel: Float32Array, echo: number, rate: number): void {
  const delay = Math.floor((0.035 + 0.38 * echo) * rate)
  const feedback = Math.min(0.22, 1.65 * echo)
  // Works in place, so it reads samples that already hold an echo, and the repeats return ever
  // weaker: 0.18, then 0.033.
  for (let i = delay; i < channel.length; i++) channel[i]! += feedback * channel[i - delay]!
}

function fadeOut(channel: Float32Array, rate: number): void {
  const length = Math.min(channel.length, Math.round(0.028 * rate))
  // Counts back from the end, where the factor is 0, and reaches 1 at 28 ms before it or at the
  // start of a shorter channel.
  for (let left = 0; left < length; left++)
    channel[channel.length - 1 - left]! *= Math.sin((Math.PI / 2) * (left / Math.max(1, length - 1))) ** 2
}

function peakOf(channel: Float32Array): number {
  let peak = 0
  // A loop, since spreading this many samples into `Math.max` could overflow the call stack.
  for (const sample of channel) peak = Math.max(peak, Math.abs(sample))
  return peak
}
