import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../animals.ts'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { fract, phaseDelta } from '../../procedural-animals/core/motion/easing.ts'
import type { SpiderMotion } from '../../procedural-animals/core/motion/spider/table.ts'
import { SPIDER_LEGS, spiderLegBones } from '../../procedural-animals/core/rig/spider-rig.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { builtAnimal, requestName, restEnds, restLength, stroll, type Mover } from './built.ts'

const LEGS = SPIDER_LEGS.map((key) => spiderLegBones(Number(key[1]), key[0] as 'L' | 'R'))

// Bounds are in leg lengths.
export const testEightLegs = (animal: AnimalSpecies, request: BuildRequest) =>
  describe(`${requestName(request)} on eight legs`, () => {
    const motion = animal.motion as SpiderMotion
    let data: AnimalData
    let legLength: number
    beforeAll(() => {
      data = builtAnimal(animal, request).data
      legLength = LEGS[0].reduce((sum, bone) => sum + restLength(data, bone), 0)
    })

    const walk = (visit: Parameters<typeof stroll>[2]) => stroll(animal, data, visit)

    test('stands as it was drawn, and along a slope', () => {
      const drawn = {
        ...motion,
        stance: { reach: [1, 1, 1, 1], height: 1, width: 1 },
        idle: { twitch: 0, raiseFront: 0, look: 0 },
        variants: {},
      }
      const stand = (slope: number) => {
        const mover = movingAnimal({ ...animal, motion: drawn }, structuredClone(data), {
          ground: (_x, z) => slope * z,
        })
        // Before it first looks about.
        mover.run(0.9)
        return mover
      }
      const level = stand(0)
      for (const bone of ['prosoma', ...LEGS.flat()]) {
        // So far out its legs straighten a little.
        expect(level.joint(bone).distanceTo(restEnds(data, bone)[0]) / legLength, bone).toBeLessThan(0.08)
      }
      const pitch = ({ joint }: Mover) => {
        const trunk = joint('head').sub(joint('prosoma'))
        return Math.atan2(trunk.y, trunk.z)
      }
      expect(pitch(stand(0.15)) - pitch(level)).toBeCloseTo(0.85 * Math.atan(0.15), 1.5)
    })

    test('carries its knees high, and keeps its bones as long as they are', () => {
      walk(({ joint }) => () => {
        for (const leg of LEGS) {
          const [, , femur, patella, , meta] = leg.map(joint)
          const way = meta.clone().sub(femur)
          const share = patella.clone().sub(femur).dot(way) / way.lengthSq()
          expect(patella.y, leg[3]).toBeGreaterThan(femur.y + way.y * share)
          for (const [at, next] of leg.slice(1).entries()) {
            const length = joint(leg[at]).distanceTo(joint(next))
            expect(length / restLength(data, leg[at]), leg[at]).toBeCloseTo(1, 3)
          }
        }
      })
    })

    test('keeps standing feet in their place, and its joints above the ground', () => {
      walk(({ engine, joint, tip }, { height }) => {
        const placed: (Vector3 | null)[] = LEGS.map(() => null)
        return () => {
          engine.state.legs.forEach(({ stance, key }, at) => {
            const claw = tip(LEGS[at][6])
            placed[at] = stance ? (placed[at] ?? claw) : null
            if (placed[at]) expect(claw.distanceTo(placed[at]) / legLength, key).toBeLessThan(0.01)
          })
          for (const bone of LEGS.flat()) {
            const { y, z } = joint(bone)
            expect(y, bone).toBeGreaterThan(height(z))
          }
        }
      })
    })

    test('sets its feet down in the rhythm of its gait', () => {
      const [{ off }] = motion.gaits
      const mover = movingAnimal(animal, data)
      const { engine, heard, run } = mover
      engine.input.speed = Math.min(...Object.values(engine.gears))
      run(2)
      heard.length = 0
      let cycles = 0
      const steps: number[][] = LEGS.map(() => [])
      run(4, () => {
        cycles += engine.state.stats.freq / 60
        for (const event of heard.splice(0)) {
          if (event.type === 'footstep')
            steps[engine.state.legs.findIndex(({ key }) => key === event.foot)].push(cycles)
        }
      })
      for (const [leg, times] of steps.entries()) {
        expect(times.length, SPIDER_LEGS[leg]).toBeGreaterThan(2)
        const late = phaseDelta(fract(off[leg] - off[3]), fract(times[1] - steps[3][1]))
        expect(Math.abs(late), SPIDER_LEGS[leg]).toBeLessThan(0.05 + engine.state.stats.freq / 60)
        expect(times[2] - times[1], SPIDER_LEGS[leg]).toBeCloseTo(1, 0)
      }
    })

    test('leaps up and forward, and is soon back on its feet', async () => {
      const { engine, heard, joint, runAwaiting } = movingAnimal(animal, data)
      const standing = joint('prosoma')
      void engine.play('jump')
      let highest = 0
      await runAwaiting(1.5, () => {
        highest = Math.max(highest, joint('prosoma').y)
        return false
      })
      expect(heard.map(({ type }) => type)).toEqual(['actionStart', 'takeoff', 'land', 'actionEnd'])
      expect(highest).toBeGreaterThan(1.5 * standing.y)
      expect(joint('prosoma').y / standing.y).toBeCloseTo(1, 0.5)
      expect(joint('prosoma').z - standing.z).toBeGreaterThan(legLength / 4)
    })
  })
