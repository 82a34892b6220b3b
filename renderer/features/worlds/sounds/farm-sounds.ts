import { voicesInto } from '#core/sound/bus.ts'
import { cueAudioContext } from '#core/sound/play-cue.ts'
import { softNoise } from './soft-noise.ts'

const LEVEL = 0.55
/** Nothing on the farm is shriller. */
const BRIGHTEST_HZ = 2400

type Substance = 'stone' | 'wood' | 'plant'

function substanceOf(kind: string): Substance {
  if (kind.startsWith('pedra')) return 'stone'
  return ['toco', 'tronco', 'arbusto'].includes(kind) ? 'wood' : 'plant'
}

/** So that one sound after the other is never the same. */
const randomPitch = () => 0.92 + 0.16 * Math.random()

interface Burst {
  at?: number
  /** Lets only what lies around the frequency pass, this narrowly; else all that lies below. */
  band?: number
}

/** Tools, harvests and notices, made as they play. Without a context they are silent. Times are in seconds. */
export function createFarmSounds(openContext: () => BaseAudioContext | null) {
  let output: { context: BaseAudioContext; input: AudioNode } | null = null

  function outputOf(context: BaseAudioContext): AudioNode {
    if (output?.context !== context) {
      const input = new GainNode(context, { gain: LEVEL })
      const dull = new BiquadFilterNode(context, { type: 'lowpass', frequency: BRIGHTEST_HZ })
      input.connect(dull).connect(context.destination)
      output = { context, input }
    }
    return output.input
  }

  function voices(pitch = 1) {
    const context = openContext()
    if (!context) return null
    const { tone, noise } = voicesInto(context, outputOf(context), context.currentTime, softNoise)
    return {
      burst: (hz: number, length: number, volume: number, { at = 0, band }: Burst = {}) =>
        noise(hz * pitch, at, length, {
          filter: band ? 'bandpass' : 'lowpass',
          q: band ?? 0.7,
          volume,
          attack: 0.012,
        }),
      sweep: (from: number, to: number, length: number, volume: number) =>
        tone(from * pitch, 0, length, { to: to * pitch, volume, attack: 0.015 }),
      notes: (pitches: number[], begin: number, apart: number, length: number, volume: number) => {
        for (const [nth, hz] of pitches.entries())
          tone(hz, begin + nth * apart, length, { volume, attack: 0.015 })
      },
    }
  }
  type Voices = NonNullable<ReturnType<typeof voices>>

  const HITS: Record<Substance, (voices: Voices) => void> = {
    stone({ sweep, burst }) {
      sweep(320, 210, 0.12, 0.12)
      burst(900, 0.1, 0.22)
    },
    wood({ sweep, burst }) {
      sweep(170, 110, 0.15, 0.2)
      burst(650, 0.08, 0.16)
    },
    plant: ({ burst }) => burst(1300, 0.14, 0.14, { band: 0.6 }),
  }
  const BREAKS: Record<Substance, (voices: Voices) => void> = {
    stone: ({ burst }) => burst(500, 0.3, 0.28),
    wood({ sweep, burst }) {
      sweep(140, 70, 0.28, 0.2)
      burst(450, 0.2, 0.18, { at: 0.02 })
    },
    plant: ({ burst }) => burst(1100, 0.2, 0.14, { band: 0.6 }),
  }

  /** A sound that fails is left out. */
  const sound =
    <Details extends unknown[]>(recipe: (voices: Voices, ...details: Details) => void, varies = false) =>
    (...details: Details): void => {
      try {
        const made = voices(varies ? randomPitch() : 1)
        if (made) recipe(made, ...details)
      } catch {
        // The farm goes on without it.
      }
    }

  return {
    /** A tool strikes debris, or a rock of the cave. */
    playHitSound: sound((voices, kind: string) => HITS[substanceOf(kind)](voices), true),
    /** It breaks. */
    playBreakSound: sound((voices, kind: string) => {
      BREAKS[substanceOf(kind)](voices)
      voices.notes([392, 494, 587], 0.06, 0.06, 0.3, 0.035)
    }),
    /** Earth is tilled, or made even again. */
    playThudSound: sound(({ burst, sweep }) => {
      burst(520, 0.16, 0.24)
      sweep(120, 80, 0.12, 0.12)
    }, true),
    /** Water. */
    playSwooshSound: sound(({ burst }) => {
      burst(900, 0.35, 0.12, { band: 0.5 })
      burst(600, 0.3, 0.1, { at: 0.05 })
    }, true),
    /** Something small went well: eaten, cooked, planted. */
    playEatSound: sound(({ sweep, burst }) => {
      sweep(260, 200, 0.1, 0.08)
      burst(500, 0.08, 0.1)
    }, true),
    /** A harvest, or what animals made. */
    playCollectSound: sound(({ burst, notes }) => {
      burst(700, 0.18, 0.16)
      notes([330, 415, 494], 0.05, 0.05, 0.32, 0.04)
    }),
    /** News, a purchase, a machine that starts. */
    playNoticeSound: sound(({ notes }) => {
      notes([523], 0, 0, 0.22, 0.05)
      notes([659], 0.08, 0, 0.3, 0.05)
    }),
    /** A refusal. */
    playBlockedSound: sound(({ burst }) => burst(700, 0.12, 0.08)),
    /** A level, a prize, a cure. */
    playFanfareSound: sound(({ notes }) => notes([392, 494, 587, 784], 0, 0.09, 0.55, 0.05)),
  }
}

export type FarmSounds = ReturnType<typeof createFarmSounds>

export const {
  playHitSound,
  playBreakSound,
  playThudSound,
  playSwooshSound,
  playEatSound,
  playCollectSound,
  playNoticeSound,
  playBlockedSound,
  playFanfareSound,
} = createFarmSounds(cueAudioContext)
