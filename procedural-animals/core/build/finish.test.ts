/*
 * Checks three finishing steps on tiny hand-made meshes: shortening fur beside shorter fur,
 * measuring how much of a triangle is negative, and thinning a fin at its edge. The fur and fin
 * steps change the arrays they are given, so the tests read their results from the inputs.
 */
import { expect, test } from 'vitest'
import { MATERIAL } from '../coat-kit.ts'
import { SdfModel } from '../rig/sdf.ts'
import { negativeAreaFraction } from './bare-marks.ts'
import { shortenFurOnSlopes } from './fur-slope.ts'
import { sharpenVertices } from './sharpen.ts'

/** Two vertices 1 cm apart, and a third far away. */
const pos = Float32Array.of(0, 0, 0, 0.01, 0, 0, 0, 1, 0)
const triangle = Uint32Array.of(0, 1, 2)
/**
 * Four numbers a vertex, colour and then material; only the first vertex gets the material under
 * test.
 */
const tint = (material: number) => Float32Array.of(0, 0, 0, material, 0, 0, 0, 0, 0, 0, 0, 0)

test.each([
  ['long hair beside short', MATERIAL.FUR, {}, 0.021],
  ['a gentler slope', MATERIAL.FUR, { slope: 0.5 }, 0.011],
  ['beside a nose', MATERIAL.NOSE, {}, 0.05],
  ['where the coat forbids it', MATERIAL.FUR, { perVertex: [1, 0, 1] }, 0.05],
])('fur is shortened: %s', (_where, material, options, length) => {
  // The middle vertex may exceed its 1 mm neighbour by 20 mm at the default slope and by 10 mm at
  // 0.5. The third is a metre away and keeps its length.
  const fur = Float32Array.of(0.001, 0.05, 0.05)
  const { shortened, maxCut } = shortenFurOnSlopes(fur, pos, triangle, 3, tint(material), options)
  expect(fur[1]).toBeCloseTo(length, 6)
  expect(fur[2]).toBeCloseTo(0.05, 6)
  expect([shortened, maxCut]).toEqual([length < 0.05 ? 1 : 0, expect.closeTo(0.05 - length, 6)])
})

test.each([
  [1, 2, 3, 0],
  [-1, -2, -3, 1],
  [-1, 1, 1, 0.25],
  [1, -1, -1, 0.75],
])('%d, %d and %d are negative on %d of a triangle', (a, b, c, share) => {
  // Values run evenly along the edges: with −1, 1, 1 the zero line halves two edges and cuts off
  // 0.5 × 0.5 = 0.25.
  expect(negativeAreaFraction(a, b, c)).toBeCloseTo(share)
})

test('a sharp fin is thin at its edge and whole within', () => {
  const model = new SdfModel()
  const outline = [
    [-0.1, -0.1],
    [0.1, -0.1],
    [0.1, 0.1],
    [-0.1, 0.1],
  ] as const
  const fin = model.fin({ bone: 'tail', o: [0, 0, 0], u: [1, 0, 0], v: [0, 1, 0], t: 0.01, poly: outline })
  fin.sharpen = { edge: 0.2, band: 2 }
  const mesh = {
    pos: Float32Array.of(0.1, 0, 0.005, 0, 0, 0.005),
    nrm: Float32Array.of(0, 0, 1, 0, 0, 1),
    lists: [[fin], [fin]],
    regionOf: new Uint8Array(2),
    nV: 2,
  }
  expect(sharpenVertices(mesh, [0.01])).toBe(1)
  expect([mesh.pos[2], mesh.pos[5]]).toEqual([expect.closeTo(0.001), expect.closeTo(0.005)])
})
