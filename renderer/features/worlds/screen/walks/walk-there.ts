import { mapOf, myWalker, walkTo } from '#features/pet/world/index.ts'
import { type AreaId, canWalkLine } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { walkerNow } from '../entry/start-world.ts'
import { showHint } from '../view/feedback.ts'
import { findWay } from './find-way.ts'

/** The server may round a walk's end. */
const SAME_END = 3
/** Who ends farther from it hasn't got there. */
const SHORT_OF_IT = 40

/** From here on it needn't stop before it turns. */
const AT_CORNER = 10

/** Around what stands in the way, by straight walks. */
interface Way {
  area: AreaId
  /** Still ahead, after the one to which the pet walks now. */
  corners: Point[]
  /** Where that walk leads, as the server rounds it. */
  end: Point
}

let way: Way | null = null

const endOfWalk = (area: AreaId): Point | undefined => {
  const mine = myWalker(area)
  return mine && { x: mine.tx, y: mine.ty }
}

function setOut(area: AreaId, [next, ...corners]: Point[]): void {
  walkTo(next)
  const end = endOfWalk(area)
  way = end && corners.length ? { area, corners, end } : null
}

/** Where the user's pet will stop. */
export const destination = (area: AreaId): Point | undefined => way?.corners.at(-1) ?? endOfWalk(area)

export function forgetWay(): void {
  way = null
}

/** Walks there, around what stands in the way. `blocked` is said when there is no way. */
export function walkThere(area: AreaId, to: Point, blocked: string): void {
  const me = walkerNow(area)
  const map = mapOf(area)
  if (!me || !map) return
  const found = findWay(map, me, to)
  if (distance(found.at(-1)!, to) > SHORT_OF_IT) showHint(blocked)
  setOut(area, found)
}

/** Turns to the next corner where the pet has come to one. To be asked again and again. */
export function goOnWalking(): void {
  if (!way) return
  const { area, corners, end } = way
  const me = walkerNow(area)
  const now = endOfWalk(area)
  // The user has steered somewhere else.
  if (!me || !now || distance(now, end) > SAME_END) return forgetWay()
  const map = mapOf(area)
  const cutsCorner = distance(me, end) < AT_CORNER && map && canWalkLine(map, me, corners[0])
  if (!me.moving || cutsCorner) setOut(area, corners)
}
