/*
 * Keeps one mines game per person in memory and plays it over three routes: start, reveal and cash
 * out. The chips go through the ledger: `stake` takes them at the start, and `settle` pays when a
 * mine is hit, when the person cashes out or when no free cell is left. The status leaves
 * 'playing' once and doesn't return, so a later move only reads the field. The routes and the
 * state entry build their answers from the same `view`, which hides the board until the game is
 * over.
 */
import { MINES_CELLS, minesMultiplier, worthAt } from '#shared/casino/games.ts'
import type { MinesGame } from '#shared/casino/records.ts'
import { revealMineSchema, startMinesSchema } from '#shared/protocol/requests/casino.ts'
import { shuffled } from '#shared/random.ts'
import type { App } from '../core/app.ts'
import { check, Failure } from '../core/failure.ts'
import { purseOf } from '../wallet/wallet.ts'
import { type Bet, settle, stake } from './ledger.ts'
import { addToState } from './state.ts'

interface Field {
  bet: Bet
  status: MinesGame['status']
  /** Where the mines lie. Secret until the end. */
  board: number[]
  revealed: number[]
  payout: number | null
}

const ALL_CELLS = Array.from({ length: MINES_CELLS }, (_, cell) => cell)

export default function mines(app: App): void {
  /** Each person's last game, played or over. */
  const fields = new Map<string, Field>()

  function view({ bet, status, board, revealed, payout }: Field): MinesGame {
    // Cells without a mine that are still closed. At 0 there is no further step, so `next` below
    // repeats the current multiplier.
    const safeLeft = MINES_CELLS - board.length - revealed.length
    const multiplier = revealed.length ? minesMultiplier(board.length, revealed.length) : 1
    return {
      id: bet.id,
      status,
      bet: bet.amount,
      mines: board.length,
      revealed,
      board: status === 'playing' ? null : board,
      multiplier,
      next: safeLeft ? minesMultiplier(board.length, revealed.length + 1) : multiplier,
      payout,
    }
  }
  const answer = (field: Field): MinesGame => ({
    ...view(field),
    coins: purseOf(app, field.bet.userId)?.chips ?? 0,
  })

  // A new game replaces the old one in the map, so the id of an earlier game ends in the 409, as
  // does any id from a person without a game.
  function fieldOf(userId: string, id: string): Field {
    const field = fields.get(userId)
    if (field?.bet.id !== id) throw new Failure(409, 'Esse jogo já acabou. Comece outro')
    return field
  }

  function cashOut(field: Field): void {
    const { multiplier } = view(field)
    field.status = 'cashed'
    // The payout kept is what the ledger really paid, cut down to cents, not the raw product.
    field.payout = settle(app, field.bet, worthAt(field.bet.amount, multiplier), multiplier)
  }

  addToState(app, (userId) => {
    const field = fields.get(userId)
    return { mines: field && view(field) }
  })

  app.routes.post('/bets/mines', ({ me, body }) => {
    const { bet: amount, mines: count } = check(startMinesSchema, body)
    if (fields.get(me.id)?.status === 'playing')
      throw new Failure(409, 'Você já tem um jogo aberto. Termine-o primeiro')
    // Stakes before anything is stored: if this throws, the person's last game stays as it was.
    const bet = stake(app, { userId: me.id, game: 'mines', amount })
    const board = shuffled(app.random, ALL_CELLS).slice(0, count)
    const field: Field = { bet, status: 'playing', board, revealed: [], payout: null }
    fields.set(me.id, field)
    return answer(field)
  })

  // Asked again after an answer that was lost, a move changes nothing and tells how the game stands.
  app.routes.post('/bets/mines/:id/reveal', ({ me, params, body }) => {
    const field = fieldOf(me.id, params.id)
    const { cell } = check(revealMineSchema, body)
    if (field.status !== 'playing' || field.revealed.includes(cell)) return answer(field)
    if (field.board.includes(cell)) {
      field.status = 'lost'
      field.payout = settle(app, field.bet, 0)
    } else {
      // A new array instead of a push, as `view` hands out the list itself and earlier answers
      // must not change.
      field.revealed = [...field.revealed, cell]
      // With the last free cell open nothing is left to risk, so the game cashes out by itself.
      if (field.revealed.length + field.board.length === MINES_CELLS) cashOut(field)
    }
    return answer(field)
  })

  app.routes.post('/bets/mines/:id/cashout', ({ me, params }) => {
    const field = fieldOf(me.id, params.id)
    if (field.status !== 'playing') return answer(field)
    if (!field.revealed.length) throw new Failure(409, 'Abra pelo menos uma casa antes de sacar')
    cashOut(field)
    return answer(field)
  })
}
