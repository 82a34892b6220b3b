import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../../test/animals.ts'
import type { AnimalData } from '../core/animal-data.ts'
import { buildInThread } from '../core/build/pipeline.ts'
import { fract, phaseDelta } from '../core/motion/easing.ts'
import { SPECIES } from './index.ts'

const species = (await Promise.all(Object.values(SPECIES).map((load) => load()))).filter(
  ({ motion, plan }) => motion && plan === 'bird',
)
const individuals = species.flatMap((animal) =>
  [{ seed: 1 }, { seed: 2, age: 'juvenile' }].map(
    (request) => [`${animal.id} ${JSON.stringify(request)}`, animal, request] as const,
  ),
)

const SIDES = ['L', 'R'] as const
const LEG = ['femur', 'tibia', 'tarsus']
const LEGS = SIDES.flatMap((side) => LEG.map((bone) => bone + side))

// Bounds are in leg lengths. A species that breaks one on purpose says so here, with its reason.
describe.each(individuals)('%s', (_name, animal, request) => {
  let data: AnimalData
  let legLength: number
  beforeAll(() => {
    data = buildInThread(animal, { ...request, quality: 'crowd' })
    legLength = LEG.reduce((sum, bone) => sum + restLength(`${bone}L`), 0)
  })
  const restEnds = (bone: string) => {
    const { headJ, tailJ } = data.bones.find(({ name }) => name === bone)!
    return [new Vector3(...data.joints[headJ]), new Vector3(...data.joints[tailJ])]
  }
  const restLength = (bone: string) => {
    const [head, tail] = restEnds(bone)
    return head.distanceTo(tail)
  }

  type Mover = ReturnType<typeof movingAnimal>
  /** In the two slowest gears, on level ground and uphill, in full detail and as part of a crowd. */
  function walk(visit: (mover: Mover, dt: number, height: (z: number) => number) => () => void) {
    for (const detail of [
      { lod: 0, dt: 1 / 60 },
      { lod: 2, dt: 1 / 30 },
    ]) {
      for (const slope of [0, 0.15]) {
        const mover = movingAnimal(animal, data, { ...detail, ground: (_x, z) => slope * z })
        const gears = Object.values(mover.engine.gears).sort((a, b) => a - b)
        for (const speed of gears.slice(0, 2)) {
          mover.engine.input.speed = speed
          mover.run(2)
          const eachFrame = visit(mover, detail.dt, (z) => slope * z)
          mover.run(3, (time) => {
            // A crowd's birds slide along in every other frame.
            if (mover.engine.rigidCarry) return
            try {
              eachFrame()
            } catch (error) {
              ;(error as Error).message += `\n(${speed} m/s, slope ${slope}, level ${detail.lod}, ${time} s)`
              throw error
            }
          })
        }
      }
    }
  }

  test('stands as it was drawn', () => {
    const { run, joint } = movingAnimal(animal, data)
    run(0.5)
    // It stands over its feet, which needn't be where it was drawn.
    const moved = joint('pelvis').sub(restEnds('pelvis')[0])
    for (const bone of ['pelvis', 'chest', ...LEGS]) {
      expect(joint(bone).sub(moved).distanceTo(restEnds(bone)[0]) / legLength, bone).toBeLessThan(0.03)
    }
  })

  test('bends its knees forward and its ankles back, and keeps its bones as long as they are', () => {
    walk(({ along, left, joint }) => () => {
      for (const side of SIDES) {
        const [femur, tibia, tarsus] = LEG.map((bone) => along(bone + side))
        expect(femur.cross(tibia).dot(left()), `knee ${side}`).toBeGreaterThan(0)
        expect(tibia.cross(tarsus).dot(left()), `ankle ${side}`).toBeLessThan(0)
        for (const [upper, lower] of [LEG.slice(0, 2), LEG.slice(1)]) {
          const length = joint(upper + side).distanceTo(joint(lower + side))
          expect(length / restLength(upper + side), upper).toBeCloseTo(1, 3)
        }
      }
    })
  })

  test('keeps standing feet in their place, and its joints above the ground', () => {
    walk(({ engine, joint, tip }, _dt, height) => {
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

  test('sets down one foot after the other, each once in a stride', () => {
    walk(({ engine, heard }, dt) => {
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
            const late = phaseDelta(0.5, fract(event.time * freq - other))
            expect(Math.abs(late), event.foot).toBeLessThan(0.05 + 2 * freq * dt)
          }
          if (own.length > 1) expect(own.at(-1)! - own.at(-2)!, event.foot).toBeCloseTo(1, 0)
        }
        from = heard.length
      }
    })
  })
})
