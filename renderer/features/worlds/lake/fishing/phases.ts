import type { Point } from '#shared/world/geometry.ts'
import type { FishingCast } from '#shared/world/lake/fishing.ts'

interface LineOut {
  cast: FishingCast
  /** Where the pet stood. */
  from: Point
}

/** How far a cast has come. Times are those of frames, in milliseconds. */
export type FishingPhase =
  | { kind: 'idle' }
  /** The button is held since `start`. */
  | { kind: 'charging'; start: number }
  /** The line is out since `at`. */
  | ({ kind: 'wait'; at: number } & LineOut)
  | ({ kind: 'bite'; biteAt: number } & LineOut)
  /** The fish fights. */
  | ({ kind: 'game'; biteAt: number } & LineOut)

export const IDLE: FishingPhase = { kind: 'idle' }

export type FishingEvent =
  | { kind: 'charge'; start: number }
  | ({ kind: 'cast'; at: number } & LineOut)
  | { kind: 'bite'; biteAt: number }
  | { kind: 'hook' }
  | { kind: 'end' }

/** The same phase where the event comes at the wrong time. */
export function nextPhase(phase: FishingPhase, event: FishingEvent): FishingPhase {
  if (event.kind === 'end') return phase.kind === 'idle' ? phase : IDLE
  if (event.kind === 'charge') return phase.kind === 'idle' ? { ...event, kind: 'charging' } : phase
  if (event.kind === 'cast') return phase.kind === 'idle' ? { ...event, kind: 'wait' } : phase
  if (event.kind === 'bite' && phase.kind === 'wait') {
    const { cast, from } = phase
    return { kind: 'bite', biteAt: event.biteAt, cast, from }
  }
  return event.kind === 'hook' && phase.kind === 'bite' ? { ...phase, kind: 'game' } : phase
}
