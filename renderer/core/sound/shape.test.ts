/*
 * Pins down how packs change cues: a table checks the note count and chosen fields of one note,
 * and a second test puts every looping cue through every pack.
 */
import { expect, test } from 'vitest'
import { findCue, SOUND_CUES, type CueName } from './cues.ts'
import { SOUND_PACKS, type PackName } from './packs.ts'
import { shapeNotesForPack } from './shape.ts'

const shape = (pack: PackName, name: CueName) => {
  const cue = findCue(name)
  return shapeNotesForPack(pack, cue, cue.notes, cue.loop)
}

// Products show the cue's own value times the pack's factor: 0.12 * 1.16 is a length of 0.12 under
// cinematic. The next row's 0.2 is the cue's longest note, below the cap of 0.38.
test.each<[PackName, CueName, number, number, object]>([
  ['cinematic', 'receive', 4, 0, { length: 0.12 * 1.16, gain: 0.42 * 0.72 }],
  ['cinematic', 'receive', 4, 3, { at: 0, semitone: -24, length: 0.2, glide: -2, gain: 0.28 }],
  ['cinematic', 'mention', 3, 2, { semitone: 9 }],
  ['glass', 'mention', 4, 3, { at: 0.32 + 0.07, semitone: 21, length: 0.17, gain: 0.18 }],
  ['organic', 'receive', 4, 1, { at: 0.018, semitone: 12 - 12.08, gain: 0.42 * 0.2 }],
  ['studio', 'complete', 4, 3, { at: 0.46 * 0.92 + 0.055, length: 0.27 * 0.82 * 0.55, gain: 0.8 * 0.1 }],
  ['studio', 'snap', 3, 0, { semitone: -12, length: 0.045 }],
  ['arcade', 'open', 2, 1, { at: 0.2, length: 0.12 * 0.82, semitone: 12.25 }],
])('%s plays %s with %i notes; number %i is right', (pack, cue, count, index, note) => {
  const notes = shape(pack, cue)
  expect(notes).toHaveLength(count)
  // Only the fields in the row are compared, to ten decimals because such products aren't exact.
  for (const [key, value] of Object.entries(note))
    expect(notes[index]![key as 'at'], key).toBeCloseTo(value, 10)
})

test('no pack adds notes to a loop or moves its starts', () => {
  const starts = (notes: readonly { at: number }[]) => notes.map((note) => note.at)
  for (const { name } of SOUND_PACKS)
    for (const cue of SOUND_CUES.filter(({ loop }) => loop))
      expect(starts(shape(name, cue.name)), `${name} ${cue.name}`).toEqual(starts(cue.notes))
})
