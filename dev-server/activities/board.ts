/*
 * Keeps a whiteboard for each call as a list of strokes that grow piece by piece. The room
 * machinery handles who is present and who hosts; this code supplies the state, what each reader
 * sees of it, and the routes that change it. Drawing, undoing and clearing send small events,
 * while a block changes what readers see of the whole board. One demo board is set up at the
 * start.
 */
import * as z from 'zod'
import type { Board, BoardEvent } from '#shared/call-games/activities.ts'
import { STROKE_LIMITS, type StoredStroke } from '#shared/call-games/drawing.ts'
import { idSchema, plain } from '#shared/protocol/fields.ts'
import { blockDrawerSchema, drawSchema } from '#shared/protocol/requests/drawing.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { demoChannel, demoUser } from '../seed/demo.ts'
import { seaside } from './board-demo.ts'
import type { Room } from './room.ts'
import { activityRooms } from './rooms.ts'

/**
 * Strokes stay in the order they were begun. blocked holds the ids of people who may not draw and
 * whose ink is hidden from others.
 */
interface Slate {
  strokes: StoredStroke[]
  blocked: string[]
}

/** Continues the stroke that a piece belongs to, or begins it. False when there is no room for it. */
export function addChunk(strokes: StoredStroke[], chunk: StoredStroke): boolean {
  // A piece belongs to a stroke by author and id together, since two people may use the same id.
  // The newest match is continued.
  const begun = strokes.findLast(({ u, id }) => u === chunk.u && id === chunk.id)
  // The limit on strokes stops new ones only, so a line being drawn when the board fills up can
  // still be finished.
  const fits = begun
    ? begun.p.length + chunk.p.length <= STROKE_LIMITS.NUMS_PER_STROKE
    : strokes.length < STROKE_LIMITS.STROKES_MAX
  // Continuing adds the points alone; colour, width and the rest stay as in the first piece. A new
  // stroke gets its own list of points, or later pieces would also grow the one in the caller's
  // chunk.
  if (fits && begun) begun.p.push(...chunk.p)
  else if (fits) strokes.push({ ...chunk, p: [...chunk.p] })
  return fits
}

/** The whiteboard of a call. Whoever hosts the room owns it. */
export function board(app: App): void {
  const rooms = activityRooms<Slate, Board>(app, 'board', {
    start: () => ({ strokes: [], blocked: [] }),
    view: ({ hostId, state: { strokes, blocked } }, readerId) => ({
      ownerId: hostId,
      blocked,
      strokes: strokes.filter(({ u }) => u === readerId || !blocked.includes(u)),
    }),
    // An owner who is blocked would have nobody to let them draw again.
    changed: ({ hostId, state }) => void (state.blocked = state.blocked.filter((id) => id !== hostId)),
    news: ({ hostId, state }) => [hostId, state.blocked],
    wire: { t: 'full', field: 'board' },
    housePlayers: false,
  })
  const silent = { silent: true }
  const others = (room: Room<Slate>, userId: string) => room.people.filter((id) => id !== userId)

  rooms.post(
    '/draw',
    (room, userId, { body }) => {
      const chunk = check(drawSchema, body)
      if (room.state.blocked.includes(userId)) throw new Failure(403, 'Seus rabiscos estão bloqueados')
      // The mark a is set here for an eraser used by the host, at the time of drawing. It stays on
      // the stroke if the host changes later.
      const stroke = { ...chunk, u: userId, ...(chunk.e && userId === room.hostId && { a: true }) }
      // Its author has drawn it already, and would get the points twice.
      if (addChunk(room.state.strokes, stroke))
        return room.send<BoardEvent>({ t: 'draw', s: stroke }, others(room, userId))
      const full = 'O quadro está cheio. Limpe alguns rabiscos para continuar.'
      // The author has already drawn the refused piece, so they are sent the board as it is
      // stored.
      room.sendView(userId, room.viewFor(userId))
      room.note(full, userId)
      throw new Failure(409, full)
    },
    silent,
  )

  rooms.post(
    '/undo',
    (room, u, { body }) => {
      const { id } = check(z.object({ id: plain(1, 16) }), body)
      // Both author and id must match, so nobody can undo a stroke of somebody else.
      room.state.strokes = room.state.strokes.filter((stroke) => stroke.u !== u || stroke.id !== id)
      room.send<BoardEvent>({ t: 'undo', u, id })
    },
    silent,
  )

  rooms.post(
    '/clear',
    (room, userId, { body }) => {
      const named = check(z.object({ userId: idSchema.optional() }), body).userId
      if (named && named !== userId)
        room.mustHost(userId, 'Só quem abriu o quadro apaga os rabiscos dos outros')
      // A named person comes first. Without a name the host means everybody, which is undefined
      // here, and others mean themselves.
      const u = named ?? (userId === room.hostId ? undefined : userId)
      // With u undefined the test fails for all strokes, and the board ends up empty.
      room.state.strokes = room.state.strokes.filter((stroke) => u && stroke.u !== u)
      room.send<BoardEvent>({ t: 'clear', u })
    },
    silent,
  )

  rooms.put('/block', (room, ownerId, { body }) => {
    const { userId, blocked } = check(blockDrawerSchema, body)
    room.mustHost(ownerId, 'Só quem abriu o quadro pode bloquear')
    if (userId === ownerId) throw new Failure(400, 'Você não pode bloquear a si mesmo')
    // Taking the id out before adding it keeps it from being listed twice when somebody is blocked
    // again.
    room.state.blocked = room.state.blocked.filter((id) => id !== userId).concat(blocked ? userId : [])
    return {}
  })

  const duda = demoUser(app, 'duda')
  const demo = rooms.start(demoChannel(app, 'Varanda').id, duda)
  demo.lasting = true
  // Each stroke gets an id of its own, such as mar0, so undo can take them back one at a time.
  demo.state.strokes = seaside().map((stroke, at) => ({ ...stroke, id: `mar${at}`, u: duda }))
}
