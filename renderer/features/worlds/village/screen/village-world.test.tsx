import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { useGraphicsQuality } from '#core/graphics/quality.ts'
import { networkError } from '#core/net/errors.ts'
import { addPetArea, petAreas, useMarketNav, usePet } from '#features/pet/index.ts'
import { setRoom } from '#features/pet/world/index.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { Point } from '#shared/world/geometry.ts'
import { CAVE_GATE, shopCounter, VILLAGE_SHOPS } from '#shared/world/village.ts'
import { click, layDialog, press, render, toasts } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import { showHint } from '../../screen/view/feedback.ts'
import { useFarm } from '../../stores/farm.ts'
import * as area from '../area.ts'

const engine = vi.hoisted(() => ({ build: vi.fn() }))
vi.mock('../engine/village-engine.ts', () => ({ createVillageEngine: engine.build }))
vi.mock('#core/graphics/webgl.ts', () => ({ hasWebGL: () => true }))
vi.mock('#art/pet/walker-pet.tsx', () => ({ WalkerPet: () => null }))
vi.mock('../shops/index.ts', () => ({ VillageShopPanel: ({ id }: { id: string }) => `Balcão: ${id}` }))

const world = {
  ...fakeWorld(),
  setCaveOpen: vi.fn(),
  setOwl: vi.fn(),
  owlFlee: vi.fn(),
}

/** In steps, since React draws at the end of each. */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) await act(() => vi.advanceTimersByTimeAsync(Math.min(100, left)))
}
const text = () => document.querySelector('.world-stage')!.textContent
const scene = () => useMarketNav.getState().scene

let mine = testWalker()
const standAt = ({ x, y }: Point) => void (mine = testWalker({ x, y, tx: x, ty: y }))

/** From the moment when the user may act. */
async function openVillage(farm: Partial<FarmState> = {}, more: Parameters<typeof answer>[0] = {}) {
  const room = () => structuredClone(testRoom('vila', mine))
  const asked = answer({
    'POST /world/enter': room,
    'POST /world/move': ({ x, y, from }) => {
      mine = testWalker({ ...from, tx: x, ty: y, since: wallTime() + AHEAD_MS })
      return room()
    },
    'GET /farm/@me': () => testFarm(farm),
    'POST /world/leave': () => {},
    ...more,
  })
  await render(<area.Screen pet={testPet({ name: 'Pipoca' })} variant="panel" onBack={() => {}} />)
  await pass(4000)
  return asked
}

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-01-20T15:30Z') })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  enter()
  vi.clearAllMocks()
  useFarm.setState({ s: null })
  engine.build.mockResolvedValue(world)
  standAt({ x: 600, y: 800 })
  for (const id of ['campo', 'fazenda', 'vila', 'caverna'] as const)
    addPetArea(id, async () => ({ Screen: () => null, map: () => AREA_MAPS[id] }))
  await petAreas.get('vila')!.load()
})

test('what the pet says stands over it', async () => {
  await openVillage()
  act(() => usePet.setState({ speech: { text: 'Mas eu nem estou com sono!', id: 1 } }))
  expect(document.querySelector('.world-says')?.textContent).toBe('Mas eu nem estou com sono!')
  act(() => usePet.setState({ speech: null }))
})

test('a counter serves who stands at it, and calls out to who is far', async () => {
  const [smithy] = VILLAGE_SHOPS
  const counter = shopCounter(smithy)
  standAt({ x: counter.x - 70, y: counter.y })
  await openVillage()
  const sign = 'Ferreiro: abre no nível 2 de fazendeiro'
  await click(sign)
  expect(text()).toContain('Seu Bento: Chegue no balcão')
  standAt({ x: counter.x - 60, y: counter.y })
  act(() => setRoom(testRoom('vila', mine)))
  await click(sign)
  expect(text()).toContain('Balcão: ferreiro')
})

