import { act, Profiler, useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { addPetArea, petAreas } from '#features/pet/index.ts'
import type { Point } from '#shared/world/geometry.ts'
import { waterAt } from '#shared/world/lake/ground.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { click, press, render, toasts } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testCast, testFishing } from '../../../../../test/fishing.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import * as area from '../area.ts'
import type { LakeController, LakeLine, LakeRod } from '../lake-controller.ts'
import { standsAtWater } from './anglers.ts'

const engines = vi.hoisted(() => ({ hasWebGL: true, in3d: vi.fn(), flat: vi.fn() }))
vi.mock('../engine/lake-engine.ts', () => ({ createLakeEngine: engines.in3d }))
vi.mock('../flat/lake-2d.ts', () => ({ createLake2D: engines.flat }))
vi.mock('#core/graphics/webgl.ts', () => ({ hasWebGL: () => engines.hasWebGL }))
// So that a fight goes on for as long as the test looks at it.
vi.mock('../fishing/fight/fight.ts', async (load) => ({
  ...(await load<typeof import('../fishing/fight/fight.ts')>()),
  fightOutcome: () => undefined,
}))
vi.mock('#art/pet/walker-pet.tsx', () => ({ WalkerPet: () => null }))

/** Seen straight from above: a map unit is a pixel. */
function fakeLake(kind: '3d' | '2d') {
  const { setRoom: _, jump: __, intro: ___, outro: ____, face: _____, ...world } = fakeWorld()
  return {
    ...world,
    kind,
    setRain: vi.fn(),
    setRods: vi.fn<(rods: readonly LakeRod[]) => void>(),
    setLines: vi.fn<(lines: readonly LakeLine[]) => void>(),
    splash: vi.fn(),
    dry: vi.fn(),
    rodTip: ({ x, y }) => ({ x, y: 0, z: y }),
    farmer: () => ({ x: 360, y: 0, z: 1590 }),
    camera: () => ({ x: 360, y: 1800 }),
    pick: (x, y) => ({ p: { x, y }, water: waterAt({ x, y }) !== null }),
    biome: () => 'prado',
  } satisfies LakeController
}

/** The end of the jetty, and its foot. */
const JETTY = { x: 420, y: 1335 }
const ASHORE = { x: 420, y: 1440 }

let mine = testWalker()
const standAt = ({ x, y }: Point) => (mine = testWalker({ x, y, tx: x, ty: y, rod: 'iniciante', bucket: 2 }))

async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) await act(() => vi.advanceTimersByTimeAsync(Math.min(100, left)))
}
const text = () => document.querySelector('.world-stage')!.textContent
const pointer = (type: string, { x, y }: Point, on = '.world-picture') =>
  act(async () => {
    const mouse = { bubbles: true, pointerType: 'mouse', clientX: x, clientY: y, button: 0, buttons: 1 }
    const event = new PointerEvent(type, { ...mouse, detail: type === 'click' ? 1 : 0 })
    document.querySelector(on)!.dispatchEvent(event)
  })

const commits = vi.fn()
function Panel() {
  const [isHere, setHere] = useState(true)
  return (
    <>
      <button onClick={() => setHere(false)}>Fechar o painel</button>
      {isHere && (
        <Profiler id="lake" onRender={commits}>
          <area.Screen pet={testPet()} onBack={() => {}} />
        </Profiler>
      )}
    </>
  )
}

async function openLake(more: Parameters<typeof answer>[0] = {}) {
  const asked = answer({
    'POST /world/enter': () => structuredClone(testRoom('lago', mine)),
    'POST /world/leave': () => {},
    'GET /fishing/@me': () => testFishing(),
    ...more,
  })
  await render(<Panel />)
  await pass(2000)
  return asked
}
const lakeOf = (build: typeof engines.in3d): Promise<ReturnType<typeof fakeLake>> =>
  build.mock.results.at(-1)!.value

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-01-20T15:30Z') })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  enter()
  engines.hasWebGL = true
  engines.in3d.mockReset().mockImplementation(async () => fakeLake('3d'))
  engines.flat.mockReset().mockImplementation(async () => fakeLake('2d'))
  standAt(ASHORE)
  addPetArea('lago', async () => area)
  await petAreas.get('lago')!.load()
})

test('where 3-D fails the valley is shown flat, on a canvas of its own; where that fails too, one can go', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  engines.in3d.mockRejectedValue(new Error('shader'))
  await openLake()
  const [[lost], [used]] = [engines.in3d.mock.calls[0], engines.flat.mock.calls[0]]
  expect([lost === used, document.querySelectorAll('canvas').length]).toEqual([false, 1])
  expect(document.querySelector('[aria-label="Girar para a esquerda"]')).toBeNull()
  expect(text()).toContain('Voltar ao campo')
})

