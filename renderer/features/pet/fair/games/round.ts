import type { Point } from '#shared/world/geometry.ts'

/** Places, speeds and sizes of the four games are in the units of this field. */
export const FIELD_W = 800
export const FIELD_H = 500

const FLOATER_MS = 850
const FLOATERS_MAX = 15

/** `ring` marks a tap; the others carry a text. */
export type FloaterTone = 'good' | 'bad' | 'gold' | 'ring'

export interface Floater extends Point {
  id: number
  tone: FloaterTone
  text?: string
  /** By the round's clock. */
  at: number
}

/** What every game keeps. Its functions change it in place: a copy for each frame would only make work. */
export interface Round {
  level: number
  /** Milliseconds played. */
  t: number
  /** Goes on after the end, for what is still moving. */
  clock: number
  floaters: Floater[]
  floated: number
  /** Null while it is played; then how long the end stays in sight before the score counts. */
  restMs: number | null
}

export type Chance = () => number

export interface GameRules<Of extends Round> {
  newRound: (level: number, random: Chance) => Of
  /** Moves on by `dt` milliseconds. */
  step: (round: Of, dt: number, random: Chance) => void
  /** From 0 to 100. */
  score: (round: Of) => number
}

export const blankRound = (level: number): Round => ({
  level,
  t: 0,
  clock: 0,
  floaters: [],
  floated: 0,
  restMs: null,
})

export function say(round: Round, { x, y }: Point, tone: FloaterTone, text?: string): void {
  const floater = { id: ++round.floated, x, y, tone, text, at: round.clock }
  round.floaters = [...round.floaters, floater].slice(-FLOATERS_MAX)
}

/** Ends the game once; `restMs` is how long its end stays in sight. */
export function finish(round: Round, restMs: number): void {
  round.restMs ??= restMs
}

/** One frame of any game. True when its score counts. */
export function advance<Of extends Round>(
  rules: GameRules<Of>,
  round: Of,
  dt: number,
  random: Chance,
): boolean {
  round.clock += dt
  round.floaters = round.floaters.filter(({ at }) => round.clock - at < FLOATER_MS)
  if (round.restMs === null) rules.step(round, dt, random)
  else round.restMs -= dt
  return round.restMs !== null && round.restMs <= 0
}

export const shareScore = (part: number, whole: number): number =>
  Math.min(100, Math.round((part / whole) * 100))

export const secondsOf = (ms: number): number => Math.max(0, Math.ceil(ms / 1000))
