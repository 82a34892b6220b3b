import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../../test/animals.ts'
import type { AnimalData } from '../core/animal-data.ts'
import { buildInThread } from '../core/build/pipeline.ts'
import { fract, phaseDelta } from '../core/motion/easing.ts'
import type { SpiderMotion } from '../core/motion/spider/table.ts'
import { SPIDER_LEGS, spiderLegBones } from '../core/rig/spider-rig.ts'
import { SPECIES } from './index.ts'

const species = (await Promise.all(Object.values(SPECIES).map((load) => load()))).filter(
  ({ plan }) => plan === 'spider',
)
const individuals = species.flatMap((animal) =>
  [
    { seed: 1, variant: 'wolf' },
    { seed: 2, variant: 'tarantula', age: 'juvenile' },
  ].map((request) => [`${animal.id} ${JSON.stringify(request)}`, animal, request] as const),
)
const LEGS = SPIDER_LEGS.map((key) => spiderLegBones(Number(key[1]), key[0] as 'L' | 'R'))

// Bounds are in leg lengths.
describe.each(individuals)('%s', (_name, animal, request) => {
  const motion = animal.motion as SpiderMotion
  let data: AnimalData
  let legLength: number
  beforeAll(() => {
    data = buildInThread(animal, { ...request, quality: 'crowd' })
    legLength = LEGS[0].reduce((sum, bone) => sum + restLength(bone), 0)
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
      expect(level.joint(bone).distanceTo(restEnds(bone)[0]) / legLength, bone).toBeLessThan(0.08)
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
          expect(length / restLength(leg[at]), leg[at]).toBeCloseTo(1, 3)
        }
      }
    })
  })

  test('keeps standing feet in their place, and its joints above the ground', () => {
    walk(({ engine, joint, tip }, _dt, height) => {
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
