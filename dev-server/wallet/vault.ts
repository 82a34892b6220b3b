import { roundCents } from '#shared/numbers.ts'
import type { BankHealth } from '#shared/pet/stalls.ts'
import { areaState, type App } from '../core/app.ts'
import { charge } from './wallet.ts'

const FIRST_BALANCE = Number(process.env.DEV_BANK_VAULT) || 100_000
/** The balances at which the levels 1 to 5 begin. */
const LEVELS = [1000, 10_000, 30_000, 60_000, 150_000]
const HEALTH: BankHealth[] = ['depleted', 'critical', 'reduced']

/** The bank's reserves, which are also the casino's. */
export const vault = areaState(() => ({ balance: FIRST_BALANCE }))

/** From 0, empty, to 5. */
export const vaultLevel = (app: App): number => LEVELS.filter((from) => vault(app).balance >= from).length

export const bankHealth = (app: App): BankHealth => HEALTH[vaultLevel(app)] ?? 'healthy'

const PAY: Record<BankHealth, number> = { healthy: 1, reduced: 0.8, critical: 0.6, depleted: 0 }

/** The share of the full price that the bank pays for what the user sells. */
export const bankPay = (app: App): number => PAY[bankHealth(app)]

export const isCrisis = (app: App): boolean => vaultLevel(app) <= 1

/** Takes out what is below zero. It pays every win, also the one that empties it. */
export function addToVault(app: App, amount: number): void {
  vault(app).balance = Math.max(0, roundCents(vault(app).balance + amount))
}

/** A purchase, at a price that already holds the crisis. Refuses when the coins aren't there. */
export function spend(app: App, userId: string, price: number): void {
  charge(app, userId, price)
  addToVault(app, price)
}
