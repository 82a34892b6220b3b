import type { Owl } from '../../stage/scenery/owl.ts'
import type { WorldController } from '../../stage/world-controller.ts'

/** The village on its canvas. The owl waits at the cave's gate. */
export interface VillageController extends WorldController, Pick<Owl, 'setOwl'> {
  /** He runs down to the plaza, and away. */
  owlFlee: () => void
  /** Without the planks that keep beginners out of the cave. */
  setCaveOpen: (open: boolean) => void
}
