/*
 * Checks the colour, surface and spot helpers against values that can be worked out by hand. The
 * spot test scatters over a flat sheet of vertices with a seeded random source, so that two runs
 * can be compared as a whole.
 */
import { expect, test } from 'vitest'
import {
  hexToLinear,
  nearestSpot,
  placeSpots,
  projectToSurface,
  taperedPolylineDistance,
} from './coat-kit.ts'
import { mulberry32 } from './noise.ts'
import { SdfModel } from './rig/sdf.ts'
import { vLength, vSub } from './vec.ts'

test('colours are read in linear light', () => {
  expect(hexToLinear(0xffffff)).toEqual([1, 1, 1])
  // Green 0x0a is 10 / 255 = 0.039, below the 0.04045 limit, so it is only divided; blue 0x80
  // takes the power curve.
  expect(hexToLinear(0x0a80)).toEqual([0, expect.closeTo(10 / 255 / 12.92), expect.closeTo(0.2159, 4)])
})

test('a point finds the surface, and its distance to a tapering line', () => {
  const ball = new SdfModel().sphere({ c: [0, 0, 0], rad: 0.1, bone: 'head' })
  expect(projectToSurface([ball], [0.3, 0, 0])).toEqual([
    expect.closeTo(0.1),
    expect.closeTo(0),
    expect.closeTo(0),
  ])
  const line = [
    [0, 0, 0],
    [1, 0, 0],
    [1, 0, 0],
  ] as const
  // Halfway along, the radius is 0.003, and the point lies on the line itself. The repeated last
  // point makes a segment without length, which must not count.
  expect(taperedPolylineDistance([0.5, 0, 0], line, [0.002, 0.004, 0.004])).toBeCloseTo(-0.003, 6)
})

test('spots keep their distance, and are seen from their own side alone', () => {
  const nV = 900
  const pos = Float32Array.from(
    { length: 3 * nV },
    (_, at) => [Math.floor(at / 3) % 30, Math.floor(at / 90), 0][at % 3] * 0.005,
  )
  const nrm = Float32Array.from({ length: 3 * nV }, (_, at) => (at % 3 === 2 ? 1 : 0))
  const scatter = () =>
    placeSpots({
      pos,
      nrm,
      nV,
      radius: () => 0.006,
      R: mulberry32(4),
      extra: (_, random) => ({ dark: random() }),
    })
  const set = scatter()
  expect(set.spots).toEqual(scatter().spots)
  expect(set.spots.length).toBeGreaterThan(20)
  for (const [at, a] of set.spots.entries()) {
    for (const b of set.spots.slice(at + 1)) {
      // 1.52 and 0.0025 are the defaults of placeSpots for spacing and gap.
      expect(vLength(vSub(a.p, b.p))).toBeGreaterThanOrEqual(1.52 * (a.r + b.r) + 0.0025)
    }
  }
  const [first] = set.spots
  expect(nearestSpot(set, first.p, [0, 0, 1])).toEqual([-first.r, first])
  expect(nearestSpot(set, first.p, [0, 0, -1])).toEqual([1e9, null])
})
