import { lerp } from '#shared/numbers.ts'
import type { Point } from '#shared/world/geometry.ts'
import { waterAt } from '#shared/world/lake/ground.ts'
import type { FishingSpot, SpotId } from '#shared/world/lake/spots.ts'
import { polylineFraction } from './measures.ts'

/** The surface's height in world units; a river falls from one to the other along its line. */
export const WATER_LEVELS: Record<SpotId, number | readonly [start: number, end: number]> = {
  sereno: 0.15,
  juncos: 0.3,
  cascata: 0.95,
  manso: [0.95, 0.15],
  buracos: 3.25,
  degelo: [3.25, 2.7],
  glacial: 3,
  caldeirao: 1.5,
  termas: 1.9,
  obsidiana: 1.6,
  atoleiro: 0.12,
  ruinas: 0,
  almas: -0.1,
}

export function waterLevel({ id, line }: FishingSpot, point: Point): number {
  const level = WATER_LEVELS[id]
  if (typeof level === 'number') return level
  return lerp(...level, line ? polylineFraction(line, point) : 0)
}

/** Null on dry land, and on a pier. */
export function waterLevelAt(point: Point): { spot: FishingSpot; level: number } | null {
  const water = waterAt(point)
  return water && { spot: water.spot, level: waterLevel(water.spot, point) }
}

type WaterPalette = readonly [shallow: string, mid: string, deep: string, abyss: string, glow?: string]

/** From the shore to the deepest water. */
export const WATER_PALETTES: Record<SpotId, WaterPalette> = {
  sereno: ['#5fd0c0', '#2a91b5', '#1c5a88', '#0d2b55'],
  juncos: ['#7ccfa8', '#3f9a8a', '#2a6f70', '#1a4a50'],
  cascata: ['#6fd6c4', '#2aa0a0', '#1a6a78', '#0e3a50'],
  manso: ['#78cdb8', '#3a9a98', '#226a78', '#123a50'],
  buracos: ['#8fd8ef', '#2a7fb0', '#164f82', '#0a2a50'],
  degelo: ['#a8e3f0', '#5ab4d8', '#2a7aa8', '#164a78'],
  glacial: ['#9fe0f0', '#3a9ec8', '#1e5f96', '#0c2e5c'],
  caldeirao: ['#ff6a00', '#ff6a00', '#ff6a00', '#ff6a00'],
  termas: ['#a8ecdc', '#6cd4c8', '#3aa8b0', '#2a7a90', '#bff7ee'],
  obsidiana: ['#4a4566', '#2a2440', '#171328', '#0a0814', '#7c3aed'],
  atoleiro: ['#7d8a52', '#55603a', '#353d26', '#1c2214'],
  ruinas: ['#5f8a78', '#36605a', '#1f3e3e', '#0e2224'],
  almas: ['#3a4a48', '#1a2428', '#0a1014', '#030507', '#7cfc9a'],
}
