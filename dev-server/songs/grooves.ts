import type { InstrumentName } from './instruments.ts'

/**
 * How the band plays one bar, a sign for every eighth. `x` strikes, `-` holds, `.` is silent; a digit takes that tone
 * of the chord (0 is its root, 2 its fifth).
 */
export interface Groove {
  bass: string
  chords: string
  /** Sparkles above the chords, and comes forward while nobody sings. */
  arpeggio: string
  kick: string
  snare: string
  shaker: string
  chordSound: InstrumentName
  melodySound: InstrumentName
}

export const GROOVES = {
  pop: {
    bass: '0--00-2-',
    chords: 'x--x--x-',
    arpeggio: '01232121',
    kick: 'x..xx...',
    snare: '..x...x.',
    shaker: 'xxxxxxxx',
    chordSound: 'piano',
    melodySound: 'flute',
  },
  baiao: {
    bass: '0--2--0-',
    chords: '.x.xx-.x',
    arpeggio: '0.123.21',
    kick: 'x..x....',
    snare: '......x.',
    shaker: 'x.xxx.xx',
    chordSound: 'accordion',
    melodySound: 'flute',
  },
  reggae: {
    bass: '0-.01-2-',
    chords: '.x.x.x.x',
    arpeggio: '3-.2.12-',
    kick: '..x...x.',
    snare: '..x...x.',
    shaker: 'xxxxxxxx',
    chordSound: 'guitar',
    melodySound: 'accordion',
  },
  arcade: {
    bass: '00200020',
    chords: 'x--x--x-',
    arpeggio: '02320232',
    kick: 'x.x.x.x.',
    snare: '..x...x.',
    shaker: '.x.x.x.x',
    chordSound: 'piano',
    melodySound: 'chip',
  },
  bossa: {
    bass: '0--22--0',
    chords: 'x-x--x--',
    arpeggio: '.3-2-1-.',
    kick: 'x..xx..x',
    snare: '...x..x.',
    shaker: 'xxxxxxxx',
    chordSound: 'guitar',
    melodySound: 'flute',
  },
  waltz: {
    bass: '0-----',
    chords: '..x-x-',
    arpeggio: '012321',
    kick: 'x.....',
    snare: '......',
    shaker: '..x.x.',
    chordSound: 'piano',
    melodySound: 'flute',
  },
} satisfies Record<string, Groove>

export type GrooveName = keyof typeof GROOVES
