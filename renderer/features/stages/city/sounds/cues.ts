import { type Bus, openBus } from '#core/sound/bus.ts'
import { cueAudioContext } from '#core/sound/play-cue.ts'

/** Silent when the user's sounds are off; a sound that fails is left out. */
const cue = (loudness: number, recipe: (bus: Bus) => void) => (): void => {
  try {
    const context = cueAudioContext()
    if (context) recipe(openBus(context, loudness))
  } catch {
    // The game goes on without it.
  }
}

function repeat(count: number, play: (at: number) => void): void {
  for (let at = 0; at < count; at++) play(at)
}

/** Hertz, start and length. */
// prettier-ignore
const FANFARE = [
  [523, 0, 0.18], [523, 0.2, 0.12], [523, 0.34, 0.12], [659, 0.48, 0.5], [587, 1, 0.18], [659, 1.2, 0.18], [784, 1.4, 1.1],
]

export const CITY_CUES = {
  shot: cue(2.4, ({ tone, noise, echo }) => {
    noise(2500, 0, 0.08, { filter: 'highpass', volume: 1.4 })
    noise(3000, 0, 0.45, { filter: 'lowpass', to: 300, volume: 1.2 })
    tone(140, 0, 0.35, { to: 40, volume: 1.3 })
    echo(0.18, 0.32).noise(1400, 0, 0.3, { filter: 'lowpass', to: 200, volume: 0.6 })
  }),
  // A lullaby, an owl and crickets.
  night: cue(0.9, ({ tone }) => {
    for (const [at, hz] of [392, 311, 262].entries())
      tone(hz, 0.32 * at, 1.6, { wave: 'triangle', volume: 0.5, attack: 0.25 })
    tone(131, 0, 2.4, { volume: 0.35, attack: 0.6 })
    tone(430, 1.3, 0.28, { to: 380, volume: 0.45, attack: 0.06 })
    tone(420, 1.7, 0.55, { to: 350, volume: 0.45, attack: 0.08 })
    repeat(9, (chirp) => {
      const start = 2 + 0.22 * chirp + 0.03 * (chirp % 3)
      repeat(3, (pulse) => tone(4300, start + 0.035 * pulse, 0.025, { volume: 0.12 }))
    })
  }),
  // A rising chord and birds.
  day: cue(0.9, ({ tone }) => {
    for (const [at, hz] of [262, 330, 392, 523].entries())
      tone(hz, 0.16 * at, 1.1, { wave: 'triangle', volume: 0.45, attack: 0.08 })
    repeat(6, (chirp) => {
      const start = 0.7 + 0.17 * chirp + (chirp >= 3 ? 0.25 : 0)
      tone(2600 + 500 * (chirp % 2), start, 0.09, { to: 3800 + 300 * (chirp % 3), volume: 0.18 })
    })
  }),
  heal: cue(0.8, ({ tone }) => {
    for (const [at, hz] of [784, 988, 1175, 1568, 1976].entries()) tone(hz, 0.07 * at, 0.5, { volume: 0.35 })
    tone(523, 0, 1.2, { wave: 'triangle', volume: 0.3, attack: 0.1 })
  }),
  revive: cue(0.9, ({ tone, noise }) => {
    tone(220, 0, 0.8, { wave: 'sawtooth', to: 880, volume: 0.12, attack: 0.05 })
    noise(800, 0, 0.8, { to: 6000, q: 3, volume: 0.35 })
    for (const hz of [523, 659, 784, 1047])
      tone(hz, 0.75, 1.3, { wave: 'triangle', volume: 0.32, attack: 0.03 })
  }),
  death: cue(1.1, ({ tone, noise }) => {
    for (const [at, hz] of [294, 277, 220].entries())
      tone(hz, 0.42 * at, at < 2 ? 0.4 : 1.6, { wave: 'triangle', volume: 0.55 })
    tone(73, 0.84, 2, { volume: 0.6 })
    noise(500, 0.84, 1.6, { filter: 'lowpass', volume: 0.3 })
  }),
  vote: cue(0.9, ({ tone, noise }) => {
    noise(1800, 0, 0.06, { q: 4 })
    tone(600, 0, 0.07, { volume: 0.4 })
  }),
  gavel: cue(1.6, ({ tone, noise }) => {
    for (const start of [0, 0.28]) {
      tone(160, start, 0.25, { to: 70 })
      noise(900, start, 0.12, { q: 2, volume: 0.9 })
    }
  }),
  drumroll: cue(0.8, ({ tone, noise }) => {
    let start = 0
    repeat(26, (hit) => {
      noise(1200, start, 0.05, { q: 1.5, volume: 0.35 + 0.02 * hit })
      start += Math.max(0.035, 0.09 - 0.003 * hit)
    })
    noise(5000, start, 1.2, { filter: 'highpass', volume: 0.9 })
    tone(98, start, 0.6, { volume: 0.8 })
  }),
  townWin: cue(0.9, ({ tone }) => {
    for (const [hz, start, length] of FANFARE) {
      tone(hz, start, length, { wave: 'square', volume: 0.16 })
      tone(hz / 2, start, length, { wave: 'triangle', volume: 0.3 })
    }
  }),
  killersWin: cue(1, ({ tone }) => {
    for (const hz of [220, 262, 330, 415]) tone(hz, 0, 2.4, { wave: 'sawtooth', volume: 0.08, attack: 0.4 })
    tone(55, 0, 2.6, { volume: 0.6, attack: 0.3 })
    repeat(4, (laugh) =>
      tone(190 - 12 * laugh, 1 + 0.2 * laugh, 0.15, { wave: 'sawtooth', to: 120, volume: 0.12 }),
    )
  }),
  tick: cue(0.6, ({ noise }) => noise(4000, 0, 0.03, { filter: 'highpass', volume: 0.7 })),
}

export type CityCue = keyof typeof CITY_CUES
