import { expect, test } from 'vitest'
import { canWalkLine, onAreaFloor } from '#shared/world/area-map.ts'
import { AREA_MAPS } from '#shared/world/areas.ts'
import { FARM_EXIT, HOUSE_DOOR, HOUSE_PATH, OWL_SPOT } from '#shared/world/farm/land/map.ts'
import { between, distance, type Point } from '#shared/world/geometry.ts'
import { findWay } from './find-way.ts'

const { fazenda, vila } = AREA_MAPS

function* villageFloor(): Generator<Point> {
  for (let x = 4; x < vila.size!.w; x += 97)
    for (let y = 4; y < vila.size!.h; y += 97) if (onAreaFloor(vila, { x, y })) yield { x, y }
}
const alongThePath = HOUSE_PATH.slice(1).flatMap((to, at) =>
  [0, 0.25, 0.5, 0.75].map((share) => between(HOUSE_PATH[at], to, share)),
)
const beforeOwl = { x: OWL_SPOT.x, y: OWL_SPOT.y + 34 }

test.each([
  ...vila.exits.map(({ to, at }) => [`the village's exit: ${to}`, vila, at, [...villageFloor()]] as const),
  ['the owl, through the debris of a new farm', fazenda, beforeOwl, alongThePath],
  ['the gate, not through the house', fazenda, FARM_EXIT, [{ x: 740, y: 300 }]],
] as const)('around what stands in the way one gets to %s', (_, map, to, starts) => {
  const stuck = starts.filter((from) => {
    const way = [from, ...findWay(map, from, to)]
    const isFree = way.slice(1).every((corner, at) => canWalkLine(map, way[at], corner))
    return !isFree || distance(way.at(-1)!, to) > 1 || way.some((corner) => distance(corner, HOUSE_DOOR) < 14)
  })
  expect(stuck).toEqual([])
})

test('where no way leads there, it ends as near as one gets', () => {
  const onFloor = ({ x, y }: Point) => y > 0 && y < 50 && x > 0 && x < 200 && (x < 90 || x > 110)
  const room = { ...vila, free: { onFloor, clamp: (point: Point) => point } }
  expect(findWay(room, { x: 20, y: 20 }, { x: 180, y: 20 }).at(-1)).toEqual({ x: 86, y: 20 })
})
