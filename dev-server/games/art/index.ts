import * as z from 'zod'
import {
  type ArtMove,
  type ArtPhase,
  type ArtPlayer,
  type ArtView,
  isStepPhase,
  isTurnPhase,
} from '#shared/call-games/art-view.ts'
import { ART_DEFAULT_SECONDS, ART_RULES } from '#shared/call-games/drawing.ts'
import { integer, plain, trimmed } from '#shared/protocol/fields.ts'
import {
  artConfigSchema,
  artGuessSchema,
  artPickSchema,
  drawingSchema,
  drawSchema,
} from '#shared/protocol/requests/drawing.ts'
import { addChunk } from '../../activities/board.ts'
import { activityRooms } from '../../activities/rooms.ts'
import type { App } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { mustHostIn, playerName } from '../moves.ts'
import { type ArtGame, type ArtRoom, beginPhase, newGame, playerOf, present } from './game.ts'
import { planHouseMoves } from './house.ts'
import { chainView, collectAnswers, settleStep, showNextEntry, startChains } from './phone.ts'
import { beginDrawing, nextTurn, openLetter, reveal, say, settleTurn, turnView } from './turns.ts'

const { PLAYERS_MIN, PLAYERS_MAX, PHRASE_MAX } = ART_RULES
const SILENT = { silent: true }
const openSchema = artConfigSchema.pick({ mode: true }).partial()
const textSchema = z.object({ text: trimmed(0, PHRASE_MAX) })
const padSchema = z.object({ drawing: drawingSchema })

type ArtRooms = ReturnType<typeof activityRooms<ArtGame, ArtView>>

export function art(app: App): void {
  const rooms = activityRooms<ArtGame, ArtView>(app, 'art', {
    start({ body }) {
      const { mode = 'classico' } = check(openSchema, body)
      return newGame({ mode, category: 0, seconds: ART_DEFAULT_SECONDS[mode], target: ART_RULES.TARGETS[0] })
    },
    view: ({ state: game, hostId }, readerId) => ({
      hostId,
      phase: game.phase,
      config: game.config,
      players: game.players,
      endsAt: game.endsAt,
      ...(game.turn && turnView(game, game.turn, readerId)),
      ...(game.chains && chainView(game, game.chains, readerId)),
    }),
    entered({ state: game }, userId) {
      // A phone chain has no button to join: who comes back gets their place again.
      if (game.phase === 'lobby' || (game.chains && hasPlace(game, userId))) seat(game, userId)
    },
    left: unseat,
    changed: planHouseMoves,
    loaded: ({ state }) => ({ strokes: state.strokes }),
    fone: ({ state }) => state.config.mode === 'fone',
  })
  addLobby(rooms)
  addTurnMoves(rooms)
  addChainMoves(rooms)
}

const hasPlace = (game: ArtGame, userId: string) => game.players.some(({ id }) => id === userId)

/** False when the table is full. */
function seat({ players }: ArtGame, userId: string): boolean {
  const known = players.find(({ id }) => id === userId)
  if (known) known.gone = false
  else if (players.length >= PLAYERS_MAX) return false
  else players.push({ id: userId, score: 0, got: false, gone: false, gain: 0 })
  return true
}

function unseat(room: ArtRoom, userId: string): void {
  const { state: game } = room
  if (game.phase === 'lobby') game.players = game.players.filter(({ id }) => id !== userId)
  const player = playerOf(game, userId)
  if (!player) return
  player.gone = true
  game.turn?.skips.delete(userId)
  if (!isTurnPhase(game.phase) && !isStepPhase(game.phase)) return
  if (present(game).length >= PLAYERS_MIN) return game.chains ? settleStep(room) : settleTurn(room)
  if (game.chains) collectAnswers(game)
  room.note('O jogo acabou: ficou pouca gente.')
  beginPhase(room, 'end')
}

function mustPlay(game: ArtGame, userId: string): ArtPlayer {
  const player = playerOf(game, userId)
  if (!player) throw new Failure(403, 'Entre no jogo primeiro')
  return player
}

function addLobby(rooms: ArtRooms): void {
  rooms.put('/config', (room, userId, { body }) => {
    mustHostIn('lobby', room, userId)
    room.state.config = check(artConfigSchema, body)
  })
  rooms.post('/join', ({ state: game }, userId) => {
    if (game.phase === 'end') throw new Failure(409, 'Essa partida já acabou')
    if (game.chains && !hasPlace(game, userId))
      throw new Failure(409, 'As correntes já começaram. Entre na próxima.')
    if (!seat(game, userId)) throw new Failure(409, `O jogo está cheio: cabem ${PLAYERS_MAX} pessoas`)
  })
  rooms.post('/leave', unseat)
  rooms.post('/start', (room, userId) => {
    mustHostIn('lobby', room, userId)
    if (room.state.players.length < PLAYERS_MIN)
      throw new Failure(409, `Precisa de pelo menos ${PLAYERS_MIN} pessoas`)
    if (room.state.config.mode === 'fone') startChains(room)
    else nextTurn(room)
  })
  rooms.post('/again', (room, userId) => {
    mustHostIn('end', room, userId)
    room.state = newGame(room.state.config, room.state.feedLines)
    for (const id of room.people) seat(room.state, id)
  })
}

