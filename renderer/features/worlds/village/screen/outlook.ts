import { closestOnSegment, distance, type Point } from '#shared/world/geometry.ts'
import { idsOf } from '#shared/tables.ts'
import { shopCounter, VILLAGE_PLAZA, VILLAGE_ROADS, VILLAGE_SHOPS } from '#shared/world/village.ts'
import type { Outlook } from '../../screen/view/camera-lead.ts'

/** From where a counter serves. */
export const COUNTER_REACH = 64
/** Straight on, the pet would hide who stands behind the counter. */
const ASIDE = 0.35
/** Who is as near to a road's middle, and off the plaza, is on that road. */
const ON_ROAD = 34

const ROAD_LEGS = idsOf(VILLAGE_ROADS).flatMap((road) =>
  VILLAGE_ROADS[road].slice(1).map((to, at) => ({ id: `${road}${at}`, from: VILLAGE_ROADS[road][at], to })),
)

/** For who walks from `me` to `end`: the counter there, or what lies down the road. */
export function villageOutlook(me: Point, end: Point, heading: Point): Outlook | null {
  const shop = VILLAGE_SHOPS.find(
    (shop) => Math.max(distance(me, shopCounter(shop)), distance(end, shopCounter(shop))) < COUNTER_REACH,
  )
  if (shop) {
    const angle = shop.angle + ASIDE
    return { id: shop.id, toward: { x: Math.cos(angle), y: Math.sin(angle) } }
  }
  if (distance(me, VILLAGE_PLAZA) < VILLAGE_PLAZA.r) return null
  const leg = ROAD_LEGS.find(({ from, to }) => distance(me, closestOnSegment(me, from, to)) < ON_ROAD)
  if (!leg) return null
  const [x, y] = [leg.to.x - leg.from.x, leg.to.y - leg.from.y]
  const isOut = x * heading.x + y * heading.y > 0
  return { id: `${leg.id}${isOut}`, toward: isOut ? { x, y } : { x: -x, y: -y } }
}
