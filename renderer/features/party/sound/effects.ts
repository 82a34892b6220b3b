/*
 * Builds each sound effect of the party out of a few short tones, noises, sweeps and kicks. An
 * effect gets a cue, which carries the audio context, the bus and the start time, and schedules
 * all its parts at once; `after` shifts the cue for the later ones, so no timers are involved.
 * `synth.ts` wraps each entry in a method of the same name that supplies the cue.
 */
import { after, type Cue, kick, noise, run, sweep, tone } from './voices.ts'
import { noteFrequency } from './notes.ts'

/**
 * A `tone` by note number instead of hertz: 69 gives 440 Hz, and 12 more doubles it.
 */
function note(
  cue: Cue,
  number: number,
  length: number,
  wave: OscillatorType,
  peak: number,
  cutoff: number,
): void {
  tone(cue, noteFrequency(number), length, wave, peak, cutoff)
}

/**
 * Each start is counted from the first cue, not from the one before: with a gap of 0.06 s, index
 * 25 starts at 1.5 s.
 */
function repeat(cue: Cue, times: number, gap: number, play: (cue: Cue, index: number) => void): void {
  for (let index = 0; index < times; index++) play(after(cue, gap * index), index)
}

const SHIMMER = [74, 79, 83, 86, 91]

/**
 * An entry may take one option after the cue, and it must be optional: the wrapper in `synth.ts`
 * passes on a single argument, which is undefined when the caller gives none. Keep effects shorter
 * than `REST_AFTER_MS` there, or with no track playing the context is suspended before they end.
 */
