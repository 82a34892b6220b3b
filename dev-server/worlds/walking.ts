/*
 * Turns the pages' requests into moves between and within rooms. Places and their silence timers
 * are kept in the rooms module; the routes here check the body, see whether an exit or door is in
 * reach, and leave the telling of the others to the functions that move the pet. Going offline, a
 * pet's reset and a change in its looks reach the rooms through hooks set up at the end.
 */
import {
  worldChatSchema,
  worldDoorSchema,
  worldEnterSchema,
  worldGoSchema,
  worldMoveSchema,
} from '#shared/protocol/requests/world.ts'
import type { WorldChatMessage } from '#shared/world/room.ts'
import type { App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { petHooks } from '../pets/hooks.ts'
import { activePet } from '../pets/pet.ts'
import {
  heardIn,
  isNear,
  leaveRoom,
  mapOf,
  moveWithin,
  nameOf,
  peopleIn,
  placeOf,
  putInRoom,
  roomFor,
  roomView,
  tellRoom,
  walkOn,
  worldAreas,
  worldNow,
} from './rooms.ts'
import { strollers } from './strollers.ts'

/** Entering, walking, leaving and talking, in every area alike. */
export function walking(app: App): void {
  const { routes, gateway } = app

  routes.get('/world/clock', () => ({ now: worldNow(app) }))

  routes.post('/world/enter', ({ me, body }) => {
    const { area } = check(worldEnterSchema, body)
    activePet(app, me.id)
    // May come before the user is in the room, as the strollers look for people only after a
    // delay.
    strollers(app).join()
    // A guest stays on their host's farm.
    if (placeOf(app, me.id)?.area !== area) {
      const wakesAt = worldAreas(app).get(area)?.wakesAt?.(me.id)
      // Without a waking place the pet arrives at the map's spawn.
      return putInRoom(app, me.id, roomFor(app, area, me.id), wakesAt)
    }
    // The page's repeated call keeps the pet in its room: it starts the 70 seconds of silence
    // again, and the others aren't told.
    heardIn(app, me.id)
    return roomView(app, me.id)
  })

  routes.post('/world/leave', ({ me }) => {
    // Clients wait a moment with it, and the pet may have gone to the bank since.
    if (placeOf(app, me.id)?.area !== 'banco') leaveRoom(app, me.id)
  })

  routes.post('/world/move', ({ me, body }) => {
    const { x, y, stop, from, run } = check(worldMoveSchema, body)
    // A stop ignores `x` and `y`: the pet halts at `from` if that is within 100 of the server's
    // place, else at the server's place.
    return walkOn(app, me.id, { wanted: stop ? undefined : { x, y }, from, run })
  })

  routes.post('/world/go', ({ me, body }) => {
    const { to } = check(worldGoSchema, body)
    // Comes before the checks, so even a refused try counts as a sign of life.
    const place = heardIn(app, me.id)
    const exit = found(
      mapOf(app, place).exits.find((exit) => exit.to === to),
      'Não há caminho daqui para lá',
    )
    // The page may be 40 off, so an exit with a reach of 20 lets a pet through from 60 away.
    if (!isNear(app, place, exit)) throw new Failure(409, 'Chegue mais perto da saída')
    return putInRoom(app, me.id, roomFor(app, to, me.id), exit.arrive)
  })

  routes.post('/world/door', ({ me, body }) => {
    const { id } = check(worldDoorSchema, body)
    const place = heardIn(app, me.id)
    const door = found(
      mapOf(app, place).doors?.find((door) => door.id === id),
      'Essa porta não existe mais',
    )
    if (!isNear(app, place, door)) throw new Failure(409, 'Chegue mais perto da porta')
    return moveWithin(app, me.id, door.arrive)
  })

  routes.post('/world/chat', ({ me, body }) => {
    const { text } = check(worldChatSchema, body)
    const line: WorldChatMessage = { id: newId(), userId: me.id, name: nameOf(app, me.id), text }
    // Somebody in no room gets the 409 from `heardIn` before anything is sent. The speaker is
    // among the receivers.
    gateway.send(peopleIn(app, heardIn(app, me.id)), 'WORLD_CHAT', line)
    // After the sending, so that an answer follows the words it answers.
    strollers(app).hear(me.id)
  })

  // Does nothing for users who are in no room.
  app.onOffline.push((userId) => leaveRoom(app, userId))
  petHooks(app).onReset.push(({ userId }) => leaveRoom(app, userId))
  petHooks(app).onRoomChange.push(({ userId }) => {
    const place = placeOf(app, userId)
    if (place) tellRoom(app, place)
  })
}
