import { Quaternion, Vector3 } from 'three'
import { expect, test } from 'vitest'
import { newClearing, turnOut } from './clearance.ts'
import type { QuadrupedEngine } from './state.ts'

const nose = { at: new Vector3(0, -0.05, 0.2), above: 0.01 }
const chin = { at: new Vector3(0, -0.08, 0.12), above: 0.01 }

test.each([
  ['a point', [nose], undefined],
  ['several points, gently', [nose, chin], 600],
])('turns %s out of the ground, and back when the ground falls away', (_name, points, acceleration) => {
  let ground = 0
  const engine = { cfg: { sk: 1 }, frameDt: 0.01, terrainH: () => ground } as unknown as QuadrupedEngine
  const clearing = { ...newClearing(points), acceleration }
  const pivot = new Vector3(0, 0.1, 0)
  // The head wants to point steeply down, into the ground.
  const wanted = new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), 0.9)
  const lowest = () => {
    const rotation = wanted.clone()
    const before = clearing.turn.angle
    turnOut(engine, clearing, pivot, rotation, new Vector3(1, 0, 0))
    expect(Math.abs(clearing.turn.angle - before)).toBeLessThanOrEqual(0.3 + 1e-9)
    return Math.min(...points.map(({ at }) => at.clone().applyQuaternion(rotation).add(pivot).y))
  }
  expect(lowest()).toBeLessThan(0)
  for (let frame = 0; frame < 20; frame++) lowest()
  expect(lowest()).toBeCloseTo(0.01, 6)

  ground = -1
  const { angle } = clearing.turn
  for (let frame = 0; frame < 10; frame++) lowest()
  expect(Math.abs(angle - clearing.turn.angle)).toBeCloseTo(0.4)
  for (let frame = 0; frame < 30; frame++) lowest()
  expect(clearing.turn.angle).toBe(0)
})

test('rolls a cheek back out of the ground, and never the head on its crown', () => {
  const engine = { cfg: { sk: 1 }, frameDt: 0.01, terrainH: () => 0 } as unknown as QuadrupedEngine
  const cheek = newClearing([{ at: new Vector3(0.1, 0, 0), above: 0.01 }])
  cheek.turn.angle = -1.6
  for (let frame = 0; frame < 20; frame++) {
    turnOut(engine, cheek, new Vector3(0, 0.06, 0), new Quaternion(), new Vector3(0, 0, 1))
  }
  expect(cheek.turn.angle).toBeGreaterThan(-0.6)
})
