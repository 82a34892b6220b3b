/*
 * Checks that a path stays exact after dropping old samples, and that leading it adds samples only
 * at full steps.
 */
import { Vector3 } from 'three'
import { expect, test } from 'vitest'
import { BodyPath } from './body-path.ts'

const at = (path: BodyPath, s: number, hint?: number) => path.sample(s, new Vector3(), hint).toArray()

test('a path keeps its newest half when it is full, and goes on beyond its oldest point', () => {
  const path = new BodyPath(64)
  const place = (s: number): [number, number, number] => [s, 0, Math.sin(s)]
  // About 100 samples go into room for 64, so older ones must be dropped.
  for (let s = 0; s < 10; s += 0.1) path.push(...place(s), s)
  expect(path.count).toBeLessThan(64)
  for (const s of [8, 8.75, 9.5]) {
    expect(new Vector3(...place(s)).distanceTo(new Vector3(...at(path, s)))).toBeLessThan(1e-3)
    // A hint changes how the stretch is searched, not the result.
    expect(at(path, s, path.count - 2)).toEqual(at(path, s))
  }
  expect(at(path, path.end + 1)).toEqual(at(path, path.end))
  expect(at(path, -1)[0]).toBeCloseTo(-1)
})

test('a path follows its head, and remembers each step', () => {
  const path = new BodyPath(64)
  path.push(0, 0, 0, 0)
  path.push(0, 0, 0.25, 0.25)
  for (let z = 0.5; z <= 4; z += 0.25) path.lead(0, 0, z, 1)
  // Leading leaves samples at 0, 0.75, 1.5, 2.25, 3 and 3.75, with the head at 4.
  expect([path.count, path.end]).toEqual([7, 4])
  const { version } = path
  path.lead(0, 0, 4, 1)
  expect(path.version).toBe(version)
})
