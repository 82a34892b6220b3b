import { mapOf, myWalker, walkTo } from '#features/pet/world/index.ts'
import { canWalkLine } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { showHint } from '../../screen/view/feedback.ts'
import { walkOrTell } from '../../screen/hand/walk-or-tell.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'

const AREA = 'fazenda'
/** The server may round a walk's end. */
const SAME_END = 3

/** Where the user wants to get by way of another point. `end` is where the walk there was to lead. */
let wish: { to: Point; end: Point } | null = null

const endOfWalk = (): Point | undefined => {
  const mine = myWalker(AREA)
  return mine && { x: mine.tx, y: mine.ty }
}

function isFree(to: Point): boolean {
  const me = walkerNow(AREA)
  const map = mapOf(AREA)
  return me !== undefined && map !== undefined && canWalkLine(map, me, to)
}

export function forgetWalk(): void {
  wish = null
}

const BLOCKED = 'Tem coisa no caminho: dê a volta ou limpe o campo.'

/** Walks there, as far as the way is free. */
export function walkStraight(to: Point): void {
  forgetWalk()
  walkOrTell(AREA, to, BLOCKED)
}

/** True at the place; else the pet sets out for a point `dy` down the map from its middle. */
export function isThere(place: Point, reach: number, dy: number): boolean {
  const me = walkerNow(AREA)
  if (me && distance(me, place) <= reach) return true
  walkStraight({ x: place.x, y: place.y + dy })
  return false
}

/** Walks there: straight where nothing stands between, else by way of another point. */
export function walkBy(to: Point, via: Point): void {
  forgetWalk()
  if (isFree(to)) return walkTo(to)
  walkTo(via)
  const end = endOfWalk()
  if (end) wish = { to, end }
}

/** Turns towards the place as soon as the way is free. To be asked again and again. */
export function goOnWalking(): void {
  if (!wish) return
  const { to, end } = wish
  const now = endOfWalk()
  // The user has steered somewhere else.
  if (!now || distance(now, end) > SAME_END) return forgetWalk()
  if (isFree(to)) {
    forgetWalk()
    walkTo(to)
  } else if (!walkerNow(AREA)?.moving) {
    forgetWalk()
    showHint(BLOCKED)
  }
}
