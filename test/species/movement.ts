import { Vector3 } from 'three'
import { beforeAll, describe, expect, test } from 'vitest'
import { movingAnimal } from '../animals.ts'
import type { AnimalData } from '../../procedural-animals/core/animal-data.ts'
import { tmpQuat, tmpVec } from '../../procedural-animals/core/motion/scratch.ts'
import { DualQuatSkin } from '../../procedural-animals/core/render/dual-quat.ts'
import type { AnimalSpecies } from '../../procedural-animals/core/species.ts'
import { builtAnimal } from './built.ts'
import type { Quirks } from './index.ts'

/** Smooth frames in full detail, and a crowd's at half their rate. */
const DETAILS = [
  { lod: 0, dt: 1 / 60 },
  { lod: 2, dt: 1 / 30 },
]

export const testMovement = (animal: AnimalSpecies, quirks: Quirks) =>
  describe('as a young one', () => {
    let data: AnimalData
    beforeAll(() => {
      ;({ data } = builtAnimal(animal, { seed: 2, age: 'juvenile' }))
    })
    const move = (options?: Parameters<typeof movingAnimal>[2]) => movingAnimal(animal, data, options)
    type Mover = ReturnType<typeof move>
    const gearsOf = ({ engine }: Mover) => Object.values(engine.gears).sort((a, b) => a - b)
    /** From nose to tail. */
    const length = () => {
      const places = Object.values(data.joints).map(([, , z]) => z)
      return Math.max(...places) - Math.min(...places)
    }

    test('stays sound in all gears and actions, whatever other animals leave in the shared scratch', async () => {
      for (const detail of DETAILS) {
        const mover = move(detail)
        const { engine, skeleton } = mover
        const checkFor = (seconds: number, doing: string) =>
          mover.runAwaiting(seconds, () => {
            for (let at = 0; at < 768; at++) tmpVec(NaN, NaN, NaN)
            for (let at = 0; at < 192; at++) tmpQuat().set(NaN, NaN, NaN, NaN)
            const { position, velocity, heading, stats } = engine.state
            const numbers = skeleton.bones.flatMap((bone) => bone.matrixWorld.elements)
            numbers.push(...position, ...velocity, heading, engine.state.speed, stats.freq, stats.duty)
            return numbers.every(Number.isFinite) ? false : expect.fail(`${doing} at level ${detail.lod}`)
          })
        for (const speed of [...gearsOf(mover), NaN, 0]) {
          engine.input.speed = speed
          engine.input.heading += 1
          await checkFor(1.5, `at ${speed} m/s`)
        }
        for (const name of engine.actions) {
          void engine.play(name)
          await checkFor(1.5, name)
        }
      }
    })

    test('moves the same in every direction', () => {
      const [north, aside] = [move(), move({ heading: 2 })]
      for (const { engine, run } of [north, aside]) {
        engine.input.speed = gearsOf(north)[1]
        run(3)
      }
      for (const { name } of data.bones) {
        const expected = north.joint(name).applyAxisAngle(new Vector3(0, 1, 0), 2)
        expect(aside.joint(name).distanceTo(expected), name).toBeLessThan(1e-4)
      }
    })

    test('turns to where it is sent and arrives there once', () => {
      const mover = move()
      const { engine, heard } = mover
      engine.input.speed = gearsOf(mover)[0]
      engine.input.heading = 1
      mover.run(0.6)
      expect(engine.state.heading).toBeGreaterThan(0)
      for (const target of [new Vector3(10, 0, 0), new Vector3(-1, 0, 1.5)]) {
        heard.length = 0
        engine.input.target = target.multiplyScalar(length()).add(engine.state.position)
        engine.input.targetSpeed = gearsOf(mover)[0]
        let nearest = Infinity
        mover.run((15 * length()) / gearsOf(mover)[0] + 10, () => {
          nearest = Math.min(nearest, engine.state.position.distanceTo(target))
        })
        expect(heard.filter(({ type }) => type === 'arrive')).toHaveLength(1)
        expect(nearest).toBeLessThan(length())
      }
    })

    test('turns its head to what it looks at', () => {
      const { engine, run, along, joint, left } = move()
      run(1)
      for (const side of [1, -1]) {
        // Some turn their whole body.
        const toLeft = left()
        engine.input.look = joint('head')
          .addScaledVector(toLeft, side * length())
          .add(new Vector3(0, 0, length()))
        run(1)
        expect(along('head').dot(toLeft) * side).toBeGreaterThan(quirks.glance ?? 0.3)
      }
    })

    test.runIf(['quadruped', 'bird'].includes(animal.plan))(
      'opens its mouth and eats from the ground',
      () => {
        const { engine, skeleton, run, along, joint } = move()
        const mouth = () => {
          const { bone, local } = engine.attachmentPoints.mouth
          return new Vector3().setFromMatrixPosition(
            skeleton.byName[bone].matrixWorld.clone().multiply(local),
          )
        }
        run(1)
        const standing = mouth().y
        const gape = () => along('head').cross(along('jaw')).x
        const closed = gape()
        void engine.play(quirks.feeding ?? 'eat', { loop: true })
        run(2)
        let widest = -Infinity
        run(quirks.feeds ?? 3, () => {
          widest = Math.max(widest, gape())
          expect(mouth().y).toBeLessThan(standing * (quirks.eatsAt ?? 1 / 3))
          expect(joint('head').y).toBeGreaterThan(0)
        })
        expect(widest - closed).toBeGreaterThan(quirks.gape ?? 0.1)
      },
    )

    test('keeps to the ground, neither above it nor in it', () => {
      // Fish hover, and a shark swims on until it dies.
      const inWater = animal.id === 'shark' ? ['death'] : ['lie', 'death']
      const onLand = ['stand', 'eat', 'sit', 'lie', 'sleep', 'death']
      const postures = animal.plan === 'swimmer' ? inWater : onLand
      for (const slope of [0, 0.15]) {
        for (const name of postures) {
          const { engine, skeleton, run } = move({ ground: (_x, z) => slope * z })
          if (!engine.actions.includes(name)) continue
          void engine.play(name)
          run(5)
          const skin = new DualQuatSkin(skeleton)
          const point = new Vector3()
          let lowest = Infinity
          for (let vertex = 0; vertex < data.nV; vertex++) {
            if (data.coat[4 * vertex + 3] < 0.5) continue
            skin.skinPoint(data, vertex, point)
            lowest = Math.min(lowest, point.y - slope * point.z)
          }
          // A dead fish lies on its fin, of which only the box is known.
          const gap = animal.plan === 'swimmer' ? 0.06 : (quirks.sinks ?? 0.02)
          expect(Math.abs(lowest) / length(), `${name} at a slope of ${slope}`).toBeLessThan(gap)
        }
      }
    })

    test('keeps up with its leader', () => {
      const mover = move()
      const { engine } = mover
      const speed = gearsOf(mover)[1]
      const leader = { position: engine.state.position.clone(), velocity: new Vector3() }
      engine.input.follow = leader
      mover.run(4, (time) => {
        leader.velocity.set(Math.sin(time / 4), 0, Math.cos(time / 4)).multiplyScalar(speed)
        leader.position.addScaledVector(leader.velocity, 1 / 60)
      })
      expect(engine.state.position.distanceTo(leader.position)).toBeLessThan(length() / 4)
      expect(Math.abs(engine.state.heading - 1)).toBeLessThan(quirks.headingLag ?? 0.05)
      expect(engine.state.speed / speed).toBeCloseTo(1, 1)
    })

    test.runIf(['quadruped', 'bird'].includes(animal.plan))('never tears its limbs', async () => {
      const { data: grown } = builtAnimal(animal, { seed: 1 })
      const height = Math.max(...Object.values(grown.joints).map(([, y]) => y))
      // The smaller an animal, the quicker it is.
      const mover = movingAnimal(animal, grown, { dt: Math.min(1, Math.sqrt(height)) / 60 })
      const { engine, skeleton } = mover
      const places = skeleton.bones.map(({ matrixWorld: { elements } }) => ({ elements, last: [0, 0, 0] }))
      /** How far each joint moved in the last three frames. */
      const moved = places.map(() => [Infinity, Infinity, Infinity])
      const check = (doing: string) => {
        for (const [at, { elements, last }] of places.entries()) {
          const [x, y, z] = last
          last.splice(0, 3, elements[12], elements[13], elements[14])
          const [before, then, after] = moved[at]
          const jump = then - Math.max(before, after)
          if (jump > height / 10) expect.fail(`${skeleton.bones[at].name} jumps by ${jump} m: ${doing}`)
          moved[at].shift()
          moved[at].push(Math.hypot(last[0] - x, last[1] - y, last[2] - z))
        }
        return false
      }
      // Feet hit the ground hard after a jump.
      for (const name of engine.actions.filter((action) => action !== 'jump')) {
        for (const side of [1, -1]) {
          void engine.play(name, { side, duration: 1 })
          await mover.runAwaiting(3, () => check(name))
          if (engine.state.posture === 'stand') break
          void engine.play('stand')
          await mover.runAwaiting(1.5, () => check(`up after ${name}`))
        }
      }
    })

    test('ends every action, and stands up after it', async () => {
      const mover = move({ dt: 1 / 30 })
      const { engine } = mover
      for (const name of engine.actions) {
        let result: string | null = null
        void engine.play(name, { duration: 1 }).then((ended) => (result = ended))
        await mover.runAwaiting(30, () => result !== null)
        expect([name, result]).toEqual([name, 'done'])
        void engine.play('stand')
        await mover.runAwaiting(4)
        expect(engine.state.posture, `after ${name}`).toBe('stand')
      }
    })
  })
