import { cropOfSeed, CROPS } from '#shared/world/farm/goods/crops.ts'
import { countIn, type FarmItemId } from '#shared/world/farm/goods/items.ts'
import { isFertiliser, isSprinkler, SPRINKLER_AREAS } from '#shared/world/farm/goods/supplies.ts'
import { arableTiles, orchardTiles } from '#shared/world/farm/land/footprints.ts'
import {
  areaTiles,
  cornerAt,
  cornerTiles,
  gridCornerPoint,
  tileAt,
  tileCenter,
} from '#shared/world/farm/land/grid.ts'
import { tileHasDebris } from '#shared/world/farm/land/debris.ts'
import type { FarmLayout } from '#shared/world/farm/land/ground.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { distance, type Point } from '#shared/world/geometry.ts'

export type AimKind =
  | 'hoe'
  | 'water'
  | 'plant'
  | 'harvest'
  | 'fert'
  | 'place'
  | 'pickup'
  | 'untill'
  /** To put a seeder on a corner of the grid, or to open one. */
  | 'pin'
  | 'pinOpen'

/** What the next use of the hand would do to the field. */
export interface FarmAim {
  kind: AimKind
  /** Its number; for seeders that of their corner. */
  tile: number
  /** Those that light up. */
  tiles: number[]
  ok: boolean
  /** Too far from the pet. */
  far?: boolean
  /** It is asked for more than one tile. */
  area?: boolean
  /** All that could be tilled lies under debris. */
  covered?: boolean
}

export interface Hand {
  farm: FarmState
  layout: FarmLayout
  me: Point
  /** What it points at. */
  ground: Point
  item?: FarmItemId
  /** A single tile, whatever the tool could do. */
  isSingle?: boolean
  /** It would strike a piece of debris. */
  atDebris?: boolean
}

const REACH = 34
const PIN_REACH = 2.6

/** The tile there that can be worked on; -1 for none. */
export function fieldTileAt({ builds }: Pick<FarmLayout, 'builds'>, ground: Point): number {
  const tile = tileAt(ground)
  return arableTiles(builds).has(tile) ? tile : -1
}

const sets = new WeakMap<readonly number[], ReadonlySet<number>>()

/** The store keeps a list until it changes, and aims are taken at every frame. */
export function setOf(list: readonly number[]): ReadonlySet<number> {
  const set = sets.get(list) ?? new Set(list)
  sets.set(list, set)
  return set
}

function aimAtTile({ farm, layout, item, isSingle, atDebris }: Hand, tile: number): FarmAim | null {
  const { crops, sprinklers, tools } = farm
  const arable = arableTiles(layout.builds)
  const tilled = setOf(farm.tilled)
  const crop = crops[tile]
  const around = (tier: number, passes: (near: number) => boolean) =>
    areaTiles(tile, tier, arable).filter(passes)
  const aim = (kind: AimKind, ok: boolean, tiles = [tile]): FarmAim => ({ kind, tile, tiles, ok })

  if (crop?.ripe) {
    const ripe = item === 'foice' && !isSingle ? around(tools.foice, (near) => crops[near]?.ripe) : []
    return ripe.length > 1 ? { ...aim('harvest', true, ripe), area: true } : aim('harvest', true)
  }
  if (item === 'picareta' && tilled.has(tile) && !atDebris) return aim('untill', !crop)
  if (!item) return sprinklers[tile] ? aim('pickup', true) : null
  if (isFertiliser(item)) return aim('fert', !!crop && !crop.f)
  if (isSprinkler(item)) {
    const watered = around(SPRINKLER_AREAS[item], (near) => near !== tile)
    const isFree = !tilled.has(tile) && !sprinklers[tile] && !tileHasDebris(tile, layout.cleared)
    return aim('place', isFree, [tile, ...watered])
  }
  if (item === 'enxada') {
    const untilled = around(tools.enxada, (near) => !tilled.has(near) && !sprinklers[near])
    const free = untilled.filter((near) => !tileHasDebris(near, layout.cleared))
    const tiles = [free, untilled, [tile]].find(({ length }) => length > 0)
    return { ...aim('hoe', free.length > 0, tiles), covered: untilled.length > 0 && !free.length }
  }
  if (item === 'regador') {
    const tiles = around(tools.regador, () => true)
    return aim('water', farm.water > 0 && tiles.some((near) => tilled.has(near)), tiles)
  }
  const seeds = cropOfSeed(item)
  if (!seeds) return null
  const isFree = (near: number) => tilled.has(near) && !crops[near]
  if (!isFree(tile) || !farm.seeder || CROPS[seeds].tree || isSingle) return aim('plant', isFree(tile))
  const orchard = orchardTiles(layout.builds)
  const others = around(
    farm.seeder,
    (near) => near !== tile && isFree(near) && !sprinklers[near] && !orchard.has(near),
  )
  const tiles = [tile, ...others].slice(0, countIn(farm.bag, item))
  return { ...aim('plant', true, tiles), area: tiles.length > 1 }
}

function aimAtPin({ farm, layout, me, ground, item }: Hand): FarmAim | null {
  const pins = farm.auto?.pins ?? []
  const arable = arableTiles(layout.builds)
  const field = (corner: number) => cornerTiles(corner).filter((tile) => arable.has(tile))
  if (item === 'semeador') {
    const corner = cornerAt(ground)
    if (corner < 0) return null
    const tiles = field(corner)
    return {
      kind: 'pin',
      tile: corner,
      tiles: tiles.length ? tiles : cornerTiles(corner),
      ok: tiles.length > 0 && !pins.some(({ v }) => v === corner),
      far: distance(me, gridCornerPoint(corner)) > REACH,
    }
  }
  const pin = pins.find(({ v }) => distance(ground, gridCornerPoint(v)) <= PIN_REACH)
  return pin ? { kind: 'pinOpen', tile: pin.v, tiles: field(pin.v), ok: true } : null
}

const withReach = (aim: FarmAim | null, me: Point): FarmAim | null =>
  aim && { ...aim, far: distance(me, tileCenter(aim.tile)) > REACH }

/** On the user's own farm. */
export function aimAtField(hand: Hand): FarmAim | null {
  const tile = fieldTileAt(hand.layout, hand.ground)
  return aimAtPin(hand) ?? withReach(tile < 0 ? null : aimAtTile(hand, tile), hand.me)
}

/** A guest who may help harvests and waters with bare hands. */
export function aimToHelp({ farm, layout, me, ground }: Hand): FarmAim | null {
  const tile = fieldTileAt(layout, ground)
  if (tile < 0) return null
  const isDry = setOf(farm.tilled).has(tile) && !setOf(farm.wet).has(tile)
  const kind = farm.crops[tile]?.ripe ? 'harvest' : isDry && 'water'
  return kind ? withReach({ kind, tile, tiles: [tile], ok: true }, me) : null
}
