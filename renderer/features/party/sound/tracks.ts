import { type MelodyNote, parseMelody } from './notes.ts'

export type LeadInstrument = 'marimba' | 'twang' | 'pizz' | 'accordion' | 'chip' | 'brass'

/** Four bars of sixteen steps. */
export interface Track {
  bpm: number
  /** The share of a step by which every odd step is late. */
  swing: number
  /** One for each bar. */
  chords: number[][]
  bass: (bar: number, position: number, chord: number[]) => number | null
  lead: (MelodyNote | null)[]
  leadInst: LeadInstrument
  /** Where in each bar the whole chord is struck. */
  stabs: number[]
  /** Kick, snare and hi-hat: an "x" plays. */
  drums: { k: string; s: string; h: string }
  vol: number
}

const chords = (text: string) => text.split(';').map((chord) => chord.trim().split(' ').map(Number))

/** By position in the bar, the semitones above the root, which lies an octave below the chord. */
const overRoot =
  (intervals: Record<number, number>): Track['bass'] =>
  (_bar, position, chord) =>
    position in intervals ? chord[0] - 12 + intervals[position] : null

const SHELF_ARPEGGIOS = chords('41 45 48 52; 38 41 45 48; 43 46 50 53; 36 40 43 46')

const EVERY_BEAT = 'x...x...x...x...'
const TWO_BEATS = 'x.......x.......'
const BACKBEAT = '....x.......x...'
const OFFBEATS = '..x...x...x...x.'
const EIGHTHS = 'x.x.x.x.x.x.x.x.'
const SILENT = '................'

