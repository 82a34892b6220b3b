/*
 * Runs the bird engine on a hen's skeleton in simulated time and judges it from outside, by its
 * state, its bone matrices and the events it emits. A test gives an order through play or input,
 * lets time pass with run or runAwaiting, and then checks where the bird has got to; some also
 * check on every step. Each test builds its own engine, while the rig's joints and bones are
 * shared. Only the feather test calls a posing function directly.
 */
import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../../test/animals.ts'
import { CHICKEN_MOTION } from '../../../species/chicken/motion.ts'
import { chickenRig } from '../../../species/chicken/skeleton.ts'
import type { AnimalData } from '../../animal-data.ts'
import { SkinTransforms } from '../../render/skin-transforms.ts'
import type { AnimalSpecies } from '../../species.ts'
import { placeFeather } from './feather-bone.ts'
import type { BirdEngine } from './state.ts'

const { J, BONES } = chickenRig({ headK: 1.12 })
/** A hen's skeleton without skin. */
const hen = {
  seed: 3,
  params: { form: {}, age: 'adult', sex: 'female' },
  joints: J,
  refJoints: J,
  bones: BONES,
  eyes: [],
} as unknown as AnimalData
const species = { id: 'chicken', plan: 'bird', motion: CHICKEN_MOTION } as unknown as AnimalSpecies
const move = (options?: Parameters<typeof movingAnimal>[2]) => movingAnimal(species, hen, options)

/**
 * Serves as the unit for the last test, so that its tolerance goes with the bird's size.
 */
const legLength = ['femurL', 'tibiaL', 'tarsusL'].reduce(
  (sum, bone) => sum + chickenRig({}).BONE[bone].length,
  0,
)

// One engine goes through all the actions in turn, so each has to end with the bird standing on
// the ground before the next begins.
test('does everything that a hen can do, and gets up again', async () => {
  const { engine, runAwaiting, skeleton, heard } = move({ dt: 1 / 30 })
  for (const name of engine.actions) {
    let result: string | null = null
    void engine.play(name, { duration: 1 }).then((ended) => (result = ended))
    await runAwaiting(40, () => {
      // Matrices are checked at every step, not just at the end, so that a NaN is reported under
      // the action that caused it.
      const numbers = skeleton.bones.flatMap((bone) => bone.matrixWorld.elements)
      return numbers.every(Number.isFinite) ? result !== null : expect.fail(name)
    })
    // The name is compared along with the result only so that a failure says which action it was.
    expect([name, result]).toEqual([name, 'done'])
    void engine.play('stand')
    void engine.play('land')
    await runAwaiting(12, () => engine.state.mode === 'ground' && engine.state.posture === 'stand')
    expect([name, engine.state.mode, engine.state.posture]).toEqual([name, 'ground', 'stand'])
  }
  expect(heard.filter(({ type }) => type === 'takeoff').length).toBeGreaterThan(2)
})

test('flies when it is asked for more than it can run, and comes down by itself', () => {
  const { engine, run, heard } = move()
  engine.input.speed = engine.gears.fly
  run(2)
  expect(engine.state).toMatchObject({ mode: 'air', grounded: false, gait: 'fly' })
  expect(engine.state.altitude).toBeGreaterThan(0.3)
  // The input still asks for flying speed, so coming down and stopping are the engine's own doing.
  run(8)
  expect(engine.state).toMatchObject({ mode: 'ground', grounded: true, speed: 0 })
  expect(heard.map(({ type }) => type)).toEqual(expect.arrayContaining(['takeoff', 'wingbeat', 'land']))
})

test.each([
  ['walk', 0.5],
  ['run', 2],
  ['fly', 2],
  ['fly', 15],
])('arrives at what lies behind it: to %s, %d m', (gear, distance) => {
  const { engine, run, heard } = move({ dt: 1 / 30 })
  engine.input.target = new Vector3(distance / 3, 0, -distance)
  engine.input.targetSpeed = engine.gears[gear]
  // The time is that of the straight way at the gear's speed, plus 10 s for turning, starting and
  // stopping.
  run(distance / engine.gears[gear] + 10)
  // The run goes on after the arrival, so this also shows that the event is not repeated.
  expect(heard.filter(({ type }) => type === 'arrive')).toHaveLength(1)
  // Asking for flying speed is not enough: 2 m are covered on foot even in the fly gear, and only
  // the 15 m case takes off.
  expect(heard.some(({ type }) => type === 'takeoff')).toBe(distance > 10)
  expect(engine.state.mode).toBe('ground')
})

test('lands on a perch, across the branch, and stays when it thinks better of leaving', async () => {
  const perch = { x: 0, y: 1, z: 5 }
  const { engine, run, runAwaiting, joint } = move({ perches: [perch] })
  let result: string | null = null
  void engine.play('perch').then((ended) => (result = ended))
  await runAwaiting(20, () => result !== null)
  expect([result, engine.state.mode]).toEqual(['done', 'perch'])
  // Both feet are measured against the same point of the perch, so they have to stand close
  // together as well as at the right height.
  const sitsThere = () => {
    expect(engine.state.mode).toBe('perch')
    for (const foot of ['toe3aL', 'toe3aR'])
      expect(joint(foot).distanceTo(new Vector3(0, 1, 5))).toBeLessThan(0.06)
  }
  sitsThere()

  void engine.play('takeoff')
  // After a tenth of a second the takeoff has been ordered but can still be called off, and the
  // bird must end up back on the perch.
  run(0.1)
  void engine.play('land')
  run(1)
  sitsThere()
})

