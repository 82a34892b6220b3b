import { distance, type Point } from '#shared/world/geometry.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { walkThere } from '../../screen/walks/walk-there.ts'

const AREA = 'fazenda'

export const walkOnFarm = (to: Point): void =>
  walkThere(AREA, to, 'Tem coisa no caminho: dê a volta ou limpe o campo.')

/** True at the place; else the pet sets out for a point `dy` down the map from its middle. */
export function isThere(place: Point, reach: number, dy: number): boolean {
  const me = walkerNow(AREA)
  if (me && distance(me, place) <= reach) return true
  walkOnFarm({ x: place.x, y: place.y + dy })
  return false
}
