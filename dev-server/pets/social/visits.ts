/*
 * Lets pets visit each other's homes and treat each other there. A visitor has at most one visit,
 * stored under their id, and a room consists of its host and the visitors whose visits name that
 * host. startVisit opens a visit, pings keep it alive, and endVisit is the common way out for
 * silence, leaving, expulsion, resets and going offline. Changes are sent to the people in the
 * room, and views are built for each reader because relations depend on who looks.
 */
import {
  type PetFriend,
  ROOM_PETS_MAX,
  type RoomPet,
  type Visit,
  type VisitRoom,
} from '#shared/pet/social.ts'
import { socialActionSchema, storeySchema, visitSchema } from '#shared/protocol/requests/pets.ts'
import { type App, areaState } from '../../core/app.ts'
import { check, Failure, found } from '../../core/failure.ts'
import { newId } from '../../core/ids.ts'
import { countForMissions, petHooks } from '../hooks.ts'
import { VISIT_SILENCE_MS } from '../numbers.ts'
import { activePet, findActivePet, isAway, levelOf } from '../pet.ts'
import { type StoredPet, storedPets } from '../records.ts'
import { homeOf, lookOf } from '../views.ts'
import { areNeighbours, neighbourPet, tell } from './neighbours.ts'
import { doTo, relationView } from './relations.ts'

interface StoredVisit {
  id: string
  hostId: string
  visitorId: string
  /**
   * Index of the host's storey that the visitor is on.
   */
  at: number
  /**
   * Cancels the pending end for silence.
   */
  stopWaiting?: () => void
}

const OVER = 'Essa visita já terminou'

/** By visitor, in order of arrival. */
const storedVisits = areaState(() => new Map<string, StoredVisit>())

const visitsTo = (app: App, hostId: string) =>
  [...storedVisits(app).values()].filter((visit) => visit.hostId === hostId)
const visitsWith = (app: App, userId: string) =>
  [...storedVisits(app).values()].filter(({ hostId, visitorId }) => userId === hostId || userId === visitorId)
/**
 * The host is listed even when nobody visits, so an empty house counts one.
 */
const peopleIn = (app: App, hostId: string) => [
  hostId,
  ...visitsTo(app, hostId).map(({ visitorId }) => visitorId),
]

/** The host of the room in which both pets are. */
export const commonRoom = (app: App, one: string, other: string): string | undefined =>
  [one, storedVisits(app).get(one)?.hostId].find((hostId) => hostId && peopleIn(app, hostId).includes(other))

/** The other pet, if it is in that room with the asker's. */
export function roommate(app: App, hostId: string, askerId: string, otherId: string): StoredPet {
  const people = peopleIn(app, hostId)
  const other = findActivePet(app, otherId)
  // The asker's own place in the room comes first: someone whose visit has ended learns that, not
  // that the other pet has left.
  if (!people.includes(askerId)) throw new Failure(409, OVER)
  if (!other || otherId === askerId || !people.includes(otherId) || isAway(app, other))
    throw new Failure(409, 'Esse mascote não está mais no cômodo')
  // Two guests of one host need not be neighbours, and a block may have come during the visit, so
  // sharing a room isn't enough.
  return neighbourPet(app, askerId, otherId)
}

function roomPet(app: App, userId: string, readerId: string): RoomPet {
  const pet = activePet(app, userId)
  // Nobody is their own neighbour, so a reader looking at their own pet gets a null relation, as
  // does one who isn't a neighbour.
  const reader = areNeighbours(app, readerId, userId) && findActivePet(app, readerId)
  return {
    ...lookOf(pet),
    userId,
    level: levelOf(pet),
    home: homeOf(app, pet),
    sleeping: pet.sleeping,
    away: isAway(app, pet),
    relation: reader ? relationView(app, reader, userId) : null,
  }
}

const visitView = (app: App, { id, hostId, visitorId, at }: StoredVisit, readerId: string): Visit => ({
  id,
  hostId,
  visitorId,
  at,
  host: roomPet(app, hostId, readerId),
  visitor: roomPet(app, visitorId, readerId),
})

const tellRoom = (app: App, hostId: string) => app.gateway.send(peopleIn(app, hostId), 'PET_ROOM', { hostId })

/**
 * The timer must be stopped as well as the visit removed. Visits are deleted by visitor, so a
 * timer left over from an old visit would remove the visitor's next one. Deleting comes before
 * tellRoom, so the last message goes to those who remain.
 */
function endVisit(app: App, { id, hostId, visitorId, stopWaiting }: StoredVisit, expelled = false): void {
  stopWaiting?.()
  storedVisits(app).delete(visitorId)
  tell(app, hostId, visitorId, 'PET_VISIT_END', { id, hostId, expelled })
  tell(app, visitorId, hostId, 'PET_VISIT_END', { id, hostId, expelled })
  tellRoom(app, hostId)
}

/**
 * Each call drops the previous timer and starts the full silence again, so a visit ends only once
 * pings have stopped for that long.
 */
function keepAlive(app: App, visit: StoredVisit): void {
  visit.stopWaiting?.()
  visit.stopWaiting = app.clock.after(VISIT_SILENCE_MS, () => endVisit(app, visit))
}

