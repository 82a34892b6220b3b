/*
 * Turns requests about soil, plants, sprinklers and debris into changes of one farm. Actions check
 * the worker's reach and the state of the tile before they spend a tool, seed or item. They change
 * the turn's farm, a clone that play stores only after the action has returned, so a throw halfway
 * loses the clone and nothing else. A plot goes from tilled through planted to ripe, and pick then
 * either sets the plant back to regrow or empties the plot.
 */
import {
  fertilizeSchema,
  hitDebrisSchema,
  placeSprinklerSchema,
  plantSchema,
  plotSchema,
  tileSchema,
} from '#shared/protocol/requests/farm.ts'
import type { ItemCounts } from '#shared/world/farm/answers.ts'
import { cropOfSeed, CROPS, type CropId } from '#shared/world/farm/goods/crops.ts'
import { countIn } from '#shared/world/farm/goods/items.ts'
import type { BreakableDef } from '#shared/world/farm/goods/materials.ts'
import { DEBRIS_KINDS, FARM_DEBRIS } from '#shared/world/farm/land/debris.ts'
import { arableTiles, orchardTiles } from '#shared/world/farm/land/footprints.ts'
import { areaTiles, tileCenter } from '#shared/world/farm/land/grid.ts'
import { FARM_POND } from '#shared/world/farm/land/map.ts'
import { inEllipse } from '#shared/world/geometry.ts'
import { FARM_TOOLS, toolName } from '#shared/world/farm/tools.ts'
import { found } from '../../core/failure.ts'
import { fullBag, storeAll, storeGoods, take } from './bag.ts'
import { BLOWS, HARVESTS, QUALITY, WET_S, WORK, XP } from './numbers.ts'
import { levelOf, type StoredFarm, waterMax } from './record.ts'
import { type Actions, earnXp, reach, refuse, takes, type Turn, useTool } from './turn.ts'

function areaAround(
  farm: StoredFarm,
  tile: number,
  tier: number,
  passes: (tile: number) => boolean,
): number[] {
  // The middle tile gets no exception: it is missing from the result when it isn't arable or fails
  // the test, so callers must cope with an empty list.
  return areaTiles(tile, tier, arableTiles(farm.builds)).filter(passes)
}

export function canPlant(farm: StoredFarm, tile: number, crop: CropId): boolean {
  const plot = farm.soil.get(tile)
  const orchard = orchardTiles(farm.builds)
  // Trees need orchard ground and other crops need ground outside it; a mismatch either way is
  // refused. The plot must also be tilled and empty.
  if (!plot || plot.crop || orchard.has(tile) !== !!CROPS[crop].tree) return false
  return !CROPS[crop].tree || areaTiles(tile, 2, orchard).every((near) => !farm.soil.get(near)?.crop)
}

/**
 * The tile must have passed canPlant, since its soil is taken for granted. `left` counts the
 * pickings still to come: a crop that regrows and names no number gets 8, any other gets 1.
 */
export function plantOn(farm: StoredFarm, tile: number, crop: CropId): void {
  const { regrowS, harvests = HARVESTS } = CROPS[crop]
  farm.soil.get(tile)!.crop = { c: crop, p: 0, ripe: false, left: regrowS ? harvests : 1 }
  farm.stats.planted = (farm.stats.planted ?? 0) + 1
}

function drawQuality({ farm, app }: Turn, fertiliser?: string): number {
  const more = fertiliser === 'adubo' || fertiliser === 'adubo_bom' ? QUALITY[fertiliser] : 1
  // At level 10 gold has 3 + 10 / 5 = 5 percent, and with `adubo` 7.5. A draw below 7.5 is then
  // gold (2), one from there to below 7.5 * 4 = 30 is silver (1), and the rest is plain (0).
  const gold = (QUALITY.base + levelOf(farm) * QUALITY.perLevel) * more
  const draw = app.random() * 100
  if (draw < gold) return 2
  return draw < gold * (1 + QUALITY.silver) ? 1 : 0
}

/** Nothing happens to the plant when there is no room for its fruit. Gives the quality. */
function pick(turn: Turn, tile: number): number | undefined {
  const { farm } = turn
  const plot = farm.soil.get(tile)!
  const { c, f, left } = plot.crop!
  const q = drawQuality(turn, f)
  // Plain quality is 0, so callers must compare the result with undefined and not just test
  // whether it is truthy.
  if (!storeGoods(turn, c, 1, q)) return undefined
  const { growS, regrowS = 0 } = CROPS[c]
  // A regrowing plant starts again partly grown: with growS 100 and regrowS 25, p becomes 0.75 and
  // a quarter of the growth remains. The new crop object has no `f`, so fertiliser lasts for one
  // picking and may then be given again.
  plot.crop = left > 1 ? { c, p: 1 - regrowS / growS, ripe: false, left: left - 1 } : undefined
  const { stats } = farm
  stats.harvested = { ...stats.harvested, [c]: (stats.harvested?.[c] ?? 0) + 1 }
  if (q === 2) stats.golds = (stats.golds ?? 0) + 1
  return q
}