export const EFFECTS = {
  tick: (cue) => tone(cue, 1320, 0.05, 'square', 0.12, 4000),
  tickHigh: (cue) => tone(cue, 1760, 0.08, 'square', 0.16, 5000),
  go(cue) {
    run(cue, [72, 76, 79, 84], 0.05, 0.3, 'square', 0.16, 4000)
    noise(cue, 0.4, 'highpass', 3000, 0.25)
  },
  pop: (cue) => tone(cue, 520, 0.12, 'sine', 0.5, 6000),
  // In the sweeps of this table the times keep the order `by`, `fade`, `stop`, so that the glide
  // is over before the sound has faded, and the sound has faded before it stops.
  pick: (cue) => sweep(cue, { from: 420, to: 900, by: 0.09, gain: 0.35, fade: 0.12, stop: 0.15 }),
  swap(cue) {
    noise(cue, 0.18, 'bandpass', 1200, 0.3, 2)
    tone(after(cue, 0.06), 660, 0.1, 'triangle', 0.3, 5000)
    tone(after(cue, 0.12), 880, 0.12, 'triangle', 0.3, 5000)
  },
  curtain: (cue) => noise(cue, 0.9, 'lowpass', 900, 0.45),
  rustle(cue) {
    // The random delay of up to 0.05 s is less than the gap of 0.13 s, so the bursts stay in order
    // but lose their regular beat.
    repeat(cue, 7, 0.13, (burst) =>
      noise(after(burst, Math.random() * 0.05), 0.12, 'bandpass', 600 + Math.random() * 1800, 0.35, 1.5),
    )
    kick(after(cue, 0.3), 0.4)
    kick(after(cue, 0.7), 0.35)
  },
  zap(cue) {
    sweep(cue, { wave: 'sawtooth', from: 1800, to: 140, by: 0.28, gain: 0.3, fade: 0.3, stop: 0.32 })
    noise(cue, 0.08, 'highpass', 4000, 0.4)
  },
  hit(cue) {
    kick(cue, 1.2)
    noise(cue, 0.5, 'lowpass', 1400, 0.8)
    run(after(cue, 0.08), [84, 79, 76], 0.07, 0.12, 'square', 0.1, 5000)
  },
  fall: (cue) => sweep(cue, { from: 1100, to: 160, by: 1.1, gain: 0.22, fade: 1.2, stop: 1.25 }),
  lock(cue) {
    kick(cue, 0.8)
    tone(cue, 220, 0.18, 'square', 0.25, 1200)
    noise(after(cue, 0.02), 0.06, 'highpass', 5000, 0.4)
  },
  point(cue) {
    note(cue, 88, 0.08, 'square', 0.14, 6000)
    note(after(cue, 0.07), 93, 0.18, 'square', 0.14, 6000)
  },
  wrong(cue) {
    tone(cue, 220, 0.18, 'square', 0.18, 1500)
    tone(after(cue, 0.12), 174, 0.25, 'square', 0.18, 1500)
  },
  whoosh: (cue) => noise(cue, 0.35, 'bandpass', 900, 0.6, 0.7),
  catch(cue) {
    kick(cue, 0.6)
    tone(cue, 330, 0.1, 'triangle', 0.3, 3000)
  },
  boing: (cue) => sweep(cue, { from: 180, to: 720, by: 0.25, gain: 0.35, fade: 0.35, stop: 0.4 }),
  step: (cue) => noise(cue, 0.05, 'lowpass', 600, 0.12),
  boom(cue) {
    kick(cue, 1.6)
    kick(after(cue, 0.05), 1.2)
    noise(cue, 1.6, 'lowpass', 900, 1.2)
    noise(cue, 0.25, 'highpass', 2500, 0.6)
    tone(cue, 55, 1.2, 'sine', 0.8, 400)
  },
  sizzle: (cue) => noise(cue, 0.25, 'highpass', 5000, 0.08),
  press(cue) {
    noise(cue, 0.04, 'bandpass', 2400, 0.5)
    kick(cue, 0.35)
    tone(after(cue, 0.03), 880, 0.09, 'square', 0.12, 3200)
  },
  blank(cue) {
    noise(cue, 0.18, 'highpass', 3000, 0.18)
    tone(cue, 180, 0.2, 'sawtooth', 0.08, 900)
  },
  beat(cue) {
    kick(cue, 0.5)
    kick(after(cue, 0.16), 0.35)
  },
  // Grows louder stroke by stroke, from 0.12 at the first to 0.12 + 0.012 × 25 = 0.42 at the last.
  drumroll: (cue) =>
    repeat(cue, 26, 0.06, (burst, index) => noise(burst, 0.06, 'bandpass', 1700, 0.12 + 0.012 * index, 0.8)),
  fanfare(cue) {
    run(cue, [67, 72, 76, 79], 0.09, 0.16, 'sawtooth', 0.12, 3500)
    // Four notes 0.09 s apart take 0.36 s, so the long top note comes in as the fifth of the run.
    // Change the gap and this delay has to follow.
    note(after(cue, 0.36), 84, 0.8, 'sawtooth', 0.12, 3500)
    noise(after(cue, 0.36), 0.9, 'highpass', 6000, 0.25)
  },
  sad(cue) {
    run(cue, [62, 61, 60], 0.32, 0.3, 'sawtooth', 0.12, 1200)
    // As in the fanfare, the delay is the run's length: 3 × 0.32 = 0.96 s.
    note(after(cue, 0.96), 59, 0.9, 'sawtooth', 0.12, 1200)
  },
  box: (cue) => run(cue, [76, 79, 83, 88], 0.045, 0.12, 'square', 0.12, 6000),
  punch(cue) {
    sweep(cue, { from: 120, to: 900, by: 0.18, gain: 0.3, fade: 0.22, stop: 0.25 })
    // The blow lands at 0.16 s, just before the sweep reaches its top at 0.18 s, so the two run
    // together.
    kick(after(cue, 0.16), 1.1)
    noise(after(cue, 0.16), 0.15, 'lowpass', 1800, 0.7)
  },
  pew: (cue) =>
    sweep(cue, { wave: 'square', from: 1400, to: 300, by: 0.12, gain: 0.16, fade: 0.14, stop: 0.16 }),
  slip(cue) {
    sweep(cue, { wave: 'triangle', from: 900, to: 140, by: 0.5, gain: 0.3, fade: 0.55, stop: 0.6 })
    noise(after(cue, 0.45), 0.3, 'lowpass', 700, 0.6)
  },
  puff: (cue) => noise(cue, 1.1, 'lowpass', 600, 0.9),
  whistle: (cue) => sweep(cue, { from: 2200, to: 500, by: 0.9, gain: 0.1, swell: 0.2, fade: 0.95, stop: 1 }),
  clang(cue) {
    kick(cue, 1.3)
    // The upper pitches are no whole multiples of the lowest (1174 / 523 is about 2.24), which the
    // ear takes for struck metal rather than one clear note.
    for (const hertz of [523, 787, 1174, 1655]) tone(cue, hertz, 0.9, 'triangle', 0.12, 8000)
    noise(cue, 0.5, 'lowpass', 1500, 0.8)
  },
  // Even turns give 440 Hz, odd ones 330. Each tone lasts 0.01 s longer than the gap, so the next
  // begins before it ends.
  warble: (cue) =>
    repeat(cue, 8, 0.08, (each, index) => tone(each, index % 2 ? 330 : 440, 0.09, 'sine', 0.2, 4000)),
  portal(cue) {
    run(cue, [72, 79, 84, 91], 0.06, 0.4, 'sine', 0.12, 8000)
    noise(cue, 0.6, 'bandpass', 3000, 0.2, 3)
  },
  shield(cue) {
    note(cue, 64, 0.5, 'sine', 0.25, 4000)
    note(after(cue, 0.05), 71, 0.5, 'sine', 0.18, 4000)
  },
  drop: (cue) => tone(cue, 260, 0.12, 'triangle', 0.25, 2000),
  // More strength makes both layers louder and higher. At 0.6 the first is centred on 920 Hz with
  // a level of 0.46, the second on 1440 Hz with 0.24.
  gust(cue, strength: number = 0.6) {
    noise(cue, 1.4, 'bandpass', 500 + 700 * strength, 0.25 + 0.35 * strength, 0.6)
    noise(after(cue, 0.25), 1.1, 'bandpass', 900 + 900 * strength, 0.12 + 0.2 * strength, 1.2)
  },
  eject(cue) {
    sweep(cue, { from: 120, to: 1400, by: 0.5, gain: 0.3, fade: 0.6, stop: 0.65 })
    kick(cue, 0.9)
  },
  // Each level lifts both notes by three semitones and keeps them seven apart: 79 and 86 at level
  // 1, 82 and 89 at level 2.
  ding(cue, level: number = 1) {
    note(cue, 76 + 3 * level, 0.18, 'sine', 0.3, 8000)
    note(after(cue, 0.06), 83 + 3 * level, 0.25, 'sine', 0.18, 8000)
  },
  mark(cue) {
    tone(cue, 660, 0.06, 'square', 0.14, 5000)
    tone(after(cue, 0.05), 990, 0.1, 'square', 0.14, 5000)
  },
  cut(cue) {
    sweep(cue, { wave: 'sawtooth', from: 900, to: 90, by: 0.35, gain: 0.22, fade: 0.4, stop: 0.42 })
    noise(after(cue, 0.05), 0.3, 'lowpass', 1200, 0.5)
  },
  // `toReversed` returns a copy; reversing in place would turn the shared scale round for later
  // calls.
  shimmer: (cue, up: boolean = true) =>
    run(cue, up ? SHIMMER : SHIMMER.toReversed(), 0.05, 0.35, 'sine', 0.08, 9000),
  plop(cue) {
    tone(cue, 180, 0.1, 'sine', 0.45, 2000)
    noise(cue, 0.05, 'lowpass', 900, 0.3)
  },
  blast(cue) {
    kick(cue, 1.2)
    noise(cue, 0.8, 'lowpass', 1300, 0.85)
    noise(cue, 0.18, 'highpass', 3000, 0.35)
    tone(cue, 70, 0.6, 'sine', 0.5, 500)
  },
  crumble: (cue) =>
    repeat(cue, 4, 0.05, (burst) => noise(burst, 0.09, 'bandpass', 500 + Math.random() * 900, 0.25, 1.4)),
  power: (cue) => run(cue, [72, 76, 79, 84, 88], 0.04, 0.1, 'square', 0.11, 7000),
  curse(cue) {
    run(cue, [70, 66, 63, 58], 0.09, 0.16, 'sawtooth', 0.12, 1800)
    noise(cue, 0.5, 'bandpass', 400, 0.2, 3)
  },
  kickB(cue) {
    kick(cue, 0.7)
    tone(cue, 420, 0.08, 'triangle', 0.2, 3000)
  },
  coin(cue) {
    note(cue, 83, 0.06, 'square', 0.12, 7000)
    note(after(cue, 0.05), 88, 0.2, 'square', 0.12, 7000)
  },
} satisfies Record<string, (cue: Cue) => void>

/**
 * Taken from the table, so a new entry also becomes a typed method of `partySynth.fxs`.
 */
export type EffectName = keyof typeof EFFECTS
