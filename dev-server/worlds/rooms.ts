import { type AreaId, type AreaMap, clampToArea, planWalk } from '#shared/world/area-map.ts'
import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import type { Walker, WorldRoom } from '#shared/world/room.ts'
import { RUN_FACTOR, type Walk, walkerPosition } from '#shared/world/walking.ts'
import { type App, areaState } from '../core/app.ts'
import { Failure } from '../core/failure.ts'
import { publicUser } from '../people/people.ts'
import { findActivePet, levelOf, stageOf } from '../pets/pet.ts'

const SILENCE_MS = 70_000
/** How far off the page may be with its own walker's place. */
const FORESEEN = 40
/** The same when it sets out or stops: over a slow line one of the two may come a second later than the other. */
const SET_OUT = 100
/** Two pets that arrive together stand side by side. */
const ELBOW_ROOM = 26
/** Nearer to a door than this, a pet would go back through it at once. */
const DOORWAY = 16

const clockShift = areaState((app) => {
  const start = Date.parse(process.env.DEV_WORLD_TIME ?? '')
  return { ms: start - app.clock.now() || 0 }
})

/** The time of the worlds, with their day and night. */
export const worldNow = (app: App): number => app.clock.now() + clockShift(app).ms

/** The bank's hall isn't on the worlds' map, but pets walk there alike. */
export type RoomArea = AreaId | 'banco'

interface WorldArea {
  map: (owner: string) => AreaMap
  /** Everybody has their own, of which they are the owner. */
  isPrivate?: true
  canRun?: (userId: string) => boolean
  /** Where somebody comes to themselves there; otherwise they arrive where all do. */
  wakesAt?: (userId: string) => Point | undefined
  /** Somebody comes in, and isn't in the room yet. */
  onArrive?: (userId: string) => void
  /** In place of `WORLD_ROOM`. */
  event?: 'WORLD_ROOM' | 'BANK_ROOM'
  /** What a reader is told beside walkers and time. */
  more?: (readerId: string) => object
  /** What is seen of a walker only there. */
  seen?: (userId: string) => Partial<Walker>
  /** Somebody leaves, and is still in the room. */
  onLeave?: (userId: string) => void
}

/** Only to these can one go. */
export const worldAreas = areaState(
  () =>
    new Map<RoomArea, WorldArea>([
      ['feira', { map: () => FLAT_AREAS.feira }],
      ['campo', { map: () => FLAT_AREAS.campo }],
    ]),
)

export interface Room {
  area: RoomArea
  /** Empty in a room for everybody. */
  owner: string
}

interface Place extends Room {
  walk: Walk
  /** Calls off its removal for silence. */
  hear: () => void
}

/** Where each user's pet walks. */
const places = areaState(() => new Map<string, Place>())

export const placeOf = (app: App, userId: string): Readonly<Place> | undefined => places(app).get(userId)

/** Where somebody comes who goes to an area by themselves. */
export const roomFor = (app: App, area: RoomArea, userId: string): Room => ({
  area,
  owner: worldAreas(app).get(area)?.isPrivate ? userId : '',
})

const isIn = (room: Room, place: Room) => place.area === room.area && place.owner === room.owner

export const peopleIn = (app: App, room: Room): string[] =>
  [...places(app)].filter(([, place]) => isIn(room, place)).map(([userId]) => userId)

export function nameOf(app: App, userId: string): string {
  const { displayName, username } = publicUser(app, userId)
  return displayName ?? username
}

function walkerOf(app: App, userId: string): Walker | undefined {
  const pet = findActivePet(app, userId)
  if (!pet) return
  const { name: petName, appearance, accessories, sleeping, luxury } = pet
  const { area, walk } = places(app).get(userId)!
  return {
    userId,
    name: nameOf(app, userId),
    petName,
    level: levelOf(pet),
    stage: stageOf(pet),
    appearance,
    accessories,
    sleeping,
    trail: luxury.trail ?? undefined,
    ...worldAreas(app).get(area)?.seen?.(userId),
    ...walk,
  }
}

/** The room in which somebody is. The page of the bank doesn't look at the area. */
export function roomView(app: App, userId: string): WorldRoom {
  const room = places(app).get(userId)!
  return {
    area: room.area as AreaId,
    now: worldNow(app),
    walkers: peopleIn(app, room).flatMap((other) => walkerOf(app, other) ?? []),
    ...worldAreas(app).get(room.area)?.more?.(userId),
  }
}

