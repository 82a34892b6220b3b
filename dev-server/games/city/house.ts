import { NOBODY_TARGET } from '#shared/call-games/city.ts'
import { pickOne } from '#shared/random.ts'
import { endCall, tellVoice } from '../../calls/voice-states.ts'
import type { App } from '../../core/app.ts'
import { housePlayersIn, isHousePlayer, realPeople } from '../../house/players.ts'
import { demoUser } from '../../seed/demo.ts'
import { type CityRoom, living, playerOf, targetsOf } from './game.ts'

/** With them a person alone has six players, so every role is dealt. */
const GUESTS = ['bianog', 'marina.s']
const NIGHT_THOUGHT_MS = [3000, 9000] as const
/** How long they wait for a real person's vote before they make up their own minds. */
const PATIENCE_MS = [9000, 15_000] as const
const FOLLOW_CHANCE = 0.5

/** Brings the guests into a call that has house players. Returns the function that sends them home. */
export function inviteGuests(app: App, channelId: string): () => void {
  const resident = app.data.voice.get(housePlayersIn(app, channelId)[0])
  if (!resident) return () => {}
  const guests = GUESTS.map((name) => demoUser(app, name)).filter((userId) => !app.data.voice.has(userId))
  const flags = { selfMute: false, selfDeaf: false, selfVideo: false, selfStream: false, serverMute: false }
  for (const userId of guests) {
    const state = { ...resident, ...flags, userId, watching: null, joinedAt: app.clock.now() }
    app.data.voice.set(userId, state)
    tellVoice(app, state)
  }
  return () => guests.forEach((userId) => endCall(app, userId))
}

export function planHouseMoves(room: CityRoom): void {
  const { state: game, app } = room
  const alive = living(game).map(({ id }) => id)
  const people = realPeople(app, alive)
  const anyPerson = (has: (userId: string) => boolean) => !people.length || people.some(has)
  for (const userId of alive.filter((id) => isHousePlayer(app, id))) {
    if (game.phase === 'night' && !game.picks.has(userId) && targetsOf(room, userId).length)
      room.think(userId, () => actAtNight(room, userId), ...NIGHT_THOUGHT_MS)
    if (game.phase === 'day' && !game.skips.has(userId) && anyPerson((id) => game.skips.has(id)))
      room.think(userId, () => room.play(userId, '/skip'))
    if (game.phase !== 'vote' || game.votes.has(userId)) continue
    room.think(`patient ${userId}`, () => vote(room, userId), ...PATIENCE_MS)
    if (anyPerson((id) => game.votes.has(id))) room.think(userId, () => vote(room, userId))
  }
}

function actAtNight(room: CityRoom, userId: string): void {
  const { state: game, app } = room
  const targets = targetsOf(room, userId)
  const spares = game.day === 1 && playerOf(game, userId)?.role === 'assassino'
  const preferred = targets.filter((id) => !spares || isHousePlayer(app, id))
  room.play(userId, '/night', { target: pickOne(app.random, preferred.length ? preferred : targets) })
}

function vote(room: CityRoom, userId: string): void {
  const { state: game, app } = room
  if (game.votes.has(userId)) return
  const targets = targetsOf(room, userId)
  const lead = game.votes.get(realPeople(app, game.votes.keys())[0])
  const follows = lead && [...targets, NOBODY_TARGET].includes(lead) && app.random() < FOLLOW_CHANCE
  room.play(userId, '/vote', { target: follows ? lead : pickOne(app.random, targets) })
}
