/*
 * Scatters the same debris over every farm from a fixed seed and answers which piece lies at a
 * point or tile. Loading the module walks a lattice, moves each point a little, drops those that
 * fall outside or block something, and draws a kind for the rest. The pieces are then listed by
 * grid cell, so that a lookup reads one cell and not the whole farm. What a farm has cleared is
 * not kept here: callers pass it in as a set of ids.
 */
import { clamp } from '#shared/numbers.ts'
import { mulberry32, weightedPick } from '#shared/random.ts'
import { idsOf } from '#shared/tables.ts'
import { distance, inDisc, roundPoint, type Disc, type Point } from '../../geometry.ts'
import { tileCenter } from './grid.ts'
import {
  farmFixtureAt,
  fieldNorm,
  housePathDistance,
  inYard,
  TRAIL_HALF_WIDTH,
  trailDistance,
} from './map.ts'
import type { BreakableDef } from '../goods/materials.ts'
import type { HitToolId } from '../tools.ts'

export interface DebrisDef extends BreakableDef {
  tool: HitToolId
}

/**
 * `satisfies` checks each entry yet keeps the literal keys, from which `DebrisKind` is derived.
 */
const KINDS = {
  mato: {
    name: 'Mato',
    tool: 'foice',
    tier: 0,
    xp: 1,
    drops: [
      { m: 'fibra', min: 1, max: 2 },
      { m: 'feno', min: 1, max: 2, chance: 0.3 },
    ],
  },
  galho: { name: 'Galho', tool: 'machado', tier: 0, xp: 1, drops: [{ m: 'madeira', min: 1, max: 1 }] },
  arbusto: {
    name: 'Arbusto',
    tool: 'machado',
    tier: 0,
    xp: 3,
    drops: [
      { m: 'madeira', min: 1, max: 2 },
      { m: 'fibra', min: 1, max: 1, chance: 0.5 },
    ],
  },
  toco: { name: 'Toco', tool: 'machado', tier: 0, xp: 5, drops: [{ m: 'madeira', min: 2, max: 3 }] },
  tronco: {
    name: 'Tronco caído',
    tool: 'machado',
    tier: 2,
    xp: 10,
    drops: [
      { m: 'madeiraBoa', min: 3, max: 5 },
      { m: 'madeira', min: 2, max: 3 },
    ],
  },
  pedraP: {
    name: 'Pedra pequena',
    tool: 'picareta',
    tier: 0,
    xp: 5,
    drops: [
      { m: 'pedra', min: 2, max: 3 },
      { m: 'cobre', min: 1, max: 1, chance: 0.15 },
    ],
  },
  pedraM: {
    name: 'Pedra média',
    tool: 'picareta',
    tier: 2,
    xp: 10,
    drops: [
      { m: 'pedra', min: 3, max: 5 },
      { m: 'ferro', min: 1, max: 2 },
    ],
  },
  pedraG: {
    name: 'Pedra grande',
    tool: 'picareta',
    tier: 3,
    xp: 18,
    drops: [
      { m: 'pedra', min: 5, max: 8 },
      { m: 'ouro', min: 1, max: 2 },
    ],
  },
} satisfies Record<string, DebrisDef>

export type DebrisKind = keyof typeof KINDS

export const DEBRIS_KINDS: Record<DebrisKind, DebrisDef> = KINDS

/**
 * These radii also take part in the scattering: a larger one can push a piece into a path or the
 * yard, which drops it and renumbers all that follow.
 */
export const DEBRIS_RADII: Record<DebrisKind, number> = {
  mato: 5,
  galho: 5,
  arbusto: 9,
  toco: 8,
  tronco: 13,
  pedraP: 6,
  pedraM: 11,
  pedraG: 16,
}

/** A piece of the farm's debris, or a rock of the cave. */
export interface DebrisPiece<Kind extends string = DebrisKind> extends Disc {
  /** Its index in its list. */
  id: number
  kind: Kind
  /** In radians. */
  rot: number
  /** From 0 to 1, to vary its drawing. */
  v: number
}

/**
 * Changing this or any number below that steers the scattering gives other pieces under the same
 * ids. The constants must also stay above `FARM_DEBRIS`, which reads them while the module loads.
 */
const SEED = 7311
const LATTICE_STEP = 20
/**
 * The full width of the shift, so up to 9 either way. Being less than `LATTICE_STEP`, it keeps
 * neighbours from changing places.
 */
const JITTER = 18
const PATH_HALF_WIDTH = 15

/** Only what the first tools can clear lies here. */
const NEAR_HOUSE: Disc = { x: 800, y: 470, r: 190 }

