import { act, StrictMode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { useGraphicsQuality } from '#core/graphics/quality.ts'
import { addPetArea, petAreas, useMarketNav } from '#features/pet/index.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { HOUSE_ARRIVE } from '#shared/world/farm/land/interiors.ts'
import { FARM_EXIT, FARM_GATE } from '#shared/world/farm/land/map.ts'
import { click, layDialog, press, render, toasts } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import * as area from '../area.ts'

const engine = vi.hoisted(() => ({ build: vi.fn() }))
vi.mock('../engine/farm-engine.ts', () => ({ createFarmEngine: engine.build }))
vi.mock('#core/graphics/webgl.ts', () => ({ hasWebGL: () => true }))
// What stands on the screen is tested where it lives.
vi.mock('./parts.tsx', () => ({
  PANELS: {},
  ON_THE_MAP: [],
  OVER_ALL: [],
  DISPLAYS: { topLeft: [], topRight: [], bottom: [] },
  overPet: () => null,
}))
vi.mock('#art/pet/walker-pet.tsx', () => ({ WalkerPet: () => null }))

const farmWorld = () => ({
  ...fakeWorld(),
  ...Object.fromEntries(
    ['Cleared', 'Builds', 'Tilled', 'Crops', 'Sprinklers', 'Pins', 'Power', 'Feeder', 'Rain', 'Owl'].map(
      (part) => [`set${part}`, vi.fn()],
    ),
  ),
  setAnimals: vi.fn(async () => {}),
  setInside: vi.fn(),
})

/** In steps, since React draws at the end of each. */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) await act(() => vi.advanceTimersByTimeAsync(Math.min(100, left)))
}
const pet = testPet({ name: 'Pipoca' })
const text = () => document.querySelector('.world-stage')!.textContent
const shown = () => useMarketNav.getState().scene

let mine = testWalker()

/** Ana's pet on a farm, from the moment when she may act. */
async function openFarm(more: Parameters<typeof answer>[0] = {}) {
  const room = () => structuredClone(testRoom('fazenda', mine))
  const asked = answer({
    'POST /world/enter': room,
    'POST /world/move': ({ x, y, from }) => {
      mine = testWalker({ ...from, tx: x, ty: y, since: wallTime() + AHEAD_MS })
      return room()
    },
    'GET /farm/@me': () => testFarm(),
    'GET /farm/visit/state': () => testFarm({ espigas: 500 }),
    'POST /world/leave': () => {},
    ...more,
  })
  await render(
    <StrictMode>
      <area.Screen pet={pet} variant="panel" onBack={() => {}} />
    </StrictMode>,
  )
  await pass(4000)
  return asked
}

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-01-20T15:30Z') })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  enter()
  engine.build.mockReset().mockImplementation(async () => farmWorld())
  mine = testWalker({ ...FARM_GATE, tx: FARM_GATE.x, ty: FARM_GATE.y })
  for (const id of ['fazenda', 'vila'] as const)
    addPetArea(id, async () => ({
      Screen: () => null,
      map: id === 'fazenda' ? area.map : () => AREA_MAPS[id],
    }))
  await petAreas.get('fazenda')!.load()
})

test('a straight walk moves the pet without drawing anything again', async () => {
  await openFarm()
  // By then the hints have gone.
  await pass(8000)
  await press('w', { code: 'KeyW' })
  await pass(300)
  const tag = document.querySelector<HTMLElement>('.world-tag')!
  const before = tag.style.translate
  const changes: string[] = []
  const observer = new MutationObserver((records) =>
    changes.push(...records.filter(({ attributeName }) => attributeName !== 'style').map(({ type }) => type)),
  )
  observer.observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true })
  await pass(1000)
  observer.disconnect()
  expect([tag.style.translate === before, changes]).toEqual([false, []])
})

test('a sign that has come under the mouse leaves it the wheel, a display keeps it', async () => {
  await openFarm()
  const world = await engine.build.mock.results.at(-1)!.value
  for (const under of ['.world-sign', '.hud-chip'])
    document.querySelector(under)!.dispatchEvent(new WheelEvent('wheel', { deltaY: 100, bubbles: true }))
  await pass(100)
  expect(world.follow.mock.lastCall[1]).toBe(1.08)
})

