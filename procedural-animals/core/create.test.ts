/*
 * Runs real builds at crowd quality and checks how they are shared, retried and dropped, then how
 * a finished animal behaves from frame to frame. One cheetah is built up front; the motion tests
 * make fresh animals on its data, so none of them inherits another's movement or listeners.
 */
import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import {
  Animal,
  buildAnimalData,
  clearBuildCache,
  createAnimal,
  loadSpecies,
  registerSpecies,
} from '../index.ts'

const cheetah = await createAnimal('cheetah', { quality: 'crowd' })
/** Another one of the same build. */
const another = () => new Animal(cheetah.species, cheetah.data)

const positions = ({ render }: Animal) =>
  render.dqs.sk.bones.flatMap(({ matrixWorld }) => matrixWorld.elements)

test('an unknown species says which ones there are', async () => {
  await expect(createAnimal('unicorn')).rejects.toThrow(
    /^procedural-animals: unknown species "unicorn"\. Known: .*cheetah/,
  )
})

test('equal requests share one build, and one that failed is tried again', async () => {
  const started: string[] = []
  // Both seeds have to lead to one cache key. The second caller joins the running build, so its
  // own progress function is not called.
  const twice = await Promise.all([
    buildAnimalData('cheetah', { quality: 'crowd', seed: 2 ** 32 }, (step) => started.push(step)),
    buildAnimalData('cheetah', { quality: 'crowd', seed: 0 }, () => started.push('second')),
  ])
  expect(twice[0]).toBe(twice[1])
  expect(started).not.toContain('second')

  let broken = true
  const species = await loadSpecies('cheetah')
  // A new id gives the build a key of its own, apart from the cheetah's.
  registerSpecies({
    ...species,
    id: 'moody',
    coat: (context) => {
      if (broken) throw new Error('no colours today')
      return species.coat(context)
    },
  })
  await expect(buildAnimalData('moody', { quality: 'crowd' })).rejects.toThrow('no colours today')
  broken = false
  await expect(buildAnimalData('moody', { quality: 'crowd' })).resolves.toMatchObject({ species: 'moody' })
})

test('who lets the builds go while one is running still gets it', async () => {
  const building = buildAnimalData('cheetah', { quality: 'crowd', seed: 5 })
  // The build has to be in the map before the map is emptied, or the last expectation would find
  // this same build again.
  await Promise.resolve()
  clearBuildCache()
  const data = await building
  expect(data.seed).toBe(5)
  expect(await buildAnimalData('cheetah', { quality: 'crowd', seed: 5 })).not.toBe(data)
})

// Steps that are negative or not finite count as 0, and long ones are cut to 0.1 s. At speed 2 an
// uncut step of 5 s could carry the animal 10 m, far past the limit of 1 below.
test.each([
  [0, 0],
  [-1, 0],
  [NaN, 0],
  [Infinity, 0],
  [5, 0.1],
])('a frame of %d s passes as one of %d s, and leaves a sound body', (dt, passed) => {
  const animal = another().move({ speed: 2, heading: 1 })
  animal.update(dt)
  expect(animal.time).toBe(passed)
  expect(positions(animal).every(Number.isFinite)).toBe(true)
  expect(animal.position.length()).toBeLessThan(1)
})

test('it walks to a point that the caller may change, and looks at one that moves', async () => {
  const animal = another()
  const goal = new Vector3(0, 0, 3)
  const arrived = new Promise<void>((resolve) => void animal.on('arrive', () => resolve()))
  animal.moveTo(goal, { speed: 1.2 }).lookAt(goal)
  // The walk must still end at the old point, while the look has to follow the changed one.
  goal.set(9, 0, 9)
  // Stops as soon as the target is gone, or after 20 s of animal time; 3 m at 1.2 m/s take about
  // 2.5 s.
  for (let frame = 0; frame < 60 * 20 && animal.motion.input.target; frame++) animal.update(1 / 60)
  await arrived
  expect(animal.position.distanceTo(new Vector3(0, 0, 3))).toBeLessThan(1)
  expect(animal.motion.input.look).toEqual(new Vector3(9, 0, 9))
})

test('it is heard by who listens, until it is let go', () => {
  const animal = another().move({ speed: 2 })
  const heard: string[] = []
  const walk = () => {
    for (let frame = 0; frame < 120; frame++) animal.update(1 / 60)
    return heard.splice(0)
  }
  const deaf = animal.on('footstep', () => heard.push('deaf'))
  animal.on('footstep', (event) => heard.push(`${event.type} of a ${event.animal.id}`))
  deaf()
  // A set, because the number of steps in 120 frames doesn't matter here.
  expect(new Set(walk())).toEqual(new Set(['footstep of a cheetah']))
  animal.dispose()
  // Letting it go twice must do no harm.
  animal.dispose()
  expect(walk()).toEqual([])
})
