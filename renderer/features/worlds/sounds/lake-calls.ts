/*
 * Chooses and plays the calls heard around the lake. `drawCall` turns a chance and the time of day
 * into a name or nothing; `playCall` then runs that recipe at once on the given output. Chance
 * inside the recipes varies ripples and birds in pitch and timing, crickets in pitch only.
 */
import { type LakeVoices, lakeVoices } from './lake-voices.ts'

/** So that no call is like the other. */
const between = (least: number, most: number) => least + (most - least) * Math.random()

/** What is heard around the lake now and then. */
export const LAKE_CALLS = {
  ripple({ lakeNoise }: LakeVoices) {
    lakeNoise(between(500, 1000), 0, between(0.5, 1.1), 0.025, { q: 0.6, to: 300 })
  },
  birdChirp({ tone }: LakeVoices) {
    const pitch = between(2200, 3600)
    // Two, three or four, since 5 is never reached.
    const chirps = Math.floor(between(2, 5))
    for (let nth = 0; nth < chirps; nth++)
      tone(pitch * between(1, 1.15), nth * between(0.12, 0.18), 0.1, {
        to: pitch * between(0.75, 1.25),
        glide: 0.09,
        volume: 0.018,
        attack: 0.015,
      })
  },
  cricketTrill({ tone }: LakeVoices) {
    const pitch = between(4200, 4800)
    // Four pulses last 0.13 s, which leaves 0.19 s of rest before the next group.
    for (const group of [0, 0.32, 0.64])
      for (let pulse = 0; pulse < 4; pulse++)
        tone(pitch, group + 0.035 * pulse, 0.025, { volume: 0.008, attack: 0.005 })
  },
  frogCroak({ tone }: LakeVoices) {
    tone(140, 0, 0.22, { wave: 'sawtooth', to: 110, glide: 0.18, volume: 0.02, attack: 0.03 })
  },
}

export type LakeCall = keyof typeof LAKE_CALLS

/**
 * The limits add up and must rise, as the first one above the chance wins: 0.5 passes 0.3 and
 * gives a bird, while 0.75 or more gives nothing.
 */
const BY_DAY: readonly [upTo: number, call: LakeCall][] = [
  [0.3, 'ripple'],
  [0.75, 'birdChirp'],
]
const BY_NIGHT: readonly [upTo: number, call: LakeCall][] = [
  [0.3, 'ripple'],
  [0.7, 'cricketTrill'],
  [0.85, 'frogCroak'],
]

/** What chance, from 0 to 1, lets one hear; often nothing. */
export const drawCall = (chance: number, night: boolean): LakeCall | undefined =>
  (night ? BY_NIGHT : BY_DAY).find(([upTo]) => chance < upTo)?.[1]

const FROG_THROAT_HZ = 600

export function playCall(call: LakeCall, context: BaseAudioContext, output: AudioNode): void {
  if (call !== 'frogCroak') return LAKE_CALLS[call](lakeVoices(context, output))
  // A sawtooth is rich in overtones; the filter dulls them for the frog alone.
  const throat = new BiquadFilterNode(context, { type: 'lowpass', frequency: FROG_THROAT_HZ })
  throat.connect(output)
  LAKE_CALLS.frogCroak(lakeVoices(context, throat))
}