test('a harvest changes the plants alone', async () => {
  const crops = { 5: { c: 'milho', p: 1, ripe: true, left: 1 } as const }
  const before = testFarm({ crops, tilled: [5], builds: [{ k: 'horta', x: 51, y: 19, r: 0 }] })
  await openFarm({ 'GET /farm/@me': () => before })
  const world = await engine.build.mock.results.at(-1)!.value
  const map = area.map()
  vi.clearAllMocks()
  act(() => farm.put(structuredClone({ ...before, crops: {}, xp: 9 })))
  const done = Object.entries(world).filter(
    ([name, work]) => name.startsWith('set') && vi.mocked(work as any).mock.calls.length,
  )
  expect([done.map(([name]) => name), area.map() === map]).toEqual([['setCrops'], true])
})

test('who leaves is kept by a refusal, and else ends the visit and comes to the village', async () => {
  useFarm.setState({ vis: '2', visName: 'Bruno', gs: testFarm() })
  const go = vi.fn((): unknown => {
    throw new Error('A trilha está fechada')
  })
  await openFarm({ 'POST /world/go': go })
  // React has taken the screen away once and brought it back.
  expect([useFarm.getState().vis, useFarm.getState().s?.espigas]).toEqual(['2', 500])
  await click('Ir à Vila da Colheita')
  await pass(2500)
  expect([go.mock.calls.length, toasts(), useFarm.getState().vis]).toEqual([
    1,
    ['A trilha está fechada'],
    '2',
  ])

  go.mockImplementation(() => testRoom('vila', mine))
  await pass(2500)
  await click('Ir à Vila da Colheita')
  await pass(2500)
  expect([go.mock.calls.length, shown(), useFarm.getState().vis, useFarm.getState().s?.espigas]).toEqual([
    2,
    'vila',
    null,
    20,
  ])
})

test('the way out of the house works for who has just come in', async () => {
  mine = testWalker({ ...HOUSE_ARRIVE, tx: HOUSE_ARRIVE.x, ty: HOUSE_ARRIVE.y })
  const asked = await openFarm({
    'POST /world/door': () => testRoom('fazenda', testWalker({ ...FARM_EXIT })),
  })
  await pass(1000)
  expect(asked).not.toContain('POST /world/door')
  await click('Sair de casa')
  await pass(1500)
  expect(asked.filter((what) => what === 'POST /world/door')).toHaveLength(1)
})

test('each start has its own canvas, and what is no longer wanted is freed, however late it comes', async () => {
  let stand!: (world: ReturnType<typeof farmWorld>) => void
  engine.build.mockImplementation(() => new Promise((resolve) => (stand = resolve)))
  await openFarm()
  expect(text()).toContain('Abrindo a porteira')
  // Strict mode began twice.
  expect(document.querySelectorAll('canvas')).toHaveLength(1)
  const first = farmWorld()
  await act(async () => stand(first))
  await pass(4000)
  act(() => void document.querySelector('canvas')!.dispatchEvent(new Event('webglcontextlost')))
  expect(text()).toContain('A placa de vídeo interrompeu o desenho em 3D.')
  const lost = document.querySelector('canvas')
  await click('Tentar de novo')
  expect([first.dispose.mock.calls.length, document.querySelector('canvas') === lost]).toEqual([1, false])

  engine.build.mockRejectedValue(new Error('shader'))
  vi.spyOn(console, 'error').mockReturnValue()
  const late = farmWorld()
  act(() => void document.querySelector('canvas')!.dispatchEvent(new Event('webglcontextlost')))
  await click('Tentar de novo')
  await act(async () => stand(late))
  expect([late.dispose.mock.calls.length, text()]).toEqual([1, expect.stringContaining('não abriu')])
})

test('on "auto", eight slow seconds in a row lower the graphics, but not behind an open panel', async () => {
  await openFarm()
  const levels = () => engine.build.mock.calls.map(([, { profile }]) => profile.level)
  const world = await engine.build.mock.results.at(-1)!.value
  const before = levels().at(-1)
  world.fps.mockReturnValue(20)
  await pass(7000)
  world.fps.mockReturnValueOnce(26)
  await pass(7900)
  expect(levels().at(-1)).toBe(before)
  const closePanel = layDialog()
  await pass(2000)
  expect(levels().at(-1)).toBe(before)
  closePanel()
  await pass(1000)
  expect(levels().at(-1)).toBe(before === 'alto' ? 'medio' : 'baixo')
  // The settings lie over the world, which stays.
  await act(async () => useGraphicsQuality.getState().set('alto'))
  expect(levels().at(-1)).toBe('alto')
})