test('moves without a jolt among a crowd as it leaves the ground and a perch', async () => {
  for (const seed of [0, 1]) {
    const perches = [new Vector3(0, 1, 4)]
    const { engine, run, runAwaiting, joint } = movingAnimal(species, { ...hen, seed }, { lod: 2, perches })
    const last = { chest: joint('chest'), place: engine.state.position.clone() }
    // Compares each step with the one before. The chest is checked besides the position because
    // the body could jump while the position moves smoothly. It returns false so that runAwaiting
    // goes on until the perch is reached.
    const hasNoJolt = () => {
      const now = { chest: joint('chest'), place: engine.state.position.clone() }
      expect(now.chest.distanceTo(last.chest), engine.state.mode).toBeLessThan(0.15)
      expect(now.place.distanceTo(last.place), engine.state.mode).toBeLessThan(0.15)
      Object.assign(last, now)
      return false
    }
    void engine.play('jump')
    run(2, hasNoJolt)
    void engine.play('perch')
    await runAwaiting(8, () => hasNoJolt() || engine.state.mode === 'perch')
    expect(engine.state.mode).toBe('perch')
    // A walking speed is what makes the bird leave the perch here.
    engine.input.speed = 0.5
    run(3, hasNoJolt)
  }
})

test('lays a feather that touches the ground flatter', () => {
  const engine = move().engine as BirdEngine
  const axis = new Vector3(0, -0.2, -1).normalize()
  const normal = new Vector3(0.6, 0.8, 0).projectOnPlane(axis).normalize()
  const bone = engine.bones.rec[0][0]
  /** Where the bone then carries the line across the vane. */
  const across = new Vector3()
  // The first call has to be the one high above the ground: it fixes `across` in the bone's own
  // frame, and later calls carry that same line along with the bone. The result is the line's
  // vertical share, 0 when the vane lies level. For this axis and normal it starts near 0.6, about
  // 37° from level; 0.3 would be about 17°.
  const steepness = (height: number) => {
    placeFeather(engine, bone, { root: new Vector3(0, height, 0), axis, normal }, engine.cfg.rec[0], 1)
    const { matrixWorld } = engine.sk.bones[bone]
    if (!across.length()) across.crossVectors(normal, axis).transformDirection(matrixWorld.clone().invert())
    return Math.abs(across.clone().transformDirection(matrixWorld).y)
  }
  expect(steepness(1)).toBeGreaterThan(0.5)
  expect(steepness(0.01)).toBeLessThan(0.3)
})

test('pecks at the ground', () => {
  const { engine, run, tip } = move()
  void engine.play('eat', { loop: true })
  // The first second is left out, so that only pecking under way is measured.
  run(1)
  let lowest = Infinity
  run(6, () => (lowest = Math.min(lowest, tip('head').y)))
  // The head's tip may sink 2 mm into the ground at most, and has to come within 3 cm of it.
  expect(lowest).toBeGreaterThan(-0.002)
  expect(lowest).toBeLessThan(0.03)
})

test('lies on its skin, whichever side is down', () => {
  /** A belly as an egg around the trunk. */
  const belly = Array.from({ length: 200 }, (_, i) => {
    // Steps of 2.4 radians, close to the golden angle, spread the 200 points evenly without lining
    // them up. The egg reaches from about 0.08 to 0.23 m in height.
    const around = i * 2.4
    const along = (i + 0.5) / 100 - 1
    const radius = Math.sqrt(1 - along * along)
    return [0.06 * radius * Math.cos(around), 0.155 + 0.075 * radius * Math.sin(around), 0.1 * along]
  })
  // All indices are 0 and the first weight of each vertex is 1, so the egg hangs rigidly on the
  // first bone, and that is the only transform to be set below.
  const skin = {
    nV: belly.length,
    pos: Float32Array.from(belly.flat()),
    skinIndex: new Uint16Array(4 * belly.length),
    skinWeight: Float32Array.from(belly.flatMap(() => [1, 0, 0, 0])),
  }
  for (const slope of [0, 0.15]) {
    for (const posture of ['sit', 'lie', 'death']) {
      const { engine, skeleton, run } = movingAnimal(
        species,
        { ...hen, ...skin },
        { ground: (_x, z) => slope * z },
      )
      void engine.play(posture)
      run(4)
      const transforms = new SkinTransforms(skeleton)
      transforms.setBone(0, skeleton.bones[0].matrixWorld)
      const heights = belly.map((_, vertex) => {
        const { y, z } = transforms.skinPoint(skin, vertex, new Vector3())
        // Height is taken above the ground under that very point, since the ground rises with z.
        return y - slope * z
      })
      // A precision of 1.7 allows half of 10^−1.7, about 0.01: the lowest point may hover or sink
      // by 1% of the leg's length.
      expect(Math.min(...heights) / legLength, `${posture} on ${slope}`).toBeCloseTo(0, 1.7)
    }
  }
})
