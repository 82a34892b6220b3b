/*
 * Runs a cheetah without skin through its actions and checks what can be observed: events, joint
 * positions, speed and posture. Each test builds a fresh animal with its own tunings, ground or
 * water, plays an action, steps time forward and then measures. Tests that depend on a promise or
 * on a posture's end use the awaiting runner.
 */
import { Euler, Quaternion, Vector3 } from 'three'
import { expect, test } from 'vitest'
import { movingAnimal } from '../../../../test/animals.ts'
import cheetah from '../../../species/cheetah/index.ts'
import { cheetahRig } from '../../../species/cheetah/skeleton.ts'
import type { AnimalData } from '../../animal-data.ts'
import type { ActionOptions } from '../actions.ts'
import { QUADRUPED_ACTIONS } from './actions.ts'
import { grazeHeadTarget } from './actions/feed.ts'
import type { QuadHooks } from './hooks.ts'
import type { QuadrupedEngine } from './state.ts'
import type { QuadActionTunings } from './table.ts'

const { J, BONES } = cheetahRig()
/** A skeleton without skin. */
const bare = { seed: 1, params: {}, joints: J, refJoints: J, bones: BONES, eyes: [] } as unknown as AnimalData

function cat(
  actions: QuadActionTunings = {},
  options: Parameters<typeof movingAnimal>[2] = {},
  hooks: QuadHooks = {},
) {
  // Hooks and tunings replace the species' own, so that a test sees only what it passes in.
  const mover = movingAnimal({ ...cheetah, motion: { ...cheetah.motion!, actions, hooks } }, bare, options)
  // The animal settles for a second and the events of that time are dropped. Event times therefore
  // count from 1, which is why a test subtracts it.
  mover.run(1)
  mover.heard.length = 0
  return { ...mover, engine: mover.engine as QuadrupedEngine }
}

type Attack = NonNullable<QuadActionTunings['attack']>
// `at` is the time of the strike in seconds, and `ahead` is the z of its direction. The animal
// faces +z, so a kick with the hind legs strikes toward −1 and one with the front legs toward 1.
test.each<[Attack, ActionOptions, bone: string, at: number, ahead: number]>([
  [{}, {}, 'jaw', 0.5, 1],
  [{ style: 'headbutt' }, {}, 'jaw', 0.55, 1],
  [{ style: 'kick' }, {}, 'hpawL', 0.5, -1],
  [{ style: 'kick' }, { kick: 'rear' }, 'fpawL', 1.05, 1],
  [{ style: 'pounce' }, { target: new Vector3(0, 0, 2) }, 'jaw', 1.1, 1],
])('strikes once with what it attacks with: %o %o', (tuning, options, bone, at, ahead) => {
  const { engine, heard, run, joint } = cat({ attack: tuning })
  void engine.play('attack', options)
  let away = NaN
  run(3, () => {
    const hit = heard.at(-1)
    // The distance is taken in the frame in which the hit is first heard, because the striking
    // bone moves on afterwards.
    if (hit?.type === 'attackHit' && Number.isNaN(away)) away = hit.position.distanceTo(joint(bone))
  })
  const hits = heard.filter((event) => event.type === 'attackHit')
  // The expected array has one entry, so a second hit fails the test too.
  expect(hits).toMatchObject([{ style: tuning.style ?? 'bite-lunge' }])
  expect(hits[0].direction.z).toBeCloseTo(ahead)
  expect(hits[0].time - 1).toBeCloseTo(at, 1)
  expect(away).toBeLessThan(0.2)
})

test('jumps to a target within its reach', () => {
  for (const distance of [1, 2]) {
    const { engine, heard, run } = cat()
    void engine.play('jump', { target: new Vector3(0, 0, distance) })
    run(2)
    const [start, end] = ['takeoff', 'land'].map((name) => heard.find(({ type }) => type === name)!.time)
    expect(end - start).toBeGreaterThan(0.5)
    expect(Math.abs(engine.pos.z - distance)).toBeLessThan(0.6)
    expect(engine.speed).toBe(0)
  }
})

test('leaves no speed behind when a leap of the species is cut short', () => {
  // The shared jump under another name: rules that ask for the name "jump" do not match it, so
  // sitting down can cut it short.
  const hooks = { actions: { leap: { ...QUADRUPED_ACTIONS.jump } } }
  const { engine, run } = cat({}, {}, hooks)
  void engine.play('leap')
  run(0.4)
  expect(engine.speed).toBeGreaterThan(1)
  void engine.play('sit')
  run(2)
  expect([engine.speed, engine.state.posture]).toEqual([0, 'sit'])
})

