/*
 * Makes the cinematic's sounds from noise and tones, through one shared gain that sets the level
 * for all of them. Each cue opens the context, gets helpers tied to that gain and plays its
 * recipe; if opening fails, it does nothing. `hush` and `stop` fade the shared gain to 0. After a
 * fade has run out, only `start` and `meadow` bring the level back up, so one of them has to come
 * before other sounds can be heard.
 */
import { voicesInto } from '#core/sound/bus.ts'
import { cueAudioContext } from '#core/sound/play-cue.ts'

const LEVEL = 0.9
const MEADOW_LEVEL = 0.8
/**
 * Form losses beyond the fifth repeat the last pitch.
 */
const TICKS = [880, 740, 622, 523, 392]
/** Seconds into the meadow, and the pitch. */
const CHIRPS = [
  [1.6, 2600],
  [2.1, 3100],
  [3.4, 2800],
  [3.9, 3300],
  [5.2, 2500],
  [5.6, 3000],
] as const

interface Voice {
  /**
   * Counted from the moment the cue is played; 0 if left out.
   */
  at?: number
  to?: number
  volume: number
  attack?: number
}

/** The cinematic's sounds, made as they play. Without a context they are silent. All times are in seconds. */
export function createAwakeningSound(openContext: () => BaseAudioContext | null) {
  // Made by the first cue and then kept. Until then there is nothing to fade.
  let master: GainNode | null = null
  // Set by `fadeOut` and reset by the next cue. It tells a fade from the meadow's rise, which is a
  // ramp on the same gain.
  let isFading = false

  /** A new sound ends the fading out that is under way. The meadow's rise goes on: halfway it would stay as quiet. */
  function open() {
    try {
      // Asked for at each cue, so a context that is not there yet is simply tried again next time.
      const context = openContext()
      if (!context) return null
      if (!master) {
        master = new GainNode(context, { gain: LEVEL })
        master.connect(context.destination)
      }
      if (isFading) master.gain.cancelScheduledValues(context.currentTime)
      isFading = false
      const voices = voicesInto(context, master)
      // `level` and `now` are for the cues that set the shared gain themselves.
      return {
        level: master.gain,
        now: context.currentTime,
        // The default attack is a third of a short noise, but at most 0.2 s: 0.1 s for one of 0.3
        // s.
        noise: (
          hz: number,
          length: number,
          {
            at = 0,
            attack = Math.min(0.2, length / 3),
            ...voice
          }: Voice & { filter?: BiquadFilterType; q?: number },
        ) => voices.noise(hz, at, length, { filter: 'lowpass', q: 0.8, attack, ...voice }),
        tone: (
          wave: OscillatorType,
          hz: number,
          length: number,
          { at = 0, attack = 0.02, ...voice }: Voice,
        ) => voices.tone(hz, at, length, { wave, attack, ...voice }),
      }
    } catch {
      // The scene goes on without it.
      return null
    }
  }
  type Opened = NonNullable<ReturnType<typeof open>>

  // Wraps a recipe so that callers pass only its own parameters. `hush` and `stop` are left
  // unwrapped: opening would end the very fade they start, and could create a gain just to silence
  // it.
  const cue =
    <Params extends unknown[]>(recipe: (voices: Opened, ...params: Params) => void) =>
    (...params: Params): void => {
      const voices = open()
      if (voices) recipe(voices, ...params)
    }

  function fadeOut(seconds: number): void {
    if (!master) return
    const { gain, context } = master
    const now = context.currentTime
    // The order counts: drop what was planned, pin the gain at its present value, then ramp.
    // Without the pin the ramp would reckon from an earlier event and the level could jump.
    gain.cancelScheduledValues(now)
    gain.setValueAtTime(gain.value, now)
    gain.linearRampToValueAtTime(0, now + seconds)
    isFading = true
  }

  return {
    start: cue(({ level, now }) => void level.setValueAtTime(LEVEL, now)),
    rumble: cue(({ noise, tone }, length: number, volume: number = 0.5) => {
      // Swells for the first 40 percent: a rumble of 3.2 s peaks after 1.28 s.
      const attack = 0.4 * length
      noise(90, length, { to: 45, q: 1.2, volume, attack })
      tone('sine', 48, length, { to: 34, volume: 0.7 * volume, attack })
    }),
    crackle: cue(({ noise, tone }, length: number = 1.2) => {
      // Nine clicks of 0.05 to 0.11 s, strewn over the length by chance, so no two crackles are
      // alike. The tone below rises under them and holds them together.
      for (let click = 0; click < 9; click++)
        noise(2200 + 2800 * Math.random(), 0.05 + 0.06 * Math.random(), {
          filter: 'highpass',
          volume: 0.14 + 0.1 * Math.random(),
          at: length * Math.random(),
          attack: 0.005,
        })
      tone('sawtooth', 180, length, { to: 520, volume: 0.07, attack: 0.8 * length })
    }),
    roar: cue(({ noise, tone }) => {
      noise(380, 1.5, { filter: 'bandpass', to: 140, q: 1.4, volume: 0.55, attack: 0.15 })
      tone('sawtooth', 120, 1.4, { to: 62, volume: 0.2, attack: 0.12 })
      tone('square', 84, 1.2, { to: 50, volume: 0.1, at: 0.05, attack: 0.1 })
      noise(120, 0.5, { to: 50, volume: 0.7, attack: 0.01 })
    }),
    charge: cue(({ noise, tone }, length: number = 1.6) => {
      // Both tones climb three octaves, one octave apart, and swell almost to the end.
      tone('sawtooth', 110, length, { to: 880, volume: 0.12, attack: 0.9 * length })
      tone('sine', 220, length, { to: 1760, volume: 0.12, attack: 0.9 * length })
      noise(400, length, { filter: 'bandpass', to: 4200, q: 3, volume: 0.2, attack: 0.8 * length })
    }),
    beam: cue(({ noise, tone }) => {
      noise(1800, 1.2, { filter: 'bandpass', to: 500, q: 1.1, volume: 0.5, attack: 0.02 })
      tone('sawtooth', 900, 0.9, { to: 160, volume: 0.2, attack: 0.01 })
      tone('sine', 70, 0.8, { to: 40, volume: 0.5, attack: 0.01 })
    }),
    /** Lower with each form that the pet loses. */
    tick: cue(({ tone }, form: number) => {
      const hz = TICKS[Math.min(form, TICKS.length - 1)]!
      // Each voice sinks a little as it sounds: for the second loss from 740 to about 710 Hz, with
      // a fainter one an octave above.
      tone('sine', hz, 0.5, { to: 0.96 * hz, volume: 0.16, attack: 0.01 })
      tone('triangle', 2 * hz, 0.35, { to: 1.9 * hz, volume: 0.06, at: 0.02, attack: 0.01 })
    }),
    suck: cue(({ noise, tone }, length: number = 1.8) => {
      // The noise rises while the tone falls, and both swell for at least half of the length.
      noise(300, length, { filter: 'bandpass', to: 3000, q: 2, volume: 0.4, attack: 0.6 * length })
      tone('sawtooth', 300, length, { to: 40, volume: 0.12, attack: 0.5 * length })
    }),
    whoosh: cue(({ noise, tone }) => {
      // The peak comes late, after 1.2 of 1.5 s.
      noise(200, 1.5, { filter: 'bandpass', to: 5200, q: 1.5, volume: 0.6, attack: 1.2 })
      tone('sine', 120, 1.5, { to: 900, volume: 0.18, attack: 1.2 })
    }),
    hush: (ms = 250): void => fadeOut(ms / 1000),
    meadow: cue(({ level, now, noise, tone }) => {
      // Sets the gain to 0 first, as the rise needs a fixed start. The first chirp, at 1.6 s, thus
      // sounds at about 0.51 of full gain.
      level.setValueAtTime(0, now)
      level.linearRampToValueAtTime(MEADOW_LEVEL, now + 2.5)
      noise(500, 9, { to: 900, q: 0.5, volume: 0.07, attack: 3 })
      // A chirp is two notes, one up and one down: 2600 to 3510 Hz, then 0.13 s later 3380 to
      // 2730.
      for (const [at, hz] of CHIRPS) {
        tone('sine', hz, 0.11, { to: 1.35 * hz, volume: 0.035, at, attack: 0.01 })
        tone('sine', 1.3 * hz, 0.12, { to: 1.05 * hz, volume: 0.03, at: at + 0.13, attack: 0.01 })
      }
    }),
    chime: cue(({ tone }) => {
      // `entries` gives each note its index, so they follow 0.16 s apart and the last begins at
      // 0.48 s while the others still ring.
      for (const [at, hz] of [523, 659, 784, 1047].entries())
        tone('sine', hz, 1.8, { volume: 0.05, at: 0.16 * at, attack: 0.05 })
    }),
    confirm: cue(({ noise, tone }) => {
      tone('sine', 392, 0.9, { volume: 0.12 })
      tone('sine', 587, 1.2, { volume: 0.1, at: 0.1 })
      tone('sine', 784, 1.6, { volume: 0.08, at: 0.2 })
      noise(800, 1.2, { filter: 'bandpass', to: 6000, q: 1, volume: 0.2, attack: 0.9 })
    }),
    hover: cue(({ tone }) => tone('sine', 700, 0.12, { to: 780, volume: 0.05, attack: 0.01 })),
    // The gain node is kept, so a later `start` can use it again.
    stop: (): void => fadeOut(0.4),
  }
}

export type AwakeningSound = ReturnType<typeof createAwakeningSound>

/**
 * One instance for all who import it, so they share the gain and its fades. The function itself is
 * handed over: no context is asked for until a sound is played.
 */
export const awakeningSound = createAwakeningSound(cueAudioContext)
