import type { AnimalId } from '../goods/animals.ts'
import { buildCount, type BuildingKind } from '../land/buildings.ts'
import { CROP_IDS, type CropId } from '../goods/crops.ts'
import { FARM_DEBRIS, type DebrisKind } from '../land/debris.ts'
import type { FarmState, FarmStats } from '../state.ts'

// What the diary's quests and the feats are made of.

export type Progress = [have: number, need: number]
export type Goal = (farm: FarmState) => Progress
type Count = (farm: FarmState) => number

export const progressPair = (have: number, need: number): Progress => [Math.min(have, need), need]

export const reach =
  (need: number, count: Count): Goal =>
  (farm) =>
    progressPair(count(farm), need)

export const once =
  (holds: (farm: FarmState) => boolean | undefined): Goal =>
  (farm) => [holds(farm) ? 1 : 0, 1]

export const farmerLevel: Count = (farm) => farm.level
export const beauty: Count = (farm) => farm.beauty
export const tilledTiles: Count = (farm) => farm.tilled.length
export const deepestFloor: Count = (farm) => farm.cave.deep
export const allAnimals: Count = (farm) => farm.barn.animals.length

export const stat =
  (name: Exclude<keyof FarmStats, 'harvested' | 'freeDay'>): Count =>
  (farm) =>
    farm.stats[name] ?? 0

// Weeds grow back, and must not take a goal's progress with them.
const everCleared = (farm: FarmState) => farm.ever ?? farm.cleared

export const allCleared: Count = (farm) => everCleared(farm).length

export const cleared =
  (...kinds: DebrisKind[]): Count =>
  (farm) =>
    everCleared(farm).filter((id) => kinds.includes(FARM_DEBRIS[id]?.kind)).length

export const harvests =
  (...crops: CropId[]): Count =>
  (farm) =>
    crops.reduce((sum, crop) => sum + (farm.stats.harvested?.[crop] ?? 0), 0)

export const allHarvests = harvests(...CROP_IDS)

/** The crops whose number of harvests passes the test. */
export const cropsHarvested =
  (passes: (harvests: number) => boolean): Count =>
  (farm) =>
    CROP_IDS.filter((crop) => passes(farm.stats.harvested?.[crop] ?? 0)).length

/** Kits don't count. */
export const placed =
  (kind: BuildingKind): Count =>
  (farm) =>
    buildCount(kind, farm.builds)

export const animals =
  (...species: AnimalId[]): Count =>
  (farm) =>
    farm.barn.animals.filter(({ sp }) => species.includes(sp)).length

export const toolsOfTier =
  (lowest: number): Count =>
  (farm) =>
    Object.values(farm.tools).filter((tier) => tier >= lowest).length
