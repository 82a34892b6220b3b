import type { Scene } from 'three'
import type { StageKit } from '../../../stage/stage-kit.ts'
import type { FarmController, FarmPlace } from '../farm-controller.ts'
import type { AnimalBuilds } from './barn/animal-builds.ts'
import { buildBarnRoom } from './barn/barn.ts'
import { addHerd } from './barn/herd.ts'
import { addStallItems } from './barn/stall-items.ts'
import { buildHouseRoom } from './house/house.ts'

type Rooms = Pick<FarmController, 'setAnimals' | 'setFeeder' | 'herd'> & {
  scenes: Record<NonNullable<FarmPlace>, Scene>
  /** Sends the animals away. */
  dispose: () => void
}

/** Barn and house from inside. Only the one that `isIn` names is alive. */
export function addRooms(
  kit: StageKit,
  { create, end }: AnimalBuilds,
  isIn: (place: FarmPlace) => boolean,
): Rooms {
  const barn = buildBarnRoom(kit)
  const house = buildHouseRoom(kit, () => isIn('house'))
  const showInStall = addStallItems(kit, barn)
  const { setAnimals, herd, clear } = addHerd(kit, barn, { create, showInStall, isSeen: () => isIn('barn') })
  return {
    scenes: { barn: barn.scene, house },
    setFeeder: barn.setFeeder,
    setAnimals,
    herd,
    dispose() {
      clear()
      end()
    },
  }
}