export function tellRoom(app: App, room: Room): void {
  const event = worldAreas(app).get(room.area)?.event ?? 'WORLD_ROOM'
  app.gateway.send(peopleIn(app, room), event, (readerId: string) => roomView(app, readerId))
}

export function mapOf(app: App, { area, owner }: Room): AreaMap {
  const known = worldAreas(app).get(area)
  if (!known) throw new Failure(409, 'Esse caminho ainda está fechado')
  return known.map(owner)
}

export const positionOf = (app: App, { walk }: Pick<Place, 'walk'>) => walkerPosition(walk, worldNow(app))

function standingAt(app: App, { x, y }: Point): Walk {
  return { x, y, tx: x, ty: y, since: worldNow(app) }
}

/** As near to the point as the others leave room. */
function freeSpot(app: App, userId: string, room: Room, at: Point): Point {
  const map = mapOf(app, room)
  const others = [...places(app)]
    .filter(([other, place]) => other !== userId && isIn(room, place))
    .map(([, place]) => positionOf(app, place))
  const steps = [0, 1, -1, 2, -2, 3, -3]
  const spots = steps.flatMap((row) =>
    steps.map((step) => clampToArea(map, { x: at.x + step * ELBOW_ROOM, y: at.y + row * ELBOW_ROOM })),
  )
  const isFree = (spot: Point) =>
    others.every((other) => distance(other, spot) >= ELBOW_ROOM * 0.8) &&
    !map.doors?.some((door) => distance(door.at, spot) < DOORWAY)
  return spots.find(isFree) ?? at
}

export function leaveRoom(app: App, userId: string): void {
  const place = places(app).get(userId)
  if (!place) return
  place.hear()
  worldAreas(app).get(place.area)?.onLeave?.(userId)
  places(app).delete(userId)
  tellRoom(app, place)
}

const untilSilent = (app: App, userId: string) => app.clock.after(SILENCE_MS, () => leaveRoom(app, userId))

/** Puts a pet into a room, out of the one where it was. */
export function putInRoom(app: App, userId: string, { area, owner }: Room, at?: Point): WorldRoom {
  const room = { area, owner }
  worldAreas(app).get(area)?.onArrive?.(userId)
  const map = mapOf(app, room)
  leaveRoom(app, userId)
  const walk = standingAt(app, freeSpot(app, userId, room, at ?? map.spawn))
  places(app).set(userId, { ...room, walk, hear: untilSilent(app, userId) })
  tellRoom(app, room)
  return roomView(app, userId)
}

/** The place of somebody who has just been heard of. */
export function heardIn(app: App, userId: string): Place {
  const place = places(app).get(userId)
  if (!place) throw new Failure(409, 'Seu mascote não está mais aqui. Volte ao cômodo e saia de novo.')
  place.hear()
  place.hear = untilSilent(app, userId)
  return place
}

interface Step {
  /** None for a stop. */
  wanted?: Point
  /** Where the page has it. */
  from?: Point
  run?: boolean
}

export function walkOn(app: App, userId: string, { wanted, from, run }: Step): WorldRoom {
  const place = heardIn(app, userId)
  const { x, y, left, up } = positionOf(app, place)
  const start = from && distance(from, { x, y }) <= SET_OUT ? from : { x, y }
  const plan = wanted && planWalk(mapOf(app, place), start, wanted)
  const target = plan?.target ?? start
  place.walk = {
    x: start.x,
    y: start.y,
    tx: target.x,
    ty: target.y,
    via: plan?.via.length ? plan.via : undefined,
    since: worldNow(app),
    face: { left, up },
    run: plan && run && worldAreas(app).get(place.area)?.canRun?.(userId) ? RUN_FACTOR : undefined,
  }
  tellRoom(app, place)
  return roomView(app, userId)
}

export function isNear(app: App, place: Place, { at, reach }: { at: Point; reach: number }): boolean {
  return distance(positionOf(app, place), at) <= reach + FORESEEN
}

export function moveWithin(app: App, userId: string, at: Point): WorldRoom {
  const place = places(app).get(userId)!
  place.walk = standingAt(app, freeSpot(app, userId, place, at))
  tellRoom(app, place)
  return roomView(app, userId)
}
