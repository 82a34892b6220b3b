/*
 * Lays out the rocks of a cave floor from its number and the key of the day alone, and holds what
 * each kind drops. `caveFloorRocks` hashes both into a seed, `layOutFloor` walks a lattice with
 * the generator made from it, and the result is kept for the next caller. Which rocks are already
 * broken plays no part here, so a layout stays the same while it is being mined.
 */
import { clamp } from '#shared/numbers.ts'
import { fnv1a, mulberry32, weightedPick } from '#shared/random.ts'
import { idsOf } from '#shared/tables.ts'
import { CAVE_SPAWN } from '../arrivals.ts'
import type { DebrisPiece } from '../farm/land/debris.ts'
import type { BreakableDef } from '../farm/goods/materials.ts'
import { distance, roundPoint, type Point } from '../geometry.ts'
import { BOSS_SPOT, CAVE_BOUNDS, CAVE_CART, CAVE_FLOORS } from './map.ts'

const KINDS = {
  pedra: {
    name: 'Pedra',
    tier: 0,
    xp: 2,
    drops: [
      { m: 'pedra', min: 1, max: 2 },
      { m: 'calcario', min: 1, max: 1, chance: 0.1 },
      { m: 'fossil_concha', min: 1, max: 1, chance: 0.008 },
      { m: 'fossil_folha', min: 1, max: 1, chance: 0.008 },
    ],
  },
  cobre: {
    name: 'Veio de cobre',
    tier: 0,
    xp: 4,
    drops: [
      { m: 'cobre', min: 1, max: 2 },
      { m: 'pedra', min: 1, max: 1, chance: 0.5 },
      { m: 'ametista', min: 1, max: 1, chance: 0.06 },
    ],
  },
  ferro: {
    name: 'Veio de ferro',
    tier: 1,
    xp: 7,
    drops: [
      { m: 'ferro', min: 1, max: 2 },
      { m: 'pedra', min: 1, max: 1, chance: 0.5 },
      { m: 'topazio', min: 1, max: 1, chance: 0.06 },
      { m: 'fossil_osso', min: 1, max: 1, chance: 0.02 },
    ],
  },
  ouro: {
    name: 'Veio de ouro',
    tier: 2,
    xp: 12,
    drops: [
      { m: 'ouro', min: 1, max: 2 },
      { m: 'esmeralda', min: 1, max: 1, chance: 0.06 },
      { m: 'fossil_dente', min: 1, max: 1, chance: 0.02 },
    ],
  },
  iridio: {
    name: 'Veio de irídio',
    tier: 3,
    xp: 25,
    drops: [
      { m: 'iridio', min: 1, max: 1 },
      { m: 'diamante', min: 1, max: 1, chance: 0.12 },
      { m: 'fossil_ovo', min: 1, max: 1, chance: 0.03 },
    ],
  },
} satisfies Record<string, BreakableDef>

export type RockKind = keyof typeof KINDS
export type CaveRock = DebrisPiece<RockKind>

/** All of them yield to the pickaxe. */
export const CAVE_ROCKS: Record<RockKind, BreakableDef> = KINDS

export const CAVE_ROCK_RADII: Record<RockKind, number> = { pedra: 8, cobre: 9, ferro: 9, ouro: 9, iridio: 9 }

const SWING_ENERGY = [2, 2, 2, 1.5, 1]

/**
 * Tiers 0 to 2 cost 2, tier 3 costs 1.5, and 4 or more costs 1. The tier must be a whole number,
 * as 2.5 would find no entry.
 */
export const caveSwingEnergy = (tier: number): number => SWING_ENERGY[clamp(tier, 0, SWING_ENERGY.length - 1)]

/**
 * Shares, not percentages: on floor 1 they add up to 80, so 62 makes stone 77.5% of the picks. On
 * floor 40 `iridio` reaches 3 + 9 * 0.3 = 5.7. The order of the keys counts too, since the pick
 * runs through them in turn.
 */
export const caveRockWeights = (floor: number): Record<RockKind, number> => ({
  pedra: 62,
  cobre: floor <= 20 ? 18 : 8,
  ferro: floor >= 11 ? 14 : 0,
  ouro: floor >= 21 ? 11 : 0,
  iridio: floor >= 31 ? 3 + (floor - 31) * 0.3 : 0,
})

export interface CaveLayout {
  rocks: readonly CaveRock[]
  /** The ids of the rocks that may hide the ladder; none on the last floor. */
  pool: readonly number[]
}

const LATTICE_STEP = 24
const JITTER = 19.2

const isKeptFree = (point: Point, floor: number) =>
  distance(point, CAVE_SPAWN) < 46 ||
  distance(point, CAVE_CART) < CAVE_CART.r + 22 ||
  (floor >= CAVE_FLOORS && distance(point, BOSS_SPOT) < 74)

// Requests name a rock by its index, so every draw keeps its place, also the unused ones.
function layOutFloor(floor: number, random: () => number): CaveLayout {
  const weights = caveRockWeights(floor)
  // Grows from 0.504 on floor 1 and stays at 0.65 from floor 38 on.
  const density = 0.5 + Math.min(0.15, floor * 0.004)
  const rocks: CaveRock[] = []
  for (let y = CAVE_BOUNDS.y0 + 16; y <= CAVE_BOUNDS.y1 - 30; y += LATTICE_STEP) {
    for (let x = CAVE_BOUNDS.x0 + 16; x <= CAVE_BOUNDS.x1 - 16; x += LATTICE_STEP) {
      // Each axis shifts by at most 9.6, so the margin of 16 keeps centres 6.4 or more inside the
      // bounds. Neighbours can still overlap.
      const point = { x: x + (random() - 0.5) * JITTER, y: y + (random() - 0.5) * JITTER }
      const presence = random()
      // A pick of -1 finds no id and becomes stone.
      const kind = idsOf(weights)[weightedPick(random, Object.values(weights))] ?? 'pedra'
      const [rot, v] = [random() * Math.PI * 2, random()]
      if (presence > density || isKeptFree(point, floor)) continue
      // The id is the rock's place in the list, which `caveRockPos` relies on; filtering or
      // sorting the list later would break that.
      rocks.push({ id: rocks.length, kind, ...roundPoint(point), r: CAVE_ROCK_RADII[kind], rot, v })
    }
  }
  return { rocks, pool: floor >= CAVE_FLOORS ? [] : rocks.map(({ id }) => id) }
}

const MAX_KEPT_LAYOUTS = 200
const layouts = new Map<string, CaveLayout>()

/** The same for everybody on that day. */
export function caveFloorRocks(floor: number, day: string): CaveLayout {
  const key = `${day}:${floor}`
  let layout = layouts.get(key)
  if (!layout) {
    layout = layOutFloor(floor, mulberry32(fnv1a(key)))
    // Dropping everything is harmless, because a layout comes out the same when it is made again.
    // The map holds 201 at most.
    if (layouts.size > MAX_KEPT_LAYOUTS) layouts.clear()
    layouts.set(key, layout)
  }
  return layout
}

/**
 * Null for an index that the floor doesn't have.
 */
export function caveRockPos({ rocks }: CaveLayout, index: number): Point | null {
  const rock = rocks[index]
  return rock ? { x: rock.x, y: rock.y } : null
}
