/*
 * Gives developers a shortcut to nearly every state a farm can be in. One request may carry
 * several wishes, and they are carried out in the fixed order of the code, not in that of the
 * body. Reset therefore comes first and the others work on the fresh farm, while buildings stand
 * before their soil is tilled.
 */
import * as z from 'zod'
import { BUILDING_KINDS, type BuildingKind } from '#shared/world/farm/land/buildings.ts'
import { FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { arableTiles, buildRect } from '#shared/world/farm/land/footprints.ts'
import { FARM_ITEM_IDS, FULL_STACK } from '#shared/world/farm/goods/items.ts'
import { FARM_TOOL_IDS } from '#shared/world/farm/tools.ts'
import { inCornerRect } from '#shared/world/geometry.ts'
import type { App } from '../../core/app.ts'
import { storeAll } from './bag.ts'
import { newFarm, play } from './farms.ts'
import { ANY_TIME } from './house.ts'
import { MOST_CHARGE } from './numbers.ts'
import { energyMax, type StoredFarm, waterMax } from './record.ts'
import { clearPieces, buildUpTo } from './planner.ts'
import { beginDay } from './time.ts'
import { takes } from './turn.ts'

const amount = z.number().min(0).max(1e9)
const flag = z.boolean().optional()

/** The farm's test menu. A body may ask for several things. */
const devFarmSchema = z.object({
  reset: flag,
  all: flag,
  build: flag,
  clearAll: flag,
  regrow: flag,
  tillAll: flag,
  grow: flag,
  day: flag,
  fDay: amount.optional(),
  wake: flag,
  xp: amount.optional(),
  safra: amount.optional(),
  tier: z.int().min(0).max(4).optional(),
  barn: z.int().min(0).max(3).optional(),
  espigas: amount.optional(),
  energy: flag,
  charge: amount.optional(),
  forgeNow: flag,
  boss: flag,
  ambush: flag,
  caveDeep: z.int().min(0).max(40).optional(),
  give: z.object({ id: z.enum(FARM_ITEM_IDS), n: z.number().min(1).max(FULL_STACK) }).optional(),
})

const EVERYTHING = Object.fromEntries(BUILDING_KINDS.map((kind) => [kind, 1])) as Record<BuildingKind, number>

/**
 * Leaves tiles that have soil as they are, with their water and crops, and passes over those under
 * a sprinkler.
 */
export function tillAll({ builds, soil, sprinklers }: StoredFarm): void {
  for (const tile of arableTiles(builds))
    if (!soil.has(tile) && !sprinklers.has(tile)) soil.set(tile, { wetS: 0 })
}

/** Lets everything grow back that nothing stands on. */
function growBack(farm: StoredFarm): void {
  // A cleared id stays only if a building reaches into the circle of radius r around that piece.
  // The id serves as index into FARM_DEBRIS, so the two must agree.
  farm.cleared = farm.cleared.filter((id) => {
    const piece = FARM_DEBRIS[id]
    return farm.builds.some((build) => inCornerRect(piece, buildRect(build), piece.r))
  })
}

export function testMenu(app: App): void {
  const change = takes(devFarmSchema, ({ farm, now }, wish) => {
    // Copies into the same object, since the steps below go on using this farm.
    if (wish.reset) Object.assign(farm, newFarm(app, farm.userId))
    if (wish.xp !== undefined) farm.xp = wish.xp
    if (wish.safra !== undefined) farm.safra = Math.round(wish.safra)
    if (wish.all) {
      // The later keys win: six hortas and two pomares, and one of each other kind.
      buildUpTo(farm, { ...EVERYTHING, horta: 6, pomar: 2 })
      farm.seeder = 4
      farm.auto.feeder = true
      farm.auto.charge = MOST_CHARGE
    }
    if (wish.build) buildUpTo(farm, { horta: 4, celeiro: 1, estufa: 1 })
    if (wish.clearAll) clearPieces(farm, () => true)
    // After clearAll on purpose of order: asked for together, only what buildings cover remains
    // cleared.
    if (wish.regrow) growBack(farm)
    if (wish.tillAll) tillAll(farm)
    if (wish.grow)
      for (const { crop } of farm.soil.values()) if (crop) Object.assign(crop, { p: 1, ripe: true })
    if (wish.day) beginDay(app, farm, now)
    // Follows the new day, so a number given along with it has the last word.
    if (wish.fDay !== undefined) farm.fDay = Math.round(wish.fDay)
    if (wish.wake) farm.sleptIn = ANY_TIME
    if (wish.tier !== undefined) for (const tool of FARM_TOOL_IDS) farm.tools[tool] = wish.tier
    // Level 0 means that no barn stands, and a level alone would not build one.
    if (wish.barn !== undefined && farm.barn.level) farm.barn.level = wish.barn
    if (wish.espigas !== undefined) farm.espigas = wish.espigas
    if (wish.charge !== undefined) farm.auto.charge = Math.min(MOST_CHARGE, wish.charge)
    if (wish.forgeNow && farm.forge) farm.forge.left = 0
    if (wish.ambush) farm.cave.ambush = true
    if (wish.boss) farm.cave.boss = 0
    if (wish.caveDeep !== undefined) farm.cave.deep = wish.caveDeep
    // The maxima are worked out from the farm as the wishes above have left it.
    if (wish.energy) Object.assign(farm, { energy: energyMax(farm), water: waterMax(farm) })
    if (wish.give) storeAll(farm.bag, wish.give.id, Math.round(wish.give.n))
  })
  app.routes.post('/dev/farm', ({ me, body }) => play(app, me.id, change, body))
}
