export interface MelodyNote {
  /** The note's number: middle C is 60. */
  n: number
  /** In steps. */
  len: number
}

const PITCHES = ['C', 'C#', 'D', 'D#', 'E', 'F', 'F#', 'G', 'G#', 'A', 'A#', 'B']
const MIDDLE_C = 60

export function noteNumber(name: string): number {
  const [, pitch, octave] = /^([A-G]#?)(-?\d)$/.exec(name) ?? []
  return PITCHES.includes(pitch) ? PITCHES.indexOf(pitch) + (Number(octave) + 1) * 12 : MIDDLE_C
}

export const noteFrequency = (note: number): number => 440 * 2 ** ((note - 69) / 12)

/** One word a step: a note's name, "_" to hold it, or "-" for a rest. */
export function parseMelody(text: string): (MelodyNote | null)[] {
  const words = text.split(/\s+/).filter(Boolean)
  return words.map((word, step) => {
    if (word === '-' || word === '_') return null
    let len = 1
    while (words[step + len] === '_') len++
    return { n: noteNumber(word), len }
  })
}
