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
  const left = ({ x, y }: Point) => Math.abs(to.x - x) + Math.abs(to.y - y)
  const before = new Map<string, Point | undefined>()
  let nearest: Point = start
  // What leads on towards the target comes first: a search in all directions alike would hold the picture up.
  let next: { at: Point; way?: Point }[] = [{ at: start }]
  let detours: typeof next = []
  for (;;) {
    if (!next.length) [next, detours] = [detours.reverse(), next]
    const step = next.pop()
    if (!step) break
    const { at, way } = step
    const key = `${at.x} ${at.y}`
    if (before.has(key) || (way && !isFree(way, at))) continue
    before.set(key, way)
    if (distance(at, to) < distance(nearest, to)) nearest = at
    if (distance(at, to) < 2 * STEP && isFree(at, to)) break
    for (const { x, y } of AROUND) {
      const beside = { x: at.x + x, y: at.y + y }
      ;(left(beside) < left(at) ? next : detours).push({ at: beside, way: at })
    }
  }

  const steps: Point[] = isFree(nearest, to) ? [to] : []
  for (let at: Point | undefined = nearest; at; at = before.get(`${at.x} ${at.y}`)) steps.unshift(at)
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
