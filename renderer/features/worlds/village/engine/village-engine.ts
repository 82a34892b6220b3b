import { CAVE_GATE, CAVE_GATE_PATH, VILLAGE_PLAZA } from '#shared/world/village.ts'
import { addOwl, type OwlWay } from '../../stage/scenery/owl.ts'
import { plantScenery } from '../../stage/scenery/plant-scenery.ts'
import { buildWorld, type StageKit, type StageOptions } from '../../stage/stage-kit.ts'
import { VILLAGE_LOADING_STEPS } from '../load-steps.ts'
import { addCaveMouth } from './cave-mouth.ts'
import { addFountain } from './fountain.ts'
import {
  placeVillageGrass,
  placeVillageTrees,
  VILLAGE_EXTENT,
  villageGroundColor,
  villageHeight,
} from './ground.ts'
import { addLamps } from './lamps.ts'
import { addPen } from './pen.ts'
import { addPaving } from './plaza.ts'
import { addShops } from './shops/shops.ts'
import type { VillageController } from './village-controller.ts'
import { addEntrance, addSignpost } from './ways.ts'

const [, , BEND] = CAVE_GATE_PATH

/** From the cave's gate down to the plaza, in a hurry. */
const OWL_FLIGHT: OwlWay = {
  path: CAVE_GATE_PATH,
  turn: Math.atan2(BEND.x - CAVE_GATE.x, BEND.y - CAVE_GATE.y),
  speed: 130,
  gait: { pace: 14, hop: 0.35, roll: 0.18 },
}

/** Builds the village on its canvas. Nothing moves before `start`. */
export const createVillageEngine = (
  canvas: HTMLCanvasElement,
  options: Pick<StageOptions, 'profile' | 'start' | 'onStep'>,
): Promise<VillageController> =>
  buildWorld(
    canvas,
    {
      ...options,
      steps: VILLAGE_LOADING_STEPS,
      height: villageHeight,
      color: villageGroundColor,
      extent: VILLAGE_EXTENT,
      center: VILLAGE_PLAZA,
      mountains: 150,
    },
    furnishVillage,
  )

async function furnishVillage(kit: StageKit): Promise<VillageController> {
  addPaving(kit)
  addFountain(kit)

  await kit.step(3)
  await addShops(kit, () => kit.pace(3, 0.5))
  addPen(kit)

  await kit.step(4)
  addLamps(kit)
  addEntrance(kit)
  addSignpost(kit)
  const cave = addCaveMouth(kit)
  const { setOwl, owlLeave: owlFlee } = addOwl(kit, OWL_FLIGHT)

  await kit.step(5)
  const { density } = kit.prof
  const trees = placeVillageTrees(density)
  await kit.pace(5, 0)
  const grass = placeVillageGrass(density, false)
  await kit.pace(5, 0)
  await plantScenery(kit, 5, { trees, grass, flowers: placeVillageGrass(density, true) })

  await kit.step(6)
  return { ...(await kit.finish()), ...cave, setOwl, owlFlee }
}
