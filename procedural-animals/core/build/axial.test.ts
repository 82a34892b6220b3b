/*
 * Checks how skin weights pass from bone to bone, and how a point finds its place, on a straight
 * chain. Its joints lie at whole metres from the head end, so the expected shares can be worked
 * out by hand.
 */
import { expect, test } from 'vitest'
import { buildRig, type RigTemplate } from '../rig/rig.ts'
import type { Vec3 } from '../vec.ts'
import { axialProjector, axialWeights } from './axial.ts'

/** Four bones of 1 m, from the head at z = 4 backward. */
function chain(settings: Partial<NonNullable<RigTemplate['axial']>> = {}) {
  const points = ['a', 'b', 'c', 'd', 'e']
  const bones = ['head', 'neck', 'chest', 'tail0']
  return buildRig({
    joints: Object.fromEntries(points.map((name, i): [string, Vec3] => [name, [0, 1, 4 - i]])),
    bones: bones.map((name, i) => [name, points[i], points[i + 1], null]),
    axial: { points, bones, ...settings },
  })
}

// Each case gives settings, metres along the chain, metres below it, and the shares of head, neck,
// chest and tail0. At 0.9 m deep, the handover at joint 2 widens to 1–3 m; 1.5 m is a quarter of
// the way, and smoothstep makes that 0.15625.
test.each<[string, Parameters<typeof chain>[0], number, number, number[]]>([
  ['one bone away from joints', {}, 1.5, 0, [0, 1, 0, 0]],
  ['half and half at a joint', {}, 2, 0, [0, 0.5, 0.5, 0]],
  ['only where the handover says', { blend: { 2: [0.2, 0.4] } }, 2.1, 0, [0, 1, 0, 0]],
  ['a wider handover deep below the chain', { blend: { 2: [-0.1, 0.1, 1] } }, 1.5, 0.4, [0, 1, 0, 0]],
  ['a wider handover deeper still', { blend: { 2: [-0.1, 0.1, 1] } }, 1.5, 0.9, [0, 0.84375, 0.15625, 0]],
  ['no share of a far bone', { blend: { 1: [0, 2] } }, 2.5, 0, [0, 0, 1, 0]],
  ['one with a cascade', { blend: { 1: [0, 2] }, cascade: { 1: 1 } }, 2.5, 0, [0.078125, 0, 0.921875, 0]],
  [
    'one on the other side',
    { blend: { 2: [-1, 0], 3: [-2, 0] }, cascade: [3] },
    1.5,
    0,
    [0, 0.5, 0.4609375, 0.0390625],
  ],
])('the skin has %s', (_what, settings, s, below, shares) => {
  // The weights are added to the row, so it must start at zero.
  const row = new Float64Array(4)
  axialWeights(chain(settings))(s, below, 1, row)
  expect(Array.from(row)).toEqual(shares.map((share) => expect.closeTo(share, 4)))
})

test('a point knows its place along the chain', () => {
  // The 0.2 m sideways doesn't count as below. The neighbouring segment pulls `s` slightly, to
  // about 1.247.
  const place = axialProjector(chain())(0.2, 0.7, 2.75)
  expect(place).toEqual({
    segment: 1,
    t: expect.closeTo(0.25),
    s: expect.closeTo(1.25, 2),
    below: expect.closeTo(0.3),
  })
})
