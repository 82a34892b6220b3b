import { FARM_CLEARING } from '#shared/world/farm/land/map.ts'
import { plantScenery } from '../../stage/scenery/plant-scenery.ts'
import { addRain } from '../../stage/scenery/rain.ts'
import { buildWorld } from '../../stage/stage-kit.ts'
import { FARM_LOAD_STEPS } from '../load-steps.ts'
import type { FarmController, FarmOptions } from './farm-controller.ts'
import { farmGroundColor, farmHeight, placeFarmTrees, placeGrassTufts } from './ground.ts'

/** Builds a farm on its canvas. Nothing moves before `start`. */
export const createFarmEngine = (
  canvas: HTMLCanvasElement,
  { profile, start, onStep }: FarmOptions,
): Promise<FarmController> =>
  buildWorld(
    canvas,
    {
      profile,
      start,
      onStep,
      steps: FARM_LOAD_STEPS,
      height: farmHeight,
      color: farmGroundColor,
      extent: { x0: -700, y0: -650, x1: 2300, y1: 1850 },
      center: FARM_CLEARING,
      mountains: 168,
    },
    async (kit) => {
      const { density } = kit.prof
      await kit.step(3)
      await kit.step(4)
      await kit.step(5)
      await plantScenery(kit, 5, {
        trees: placeFarmTrees(density),
        grass: placeGrassTufts(density, false),
        flowers: placeGrassTufts(density, true),
      })
      await kit.step(6)
      const setRain = addRain(kit)
      return { ...(await kit.finish()), ...LATER, setRain }
    },
  )

const nothing = () => {}
const LATER = {
  setCleared: nothing,
  focus: nothing,
  setOwl: nothing,
  owlLeave: nothing,
  setBuilds: nothing,
  setAnimals: async () => {},
  setFeeder: nothing,
  setInside: nothing,
  herd: () => 0,
  setTilled: nothing,
  setCrops: nothing,
  setSprinklers: nothing,
  setPower: nothing,
  spark: nothing,
  setPins: nothing,
  focusTiles: nothing,
  strike: nothing,
}
