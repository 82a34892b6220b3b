/*
 * Decides what a click on a sign does, for the farm's fixed places and for what was built. A click
 * from too far off usually sends the pet walking and does nothing more, so the user clicks again
 * on arrival. Guests are turned away with a text on the sign, except that helpers may open their
 * own bag at the chest. Panels open through the farm store; the house's page and the sleep go
 * through the scene store.
 */
import { useWorld } from '#features/pet/world/index.ts'
import { later } from '#features/pet/index.ts'
import { SLEEP_SKIP_S } from '#shared/world/farm/calendar.ts'
import type { BuildingKind, PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import { buildCenter, buildDoor } from '#shared/world/farm/land/footprints.ts'
import { BARN_FEEDER, HOUSE_ROOM, HOUSE_SPOTS, nearHouseSpot } from '#shared/world/farm/land/interiors.ts'
import { farmDurationText } from '../../screen/panels/amounts.ts'
import { addFloat, saySign } from '../../screen/view/feedback.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { playEatSound, playFanfareSound } from '../../sounds/farm-sounds.ts'
import * as farm from '../../stores/farm-actions.ts'
import { type FarmPanelId, useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { isThere, walkOnFarm } from '../screen/walks.ts'
import { CHEST_REACH, chestInReach, toggleGifts } from '../work/farm-hand.tsx'
import { talkToOwl } from './owl-story.tsx'
import { BUILD_SIGNS, FARM_HOTSPOTS, type HotspotId } from './places.ts'

const isVisiting = () => useFarm.getState().vis !== null

function openChest(): void {
  if (isVisiting()) {
    if (useWorld.getState().room?.host?.perm === 'help') return toggleGifts()
    return saySign('bau', 'O baú é do dono da fazenda.')
  }
  // Compared with 0 because that is this chest's number; a test for truth would fail just when it
  // is in reach.
  if (chestInReach() === 0) farm.open('chest', 0)
  else saySign('bau', BUILD_SIGNS.bau!.text)
}

async function fillFeeder(): Promise<void> {
  // The order matters: `isThere` sends a distant pet on its way and returns false, so no feeding
  // is asked for until the pet stands there. Sound and text follow an accepted request.
  if (!isThere(BARN_FEEDER, 60, 44) || !(await farm.barn('feed'))) return
  playEatSound()
  addFloat('Comedouro abastecido', BARN_FEEDER, 'xp', 2.4)
}

const SLEEP_MS = 1500

async function goToSleep(): Promise<void> {
  const answer = await farm.sleep()
  // A refusal is told on the bed's own sign, and the night doesn't begin.
  if (farm.isRefused(answer)) return saySign('h_cama', answer.err)
  useFarmScene.setState({ isSleeping: true })
  // The night covers the screen for 1.5 s, and the new day is announced after it.
  later(SLEEP_MS, () => {
    useFarmScene.setState({ isSleeping: false })
    playFanfareSound()
    const text = `Dia ${answer.fDay}. Tudo adiantou ${farmDurationText(SLEEP_SKIP_S)}!`
    addFloat(text, HOUSE_SPOTS.cama, 'lv', 2)
  })
}

type Furniture = Exclude<keyof typeof HOUSE_SPOTS, 'lareira'>

/** Its bed is slept in; all other pieces open their page. */
function goToFurniture(id: HotspotId, spot: Furniture): Promise<void> | void {
  if (isVisiting()) return saySign(id, 'Essa casa é do dono: dá só para olhar.')
  const me = walkerNow('fazenda')
  if (!me || !nearHouseSpot(me, spot)) {
    const { x, y, w, h } = HOUSE_SPOTS[spot]
    // What stands at the left wall is reached from its side.
    const beside = x < HOUSE_ROOM.x - 20 ? w / 2 + 12 : 0
    // Aims 12 below the piece's lower edge. For a piece 40 wide at the left wall the point also
    // moves 32 to the right (40 / 2 + 12).
    return walkOnFarm({ x: x + beside, y: y + h / 2 + 12 })
  }
  if (spot === 'cama') return goToSleep()
  useFarmScene.setState({ houseTab: spot })
  farm.open('house')
}

export function clickHotspot(id: HotspotId): Promise<void> | void {
  // Cuts off the prefix, so `h_cama` becomes `cama`. What follows `h_` must therefore be a key of
  // `HOUSE_SPOTS`.
  if (id.startsWith('h_')) return goToFurniture(id, id.slice(2) as Furniture)
  if (id === 'comedouro') return fillFeeder()
  if (id === 'bau') openChest()
  else if (id === 'coruja') talkToOwl()
  else if (id === 'quadro') farm.open('barn')
  else saySign(id, FARM_HOTSPOTS[id].text)
}

interface Machine {
  panel: FarmPanelId
  reach: number
  /** Where one stands before it, down the map from its middle. */
  dy: number
}

/**
 * Keep `dy` within `reach`: the pet walks to a point `dy` from the middle, and from beyond the
 * reach the next click would just send it there again. The battery's 26 lies within its 34.
 */
const MACHINES: Partial<Record<BuildingKind, Machine>> = {
  bau: { panel: 'chest', reach: CHEST_REACH, dy: 24 },
  bateria: { panel: 'auto', reach: 34, dy: 26 },
  botao: { panel: 'silo', reach: 30, dy: 16 },
  fabrica: { panel: 'factory', reach: 84, dy: 42 },
}

export function clickBuild(id: string, build: PlacedBuild): void {
  // The barn has no panel here: a click walks the pet to its door.
  const door = build.k === 'celeiro' && buildDoor(build)
  if (door) return walkOnFarm(door.at)
  const machine = MACHINES[build.k]
  if (!machine) return saySign(id, BUILD_SIGNS[build.k]!.text)
  // Its own text would ask a guest to come nearer for nothing.
  if (isVisiting()) return saySign(id, 'Isso é do dono: dá só para olhar.')
  // `c` tells one chest from another; a build without it opens as 0.
  if (isThere(buildCenter(build), machine.reach, machine.dy)) farm.open(machine.panel, build.c ?? 0)
}
