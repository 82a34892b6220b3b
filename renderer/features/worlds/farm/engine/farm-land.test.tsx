/*
 * Tests buildings, field and barn through the same setters that the farm's controller offers. Each
 * test opens a world, adds just the part it needs before the kit is finished, and disposes of the
 * world at the end. The library that builds animals is replaced by mocks, so the last test decides
 * when each build succeeds or fails.
 */
import { Vector3 } from 'three'
import { expect, test, vi } from 'vitest'
import { FACINGS } from '#shared/world/farm/land/footprints.ts'
import { BARN_STALLS } from '#shared/world/farm/land/interiors.ts'
import type { Animal } from '../../../../../procedural-animals/index.ts'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { openWorld } from '../../../../../test/open-world.ts'
import { stageWorldX } from '../../stage/space.ts'
import { addBuildings } from './buildings/buildings.ts'
import type { ShownAnimal } from './farm-controller.ts'
import { addField } from './field/field.ts'
import { createAnimalBuilds } from './rooms/barn/animal-builds.ts'
import { addRooms } from './rooms/rooms.ts'

/**
 * `vi.mock` is lifted above the imports, so the object its factory returns has to be lifted as
 * well.
 */
const runtime = vi.hoisted(() => ({
  buildAnimalData: vi.fn(),
  createAnimal: vi.fn(),
  clearBuildCache: vi.fn(),
}))
vi.mock('../../../../../procedural-animals/index.ts', () => runtime)

test("a building's front looks where its door is, and stays what it is while the list says the same", async () => {
  drawBlind()
  const { world, buildings, standing } = await openWorld(async (kit) => {
    // Counted before the buildings are added: the count is then the index of the first child they
    // put into the scene.
    const before = kit.scene.children.length
    const buildings = addBuildings(kit, () => false)
    return { buildings, standing: kit.scene.children[before], world: await kit.finish() }
  })
  // Makes new objects with equal content on every call, so the second use shows that models are
  // kept by what the list says and not by identity.
  const list = () => FACINGS.map((_, r) => ({ k: 'celeiro' as const, x: 12 * r, y: 0, r }))
  buildings.setBuilds(list())
  const models = [...standing.children]
  // The map's y is the scene's z, hence the facing becomes (x, 0, y).
  for (const [r, { x, y }] of FACINGS.entries())
    expect(models[r].getWorldDirection(new Vector3()).distanceTo(new Vector3(x, 0, y))).toBeCloseTo(0)
  buildings.setBuilds(list())
  expect(standing.children.every((model, at) => model === models[at])).toBe(true)
  world.dispose()
})

test('soil flies where somebody tills, but not when the farm is first shown', async () => {
  drawBlind()
  const burst = vi.fn()
  const { world, field } = await openWorld(async (kit) => ({
    field: addField(kit, burst),
    world: await kit.finish(),
  }))
  // The first call only sets the starting state, and the second only takes tile 3 away. In the
  // third, 4 was tilled before and 9999 is no tile, so 5 alone makes soil fly.
  field.setTilled(new Set([3, 4]), new Set())
  field.setTilled(new Set([4]), new Set())
  expect(burst).not.toHaveBeenCalled()
  field.setTilled(new Set([4, 5, 9999]), new Set())
  expect(burst).toHaveBeenCalledOnce()
  world.dispose()
})

test('animals come one by one, a figure stands in for who fails, and nobody stays behind', async () => {
  const hands = drawBlind()
  const builds = createAnimalBuilds()
  const { world, barn } = await openWorld(async (kit) => ({
    barn: addRooms(kit, builds, () => true),
    world: await kit.finish(),
  }))
  world.start()
  // Holds the two ends of each pending build by model, so that the test can settle them in an
  // order of its choice.
  const built: Record<string, { resolve: () => void; reject: () => void }> = {}
  runtime.buildAnimalData.mockImplementation(
    (model: string) => new Promise<void>((resolve, reject) => (built[model] = { resolve, reject })),
  )
  const cow = { object: new Vector3(), dispose: vi.fn(), setLod: () => cow }
  runtime.createAnimal.mockImplementation(async () => cow as unknown as Animal)
  const animal = (id: string, model: string): ShownAnimal => ({
    id,
    model,
    seed: 1,
    pen: 0,
    sp: 'vaca',
    ready: 0,
  })
  const started = (model: string) => expect.poll(() => built[model]).toBeDefined()

  const shown = barn.setAnimals([animal('a', 'hive'), animal('b', 'cow'), animal('c', 'pig')])
  // The hive is there at once, without the mocked build; cow and pig are still to come.
  expect(barn.herd()).toBe(1)
  await started('cow')
  // The pig has not been asked for while the cow is pending, which shows that builds run one after
  // another.
  expect(runtime.buildAnimalData.mock.calls).toEqual([
    ['cow', expect.objectContaining({ sex: 'female', age: 'adult' })],
  ])
  // The cow is sold before anybody has seen it.
  const hive = barn.scenes.barn.children.at(-1)!
  // Replaces the list while the first one is still being worked on: the hive moves to stall 3 and
  // the cow is gone.
  void barn.setAnimals([{ ...animal('a', 'hive'), pen: 3 }, animal('c', 'pig')])
  expect(Math.abs(hive.position.x - stageWorldX(BARN_STALLS[3].x))).toBeLessThan(2.5)
  built.cow.resolve()
  await started('pig')
  built.pig.reject()
  await shown
  await hands.play(100)
  expect([barn.herd(), cow.dispose.mock.calls.length]).toEqual([2, 1])

  // Faked before the barn is disposed of, so that a wait which begins there runs on this clock.
  vi.useFakeTimers()
  barn.dispose()
  expect(barn.herd()).toBe(0)
  // Who soon comes back finds their shapes.
  await vi.advanceTimersByTimeAsync(5 * 60_000)
  // New builds after five minutes keep the cache alive, even an hour on. It is cleared only once
  // these have ended too and another hour has passed.
  const later = createAnimalBuilds()
  await vi.advanceTimersByTimeAsync(60 * 60_000)
  expect(runtime.clearBuildCache).not.toHaveBeenCalled()
  later.end()
  await vi.advanceTimersByTimeAsync(60 * 60_000)
  expect(runtime.clearBuildCache).toHaveBeenCalledOnce()
  world.dispose()
})
