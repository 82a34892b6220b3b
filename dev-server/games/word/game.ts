import type { ActivityView } from '#shared/call-games/activities.ts'
import type {
  WatchedGrid,
  WordConfig,
  WordPhase,
  WordRecapEntry,
  WordView,
} from '#shared/call-games/word-view.ts'
import { WORD_RULES, type WordPower } from '#shared/call-games/word.ts'
import { shuffled } from '#shared/random.ts'
import type { Room } from '../../activities/room.ts'
import { addToRanking } from './ranking.ts'

/** Lets the last row turn over before the reveal. */
const LAST_ROW_MS = 3000

export interface WordGame {
  phase: WordPhase
  config: WordConfig
  players: string[]
  /** Scores, powers and grids outlive a player's leaving: coming back brings no fresh rows. */
  scores: Map<string, number>
  powers: Map<string, WordPower[]>
  grids: Map<string, WatchedGrid>
  schedule: string[]
  turn: number
  /** As its chooser typed it. */
  word: string
  recap: WordRecapEntry[]
  endsAt: number | null
  /** Every grid is done, and the reveal is about to come. */
  isClosing: boolean
  cancelTimer?: () => void
}

export type WordRoom = Room<WordGame>

export const newGame = (
  config: WordConfig = { rounds: 1, seconds: 120, specials: false },
  players: string[] = [],
): WordGame => ({
  phase: 'lobby',
  config,
  players,
  scores: new Map(),
  powers: new Map(),
  grids: new Map(),
  schedule: [],
  turn: -1,
  word: '',
  recap: [],
  endsAt: null,
  isClosing: false,
})

export const chooserOf = (game: WordGame): string => game.schedule[game.turn]

/** The grids of those who still play. */
export const gridsOf = ({ players, grids }: WordGame): WatchedGrid[] =>
  players.flatMap((id) => grids.get(id) ?? [])

export function viewOf(
  { state: game, hostId }: WordRoom,
  readerId: string,
): Omit<WordView, keyof ActivityView> {
  const { phase, config, schedule, turn, word, endsAt } = game
  const chooserId = chooserOf(game)
  const isWatching = phase === 'play' && readerId === chooserId
  const grid = gridsOf(game).find(({ id }) => id === readerId)
  return {
    phase,
    hostId,
    config,
    schedule,
    turn,
    chooserId,
    endsAt,
    players: game.players.map((id) => ({ id, score: phase === 'end' ? (game.scores.get(id) ?? 0) : 0 })),
    powers: game.powers.get(readerId) ?? [],
    len: word.length || undefined,
    word: isWatching || phase === 'reveal' ? word : undefined,
    mine: grid && { rows: grid.rows, done: grid.done, solved: grid.solved },
    board: isWatching ? gridsOf(game) : undefined,
    recap: phase === 'end' ? game.recap : undefined,
  }
}

function beginPhase(room: WordRoom, phase: WordPhase, ms?: number, then?: (room: WordRoom) => void): void {
  const { state: game, app } = room
  game.cancelTimer?.()
  room.forgetThoughts()
  game.phase = phase
  game.endsAt = ms ? app.clock.now() + ms : null
  game.cancelTimer = ms && then ? room.after(ms, () => then(room)) : undefined
}

export function startGame(room: WordRoom): void {
  const { state: game, app } = room
  const order = shuffled(app.random, game.players)
  game.schedule = Array.from({ length: game.config.rounds }, () => order).flat()
  nextTurn(room)
}

function nextTurn(room: WordRoom): void {
  const { state: game } = room
  Object.assign(game, { turn: game.turn + 1, word: '', grids: new Map(), isClosing: false })
  if (game.turn === game.schedule.length) {
    addToRanking(room)
    beginPhase(room, 'end')
  } else if (game.players.includes(chooserOf(game)))
    beginPhase(room, 'choose', WORD_RULES.CHOOSE_MS, passTurn)
  else passTurn(room)
}

export function passTurn(room: WordRoom): void {
  room.state.recap.push({ chooserId: chooserOf(room.state), word: null, results: [] })
  nextTurn(room)
}

export function beginGuessing(room: WordRoom, word: string): void {
  const { state: game } = room
  game.word = word
  beginPhase(room, 'play', game.config.seconds * 1000, reveal)
  for (const userId of game.players) dealGrid(game, userId)
}

function dealGrid(game: WordGame, id: string): void {
  if (game.phase !== 'play' || game.isClosing || id === chooserOf(game) || game.grids.has(id)) return
  game.grids.set(id, { id, rows: [], done: false, solved: false, draft: '', cur: 0 })
}

export function closeIfAllDone(room: WordRoom): void {
  const { state: game } = room
  if (game.isClosing || gridsOf(game).some(({ done }) => !done)) return
  game.isClosing = true
  game.cancelTimer?.()
  game.cancelTimer = room.after(LAST_ROW_MS, () => reveal(room))
}

function recordTurn(game: WordGame): void {
  const results = gridsOf(game).map(({ id, solved, rows }) => ({ id, rows: solved ? rows.length : null }))
  game.recap.push({ chooserId: chooserOf(game), word: game.word, results })
}

function reveal(room: WordRoom): void {
  recordTurn(room.state)
  beginPhase(room, 'reveal', WORD_RULES.REVEAL_MS, nextTurn)
}

/** False when the table is full. */
export function seat(game: WordGame, userId: string): boolean {
  if (game.players.includes(userId)) return true
  if (game.players.length >= WORD_RULES.PLAYERS_MAX) return false
  game.players.push(userId)
  dealGrid(game, userId)
  return true
}

export function unseat(room: WordRoom, userId: string): void {
  const { state: game } = room
  // The podium stands, whoever goes home first.
  if (game.phase === 'end' || !game.players.includes(userId)) return
  game.players = game.players.filter((id) => id !== userId)
  if (game.phase === 'lobby') return
  if (game.players.length < WORD_RULES.PLAYERS_MIN) {
    if (game.phase === 'play') recordTurn(game)
    room.note('O jogo acabou: ficou pouca gente.')
    beginPhase(room, 'end')
  } else if (game.phase === 'choose' && userId === chooserOf(game)) passTurn(room)
  else if (game.phase === 'play') closeIfAllDone(room)
}
