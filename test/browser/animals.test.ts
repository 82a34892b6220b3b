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
    'eye',
    'pa-dqs-depth',
    'pa-dqs-distance',
  ])
})

test('eyes of every kind can be drawn, also in a lit room', async () => {
  const kinds = await run(async ({ installRig }, { openAnimalScene, coatSample }) => {
    const hands = installRig(0)
    const scene = openAnimalScene()
    const { object, render } = await coatSample()
    scene.add(object)
    const drawn = new Set<string>()
    const draw = (look: Parameters<typeof render.setEyeLook>[0]) => {
      render.setEyeLook(look)
      hands.draw()
      drawn.add(render.materials.eyes[0].customProgramCacheKey())
    }
    for (const pupil of ['round', 'slit', 'bar'] as const) draw({ pupil })
    scene.lightRoom()
    for (const lids of ['mammal', 'bird', 'none', 'simple'] as const) draw({ lids })
    draw({ lidArc: true, cornea: 0 })
    scene.close()
    return [...drawn]
  })
  expect(kinds).toHaveLength(7)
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

test('workers make the same animal as the page', async () => {
  const differences = await run(async (_rig, _scenes, { buildAnimalData, clearBuildCache }) => {
    const request = { quality: 'crowd', seed: 4_000_000_000 }
    const steps: string[] = []
    const apart = await buildAnimalData('cheetah', request, (step) => steps.push(step))
    clearBuildCache()
    const here = await buildAnimalData('cheetah', { ...request, worker: false })
    const text = (value: unknown) =>
      ArrayBuffer.isView(value) ? String(value as Float32Array) : JSON.stringify(value)
    const keys = Object.keys(here) as (keyof typeof here)[]
    return { steps, keys: keys.filter((key) => text(here[key]) !== text(apart[key])) }
  })
  // Only a build on workers says "finish". Its statistics hold the time that it took.
  expect(differences.steps).toContain('finish')
  expect(differences.keys.filter((key) => key !== 'stats')).toEqual([])
})