function mustDrawIn(phase: ArtPhase, game: ArtGame, userId: string): void {
  if (game.phase !== phase || game.turn?.drawerId !== userId) throw new Failure(409, 'Não é a sua vez')
}

function addTurnMoves(rooms: ArtRooms): void {
  rooms.post('/pick', (room, userId, { body }) => {
    mustDrawIn('choose', room.state, userId)
    beginDrawing(room, room.state.turn!.choices[check(artPickSchema, body).i])
  })
  rooms.post('/hint', (room, userId) => {
    mustDrawIn('draw', room.state, userId)
    if (!openLetter(room)) throw new Failure(409, 'Acabaram as dicas desta palavra')
  })
  rooms.post('/skip', (room, userId) => {
    const { phase, turn } = room.state
    mustPlay(room.state, userId)
    if (!turn || (phase !== 'choose' && phase !== 'draw')) throw new Failure(409, 'Essa vez já acabou')
    if (userId === turn.drawerId) return reveal(room, `${playerName(room.app, userId)} passou a vez.`)
    if (!turn.skips.delete(userId)) turn.skips.add(userId)
    settleTurn(room)
  })
  rooms.post('/guess', (room, userId, { body }) =>
    say(room, mustPlay(room.state, userId), check(artGuessSchema, body).text),
  )

  /** The drawer's paper has changed already, and would get the change twice. */
  const onPaper = (suffix: string, change: (room: ArtRoom, userId: string, body: unknown) => ArtMove) =>
    rooms.post(
      suffix,
      (room, userId, { body }) => {
        mustDrawIn('draw', room.state, userId)
        const others = room.people.filter((id) => id !== userId)
        room.send(change(room, userId, body), others)
        planHouseMoves(room)
      },
      SILENT,
    )
  onPaper('/draw', ({ state }, u, body) => {
    const stroke = { ...check(drawSchema, body), u }
    if (!addChunk(state.strokes, stroke)) throw new Failure(409, 'O papel está cheio')
    return { t: 'draw', s: stroke }
  })
  onPaper('/undo', ({ state }, _, body) => {
    const { id } = check(z.object({ id: plain(1, 16) }), body)
    state.strokes = state.strokes.filter((stroke) => stroke.id !== id)
    return { t: 'undo', id }
  })
  onPaper('/clear', ({ state }) => {
    state.strokes = []
    return { t: 'clear' }
  })
}

function mustBeInStep(game: ArtGame, userId: string): ArtPlayer {
  if (!isStepPhase(game.phase)) throw new Failure(409, 'Essa etapa já acabou')
  return mustPlay(game, userId)
}

/** An empty answer leaves the one before it standing. */
function keepAnswer(game: ArtGame, userId: string, body: unknown): void {
  const answer = (game.phase === 'pdraw' ? padSchema : textSchema).safeParse(body).data
  // Texts and drawings take turns, so what comes late never fits the next step.
  if (!answer) throw new Failure(400, 'Essa resposta não serve para esta etapa')
  if (('text' in answer ? answer.text : answer.drawing).length) game.chains!.answers.set(userId, answer)
}

function addChainMoves(rooms: ArtRooms): void {
  rooms.post(
    '/draft',
    ({ state: game }, userId, { body }) => {
      if (!mustBeInStep(game, userId).got) keepAnswer(game, userId, body)
    },
    SILENT,
  )
  rooms.post('/submit', (room, userId, { body }) => {
    const player = mustBeInStep(room.state, userId)
    keepAnswer(room.state, userId, body)
    player.got = true
    settleStep(room)
  })
  rooms.post('/unsubmit', ({ state }, userId) => {
    mustBeInStep(state, userId).got = false
  })
  rooms.post('/album', (room, userId, { body }) => {
    room.mustHost(userId)
    const { phase, chains } = room.state
    if (!chains || isStepPhase(phase)) throw new Failure(409, 'O álbum ainda não está pronto')
    const { chain } = check(z.object({ chain: integer(0, chains.entries.length - 1).optional() }), body)
    if (chain !== undefined) Object.assign(chains, { chain, shown: 1 })
    else if (phase === 'album') showNextEntry(room)
  })
}
