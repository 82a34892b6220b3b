import { myWalker, walkTo } from '#features/pet/world/index.ts'
import type { AreaId } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { walkerNow } from '../entry/start-world.ts'
import { showHint } from '../view/feedback.ts'

/** The server may round a walk's end. */
const SAME_END = 3

/** Walks there, as far as the way is free; `blocked` is said where the pet can't even set out. */
export function walkOrTell(area: AreaId, to: Point, blocked: string): void {
  const me = walkerNow(area)
  walkTo(to)
  const mine = myWalker(area)
  if (me && mine && distance(me, { x: mine.tx, y: mine.ty }) < SAME_END) showHint(blocked)
}
