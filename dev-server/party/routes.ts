import {
  partyConfigSchema,
  type PartyMove,
  partyMoveSchemas,
  partyPauseSchema,
} from '#shared/party/requests.ts'
import type { PartyLook, PartyPhase, PartyView } from '#shared/party/views.ts'
import { activityRooms } from '../activities/rooms.ts'
import { type App, areaState } from '../core/app.ts'
import { check } from '../core/failure.ts'
import { awaited, backToLobby, moveOn, nextStepAt, showResult, startParty } from './frame.ts'
import { refuse } from './games/rules.ts'
import { announceGuest } from './guests.ts'
import { isFull, isPlayer, newParty, type Party, type PartyRoom, seat, unseat, without } from './party.ts'
import { choose, pauseRings, playerLeft, playerReturned } from './pause.ts'
import { partyLooks, partyView } from './view.ts'

function join({ state: party }: PartyRoom, userId: string): void {
  if (isPlayer(party, userId) || party.wait.includes(userId)) return
  if (isFull(party)) refuse('A festa está cheia')
  if (party.phase === 'lobby') seat(party, userId)
  else party.wait.push(userId)
}

function onlyWatch({ state: party }: PartyRoom, userId: string): void {
  party.wait = without(party.wait, userId)
  if (party.phase === 'lobby') unseat(party, userId)
}

/** Keeps the party's one timer on whatever is due next. */
function setAlarm(room: PartyRoom): void {
  const party = room.state
  const { pause, match, lag } = party
  if (match?.isOver && !pause) showResult(room, match)
  const stepAt = nextStepAt(party)
  const at = pause ? (pause.goAt ?? pause.askUntil) : stepAt === null ? undefined : stepAt + lag
  if (at === party.alarm?.at) return
  party.alarm?.cancel()
  party.alarm = undefined
  if (at === undefined) return
  const cancel = room.after(at - room.app.clock.now(), () => {
    party.alarm = undefined
    if (party.pause) pauseRings(room)
    else moveOn(room)
  })
  party.alarm = { at, cancel }
}

export const partyRooms = areaState((app) =>
  activityRooms<Party, PartyView>(app, 'party', {
    start: newParty,
    view: partyView,
    changed: setAlarm,
    entered(room, userId) {
      announceGuest(room, userId, true)
      if (isPlayer(room.state, userId)) playerReturned(room, userId)
      else if (room.state.phase === 'lobby' && !isFull(room.state)) join(room, userId)
    },
    left(room, userId) {
      announceGuest(room, userId, false)
      onlyWatch(room, userId)
      if (isPlayer(room.state, userId)) playerLeft(room, userId)
    },
    ended(room) {
      for (const userId of room.people) announceGuest(room, userId, false)
    },
  }),
)

/** Somebody's robot has changed; their party shows it at once. */
export function setPartyLook(app: App, userId: string, look: PartyLook): void {
  partyLooks(app).set(userId, look)
  partyRooms(app)
    .find(app.data.voice.get(userId)?.channelId ?? '')
    ?.tell()
}

export function partyRoutes(app: App): void {
  const rooms = partyRooms(app)

  /** Answers only what the move returns: dozens of these come each second. */
  const postQuietly = (suffix: string, move: (room: PartyRoom, userId: string, body: unknown) => unknown) =>
    rooms.post(
      suffix,
      (room, userId, { body }) => {
        const answer = move(room, userId, body)
        room.tell()
        return answer
      },
      { silent: true },
    )

  function mustHostIn(room: PartyRoom, userId: string, phase: PartyPhase): void {
    room.mustHost(userId, 'Só quem abriu a festa pode fazer isso')
    if (room.state.phase !== phase) refuse('A festa já passou dessa parte')
  }

  rooms.post('/join', join)
  rooms.post('/leave', onlyWatch)
  rooms.put('/config', (room, userId, { body }) => {
    mustHostIn(room, userId, 'lobby')
    room.state.config = check(partyConfigSchema, body)
  })
  rooms.post('/start', (room, userId) => {
    mustHostIn(room, userId, 'lobby')
    startParty(room)
  })
  rooms.post('/again', (room, userId) => {
    mustHostIn(room, userId, 'end')
    backToLobby(room)
  })
  postQuietly('/ready', ({ state: party }, userId) => {
    if (awaited(party).includes(userId) && !party.ready.includes(userId)) party.ready.push(userId)
  })
  postQuietly('/pause', (room, userId, body) => choose(room, userId, check(partyPauseSchema, body).k))
  for (const move of Object.keys(partyMoveSchemas) as PartyMove[])
    postQuietly(`/${move}`, ({ state: { pause, match } }, userId, body) => {
      if (pause) refuse('A festa está pausada')
      return match ? match.move(userId, move, body) : refuse()
    })
}
