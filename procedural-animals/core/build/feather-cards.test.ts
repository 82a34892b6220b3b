/*
 * Builds a cock's feather cards at a coarse and a fine resolution and checks vertex counts,
 * winding, mirroring and placement. The vertex checks rely on the order in which cards are added:
 * the left side first, beginning with its first primary, and each card's front face from root to
 * tip.
 */
import { expect, test } from 'vitest'
import { chickenRig } from '../../species/chicken/skeleton.ts'
import { chickenFeathers, chickenWing } from '../../species/chicken/wing.ts'
import { vCross, vDot, vSub, type Vec3 } from '../vec.ts'
import { featherCardSurfaces } from './feather-cards.ts'

const cock = { sickles: 1 }
const build = (res: number, more = {}) =>
  featherCardSurfaces({
    rig: chickenRig(cock),
    Q: { res },
    wing: chickenWing(cock),
    feathers: chickenFeathers(cock),
    ...more,
  })
const vertex = (from: Float32Array, at: number): Vec3 => [from[3 * at], from[3 * at + 1], from[3 * at + 2]]

test('each flight feather is a card with two faces, and its coverts come with the finer tiers', () => {
  // 10 primaries, 10 secondaries and 9 tail feathers a side; only primaries have coverts, and the sickles none.
  expect(build(4.2).nV).toBe(2 * 29 * 24)
  // At res 1 a card has 9 segments, so 10 stations × 3 places × 2 faces = 60 vertices.
  expect(build(1).nV).toBe(2 * (29 + 10) * 60)
  expect(build(4.2, { crowdCoverts: true }).nV).toBe(2 * 39 * 24)
})

test('every face looks outward, and the right side mirrors the left', () => {
  const { nV, pos, nrm, index } = build(4.2)
  for (let at = 0; at < index.length; at += 3) {
    const [a, b, c] = [0, 1, 2].map((corner) => vertex(pos, index[at + corner]))
    // Zero passes too, so a triangle without area does not fail.
    expect(vDot(vCross(vSub(b, a), vSub(c, a)), vertex(nrm, index[at]))).toBeGreaterThanOrEqual(0)
  }
  for (let at = 0; at < nV / 2; at++) {
    const [x, y, z] = vertex(pos, at)
    expect(vertex(pos, at + nV / 2)).toEqual([-x, y, z])
  }
})

test('a feather starts at its bone and ends near its tip', () => {
  const { pos } = build(4.2)
  const { pri1L } = chickenRig(cock).BONE
  const distance = (at: number, to: Vec3) => Math.hypot(...vSub(vertex(pos, at), to))
  expect(distance(1, pri1L.head)).toBeLessThan(0.001)
  // Vertex 10 is the shaft at the tip: station 3 × 3 places + 1.
  expect(distance(10, pri1L.tail)).toBeLessThan(0.05 * pri1L.length)
})

test('says which bone is missing', () => {
  const rig = { ...chickenRig(cock), BONE: {} }
  expect(() => build(1, { rig })).toThrow('featherCards: missing bone pri1L')
})
