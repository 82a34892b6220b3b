// Buildings that nobody places by hand: those of the demo and of the test menu.
import {
  BUILDING_KINDS,
  BUILDINGS,
  type BuildingKind,
  type PlacedBuild,
} from '#shared/world/farm/land/buildings.ts'
import { type DebrisPiece, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { buildRect, buildSize, buildTiles } from '#shared/world/farm/land/footprints.ts'
import { FARM_COLS, FARM_TILES, tileCenter } from '#shared/world/farm/land/grid.ts'
import { FARM_HEART } from '#shared/world/farm/land/map.ts'
import { checkBuildPlace } from '#shared/world/farm/land/placement.ts'
import { distance, inCornerRect } from '#shared/world/geometry.ts'
import { putUp } from './building.ts'
import type { StoredFarm } from './record.ts'

/**
 * Given to checkBuildPlace as already cleared, so that debris doesn't rule out a spot;
 * buildSomewhere clears what is really in the way afterwards.
 */
const ALL_DEBRIS = new Set(FARM_DEBRIS.map(({ id }) => id))
const fromHeart = (tile: number) => distance(tileCenter(tile), FARM_HEART)
/**
 * Sorted once when the module loads, so each search can stop at its first fit and have the
 * nearest.
 */
const OUTWARDS = [...Array(FARM_TILES).keys()].sort((a, b) => fromHeart(a) - fromHeart(b))

export function clearPieces(farm: StoredFarm, passes: (piece: DebrisPiece) => boolean): void {
  const ids = FARM_DEBRIS.filter(passes).map(({ id }) => id)
  // The sets keep ids from appearing twice when pieces were cleared before.
  farm.cleared = [...new Set([...farm.cleared, ...ids])]
  farm.ever = [...new Set([...farm.ever, ...ids])]
}

function centredOn(tile: number, k: BuildingKind, r: number): PlacedBuild {
  const { w, h } = buildSize(k, r)
  // Halves are rounded down: a width of 5 centred on column 10 starts at 8, and so does a width of
  // 4. Near the edge the result can be negative.
  return { k, r, x: (tile % FARM_COLS) - (w >> 1), y: Math.floor(tile / FARM_COLS) - (h >> 1) }
}

/** At the free spot nearest to the farm's heart, with a way around it, on ground that it clears. */
function buildSomewhere(farm: StoredFarm, k: BuildingKind): void {
  const { builds } = farm
  const taken = new Set(builds.flatMap(buildTiles))
  const isApart = (build: PlacedBuild) =>
    [-1, 1].every((step) =>
      buildTiles({ ...build, x: build.x + step, y: build.y + step }).every((tile) => !taken.has(tile)),
    )
  // Only buildings with a door are tried in other rotations, with 0 preferred. All rotations are
  // tried on one tile before the next, so nearness counts for more than direction.
  const rotations = BUILDINGS[k].door ? [0, 3, 1, 2] : [0]
  for (const tile of OUTWARDS) {
    const spot = rotations
      .map((r) => centredOn(tile, k, r))
      .find((build) => !checkBuildPlace(build, { builds, cleared: ALL_DEBRIS }) && isApart(build))
    if (!spot) continue
    const rect = buildRect(spot)
    // The margin grows with the radius of the piece, so debris centred just outside the walls goes
    // too.
    clearPieces(farm, (piece) => inCornerRect(piece, rect, piece.r + 4))
    farm.kits.push(k)
    // Returns at the first spot. If no tile fits, the loop runs out and the farm stays unchanged,
    // without an error.
    return putUp(farm, spot)
  }
}

/** Builds until that many of each stand. */
export function buildUpTo(farm: StoredFarm, wanted: Partial<Record<BuildingKind, number>>): void {
  for (const kind of BUILDING_KINDS) {
    // With 3 wanted and 1 standing, 2 are built. A negative number skips the loop, so surplus
    // buildings stay.
    const missing = (wanted[kind] ?? 0) - farm.builds.filter(({ k }) => k === kind).length
    for (let i = 0; i < missing; i++) buildSomewhere(farm, kind)
  }
}
