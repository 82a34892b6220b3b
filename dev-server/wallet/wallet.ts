import { areaState, type App } from '../core/app.ts'
import { Failure } from '../core/failure.ts'

export type Currency = 'coins' | 'chips'
export type Purse = Record<Currency, number>

/** A change of one person's money: above zero they get it, below they pay it. */
export interface Move extends Partial<Purse> {
  userId: string
  /** The coins float up beside the pet. For a gain that no answer shows. */
  announce?: boolean
}

const CURRENCIES = ['coins', 'chips'] as const
const TOO_FEW = { coins: 'Você não tem moedas suficientes', chips: 'Você não tem fichas suficientes' }

/** In cents, by person. */
const purses = areaState(() => new Map<string, Purse>())

function toCents(amount: number): number {
  const cents = Math.round(amount * 100)
  if (!Number.isSafeInteger(cents)) throw new Failure(400, 'Esse valor não é válido')
  return cents
}

/** A purse comes with the pet. One that is already there stays as it is. */
export function openPurse(app: App, userId: string, coins = 0, chips = 0): void {
  if (!purses(app).has(userId)) purses(app).set(userId, { coins: toCents(coins), chips: toCents(chips) })
}

export function purseOf(app: App, userId: string): Purse | undefined {
  const cents = purses(app).get(userId)
  return cents && { coins: cents.coins / 100, chips: cents.chips / 100 }
}

/** The only way in which coins and chips change: every move is made, or none. */
export function transact(app: App, ...moves: Move[]): void {
  const after = new Map<string, Purse & { gained: number }>()
  for (const { userId, coins = 0, chips = 0, announce } of moves) {
    const purse = purses(app).get(userId)
    if (!purse) throw new Failure(409, 'Você ainda não tem um mascote para guardar suas moedas')
    const next = after.get(userId) ?? { ...purse, gained: 0 }
    next.coins += toCents(coins)
    next.chips += toCents(chips)
    if (announce && coins > 0) next.gained += toCents(coins)
    // At each move, so that a prize can't pay for its own stake.
    for (const currency of CURRENCIES) if (next[currency] < 0) throw new Failure(409, TOO_FEW[currency])
    after.set(userId, next)
  }
  for (const [userId, { coins, chips, gained }] of after) {
    const before = purses(app).get(userId)!
    purses(app).set(userId, { coins, chips })
    if (coins !== before.coins)
      app.gateway.send([userId], 'PET_COINS', { coins: coins / 100, ...(gained && { gained: gained / 100 }) })
    if (chips !== before.chips) app.gateway.send([userId], 'PET_CHIPS', { chips: chips / 100 })
  }
}

function notNegative(amount: number): number {
  if (amount < 0) throw new Failure(400, 'O valor não pode ser negativo')
  return amount
}

export function charge(app: App, userId: string, amount: number, currency: Currency = 'coins'): void {
  transact(app, { userId, [currency]: -notNegative(amount) })
}

export function pay(app: App, userId: string, amount: number, currency: Currency = 'coins'): void {
  transact(app, { userId, [currency]: notNegative(amount) })
}
