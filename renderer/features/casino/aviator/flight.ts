import { aviatorMultiplier } from '#shared/casino/games.ts'
import type { AviatorRound } from '#shared/casino/records.ts'

/** What a round shows at a moment of the server's clock; `left` is the time for bets. */
export function flightAt(round: AviatorRound | null, now: number): { mult: number; left: number } {
  if (round?.phase === 'crashed') return { mult: round.crash ?? 1, left: 0 }
  if (round?.phase === 'flying') return { mult: aviatorMultiplier(now - (round.startAt ?? now)), left: 0 }
  return { mult: 1, left: Math.max(0, (round?.bettingEndsAt ?? now) - now) }
}

/** Of the sky's view box. */
export const GROUND_Y = 156
const START_X = 20

/** The plane climbs until 10x, and stays there. */
export function planeAt(mult: number): { x: number; y: number } {
  const climbed = Math.min(1, Math.log10(mult))
  return { x: START_X + 250 * climbed, y: 150 - 115 * climbed - (mult > 1 ? 6 : 0) }
}

/** Flat over the ground, then up to the plane. */
export function trailTo({ x, y }: { x: number; y: number }): string {
  const bend = START_X + 0.6 * (x - START_X)
  return `M${START_X} ${GROUND_Y}Q${bend.toFixed(1)} ${GROUND_Y} ${x.toFixed(1)} ${y.toFixed(1)}`
}
