import { type AreaMap, canWalkLine, clampToArea } from '#shared/world/area-map.ts'
import { distance, type Point, points } from '#shared/world/geometry.ts'

/** Narrower gaps may not be found. */
const STEP = 6
const AROUND = points([0, STEP], [0, -STEP], [STEP, 0], [-STEP, 0])

/** Without the doors and exits on the way: the pet would go through them. */
function pastDoors(map: AreaMap, from: Point, to: Point): AreaMap {
  const { free, doors = [], exits } = map
  const passed = [...doors, ...exits].filter(
    ({ at, reach }) => distance(at, from) > reach && distance(at, to) > reach,
  )
  const isClear = (point: Point) => passed.every(({ at, reach }) => distance(at, point) > reach)
  return free ? { ...map, free: { ...free, onFloor: (point) => isClear(point) && free.onFloor(point) } } : map
}

/** The straight walks that lead from one point to another, or as near to it as one gets. */
export function findWay(area: AreaMap, from: Point, wanted: Point): Point[] {
  const to = clampToArea(area, wanted)
  const map = pastDoors(area, from, to)
  const isFree = (a: Point, b: Point) => canWalkLine(map, a, b)
  if (isFree(from, to)) return [to]

  const start = { x: Math.round(from.x), y: Math.round(from.y) }
  const before = new Map<string, { at: Point; way?: Point }>([[`${start.x} ${start.y}`, { at: start }]])
  let nearest: Point = start
  // A map's loop also visits what is added meanwhile, which makes this a search by breadth.
  for (const { at } of before.values()) {
    if (distance(at, to) < distance(nearest, to)) nearest = at
    if (distance(at, to) < 2 * STEP && isFree(at, to)) break
    for (const { x, y } of AROUND) {
      const next = { x: at.x + x, y: at.y + y }
      const key = `${next.x} ${next.y}`
      if (!before.has(key) && isFree(at, next)) before.set(key, { at: next, way: at })
    }
  }

  const steps: Point[] = isFree(nearest, to) ? [to] : []
  for (let at: Point | undefined = nearest; at; at = before.get(`${at.x} ${at.y}`)!.way) steps.unshift(at)
  const way: Point[] = []
  // From each corner on to the last step that can be seen.
  for (let at = -1, here = from; at < steps.length - 1; here = steps[at]) {
    at = Math.max(
      at + 1,
      steps.findLastIndex((step) => isFree(here, step)),
    )
    way.push(steps[at])
  }
  return way
}
