import { farmDateKey } from '#shared/world/farm/calendar.ts'
import { BAG_SLOTS, type FarmState } from '#shared/world/farm/state.ts'
import type { FarmItemId, ItemSlot } from '#shared/world/farm/goods/items.ts'
import { FARM_TOOL_IDS } from '#shared/world/farm/tools.ts'
import { chestSlots } from '#shared/world/farm/upgrades.ts'
import { type App, areaState } from '../../core/app.ts'
import { activePet } from '../../pets/pet.ts'
import { placeOf, positionOf, worldNow } from '../rooms.ts'
import { store } from './bag.ts'
import { awardFeats } from './feats.ts'
import { START, WATER } from './numbers.ts'
import { farmView, type StoredFarm } from './record.ts'
import { hangOrders } from './shops/orders.ts'
import { bringUpTo, soak } from './time.ts'
import type { Action, Turn } from './turn.ts'

const farms = areaState(() => new Map<string, StoredFarm>())

/** Makes the farms of the demo's people into more than new ones, when they are first looked at. */
export const farmPainters = areaState(() => new Map<string, (farm: StoredFarm) => void>())

const slots = (count: number, items: readonly FarmItemId[] = []): ItemSlot[] =>
  Array.from({ length: count }, (_, i) => (items[i] ? { id: items[i], n: 1 } : null))

export function newFarm(app: App, userId: string): StoredFarm {
  const now = worldNow(app)
  const today = farmDateKey(now)
  const farm: StoredFarm = {
    userId,
    countedTo: app.gateway.online(userId) ? now : null,
    today,
    playedS: 0,
    sleptIn: 0,
    isOpen: false,
    xp: 0,
    energy: START.energy,
    water: WATER.base,
    espigas: START.espigas,
    earned: new Map(),
    fDay: 1,
    clock: 0,
    safra: 0,
    fairWeeks: [],
    bag: slots(BAG_SLOTS, [...FARM_TOOL_IDS, 'diario']),
    equip: slots(2),
    chests: [{ name: '', slots: slots(chestSlots(0)) }],
    chestLv: 0,
    tools: { enxada: 0, regador: 0, foice: 0, machado: 0, picareta: 0 },
    seeder: 0,
    forge: null,
    cleared: [],
    ever: [],
    blows: new Map(),
    builds: [],
    kits: [],
    soil: new Map(),
    sprinklers: new Map(),
    barn: { level: 0, feeder: 0, prem: 0, hay: 0, s: 0, animals: [], pasture: [] },
    auto: { charge: 0, feeder: false, pins: [], silo: [null, null, null] },
    factory: [],
    orders: [],
    museum: [],
    cave: { floor: 0, day: today, deep: 0, boss: 0, floors: new Map(), ambush: false, treasure: [] },
    torch: null,
    flags: {},
    stats: {},
    claimed: [],
    trophies: [],
  }
  hangOrders(farm)
  return farm
}

/** Somebody's farm as it is now. The first who looks makes it. */
export function findFarm(app: App, userId: string): StoredFarm {
  let farm = farms(app).get(userId)
  if (!farm) {
    activePet(app, userId)
    farm = newFarm(app, userId)
    farms(app).set(userId, farm)
    farmPainters(app).get(userId)?.(farm)
  }
  bringUpTo(app, farm, worldNow(app))
  return farm
}

export const farmStateOf = (app: App, userId: string) => farmView(findFarm(app, userId), worldNow(app))

export const wearsBoots = (app: App, userId: string): boolean =>
  findFarm(app, userId).equip[0]?.id === 'botas'

/** Its owner begins or ceases to be connected. */
export function countTime(app: App, userId: string, isOnline: boolean): void {
  const farm = farms(app).get(userId)
  if (!farm) return
  bringUpTo(app, farm, worldNow(app))
  farm.countedTo = isOnline ? worldNow(app) : null
}

/** Called with the owner of a farm that somebody has changed, and who that was. */
export const onFarmChange = areaState((): ((ownerId: string, workerId: string) => void)[] => [])

/** What the cave's boss has left goes where there is room, and the rest as soon as there is. */
function storeTreasure({ cave, bag, chests }: StoredFarm): void {
  cave.treasure = cave.treasure.flatMap(([id, n]): StoredFarm['cave']['treasure'] => {
    for (const slots of [bag, ...chests.map((chest) => chest.slots)]) n -= store(slots, id, n)
    return n ? [[id, n]] : []
  })
}

function keep(app: App, farm: StoredFarm): void {
  storeTreasure(farm)
  soak(farm, worldNow(app))
  farms(app).set(farm.userId, farm)
  awardFeats(app, farm)
}

/** Carries out an action on one's own farm or, as a guest, on another's, and gives what is answered. */
export function play<Answer = FarmState>(
  app: App,
  workerId: string,
  action: Action,
  body?: unknown,
  ownerId = workerId,
): Answer {
  const farm = structuredClone(findFarm(app, ownerId))
  const helper = ownerId === workerId ? undefined : structuredClone(findFarm(app, workerId))
  const place = placeOf(app, workerId)
  const isHere = place?.area === 'fazenda' && place.owner === ownerId
  const at = isHere ? positionOf(app, place) : undefined
  const turn: Turn = { app, farm, helper, workerId, at, now: worldNow(app) }
  const outcome = action(turn, body)
  keep(app, farm)
  if (helper) keep(app, helper)
  for (const listener of onFarmChange(app)) listener(ownerId, workerId)
  const state = farmView(farm, turn.now)
  return (outcome ? { ...outcome, state } : state) as Answer
}
