import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from '#features/pet/index.ts'
import type { HouseSpotId } from '#shared/world/farm/land/interiors.ts'
import type { FarmController, FarmPlace } from '../engine/farm-controller.ts'

interface FarmScene {
  /** Null until it stands. */
  world: FarmController | null
  /** The farm is drawn. */
  isReady: boolean
  /** The user may walk, work and open panels. */
  isLive: boolean
  /** The building that the user's pet is in. */
  place: FarmPlace
  /** What the owl says, page by page, and what follows. */
  talk: { pages: readonly string[]; onDone: () => void } | null
  /** A guest's own bag is open, to leave a gift. */
  gifts: { nearChest: boolean } | null
  /** The page of the house's panel: the furniture that it tells of. */
  houseTab: Exclude<HouseSpotId, 'cama' | 'lareira'>
  isSleeping: boolean
}

/** What the parts of the farm's screen share, beside the farm itself. It ends with the screen. */
export const useFarmScene = createStore<FarmScene>(() => ({
  world: null,
  isReady: false,
  isLive: false,
  place: null,
  talk: null,
  gifts: null,
  houseTab: 'fogao',
  isSleeping: false,
}))
emptyOnSignOut(useFarmScene)

const atFirst = useFarmScene.getState()
export const endFarmScene = (): void => useFarmScene.setState(atFirst)
