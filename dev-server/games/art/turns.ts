// The guessing modes: one draws, the others guess.
import type { ArtMove, ArtPlayer, ArtView } from '#shared/call-games/art-view.ts'
import { ART_RULES } from '#shared/call-games/drawing.ts'
import { pickOne, shuffled } from '#shared/random.ts'
import { isHousePlayer } from '../../house/players.ts'
import { playerName } from '../moves.ts'
import { DRAWINGS } from './drawings.ts'
import { addToFeed, type ArtGame, type ArtRoom, beginPhase, inPhaseAfter, playerOf, present } from './game.ts'
import { hintsMaxOf, hitPoints, judgeGuess, lettersOf, maskOf } from './rules.ts'
import { ART_WORDS } from './words.ts'

const CHOICES = 3
/** The shares of the time at which the classic mode opens a letter. */
const HINT_MOMENTS = [0.5, 0.7, 0.85]

export interface Turn {
  number: number
  drawerId: string
  choices: string[]
  /** Empty until it is picked. */
  word: string
  /** The places of the letters that hints have opened. */
  opened: number[]
  skips: Set<string>
  /** The house players have decided what they will draw and guess. */
  planned: { drawing?: boolean; guesses?: boolean }
}

const guessers = (game: ArtGame) => present(game).filter(({ id }) => id !== game.turn?.drawerId)
const skipsNeeded = (game: ArtGame) => Math.floor(guessers(game).length / 2) + 1

export function turnView(game: ArtGame, turn: Turn, readerId: string): Partial<ArtView> {
  const { phase, config } = game
  const isDrawer = readerId === turn.drawerId
  return {
    turn: turn.number,
    drawerId: turn.drawerId,
    choices: isDrawer && phase === 'choose' ? turn.choices : undefined,
    word: ((isDrawer || phase === 'reveal') && turn.word) || null,
    mask: maskOf(turn.word, turn.opened),
    hints: turn.opened.length,
    hintsMax: hintsMaxOf(turn.word, config.mode),
    mySkip: turn.skips.has(readerId),
    skipVotes: turn.skips.size,
    skipNeeded: skipsNeeded(game),
  }
}

/** Words not drawn yet; when their list runs out, real people get others and house players repeat theirs. */
function offerWords({ app, state: { config, drawn } }: ArtRoom, drawerId: string): string[] {
  const fresh = (words: string[]) => shuffled(app.random, words).filter((word) => !drawn.includes(word))
  const drawable = DRAWINGS.map(({ word }) => word)
  const words = isHousePlayer(app, drawerId)
    ? [...fresh(drawable), ...shuffled(app.random, drawable)]
    : [...fresh(ART_WORDS[config.category]), ...fresh(ART_WORDS[0])]
  return [...new Set(words)].slice(0, CHOICES)
}

export function nextTurn(room: ArtRoom): void {
  const { state: game } = room
  const { players, config } = game
  const number = (game.turn?.number ?? 0) + 1
  for (const player of players) Object.assign(player, { got: false, gain: 0 })
  if (number > ART_RULES.MAX_TURNS || players.some(({ score }) => score >= config.target))
    return beginPhase(room, 'end')

  const next = players.findIndex(({ id }) => id === game.turn?.drawerId) + 1
  const drawerId = [...players.slice(next), ...players].find(({ gone }) => !gone)!.id
  const choices = offerWords(room, drawerId)
  game.turn = { number, drawerId, choices, word: '', opened: [], skips: new Set(), planned: {} }
  game.strokes = []
  room.send<ArtMove>({ t: 'clear' })
  beginPhase(room, 'choose', ART_RULES.CHOOSE_MS)
  inPhaseAfter(room, ART_RULES.CHOOSE_MS, () => beginDrawing(room, choices[0]))
}

export function beginDrawing(room: ArtRoom, word: string): void {
  const { state: game } = room
  const ms = game.config.seconds * 1000
  game.turn!.word = word
  game.drawn.push(word)
  addToFeed(room, { kind: 'sys', text: `Vez de ${playerName(room.app, game.turn!.drawerId)} desenhar.` })
  beginPhase(room, 'draw', ms)
  inPhaseAfter(room, ms, reveal)
  if (game.config.mode === 'classico')
    for (const share of HINT_MOMENTS) inPhaseAfter(room, Math.round(ms * share), openLetter)
}

/** False when the word takes no more hints. */
export function openLetter({ state: game, app }: ArtRoom): boolean {
  const { word, opened } = game.turn!
  if (opened.length >= hintsMaxOf(word, game.config.mode)) return false
  const hidden = lettersOf(word).filter((at) => !opened.includes(at))
  opened.push(pickOne(app.random, hidden))
  return true
}

export function reveal(room: ArtRoom, why?: string): void {
  if (why) addToFeed(room, { kind: 'sys', text: why })
  beginPhase(room, 'reveal', ART_RULES.REVEAL_MS)
  inPhaseAfter(room, ART_RULES.REVEAL_MS, nextTurn)
}

/** Ends a turn that has nothing more to wait for. */
export function settleTurn(room: ArtRoom): void {
  const { state: game } = room
  if (game.phase !== 'choose' && game.phase !== 'draw') return
  const { drawerId, skips } = game.turn!
  const hits = guessers(game).map(({ got }) => got)
  if (!playerOf(game, drawerId)) reveal(room, `${playerName(room.app, drawerId)} saiu no meio da vez.`)
  else if (skips.size >= skipsNeeded(game)) reveal(room, 'A turma votou para pular.')
  else if (game.config.mode === 'relampago' ? hits.some(Boolean) : hits.every(Boolean)) reveal(room)
}

function award(player: ArtPlayer, points: number): void {
  player.score += points
  player.gain += points
}

export function say(room: ArtRoom, player: ArtPlayer, text: string): void {
  const { state: game } = room
  const line = { kind: 'chat', u: player.id, text } as const
  if (game.phase !== 'draw') return addToFeed(room, line)

  const { word, drawerId, opened } = game.turn!
  const knowing = present(game).flatMap(({ id, got }) => (got || id === drawerId ? id : []))
  if (knowing.includes(player.id)) return addToFeed(room, { ...line, inner: true }, knowing)

  const verdict = judgeGuess(text, word)
  if (verdict === 'hit') {
    const points = hitPoints(game.players.filter(({ got }) => got).length, opened.length)
    player.got = true
    award(player, points.guesser)
    award(playerOf(game, drawerId)!, points.drawer)
    addToFeed(room, { kind: 'hit', u: player.id, text: 'acertou!' })
    settleTurn(room)
  } else if (verdict === 'close' && game.config.mode !== 'sem_dica') {
    // The others would read the word from it.
    addToFeed(room, line, [player.id])
    addToFeed(room, { kind: 'close', u: player.id, text: 'está perto!' }, [player.id])
  } else addToFeed(room, line)
}
