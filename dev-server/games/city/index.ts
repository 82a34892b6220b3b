import type { CityPhase, CityView } from '#shared/call-games/city-view.ts'
import { CITY_RULES, NOBODY_TARGET } from '#shared/call-games/city.ts'
import { cityConfigSchema, cityNightSchema, cityVoteSchema } from '#shared/protocol/requests/call-games.ts'
import { activityRooms } from '../../activities/rooms.ts'
import { setGagged } from '../../calls/sources.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { mustHostIn } from '../moves.ts'
import { type CityGame, type CityRoom, isGagged, newGame, playerOf, targetsOf, viewOf } from './game.ts'
import { inviteGuests, planHouseMoves } from './house.ts'
import { hurry, seat, startGame, unseat } from './phases.ts'

const { PLAYERS_MIN, PLAYERS_MAX } = CITY_RULES

export function city(app: App): void {
  /** By channel, what sends its guests home. */
  const farewells = new Map<string, () => void>()
  const rooms = activityRooms<CityGame, CityView>(app, 'city', {
    start({ channelId }) {
      if (!app.data.channels.get(channelId)?.serverId)
        throw new Failure(400, 'A Cidade Dorme só vale em canal de servidor')
      farewells.set(channelId, inviteGuests(app, channelId))
      return newGame()
    },
    view: viewOf,
    entered: ({ state }, userId) => {
      if (state.phase === 'lobby') seat(state, userId)
    },
    left: unseat,
    changed(room) {
      const silent = room.people.filter((userId) => isGagged(room.state, userId))
      setGagged(app, room.channelId, silent)
      planHouseMoves(room)
    },
    ended({ channelId }) {
      setGagged(app, channelId, [])
      farewells.get(channelId)?.()
      farewells.delete(channelId)
    },
  })

  rooms.put('/config', (room, userId, { body }) => {
    mustHostIn('lobby', room, userId)
    room.state.config = check(cityConfigSchema, body)
  })
  rooms.post('/join', ({ state }, userId) => {
    if (state.phase !== 'lobby') throw new Failure(409, 'A partida já começou. Entre na próxima.')
    if (!seat(state, userId)) throw new Failure(409, `A cidade está cheia: cabem ${PLAYERS_MAX} moradores`)
  })
  rooms.post('/leave', unseat)
  rooms.post('/start', (room, userId) => {
    mustHostIn('lobby', room, userId)
    if (room.state.players.length < PLAYERS_MIN) throw new Failure(409, `Precisa de ${PLAYERS_MIN} moradores`)
    startGame(room)
  })
  rooms.post('/again', (room, userId) => {
    mustHostIn('end', room, userId)
    room.state = newGame(room.state.config)
    for (const id of room.people) seat(room.state, id)
  })

  rooms.post('/night', (room, userId, { body }) => {
    const { target } = check(cityNightSchema, body)
    const { state: game } = room
    mustLiveIn('night', game, userId)
    mustPick(room, userId, target)
    game.picks.delete(userId)
    game.picks.set(userId, target)
    if (playerOf(game, userId)?.role === 'detetive')
      game.checks.push({ id: target, killer: playerOf(game, target)?.role === 'assassino', day: game.day })
    hurry(room)
  })
  rooms.post('/skip', (room, userId) => {
    mustLiveIn('day', room.state, userId)
    if (!room.state.skips.delete(userId)) room.state.skips.add(userId)
    hurry(room)
  })
  rooms.post('/vote', (room, userId, { body }) => {
    const { target } = check(cityVoteSchema, body)
    mustLiveIn('vote', room.state, userId)
    if (target !== NOBODY_TARGET) mustPick(room, userId, target)
    room.state.votes.set(userId, target)
    hurry(room)
  })
}

function mustLiveIn(phase: CityPhase, game: CityGame, userId: string): void {
  if (game.phase !== phase) throw new Failure(409, 'Agora não é hora disso')
  if (!playerOf(game, userId)?.alive) throw new Failure(403, 'Só quem está vivo na partida pode fazer isso')
}

function mustPick(room: CityRoom, userId: string, target: string): void {
  if (!targetsOf(room, userId).includes(target)) throw new Failure(400, 'Você não pode escolher essa pessoa')
}
