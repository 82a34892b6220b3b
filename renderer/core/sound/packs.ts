// How it sounds: a pack gives any cue its timbre, envelope and effects.

export type Waveform = 'sine' | 'triangle' | 'square' | 'saw'

/**
 * A pack as it is written in the table below. compileCue fills in what a pack leaves out: 1 for
 * fmRatio, 0 for the other optional numbers, which switches that effect off.
 */
interface PackRow {
  label: string
  description: string
  bestFor: string
  color: string
  waveform: Waveform
  /** A factor on every note's frequency. */
  pitch: number
  /** A factor on every start and length of a cue that doesn't loop. */
  duration: number
  /** Seconds. */
  attack: number
  /** The exponent of a note's fall. */
  decay: number
  /**
   * Scales the cue's noise and adds a little of its own: mechanical gives even a cue without noise
   * 0.24 * 0.025 = 0.006.
   */
  noise: number
  /**
   * Counts twice in compileCue: it strengthens the click a cue asks for, and 0.45 of it is added
   * whatever the cue asks.
   */
  transient: number
  brightness: number
  /**
   * The stronger it is, the less time the notes get, since the tail needs room: with 0.13, dreamy
   * allows a cue that doesn't loop 1.476 - 1.6 * 0.13 = 1.268 s.
   */
  echo: number
  bitDepth: number
  /** Frequency multiple and amplitude. */
  harmonics: readonly (readonly [multiple: number, amplitude: number])[]
  fmRatio?: number
  fmDepth?: number
  /** Semitones of springy wobble at the start of a note. */
  elasticity?: number
  /** Layers of material under the notes. */
  paper?: number
  /**
   * As with the other layers, it sounds only in the cues of its set, here BRUSH_CUES, and
   * cueHash01 varies its strength from cue to cue.
   */
  brush?: number
  wood?: number
  chime?: number
}

