import type { Vector3 } from 'three'
import type { Animal } from '../../../../../../../procedural-animals/index.ts'
import type { AnimalLook } from '../../farm-controller.ts'
import { BREEDS } from './breeds.ts'
import { createBuildCrew } from './build-crew.ts'

/** Those that are built alike share one shape. */
const build = ({ seed, sp }: AnimalLook) =>
  ({ seed, quality: 'crowd', sex: 'female', age: 'adult', ...BREEDS[sp] }) as const

export interface AnimalBuilds {
  /** Begins with those that will soon be asked for. */
  expect: (looks: readonly AnimalLook[]) => void
  create: (look: AnimalLook, place: { position: Vector3; heading: number }) => Promise<Animal>
  end: () => void
}

/**
 * The shapes stay for so long after the farm. They are soon wanted again: after each way to the village, and when the
 * graphics are lowered. To build them anew takes a slow computer half a minute.
 */
const KEPT_MS = 15 * 60_000
let forgetting: ReturnType<typeof setTimeout> | undefined
let forget: (() => void) | undefined

/** Makes a barn's animals one after the other, on the same threads. */
export function createAnimalBuilds(): AnimalBuilds {
  clearTimeout(forgetting)
  const crew = createBuildCrew()
  const shapes = new Map<string, Promise<unknown>>()
  let last: Promise<unknown> = Promise.resolve()
  let unfinished = 0
  let isOver = false
  let runtime: Promise<typeof import('../../../../../../../procedural-animals/index.ts')> | undefined
  const loadRuntime = () => (runtime ??= import('../../../../../../../procedural-animals/index.ts'))

  async function buildShape(look: AnimalLook): Promise<void> {
    if (isOver) throw new Error('The farm is gone')
    const { buildAnimalData, clearBuildCache } = await loadRuntime()
    forget = clearBuildCache
    await buildAnimalData(look.model, { ...build(look), worker: crew.hire })
  }
  /** Begins it, unless it was begun before. */
  function shapeOf(look: AnimalLook): Promise<unknown> {
    const key = look.model + JSON.stringify(build(look))
    if (!shapes.has(key)) {
      const shape = last.then(() => buildShape(look))
      shapes.set(key, shape)
      unfinished++
      last = shape
        .catch(() => {})
        .then(() => {
          if (--unfinished === 0) crew.dismiss()
        })
    }
    return shapes.get(key)!
  }
  return {
    expect(looks) {
      // Who asks for one learns of its failure.
      for (const look of looks) if (look.model !== 'hive') shapeOf(look).catch(() => {})
    },
    async create(look, place) {
      await shapeOf(look)
      if (isOver) throw new Error('The farm is gone')
      const { createAnimal } = await loadRuntime()
      return createAnimal(look.model, { ...build(look), ...place, castShadow: false, receiveShadow: false })
    },
    end() {
      isOver = true
      clearTimeout(forgetting)
      forgetting = setTimeout(() => forget?.(), KEPT_MS)
    },
  }
}
