/*
 * Plays the cave's screen against faked server answers, a mocked engine and a fake clock. Tests
 * that mount the screen go through openCave, which waits until the pet may act; then they press
 * keys, click signs or let time pass, and check the text, the engine's calls or the requests made.
 * The stores are global, so beforeEach sets them back.
 */
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { wallTime } from '#core/graphics/frames.ts'
import { addPetArea, petAreas, setScene, useBattle, useMarketNav } from '#features/pet/index.ts'
import { CAVE_SPAWN } from '#shared/world/arrivals.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { CAVE_CART, CAVE_FAINT_MS } from '#shared/world/cave/map.ts'
import { caveFloorRocks } from '#shared/world/cave/rocks.ts'
import { closestOnSegment, distance, type Point } from '#shared/world/geometry.ts'
import type { CaveState, FarmState } from '#shared/world/farm/state.ts'
import { click, press, render } from '../../../../../test/dom.tsx'
import { fakeWorld } from '../../../../../test/fake-world.ts'
import { testFarm } from '../../../../../test/farm.ts'
import { testPet } from '../../../../../test/pets.ts'
import { answer, enter } from '../../../../../test/signed-in.ts'
import { AHEAD_MS, testRoom, testWalker } from '../../../../../test/world.ts'
import { onFarmNote } from '../../farm/news.ts'
import { useFarm } from '../../stores/farm.ts'
import * as area from '../area.ts'

/**
 * Hoisted because vi.mock is moved above the imports, where a plain const would not exist yet.
 */
const engine = vi.hoisted(() => ({ build: vi.fn() }))
vi.mock('../engine/cave-engine.ts', () => ({ createCaveEngine: engine.build }))
vi.mock('#core/graphics/webgl.ts', () => ({ hasWebGL: () => true }))
vi.mock('#art/pet/walker-pet.tsx', () => ({ WalkerPet: () => null }))

/**
 * Rocks are laid out by floor and day, so the clock, the farm's state and the rocks that the tests
 * look up must agree on this.
 */
const DAY = '2026-01-20'
const PICKAXE = 4

const caveWorld = () => ({
  ...fakeWorld(),
  setFloor: vi.fn(),
  setBroken: vi.fn(),
  setLadder: vi.fn(),
  setDark: vi.fn(),
  focus: vi.fn(),
  strike: vi.fn(),
})

const inCave = (cave: Partial<CaveState>, more: Partial<FarmState> = {}): FarmState =>
  testFarm({ cave: { floor: 1, day: DAY, broken: [], ladder: -1, deep: 39, ...cave }, ...more })

/**
 * Goes in steps of at most 100 ms, each in an act of its own, so that React renders and runs
 * effects between the timers: pass(250) advances 100, 100 and 50.
 */
async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 100) await act(() => vi.advanceTimersByTimeAsync(Math.min(100, left)))
}
const text = () => document.querySelector('.world-stage')!.textContent
const walkerAt = ({ x, y }: Point) => testWalker({ x, y, tx: x, ty: y, since: wallTime() + AHEAD_MS })
const roomAt = (point: Point) => testRoom('caverna', walkerAt(point))

/** Ana's pet in the cave, from the moment when she may act. */
async function openCave(answers: Parameters<typeof answer>[0], at: Point = CAVE_SPAWN) {
  // A test's own answers come last and so replace the defaults, as the late entry below does.
  const asked = answer({ 'POST /world/enter': () => roomAt(at), 'POST /world/leave': () => {}, ...answers })
  await render(<area.Screen pet={testPet()} variant="panel" onBack={() => {}} />)
  await pass(2000)
  // The mock is async, so its last result is a promise of the world that this screen was given.
  const world: ReturnType<typeof caveWorld> = await engine.build.mock.results.at(-1)!.value
  return { asked, world, count: (what: string) => asked.filter((one) => one === what).length }
}

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.parse(`${DAY}T15:30Z`) })
  vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(600)
  enter()
  // The reset also drops the results of earlier tests, so openCave cannot pick up an old world.
  engine.build.mockReset().mockImplementation(async () => caveWorld())
  useFarm.setState({ s: null, sel: PICKAXE, ui: null, down: 0 })
  useBattle.setState({ view: null })
  setScene('caverna')
  addPetArea('vila', async () => ({ Screen: () => null, map: () => AREA_MAPS.vila }))
  addPetArea('caverna', async () => ({ Screen: () => null, map: area.map }))
  await petAreas.get('caverna')!.load()
})

test('the rocks are there although the pet comes in late', async () => {
  // Until the entry is answered, a second later, the farm tells of floor 0, which stands for no
  // floor.
  let isIn = false
  const { world } = await openCave({
    'POST /world/enter': async () => {
      await new Promise((done) => setTimeout(done, 1000))
      isIn = true
      return roomAt(CAVE_SPAWN)
    },
    'GET /farm/@me': () => inCave({ floor: isIn ? 7 : 0 }),
  })
  // Compares all the calls: floor 0 must not reach the engine, and floor 7 must be built once,
  // however often the farm is loaded.
  expect(world.setFloor.mock.calls).toEqual([[7, DAY]])
  expect(text()).toContain('Andar 7 de 40')
})

test('nobody digs on behind a battle', async () => {
  // The pet starts 14 beside this rock, near enough to hit it without walking.
  const [rock] = caveFloorRocks(36, DAY).rocks
  const state = inCave({ floor: 36 }, { tools: { ...testFarm().tools, picareta: 4 } })
  const battle = { id: 'b', mode: 'cave', phase: 'countdown', you: 0, sides: [] }
  const { count } = await openCave(
    {
      'GET /farm/@me': () => state,
      'POST /cave/@me/hit': () => ({ state, done: false, battle }),
    },
    { x: rock.x + 14, y: rock.y },
  )
  await press(' ', { code: 'Space' })
  // The answer leaves the rock unbroken, so work could go on; three seconds give a second hit time
  // to show up in the count.
  await pass(3000)
  expect([count('POST /cave/@me/hit'), useBattle.getState().view?.id]).toEqual([1, 'b'])
})

