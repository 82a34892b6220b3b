import { readable } from '#core/entities/readable.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { useSession } from '#core/session/store.ts'
import { createStore } from '#core/state/store.ts'
import { clamp } from '#shared/numbers.ts'
import type { AreaId, AreaMap } from '#shared/world/area-map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import type { Walker, WorldRoom } from '#shared/world/room.ts'
import { type Walk, WALK_SPEED, walkerPosition } from '#shared/world/walking.ts'
import { setServerTime } from '../../state/clock.ts'
import { petAreas } from '../../state/later-rooms.ts'

interface World {
  /** The area in which the user's pet is, with everybody there. */
  room: WorldRoom | null
  /** By how much the server's clock is ahead, smoothed: with it everybody sees a walker at the same place. */
  offset: number
  /** When another window last had the pet in an area, by the server's clock. */
  ledElsewhere: number
}

export const useWorld = createStore<World>(() => ({ room: null, offset: 0, ledElsewhere: 0 }))

/** The server's time, for `walkerPosition`. */
export const walkTime = (): number => wallTime() + useWorld.getState().offset

/** Undefined until the area's screen has come. */
export const mapOf = (area: AreaId): AreaMap | undefined => petAreas.get(area)?.loaded?.map()

const myId = () => useSession.getState().user?.id
export const mineAmong = (walkers: readonly Walker[] = []): Walker | undefined =>
  walkers.find(({ userId }) => userId === myId())

export function myWalker(area?: AreaId): Walker | undefined {
  const { room } = useWorld.getState()
  return area && room?.area !== area ? undefined : mineAmong(room?.walkers)
}

const JUMP_MS = 1500
const SMOOTHING = 0.15

export const smoothOffset = (old: number, sample: number, first: boolean): number =>
  first || Math.abs(sample - old) > JUMP_MS ? sample : old + (sample - old) * SMOOTHING

export const SAME_TARGET = 2
const SAME_PLACE = 14

/**
 * The server's record of the user's own walker, on the way that the page has foreseen for it. `force` holds to that way
 * even where the server knows of another.
 */
export function keepMine<W extends Walk>(theirs: W, mine: W | undefined, time: number, force: boolean): W {
  if (!mine) return theirs
  const agrees =
    distance({ x: theirs.tx, y: theirs.ty }, { x: mine.tx, y: mine.ty }) <= SAME_TARGET &&
    distance(walkerPosition(theirs, time), walkerPosition(mine, time)) <= SAME_PLACE
  if (!force && !agrees) return theirs
  const { x, y, tx, ty, via, since, face } = mine
  return { ...theirs, x, y, tx, ty, via, since, face }
}

/** The most that a slow line keeps a step back. */
const LATE_MS = 1000

/**
 * The server sets out only when it hears of a step. Over a slow line it stays that much behind on the same way, and
 * holding to its record would throw the pet back after each step.
 */
const isOnlyLate = (theirs: Walk, mine: Walk | undefined): boolean =>
  !!mine &&
  (['x', 'y', 'tx', 'ty'] as const).every((field) => theirs[field] === mine[field]) &&
  theirs.since - mine.since < LATE_MS

/** A figure is drawn again only for another value. */
const kept = <T>(held: T | undefined, fresh: T): T =>
  held !== undefined && JSON.stringify(held) === JSON.stringify(fresh) ? held : fresh

function withKnownLooks(walker: Walker, known: Walker | undefined): Walker {
  const appearance = kept(known?.appearance, walker.appearance)
  const accessories = kept(known?.accessories, walker.accessories)
  return kept(known, { ...walker, appearance, accessories })
}

let isOffsetKnown = false

export function forgetOffset(): void {
  isOffsetKnown = false
}

interface Foresight {
  /** By the server's clock. */
  time: number
  /** Some of the user's moves are still unanswered. */
  isMoving: boolean
  /** The user's walker is where the server says, whatever the page has foreseen. */
  replace?: boolean
}

/** One without looks would take down the whole panel. */
const isWalker = ({ userId, appearance, accessories }: Walker) => userId && appearance && accessories

/** As far apart as two ways lead in the time that a slow line takes. Beyond it a pet has gone through a door. */
const LONGEST_SLIP = 2 * WALK_SPEED

