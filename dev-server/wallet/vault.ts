import { roundCents } from '#shared/numbers.ts'
import { areaState, type App } from '../core/app.ts'
import { charge } from './wallet.ts'

const FIRST_BALANCE = 100_000
/** The first that the balance lies under. */
const LEVELS = [
  { level: 'depleted', under: 1000 },
  { level: 'critical', under: 10_000 },
  { level: 'reduced', under: 30_000 },
] as const

/** The bank's reserves, which are also the casino's. */
export const vault = areaState(() => ({ balance: FIRST_BALANCE }))

export const vaultLevel = (app: App) =>
  LEVELS.find(({ under }) => vault(app).balance < under)?.level ?? 'normal'

export const isCrisis = (app: App): boolean => ['critical', 'depleted'].includes(vaultLevel(app))

export function addToVault(app: App, amount: number): void {
  vault(app).balance = roundCents(vault(app).balance + amount)
}

/** A purchase, at a price that already holds the crisis. Refuses when the coins aren't there. */
export function spend(app: App, userId: string, price: number): void {
  charge(app, userId, price)
  addToVault(app, price)
}