/** What a broken piece leaves behind, all of it into the bag. */
export function gather({ farm, app }: Turn, { drops }: BreakableDef): ItemCounts {
  const got: ItemCounts = {}
  for (const { m, min, max, chance = 1 } of drops) {
    if (app.random() >= chance) continue
    // Both ends are possible: for 1 to 3, a draw of 0.5 gives 1 + floor(1.5) = 2.
    const n = min + Math.floor(app.random() * (max - min + 1))
    storeAll(farm.bag, m, n)
    got[m] = n
  }
  return got
}

export const fieldActions: Actions = {
  hoe: takes(plotSchema, (turn, { tile }) => {
    reach(turn, tileCenter(tile))
    const { farm } = turn
    // Sprinklers stand on untilled ground, so their tiles must be left out here or soil and
    // sprinkler would share a tile.
    const isUntilled = (near: number) => !farm.soil.has(near) && !farm.sprinklers.has(near)
    const tiles = areaAround(farm, tile, farm.tools.enxada, isUntilled)
    if (!tiles.length) throw refuse('Essa terra já está arada, ou não é de horta')
    const isTired = useTool(turn, 'enxada')
    for (const near of tiles) farm.soil.set(near, { wetS: 0 })
    return { tiles, xp: earnXp(turn, tiles.length * XP.tile, isTired) }
  }),

  untill: takes(plotSchema, (turn, { tile }) => {
    reach(turn, tileCenter(tile))
    const { soil } = turn.farm
    if (!soil.has(tile)) throw refuse('Essa terra não está arada')
    if (soil.get(tile)!.crop) throw refuse('Tem planta aqui: colha antes de desfazer o arado.')
    useTool(turn, 'picareta')
    soil.delete(tile)
    return { tiles: [tile] }
  }),

  water: takes(plotSchema, (turn, { tile }) => {
    reach(turn, tileCenter(tile))
    const { farm, helper } = turn
    // A guest waters with tier 0 whatever the owner's can is worth, and uses up none of the
    // owner's water.
    const tier = helper ? 0 : farm.tools.regador
    const tiles = areaAround(farm, tile, tier, (near) => farm.soil.has(near))
    if (!tiles.length) throw refuse('Regue a terra arada.')
    // One dry tile is enough to go on. The wet ones among the rest are then set back to the full
    // WET_S as well.
    if (tiles.every((near) => farm.soil.get(near)!.wetS > 0)) throw refuse('Essa terra já está molhada.')
    // One unit pays for the whole area. With 1 left the watering succeeds and leaves 0; the next
    // try throws, and the count of -1 is lost with the clone.
    if (!helper && farm.water-- < 1) throw refuse('O regador está vazio: encha na beira do lago.')
    useTool(turn, 'regador')
    for (const near of tiles) farm.soil.get(near)!.wetS = WET_S
    farm.stats.watered = (farm.stats.watered ?? 0) + tiles.length
    return { tiles }
  }),

  refill: ({ farm, at }) => {
    // `at` is undefined when the worker isn't on this farm, which counts as being too far away.
    if (!at || !inEllipse(at, FARM_POND, WORK.reach))
      throw refuse('Chegue na beira do lago para encher o regador')
    farm.water = waterMax(farm)
  },

  plant: takes(plantSchema, (turn, { tile, seed, area }) => {
    reach(turn, tileCenter(tile))
    const { farm } = turn
    const crop = cropOfSeed(seed)!
    const isTree = !!CROPS[crop].tree
    if (!canPlant(farm, tile, crop)) {
      if (orchardTiles(farm.builds).has(tile) !== isTree)
        throw refuse(isTree ? 'Árvore só pega no pomar' : 'No pomar só crescem árvores')
      throw refuse(
        isTree ? 'Deixe um quadrado livre em volta de cada árvore' : 'Plante na terra arada e sem planta.',
      )
    }
    // Trees are planted singly. The tiles are all tested before the first is planted, so a batch
    // of trees could not notice each other's need for space.
    const around = area && !isTree ? areaAround(farm, tile, farm.seeder, (near) => near !== tile) : []
    const free = [tile, ...around.filter((near) => canPlant(farm, near, crop))]
    // The chosen tile comes first and so gets the first seed: with five free tiles and three
    // seeds, it and two others are planted. Without seeds one tile still remains, so that take is
    // asked for a seed instead of for none.
    const tiles = free.slice(0, Math.max(1, countIn(farm.bag, seed)))
    take(farm.bag, seed, tiles.length)
    for (const near of tiles) plantOn(farm, near, crop)
    return { tiles, xp: earnXp(turn, tiles.length * XP.tile) }
  }),

  harvest: takes(plotSchema, (turn, { tile, area }) => {
    reach(turn, tileCenter(tile))
    const { farm } = turn
    const isRipe = (near: number) => !!farm.soil.get(near)?.crop?.ripe
    if (!isRipe(tile)) throw refuse('Ainda não está pronta para colher')
    // Only harvesting an area uses the sickle; a single plant is picked by hand and never counts
    // as tired work.
    const isTired = !!area && useTool(turn, 'foice')
    const ripe = area ? areaAround(farm, tile, farm.tools.foice, isRipe) : [tile]
    const got: ItemCounts = {}
    const qs = [0, 0, 0]
    const tiles: number[] = []
    let xp = 0
    for (const near of ripe) {
      const { c } = farm.soil.get(near)!.crop!
      const quality = pick(turn, near)
      // A fruit without room stays on its plant while the loop tries the others, as another crop
      // may still fit. Only when nothing at all was stored does the action fail.
      if (quality === undefined) continue
      tiles.push(near)
      qs[quality]++
      got[c] = (got[c] ?? 0) + 1
      xp += XP.harvest(CROPS[c].sell)
    }
    if (!tiles.length) throw fullBag()
    // Several fruits are answered with counts by quality, a single one with its quality. For one
    // silver fruit qs is [0, 1, 0], and indexOf(1) gives 1.
    const quality = tiles.length > 1 ? { qs } : { q: qs.indexOf(1) }
    return { got, ...quality, tiles, xp: earnXp(turn, xp, isTired) }
  }),

  fertilize: takes(fertilizeSchema, (turn, { tile, item }) => {
    reach(turn, tileCenter(tile))
    const { bag, soil, stats } = turn.farm
    const crop = soil.get(tile)?.crop
    // A plant takes one fertiliser per growth, and `f` stays on it until pick reads it for the
    // quality.
    if (!crop || crop.ripe || crop.f)
      throw refuse('Adube uma planta que ainda está crescendo e não foi adubada.')
    take(bag, item)
    crop.f = item
    stats.fertilized = (stats.fertilized ?? 0) + 1
    return { tiles: [tile] }
  }),

  place: takes(placeSprinklerSchema, (turn, { tile, item }) => {
    reach(turn, tileCenter(tile))
    const { farm } = turn
    if (!arableTiles(farm.builds).has(tile) || farm.soil.has(tile) || farm.sprinklers.has(tile))
      throw refuse('Ponha o aspersor na terra limpa, sem arar e sem planta.')
    take(farm.bag, item)
    farm.sprinklers.set(tile, item)
    return { tiles: [tile] }
  }),

  pickup: takes(tileSchema, (turn, { tile }) => {
    reach(turn, tileCenter(tile))
    const { bag, sprinklers } = turn.farm
    storeAll(bag, found(sprinklers.get(tile), 'Não há aspersor aqui'), 1)
    sprinklers.delete(tile)
    return { tiles: [tile] }
  }),

  hit: takes(hitDebrisSchema, (turn, { id, tool }) => {
    const { farm } = turn
    const piece = found(FARM_DEBRIS[id], 'Não há nada aí')
    reach(turn, piece)
    if (farm.cleared.includes(id)) throw refuse('Isso já foi tirado daí')
    const kind = DEBRIS_KINDS[piece.kind]
    if (kind.tool !== tool) throw refuse(`${kind.name} pede ${FARM_TOOLS[kind.tool].name.toLowerCase()}`)
    const spare = farm.tools[tool] - kind.tier
    if (spare < 0) throw refuse(`${kind.name} pede ${toolName(tool, kind.tier).toLowerCase()}`)

    const tired = useTool(turn, tool)
    const blows = (farm.blows.get(id) ?? 0) + 1
    // Each tier above the needed one saves a blow: `pedraG` takes 6, so with two tiers to spare
    // the first three only count and the fourth breaks it. When the difference reaches 0, the
    // first blow is enough.
    if (blows < BLOWS[piece.kind] - spare) {
      farm.blows.set(id, blows)
      return { done: false, tired }
    }
    const drops = gather(turn, kind)
    farm.blows.delete(id)
    farm.cleared.push(id)
    // `cleared` decides whether a piece can be hit, while `ever` remembers each id once, however
    // often the piece is cleared.
    if (!farm.ever.includes(id)) farm.ever.push(id)
    return { done: true, drops, xp: earnXp(turn, kind.xp, tired), tired }
  }),
}
