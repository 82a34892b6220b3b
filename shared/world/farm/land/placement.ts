import { distance, inEllipse, type Point } from '../../geometry.ts'
import { BUILDINGS, type PlacedBuild } from './buildings.ts'
import { FARM_DEBRIS } from './debris.ts'
import {
  buildBlocks,
  buildCenter,
  buildDoor,
  buildRect,
  buildSize,
  buildTiles,
  FACINGS,
} from './footprints.ts'
import { FARM_COLS, FARM_ROWS, FARM_TILES, tileCenter } from './grid.ts'
import type { FarmLayout } from './ground.ts'
import {
  FARM_HEART,
  FARM_POND,
  fieldNorm,
  housePathDistance,
  inYard,
  OWL_SPOT,
  trailDistance,
} from './map.ts'

const isBuildingGround = (point: Point) =>
  fieldNorm(point) <= 0.92 &&
  !inYard(point, 6) &&
  housePathDistance(point) > 21 &&
  trailDistance(point) > 40 &&
  !inEllipse(point, FARM_POND, 12) &&
  distance(point, OWL_SPOT) > 22

/** By tile: whether a building may cover it. */
export const BUILDABLE: readonly boolean[] = Array.from({ length: FARM_TILES }, (_, tile) =>
  isBuildingGround(tileCenter(tile)),
)

export const isBuildable = (tile: number): boolean => BUILDABLE[tile] ?? false

function turnsItsBack(build: PlacedBuild): boolean {
  const centre = buildCenter(build)
  const facing = FACINGS[build.r]
  const away = distance(centre, FARM_HEART)
  const cosine = (facing.x * (FARM_HEART.x - centre.x) + facing.y * (FARM_HEART.y - centre.y)) / away
  return away > 60 && cosine < -0.3
}

const isClearForDoor = (point: Point, builds: readonly PlacedBuild[]) =>
  fieldNorm(point) <= 0.97 &&
  !inEllipse(point, FARM_POND, 4) &&
  !inYard(point) &&
  !builds.some((other) => buildBlocks(other, point))

function debrisUnder(build: PlacedBuild, cleared: ReadonlySet<number>): number {
  const { x0, y0, x1, y1 } = buildRect(build)
  return FARM_DEBRIS.filter(
    ({ id, x, y, r }) => x + r > x0 && x - r < x1 && y + r > y0 && y - r < y1 && !cleared.has(id),
  ).length
}

/** Why the building can't stand there, or null. Leave one that is being moved out of the layout. */
export function checkBuildPlace(
  build: PlacedBuild,
  { builds, cleared }: FarmLayout,
  player?: Point | null,
): string | null {
  const { w, h } = buildSize(build.k, build.r)
  if (build.x < 0 || build.y < 0 || build.x + w > FARM_COLS || build.y + h > FARM_ROWS)
    return 'Fora do terreno'

  const tiles = buildTiles(build)
  if (!tiles.every(isBuildable))
    return 'Aí não dá: fica em cima da casa, do caminho, do lago ou da beira da mata'

  const covered = new Set(tiles)
  const beneath = builds.find((other) => buildTiles(other).some((tile) => covered.has(tile)))
  if (beneath) return `Fica em cima de ${BUILDINGS[beneath.k].name.toLowerCase()}`

  const door = buildDoor(build)
  if (door && turnsItsBack(build)) return 'A porta ficou de costas para a fazenda: gire'
  if (door && ![door.at, door.out].every((point) => isClearForDoor(point, builds)))
    return 'A porta ficou tapada: deixe espaço na frente dela'

  const pieces = debrisUnder(build, cleared)
  if (pieces)
    return `Limpe o lugar antes: ainda tem ${pieces} ${pieces === 1 ? 'coisa' : 'coisas'} (mato, galho, pedra...) aí`

  return player && buildBlocks(build, player) ? 'Saia de cima do lugar da obra' : null
}