function startVisit(app: App, visitorId: string, hostId: string): Visit {
  const pet = activePet(app, visitorId)
  const host = neighbourPet(app, visitorId, hostId)
  const before = storedVisits(app).get(visitorId)
  // Asking for the house one is already in returns the running visit, without a new event, a
  // mission count or a restarted timer.
  if (before?.hostId === hostId) return visitView(app, before, visitorId)
  if (isAway(app, pet))
    throw new Failure(409, `${pet.name} está passeando. Visitas só depois que ele voltar.`)
  if (isAway(app, host)) throw new Failure(409, `${host.name} saiu para passear. Volte mais tarde.`)
  // The host is counted too, so the number of guests stays one below the maximum.
  if (peopleIn(app, hostId).length >= ROOM_PETS_MAX)
    throw new Failure(409, 'O cômodo está cheio. Volte mais tarde.')
  // The earlier visit ends only after the checks have passed, so a refused move leaves the visitor
  // where they were.
  if (before) endVisit(app, before)
  const visit = { id: newId(), hostId, visitorId, at: host.homeStorey }
  storedVisits(app).set(visitorId, visit)
  keepAlive(app, visit)
  // Host and visitor each get a view of their own, since it contains the relation to the reader.
  app.gateway.send([hostId, visitorId], 'PET_VISIT', (readerId: string) => visitView(app, visit, readerId))
  tellRoom(app, hostId)
  countForMissions(app, visitorId, 'visit_target', 1, hostId)
  return visitView(app, visit, visitorId)
}

export function visits(app: App): void {
  const { routes, gateway } = app
  // Only the visitor passes here, so a host can neither keep a visit alive nor choose its storey.
  const ownVisit = (userId: string, id: string) =>
    found(
      visitsWith(app, userId).find((visit) => visit.id === id && visit.visitorId === userId),
      OVER,
    )

  routes.get('/pets/friends', ({ me }): PetFriend[] => {
    const { onHousesListed, fightOf } = petHooks(app)
    // The listeners run before the list is built, so what they change is already in it.
    for (const listener of onHousesListed) listener()
    return [...storedPets(app).values()]
      .filter(({ userId, phase }) => phase === 'active' && areNeighbours(app, me.id, userId))
      .map(({ userId }) => {
        const { relation, away } = roomPet(app, userId, me.id)
        return { userId, relation, away, inRoom: peopleIn(app, userId).length, fight: fightOf(userId) }
      })
  })

  routes.get('/pets/rooms/:host', ({ me, params: { host: hostId } }): VisitRoom => {
    const host = hostId === me.id ? activePet(app, hostId) : neighbourPet(app, me.id, hostId)
    return {
      hostId,
      host: { ...roomPet(app, hostId, me.id), floors: host.storeys.map((_, at) => homeOf(app, host, at)) },
      guests: visitsTo(app, hostId).map(({ id, visitorId, at }) => ({
        visitId: id,
        pet: roomPet(app, visitorId, me.id),
        at,
      })),
    }
  })

  routes.post('/pets/rooms/:host/social', ({ me, params, body }) => {
    const { action, targetId } = check(socialActionSchema, body)
    const pet = activePet(app, me.id)
    const target = roommate(app, params.host, me.id, targetId)
    // Runs before any message, so an act over the day's limit throws without anyone hearing of it,
    // and the views below hold the new score.
    doTo(app, pet, target, action)
    const act = { actorId: me.id, targetId, action }
    // The target is left out here because tell sends them the same act together with the relation
    // from their side.
    gateway.send(
      peopleIn(app, params.host).filter((id) => id !== targetId),
      'PET_SOCIAL',
      act,
    )
    tell(app, targetId, me.id, 'PET_SOCIAL', { ...act, relation: relationView(app, target, me.id) })
    return { relation: relationView(app, pet, targetId) }
  })

  routes.get('/pets/visits/here', ({ me }) =>
    visitsWith(app, me.id).map((visit) => visitView(app, visit, me.id)),
  )
  routes.post('/pets/visits', ({ me, body }) => startVisit(app, me.id, check(visitSchema, body).hostId))
  routes.post('/pets/visits/:visit/ping', ({ me, params }) => keepAlive(app, ownVisit(me.id, params.visit)))

  routes.post('/pets/visits/:visit/end', ({ me, params }) => {
    // Both the visitor and the host find the visit here, but only an end by the host counts as
    // expulsion.
    const visit = found(
      visitsWith(app, me.id).find(({ id }) => id === params.visit),
      OVER,
    )
    endVisit(app, visit, visit.hostId === me.id)
  })

  routes.post('/pets/visits/:visit/floor', ({ me, params, body }) => {
    const { at } = check(storeySchema, body)
    const visit = ownVisit(me.id, params.visit)
    // The storey is checked against the host's house as it is now, not as it was when the visit
    // began.
    if (!activePet(app, visit.hostId).storeys[at]) throw new Failure(409, 'Essa casa não tem esse andar')
    visit.at = at
    gateway.send(visit.hostId, 'PET_VISIT_MOVE', { id: visit.id, at })
    tellRoom(app, visit.hostId)
  })

  petHooks(app).onRoomChange.push((pet) => {
    const visit = storedVisits(app).get(pet.userId)
    // A pet that has gone out can't stay a guest. Otherwise the room it visits is refreshed, and
    // in both cases its own room is too.
    if (visit && isAway(app, pet)) endVisit(app, visit)
    else if (visit) tellRoom(app, visit.hostId)
    tellRoom(app, pet.userId)
  })
  petHooks(app).onReset.push(({ userId }) => visitsWith(app, userId).forEach((visit) => endVisit(app, visit)))
  // Only the visit that this person is paying ends. Guests in their house may stay without the
  // host.
  app.onOffline.push((userId) => {
    const visit = storedVisits(app).get(userId)
    if (visit) endVisit(app, visit)
  })
}
