import { accentFold } from '#shared/accents.ts'
import { checkWordPlausible } from '#shared/call-games/word-check.ts'
import type { WatchedGrid, WordGuessAnswer, WordMove, WordView } from '#shared/call-games/word-view.ts'
import { WORD_POWERS, WORD_RULES, type WordPower } from '#shared/call-games/word.ts'
import {
  wordConfigSchema,
  wordGuessSchema,
  wordPickSchema,
  wordPowerSchema,
  wordTypingSchema,
} from '#shared/protocol/requests/call-games.ts'
import { pickOne } from '#shared/random.ts'
import { activityRooms } from '../../activities/rooms.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { mustHostIn } from '../moves.ts'
import {
  beginGuessing,
  chooserOf,
  closeIfAllDone,
  gridsOf,
  newGame,
  passTurn,
  seat,
  startGame,
  unseat,
  viewOf,
  type WordGame,
  type WordRoom,
} from './game.ts'
import { planHouseMoves } from './house.ts'
import { rankingOf, seedRanking } from './ranking.ts'
import { CHOOSER_POINTS, markGuess, solverPoints } from './rules.ts'

export function word(app: App): void {
  const rooms = activityRooms<WordGame, WordView>(app, 'word', {
    start: () => newGame(),
    view: viewOf,
    entered: ({ state }, userId) => {
      if (state.phase === 'lobby') seat(state, userId)
    },
    left: unseat,
    changed: planHouseMoves,
  })
  seedRanking(app)

  rooms.get('/ranking', ({ channelId }) => rankingOf(app, channelId), { silent: true })
  rooms.put('/config', (room, userId, { body }) => {
    mustHostIn('lobby', room, userId)
    room.state.config = check(wordConfigSchema, body)
  })
  rooms.post('/join', ({ state }, userId) => {
    if (state.phase === 'end') throw new Failure(409, 'Essa partida já acabou')
    if (!seat(state, userId))
      throw new Failure(409, `O jogo está cheio: cabem ${WORD_RULES.PLAYERS_MAX} pessoas`)
  })
  rooms.post('/leave', unseat)
  rooms.post('/start', (room, userId) => {
    mustHostIn('lobby', room, userId)
    const { PLAYERS_MIN } = WORD_RULES
    if (room.state.players.length < PLAYERS_MIN) throw new Failure(409, `Precisa de ${PLAYERS_MIN} pessoas`)
    startGame(room)
  })
  rooms.post('/again', (room, userId) => {
    mustHostIn('end', room, userId)
    const { config, players } = room.state
    room.state = newGame(
      config,
      players.filter((id) => room.people.includes(id)),
    )
  })

  rooms.post('/pick', (room, userId, { body }) => {
    mustChoose(room.state, userId)
    const picked = checkWordPlausible(check(wordPickSchema, body).w)
    if (!picked.ok) throw new Failure(400, picked.why)
    beginGuessing(room, picked.word)
  })
  rooms.post('/pass', (room, userId) => {
    mustChoose(room.state, userId)
    passTurn(room)
  })
  rooms.post('/guess', (room, userId, { body }) =>
    guess(room, userId, check(wordGuessSchema, body).w.toLowerCase()),
  )
  rooms.post('/power', (room, userId, { body }) => throwPower(room, userId, check(wordPowerSchema, body).k))
  // Without a view, which would wipe the typing marks.
  rooms.post(
    '/type',
    (room, userId, { body }) => {
      const { d: draft, c: cur } = check(wordTypingSchema, body)
      Object.assign(openGridOf(room.state, userId), { draft, cur })
      const watcher = room.people.filter((id) => id === chooserOf(room.state))
      room.send<WordMove>({ t: 'type', u: userId, d: draft, c: cur }, watcher)
    },
    { silent: true },
  )
}

function mustChoose(game: WordGame, userId: string): void {
  if (game.phase !== 'choose' || userId !== chooserOf(game))
    throw new Failure(409, 'Não é a sua vez de escolher')
}

function openGridOf(game: WordGame, userId: string): WatchedGrid {
  const grid = gridsOf(game).find(({ id }) => id === userId)
  if (game.phase !== 'play' || !grid || grid.done) throw new Failure(409, 'Agora não dá para chutar')
  return grid
}

function guess(room: WordRoom, userId: string, letters: string): WordGuessAnswer {
  const { state: game } = room
  const grid = openGridOf(game, userId)
  const secret = accentFold(game.word)
  const solved = letters === secret
  if (letters.length !== secret.length) throw new Failure(400, `A palavra tem ${secret.length} letras`)
  if (!solved && !checkWordPlausible(letters).ok) throw new Failure(400, 'Não conheço essa palavra')

  const row = { w: letters, m: markGuess(letters, secret) }
  const rows = [...grid.rows, row]
  const done = solved || rows.length === WORD_RULES.ROWS
  if (solved) {
    const earlier = [...game.grids.values()].filter((other) => other.solved).length
    addPoints(game, userId, solverPoints(earlier, rows.length))
    addPoints(game, chooserOf(game), CHOOSER_POINTS)
  }
  Object.assign(grid, { rows, done, solved, draft: '', cur: 0 })
  const power = row.m.includes('g') ? drawPower(room, userId) : undefined
  closeIfAllDone(room)
  return { row, done, solved, power, word: solved ? game.word : undefined }
}

function addPoints({ scores }: WordGame, userId: string, points: number): void {
  scores.set(userId, (scores.get(userId) ?? 0) + points)
}

function drawPower({ state: { config, powers }, app }: WordRoom, userId: string): WordPower | undefined {
  const held = powers.get(userId) ?? []
  if (!config.specials || held.length >= WORD_RULES.POWERS_MAX || app.random() >= WORD_RULES.POWER_CHANCE)
    return
  const { id } = pickOne(app.random, WORD_POWERS)
  powers.set(userId, [...held, id])
  return id
}

function throwPower(room: WordRoom, userId: string, power: WordPower): { hit: number } {
  const { state: game } = room
  const held = game.powers.get(userId) ?? []
  if (game.phase !== 'play' || !game.players.includes(userId))
    throw new Failure(409, 'Agora não dá para usar poderes')
  if (!held.includes(power)) throw new Failure(409, 'Você não tem esse poder')
  game.powers.set(userId, held.toSpliced(held.indexOf(power), 1))
  const victims = gridsOf(game).flatMap(({ id, done }) => (done || id === userId ? [] : id))
  room.send<WordMove>({ t: 'power', k: power, from: userId }, victims)
  return { hit: victims.length }
}
