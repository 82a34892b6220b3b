/*
 * Furnishes the farms of the demo accounts so that there is something to see and do from the
 * start. demoFarms only registers a painter for each account; the work is done when a painter is
 * called with a farm. Each farm is built up in an order that matters: buildings first, then crops,
 * animals and goods that need them, and settle near the end, because it works out the diary from
 * what is there by then. What settle would overwrite or has yet to create is set after it.
 */
import type { AnimalId } from '#shared/world/farm/goods/animals.ts'
import type { CropId } from '#shared/world/farm/goods/crops.ts'
import type { FarmItemId } from '#shared/world/farm/goods/items.ts'
import { questState } from '#shared/world/farm/diary/progress.ts'
import { DIARY_QUESTS } from '#shared/world/farm/diary/quests.ts'
import { buildTiles } from '#shared/world/farm/land/footprints.ts'
import { CORNER_COLS } from '#shared/world/farm/land/grid.ts'
import { FARM_HEART } from '#shared/world/farm/land/map.ts'
import { distance } from '#shared/world/geometry.ts'
import { farmXpForLevel } from '#shared/world/farm/levels.ts'
import type { App } from '../../core/app.ts'
import { alike, demoUser } from '../../seed/demo.ts'
import { worldNow } from '../rooms.ts'
import { store } from './bag.ts'
import { addAnimal } from './barn.ts'
import { farmPainters } from './farms.ts'
import { awardFeats } from './feats.ts'
import { plantOn } from './field.ts'
import { WET_S } from './numbers.ts'
import { buildUpTo, clearPieces } from './planner.ts'
import { energyMax, farmView, type StoredFarm, waterMax } from './record.ts'
import { hangOrders } from './shops/orders.ts'
import { earn } from './turn.ts'

const DAY_MS = 86_400_000

function putAll(slots: StoredFarm['bag'], goods: Partial<Record<FarmItemId, number>>): void {
  for (const [id, n] of Object.entries(goods)) store(slots, id as FarmItemId, n)
}

/** Each column has its own crop, from just sown at the top to ripe at the bottom. */
function sow(farm: StoredFarm, bed: number, crops: readonly CropId[]): void {
  // bed counts only the hortas, in the order they were built, and that many must stand already.
  const tiles = buildTiles(farm.builds.filter(({ k }) => k === 'horta')[bed])
  for (const [i, tile] of tiles.entries()) {
    // A bed is 12 tiles wide and its tiles come row by row: tile 14 is row 1, column 2.
    const [row, column] = [Math.floor(i / 12), i % 12]
    // Columns 0, 3, 6 and 9 stay dry, so there is something left to water.
    farm.soil.set(tile, { wetS: column % 3 ? WET_S : 0 })
    if (!crops[column]) continue
    plantOn(farm, tile, crops[column])
    // Row 1, column 2 gives 1/3 + 2/12 = 0.5. In row 3 the first part alone is 1, so that whole
    // row is ripe, while row 2 reaches 0.83 at most.
    const p = Math.min(1, row / 3 + (column % 3) / 12)
    Object.assign(farm.soil.get(tile)!.crop!, { p, ripe: p === 1 })
  }
}

/**
 * The index spreads the values: the eighth animal (i = 7) gets 2 products, 5 hearts and 0.7 of the
 * next product. There must be room for all, or addAnimal refuses.
 */
function house(app: App, farm: StoredFarm, species: readonly AnimalId[]): void {
  for (const [i, sp] of species.entries())
    Object.assign(addAnimal(app, farm, sp), { ready: 1 + (i % 3), hearts: 3 + (i % 5), next: i / 10 })
}

/** What they have achieved is known already. */
function settle(app: App, farm: StoredFarm, level: number, week: number): void {
  const now = worldNow(app)
  // Spreads the week's income over today and the four days before, all within the seven days that
  // the rankings add up. A week of 4200 becomes 840 a day.
  for (let day = 0; day < 5; day++) earn(farm, week / 5, now - day * DAY_MS)
  // Set rather than added to, and 60 XP past the threshold, so that the level holds whatever came
  // before.
  farm.xp = farmXpForLevel(level) + 60
  hangOrders(farm)
  Object.assign(farm, { energy: energyMax(farm), water: waterMax(farm) })
  // Taken only now, so that the quests see the level, the statistics and the income set above.
  const view = farmView(farm, now)
  const done = DIARY_QUESTS.filter((quest) => questState(quest, view).state === 'pronto')
  // One prize waits.
  farm.claimed = done.slice(0, -1).map(({ id }) => id)
  awardFeats(app, farm, false)
}

