import { expect, test } from 'vitest'
import { findFish, FISH } from '../fish.ts'
import { closestOnPolygon, type Point } from '../geometry.ts'
import { BIOME_CENTRES, BIOMES, dominantBiome, isRainingIn, RAIN_WINDOW_MS, type BiomeId } from './biomes.ts'
import { aimAngle, castLanding, catchBarSize } from './casting.ts'
import { DEPTH_THRESHOLDS, depthZone } from './fish-kinds.ts'
import { clampToLake, onLakeFloor, spotNear, waterAt } from './ground.ts'
import { LAKE_BOUNDS } from './map.ts'
import { FISHING_SPOTS } from './spots.ts'

const at = (x: number, y: number): Point => ({ x, y })

test.each([
  ['the pier', at(900, 1300), true, undefined],
  ['the lake beside it', at(940, 1300), false, 'sereno'],
  ['the ice', at(560, 300), true, undefined],
  ['a hole in it', at(480, 300), false, 'buracos'],
  ['the river', at(960, 930), false, 'manso'],
  ['the stall', at(360, 1590), false, undefined],
])('%s: walkable and water', (_, point, walkable, spot) => {
  expect([onLakeFloor(point), waterAt(point)?.spot.id]).toEqual([walkable, spot])
})

test('a point off the floor is pushed to the nearest ground', () => {
  expect(closestOnPolygon(clampToLake(at(40, 1200)), LAKE_BOUNDS).d).toBeCloseTo(1.5, 1)
  expect(onLakeFloor(clampToLake(at(40, 1200)))).toBe(true)
  expect(clampToLake(at(920, 1300))).toEqual(at(914.5, 1300))
})

test('every spot can be fished from its shore, and none from afar', () => {
  for (const spot of FISHING_SPOTS) {
    expect(spot.polys[0].map((corner) => spotNear(clampToLake(corner)))).toContain(spot)
  }
  expect(spotNear(at(270, 1610))).toBeNull()
})

test('each biome rules at its centre', () => {
  expect(BIOMES.map((biome) => dominantBiome(BIOME_CENTRES[biome][0]))).toEqual(BIOMES)
})

test('it rains more in the swamp at night, and never on the lava', () => {
  const windows = Array.from({ length: 2000 }, (_, i) => (3_700_000 + i) * RAIN_WINDOW_MS)
  const share = (biome: BiomeId, night: boolean) =>
    windows.filter((time) => isRainingIn(biome, time, night)).length / windows.length
  expect(share('brejo', false)).toBeCloseTo(0.45, 1)
  expect(share('brejo', true)).toBeCloseTo(0.6, 1)
  expect(share('lava', true)).toBe(0)
})

test('a cast flies by power and aim, and sinks no deeper than its rod reaches', () => {
  const pierEnd = at(900, 1240)
  expect(castLanding(at(900, 1500), 9, 'iniciante')).toEqual({ x: 900, y: 1440, spot: null, depth: 0 })
  expect(castLanding(pierEnd, 1, 'iniciante', NaN)).toEqual({ x: 900, y: 1180, spot: 'sereno', depth: 0.25 })
  expect(depthZone(castLanding(pierEnd, 0.5, 'bambu').depth)).toBe('abismo')
  expect(castLanding(pierEnd, NaN, 'bambu', aimAngle(pierEnd, at(950, 1240)))).toMatchObject(at(910, 1240))
  expect([0, 0.12, 0.5799, 0.58].map(depthZone)).toEqual(['raso', 'meio', 'fundo', 'abismo'])
})

test.each([
  [1, 'constructor', 72],
  [20, 'iniciante', 168],
  [13, 'almas', 238],
])('at level %i with the rod %s the catch bar measures %i', (level, rod, size) => {
  expect(catchBarSize(level, rod)).toBe(size)
})

test('every fish has its own id and look, and a spot that is deep enough for it', () => {
  expect(new Set(FISH.map(({ id }) => id)).size).toBe(FISH.length)
  expect(new Set(FISH.map(({ look }) => look.color)).size).toBe(FISH.length)
  expect(findFish('constructor')).toBeUndefined()
  for (const { id, zones, biomes, spots, medium = 'agua' } of FISH) {
    const homes = FISHING_SPOTS.filter(
      (spot) =>
        spot.kind === medium && (biomes?.includes(spot.biome) ?? true) && (spots?.includes(spot.id) ?? true),
    )
    expect(
      homes.some(({ depth }) => depth.max >= DEPTH_THRESHOLDS[zones[0]]),
      id,
    ).toBe(true)
  }
})
