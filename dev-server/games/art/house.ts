import { accentFold } from '#shared/accents.ts'
import type { ArtTask, StepAnswer } from '#shared/call-games/art-view.ts'
import type { Stroke } from '#shared/call-games/drawing.ts'
import { pickOne } from '#shared/random.ts'
import { realPeople } from '../../house/players.ts'
import { DRAWINGS } from './drawings.ts'
import { type ArtRoom, playerOf } from './game.ts'
import { taskOf } from './phone.ts'
import { judgeGuess } from './rules.ts'
import type { Turn } from './turns.ts'
import { ART_WORDS } from './words.ts'

const PIECE_NUMBERS = 10
const PIECE_MS = [70, 110] as const
const PEN_LIFT_MS = [400, 900] as const
const STROKES_BEFORE_GUESSING = 3
const WRONG_GUESS_MS = [2000, 14_000] as const
const HIT = { chance: 2 / 3, from: 0.4, to: 0.9, soonestMs: 2000 }
const STEP_MS = [4000, 12_000] as const

const SENTENCES = [
  'Uma capivara pilotando um foguete',
  'Vovó ganhando o campeonato de skate',
  'Um gato vendendo sorvete na praia',
  'Dinossauro tentando amarrar o tênis',
  'Um peixe com medo de água',
  'O sol usando guarda-chuva',
  'Fantasma lavando o próprio lençol',
  'Uma coxinha fugindo da festa',
  'Polvo tocando oito pandeiros',
  'Um pirata enjoado no barco',
  'Girafa presa no elevador',
  'Um robô regando uma flor',
]

export function planHouseMoves(room: ArtRoom): void {
  const { state: game, app } = room
  const playing = room.housePlayers.filter((userId) => playerOf(game, userId))
  if (game.turn && (game.phase === 'choose' || game.phase === 'draw')) planTurn(room, game.turn, playing)
  for (const userId of playing) {
    const task = taskOf(game, userId)
    if (task && !playerOf(game, userId)?.got)
      room.think(userId, () => room.play(userId, '/submit', answerTo(task, app.random)), ...STEP_MS)
  }
}

function planTurn(room: ArtRoom, turn: Turn, playing: string[]): void {
  const { state: game, app } = room
  const { drawerId, planned, skips } = turn
  const guessers = playing.filter((userId) => userId !== drawerId)
  if (realPeople(app, skips).length) {
    for (const userId of guessers.filter((id) => !skips.has(id)))
      room.think(`skip ${userId}`, () => room.play(userId, '/skip'))
  }
  if (playing.includes(drawerId) && game.phase === 'choose')
    room.think(drawerId, () => room.play(drawerId, '/pick', { i: 0 }))
  if (game.phase !== 'draw') return

  if (playing.includes(drawerId) && !planned.drawing) {
    planned.drawing = true
    drawOn(room, drawerId, DRAWINGS.find(({ word }) => word === turn.word)!.strokes)
  }
  if (game.strokes.length >= STROKES_BEFORE_GUESSING && !planned.guesses) {
    planned.guesses = true
    for (const userId of guessers) planGuesses(room, userId, turn.word)
  }
}

/** Piece by piece, as a hand would. `from` is how far the first stroke has come. */
function drawOn(room: ArtRoom, userId: string, strokes: Stroke[], from = 0): void {
  const [stroke, ...rest] = strokes
  if (!stroke) return
  const to = from + PIECE_NUMBERS
  function drawPiece(): void {
    room.play(userId, '/draw', { ...stroke, p: stroke.p.slice(from, to) })
    if (to < stroke.p.length) drawOn(room, userId, strokes, to)
    else drawOn(room, userId, rest)
  }
  const [shortestMs, longestMs] = from ? PIECE_MS : PEN_LIFT_MS
  room.think(userId, drawPiece, shortestMs, longestMs)
}

function planGuesses(room: ArtRoom, userId: string, word: string): void {
  const { state: game, app } = room
  const guess = (text: string) => () => playerOf(game, userId)?.got || room.play(userId, '/guess', { text })
  const wrong = ART_WORDS[game.config.category].filter((other) => judgeGuess(other, word) === 'miss')
  for (let tries = pickOne(app.random, [1, 2]); tries > 0; tries--)
    room.think(`wrong ${userId} ${tries}`, guess(pickOne(app.random, wrong)), ...WRONG_GUESS_MS)
  if (app.random() >= HIT.chance) return
  const leftMs = game.endsAt! - app.clock.now()
  const msUntil = (share: number) =>
    Math.max(HIT.soonestMs, leftMs - (1 - share) * game.config.seconds * 1000)
  room.think(`hit ${userId}`, guess(word), msUntil(HIT.from), msUntil(HIT.to))
}

/** They draw what a sentence names if they can, and know their own drawings again. */
function answerTo({ kind, prompt = '', drawing }: ArtTask, random: () => number): StepAnswer {
  if (kind === 'draw') {
    const named = DRAWINGS.find(({ word }) =>
      new RegExp(`\\b${accentFold(word)}\\b`).test(accentFold(prompt)),
    )
    return { drawing: (named ?? pickOne(random, DRAWINGS)).strokes }
  }
  const known = DRAWINGS.find(({ strokes }) => strokes[0].id === drawing?.[0]?.id)
  return { text: known?.caption ?? pickOne(random, SENTENCES) }
}
