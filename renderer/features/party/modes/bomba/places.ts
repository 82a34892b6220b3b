import type { BombaView } from '#shared/party/views/bomb.ts'

// The camera looks toward -z; the robots face it across the table.

export const BOMB_TABLE_Y = 0.8
export const BOMB_TABLE_W = 3.6
export const BOMB_SPOT = { x: 1.22, y: BOMB_TABLE_Y, z: 0 }
export const BOMB_CLOCK_SPOT = { x: -1.2, y: BOMB_TABLE_Y, z: -0.05 }
export const BOMB_BUTTON_SPOT = { x: 0, y: BOMB_TABLE_Y, z: 0.12 }
export const BOMB_TURN_SPOT = { x: 0, y: 0, z: -0.95 }
const BOMB_SEAT_X = [-1.9, 1.9, -2.9, 2.9, -3.6, 3.6, -1.3, 1.3]
/**
 * How much higher each seat's name hangs. In one line, long names would lie over the neighbour's; over the middle of
 * the uppermost lies the bomb's time.
 */
const NAME_LIFTS = [0, 0, 0.27, 0.27, 0.54, 0.54, 0.2, 0.2]

/** The one who stopped the clock walks away first. */
const NEXT_COMES_AFTER_MS = 650
const FIRST_COMES_BEFORE_MS = 1700

export const hasLives = ({ lives }: BombaView, id: string): boolean => (lives[id] ?? 0) > 0

/** Who belongs at the table, so long into the phase and with so much of it left. */
export function hotPlayer(
  { phase, turn, victim }: BombaView,
  sinceMs: number,
  leftMs: number,
): string | null {
  if (phase === 'boom') return victim
  if (phase === 'pass' && sinceMs < NEXT_COMES_AFTER_MS) return null
  return phase === 'prep' && leftMs >= FIRST_COMES_BEFORE_MS ? null : turn
}

export function waitingPlace({ order }: BombaView, id: string): { x: number; z: number } {
  const index = Math.max(0, order.indexOf(id))
  return { x: BOMB_SEAT_X[index % BOMB_SEAT_X.length], z: index < 4 ? -3.1 : -3.5 }
}

export const nameLift = ({ order }: BombaView, id: string): number =>
  NAME_LIFTS[Math.max(0, order.indexOf(id)) % NAME_LIFTS.length]

/** Where a player should be. */
export function targetOf(id: string, bomba: BombaView, hot: string | null): { x: number; z: number } {
  if (id === hot) return BOMB_TURN_SPOT
  if (hasLives(bomba, id)) return waitingPlace(bomba, id)
  const index = Math.max(0, bomba.out.indexOf(id))
  const inward = 0.5 * Math.floor(index / 2)
  return { x: (index % 2 ? 1 : -1) * (3.8 - inward), z: -4.2 - inward }
}
