import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useWorld } from '#features/pet/world/index.ts'
import { FARM_COLS } from '#shared/world/farm/land/grid.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { layDialog, press, render } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { testRoom, testWalker } from '../../../../../test/world.ts'
import { createPace } from '../../screen/hand/hand-pace.ts'
import { useFeedback } from '../../screen/view/feedback.ts'
import { WorldView, WorldViewContext } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { useFarmScene } from '../screen/scene.ts'
import { FarmHand } from './farm-hand.tsx'
import { workField } from './work-field.ts'

const HIT = 'POST /farm/@me/hit'
/** Beside a branch. */
const HERE = { x: 852, y: 486 }
const POND = { x: 455, y: 772 }
const [CAN, AXE] = [1, 3]

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const letGo = (code: string) => act(async () => void dispatchEvent(new KeyboardEvent('keyup', { code })))
const hint = () => useFeedback.getState().hint?.text

async function standOnFarm(
  more: Partial<FarmState>,
  answers: Parameters<typeof answer>[0] = {},
  here = HERE,
) {
  useFarm.setState({ vis: null, gs: null, ui: null, sel: AXE })
  farm.put(testFarm(more))
  const walker = testWalker({ ...here, tx: here.x, ty: here.y })
  useWorld.setState({ room: testRoom('fazenda', walker) })
  const world = { ...fakeWorld(), focus: vi.fn(), focusTiles: vi.fn(), strike: vi.fn() }
  const view = Object.assign(new WorldView(), {
    world,
    me: { ...here, moving: false, left: false, up: false },
  })
  useFarmScene.setState({ world: world as never, isLive: true, talk: null, place: null })
  const asked = answer(answers)
  await render(
    <WorldViewContext value={view}>
      <FarmHand />
    </WorldViewContext>,
  )
  return { asked, world }
}

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-01-20T15:30Z') })
  enter()
})

test.each([
  ['rested', 100, 5],
  ['tired', 2, 3],
])('a held key strikes as fast as the tool does: %s', async (_, energy, blows) => {
  const { asked } = await standOnFarm(
    { energy },
    { [HIT]: () => ({ state: testFarm({ energy }), done: false }) },
  )
  await press(' ', { code: 'Space' })
  await pass(2000)
  expect(asked.filter((what) => what === HIT)).toHaveLength(blows)
  await letGo('Space')
  await pass(2000)
  expect(asked.filter((what) => what === HIT)).toHaveLength(blows)
})

test('one request at a time; the last blow tells what it gained', async () => {
  let done!: (answer: object) => void
  const { asked, world } = await standOnFarm({}, { [HIT]: () => new Promise((resolve) => (done = resolve)) })
  await press('f', { code: 'KeyF' })
  await pass(3000)
  expect(asked).toEqual([HIT])
  await letGo('KeyF')
  await act(async () => done({ state: testFarm({ level: 2 }), done: true, drops: { madeira: 2 }, xp: 1 }))
  expect(useFeedback.getState().floats.map(({ text }) => text)).toEqual([
    '+2 Madeira',
    '+1 XP',
    'Nível 2 de fazendeiro!',
  ])
  expect(world.strike.mock.calls.map(([, isDone]) => isDone)).toEqual([false, true])
})

test('a stroke at what is too far away tells to go there', async () => {
  useFeedback.setState({ hint: null })
  const { asked } = await standOnFarm({}, {}, POND)
  await press('f', { code: 'KeyF' })
  expect([hint(), asked]).toEqual(['Longe demais: ande com W A S D até encostar e use de novo.', []])
})

test('behind a dialog no key works, and what was held stops', async () => {
  const { asked } = await standOnFarm({}, { [HIT]: () => ({ state: testFarm(), done: false }) })
  await press(' ', { code: 'Space' })
  const closeDialog = layDialog()
  await pass(1000)
  for (const code of ['KeyF', 'Digit1', 'KeyE']) await press('', { code })
  await pass(1000)
  closeDialog()
  await pass(1000)
  expect([asked, useFarm.getState().sel, useFarm.getState().ui]).toEqual([[HIT], AXE, null])
})

test('E closes a panel, else opens the chest at hand; a number takes a thing and puts it back', async () => {
  await standOnFarm({})
  const after = async (code: string) => {
    await press('', { code })
    const { ui, sel } = useFarm.getState()
    return [ui, sel]
  }
  expect([await after('KeyE'), await after('Digit1'), await after('KeyE')]).toEqual([
    ['bag', AXE],
    ['bag', AXE],
    [null, AXE],
  ])
  expect([await after('Digit1'), await after('Digit1')]).toEqual([
    [null, 0],
    [null, -1],
  ])
  const atChest = { x: 870, y: 400 }
  useWorld.setState({ room: testRoom('fazenda', testWalker({ ...atChest, tx: atChest.x, ty: atChest.y })) })
  expect(await after('KeyE')).toEqual(['chest', -1])
})

test.each([
  ['Mais DEVAGAR!', 3, undefined],
  ['A bolsa está cheia', 3, 'A bolsa está cheia'],
  ['', 2, 'Galho pede machado (tecla 4)'],
  ['', 5, undefined],
])('a refusal "%s", with what lies in slot %i: %s', async (err, sel, expected) => {
  useFeedback.setState({ hint: null })
  await standOnFarm({}, { [HIT]: () => ({ err }) })
  farm.pick(sel)
  await press('f', { code: 'KeyF' })
  await pass(10)
  expect(hint()).toBe(expected)
})

test.each([
  ['without any', [], 'Essa terra já está arada.'],
  ['at hand', [{ id: 's_rabanete', n: 10 }], 'Essa terra já está arada.'],
  [
    'past the full bar',
    [null, null, null, null, null, { id: 's_rabanete', n: 10 }],
    'Essa terra já está arada. Para plantar, abra a bolsa (E) e ponha a semente na barra de baixo.',
  ],
] as const)('who tills twice hears how to get at seeds: %s', async (_, bag, text) => {
  await standOnFarm({ bag: [...bag] })
  await workField({ kind: 'hoe', tile: 0, tiles: [0], ok: false }, createPace())
  expect(hint()).toBe(text)
})

test.each([
  [0, 'refill'],
  [5, 'water'],
])('at the pond, with a garden right ahead, a can that holds %i is for: %s', async (water, what) => {
  const [row, garden] = [51, { k: 'horta', x: 5, y: 48, r: 0 } as const]
  const tilled = [row * FARM_COLS + 9]
  const { asked } = await standOnFarm({ water, tilled, builds: [garden] }, {}, POND)
  farm.pick(CAN)
  await press('f', { code: 'KeyF' })
  expect(asked).toEqual([`POST /farm/@me/${what}`])
})
