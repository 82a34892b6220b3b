import { clamp } from '#shared/numbers.ts'
import { roundPoint, type Point } from '../geometry.ts'
import { waterAt } from './ground.ts'
import type { SpotId } from './spots.ts'
import { isRod, RODS } from './tackle.ts'

/** In radians: 0 points up the map, and it grows clockwise. */
export function aimAngle(from: Point, target?: Point | null): number {
  if (!target) return 0
  const [right, up] = [target.x - from.x, from.y - target.y]
  return Math.abs(right) < 0.5 && Math.abs(up) < 0.5 ? 0 : Math.atan2(right, up)
}

export interface CastLanding extends Point {
  /** Null on land, and on a pier. */
  spot: SpotId | null
  depth: number
}

const SHORTEST_CAST = 10

/** A rod that this version doesn't know counts as the first one. */
const rodOf = (id: string) => RODS[isRod(id) ? id : 'iniciante']

const finiteOrZero = (value: number) => (Number.isFinite(value) ? value : 0)

export function castLanding(from: Point, power: number, rod: string, aim = 0): CastLanding {
  const { cast, reach } = rodOf(rod)
  const flight = SHORTEST_CAST + clamp(finiteOrZero(power), 0, 1) * cast
  const angle = finiteOrZero(aim)
  const landing = roundPoint({ x: from.x + Math.sin(angle) * flight, y: from.y - Math.cos(angle) * flight })
  const water = waterAt(landing)
  return { ...landing, spot: water?.spot.id ?? null, depth: Math.min(water?.depth ?? 0, reach) }
}

/** The length of the track along which the catch bar moves, and the most of it that the bar may cover. */
export const CATCH_TRACK_LENGTH = 568
export const CATCH_BAR_MAX_FRACTION = 0.42

export function catchBarSize(level: number, rod: string): number {
  const size = (72 + 8 * (clamp(level, 1, 13) - 1)) * (1 + rodOf(rod).control)
  return Math.min(Math.round(size), Math.floor(CATCH_TRACK_LENGTH * CATCH_BAR_MAX_FRACTION))
}

/** The server believes no catch sooner than this after the bite. */
export const minCatchMs = (difficulty: number): number => Math.round(2500 + 6000 * difficulty)
