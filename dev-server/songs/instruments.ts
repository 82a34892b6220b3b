import { mulberry32 } from '#shared/random.ts'
import { hertzOf } from './notation.ts'

export const SAMPLE_RATE = 32_000
const TURN = 2 * Math.PI

interface Instrument {
  /** The strength of each harmonic. */
  harmonics: number[]
  /** Seconds. */
  attack: number
  release: number
  /** Per second. Higher harmonics fade sooner, as those of a string do. */
  fade: number
  /** Share of the frequency. */
  vibrato?: number
}

const INSTRUMENTS = {
  bass: { harmonics: [1, 0.5, 0.2, 0.06], attack: 0.008, release: 0.06, fade: 1.4 },
  piano: { harmonics: [1, 0.4, 0.16, 0.08], attack: 0.006, release: 0.2, fade: 1.6 },
  guitar: { harmonics: [1, 0.6, 0.35, 0.16, 0.1], attack: 0.004, release: 0.1, fade: 3.2 },
  bell: { harmonics: [1, 0.06, 0, 0.2], attack: 0.003, release: 0.4, fade: 3.5 },
  accordion: {
    harmonics: [0.7, 0.4, 0.3, 0.14, 0.1],
    attack: 0.025,
    release: 0.07,
    fade: 0.2,
    vibrato: 0.002,
  },
  flute: { harmonics: [1, 0.28, 0.1, 0.03], attack: 0.03, release: 0.09, fade: 0.35, vibrato: 0.005 },
  chip: {
    harmonics: [0.9, 0, 0.28, 0, 0.13, 0, 0.05],
    attack: 0.006,
    release: 0.06,
    fade: 0.6,
    vibrato: 0.004,
  },
} satisfies Record<string, Instrument>

export type InstrumentName = keyof typeof INSTRUMENTS

const sampled = (seconds: number, sampleAt: (time: number) => number) =>
  new Float32Array(Math.round(seconds * SAMPLE_RATE)).map((_, at) => sampleAt(at / SAMPLE_RATE))

export function playNote(name: InstrumentName, pitch: number, seconds: number): Float32Array {
  const { harmonics, attack, release, fade, vibrato = 0 }: Instrument = INSTRUMENTS[name]
  const step = (TURN * hertzOf(pitch)) / SAMPLE_RATE
  const levels = [...harmonics]
  const kept = harmonics.map((_, at) => Math.exp((-fade * (1 + 0.6 * at)) / SAMPLE_RATE))
  let phase = 0
  return sampled(seconds + release, (time) => {
    phase += vibrato ? step * (1 + vibrato * Math.min(1, time * 3) * Math.sin(TURN * 5.4 * time)) : step
    let sum = 0
    for (let at = 0; at < levels.length; at++) sum += (levels[at] *= kept[at]) * Math.sin(phase * (at + 1))
    return sum * Math.min(1, time / attack, (seconds + release - time) / release)
  })
}

export function playDrums() {
  const random = mulberry32(1)
  const noise = () => random() * 2 - 1
  return {
    kick: sampled(
      0.3,
      (time) => Math.sin(TURN * (52 * time + 2.2 * (1 - Math.exp(-35 * time)))) * Math.exp(-18 * time),
    ),
    snare: sampled(
      0.2,
      (time) => (0.55 * noise() + 0.6 * Math.sin(TURN * 200 * time)) * Math.exp(-34 * time),
    ),
    shaker: sampled(0.1, (time) => noise() * Math.min(1, time / 0.008) * Math.exp(-65 * time)),
  }
}
