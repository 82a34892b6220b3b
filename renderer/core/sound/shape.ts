/*
 * Restyles a cue's notes for a sound pack. A table holds one function for each pack, which builds
 * new notes from the given ones by scaling or shifting their fields, and some packs add notes when
 * a set names the cue. Nothing is drawn at random, so a cue comes out the same each time.
 */
import { fnv1a } from '#shared/random.ts'
import {
  BOOM_CUES,
  CLICK_CUES,
  MICRO_CUES,
  RESOLVE_CUES,
  SHIMMER_CUES,
  TACTILE_CUES,
  UNDERTONE_CUES,
} from './cue-sets.ts'
import type { Cue, Note } from './cues.ts'
import type { PackName } from './packs.ts'

/** A fixed number from 0 to 1 for each cue, another one for each salt. */
export const cueHash01 = (name: string, salt: number): number => fnv1a(name, salt) / 4294967295

type Shape = (cue: Cue, notes: readonly Note[], loop: boolean) => Note[]

/**
 * With a step of 0.04, 0.13 is 3.25 steps and becomes 0.12.
 */
const nearest = (value: number, step: number) => Math.round(value / step) * step
const even = (index: number) => index % 2 === 0
/** A note of the pack's own, before or after those of the cue. */
const extra = (semitone: number, length: number, glide: number, gain: number): Note => ({
  at: 0,
  semitone,
  length,
  glide,
  gain,
})

