/*
 * Checks the ground model at fixed places of the real map: beds, shores, rivers, decks, colours
 * and plants. The expected numbers come from map data, noise and constants together, so a change
 * to one of these can move them.
 */
import { expect, test } from 'vitest'
import { fnv1a } from '#shared/random.ts'
import { closestOnPolygon, type Point, pointInPolygon } from '#shared/world/geometry.ts'
import { onLakeFloor, waterAt } from '#shared/world/lake/ground.ts'
import { LAKE_BOUNDS, LAKE_ICE, LAKE_PIERS } from '#shared/world/lake/map.ts'
import { FISHING_SPOT_BY_ID, FISHING_SPOTS } from '#shared/world/lake/spots.ts'
import { deckHeight, placeValleyDecor, valleyAt, valleyColor, waterLevel, waterLevelAt } from './index.ts'

const at = (x: number, y: number): Point => ({ x, y })

test.each([
  ['in the lake', at(900, 1180), 'sereno', 3.2, 0],
  ['in the lava, which is shallower', at(1900, 430), 'caldeirao', 1.5, 0],
  ['in a hole of the ice', at(480, 300), 'buracos', 3.2, 1],
])('the bed %s', (_, point, id, deepest, ice) => {
  const { h, under, wet, ...sample } = valleyAt(point)
  const { spot, depth } = waterAt(point)!
  expect([under?.id, wet, sample.ice]).toEqual([id, 1, ice])
  // The bed lies 0.25 under the surface even at depth 0, and `deepest` more at depth 1.
  expect(waterLevel(spot, point) - h).toBeCloseTo(0.25 + depth * deepest, 2)
})

test('water also lies below a pier, and none on the ice', () => {
  expect(valleyAt(at(900, 1300)).under?.id).toBe('sereno')
  // This height is the flat ground below the sheet, not the ice's upper side at 3.38.
  expect(valleyAt(at(560, 330))).toMatchObject({ h: 3.08, under: null, ice: 1 })
})

test('nobody walks below the water', () => {
  for (const spot of FISHING_SPOTS) {
    for (const corner of spot.polys[0]) {
      // The direction from the middle of the spot's box to the corner. Going 3 map units further
      // can still end in water on a winding outline; such points are skipped below.
      const towards = at(
        corner.x - (spot.box.x0 + spot.box.x1) / 2,
        corner.y - (spot.box.y0 + spot.box.y1) / 2,
      )
      const away = Math.hypot(towards.x, towards.y)
      const shore = at(corner.x + (towards.x / away) * 3, corner.y + (towards.y / away) * 3)
      if (valleyAt(shore).under || !onLakeFloor(shore) || pointInPolygon(shore, LAKE_ICE)) continue
      expect(valleyAt(shore).h - waterLevel(spot, shore), spot.id).toBeGreaterThan(0.1)
    }
  }
})

test('rivers fall along their lines, and piers are dry', () => {
  const { degelo } = FISHING_SPOT_BY_ID
  const levels = degelo.line!.map((point) => waterLevel(degelo, point))
  expect([levels[0], levels.at(-1)]).toEqual([3.25, 2.7])
  // Equal to its own descending sort, so the level never rises from one point of the line to the
  // next.
  expect(levels).toEqual(levels.toSorted((a, b) => b - a))
  expect(waterLevelAt(at(900, 1300))).toBeNull()
  expect(waterLevelAt(at(940, 1300))?.level).toBe(0.15)
})

test('decks lie over what they cross', () => {
  for (const { id, poly } of LAKE_PIERS) {
    const middle = at((poly[0].x + poly[2].x) / 2, (poly[0].y + poly[2].y) / 2)
    expect(deckHeight(id), id).toBeGreaterThan(valleyAt(middle).h + 0.4)
  }
  expect([deckHeight('pier'), deckHeight('basalto')]).toEqual([0.6, 2.05])
})

test('the mountains end in snow, and each place shows its own colour', () => {
  const look = (point: Point) => valleyColor(point, valleyAt(point))
  const peak = look(at(-200, 900))
  // The least channel is tested because only a near-white has all three above 0.88; bare rock is
  // about 0.5.
  expect(Math.min(...peak.rgb)).toBeGreaterThan(0.88)
  const [meadow, snow, lava] = [at(850, 1560), at(330, 450), at(1750, 300)].map(look)
  // The index of the greatest share: 0 is grass, 2 snow and 3 rock, which lava ground shows.
  expect([meadow, snow, lava].map(({ splat }) => splat.indexOf(Math.max(...splat)))).toEqual([0, 2, 3])
  expect(meadow.rgb[1]).toBeGreaterThan(meadow.rgb[0])
  for (const { splat } of [peak, meadow, snow, lava])
    expect(splat.reduce((sum, part) => sum + part)).toBeCloseTo(1)
})

test('everybody sees the same plants, and none where it would be in the way', () => {
  const plants = placeValleyDecor(0.3)
  // People who meet behind the same tree may have different versions of the program.
  const places = plants.map(({ kind, x, y }) => `${kind} ${Math.round(x)} ${Math.round(y)}`)
  // One hash over kinds and rounded positions in planting order, so a random draw added, removed
  // or moved in the planting is likely to change it. Scale, turn and `v` are not in it.
  expect(fnv1a(places.join())).toBe(4220485886)
  expect(placeValleyDecor(0)).toEqual([])
  for (const { kind, x, y } of plants) {
    const isAfloat = kind === 'junco' || kind === 'vitoria'
    expect(waterAt({ x, y }) !== null, `${kind} ${x} ${y}`).toBe(isAfloat)
    expect(pointInPolygon({ x, y }, LAKE_ICE)).toBe(false)
    if (!pointInPolygon({ x, y }, LAKE_BOUNDS))
      expect(closestOnPolygon({ x, y }, LAKE_BOUNDS).d).toBeLessThan(120)
  }
})
