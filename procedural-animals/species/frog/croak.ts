import { easeField } from '../../core/motion/ease-pose.ts'
import { angleDelta, fract, plateau } from '../../core/motion/easing.ts'
import type { QuadOneShot, QuadOneShotDefinition } from '../../core/motion/quadruped/hooks.ts'
import { smoothstep } from '../../core/scalar.ts'
import { fadeOut } from '../../kit/behaviour.ts'
import { frogOf } from './state.ts'

interface Croak extends QuadOneShot {
  notes: number
  /** How many have sounded. */
  sounded: number
}

/** Seconds until the first note, and from one to the next. */
const FIRST_NOTE_S = 0.5
const NOTE_S = 0.95

/** Its vocal sac stays a third full through the call, and swells with each note. */
export const croak: QuadOneShotDefinition<Croak> = {
  fade: 0.4,
  start(record, { engine }) {
    const { notes = 3 + Math.floor(4 * engine.rand()), loop } = record.opts
    record.notes = loop ? Infinity : notes
    record.dur = FIRST_NOTE_S + record.notes * NOTE_S + 0.6
    record.sounded = 0
  },
  update(record, _dt, { engine }) {
    const { t, notes, dur } = record
    const begun = Math.floor((t - FIRST_NOTE_S) / NOTE_S) + 1
    if (begun > record.sounded && begun <= notes) {
      record.sounded = begun
      engine.emit('vocalize', { kind: 'croak' })
    }
    return t >= dur
  },
  apply(pose, weight, { t, dur }, { engine }) {
    const { wants } = frogOf(engine)
    const calls = smoothstep(0.2, 0.5, t) * fadeOut(t, dur, 0.7, 0.2) * weight
    const sinceNote = NOTE_S * fract((t - FIRST_NOTE_S) / NOTE_S)
    const note = t > FIRST_NOTE_S ? plateau(sinceNote, 0, 0.18, 0.55, 0.85) : 0
    wants.sac = Math.max(wants.sac, (0.35 + 0.65 * note) * calls)
    wants.pump = 0
    easeField(pose, 'dropF', -0.25, calls)
    easeField(pose, 'headPitch', -0.08, calls)
    easeField(pose, 'breathRate', 0.01, calls)
    easeField(pose, 'breathAmp', 3, calls)
    // The trunk is drawn in while the sac swells.
    engine.breath += 0.2 * note * calls * angleDelta(engine.breath, -Math.PI / 2)
    easeField(pose, 'lookW', 0, calls)
  },
}
