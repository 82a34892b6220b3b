/*
 * Runs the eyes of a real animal through time and reads the result from their uniforms and
 * matrices. The cheetah is built once and shared, and most cases open their own eyes and rig on
 * it. Chance is held constant there, so blinks come at known times and the gaze doesn't wander.
 * The last two cases check places instead: in a walking animal, and in the single mesh of a
 * spider's eyes.
 */
import { DirectionalLight, Scene, Vector3 } from 'three'
import { beforeAll, expect, test } from 'vitest'
import type { AnimalData } from '../animal-data.ts'
import { buildInThread } from '../build/pipeline.ts'
import type { MotionState } from '../motion/engine.ts'
import type { EyeLook } from '../species.ts'
import cheetah from '../../species/cheetah/index.ts'
import { Animal } from '../animal.ts'
import { EyeRig } from './eye-rig.ts'
import { createEyes } from './eyes.ts'
import { buildSkeleton } from './skeleton.ts'

let data: AnimalData
beforeAll(() => void (data = buildInThread(cheetah, { quality: 'crowd' })))

/**
 * The default for `records` is read at the call, so this works only after `beforeAll` has filled
 * `data`.
 */
function openEyes(look: EyeLook = {}, records = data.eyes) {
  const { eyes, uniforms, look: whole } = createEyes(records.map((eye) => ({ ...eye, look })))
  // A constant 0.5 puts the first blink at 1.5 + 3 · 0.5 = 3 s and the next 5.25 s later, rules
  // out double blinks, and makes the wandering goals 0.
  const rig = new EyeRig(eyes, uniforms, buildSkeleton(data), whole, () => 0.5)
  /** The farthest that the lids closed, and a bird's third one, in these seconds. */
  const live = (seconds: number, state: Partial<MotionState> = {}, look_: Vector3 | null = null) => {
    const most = { lids: 0, third: 0 }
    // A step of 1/60 s is shorter than the time lids stay shut, so at least one frame sees them
    // fully closed.
    for (let time = 0; time < seconds; time += 1 / 60) {
      rig.update(1 / 60, { state, look: look_ })
      most.lids = Math.max(most.lids, uniforms.uBlink.value)
      most.third = Math.max(most.third, uniforms.uNict.value)
    }
    return most
  }
  return { rig, eyes, uniforms, live }
}

// Look, state, and the farthest closure expected.
test.each<[string, EyeLook, Partial<MotionState>, { lids: number; third: number }]>([
  ['a mammal blinks', {}, {}, { lids: 1, third: 0 }],
  ['a bird blinks with its third lid', { lids: 'bird' }, {}, { lids: 0, third: 1 }],
  ['whoever never blinks still sleeps', { blink: false }, { eyelid: 0.8 }, { lids: 0.8, third: 0 }],
  [
    'and still sweeps the third lid',
    { lids: 'bird', blink: false },
    { nictitate: 0.6 },
    { lids: 0, third: 0.6 },
  ],
  ['nearly shut eyes do not blink', {}, { eyelid: 0.96 }, { lids: 0.96, third: 0 }],
  ['the dead keep their eyes half shut', {}, { dead: true }, { lids: 0.5, third: 0 }],
  ['also when something hits them', {}, { dead: true, action: 'hit' }, { lids: 0.5, third: 0 }],
  ['a spider has no lids', { lids: 'simple' }, { eyelid: 1 }, { lids: 0, third: 0 }],
])('%s', (_, look, state, most) => {
  // Eight seconds hold exactly one blink, and give lids that ease toward `eyelid` time to arrive.
  const seen = openEyes(look).live(8, state)
  expect(seen.lids).toBeCloseTo(most.lids, 2)
  expect(seen.third).toBeCloseTo(most.third, 2)
})

test('eyes turn toward what they look at, as far as they can, but not those of the dead', () => {
  // The third column of the matrix, along which the iris faces.
  const ahead = (eye: { matrixWorld: { elements: number[] } }) => eye.matrixWorld.elements.slice(8, 11)
  const { eyes, live } = openEyes()
  live(1)
  const [x] = ahead(eyes[0])
  // Far to the side, so the turn stops at its limit of 0.35 radians.
  live(1, {}, new Vector3(50, 1, 0))
  const [toLeft] = ahead(eyes[0])
  expect(Math.asin(toLeft) - Math.asin(x)).toBeCloseTo(0.35, 1)
  live(1, { dead: true }, new Vector3(50, 1, 0))
  expect(ahead(eyes[0])[0]).toBeCloseTo(x, 2)
})

test('pupils are narrow under a high sun, wide at dusk and when hunting', () => {
  const { rig, uniforms } = openEyes()
  const sun = new DirectionalLight('#fff', 3)
  const root = new Scene().add(sun)
  const width = (x: number, y: number, state: Partial<MotionState> = {}) => {
    sun.position.set(x, y, 0)
    rig.update(0, { root, state })
    return uniforms.uPupil.value
  }
  // The sun's direction has a height of 0.5 here, above the 0.4 from which it no longer widens a
  // pupil. At full intensity that leaves the smallest size, 0.3.
  expect(width(Math.sqrt(3), 1)).toBeCloseTo(0.3)
  expect(width(1, 0)).toBeCloseTo(0.3 + 0.2 * 0.85)
  expect(width(0, 1, { action: 'attack' })).toBeCloseTo(0.3 + 0.2 * 0.3)
})

test('they stay in their sockets wherever the animal goes', () => {
  const animal = new Animal(cheetah, data, { quality: 'low', position: { x: 4, y: 0, z: -2 }, heading: 2 })
  for (let frame = 0; frame < 90; frame++) animal.move({ speed: 2, heading: 2.5 }).update(1 / 30)
  const { eyes, skeleton } = animal.render
  const head = skeleton.index.head
  for (const [at, eye] of eyes.entries()) {
    // From the rest pose into the head's frame, then out again with the posed head.
    const atRest = new Vector3(...data.eyes[at].c).applyMatrix4(skeleton.inverses[head])
    const place = atRest.applyMatrix4(skeleton.bones[head].matrixWorld)
    expect(new Vector3().setFromMatrixPosition(eye.matrixWorld).distanceTo(place)).toBeLessThan(1e-4)
  }
  animal.dispose()
})

test("a spider's eyes are one mesh, which holds each at its place", () => {
  const { eyes } = openEyes({ lids: 'simple' })
  expect(eyes).toHaveLength(1)
  eyes[0].geometry.computeBoundingBox()
  const { min, max } = eyes[0].geometry.boundingBox!
  const [left, right] = data.eyes
  expect(max.x).toBeCloseTo(left.c[0] + left.spec.r * left.scale, 3)
  expect(min.x).toBeCloseTo(right.c[0] - right.spec.r * right.scale, 3)
})
