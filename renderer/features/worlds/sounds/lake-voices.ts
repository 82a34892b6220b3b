import { voicesInto } from '#core/sound/bus.ts'
import { softNoise } from './soft-noise.ts'

const LEVEL = 0.8

export const NOTE_HZ = {
  C3: 130.81,
  E3: 164.81,
  F3: 174.61,
  G3: 196,
  A3: 220,
  C4: 261.63,
  D4: 293.66,
  E4: 329.63,
  F4: 349.23,
  G4: 392,
  A4: 440,
  B4: 493.88,
  C5: 523.25,
  D5: 587.33,
  E5: 659.25,
  F5: 698.46,
  G5: 783.99,
  A5: 880,
  B5: 987.77,
  C6: 1046.5,
}

const masters = new WeakMap<BaseAudioContext, AudioNode>()

/** Through which all that is heard at the lake goes. */
export function lakeMaster(context: BaseAudioContext): AudioNode {
  let master = masters.get(context)
  if (!master) {
    master = new GainNode(context, { gain: LEVEL })
    master.connect(context.destination)
    masters.set(context, master)
  }
  return master
}

interface Ripple {
  q?: number
  /** The sound glides there. */
  to?: number
}

/** Starts and lengths are in seconds. */
export function lakeVoices(context: BaseAudioContext, input = lakeMaster(context)) {
  const { tone, noise } = voicesInto(context, input, context.currentTime, softNoise)

  /** With a fainter, shorter octave above it. */
  function lakeTone(
    hz: number,
    start: number,
    length: number,
    volume: number,
    wave: OscillatorType = 'triangle',
  ) {
    tone(hz, start, length, { wave, volume, attack: 0.015 })
    tone(2 * hz, start, 0.6 * length, { volume: volume / 4 })
  }
  function lakeNoise(hz: number, start: number, length: number, volume: number, { q = 1, to }: Ripple = {}) {
    noise(hz, start, length, { q, to, volume, attack: Math.min(0.05, length / 4) })
  }
  /** The notes together, each a little after the one before. */
  function lakeChord(notes: readonly number[], start: number, length: number, volume: number, apart = 0.045) {
    for (const [nth, hz] of notes.entries())
      lakeTone(hz, start + nth * apart, length, volume / Math.sqrt(notes.length))
  }
  /** The bobber falls into the water. */
  function bobberPlop(start: number, volume: number) {
    tone(620, start, 0.18, { to: 180, glide: 0.12, volume })
    lakeNoise(1800, start, 0.25, volume / 2, { q: 0.8, to: 700 })
  }
  return { tone, lakeTone, lakeNoise, lakeChord, bobberPlop }
}

export type LakeVoices = ReturnType<typeof lakeVoices>
