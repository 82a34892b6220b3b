/*
 * Assembles the farm and returns one controller for it. The world builder is given a callback that
 * furnishes the kit in numbered load steps, with pauses between the heavier parts, and then merges
 * the handles of buildings, field, rooms and owl with those of the world. The place the player is
 * in is shared state: `setInside` writes it, while buildings and rooms read it through a callback.
 */
import { FARM_CLEARING } from '#shared/world/farm/land/map.ts'
import { addOwl } from '../../stage/scenery/owl.ts'
import { plantScenery } from '../../stage/scenery/plant-scenery.ts'
import { addRain } from '../../stage/scenery/rain.ts'
import { addSmoke, CHIMNEY_SMOKE } from '../../stage/scenery/smoke.ts'
import { buildWorld, type StageKit } from '../../stage/stage-kit.ts'
import { FARM_LOAD_STEPS } from '../load-steps.ts'
import { addBuildings } from './buildings/buildings.ts'
import { addDebris } from './debris/debris.ts'
import type { FarmController, FarmOptions, FarmPlace } from './farm-controller.ts'
import { addDevices } from './field/devices.ts'
import { addField } from './field/field.ts'
import { farmGroundColor, farmHeight, placeFarmTrees, placeGrassTufts } from './ground.ts'
import { type AnimalBuilds, createAnimalBuilds } from './rooms/barn/animal-builds.ts'
import { addRooms } from './rooms/rooms.ts'
import { addGate } from './yard/gate.ts'
import { addHouse } from './yard/house.ts'
import { OWL_WAY_OUT } from './yard/owl.ts'
import { addPondPlants, addPondWater } from './yard/pond.ts'
import { addYardProps } from './yard/props.ts'
import { addFences, addPathStones, addTrailLamps } from './yard/trail.ts'
import { addWindmill } from './yard/windmill.ts'

const YARD = [addYardProps, addPathStones, addWindmill, addFences, addTrailLamps, addPondPlants]

/** Builds a farm on its canvas. Nothing moves before `start`. */
export async function createFarmEngine(
  canvas: HTMLCanvasElement,
  { gateTitle, herd, ...options }: FarmOptions,
): Promise<FarmController> {
  // Made before the world, so that the animals can be announced while the land is still being
  // built.
  const builds = createAnimalBuilds()
  void herd?.then(builds.expect)
  const land = {
    steps: FARM_LOAD_STEPS,
    height: farmHeight,
    color: farmGroundColor,
    extent: { x0: -700, y0: -650, x1: 2300, y1: 1850 },
    center: FARM_CLEARING,
    mountains: 168,
  }
  try {
    return await buildWorld(canvas, { ...options, ...land }, (kit) => furnishFarm(kit, gateTitle, builds))
  } catch (error) {
    // After a failure there is no controller whose `dispose` could end the builds, so it happens
    // here.
    builds.end()
    throw error
  }
}

async function furnishFarm(kit: StageKit, gateTitle: string, builds: AnimalBuilds): Promise<FarmController> {
  let place: FarmPlace = null
  // Reads `place` at the time of the call, so parts that were added earlier still see later
  // changes.
  const isIn = (other: FarmPlace) => place === other
  addPondWater(kit)

  await kit.step(3)
  const chimney = addHouse(kit)
  const owl = addOwl(kit, OWL_WAY_OUT)
  addGate(kit, gateTitle)
  for (const add of YARD) {
    await kit.pace(3, 0.5)
    add(kit)
  }
  const buildings = addBuildings(kit, () => isIn('barn'))

  await kit.step(4)
  const debris = addDebris(kit)

  await kit.step(5)
  const { density } = kit.prof
  const trees = placeFarmTrees(density)
  await kit.pace(5, 0)
  const grass = placeGrassTufts(density, false)
  await kit.pace(5, 0)
  await plantScenery(kit, 5, { trees, grass, flowers: placeGrassTufts(density, true) })

  await kit.step(6)
  addSmoke(kit, chimney, CHIMNEY_SMOKE)
  // The field throws its soil with the chips of the debris, which must therefore exist by now.
  const field = { ...addField(kit, debris.burst), ...addDevices(kit), setRain: addRain(kit) }
  await kit.pace(6, 0.3)
  // `scenes` and `dispose` are taken out, so that the spread below passes on only what the
  // controller offers.
  const { scenes, dispose, ...rooms } = addRooms(kit, builds, isIn)
  const world = await kit.finish()
  return {
    ...world,
    ...owl,
    ...buildings,
    ...field,
    ...rooms,
    setCleared: debris.setGone,
    focus: debris.focus,
    strike: debris.strike,
    // These two stand after the spreads because later keys win; a `dispose` placed before them
    // could be replaced by the world's own.
    setInside(next) {
      place = next
      world.setRoom(next && scenes[next])
      // Entering a room takes the ring off the debris outside; leaving restores nothing.
      if (next) debris.focus(null, false)
    },
    dispose() {
      // The rooms go first, while the world they were built in still stands.
      dispose()
      world.dispose()
    },
  }
}
