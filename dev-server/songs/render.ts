import { encodeWav } from '#shared/wav.ts'
import { entry } from '../core/data.ts'
import { GROOVES, type Groove } from './grooves.ts'
import { playDrums, playNote, SAMPLE_RATE, type InstrumentName } from './instruments.ts'
import { chordTones, pitchOf, strokesOf } from './notation.ts'
import { barOf, eighthOf, ENDING, type Song, type Version } from './songs.ts'

const LEVELS = { melody: 0.26, bass: 0.2, chord: 0.05, bell: 0.03, kick: 0.26, snare: 0.11, shaker: 0.035 }
/** Seconds between the strings of a strummed chord. */
const STRUM = 0.011
/** The delays of a small room, in seconds. */
const ECHOES = [0.043, 0.071, 0.113, 0.167]

/** The song as a WAV file. */
export function renderSong(song: Song, version: Version): Uint8Array {
  const { score } = song
  const groove: Groove = GROOVES[score.groove]
  const [eighth, bar] = [eighthOf(score), barOf(score)]
  const mix = new Float32Array(song.duration * SAMPLE_RATE)
  const drums = playDrums()
  // A song has a thousand notes but few different ones, and the calls wait while it is made.
  const notes = new Map<string, Float32Array>()

  function add(sound: Float32Array, time: number, level: number): void {
    const start = Math.round(time * SAMPLE_RATE)
    const length = Math.min(sound.length, mix.length - start)
    for (let at = 0; at < length; at++) mix[start + at] += sound[at] * level
  }
  function play(name: InstrumentName, pitch: number, time: number, seconds: number, level: number): void {
    const key = `${name} ${pitch} ${seconds.toFixed(2)}`
    add(
      entry(notes, key, () => playNote(name, pitch, seconds)),
      time,
      level,
    )
  }
  function strum(chord: string, time: number, seconds: number): void {
    chordTones(chord, pitchOf('E3')).forEach((pitch, string) =>
      play(groove.chordSound, pitch, time + string * STRUM, seconds, LEVELS.chord),
    )
  }

  const bars = score.phrases.flatMap(([chords, words]) =>
    chords.split(' ').map((chord) => ({ chord, isSung: Boolean(words) })),
  )
  bars.forEach(({ chord, isSung }, place) => {
    const strokes = (row: string) =>
      strokesOf(row.split('')).map(({ sign, at, length }) => ({
        tone: Number(sign),
        time: place * bar + at * eighth,
        seconds: (length - 0.2) * eighth,
        stress: at % 2 ? 0.7 : 1,
      }))
    const [low, high] = [chordTones(chord, pitchOf('G1')), chordTones(chord, pitchOf('G4'))]
    for (const { tone, time, seconds } of strokes(groove.bass))
      play('bass', low[tone], time, seconds, LEVELS.bass)
    for (const { time, seconds } of strokes(groove.chords)) strum(chord, time, seconds)
    for (const { tone, time, seconds, stress } of strokes(groove.arpeggio))
      play('bell', high[tone], time, seconds, LEVELS.bell * stress * (isSung ? 1 : 4))
    // The drums come in after the first bar.
    for (const drum of place ? (['kick', 'snare', 'shaker'] as const) : [])
      for (const { time, stress } of strokes(groove[drum])) add(drums[drum], time, LEVELS[drum] * stress)
  })
  const [lastChord, end] = [bars.at(-1)!.chord, bars.length * bar]
  strum(lastChord, end, ENDING - 1)
  play('bass', chordTones(lastChord, pitchOf('G1'))[0], end, ENDING - 1, LEVELS.bass)

  for (const { aside, notes: sung } of version === 'original' ? song.words : [])
    for (const { pitch, from, to } of sung)
      play(aside ? 'bell' : groove.melodySound, pitch, from, to - from - 0.06, LEVELS.melody)

  for (const delay of ECHOES.map((seconds) => Math.round(seconds * SAMPLE_RATE)))
    for (let at = delay; at < mix.length; at++) mix[at] += 0.11 * mix[at - delay]
  return encodeWav(mix, SAMPLE_RATE)
}