/** Has something in every panel. */
function bigFarm(app: App, farm: StoredFarm): void {
  farm.fDay = 24
  farm.tools = { enxada: 3, regador: 3, foice: 3, machado: 3, picareta: 3 }
  farm.seeder = 2
  farm.flags = { coruja: true, coruja_foi: true, coruja_caverna: true, bau: true, vila: true, caixa: true }
  farm.stats = {
    harvested: {
      rabanete: 64,
      alface: 31,
      cenoura: 18,
      batata: 12,
      nabo: 9,
      milho: 52,
      tomate: 26,
      abobora: 4,
    },
    planted: 210,
    watered: 480,
    sold: 140,
    collected: 38,
    fertilized: 12,
    ordersDone: 6,
    cooked: 5,
    goods: 3,
    golds: 4,
  }
  farm.cave.deep = 39
  // Comes before the sowing, the animals and the second chest, which all rely on these buildings.
  buildUpTo(farm, {
    horta: 2,
    celeiro: 1,
    estufa: 1,
    pomar: 1,
    fabrica: 1,
    bau: 1,
    bateria: 1,
    botao: 1,
    banco: 1,
    canteiro: 2,
    poste: 2,
    espantalho_palha: 1,
  })
  clearPieces(farm, (piece) => distance(piece, FARM_HEART) < 260)
  // One kit is left over, for trying out how a building is placed.
  farm.kits.push('fonte')

  sow(farm, 0, [
    'rabanete',
    'alface',
    'cenoura',
    'batata',
    'nabo',
    'milho',
    'feijao',
    'cebola',
    'tomate',
    'alho',
  ])
  sow(farm, 1, [
    'morango',
    'ervilha',
    'pepino',
    'abobora',
    'couve',
    'trigo',
    'girassol',
    'arroz',
    'rosa',
    'cafe',
  ])
  // The last two columns of the first bed are free: the seeder stands between them.
  const { x, y } = farm.builds.find(({ k }) => k === 'horta')!
  // The pin is a corner: 11 to the right and 1 below the bed's top left one. It touches columns 10
  // and 11 in the first two rows, which are bare because only ten crops were sown.
  Object.assign(farm.auto, {
    feeder: true,
    charge: 120,
    pins: [{ v: (y + 1) * CORNER_COLS + x + 11 }],
    silo: [{ id: 's_rabanete', n: 40 }, { id: 's_tomate', n: 12 }, null],
  })

  // The level comes before the animals move in, as it sets how many the barn can hold.
  Object.assign(farm.barn, { level: 3, feeder: 90, prem: 30, hay: 12 })
  house(app, farm, ['galinha', 'coelho', 'ovelha', 'vaca', 'colmeia', 'cabra', 'porco', 'galinha'])
  const [hen, rabbit] = farm.barn.animals
  // With 6 hearts here and 5 for the other galinha at the end of the list, both reach the 5 hearts
  // that the breeding refusal speaks of.
  Object.assign(hen, { hearts: 6, ready: 0 })
  Object.assign(rabbit, { neglected: 3, ready: 0 })

  farm.factory = [
    { r: 'maionese', ready: 0 },
    { r: 'queijo', ready: 9000 },
  ]
  farm.museum = ['ametista', 'fossil_concha']
  farm.equip = [
    { id: 'botas', n: 1 },
    { id: 'tocha', n: 4 },
  ]
  putAll(farm.bag, {
    s_rabanete: 30,
    s_milho: 12,
    adubo: 10,
    bat_curta: 1,
    racao: 60,
    racao_cria: 2,
    tonico: 1,
    p_sopa: 3,
    ovo: 8,
    leite: 5,
    alface: 6,
    rabanete: 9,
    topazio: 1,
    diamante: 1,
    tocha_forte: 2,
  })
  putAll(farm.chests[0].slots, {
    madeira: 80,
    pedra: 95,
    fibra: 60,
    madeiraBoa: 24,
    cobre: 18,
    ferro: 22,
    ouro: 9,
    esmeralda: 2,
    fossil_osso: 1,
    s_macieira: 2,
    acelerador: 5,
    aspersor: 2,
    semeador: 1,
    abobora: 3,
  })
  putAll(farm.chests[1].slots, { tomate: 20, milho: 35, trigo: 14 })
  farm.chests[1].name = 'Colheitas'
  settle(app, farm, 20, 4200)
  // Settling has already earned money for the farm; this puts a round sum in its place.
  farm.espigas = 50_000
  // One can be delivered at once.
  Object.assign(farm.orders[0], { item: 'rabanete', n: 5, q: 0, pay: 19, mult: 1.25 })
}

/** Lets everybody in, and has some work for guests. */
function smallFarm(app: App, farm: StoredFarm, level: number): void {
  // The farm's day follows from its level: level 7 is on day 9.
  farm.fDay = level + 2
  farm.isOpen = true
  farm.flags = { coruja: true, coruja_foi: true, bau: true, vila: true }
  farm.stats = { harvested: { rabanete: 22, cenoura: 8 }, planted: 40, watered: 60, sold: 24 }
  buildUpTo(farm, { horta: 1, celeiro: 1, banco: 1, canteiro: 1, poste: 1 })
  clearPieces(farm, (piece) => distance(piece, FARM_HEART) < 130)
  // Six crops for twelve columns, so the right half is tilled but empty and can be planted.
  sow(farm, 0, ['rabanete', 'alface', 'cenoura', 'batata', 'rabanete', 'nabo'])
  farm.barn.feeder = 40
  house(app, farm, ['galinha', 'pato'])
  putAll(farm.bag, { s_cenoura: 12, racao: 20 })
  // Level 7 makes 630 in the week, or 126 on each of the five days.
  settle(app, farm, level, level * 90)
}

/** The levels of the small ones. Caio and all others begin anew. */
const SMALL = { bruno: 7, duda: 17, teodoro: 11, rafa_r: 9, bianog: 14, seulucio: 12, 'marina.s': 6 }

export function demoFarms(app: App): void {
  const paint = (username: string, work: (farm: StoredFarm) => void) =>
    farmPainters(app).set(demoUser(app, username), (farm) => alike(app, () => work(farm)))
  paint('ana', (farm) => bigFarm(app, farm))
  for (const [username, level] of Object.entries(SMALL))
    paint(username, (farm) => smallFarm(app, farm, level))
}
