import { Color, type Fog, HemisphereLight, PointLight } from 'three'
import { CAVE_MAP_H, CAVE_MAP_W } from '#shared/world/cave/map.ts'
import { caveFloorRocks, caveRockPos } from '#shared/world/cave/rocks.ts'
import type { Point } from '#shared/world/geometry.ts'
import { buildWorld, type StageKit, type StageOptions } from '../../stage/stage-kit.ts'
import { CAVE_LOADING_STEPS } from '../load-steps.ts'
import type { CaveController } from './cave-controller.ts'
import { addChamber } from './chamber.ts'
import { addCart, addTorches, addWayUp, caveLadderModel, type Shining } from './props.ts'
import { addRocks } from './rocks.ts'

const TINTS = [
  [10, '#8a7a68'],
  [20, '#7d8796'],
  [30, '#94705e'],
  [Infinity, '#7c6a92'],
] as const

const caveFloorTint = (floor: number): string => TINTS.find(([upTo]) => floor <= upTo)![1]

/** Lit by its torches, or by the pet's lantern alone. */
const LOOKS = {
  lit: { air: '#0b0807', sky: 1.2, lantern: [22, 24] },
  dark: { air: '#000000', sky: 0.04, lantern: [22, 6] },
} as const

/** Builds the cave on its canvas. Nothing moves before `start`. */
export const createCaveEngine = (
  canvas: HTMLCanvasElement,
  { profile, ...options }: Pick<StageOptions, 'profile' | 'start' | 'onStep'>,
): Promise<CaveController> =>
  buildWorld(
    canvas,
    {
      ...options,
      // Nothing here has a sun.
      profile: { ...profile, shadows: 0 },
      steps: CAVE_LOADING_STEPS,
      height: () => 0,
      center: { x: CAVE_MAP_W / 2, y: CAVE_MAP_H / 2 },
    },
    furnishCave,
  )

async function furnishCave(kit: StageKit): Promise<CaveController> {
  await kit.step(3)
  const colorChamber = addChamber(kit)
  const shining: Shining = { glows: [], lights: [] }
  addWayUp(kit, shining)
  addCart(kit)
  addTorches(kit, shining)
  const setDark = addLight(kit, shining)

  await kit.step(4)
  const rocks = addRocks(kit)
  const hole = kit.place(caveLadderModel(), 0, 0, 0, kit.propMat)
  hole.visible = false
  const ladder = { at: null as Point | null, id: -1 }
  let layout = caveFloorRocks(0, '')
  let broken: ReadonlySet<number> = new Set()
  function showHole(): void {
    hole.visible = ladder.at !== null && broken.has(ladder.id)
  }

  await kit.step(5, 1)
  const world = await kit.finish()
  return {
    ...world,
    focus: rocks.focus,
    strike: rocks.strike,
    setDark,
    setFloor(floor, day) {
      const tint = new Color(caveFloorTint(floor))
      colorChamber(tint)
      rocks.setTint(tint)
      layout = caveFloorRocks(floor, day)
      rocks.lay(layout.rocks)
      broken = new Set()
      Object.assign(ladder, { at: null, id: -1 })
      showHole()
    },
    setBroken(ids) {
      broken = ids
      rocks.setGone(ids)
      showHole()
    },
    setLadder(id) {
      Object.assign(ladder, { at: caveRockPos(layout, id), id })
      if (ladder.at) hole.position.copy(kit.at3(ladder.at.x, ladder.at.y))
      showHole()
    },
  }
}

/** Beside what the pet follows. */
const LANTERN = { x: 0.6, y: 2.6, z: 1.2 }

function addLight({ scene, onFrame }: StageKit, { glows, lights }: Shining): CaveController['setDark'] {
  const hemisphere = new HemisphereLight('#9fb4d8', '#2a1d14')
  const lantern = new PointLight('#ffd08a', 0, 0, 1.3)
  scene.add(hemisphere, lantern)
  const fog = scene.fog as Fog
  Object.assign(fog, { near: 26, far: 62 })
  scene.background = fog.color
  const bright = lights.map(({ intensity }) => intensity)
  onFrame(({ target }) => lantern.position.copy(target).add(LANTERN))

  function setDark(on: boolean): void {
    const look = LOOKS[on ? 'dark' : 'lit']
    fog.color.set(look.air)
    hemisphere.intensity = look.sky
    ;[lantern.intensity, lantern.distance] = look.lantern
    for (const glow of glows) glow.visible = !on
    lights.forEach((light, at) => (light.intensity = on ? 0 : bright[at]))
  }
  setDark(false)
  return setDark
}
