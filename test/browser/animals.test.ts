import { afterAll, beforeAll, expect, test } from 'vitest'
import type * as Animals from '../../procedural-animals/index.ts'
import type * as Scenes from '../graphics/animal-scene.ts'
import type * as Rig from '../graphics/rig.ts'
import { openModules, outside } from './modules.ts'

let modules: Awaited<ReturnType<typeof openModules>>
beforeAll(async () => void (modules = await openModules()))
afterAll(() => modules?.close())

const run = <Result>(
  work: (rig: typeof Rig, scenes: typeof Scenes, animals: typeof Animals) => Promise<Result>,
) =>
  modules.run(
    [
      outside('test/graphics/rig.ts'),
      outside('test/graphics/animal-scene.ts'),
      outside('procedural-animals/index.ts'),
    ],
    work,
  )

test('body, fur, hair cards, fins and their shadows can be drawn in every light', async () => {
  const programs = await run(async ({ installRig }, { openAnimalScene, coatSample }) => {
    const hands = installRig(0)
    const scene = openAnimalScene()
    const animal = await coatSample()
    scene.add(animal.object)
    hands.draw()
    const names = scene.renderer.info.programs!.map(({ name }) => name)
    animal.setDebug('weights')
    hands.draw()
    animal.dispose()
    scene.close()
    return names.toSorted()
  })
  expect(programs).toEqual([
    'coat',
    'coat fins',
    'coat membrane',
    'coat shells',
    'pa-dqs-depth',
    'pa-dqs-distance',
  ])
})

test('twelve animals of a barn take twelve calls and one program, and leave nothing behind', async () => {
  const seen = await run(async ({ installRig }, { openAnimalScene }, { createAnimal, clearBuildCache }) => {
    const hands = installRig(0)
    const scene = openAnimalScene({ shadows: false })
    const [before] = hands.draw()
    const herd = await Promise.all(
      Array.from({ length: 12 }, () =>
        createAnimal('cheetah', { quality: 'crowd', castShadow: false, receiveShadow: false }),
      ),
    )
    scene.add(...herd.map(({ object }) => object))
    scene.compile()
    const [full] = hands.draw()
    for (const animal of herd) animal.dispose()
    clearBuildCache()
    const [after] = hands.draw()
    scene.close()
    return { before, full, after }
  })
  expect(seen.full).toMatchObject({ calls: 12, programs: 1 })
  expect(seen.after).toEqual(seen.before)
})
