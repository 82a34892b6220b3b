import { createStore } from '#core/state/store.ts'
import { emptyOnSignOut } from '#features/pet/index.ts'
import type { RisingBoss } from '#shared/world/cave/answers.ts'
import type { CaveController } from '../engine/cave-controller.ts'

export const AREA = 'caverna'

interface CaveScene {
  /** Null until it stands. */
  world: CaveController | null
  /** The user may walk and work. */
  isLive: boolean
  /** A change of floor that is under way: the picture is black. */
  trip: object | null
  isCartOpen: boolean
  /** It rises and speaks. */
  boss: RisingBoss | null
}

/** What the parts of the cave's screen share, beside the farm's store. It ends with the screen. */
export const useCaveScene = createStore<CaveScene>(() => ({
  world: null,
  isLive: false,
  trip: null,
  isCartOpen: false,
  boss: null,
}))
emptyOnSignOut(useCaveScene)

const atFirst = useCaveScene.getState()
export const endCaveScene = (): void => useCaveScene.setState(atFirst)
