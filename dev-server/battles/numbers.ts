import { MINUTE, SECOND } from '../pets/numbers.ts'

export const TIMES = {
  turnMs: 30 * SECOND,
  /** For each event with a line, which the page plays first. */
  lineMs: 1.2 * SECOND,
  thinkMs: SECOND,
  /** An ended battle can still be asked for. */
  keepMs: 5 * MINUTE,
  missesToLose: 3,
  inviteMs: MINUTE,
  countdown: { duel: 10 * SECOND, training: 3 * SECOND, wild: 3 * SECOND },
}

export const WILD = {
  /** Into the walk. */
  afterMs: 20 * SECOND,
  decideMs: MINUTE,
  fleeChance: 60,
  hurtPct: 30,
  scrollChance: 15,
  levelsBelow: 2,
}

export const HOUSE = {
  stakeMax: 25,
  answerMs: 2 * SECOND,
  returnMs: 10 * SECOND,
  /** The house's own duels, for who has nobody else to watch. */
  duelEveryMs: 5 * MINUTE,
}
