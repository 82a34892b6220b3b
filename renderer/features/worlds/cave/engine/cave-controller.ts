import type { WorldController } from '../../stage/world-controller.ts'

/** One chamber that stands for every floor. Rocks go by their numbers on it. */
export interface CaveController extends WorldController {
  /** Lays this floor's rocks, all of them whole. */
  setFloor: (floor: number, day: string) => void
  /** Shows exactly these as broken. */
  setBroken: (ids: ReadonlySet<number>) => void
  /** The rock under which the way down lies; it shows once that rock is broken. -1 for none. */
  setLadder: (id: number) => void
  /** Only the pet's lantern is left, and reaches no further than a few steps. */
  setDark: (on: boolean) => void
  /** Rings a rock, in green when the pickaxe can break it. */
  focus: (id: number | null, ok: boolean) => void
  /** A blow; `done` when it was the last. */
  strike: (id: number, done: boolean) => void
}
