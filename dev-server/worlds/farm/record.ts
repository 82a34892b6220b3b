import { clamp, round2 } from '#shared/numbers.ts'
import { isRainingOnFarm } from '#shared/world/farm/calendar.ts'
import { ANIMAL_DAY_S, type AnimalHealth, FARM_ANIMALS } from '#shared/world/farm/goods/animals.ts'
import { beautyEnergy, BUILDINGS, type BuildingKind } from '#shared/world/farm/land/buildings.ts'
import { FARM_MAX_LEVEL, farmXpForLevel } from '#shared/world/farm/levels.ts'
import type {
  BarnAnimal,
  CaveState,
  FarmAutomation,
  FarmState,
  PlantedCrop,
} from '#shared/world/farm/state.ts'
import type { SprinklerId } from '#shared/world/farm/goods/supplies.ts'
import type { FarmItemId, ItemSlot } from '#shared/world/farm/goods/items.ts'
import { BARN_LEVELS } from '#shared/world/farm/upgrades.ts'
import { BARN, ENERGY, MOST_CHARGE, WATER } from './numbers.ts'

/** A tilled tile. */
export interface Plot {
  /** How long it stays wet. */
  wetS: number
  crop?: PlantedCrop
}

export interface StoredAnimal extends Omit<BarnAnimal, 'health' | 'baby' | 'nextIn'> {
  /** The days in a row on which it lacked food or affection. */
  neglected: number
  /** Its last meal was of the better kind. */
  spoiled: boolean
}

interface StoredBarn {
  level: number
  feeder: number
  prem: number
  hay: number
  /** Of its present day. */
  s: number
  animals: StoredAnimal[]
  pasture: FarmState['barn']['pasture']
}

export interface Chest {
  name: string
  slots: ItemSlot[]
}

type SentAsKept =
  | 'energy'
  | 'xp'
  | 'water'
  | 'espigas'
  | 'fDay'
  | 'clock'
  | 'safra'
  | 'bag'
  | 'equip'
  | 'chestLv'
  | 'tools'
  | 'seeder'
  | 'forge'
  | 'cleared'
  | 'ever'
  | 'builds'
  | 'kits'
  | 'factory'
  | 'orders'
  | 'museum'
  | 'torch'
  | 'flags'
  | 'stats'
  | 'claimed'
  | 'trophies'

/** What its owner has done to a floor of the cave. */
export interface CaveFloor {
  broken: number[]
  /** The rock under which the ladder was; -1 until it is found. */
  ladder: number
  /** That a rock has taken. */
  blows: Map<number, number>
}

interface StoredCave extends Pick<Required<CaveState>, 'floor' | 'day' | 'deep' | 'boss'> {
  /** Of its day. */
  floors: Map<number, CaveFloor>
  /** The next rock that breaks on a dark floor wakes a creature for sure. */
  ambush: boolean
  /** What the boss has left, and bag and chests have no room for yet. */
  treasure: [id: FarmItemId, n: number][]
}

const UNTOUCHED: CaveFloor = { broken: [], ladder: -1, blows: new Map() }

export interface StoredFarm extends Pick<Required<FarmState>, SentAsKept> {
  userId: string
  /** Up to when its owner's time is counted; null while they are away. */
  countedTo: number | null
  /** The date, and how long its owner has played on it. */
  today: string
  playedS: number
  /** When the night began in which its owner has slept. */
  sleptIn: number
  /** By their numbers: 0 stands beside the house. */
  chests: Chest[]
  /** The blows that a piece of debris has taken. */
  blows: Map<number, number>
  soil: Map<number, Plot>
  sprinklers: Map<number, SprinklerId>
  barn: StoredBarn
  auto: Pick<FarmAutomation, 'charge' | 'feeder' | 'pins' | 'silo'>
  cave: StoredCave
  /** The week of each animal bought at the fair. */
  fairWeeks: number[]
  /** The Espigas of each date. */
  earned: Map<string, number>
  /** Lets friends in without asking. */
  isOpen: boolean
}

export function levelOf({ xp }: Pick<StoredFarm, 'xp'>): number {
  let level = 1
  while (level < FARM_MAX_LEVEL && xp >= farmXpForLevel(level + 1)) level++
  return level
}

export const hasBuilt = ({ builds }: StoredFarm, ...kinds: BuildingKind[]): boolean =>
  builds.some(({ k }) => kinds.includes(k))

const beautyOf = ({ builds }: StoredFarm) => builds.reduce((sum, { k }) => sum + BUILDINGS[k].beauty, 0)

export const energyMax = (farm: StoredFarm): number =>
  ENERGY.base + ENERGY.perLevel * levelOf(farm) + beautyEnergy(beautyOf(farm))

export const waterMax = ({ tools }: StoredFarm): number => WATER.base + WATER.perTier * tools.regador

export const isAdult = ({ grownIn }: StoredAnimal): boolean => grownIn <= 0

export function healthOf({ neglected }: StoredAnimal): AnimalHealth {
  if (neglected >= BARN.ill) return 'doente'
  return neglected >= BARN.weak ? 'fraco' : 'ok'
}

function animalView(animal: StoredAnimal): BarnAnimal {
  const { neglected: _days, spoiled: _meal, ...sent } = animal
  const untilNext = (1 - animal.next) * FARM_ANIMALS[animal.sp].every * ANIMAL_DAY_S
  return {
    ...sent,
    health: healthOf(animal),
    baby: !isAdult(animal),
    nextIn: isAdult(animal) ? Math.round(untilNext) : 0,
  }
}

/** A farm as it is sent, to its owner and to guests. */
export function farmView(farm: StoredFarm, now: number): FarmState {
  const {
    userId: _user,
    countedTo: _to,
    today: _date,
    playedS,
    sleptIn: _night,
    isOpen: _open,
    fairWeeks: _weeks,
    ...rest
  } = farm
  const { blows: _blows, earned: _earned, soil, sprinklers, chests, barn, auto, cave, torch, ...sent } = rest
  const { s: _s, ...stock } = barn
  const { floors, ambush: _ambush, treasure: _treasure, ...mine } = cave
  const { broken, ladder } = floors.get(cave.floor) ?? UNTOUCHED
  const plots = [...soil]
  const [{ slots: chest, name: chestName }, ...others] = chests
  return {
    ...sent,
    level: levelOf(farm),
    energy: Math.floor(clamp(farm.energy, 0, energyMax(farm))),
    energyMax: energyMax(farm),
    waterMax: waterMax(farm),
    espigas: round2(farm.espigas),
    beauty: beautyOf(farm),
    day: { s: Math.floor(playedS) },
    clock: Math.floor(farm.clock),
    raining: isRainingOnFarm(now),
    chest,
    chestName,
    chests: others,
    tilled: plots.map(([tile]) => tile),
    wet: plots.filter(([, { wetS }]) => wetS > 0).map(([tile]) => tile),
    crops: Object.fromEntries(plots.flatMap(([tile, { crop }]) => (crop ? [[tile, crop]] : []))),
    sprinklers: Object.fromEntries(sprinklers),
    cave: { ...mine, broken, ladder },
    torch: torch && { ...torch, left: Math.ceil(torch.left) },
    barn: {
      ...stock,
      cap: BARN_LEVELS[barn.level].cap,
      perDay: barn.animals.reduce((sum, { sp }) => sum + FARM_ANIMALS[sp].feed, 0),
      animals: barn.animals.map(animalView),
    },
    auto: { ...auto, machine: hasBuilt(farm, 'bateria'), button: hasBuilt(farm, 'botao'), max: MOST_CHARGE },
  }
}
