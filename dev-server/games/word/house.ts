import { accentFold } from '#shared/accents.ts'
import type { WordRow } from '#shared/call-games/word-view.ts'
import { pickOne } from '#shared/random.ts'
import { chooserOf, type WordRoom } from './game.ts'
import { markGuess } from './rules.ts'
import { HOUSE_WORDS } from './words.ts'

const CHOOSING_MS = [3000, 7000] as const
/** With the typing, a guess every 8 to 15 s. */
const PONDERING_MS = [7000, 12_500] as const
const KEY_MS = [250, 400] as const
/** A word that they don't know may still occur to them, from this row on and with this chance. */
const HUNCH = { fromRow: 3, chance: 0.4 }

const GUESSES = HOUSE_WORDS.map(accentFold)

export function planHouseMoves(room: WordRoom): void {
  const { state: game, app } = room
  for (const userId of room.housePlayers) {
    if (game.phase === 'choose' && userId === chooserOf(game)) {
      const unused = HOUSE_WORDS.filter((word) => !game.recap.some((turn) => turn.word === word))
      room.think(userId, () => room.play(userId, '/pick', { w: pickOne(app.random, unused) }), ...CHOOSING_MS)
    }
    const grid = game.grids.get(userId)
    if (game.phase !== 'play' || !grid) continue
    if (!grid.done) {
      const begin = () => typeOn(room, userId, nextGuess(grid.rows, accentFold(game.word), app.random), 1)
      room.think(userId, begin, ...PONDERING_MS)
    }
    const [power] = game.powers.get(userId) ?? []
    if (power && !game.isClosing)
      room.think(`power ${userId}`, () => room.play(userId, '/power', { k: power }))
  }
}

function typeOn(room: WordRoom, userId: string, guess: string, typed: number): void {
  if (typed > guess.length) return void room.play(userId, '/guess', { w: guess })
  room.play(userId, '/type', {
    d: guess.slice(0, typed).padEnd(guess.length),
    c: Math.min(typed, guess.length - 1),
  })
  room.think(userId, () => typeOn(room, userId, guess, typed + 1), ...KEY_MS)
}

/** A word that fits their marks so far or, when they know none, one that fits most of them. */
function nextGuess(rows: readonly WordRow[], secret: string, random: () => number): string {
  const untried = GUESSES.filter((word) => word.length === secret.length && !rows.some(({ w }) => w === word))
  const fit = (word: string) => rows.filter(({ w, m }) => markGuess(w, word) === m).length
  const bestFit = Math.max(...untried.map(fit))
  if (bestFit < rows.length && rows.length >= HUNCH.fromRow && random() < HUNCH.chance) return secret
  return pickOne(
    random,
    untried.filter((word) => fit(word) === bestFit),
  )
}