test('drinks from the water, and stops when it is to walk', async () => {
  const { engine, joint, runAwaiting } = cat({}, { water: () => 0.3 })
  let result = ''
  void engine.play('drink', { loop: true }).then((ended) => (result = ended))
  await runAwaiting(8)
  // The mouth in world space: its offset from the head joint, turned with the head. The water lies
  // at 0.3, above the ground, so reaching down to the ground would fail.
  const mouth = engine.cfg.mouthLocal.clone().applyQuaternion(engine.headPose.quaternion).add(joint('head'))
  expect(mouth.y).toBeCloseTo(0.3, 1)
  engine.input.speed = 1
  await runAwaiting(1)
  expect(result).toBe('interrupted')
})

test('eats what is far ahead without bowing to the ground', () => {
  const { engine, run } = cat({ eat: { ahead: 1 } })
  const standing = engine.fr.shC.y
  void engine.play('eat')
  run(3)
  expect(engine.headPose.position.y).toBeLessThan(0.25)
  // The head must come low while the shoulders keep more than 0.42 of their standing height, so
  // the reach has to come from the neck.
  expect(engine.fr.shC.y).toBeGreaterThan(0.42 * standing)
})

test('falls asleep as it lies down, without a jolt, whichever end goes first', async () => {
  // Once with sleep's own order of going down, once with the same order as lying.
  for (const sleep of [{}, { down: 'front', up: 'hind' } as const]) {
    const { engine, run, runAwaiting } = cat({ lie: { down: 'front', up: 'hind' }, sleep })
    void engine.play('lie')
    run(0.7)
    const { kF, kH } = engine.actionsLayer.postures[0]
    // At 0.7 s the front is well ahead of the hind, so a sleep that restarted its springs would
    // show as a jump in the next frame.
    expect(kF! - kH!).toBeGreaterThan(0.2)
    void engine.play('sleep')
    run(1 / 60)
    expect(engine.actionsLayer.postures[0].kF).toBeCloseTo(kF!, 1)
    await runAwaiting(5)
    expect(engine.actionsLayer.postures[0].reached).toBe(true)
    void engine.play('stand')
    await runAwaiting(3)
    expect(engine.state.posture).toBe('stand')
  }
})

test('leaves whoever lies or is dead on the ground when it is hit', () => {
  for (const posture of ['lie', 'death']) {
    const { engine, run, joint } = cat()
    void engine.play(posture)
    run(4)
    const lying = joint('chest').y
    void engine.play('hit')
    // Checked in every frame, since a body that rises and drops back would look right at the end.
    run(1, () => expect(joint('chest').y - lying, posture).toBeLessThan(0.02))
  }
})

test('sits as the ground slopes', () => {
  const { engine, run, joint } = cat({}, { ground: (x) => 0.15 * x })
  void engine.play('sit')
  run(4)
  const across = joint('femurL').sub(joint('femurR'))
  // The line between the hips must rise as the ground does, 0.15 per metre across; the tolerance
  // is 0.05.
  expect(across.y / across.x).toBeCloseTo(0.15, 1)
})

test.each([0.5, 1.3])('puts its mouth or nose to the ground when its head points %f down', (pitch) => {
  const { engine } = cat({}, { heading: 0.7, ground: (x) => 0.1 * x })
  const { noseLocal, mouthLocal, legLen } = engine.cfg
  const head = grazeHeadTarget(engine, new Vector3(), pitch, engine.terrainH, 1)
  const turn = new Quaternion().setFromEuler(new Euler(pitch, 0.7, 0, 'YXZ'))
  // Which of nose and mouth lies lower depends on the pitch, so the two are sorted by height
  // instead of named.
  const [low, high] = [noseLocal, mouthLocal]
    .map((point) => point.clone().applyQuaternion(turn).add(head))
    .sort((a, b) => a.y - b.y)
  // The food lies one leg length ahead of the midpoint between the planted front feet. The lower
  // point must be right over it and about 0.015 above the sloping ground.
  const food = engine.legs[0].plant.clone().lerp(engine.legs[1].plant, 0.5)
  food.addScaledVector(engine.fr.F, legLen)
  expect(Math.hypot(low.x - food.x, low.z - food.z)).toBeLessThan(0.01)
  expect(low.y - engine.terrainH(food.x, food.z)).toBeCloseTo(0.015, 2)
  expect(high.y).toBeGreaterThan(low.y)
})
