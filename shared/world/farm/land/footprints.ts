import { distance, inCornerRect, type CornerRect, type Point } from '../../geometry.ts'
import { BUILDINGS, type BuildingKind, type PlacedBuild } from './buildings.ts'
import { gridPoint, tileIndex } from './grid.ts'
import { FARM_CHEST } from './map.ts'

/** Where a door looks, by the building's rotation: down, left, up, right. */
export const FACINGS: readonly Point[] = [
  { x: 0, y: 1 },
  { x: -1, y: 0 },
  { x: 0, y: -1 },
  { x: 1, y: 0 },
]

/** In tiles across and down. */
export function buildSize(kind: BuildingKind, rotation: number): { w: number; h: number } {
  const { w, d } = BUILDINGS[kind]
  return rotation % 2 ? { w: d, h: w } : { w, h: d }
}

export function buildRect({ k, x, y, r }: PlacedBuild): CornerRect {
  const { w, h } = buildSize(k, r)
  const [from, to] = [gridPoint(x, y), gridPoint(x + w, y + h)]
  return { x0: from.x, y0: from.y, x1: to.x, y1: to.y }
}

export function buildCenter({ k, x, y, r }: PlacedBuild): Point {
  const { w, h } = buildSize(k, r)
  return gridPoint(x + w / 2, y + h / 2)
}

function tilesUnder({ k, x, y, r }: PlacedBuild, border: number): number[] {
  const { w, h } = buildSize(k, r)
  const tiles: number[] = []
  for (let row = y + border; row < y + h - border; row++) {
    for (let column = x + border; column < x + w - border; column++) tiles.push(tileIndex(column, row))
  }
  return tiles.filter((tile) => tile >= 0)
}

/** Row by row. */
export const buildTiles = (build: PlacedBuild): number[] => tilesUnder(build, 0)

/** Without the ring on which the walls stand. */
export const buildInnerTiles = (build: PlacedBuild): number[] => tilesUnder(build, 1)

/** The door itself, and the spot in front of it. */
export function buildDoor(build: PlacedBuild): { at: Point; out: Point } | null {
  if (!BUILDINGS[build.k].door) return null
  const facing = FACINGS[build.r]
  const centre = buildCenter(build)
  const rect = buildRect(build)
  const toWall = (facing.x ? rect.x1 - rect.x0 : rect.y1 - rect.y0) / 2
  const ahead = (steps: number) => ({
    x: centre.x + facing.x * (toWall + steps),
    y: centre.y + facing.y * (toWall + steps),
  })
  return { at: ahead(8), out: ahead(34) }
}

const SOLID_INSET = 2
const WALL_THICKNESS = 6

export function buildBlocks(build: PlacedBuild, point: Point): boolean {
  const { solid } = BUILDINGS[build.k]
  if (solid === 'none') return false
  const rect = buildRect(build)
  if (solid === 'all') return inCornerRect(point, rect, -SOLID_INSET)
  if (!inCornerRect(point, rect)) return false
  // In the order of FACINGS: the whole side on which the door is stands open.
  const toWalls = [rect.y1 - point.y, point.x - rect.x0, point.y - rect.y0, rect.x1 - point.x]
  return toWalls.some((gap, side) => side !== build.r && gap < WALL_THICKNESS)
}

export interface FieldTiles {
  arable: ReadonlySet<number>
  /** Those of them in the greenhouse, which are always wet. */
  glass: ReadonlySet<number>
  /** Those of them on which trees grow. */
  orchard: ReadonlySet<number>
}

const fieldTilesByBuilds = new WeakMap<readonly PlacedBuild[], FieldTiles>()

/** Worked out once for each list: a list that changes must be a new list. */
export function fieldTiles(builds: readonly PlacedBuild[]): FieldTiles {
  let field = fieldTilesByBuilds.get(builds)
  if (!field) {
    const ofKind = (kind: BuildingKind) => builds.filter(({ k }) => k === kind)
    const glass = new Set(ofKind('estufa').flatMap(buildInnerTiles))
    const orchard = new Set(ofKind('pomar').flatMap(buildTiles))
    field = {
      arable: new Set([...ofKind('horta').flatMap(buildTiles), ...orchard, ...glass]),
      glass,
      orchard,
    }
    fieldTilesByBuilds.set(builds, field)
  }
  return field
}

export const arableTiles = (builds: readonly PlacedBuild[]): ReadonlySet<number> => fieldTiles(builds).arable
export const orchardTiles = (builds: readonly PlacedBuild[]): ReadonlySet<number> =>
  fieldTiles(builds).orchard

export interface ChestSpot extends Point {
  /** The chest's number. */
  c: number
}

export const chestSpots = (builds: readonly PlacedBuild[]): ChestSpot[] => [
  { ...FARM_CHEST, c: 0 },
  ...builds.flatMap((build) => (build.k === 'bau' && build.c ? [{ ...buildCenter(build), c: build.c }] : [])),
]

/** Its number, or -1 when none is within reach. */
export function nearestChest(point: Point, builds: readonly PlacedBuild[], reach: number): number {
  const nearest = chestSpots(builds).reduce((best, spot) =>
    distance(point, spot) < distance(point, best) ? spot : best,
  )
  return distance(point, nearest) <= reach ? nearest.c : -1
}
