import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import type { FarmState } from '#shared/world/farm/state.ts'
import { fakeWorld } from '../../../test/fake-world.ts'
import { render, settle } from '../../../test/dom.tsx'
import { testFarm } from '../../../test/farm.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { InventoryPanel } from './bag/inventory-panel.tsx'
import { FarmDiary } from './farm/diary/farm-diary.tsx'
import { BarnBoard } from './farm/panels/barn-board.tsx'
import { BatteryPanel } from './farm/panels/battery-panel.tsx'
import { FactoryPanel } from './farm/panels/factory-panel.tsx'
import { TablePage } from './farm/panels/house-pages.tsx'
import { showFarm } from './farm/screen/show-farm.ts'
import { FarmStatsCard } from './hud/stats-card.tsx'
import { FarmToolbar } from './hud/tool-bar.tsx'
import { put } from './stores/farm-actions.ts'
import { useFarm } from './stores/farm.ts'
import { VillageShopPanel } from './village/shops/village-shop-panel.tsx'

const lemur = {
  ...{ id: '1', sp: 'lemure', seed: 1, name: 'Bela', ready: 2, health: 'ok', petted: true, hungry: false },
  ...{ hearts: 9, baby: false, grownIn: 0, lifeIn: 99_999, breedIn: 0, next: 0.5, nextIn: 600 },
}
const place = { x: 20, y: 20, r: 0, c: 0 }

/** With one unknown thing in each list, and no field that may be absent. */
function newerFarm(): FarmState {
  const { seeder: _seeder, ...farm } = testFarm({
    bag: [{ id: 'enxada', n: 1 }, { id: 'drone' as never, n: 3 }, ...Array<null>(23).fill(null)],
    tools: {} as never,
    builds: [
      { k: 'heliporto' as never, ...place },
      { k: 'celeiro', ...place },
    ],
    kits: ['heliporto' as never],
    crops: { 3: { c: 'manga_rosa' as never, p: 0.5, ripe: false, left: 1 } },
    sprinklers: { 4: 'aspersor_lunar' as never },
    factory: [{ r: 'foguete' as never, ready: 50 }],
    orders: [{ i: 0, item: 'drone' as never, n: 1, q: 0, pay: 10, mult: 1, done: false }],
    museum: ['meteoro' as never],
    flags: { marciano: true } as never,
    claimed: ['missao_9000'],
    trophies: ['feito_9000'],
    barn: {
      ...{ level: 1, cap: 4, feeder: 0, prem: 0, hay: 0, perDay: 1 },
      ...{ animals: [lemur as never], pasture: [{ name: 'Tuca', sp: 'lemure' as never }] },
    },
    auto: { machine: true, max: 60, feeder: true, button: true, pins: [], silo: [null, null, null] } as never,
  })
  return farm as FarmState
}

const onClose = () => {}
const shop = (id: string) => [id, () => <VillageShopPanel id={id as never} onClose={onClose} />] as const
test.each<readonly [string, () => ReactNode]>([
  ['tool bar', () => <FarmToolbar />],
  ['figures', () => <FarmStatsCard />],
  ['bag', () => <InventoryPanel onClose={onClose} />],
  ['diary', () => <FarmDiary onClose={onClose} />],
  ['barn', () => <BarnBoard onClose={onClose} />],
  ['battery store', () => <BatteryPanel onClose={onClose} />],
  ['factory', () => <FactoryPanel onClose={onClose} />],
  ['notebook', () => <TablePage s={useFarm.getState().s!} now={0} festival={null} onClose={onClose} />],
  ...['ferreiro', 'animais', 'caixa', 'farmacia', 'sementes', 'marceneiro', 'museu'].map(shop),
])('%s of a farm with things of a newer version', async (_, view) => {
  enter()
  const reported = vi.spyOn(console, 'error')
  answer({
    'GET /farm/@me': () => newerFarm(),
    'GET /farm/@me/shop/cash': () => ({ rate: 0.1, bank: 'apertado' }),
  })
  put(newerFarm())
  await render(view())
  await settle()
  const page = document.body.innerHTML
  expect(page.match(/.{0,40}(NaN|undefined).{0,40}/)?.[0]).toBeUndefined()
  expect(reported).not.toHaveBeenCalled()
})

test('its picture has an animal nobody knows, and leaves out such a building', () => {
  const world = { ...fakeWorld(), setAnimals: vi.fn(), setBuilds: vi.fn() }
  const shown = new Proxy(world, { get: (target, name) => Reflect.get(target, name) ?? onClose })
  put(newerFarm())
  void showFarm(shown as never, new AbortController().signal)
  expect(world.setAnimals).toHaveBeenCalledWith([expect.objectContaining({ id: '1', model: 'unknown' })])
  expect(world.setBuilds).toHaveBeenCalledWith([expect.objectContaining({ k: 'celeiro', ...place })])
})
