import { FARM_CLEARING } from '#shared/world/farm/land/map.ts'
import { plantScenery } from '../../stage/scenery/plant-scenery.ts'
import { addRain } from '../../stage/scenery/rain.ts'
import { addSmoke, CHIMNEY_SMOKE } from '../../stage/scenery/smoke.ts'
import { buildWorld } from '../../stage/stage-kit.ts'
import { FARM_LOAD_STEPS } from '../load-steps.ts'
import type { FarmController, FarmOptions } from './farm-controller.ts'
import { farmGroundColor, farmHeight, placeFarmTrees, placeGrassTufts } from './ground.ts'
import { addGate } from './yard/gate.ts'
import { addHouse } from './yard/house.ts'
import { addOwl } from './yard/owl.ts'
import { addPondPlants, addPondWater } from './yard/pond.ts'
import { addYardProps } from './yard/props.ts'
import { addFences, addPathStones, addTrailLamps } from './yard/trail.ts'
import { addWindmill } from './yard/windmill.ts'

const YARD = [addYardProps, addPathStones, addWindmill, addFences, addTrailLamps, addPondPlants]

/** Builds a farm on its canvas. Nothing moves before `start`. */
export const createFarmEngine = (
  canvas: HTMLCanvasElement,
  { profile, start, gateTitle, onStep }: FarmOptions,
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
      addPondWater(kit)

      await kit.step(3)
      const chimney = addHouse(kit)
      const owl = addOwl(kit)
      addGate(kit, gateTitle)
      for (const add of YARD) {
        await kit.pace(3, 0.5)
        add(kit)
      }

      await kit.step(4)

      await kit.step(5)
      const { density } = kit.prof
      const trees = placeFarmTrees(density)
      await kit.pace(5, 0)
      const grass = placeGrassTufts(density, false)
      await kit.pace(5, 0)
      await plantScenery(kit, 5, { trees, grass, flowers: placeGrassTufts(density, true) })

      await kit.step(6)
      addSmoke(kit, chimney, CHIMNEY_SMOKE)
      const setRain = addRain(kit)
      return { ...(await kit.finish()), ...LATER, ...owl, setRain }
    },
  )

const nothing = () => {}
const LATER = {
  setCleared: nothing,
  focus: nothing,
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
