import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../animals.ts'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { fract, phaseDelta } from '../../procedural-animals/core/motion/easing.ts'
import type { BirdMotion } from '../../procedural-animals/core/motion/bird/table.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import { evalList } from '../../procedural-animals/core/rig/sdf.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import type { Quirks } from './index.ts'
import { builtAnimal, requestName, restEnds, restLength, stroll } from './built.ts'

const SIDES = ['L', 'R'] as const
const LEG = ['femur', 'tibia', 'tarsus']
const LEGS = SIDES.flatMap((side) => LEG.map((bone) => bone + side))

// Bounds are in leg lengths.
export const testTwoLegs = (animal: AnimalSpecies, request: BuildRequest, { bowed = 0 }: Quirks) =>
  describe(`${requestName(request)} on two legs`, () => {
    let data: AnimalData
    let legLength: number
    beforeAll(() => {
      data = builtAnimal(animal, request).data
      legLength = LEG.reduce((sum, bone) => sum + restLength(data, `${bone}L`), 0)
    })

    const walk = (visit: Parameters<typeof stroll>[2]) => stroll(animal, data, visit)

    test('stands as it was drawn', () => {
      const { run, joint } = movingAnimal(animal, data)
      run(0.5)
      // It stands over its feet, which needn't be where it was drawn.
      const moved = joint('pelvis').sub(restEnds(data, 'pelvis')[0])
      for (const bone of ['pelvis', 'chest', ...LEGS]) {
        const away = joint(bone).sub(moved).distanceTo(restEnds(data, bone)[0])
        expect(away / legLength, bone).toBeLessThan(0.03 + (bone.startsWith('tarsus') ? bowed : 0))
      }
    })

    test.each([
      ['pecks', 'eat', { duration: 4 }],
      ['preens', 'idle', { behaviour: 'preen' }],
    ])('%s with its head before its breast, not in it', (_does, action, options) => {
      const { prims } = builtAnimal(animal, request).build.model
      const breast = prims.filter(({ bone, carve }) => bone === 'chest' && !carve)
      const { engine, skeleton, run, joint, tip } = movingAnimal(animal, data)
      const { chest } = skeleton.index
      run(1)
      void engine.play(action, options)
      run(4, () => {
        const middle = joint('head').lerp(tip('head'), 0.5)
        middle
          .applyMatrix4(skeleton.bones[chest].matrixWorld.clone().invert())
          .applyMatrix4(skeleton.bind[chest])
        expect(evalList(breast, ...middle.toArray())).toBeGreaterThan(0)
      })
    })

    test('bends its knees forward and its ankles back, and keeps its bones as long as they are', () => {
      walk(({ along, left, joint }) => () => {
        for (const side of SIDES) {
          const [femur, tibia, tarsus] = LEG.map((bone) => along(bone + side))
          expect(femur.cross(tibia).dot(left()), `knee ${side}`).toBeGreaterThan(0)
          expect(tibia.cross(tarsus).dot(left()), `ankle ${side}`).toBeLessThan(0)
          for (const [upper, lower] of [LEG.slice(0, 2), LEG.slice(1)]) {
            const length = joint(upper + side).distanceTo(joint(lower + side))
            expect(length / restLength(data, upper + side), upper).toBeCloseTo(1, 3)
          }
        }
      })
    })

    test('keeps standing feet in their place, and its joints above the ground', () => {
      walk(({ engine, joint, tip }, { height }) => {
        const placed: (Vector3 | null)[] = [null, null]
        return () => {
          engine.state.legs.forEach(({ stance }, at) => {
            // The heel rises before the foot does.
            const foot = tip(`tarsus${SIDES[at]}`).setY(0)
            placed[at] = stance ? (placed[at] ?? foot) : null
            if (placed[at]) expect(foot.distanceTo(placed[at]) / legLength, SIDES[at]).toBeLessThan(0.015)
          })
          for (const bone of LEGS) {
            const { y, z } = joint(bone)
            expect(y, bone).toBeGreaterThan(height(z))
          }
        }
      })
    })

    test('sets down its feet in turn, or together in a hop, each once in a stride', () => {
      const { gaits } = animal.motion as BirdMotion
      walk(({ engine, heard }, { dt }) => {
        const { off: [left, right] = [0, 0.5] } = gaits.find(({ name }) => name === engine.state.gait)!
        const steps: Record<string, number[]> = { L: [], R: [] }
        let from = heard.length
        return () => {
          const { freq } = engine.state.stats
          for (const event of heard.slice(from)) {
            if (event.type !== 'footstep') continue
            const own = steps[event.foot]
            const [other] = steps[event.foot === 'L' ? 'R' : 'L'].slice(-1)
            own.push(event.time * freq)
            if (other !== undefined) {
              const late = phaseDelta(right - left, fract(event.time * freq - other))
              expect(Math.abs(late), event.foot).toBeLessThan(0.05 + 2 * freq * dt)
            }
            if (own.length > 1) expect(own.at(-1)! - own.at(-2)!, event.foot).toBeCloseTo(1, 0)
          }
          from = heard.length
        }
      })
    })
  })
