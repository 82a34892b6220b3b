/*
 * Plays the short sounds of fishing. `fishingSound` takes voices that count from the context's
 * current time, and the recipe in `SOUNDS` schedules all its notes at once, so the starts in a
 * recipe are seconds after the call. The keys of `SOUNDS` give both the type and the list of
 * names, so a new recipe needs no entry elsewhere.
 */
import { cueAudioContext } from '#core/sound/play-cue.ts'
import { type LakeVoices, lakeVoices, NOTE_HZ } from './lake-voices.ts'

const { F3, G3, A3, C4, D4, E4, F4, G4, A4, B4, C5, D5, E5, G5, C6 } = NOTE_HZ

const SOUNDS = {
  cast({ lakeNoise, lakeChord, bobberPlop }: LakeVoices) {
    lakeNoise(900, 0, 0.45, 0.05, { q: 2, to: 3200 })
    lakeChord([G4, B4, D5], 0.02, 0.5, 0.05, 0.03)
    // Falls just after the swish of the cast, which ends at 0.45 s.
    bobberPlop(0.55, 0.12)
  },
  bite({ lakeChord, bobberPlop }: LakeVoices) {
    lakeChord([G4, D5, G5], 0, 0.22, 0.12, 0.02)
    lakeChord([G4, D5, G5], 0.16, 0.3, 0.12, 0.02)
    bobberPlop(0, 0.06)
  },
  hook({ lakeNoise, lakeTone, lakeChord }: LakeVoices) {
    const notes = [C4, E4, G4, C5]
    lakeNoise(1400, 0, 0.3, 0.06, { q: 0.7, to: 500 })
    // The single notes begin at 0, 0.07, 0.14 and 0.21 s and still ring when the chord of the same
    // notes comes in at 0.3 s.
    for (const [nth, hz] of notes.entries()) lakeTone(hz, 0.07 * nth, 0.4, 0.09)
    lakeChord(notes, 0.3, 0.6, 0.12, 0.01)
  },
  caught({ lakeChord, lakeTone }: LakeVoices) {
    lakeChord([F4, A4, C5], 0, 0.3, 0.12, 0.025)
    lakeChord([G4, B4, D5], 0.2, 0.3, 0.12, 0.025)
    // `lakeChord` divides the volume by the root of the number of notes: 0.18 over five gives
    // about 0.08 for each, little more than the 0.07 in the chords of three before.
    lakeChord([C4, E4, G4, B4, E5], 0.42, 1.2, 0.18, 0.04)
    lakeTone(C6, 0.62, 0.8, 0.04, 'sine')
  },
  legendary({ lakeChord, lakeTone }: LakeVoices) {
    const steps = [
      [F3, C4, F4, A4],
      [G3, D4, G4, B4],
      [A3, E4, A4, C5],
    ]
    for (const [nth, notes] of steps.entries()) lakeChord(notes, 0.28 * nth, 0.35, 0.14, 0.03)
    lakeChord([C4, G4, C5, E5, G5, D5], 0.86, 1.8, 0.22, 0.05)
    // The table of notes ends at C6, so higher ones are doubled from an octave below: 2 * 659.25
    // is 1318.5 Hz.
    for (const [nth, hz] of [C6, 2 * E5, 2 * G5].entries()) lakeTone(hz, 1.1 + 0.12 * nth, 0.9, 0.035, 'sine')
  },
  escaped({ lakeTone, lakeChord, lakeNoise }: LakeVoices) {
    for (const [nth, hz] of [E5, C5, A4].entries()) lakeTone(hz, 0.14 * nth, 0.45, 0.08)
    lakeChord([A3, C4, E4], 0.4, 1, 0.12, 0.05)
    lakeNoise(1100, 0, 0.35, 0.05, { q: 0.6, to: 400 })
  },
  missed({ lakeTone, lakeChord }: LakeVoices) {
    lakeTone(G4, 0, 0.3, 0.07)
    lakeTone(E4, 0.16, 0.45, 0.07)
    lakeChord([A3, C4, E4], 0.16, 0.6, 0.06, 0.03)
  },
  reelIn({ lakeNoise, lakeChord }: LakeVoices) {
    lakeNoise(2600, 0, 0.35, 0.035, { q: 3, to: 900 })
    lakeChord([D4, G4, A4], 0.05, 0.3, 0.06, 0.02)
    // A semitone above F4, about 370 Hz, as the table holds no sharps.
    lakeChord([D4, 1.059 * F4, A4], 0.25, 0.45, 0.06, 0.02)
  },
  levelup({ lakeTone, lakeChord }: LakeVoices) {
    for (const [nth, hz] of [C5, E5, G5, C6].entries()) lakeTone(hz, 0.09 * nth, 0.5, 0.08)
    lakeChord([C4, E4, G4, C5, E5], 0.4, 1.4, 0.16, 0.03)
  },
}

export type FishingSound = keyof typeof SOUNDS

export const FISHING_SOUNDS = Object.keys(SOUNDS) as FishingSound[]

/** A sound that fails is left out: fishing goes on without it. */
export function fishingSound(name: FishingSound, openContext = cueAudioContext): void {
  try {
    const context = openContext()
    if (context) SOUNDS[name](lakeVoices(context))
  } catch {
    // It is only not heard.
  }
}