export const PARTY_TRACKS: Record<string, Track> = {
  lobby: {
    bpm: 116,
    swing: 0.08,
    leadInst: 'marimba',
    stabs: [2, 6, 10, 14],
    vol: 1,
    chords: chords('60 64 67; 57 60 64; 53 57 60; 55 59 62'),
    bass: overRoot({ 0: 0, 3: 7, 6: 12, 8: 0, 11: 7, 14: 12 }),
    drums: { k: EVERY_BEAT, s: BACKBEAT, h: OFFBEATS },
    lead: parseMelody(`
      E5 _ G5 _ C6 _ G5 _ A5 _ G5 _ E5 _ D5 _
      C5 _ _ E5 _ _ A5 _ C6 _ B5 _ A5 _ E5 _
      F5 _ _ A5 _ _ C6 _ D6 _ C6 _ A5 _ F5 _
      G5 _ _ B5 _ _ D6 _ B5 _ G5 _ D5 _ _ _`),
  },
  mira: {
    bpm: 98,
    swing: 0,
    leadInst: 'twang',
    stabs: [6, 14],
    vol: 0.95,
    chords: chords('57 60 64; 55 59 62; 53 57 60; 52 56 59'),
    bass: overRoot({ 0: 0, 3: 0, 4: 0, 8: 7, 11: 7, 12: 7 }),
    drums: { k: 'x.....x.x.......', s: BACKBEAT, h: EIGHTHS },
    lead: parseMelody(`
      E5 _ _ _ _ _ A4 _ C5 _ _ B4 _ _ A4 _
      D5 _ _ _ _ _ G4 _ B4 _ _ D5 _ _ G5 _
      F5 _ _ _ _ _ E5 _ C5 _ _ A4 _ _ C5 _
      B4 _ _ _ G#4 _ B4 _ E5 _ _ _ _ _ _ _`),
  },
  estante: {
    bpm: 132,
    swing: 0.22,
    leadInst: 'pizz',
    stabs: [4, 11],
    vol: 0.9,
    chords: chords('53 57 60 64; 50 53 57 60; 55 58 62 65; 48 52 55 58'),
    bass: (bar, position) => (position % 4 ? null : SHELF_ARPEGGIOS[bar][position / 4]),
    drums: { k: TWO_BEATS, s: BACKBEAT, h: 'x...x.x.x...x.x.' },
    lead: parseMelody(`
      A5 - - G#5 A5 - F5 - C5 - - E5 - - F5 -
      F5 - - E5 F5 - D5 - A4 - - C5 - - D5 -
      A#5 - - A5 A#5 - G5 - D5 - - F5 - - G5 -
      E5 - G5 - A#5 - C6 - - - G5 - E5 - C5 -`),
  },
  batata: {
    bpm: 168,
    swing: 0,
    leadInst: 'accordion',
    stabs: [4, 12],
    vol: 0.8,
    chords: chords('62 65 69; 55 58 62; 57 61 64 67; 62 65 69'),
    bass: overRoot({ 0: -12, 8: -5 }),
    drums: { k: TWO_BEATS, s: BACKBEAT, h: OFFBEATS },
    lead: parseMelody(`
      A4 D5 F5 D5 A5 _ F5 D5 A5 G#5 A5 F5 D5 E5 F5 D5
      A#4 D5 G5 D5 A#5 _ G5 D5 A#5 A5 A#5 G5 D5 F5 G5 D5
      C#5 E5 A5 E5 C#6 _ A5 E5 G5 A5 G5 F5 E5 D5 C#5 E5
      D5 E5 F5 G5 A5 F5 D6 A5 F5 A5 E5 F5 D5 _ - -`),
  },
  torre: {
    bpm: 140,
    swing: 0,
    leadInst: 'chip',
    stabs: [4, 12],
    vol: 0.8,
    chords: chords('64 67 71; 60 64 67; 59 62 67; 62 66 69'),
    bass: overRoot({ 0: -12, 2: -12, 4: -12, 6: 0, 8: -12, 10: -12, 12: -12, 14: 0 }),
    drums: { k: EVERY_BEAT, s: BACKBEAT, h: EIGHTHS },
    lead: parseMelody(`
      B4 _ E5 _ G5 _ _ F#5 _ _ E5 _ B5 _ _ _
      C5 _ E5 _ G5 _ _ A5 _ _ G5 _ C6 _ _ _
      D5 _ G5 _ B5 _ _ A5 _ _ B5 _ D6 _ _ _
      D6 _ _ A5 _ _ F#5 _ A5 _ G5 _ F#5 _ D5 _`),
  },
  crime: {
    bpm: 104,
    swing: 0.18,
    leadInst: 'pizz',
    stabs: [6, 14],
    vol: 0.85,
    chords: chords('57 60 64; 57 60 63; 53 57 60; 52 56 59 62'),
    bass: overRoot({ 0: 0, 4: 7, 8: 3, 12: 7 }),
    drums: { k: 'x.........x.....', s: BACKBEAT, h: OFFBEATS },
    lead: parseMelody(`
      A4 - - - C5 - E5 - - - A5 - - - E5 -
      D#5 - - - C5 - A4 - - - D#5 - - D5 C5 -
      A4 - - - C5 - F5 - - - A5 - - - F5 -
      E5 - G#5 - - - D5 - B4 - - - G#4 - - -`),
  },
  piso: {
    bpm: 124,
    swing: 0,
    leadInst: 'chip',
    stabs: [2, 6, 10, 14],
    vol: 0.8,
    chords: chords('62 65 69 72; 58 62 65 69; 60 64 67 70; 57 61 64 67'),
    bass: overRoot({ 0: -12, 2: 0, 4: -12, 6: 0, 8: -12, 10: 0, 12: -12, 14: 0 }),
    drums: { k: EVERY_BEAT, s: BACKBEAT, h: OFFBEATS },
    lead: parseMelody(`
      A5 _ _ A5 _ _ F5 _ D5 _ F5 _ C6 _ A5 _
      A5 _ _ A5 _ _ F5 _ D5 _ F5 _ A#5 _ A5 _
      G5 _ _ G5 _ _ E5 _ C5 _ E5 _ A#5 _ G5 _
      E5 _ _ G5 _ _ A5 _ C#6 _ _ _ A5 _ E5 _`),
  },
  bomba: {
    bpm: 92,
    swing: 0,
    leadInst: 'pizz',
    stabs: [8],
    vol: 0.75,
    chords: chords('52 55 59; 52 55 60; 50 53 57; 51 54 59'),
    bass: overRoot({ 0: 0, 4: 0, 8: 7, 12: 6, 14: 3 }),
    drums: { k: TWO_BEATS, s: SILENT, h: BACKBEAT },
    lead: parseMelody(`
      B5 - - - E5 - - - B5 - - - E5 - G5 -
      C6 - - - E5 - - - C6 - - - E5 - G5 -
      A5 - - - D5 - - - A5 - - - F5 - D5 -
      F#5 - - - D#5 - - - B4 - D#5 - F#5 - A5 -`),
  },
  ponte: {
    bpm: 96,
    swing: 0,
    leadInst: 'marimba',
    stabs: [4, 12],
    vol: 0.8,
    chords: chords('62 65 69; 58 62 65; 55 58 62; 57 61 64'),
    bass: overRoot({ 0: 0, 8: 0, 12: 7 }),
    drums: { k: TWO_BEATS, s: SILENT, h: OFFBEATS },
    lead: parseMelody(`
      D5 - - F5 - - A5 - - - G5 - F5 - - -
      D5 - - F5 - - A#5 - - - A5 - F5 - - -
      G5 - - D5 - - A#4 - - - D5 - G5 - - -
      E5 - - C#5 - - A4 - - - C#5 - E5 - - -`),
  },
  bomber: {
    bpm: 140,
    swing: 0,
    leadInst: 'chip',
    stabs: [2, 10],
    vol: 0.75,
    chords: chords('60 64 67; 57 60 64; 53 57 60; 55 59 62'),
    bass: overRoot({ 0: 0, 4: 12, 8: 0, 12: 12 }),
    drums: { k: EVERY_BEAT, s: BACKBEAT, h: EIGHTHS },
    lead: parseMelody(`
      G5 - G5 - E5 - - C5 - - E5 - G5 - C6 -
      A5 - A5 - E5 - - C5 - - E5 - A5 - - -
      A5 - A5 - F5 - - C5 - - F5 - A5 - C6 -
      B5 - G5 - D6 - - B5 - - G5 - F5 - D5 -`),
  },
  corre: {
    bpm: 150,
    swing: 0,
    leadInst: 'chip',
    stabs: [0, 6, 10],
    vol: 0.75,
    chords: chords('57 60 64; 53 57 60; 60 64 67; 55 59 62'),
    bass: overRoot({ 0: -12, 2: 0, 4: -12, 6: -5, 8: -12, 10: 0, 12: -12, 14: -5 }),
    drums: { k: EVERY_BEAT, s: BACKBEAT, h: 'xxx.xxx.xxx.xxx.' },
    lead: parseMelody(`
      E5 - A5 - - E5 A5 - C6 - B5 - A5 - E5 -
      F5 - A5 - - F5 A5 - C6 - D6 - C6 - A5 -
      G5 - C6 - - G5 C6 - E6 - D6 - C6 - G5 -
      D6 - B5 - - G5 B5 - D6 - B5 - G5 - D5 -`),
  },
  festa: {
    bpm: 124,
    swing: 0,
    leadInst: 'brass',
    stabs: [0, 6, 8],
    vol: 0.9,
    chords: chords('55 59 62; 60 64 67; 62 66 69; 55 59 62'),
    bass: overRoot({ 0: 0, 6: 0, 8: 0, 12: 7 }),
    drums: { k: EVERY_BEAT, s: '....x.......x.x.', h: EIGHTHS },
    lead: parseMelody(`
      D5 _ _ G5 _ _ B5 _ _ _ A5 _ G5 _ D5 _
      E5 _ _ G5 _ _ C6 _ _ _ B5 _ A5 _ G5 _
      F#5 _ _ A5 _ _ D6 _ _ _ C6 _ A5 _ F#5 _
      G5 _ _ _ B5 _ D6 _ G5 _ _ _ _ _ _ _`),
  },
}