test('each torch lights up the dark for as long as it burns', async () => {
  const torch = { k: 'tocha', left: 60 } as const
  const dark = inCave({ floor: 35 }, { torch, equip: [null, { id: 'tocha', n: 2 }] })
  const { world } = await openCave({
    'GET /farm/@me': () => ({ err: 'Só o que a tocha conta' }),
    'POST /world/enter': () => roomAt(CAVE_SPAWN),
    // The next one has as much light as the last had when it was told of.
    'POST /cave/@me/torch': () => structuredClone(dark),
  })
  const { put } = await import('../../stores/farm.ts')
  // Put in by hand, as loading the farm is refused here: a fresh state would start the torch's
  // count anew.
  await act(async () => put(dark))
  const isDark = () => world.setDark.mock.calls.at(-1)![0]
  await pass(59_000)
  expect([isDark(), text()]).toEqual([false, expect.stringContaining('Tocha: 0:01')])
  await pass(2000)
  expect(isDark()).toBe(true)
  // The new torch comes as a clone with 60 seconds again. The end is remembered per state object,
  // so the clone gets its own: 30.5 seconds later 29.5 are left, shown as 0:30.
  await press('t', { code: 'KeyT' })
  await pass(30_500)
  expect([isDark(), text()]).toEqual([false, expect.stringContaining('Tocha: 0:30')])
})

test('who comes by cart does not fall into a ladder on the way', async () => {
  const beside = { x: CAVE_CART.x - 26, y: CAVE_CART.y }
  const onTheWay = (point: Point) => distance(point, closestOnSegment(point, beside, CAVE_SPAWN))
  // No rock lies between the cart and where one arrives: one that the pet walked past before stands in for it.
  const { rocks } = caveFloorRocks(5, DAY)
  // Picks the rock that lies nearest to the line from the cart to the arrival point.
  const ladder = rocks.reduce((best, rock) => (onTheWay(rock) < onTheWay(best) ? rock : best))
  // Mirrors the arrival point at the ladder, which puts the ladder exactly halfway: with the
  // ladder at 10 and the arrival at 4, the pet starts at 16. A jump taken for a walk would cross
  // it at distance 0 and ask for the way down.
  const from = { x: 2 * ladder.x - CAVE_SPAWN.x, y: 2 * ladder.y - CAVE_SPAWN.y }
  const { count } = await openCave(
    {
      'GET /farm/@me': () => inCave({ floor: 1, broken: rocks.map(({ id }) => id) }),
      'POST /cave/@me/floor': () => ({
        state: inCave({ floor: 5, broken: [ladder.id], ladder: ladder.id }),
        room: roomAt(CAVE_SPAWN),
      }),
      'POST /world/move': () => roomAt(from),
    },
    from,
  )
  const { travel } = await import('./travel.ts')
  await act(async () => void travel(5))
  await pass(3000)
  expect([text(), count('POST /cave/@me/down')]).toEqual([expect.stringContaining('Andar 5 de 40'), 0])
})

test.each([
  ['caverna', 'fazenda'],
  ['room', 'room'],
] as const)(
  'a pet that faints in the cave wakes at home though nobody looks; from %s to %s',
  async (scene, end) => {
    setScene(scene)
    // No screen is mounted here, so the note alone has to start the faint and end it after
    // CAVE_FAINT_MS. Only a user who was looking at the cave is taken to the farm; one in the room
    // stays there.
    await onFarmNote({ kind: 'faint', text: 'Desmaiou' })
    expect(useFarm.getState().down).toBeGreaterThan(0)
    await pass(CAVE_FAINT_MS)
    expect([useMarketNav.getState().scene, useFarm.getState().down]).toEqual([end, 0])
  },
)

test('the cart and the way up are asked by their signs', async () => {
  const beside = { x: CAVE_CART.x - 26, y: CAVE_CART.y }
  const { asked } = await openCave({ 'GET /farm/@me': () => inCave({ deep: 12 }) }, beside)
  await click('Carrinho')
  const stops = [...document.querySelectorAll('.cave-stops button')].map((stop) => stop.textContent)
  // With 12 as the deepest floor, 15 is still out of reach.
  expect(stops).toEqual(['Andar 1', 'Andar 5', 'Andar 10'])
  await press('Escape')
  await click('Voltar à Vila')
  // The pet stands at the cart, so leaving begins with a walk to the ladder.
  expect(asked.at(-1)).toBe('POST /world/move')
})

test('after a ride by keyboard Space digs again', async () => {
  const ride = (floor: number) => ({ state: inCave({ floor, deep: 12 }), room: roomAt(CAVE_SPAWN) })
  await openCave(
    { 'GET /farm/@me': () => inCave({ deep: 12 }), 'POST /cave/@me/floor': () => ride(10) },
    { x: CAVE_CART.x - 26, y: CAVE_CART.y },
  )
  const cart = () =>
    [...document.querySelectorAll('button')].find((button) => button.textContent === 'Carrinho')!
  // Focused first, as it would be for somebody using the keyboard.
  cart().focus()
  await click('Carrinho')
  await click('Andar 10')
  await pass(1000)
  expect(text()).toContain('Andar 10 de 40')
  // Were the focus still on the sign, Space would press that button again; on the stage it reaches
  // the digging.
  expect(document.activeElement).toBe(cart().closest('.world-stage'))
})