// Extra notes and moved starts would break a loop's rhythm, so a looping cue gets neither.
const SHAPES: Record<PackName, Shape> = {
  minimal: (_cue, notes) => notes.map((note) => ({ ...note })),

  soft: (_cue, notes, loop) =>
    notes.map((note, k) => ({
      ...note,
      at: loop ? note.at : note.at * 1.06 + k * 0.006,
      length: note.length * 1.13,
      semitone: note.semitone * 0.94,
    })),

  glass: (cue, notes, loop) => {
    const shaped = notes.map((note) => ({ ...note }))
    // The echo follows the cue's last note an octave higher. For a length of 0.25 it starts 0.07
    // later; from about 0.286 on, the cap of 0.08 holds.
    const last = notes.at(-1)
    if (last && !loop && SHIMMER_CUES.has(cue.name))
      shaped.push({
        ...last,
        at: last.at + Math.min(0.08, last.length * 0.28),
        semitone: last.semitone + 12,
        length: last.length * 0.68,
        gain: last.gain * 0.18,
      })
    return shaped
  },

  // Without the floor, a length under 0.02 would round to nothing. It applies before the factor:
  // 0.045 snaps to 0.04, is raised to 0.06 and ends as 0.0492.
  arcade: (_cue, notes, loop) =>
    notes.map((note, k) => ({
      ...note,
      at: loop ? note.at : nearest(note.at, 0.04),
      length: Math.max(0.06, nearest(note.length, 0.04)) * 0.82,
      semitone: Math.round(note.semitone) + (even(k) ? 0 : 0.25),
    })),

  mechanical: (cue, notes, loop) => {
    const shaped = notes.map((note) => ({ ...note, length: note.length * 0.62, gain: note.gain * 0.82 }))
    if (!loop && CLICK_CUES.has(cue.name)) shaped.unshift(extra(-12, 0.055, -3, 0.28))
    return shaped
  },

  organic: (cue, notes, loop) => {
    const shaped = notes.map((note, k) => ({
      ...note,
      at: loop ? note.at : note.at + k * 0.009,
      semitone: note.semitone + (even(k) ? -0.16 : 0.11),
    }))
    // The undertone copies the cue's own first note, without the detuning above: semitone 12 gives
    // -0.08, not -0.24.
    const first = notes[0]
    if (first && !loop && UNDERTONE_CUES.has(cue.name))
      shaped.splice(1, 0, {
        ...first,
        at: first.at + 0.018,
        semitone: first.semitone - 12.08,
        length: first.length * 0.52,
        gain: first.gain * 0.2,
      })
    return shaped
  },

  dreamy: (cue, notes, loop) =>
    notes.flatMap((note, k) => {
      const at = loop ? note.at : note.at * 1.08
      const shaped = { ...note, at, length: note.length * 1.18, gain: note.gain * 0.78 }
      if (loop || !SHIMMER_CUES.has(cue.name)) return [shaped]
      // Ghosts trail their notes by 0.07, 0.082, 0.094 and so on. Each stands right after its note
      // in the list, so the list need not be in order of time.
      const ghost = {
        ...note,
        at: at + 0.07 + k * 0.012,
        semitone: note.semitone + 12.02,
        length: note.length * 0.82,
        gain: note.gain * 0.13,
      }
      return [shaped, ghost]
    }),

  // A note without glide gets one, upwards at even places and downwards at odd ones. The first
  // note keeps its full gain.
  scifi: (_cue, notes, loop) =>
    notes.map((note, k) => ({
      at: loop ? note.at : nearest(note.at, 0.01),
      length: note.length * 0.72,
      semitone: note.semitone + (even(k) ? -0.04 : 0.16),
      glide: note.glide ? note.glide * 0.58 : even(k) ? 0.45 : -0.25,
      gain: k === 0 ? note.gain : note.gain * 0.9,
    })),

  rubber: (_cue, notes, loop) =>
    notes.map((note, k) => ({
      at: loop ? note.at : note.at * 0.98 + k * 0.004,
      length: note.length * 0.84,
      semitone: note.semitone + (even(k) ? -0.18 : 0.08),
      glide: note.glide * 0.52,
      gain: k === 0 ? note.gain : note.gain * 0.88,
    })),

  cinematic: (cue, notes, loop) => {
    const shaped = notes.map((note) => ({ ...note, length: note.length * 1.16, gain: note.gain * 0.72 }))
    if (notes.length && !loop && BOOM_CUES.has(cue.name)) {
      // Measured before the stretching by 1.16. Without notes the maximum would be -Infinity,
      // hence the check above.
      const longest = Math.max(...notes.map((note) => note.length))
      shaped.push(extra(-24, Math.min(0.38, longest), -2, 0.28))
    }
    return shaped
  },

  studio: (cue, notes, loop) => {
    const shaped = notes.map((note) => ({
      ...note,
      at: loop ? note.at : note.at * 0.92,
      length: note.length * 0.82,
      gain: note.gain * (loop ? 0.55 : 0.8),
    }))
    // Taken from the shaped notes, so the echo's factors come on top of the pack's: a gain of 1
    // becomes 0.8, then 0.08. A cue in both sets gets only the note in front.
    const last = shaped.at(-1)
    if (!last || loop) return shaped
    if (TACTILE_CUES.has(cue.name)) shaped.unshift(extra(-12, 0.045, -2, 0.12))
    else if (RESOLVE_CUES.has(cue.name))
      shaped.push({
        ...last,
        at: last.at + 0.055,
        semitone: last.semitone + 12,
        length: last.length * 0.55,
        gain: last.gain * 0.1,
      })
    return shaped
  },

  zen: (cue, notes, loop) => {
    // Gives each cue its own small, fixed deviation: as h goes from 0 to 1, the pitch moves from
    // -0.11 to 0.11 semitones and starts shrink to between 0.9 and 0.925.
    const h = cueHash01(cue.name, 0)
    const micro = MICRO_CUES.has(cue.name)
    const length = (micro && !loop ? 0.46 : 0.68) * (0.96 + h * 0.05)
    const gain = loop ? 0.32 : micro ? 0.48 : 0.52
    return notes.map((note, k) => ({
      at: loop ? note.at : note.at * (0.9 + h * 0.025) + k * 0.002,
      length: note.length * length,
      semitone: note.semitone + (h - 0.5) * 0.22 + (even(k) ? -0.035 : 0.025),
      glide: note.glide * 0.28,
      gain: note.gain * gain,
    }))
  },
}

/** The cue's notes as the pack plays them, in the cue's own time; the given ones stay as they are. */
export const shapeNotesForPack = (pack: PackName, cue: Cue, notes: readonly Note[], loop: boolean): Note[] =>
  SHAPES[pack](cue, notes, loop)
