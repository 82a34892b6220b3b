const SCALE = 'C D EF G A B'
const CHORD_STEPS: Record<string, number[]> = {
  '': [0, 4, 7, 12],
  m: [0, 3, 7, 12],
  7: [0, 4, 7, 10],
  m7: [0, 3, 7, 10],
  maj7: [0, 4, 7, 11],
}

/** Splits `F#4` or `Bbmaj7` into the semitones above C and the rest. */
function readLetter(sign: string): [semitones: number, rest: string] {
  const [, letter, accidental, rest] = /^([A-G])([#b]?)(.*)$/.exec(sign)!
  return [SCALE.indexOf(letter) + (accidental === '#' ? 1 : accidental === 'b' ? -1 : 0), rest]
}

/** As a MIDI number: `A4` is 69. */
export function pitchOf(note: string): number {
  const [semitones, octave] = readLetter(note)
  return semitones + 12 * (Number(octave) + 1)
}

export const hertzOf = (pitch: number): number => 440 * 2 ** ((pitch - 69) / 12)

/** The four tones of a chord, its root in the octave from `lowest` up. */
export function chordTones(chord: string, lowest: number): number[] {
  const [semitones, kind] = readLetter(chord)
  const root = lowest + ((semitones - (lowest % 12) + 12) % 12)
  return CHORD_STEPS[kind].map((step) => root + step)
}

/** What begins in a row of signs, where and for how long, in eighths. */
export function strokesOf(signs: string[]): { sign: string; at: number; length: number }[] {
  return signs.flatMap((sign, at) => {
    if (sign === '-' || sign === '.') return []
    let length = 1
    while (signs[at + length] === '-') length++
    return { sign, at, length }
  })
}