test('without WebGL nothing of 3-D is tried, and a failure has a way out', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  engines.hasWebGL = false
  engines.flat.mockRejectedValue(new Error('sem canvas 2D'))
  await openLake()
  expect(engines.in3d).not.toHaveBeenCalled()
  expect(text()).toContain('O Vale dos Lagos não abriu.')
  expect(text()).toContain('Voltar ao cômodo')
  engines.flat.mockImplementation(async () => fakeLake('2d'))
  await click('Tentar de novo')
  await pass(1000)
  expect(text()).toContain('Voltar ao campo')
})

test('a press on the water casts, and one on the ground turns the picture', async () => {
  standAt(JETTY)
  await openLake()
  const lake = await lakeOf(engines.in3d)
  await pointer('pointerdown', ASHORE)
  await pointer('pointermove', { ...ASHORE, x: 520 })
  expect(lake.turn).toHaveBeenCalledTimes(1)
  await pointer('pointerup', ASHORE)
  await pointer('pointerdown', { x: 420, y: 1290 })
  await pass(1100)
  expect(document.querySelector('.fishing-power')).toBeTruthy()
  expect(document.querySelector('.lake-target')).toBeTruthy()
})

test('a fight draws nothing of the screen again, nor the valley where that is slow, and leaving ends it', async () => {
  standAt(JETTY)
  const ends: string[] = []
  const asked = await openLake({
    'POST /fishing/@me/cast': () => testCast({ biteInMs: 100, at: { x: 420, y: 1300 } }),
    'POST /fishing/@me/hook': () => null,
    'POST /fishing/@me/finish': ({ result }) => (ends.push(result), { state: testFishing(), caught: null }),
  })
  await pass(8000)
  await pointer('pointerdown', { x: 420, y: 1290 })
  await pass(1200)
  await pointer('pointerup', { x: 420, y: 1290 })
  await pass(300)
  const lake = await lakeOf(engines.in3d)
  expect(lake.setLines.mock.lastCall![0]).toMatchObject([{ to: { x: 420, y: 1300 }, biting: true }])
  lake.fps.mockReturnValueOnce(12)
  await press(' ', { code: 'Space' })
  // By then it has said that the fish is hooked.
  await pass(1500)
  expect(lake.setLines.mock.lastCall![0]).toMatchObject([{ fighting: true }])
  commits.mockClear()
  await pass(10_000)
  expect([commits.mock.calls.length, asked.includes('POST /fishing/@me/hook')]).toEqual([0, true])
  expect(lake.stop).toHaveBeenCalledTimes(1)
  await click('Fechar o painel')
  await pass(500)
  expect(ends).toEqual(['escaped'])
})

test.each([
  [
    'without a rod',
    JETTY,
    { rods: [], rod: null },
    'Para pescar falta uma vara: compre com a Dona Cida, na barraca da entrada.',
  ],
  ['from far away', ASHORE, {}, 'Vá até a beira da água, segure o clique nela por 1 segundo e solte.'],
])('a click on the water tells a newcomer what to do: %s', async (_, place, tackle, expected) => {
  standAt(place)
  await openLake({ 'GET /fishing/@me': () => testFishing(tackle) })
  await pass(1000)
  const water = { x: 420, y: 1290 }
  await pointer('pointermove', water)
  await pointer('pointerdown', water)
  // As one casts.
  await pass(1000)
  await pointer('pointerup', water)
  expect(toasts()).toEqual([expected])
})

test('a skeleton fish that was left without a frame is offered again at the next visit', async () => {
  const skeleton = { id: '1', speciesId: 'peixe_esqueleto', kg: 9, value: 108 }
  await openLake({ 'GET /fishing/@me': () => testFishing({ bucket: [skeleton] }) })
  await act(() => vi.dynamicImportSettled())
  await pass(1000)
  expect(document.body.textContent).toContain('Emoldurar Decoração de Parede')
})

test('a sign tells of each spot that one comes to', async () => {
  await openLake()
  await pass(1000)
  expect(document.querySelector('.lake-banner')).toBeNull()
  mine = { ...mine, tx: JETTY.x, ty: JETTY.y, since: wallTime() + AHEAD_MS }
  await pass(26_000)
  expect(document.querySelector('.lake-banner')!.textContent).toContain('Remanso dos Juncos')
  await pass(5000)
  expect(document.querySelector('.lake-banner')).toBeNull()
})

test('a friend who still glides onto their place at the water stands there', () => {
  standAt(JETTY)
  mine.slip = { x: ASHORE.x - JETTY.x, y: ASHORE.y - JETTY.y, at: 0 }
  expect([0, 1000].map((time) => standsAtWater(mine, walkerPosition(mine, time)))).toEqual([true, true])
})