// oxfmt-ignore
const PACKS = {
  minimal: { label: 'Minimal', color: '#e84d2a', waveform: 'sine',
    description: 'Short, clean tones.', bestFor: 'Tools that are used all day',
    pitch: 1, duration: 0.78, attack: 0.004, decay: 2.3, noise: 0.05, transient: 0.15, brightness: 0.78, echo: 0, bitDepth: 16,
    harmonics: [[1, 1], [2, 0.08]] },
  soft: { label: 'Soft', color: '#d47b83', waveform: 'triangle',
    description: 'Round, gentle tones.', bestFor: 'Calm and friendly programs',
    pitch: 0.9, duration: 1.08, attack: 0.012, decay: 1.65, noise: 0.08, transient: 0.08, brightness: 0.46, echo: 0.04, bitDepth: 16,
    harmonics: [[1, 1], [2, 0.14], [3, 0.04]] },
  glass: { label: 'Glass', color: '#4c8ca5', waveform: 'sine',
    description: 'Clear tones that ring on.', bestFor: 'Light, elegant surfaces',
    pitch: 1.22, duration: 1.22, attack: 0.003, decay: 1.32, noise: 0.025, transient: 0.12, brightness: 0.95, echo: 0.09, bitDepth: 16,
    harmonics: [[1, 1], [2.72, 0.28], [4.19, 0.11], [6.8, 0.05]] },
  arcade: { label: 'Arcade', color: '#7257d9', waveform: 'square',
    description: 'Coarse tones of an old game machine.', bestFor: 'Games and playful programs',
    pitch: 1.08, duration: 0.86, attack: 0.002, decay: 1.1, noise: 0.035, transient: 0.2, brightness: 0.72, echo: 0.025, bitDepth: 8,
    harmonics: [[1, 1], [2, 0.08]] },
  mechanical: { label: 'Mechanical', color: '#68736f', waveform: 'triangle',
    description: 'Dry clicks of switches and keys.', bestFor: 'Precise controls',
    pitch: 0.74, duration: 0.72, attack: 0.001, decay: 2.8, noise: 0.24, transient: 0.72, brightness: 0.58, echo: 0.015, bitDepth: 12,
    harmonics: [[1, 1], [1.5, 0.13], [2.1, 0.08]] },
  organic: { label: 'Organic', color: '#718b4e', waveform: 'sine',
    description: 'Breathy tones, slightly out of tune.', bestFor: 'Nature, food and craft',
    pitch: 0.94, duration: 1.12, attack: 0.008, decay: 1.85, noise: 0.18, transient: 0.28, brightness: 0.4, echo: 0.055, bitDepth: 16,
    harmonics: [[1, 1], [1.48, 0.18], [2.02, 0.09], [3.05, 0.035]] },
  dreamy: { label: 'Dreamy', color: '#a36cad', waveform: 'sine',
    description: 'Slow tones in a wide room.', bestFor: 'Stories, music and rest',
    pitch: 1.05, duration: 1.18, attack: 0.02, decay: 1.42, noise: 0.045, transient: 0.045, brightness: 0.56, echo: 0.13, bitDepth: 16,
    harmonics: [[1, 1], [2, 0.12], [3.01, 0.07], [5.02, 0.025]] },
  scifi: { label: 'Sci-fi', color: '#20a29d', waveform: 'sine',
    description: 'Bright, bending signals.', bestFor: 'Technical displays',
    pitch: 1.1, duration: 0.84, attack: 0.0025, decay: 2.05, noise: 0.025, transient: 0.16, brightness: 0.82, echo: 0.035, bitDepth: 16,
    harmonics: [[1, 1], [2.01, 0.11], [3.98, 0.025]], fmRatio: 2.01, fmDepth: 0.42 },
  rubber: { label: 'Rubber', color: '#d99a24', waveform: 'triangle',
    description: 'Springy, bouncing tones.', bestFor: 'Cheerful programs',
    pitch: 0.86, duration: 0.88, attack: 0.0035, decay: 2.2, noise: 0.018, transient: 0.22, brightness: 0.5, echo: 0.012, bitDepth: 16,
    harmonics: [[1, 1], [1.5, 0.075], [2.02, 0.04]], elasticity: 1.15 },
  cinematic: { label: 'Cinematic', color: '#3f5873', waveform: 'sine',
    description: 'Deep, warm tones with weight.', bestFor: 'Moments that matter',
    pitch: 0.7, duration: 1.28, attack: 0.008, decay: 1.78, noise: 0.12, transient: 0.55, brightness: 0.38, echo: 0.11, bitDepth: 16,
    harmonics: [[1, 1], [0.5, 0.22], [2, 0.1], [3, 0.035]] },
  studio: { label: 'Studio', color: '#6261a8', waveform: 'triangle',
    description: 'Quiet tones that stay out of the way.', bestFor: 'Concentrated work',
    pitch: 0.86, duration: 0.82, attack: 0.004, decay: 2.15, noise: 0.09, transient: 0.24, brightness: 0.48, echo: 0.025, bitDepth: 16,
    harmonics: [[1, 1], [2, 0.11], [3, 0.035]] },
  zen: { label: 'Zen', color: '#7d8f77', waveform: 'sine',
    description: 'Paper, brush, wood and small bells.', bestFor: 'Reading and writing',
    pitch: 0.94, duration: 0.82, attack: 0.003, decay: 2.7, noise: 0, transient: 0.025, brightness: 0.52, echo: 0, bitDepth: 16,
    harmonics: [[1, 1], [2.01, 0.035]], paper: 0.12, brush: 0.065, wood: 0.16, chime: 0.09 },
} satisfies Record<string, PackRow>

/**
 * Taken from the table, so a new row is a valid name at once.
 */
export type PackName = keyof typeof PACKS
/**
 * A row together with its key. compileCue checks the name for 'zen' to drop the noise and soften
 * the click, so a copy of zen under another name would sound different.
 */
export interface Pack extends PackRow {
  name: PackName
}

/**
 * Object.keys promises only strings; the cast holds because PACKS gets no keys beyond those
 * written above.
 */
export const PACK_NAMES = Object.keys(PACKS) as readonly PackName[]
/**
 * The objects are shared: compileCue passes on the `harmonics` array itself, not a copy, so
 * changing it in a compiled cue would change the pack.
 */
export const SOUND_PACKS: readonly Pack[] = PACK_NAMES.map((name) => ({ name, ...PACKS[name] }))
/**
 * Keyed by string, so that names known only at run time can be looked up.
 */
const byName = new Map<string, Pack>(SOUND_PACKS.map((pack) => [pack.name, pack]))

/**
 * Wants the key, not the label: 'scifi' is found, 'Sci-fi' throws. There is no fallback pack, so a
 * caller with a stored or typed name has to expect the error.
 */
export function findPack(name: string): Pack {
  const pack = byName.get(name)
  if (!pack) throw new Error(`Unknown UI SFX pack: ${name}`)
  return pack
}
