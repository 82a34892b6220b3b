/*
 * Puts waiting kits on the land and moves buildings that already stand. Both ways have the place
 * checked against the farm's layout before anything changes. A move then pays, carries along what
 * lies on the building's tiles and corners, and only at the end swaps the building in the list,
 * because carryField needs the old place and the new one.
 */
import { buildSchema, moveBuildSchema } from '#shared/protocol/requests/farm.ts'
import { BUILD_MOVE_COST, type PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import { buildSize, buildTiles } from '#shared/world/farm/land/footprints.ts'
import { cornerAt, cornerTiles, gridPoint, tileIndex } from '#shared/world/farm/land/grid.ts'
import type { FarmLayout } from '#shared/world/farm/land/ground.ts'
import { checkBuildPlace } from '#shared/world/farm/land/placement.ts'
import { chestSlots } from '#shared/world/farm/upgrades.ts'
import { found } from '../../core/failure.ts'
import type { StoredFarm } from './record.ts'
import { type Actions, refuse, spend, takes } from './turn.ts'

export const layoutOf = ({ cleared, builds }: StoredFarm): FarmLayout => ({
  cleared: new Set(cleared),
  builds,
})

/** Sets up a kit that waits. */
export function putUp(farm: StoredFarm, build: PlacedBuild): void {
  const kit = farm.kits.indexOf(build.k)
  if (kit < 0) throw refuse('Essa obra não está esperando um lugar')
  farm.kits.splice(kit, 1)
  if (build.k === 'bau') {
    // The building remembers its chest by index, so the length must be read before the push, and
    // chests must keep their order.
    build.c = farm.chests.length
    farm.chests.push({ name: '', slots: Array(chestSlots(farm.chestLv)).fill(null) })
  }
  if (build.k === 'celeiro') farm.barn.level = 1
  farm.builds = [...farm.builds, build]
}

/** Where each tile, or each corner, of the old place lies in the new one. */
function turnedPlaces(from: PlacedBuild, to: PlacedBuild, border: 0 | 1) {
  const size = buildSize(from.k, from.r)
  const places: { from: [number, number]; to: [number, number] }[] = []
  for (let row = 0; row < size.h + border; row++) {
    for (let column = 0; column < size.w + border; column++) {
      // Each round of the loop below is a quarter turn to the right, after which width and height
      // trade places. A bed 4 tiles high turned once sends its tile (0, 0) to (3, 0); its corner
      // (1, 1) goes to (3, 1), as border adds one. Both r must lie between 0 and 3, since the loop
      // ends only when they are equal.
      let [x, y, height, width] = [column, row, size.h, size.w]
      for (let turn = from.r; turn !== to.r; turn = (turn + 1) % 4)
        [x, y, width, height] = [height - 1 + border - y, x, height, width]
      places.push({ from: [from.x + column, from.y + row], to: [to.x + x, to.y + y] })
    }
  }
  return places
}

/** Soil, plants, sprinklers and seeders move along. */
function carryField(farm: StoredFarm, from: PlacedBuild, to: PlacedBuild): void {
  const tiles = new Map(
    turnedPlaces(from, to, 0).map((place) => [tileIndex(...place.from), tileIndex(...place.to)]),
  )
  // Builds a new map in one go, so a bed shifted by a single tile doesn't overwrite its own
  // entries. Tiles outside the building keep their key.
  const moved = <Value>(held: Map<number, Value>) =>
    new Map([...held].map(([tile, value]) => [tiles.get(tile) ?? tile, value]))
  farm.soil = moved(farm.soil)
  farm.sprinklers = moved(farm.sprinklers)

  const own = new Set(buildTiles(from))
  const corners = new Map(
    turnedPlaces(from, to, 1).map((place) => [
      cornerAt(gridPoint(...place.from)),
      cornerAt(gridPoint(...place.to)),
    ]),
  )
  // A seeder goes along if at least one of the tiles around its corner belongs to the building, so
  // those on the rim move too. Such a corner is in the map for certain, as border 1 includes the
  // rim.
  farm.auto.pins = farm.auto.pins.map(({ v }) => ({
    v: cornerTiles(v).some((tile) => own.has(tile)) ? corners.get(v)! : v,
  }))
  // A carried seeder may land on one that stood at the edge of the new place.
  if (new Set(farm.auto.pins.map(({ v }) => v)).size < farm.auto.pins.length)
    throw refuse('Dois semeadores ficariam no mesmo canto: guarde um deles antes')
}

export const buildingActions: Actions = {
  build: takes(buildSchema, ({ farm, at }, build) => {
    const problem = checkBuildPlace(build, layoutOf(farm), at)
    if (problem) throw refuse(problem)
    putUp(farm, build)
  }),

  'build/move': takes(moveBuildSchema, ({ farm, at }, { i, ...place }) => {
    const build = found(farm.builds[i], 'Essa obra não está mais aí')
    const moved = { ...build, ...place }
    // Without its old self in the way, a building may move to a spot that overlaps where it stands
    // now.
    const others = farm.builds.filter((other) => other !== build)
    const problem = checkBuildPlace(moved, { ...layoutOf(farm), builds: others }, at)
    if (problem) throw refuse(problem)
    spend(farm, BUILD_MOVE_COST)
    carryField(farm, build, moved)
    farm.builds = farm.builds.with(i, moved)
  }),
}
