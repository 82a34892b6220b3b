import { noteFrequency } from './notes.ts'

/** Where a sound goes, and when on the audio clock it starts. */
export interface Cue {
  ctx: BaseAudioContext
  bus: AudioNode
  time: number
}

/** An exponential ramp can neither start nor end at 0. */
export const SILENCE = 0.0001
const NOISE_S = 2

export const after = (cue: Cue, seconds: number): Cue => ({ ...cue, time: cue.time + seconds })

const noiseBuffers = new WeakMap<BaseAudioContext, AudioBuffer>()

function noiseBuffer(ctx: BaseAudioContext): AudioBuffer {
  let buffer = noiseBuffers.get(ctx)
  if (!buffer) {
    buffer = ctx.createBuffer(1, ctx.sampleRate * NOISE_S, ctx.sampleRate)
    const samples = buffer.getChannelData(0)
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1
    noiseBuffers.set(ctx, buffer)
  }
  return buffer
}

/** Starts at `first` and moves exponentially through each [seconds after the start, value]. */
export function glide(param: AudioParam, time: number, first: number, ...points: [number, number][]): void {
  param.setValueAtTime(first, time)
  for (const [seconds, value] of points) param.exponentialRampToValueAtTime(value, time + seconds)
}

export function envelope({ ctx, bus, time }: Cue, first: number, ...points: [number, number][]): GainNode {
  const node = ctx.createGain()
  glide(node.gain, time, first, ...points)
  node.connect(bus)
  return node
}

export function oscillator(
  { ctx, time }: Cue,
  wave: OscillatorType,
  hertz: number,
  length: number,
): OscillatorNode {
  const node = ctx.createOscillator()
  node.type = wave
  node.frequency.value = hertz
  node.start(time)
  node.stop(time + length)
  return node
}

export function filter({ ctx }: Cue, type: BiquadFilterType, hertz: number, resonance = 1): BiquadFilterNode {
  const node = ctx.createBiquadFilter()
  node.type = type
  node.frequency.value = hertz
  node.Q.value = resonance
  return node
}

export function tone(
  cue: Cue,
  hertz: number,
  length: number,
  wave: OscillatorType,
  peak: number,
  cutoff: number,
): void {
  oscillator(cue, wave, hertz, length + 0.05)
    .connect(filter(cue, 'lowpass', cutoff))
    .connect(envelope(cue, SILENCE, [0.008, peak], [Math.max(0.05, length), SILENCE]))
}

/** Tones by note number, `gap` seconds apart. */
export function run(
  cue: Cue,
  notes: number[],
  gap: number,
  length: number,
  wave: OscillatorType,
  peak: number,
  cutoff: number,
): void {
  notes.forEach((note, index) =>
    tone(after(cue, gap * index), noteFrequency(note), length, wave, peak, cutoff),
  )
}

export function noise(
  cue: Cue,
  length: number,
  type: BiquadFilterType,
  hertz: number,
  gain: number,
  resonance = 1,
): void {
  const source = cue.ctx.createBufferSource()
  source.buffer = noiseBuffer(cue.ctx)
  // A long burst that starts late in the buffer would be cut off.
  source.loop = true
  source.connect(filter(cue, type, hertz, resonance)).connect(envelope(cue, gain, [length, SILENCE]))
  source.start(cue.time, Math.random() * 1.5)
  source.stop(cue.time + length + 0.02)
}

/** Times are seconds after the start: the pitch arrives `by`, the sound is gone at `fade`. */
interface Sweep {
  wave?: OscillatorType
  from: number
  to: number
  by: number
  gain: number
  /** Swells to its gain by then, instead of starting with it. */
  swell?: number
  fade: number
  stop: number
}

export function sweep(cue: Cue, { wave = 'sine', from, to, by, gain, swell, fade, stop }: Sweep): void {
  const voice = oscillator(cue, wave, from, stop)
  glide(voice.frequency, cue.time, from, [by, to])
  voice.connect(
    swell ? envelope(cue, SILENCE, [swell, gain], [fade, SILENCE]) : envelope(cue, gain, [fade, SILENCE]),
  )
}

export const kick = (cue: Cue, gain = 0.9) =>
  sweep(cue, { from: 150, to: 42, by: 0.18, gain, fade: 0.26, stop: 0.3 })

export function snare(cue: Cue, gain: number): void {
  noise(cue, 0.16, 'bandpass', 1900, gain, 0.8)
  tone(cue, 190, 0.09, 'triangle', gain * 0.5, 2000)
}

export const hiHat = (cue: Cue, gain: number) => noise(cue, 0.04, 'highpass', 7500, gain)
