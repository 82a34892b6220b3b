/*
 * Looks up a cue and a pack by name and merges them into one flat record of times in seconds,
 * pitches in Hz and effect strengths. The cue brings the melody and the pack the timbre;
 * compileCue blends what both have a say in, such as noise and click. timing lets
 * shapeNotesForPack adapt the notes first, then scales, tunes and, where needed, shortens them.
 * materials adds the four layers, chosen by the sets of cue-sets.ts.
 */
import { BRUSH_CUES, CHIME_CUES, ELASTIC_CUES, PAPER_CUES, WOOD_CUES } from './cue-sets.ts'
import { findCue, type Cue, type CueName } from './cues.ts'
import { findPack, type Pack, type PackName } from './packs.ts'
import { cueHash01, shapeNotesForPack } from './shape.ts'

export interface CompiledNote {
  at: number
  length: number
  gain: number
  /** Hz at the note's start and end. */
  frequency: number
  endFrequency: number
}

/** A cue in the sound of a pack, in seconds and Hz. */
export interface CompiledCue extends Pick<
  Pack,
  'waveform' | 'harmonics' | 'attack' | 'decay' | 'brightness' | 'bitDepth'
> {
  cue: CueName
  pack: PackName
  duration: number
  notes: CompiledNote[]
  noise: number
  transient: number
  fmRatio: number
  fmDepth: number
  elasticity: number
  echo: number
  panFrom: number
  panTo: number
  loop: boolean
  defaultVolume: number
  paper: number
  brush: number
  wood: number
  chime: number
}

/**
 * MIDI note 69 is 440 Hz and 12 semitones double it, so 81 gives 880.
 */
const hertz = (midi: number) => 440 * 2 ** ((midi - 69) / 12)

export function compileCue(packName: string, cueName: string): CompiledCue {
  const cue = findCue(cueName)
  const pack = findPack(packName)
  const { loop } = cue
  const { fmRatio = 1, fmDepth = 0, elasticity = 0 } = pack
  const zen = pack.name === 'zen'
  // The pack's own click is added on top, so a cue that asks for none still gets some. For press
  // in minimal: 0.7 * 0.745 + 0.0675 = 0.589.
  const transient = Math.min(1, cue.transient * (0.7 + 0.3 * pack.transient) + 0.45 * pack.transient)
  const click = loop ? transient * 0.58 : transient
  return {
    cue: cue.name,
    pack: pack.name,
    ...timing(pack, cue),
    waveform: pack.waveform,
    harmonics: pack.harmonics,
    attack: pack.attack,
    decay: pack.decay,
    brightness: pack.brightness,
    bitDepth: pack.bitDepth,
    fmRatio,
    noise: zen ? 0 : Math.min(0.42, cue.noise * (0.55 + pack.noise) + pack.noise * 0.025),
    transient: zen ? Math.min(0.12, click * 0.28) : click,
    fmDepth: fmDepth * (loop ? 0.58 : cue.category === 'reward' ? 1.12 : 1),
    elasticity: elasticity * (loop ? 0.18 : ELASTIC_CUES.has(cue.name) ? 1 : 0.36),
    echo: cue.name === 'typing' ? Math.min(pack.echo, 0.004) : pack.echo,
    panFrom: cue.panFrom,
    panTo: cue.panTo,
    loop,
    defaultVolume: cue.defaultVolume,
    ...materials(pack, cue),
  }
}

function timing(pack: Pack, cue: Cue): Pick<CompiledCue, 'duration' | 'notes'> {
  // A loop keeps its own length in every pack, so its period doesn't change.
  const scale = cue.loop ? 1 : pack.duration
  const notes = shapeNotesForPack(pack.name, cue, cue.notes, cue.loop).map((note) => {
    const midi = cue.baseMidi + note.semitone + 12 * Math.log2(pack.pitch)
    return {
      at: note.at * scale,
      length: note.length * scale,
      gain: note.gain,
      frequency: hertz(midi),
      endFrequency: hertz(midi + note.glide),
    }
  })
  if (cue.loop) return { duration: cue.duration, notes }

  const duration = Math.max(cue.duration * scale, ...notes.map((note) => note.at + note.length + 0.02))
  // With the echo's tail no cue may sound for longer than 1.5 s.
  const limit = 1.476 - 1.6 * pack.echo
  if (duration <= limit) return { duration, notes }
  // The 0.02 s after the last note is left out of the scaling, so the notes still end that long
  // before the limit. For achievement in glass, unless its notes run longer, 1.403 s must fit into
  // 1.332 s: 1.312 / 1.383 = 0.949. Pitches stay as they are.
  const squeeze = (limit - 0.02) / (duration - 0.02)
  for (const note of notes) {
    note.at *= squeeze
    note.length *= squeeze
  }
  return { duration: limit, notes }
}

function materials({ paper = 0, brush = 0, wood = 0, chime = 0 }: Pack, { name }: Cue) {
  return {
    paper: PAPER_CUES.has(name) ? paper * (0.72 + 0.28 * cueHash01(name, 1)) : 0,
    brush: BRUSH_CUES.has(name) ? brush * (0.68 + 0.32 * cueHash01(name, 2)) : 0,
    wood: WOOD_CUES.has(name) ? wood * (0.7 + 0.3 * cueHash01(name, 3)) : 0,
    chime: CHIME_CUES.has(name) ? chime * (0.64 + 0.36 * cueHash01(name, 4)) : 0,
  }
}