function pickKind(draw: number, nearHouse: boolean, norm: number): DebrisKind {
  // Grows from 0 at a norm of 0.5 to 1 at 0.92, so the kinds that need better tools appear only in
  // the outer part. At 0.71 it is 0.5, and a tronco weighs 7 instead of 14.
  const rim = clamp((norm - 0.5) / 0.42, 0, 1)
  const weights: Partial<Record<DebrisKind, number>> = nearHouse
    ? { mato: 40, galho: 32, pedraP: 28 }
    : {
        mato: 30,
        galho: 24,
        pedraP: 20,
        toco: 9,
        arbusto: 8,
        tronco: 14 * rim,
        pedraM: 16 * rim,
        pedraG: 9 * rim,
      }
  // The draw was already taken by the caller and is only handed on, so picking a kind uses up no
  // further number of the sequence. Ids and weights come from the same object and must keep the
  // same order, as the picked index links them.
  return (
    idsOf(weights as Record<DebrisKind, number>)[weightedPick(() => draw, Object.values(weights))] ?? 'mato'
  )
}

const isInTheWay = (point: Point, radius: number) =>
  housePathDistance(point) < PATH_HALF_WIDTH + radius + 4 ||
  trailDistance(point) < TRAIL_HALF_WIDTH + radius + 4 ||
  farmFixtureAt(point, radius + 6) ||
  inYard(point, radius + 4)

// Requests and stored farms name a piece by its index, so every draw keeps its place, also the unused ones.
function scatterDebris(): DebrisPiece[] {
  const random = mulberry32(SEED)
  const pieces: DebrisPiece[] = []
  for (let y = 250; y <= 950; y += LATTICE_STEP) {
    for (let x = 350; x <= 1250; x += LATTICE_STEP) {
      const point = { x: x + (random() - 0.5) * JITTER, y: y + (random() - 0.5) * JITTER }
      const [presence, kindDraw, turn, v] = [random(), random(), random(), random()]
      const norm = fieldNorm(point)
      const nearHouse = distance(point, NEAR_HOUSE) < NEAR_HOUSE.r
      // Keeps about 40% of the points near the house and 50% elsewhere, before the paths and
      // fixtures take their share.
      if (norm > 0.96 || presence > (nearHouse ? 0.4 : 0.5)) continue
      const kind = pickKind(kindDraw, nearHouse, norm)
      const r = DEBRIS_RADII[kind]
      if (isInTheWay(point, r)) continue
      // The id is the count so far, so ids run from 0 without gaps and match the index in
      // `FARM_DEBRIS`.
      pieces.push({ id: pieces.length, kind, ...roundPoint(point), r, rot: turn * Math.PI * 2, v })
    }
  }
  return pieces
}

/** What every farm starts with; its state says which pieces are gone. */
export const FARM_DEBRIS: readonly DebrisPiece[] = scatterDebris()

const CELL_SIZE = 40
const cellOf = (coordinate: number) => Math.floor(coordinate / CELL_SIZE)
/**
 * Unique as long as columns stay within 0 to 999; the debris reaches no further than column 31.
 */
const cellKey = (column: number, row: number) => row * 1000 + column

const PIECES_BY_CELL = new Map<number, DebrisPiece[]>()
for (const piece of FARM_DEBRIS) {
  // A piece is listed in each cell that its bounding box touches: one at x 118 with radius 5 spans
  // 113 to 123, so columns 2 and 3. Without this, a point on its far side would miss it.
  for (let row = cellOf(piece.y - piece.r); row <= cellOf(piece.y + piece.r); row++) {
    for (let column = cellOf(piece.x - piece.r); column <= cellOf(piece.x + piece.r); column++) {
      const key = cellKey(column, row)
      // Pieces are added in id order, so where two overlap, `debrisAt` finds the lower id first,
      // and the other once that one is cleared.
      PIECES_BY_CELL.set(key, [...(PIECES_BY_CELL.get(key) ?? []), piece])
    }
  }
}

/** Only the point's own cell is read, as on the server: a piece whose pad alone reaches into it isn't found. */
export const debrisAt = (point: Point, pad = 3, cleared?: ReadonlySet<number>): DebrisPiece | undefined =>
  PIECES_BY_CELL.get(cellKey(cellOf(point.x), cellOf(point.y)))?.find(
    (piece) => !cleared?.has(piece.id) && inDisc(point, piece, pad),
  )

/**
 * Tests the tile's centre alone, so a piece that covers just a corner of the tile doesn't count.
 */
export const tileHasDebris = (tile: number, cleared?: ReadonlySet<number>): boolean =>
  debrisAt(tileCenter(tile), 3, cleared) !== undefined