test('what a pet says at a counter is not hidden by its sign', async () => {
  standAt(shopCounter(VILLAGE_SHOPS[0]))
  await openVillage()
  act(() => showHint('Oi!'))
  const [sign, speech] = ['.world-sign', '.world-says > .speech-bubble'].map((part) =>
    document.querySelector(part)!,
  )
  expect(sign.compareDocumentPosition(speech)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
})

test('a counter stays closed until the farm has come', async () => {
  const [, shop] = VILLAGE_SHOPS
  standAt(shopCounter(shop))
  let isDown = true
  await openVillage(
    {},
    {
      'GET /farm/@me': () => {
        if (isDown) throw new Error('Sem conexão')
        return testFarm({ level: 5 })
      },
    },
  )
  await click('Loja de Animais: abre no nível 5 de fazendeiro')
  expect(text()).toContain('Sua bolsa ainda não chegou')
  isDown = false
  await click('Loja de Animais: abre no nível 5 de fazendeiro')
  await pass(100)
  await click('Loja de Animais: Dona Marta')
  expect(text()).toContain('Balcão: animais')
})

test('the way home is walked to its end, and a refusal there lets one go on', async () => {
  const go = vi.fn((): unknown => {
    throw new Error('A estrada está fechada')
  })
  const asked = await openVillage({}, { 'POST /world/go': go })
  await click('Sua fazenda')
  while (!go.mock.calls.length) await pass(100)
  expect(toasts()).toEqual(['A estrada está fechada'])
  await pass(3000)

  // Who stands at its end leaves only when they ask to.
  go.mockImplementation(() => testRoom('fazenda', mine))
  await click('Sua fazenda')
  await pass(2000)
  expect(scene()).toBe('fazenda')
  expect(asked.filter((what) => what === 'POST /world/go')).toHaveLength(2)
})

test('who leaves while the village is drawn anew in another quality arrives all the same', async () => {
  useMarketNav.setState({ scene: 'vila' })
  const go = vi.fn(async () => {
    useGraphicsQuality.getState().set('baixo')
    await new Promise((done) => setTimeout(done, 500))
    return testRoom('fazenda', mine)
  })
  await openVillage({}, { 'POST /world/go': go })
  await click('Sua fazenda')
  while (!go.mock.calls.length) await pass(100)
  await pass(600)
  expect(engine.build).toHaveBeenCalledTimes(2)
  expect(scene()).toBe('fazenda')
})

test('beginners find the cave boarded up', async () => {
  const go = vi.fn()
  standAt(AREA_MAPS.vila.exits[2].at)
  await openVillage({ level: 3 }, { 'POST /world/go': go })
  await click('Entrada da caverna (abre no nível 4)')
  expect(text()).toContain('Só fazendeiro de nível 4 para cima.')
  await pass(1000)
  expect([go.mock.calls.length, world.setCaveOpen.mock.lastCall, world.setOwl.mock.lastCall]).toEqual([
    0,
    [false],
    [false],
  ])
})

test('who came in over a broken line has their farm there, too', async () => {
  let isDown = true
  const unless = (reply: () => unknown) => () => {
    if (isDown) throw networkError()
    return reply()
  }
  await openVillage(
    {},
    {
      'POST /world/enter': unless(() => testRoom('vila', mine)),
      'GET /farm/@me': unless(() => testFarm({ level: 4 })),
    },
  )
  isDown = false
  await pass(3000)
  expect(document.querySelector('[title="Descer a caverna"]')).toBeTruthy()
})

test('the owl warns who comes near the cave, once, and not behind a dialog', async () => {
  standAt({ x: CAVE_GATE.x - 20, y: CAVE_GATE.y + 40 })
  const closeDialog = layDialog()
  const heard = vi.fn(() => {
    throw new Error('Sem conexão')
  })
  await openVillage({ level: 4 }, { 'POST /farm/@me/coruja/caverna': heard })
  expect([world.setOwl.mock.lastCall, text()]).toEqual([[true], expect.not.stringContaining('Psiu!')])
  closeDialog()
  await pass(200)
  expect(text()).toContain('Psiu! Chegue aqui')
  await press('Escape', { code: 'Escape' })
  await pass(1000)
  expect([world.owlFlee.mock.calls.length, heard.mock.calls.length]).toEqual([1, 1])
  expect(text()).not.toContain('Psiu!')
})
