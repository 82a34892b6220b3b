import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../animals.ts'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { blendPhase, fract, gaitsAround, phaseDelta } from '../../procedural-animals/core/motion/easing.ts'
import type { QuadrupedMotion } from '../../procedural-animals/core/motion/quadruped/table.ts'
import { DualQuatSkin } from '../../procedural-animals/core/render/dual-quat.ts'
import { lerp } from '../../procedural-animals/core/scalar.ts'
import type { BuildRequest } from '../../procedural-animals/core/quality.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { builtAnimal, requestName, restEnds, restLength, stroll, type Mover } from './built.ts'
import type { Quirks } from './index.ts'

const SIDES = ['L', 'R'] as const
const FRONT = ['scapula', 'humerus', 'radius', 'metacarpus', 'fpaw']
const HIND = ['femur', 'tibia', 'metatarsus', 'hpaw']
const CHAINS = SIDES.flatMap((side) => [FRONT, HIND].map((bones) => bones.map((bone) => bone + side)))
const FEET = ['FL', 'FR', 'HL', 'HR']
const TRUNK = ['pelvis', 'spine1', 'spine2', 'spine3', 'chest']

// Bounds are in leg lengths.
export const testFourLegs = (animal: AnimalSpecies, request: BuildRequest, quirks: Quirks) =>
  describe(`${requestName(request)} on four legs`, () => {
    const table = animal.motion as QuadrupedMotion
    const { crouch = 0, sprawl = 0, width = 1 } = table.stance ?? {}
    let data: AnimalData
    let legLength: number
    beforeAll(() => {
      data = builtAnimal(animal, request).data
      legLength = HIND.slice(1).reduce((sum, _bone, at) => sum + restLength(data, `${HIND[at]}L`), 0)
    })

    /** The last bone of a leg. */
    const footBone = ([end, side]: string) => {
      const [hoof, paw] = ['hoof', 'paw'].map((bone) => end.toLowerCase() + bone + side)
      return data.bones.some(({ name }) => name === hoof) ? hoof : paw
    }

    const walk = (visit: Parameters<typeof stroll>[2]) => stroll(animal, data, visit)
    /** The table's gait at a speed. */
    function gaitAt({ engine }: Mover, speed: number) {
      const [gear, reference] = Object.entries(table.gears ?? { walk: 1.2 })[0]
      const v = (speed * reference) / engine.gears[gear]
      const { a, b, t } = gaitsAround(table.gaits, v)
      return {
        fold: lerp(a.fold ?? 1, b.fold ?? 1, t),
        off: FEET.map((_, foot) => blendPhase(a.off[foot], b.off[foot], t)),
      }
    }

    test('has a sound table of gaits', () => {
      const speeds = table.gaits.map(({ v }) => v)
      expect(speeds).toEqual([...new Set(speeds)].sort((a, b) => a - b))
      for (const { D = 0.6, off } of table.gaits) {
        expect(D > 0 && D <= 1).toBe(true)
        expect(off).toHaveLength(4)
      }
    })

    test.runIf(!crouch && !sprawl && width === 1)('stands as it was drawn, also uphill', () => {
      const still = {
        ...table,
        hooks: {},
        actions: { ...table.actions, idle: { shift: 0, restep: false } },
      }
      const level = movingAnimal({ ...animal, motion: still }, data)
      level.run(3)
      for (const bone of CHAINS.flat()) {
        expect(level.joint(bone).distanceTo(restEnds(data, bone)[0]) / legLength, bone).toBeLessThan(0.06)
      }
      const uphill = movingAnimal({ ...animal, motion: still }, data, { ground: (_x, z) => 0.15 * z })
      uphill.run(3)
      const pitch = ({ joint }: Mover) => {
        const trunk = joint('chest').sub(joint('pelvis'))
        return Math.atan2(trunk.y, trunk.z)
      }
      expect(pitch(uphill) - pitch(level)).toBeCloseTo(Math.atan(0.15), 1.5)
    })

    test('bends its joints the way they go', () => {
      walk((mover) => () => {
        const way = (upper: string, lower: string, hinge = mover.left()) =>
          mover.along(upper).cross(mover.along(lower)).dot(hinge)
        for (const side of SIDES) {
          // Legs that stand out fold beside the body.
          const knee = sprawl ? new Vector3(0, side === 'L' ? 1 : -1, 0) : mover.left()
          expect(way(`femur${side}`, `tibia${side}`, knee), `knee ${side}`).toBeGreaterThan(0)
          expect(way(`humerus${side}`, `radius${side}`), `elbow ${side}`).toBeLessThan(0)
          expect(way(`tibia${side}`, `metatarsus${side}`), `hock ${side}`).toBeLessThan(quirks.hockSlack ?? 0)
        }
      })
    })

    test('folds its front feet back in each swing', () => {
      walk((mover, { speed }) => {
        const { fold } = gaitAt(mover, speed)
        // The first swing may have begun before.
        const most = [NaN, NaN]
        return () =>
          SIDES.forEach((side, foot) => {
            if (mover.engine.state.legs[foot].stance) {
              if (most[foot] > -Infinity) expect(most[foot], side).toBeGreaterThan(fold / 2)
              most[foot] = -Infinity
              return
            }
            const [upper, lower] = [mover.along(`radius${side}`), mover.along(`metacarpus${side}`)]
            const back = Math.atan2(upper.clone().cross(lower).dot(mover.left()), upper.dot(lower))
            most[foot] = Math.max(most[foot], back)
          })
      })
    })

    test('keeps standing feet in their place, and its joints above the ground', () => {
      walk((mover, { height }) => {
        const placed: (Vector3 | null)[] = FEET.map(() => null)
        return () => {
          mover.engine.state.legs.forEach(({ key, stance }, foot) => {
            const toe = mover.tip(footBone(key))
            placed[foot] = stance ? (placed[foot] ?? toe) : null
            if (!placed[foot]) return
            const moved = toe.distanceTo(placed[foot]) / legLength
            expect(moved, key).toBeLessThan(quirks.slip ?? 0.01)
          })
          for (const bone of CHAINS.flat()) {
            const { y, z } = mover.joint(bone)
            expect(y, bone).toBeGreaterThan(height(z))
          }
        }
      })
    })

    test('sets its feet down in the rhythm of its gait', () => {
      walk((mover, { speed, dt }) => {
        const { engine, heard } = mover
        const { off } = gaitAt(mover, speed)
        const steps: number[][] = FEET.map(() => [])
        let cycles = 0
        heard.length = 0
        return () => {
          cycles += engine.state.stats.freq * dt
          for (const event of heard.splice(0)) {
            if (event.type === 'footstep') steps[FEET.indexOf(event.foot)].push(cycles)
          }
          const hindLeft = steps[2].at(-1)
          steps.forEach((times, foot) => {
            if (hindLeft === undefined || times.at(-1) !== cycles) return
            const late = phaseDelta(fract(off[foot] - off[2]), fract(cycles - hindLeft))
            expect(Math.abs(late), FEET[foot]).toBeLessThan(0.05 + engine.state.stats.freq * dt)
            if (times.length > 1) expect(cycles - times.at(-2)!, FEET[foot]).toBeCloseTo(1, 0)
          })
        }
      })
    })

    test('keeps its bones as long as they are', () => {
      const hoofed = table.feet?.front?.type === 'unguligrade'
      const tail = data.bones.map(({ name }) => name).filter((name) => /^tail\d/.test(name))
      walk((mover) => () => {
        for (const chain of [...CHAINS, tail]) {
          chain.slice(1).forEach((next, at) => {
            // A locked carpus shortens the bone below it.
            if (hoofed && chain[at].startsWith('metacarpus')) return
            const length = mover.joint(chain[at]).distanceTo(mover.joint(next))
            expect(length / restLength(data, chain[at]), chain[at]).toBeCloseTo(1, 3)
          })
        }
      })
    })

    test('lies with its body on the ground, also across a slope', () => {
      const ground = (x: number) => 0.15 * x
      const { engine, skeleton, run } = movingAnimal(animal, data, { ground })
      void engine.play('lie')
      run(6)
      const skin = new DualQuatSkin(skeleton)
      const point = new Vector3()
      let gap = Infinity
      for (let vertex = 0; vertex < data.nV; vertex++) {
        const hidden = data.coat[4 * vertex + 3] < 0.5
        if (hidden || !TRUNK.includes(data.bones[data.skinIndex[4 * vertex]].name)) continue
        skin.skinPoint(data, vertex, point)
        gap = Math.min(gap, point.y - ground(point.x))
      }
      expect(Math.abs(gap) / legLength).toBeLessThan(quirks.propped ?? 0.06)
    })

    test('leans into a turn', () => {
      const { engine, run, joint } = movingAnimal(animal, data)
      const { leansAt = 0 } = quirks
      engine.input.speed = Math.max(
        leansAt * Math.sqrt(data.params.size ?? 1),
        ...Object.values(engine.gears),
      )
      run(4)
      engine.input.heading = engine.state.heading + 1
      run(0.5)
      expect(joint('femurL').y).toBeLessThan(joint('femurR').y)
    })
  })
