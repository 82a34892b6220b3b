import type { GraphicsProfile } from '#core/graphics/quality.ts'
import type { AnimalId } from '#shared/world/farm/goods/animals.ts'
import type { PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import type { PlantedCrop } from '#shared/world/farm/state.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { Owl } from '../../stage/scenery/owl.ts'
import type { LoadStep, WorldController } from '../../stage/world-controller.ts'

export interface ShownAnimal {
  id: string
  /** The species that stands for it, or the hive. */
  model: string
  seed: number
  /** Its stall, from 0 on. */
  pen: number
  sp: AnimalId
  /** The products that wait to be collected. */
  ready: number
}

/** What decides an animal's shape. */
export type AnimalLook = Pick<ShownAnimal, 'model' | 'sp' | 'seed'>

export type ShownCrop = Pick<PlantedCrop, 'c' | 'p' | 'ripe'>

export interface ShownSprinkler {
  tile: number
  /** The better of the two kinds. */
  good: boolean
}

/** An automatic seeder on its corner of the grid. */
export interface ShownPin {
  v: number
  full: boolean
}

export type FarmPlace = 'barn' | 'house' | null

/** The farm on its canvas. Tiles and debris go by their numbers. */
export interface FarmController extends WorldController, Owl {
  /** The debris that is gone. */
  setCleared: (ids: ReadonlySet<number>) => void
  /** Rings a piece of debris, in green when the tool in the hand can work on it. */
  focus: (id: number | null, ok: boolean) => void
  setBuilds: (builds: readonly PlacedBuild[]) => void
  /** Settles once each animal can be seen. */
  setAnimals: (animals: readonly ShownAnimal[]) => Promise<void>
  /** How full the trough is, from 0 to 1. */
  setFeeder: (fill: number) => void
  setInside: (place: FarmPlace) => void
  /** How many animals can be seen in the barn. */
  herd: () => number
  setTilled: (tilled: ReadonlySet<number>, wet: ReadonlySet<number>) => void
  setCrops: (crops: Readonly<Record<number, ShownCrop>>) => void
  setSprinklers: (sprinklers: readonly ShownSprinkler[]) => void
  /** Whether the batteries spark. */
  setPower: (on: boolean) => void
  /** They do it now. */
  spark: () => void
  setPins: (pins: readonly ShownPin[]) => void
  setRain: (on: boolean) => void
  /** Lights tiles up: those that can be worked on, a good choice, or a bad one. */
  focusTiles: (tiles: readonly number[], kind: string) => void
  /** A blow on a piece of debris; `done` when it was the last. */
  strike: (id: number, done: boolean) => void
}

export interface FarmOptions {
  profile: GraphicsProfile
  /** Where the camera first looks. */
  start: Point
  /** On the sign over the gate. */
  gateTitle: string
  /** The animals that will be shown, as soon as they are known: building them takes longer than all the rest. */
  herd?: Promise<readonly AnimalLook[]>
  /** What it throws ends the building, and all that was built is freed. */
  onStep: (step: LoadStep) => void
}
