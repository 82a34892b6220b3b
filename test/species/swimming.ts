import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../animals.ts'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { builtAnimal, requestName } from './built.ts'

export const testSwimming = (animal: AnimalSpecies, request: BuildRequest) =>
  describe(`${requestName(request)} in a pond`, () => {
    let data: AnimalData
    let length: number
    beforeAll(() => {
      data = builtAnimal(animal, request).data
      const places = Object.values(data.joints).map(([, , z]) => z)
      length = Math.max(...places) - Math.min(...places)
    })
    /** As deep as three fish are long; its shore is six lengths from the middle. */
    const ground = (x: number, z: number) => (3 * length * (x * x + z * z)) / (6 * length) ** 2 - 3 * length
    const water = (x: number, z: number) => (ground(x, z) < 0 ? 0 : null)
    const move = (options?: Parameters<typeof movingAnimal>[2]) =>
      movingAnimal(animal, data, { ground, water, position: { x: 0, y: -length, z: 0 }, ...options })

    test('swims about without touching the bottom, the surface or the shore', () => {
      for (const lod of [0, 2]) {
        const { engine, run, joint, heard } = move({ lod })
        for (const speed of Object.values(engine.gears)) {
          for (const climb of [0, -1, 1]) {
            Object.assign(engine.input, { speed, climb })
            run(4, () => {
              for (const { name } of data.bones) {
                const { x, y, z } = joint(name)
                if (y <= ground(x, z) || y >= 0)
                  expect.fail(`${name} at a height of ${y}, ${climb}, ${speed} m/s`)
              }
            })
          }
        }
        expect(heard).toEqual([])
      }
    })

    test('swims by a wave that runs to its tail', () => {
      const { engine, run, joint, left } = move({ ground: null, water: null })
      engine.input.speed = Object.values(engine.gears)[1]
      run(3)
      const sideways: [middle: number, tail: number][] = []
      const aside = (bone: string) => joint(bone).sub(engine.state.position).dot(left())
      run(2, () => sideways.push([aside('spine6'), aside('caudal0')]))
      /** How alike the tail is to what the middle was so many frames before. */
      const likeness = (frames: number) =>
        sideways.slice(20, -20).reduce((sum, [, tail], at) => sum + tail * sideways[at + 20 - frames][0], 0)
      const quarter = Math.round(15 / engine.state.stats.freq)
      expect(likeness(quarter)).toBeGreaterThan(likeness(-quarter))
    })

    test('leaps out of the water and falls back into it', async () => {
      const { engine, runAwaiting, heard } = move()
      let highest = -Infinity
      let result: string | null = null
      void engine.play('jump').then((ended) => (result = ended))
      await runAwaiting(10, () => {
        highest = Math.max(highest, engine.state.position.y)
        return result !== null
      })
      expect(result).toBe('done')
      expect(highest).toBeGreaterThan(0.1 * length)
      expect(heard.map(({ type }) => type)).toEqual(['actionStart', 'takeoff', 'land', 'actionEnd'])
      expect(engine.state.inWater).toBe(true)
    })

    test('finds back into the water from dry ground', () => {
      const { engine, run, heard } = move({ position: { x: 0, y: 0, z: 7 * length } })
      run(0.05)
      expect(engine.state).toMatchObject({ inWater: false, gait: 'flop' })
      run(20)
      expect(engine.state).toMatchObject({ inWater: true, beached: false })
      expect(heard.map(({ type }) => type)).toEqual(['land'])
    })

    test.each([
      ['on the bottom', -3],
      ['over the surface', 1],
    ])('comes as near as it can to a point %s', (_place, height) => {
      const { engine, run, heard } = move()
      engine.input.target = new Vector3(length, height * length, 2 * length)
      engine.input.targetSpeed = Object.values(engine.gears)[1]
      run(15)
      expect(heard.map(({ type }) => type)).toEqual(['arrive'])
    })
  })