/** News of another's turn or stop come late: by then they are seen further on, and would be thrown back. */
function glide(walker: Walker, known: Walker, time: number): Walker {
  const isSameWalk = walker.since === known.since && walker.tx === known.tx && walker.ty === known.ty
  if (isSameWalk) return { ...walker, slip: known.slip }
  const [seen, real] = [walkerPosition(known, time), walkerPosition(walker, time)]
  const gap = distance(seen, real)
  if (gap < 1 || gap > LONGEST_SLIP) return walker
  return { ...walker, slip: { x: seen.x - real.x, y: seen.y - real.y, at: time } }
}

/** The walkers that the server tells of, the user's own on its foreseen way. Those without news stay the same records. */
export function mergeWalkers(
  fresh: readonly Walker[],
  held: readonly Walker[] = [],
  { time, isMoving, replace }: Foresight,
): Walker[] {
  return readable(fresh, isWalker).map((walker) => {
    const known = held.find(({ userId }) => userId === walker.userId)
    if (!known || replace) return withKnownLooks(walker, known)
    const seen =
      walker.userId === myId()
        ? keepMine(walker, known, time, isMoving || isOnlyLate(walker, known))
        : glide(walker, known, time)
    return withKnownLooks(seen, known)
  })
}

const toTenths = (value: number) => Math.round(value * 10) / 10

/** A walker that leaves for somewhere else at this moment. `plan` gives the way from where it is. */
export function setOut<W extends Walk>(
  walker: W,
  now: number,
  plan: (from: Point) => Pick<Walk, 'tx' | 'ty' | 'via' | 'run'>,
): W {
  const { x, y, left, up } = walkerPosition(walker, now)
  const from = { x: toTenths(x), y: toTenths(y) }
  return { ...walker, via: undefined, run: undefined, ...from, ...plan(from), since: now, face: { left, up } }
}

type Arrival = Omit<Foresight, 'time'>

function putRoom(room: WorldRoom, offset: number, { replace, isMoving }: Arrival): void {
  const held = useWorld.getState().room
  const walkers = mergeWalkers(room.walkers, held?.walkers, {
    time: wallTime() + offset,
    isMoving,
    replace: replace || held?.area !== room.area,
  })
  isOffsetKnown = true
  useWorld.setState({ room: { ...room, walkers }, offset })
}

/** For an answer that news have overtaken: others have come, gone or walked on since. Of the user's own pet it knows best. */
export function withNews<R extends Pick<WorldRoom, 'walkers'>>(answer: R, news: R): R {
  const isMine = ({ userId }: Walker) => userId === myId()
  const others = news.walkers.filter((walker) => !isMine(walker))
  return { ...news, walkers: [...answer.walkers.filter(isMine), ...others] }
}

/** A slower answer tells only between which bounds the offset lies. */
const QUICK_MS = 2000

/** The offset after an answer of the server's time `now`; `old` is undefined before the first. */
export function answeredOffset(now: number, sentAt: number, old: number | undefined): number {
  const local = wallTime()
  const least = now - local
  const sample =
    local - sentAt < QUICK_MS ? now - (sentAt + local) / 2 : clamp(old ?? least, least, now - sentAt)
  return smoothOffset(old ?? 0, sample, old === undefined)
}

/** For a room that answers a request of this moment. */
export function takeAnswer(room: WorldRoom, sentAt = -Infinity, arrival: Arrival): void {
  setServerTime(room.now)
  const { offset, room: held } = useWorld.getState()
  const isOvertaken = !arrival.replace && held !== null && room.now < held.now
  putRoom(
    isOvertaken ? withNews(room, held) : room,
    answeredOffset(room.now, sentAt, isOffsetKnown ? offset : undefined),
    arrival,
  )
}

/** For a room that the server tells of by itself. */
export function takeNews(room: WorldRoom, isMoving: boolean): void {
  const held = useWorld.getState()
  // An answer may have overtaken it, and tells of all that it does.
  if (held.room?.area !== room.area || room.now < held.room.now) return
  setServerTime(room.now)
  putRoom(room, isOffsetKnown ? held.offset : room.now - wallTime(), { isMoving })
}
