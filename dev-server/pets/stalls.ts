import { clamp, roundCents } from '#shared/numbers.ts'
import {
  type BankHealth,
  type CollectResult,
  findStallType,
  RESTOCK_GAME_KINDS,
  restockPercent,
  type RestockResult,
  type RestockSessionInfo,
  STALL_TYPES,
  type StallEntry,
  type StallsState,
  type StallTypeId,
} from '#shared/pet/stalls.ts'
import {
  buyStallSchema,
  completeRestockSchema,
  stallTypeSchema,
  startRestockSchema,
} from '#shared/protocol/requests/pets.ts'
import { areaState, type App } from '../core/app.ts'
import { check, Failure, found } from '../core/failure.ts'
import { newId } from '../core/ids.ts'
import { demoUser } from '../seed/demo.ts'
import { addToVault, bankHealth, bankPay, spend } from '../wallet/vault.ts'
import { pay } from '../wallet/wallet.ts'
import { HOUR, PET_SPEED, SECOND, sped, STALL } from './numbers.ts'
import { activePet } from './pet.ts'

interface Stall {
  stallType: StallTypeId
  slotIndex: number
  builtAt: number
  /** In percent. */
  stock: number
  pot: number
  /** Up to when stock and pot are counted. */
  countedAt: number
}

interface Market {
  stalls: Stall[]
  restock?: RestockSessionInfo & { startedAt: number }
  /** How many games there have been: the kinds take turns. */
  games: number
}

/** By person. Read it through `marketOf`, which first brings the stalls up to now. */
const markets = areaState(() => new Map<string, Market>())

const BANK_TEXTS: Record<BankHealth, string> = {
  healthy: 'O banco paga as barracas por inteiro.',
  reduced: 'O banco está com poucas reservas: as barracas rendem 20% menos.',
  critical: 'O banco está em crise: as barracas rendem 40% menos.',
  depleted: 'O banco está sem reservas: as barracas param até ele se recuperar, sem gastar estoque.',
}

function marketOf(app: App, userId: string): Market {
  activePet(app, userId)
  const market = markets(app).get(userId) ?? { stalls: [], games: 0 }
  markets(app).set(userId, market)
  for (const stall of market.stalls) advance(app, stall)
  return market
}

/** Sells until the stock is gone or the pot is full. Without pay nothing is sold. */
function advance(app: App, stall: Stall): void {
  const now = app.clock.now()
  const passed = Math.max(0, now - Math.max(stall.countedAt, stall.builtAt)) * PET_SPEED
  stall.countedAt = now
  const perHour = STALL.coinsPerHour * bankPay(app)
  if (!perHour) return
  const sold = Math.min(
    passed,
    (stall.stock / 100) * STALL.stockMs,
    ((STALL.pot - stall.pot) / perHour) * HOUR,
  )
  stall.stock = clamp(stall.stock - (100 * sold) / STALL.stockMs, 0, 100)
  stall.pot = Math.min(STALL.pot, stall.pot + (perHour * sold) / HOUR)
}

function entryOf(app: App, { stallType, slotIndex, stock, pot, builtAt }: Stall): StallEntry {
  const buildingMs = Math.max(0, builtAt - app.clock.now())
  const coinsInPot = roundCents(pot)
  return {
    stallType,
    slotIndex,
    stockPct: stock,
    isPotFull: coinsInPot >= STALL.pot,
    coinsInPot,
    potCapacity: STALL.pot,
    estimatedRemainingSec: Math.round(sped((stock / 100) * STALL.stockMs) / SECOND),
    isUnderConstruction: buildingMs > 0,
    constructionRemainingSec: Math.ceil(buildingMs / SECOND),
  }
}

function stateOf(app: App, { stalls }: Market): StallsState {
  const entries = stalls.map((stall) => entryOf(app, stall))
  const status = bankHealth(app)
  return {
    stalls: entries,
    nextPrice: STALL.firstPrice * 2 ** stalls.length,
    totalCoinsInPots: roundCents(entries.reduce((sum, { coinsInPot }) => sum + coinsInPot, 0)),
    bankHealth: { status, message: BANK_TEXTS[status] },
  }
}

function collect(app: App, userId: string, market: Market, stalls: Stall[]): CollectResult {
  const coins = roundCents(stalls.reduce((sum, { pot }) => sum + roundCents(pot), 0))
  const tax = roundCents((coins * STALL.taxPct) / 100)
  const collected = roundCents(coins - tax)
  if (collected > 0) {
    pay(app, userId, collected)
    addToVault(app, tax)
    for (const stall of stalls) stall.pot = 0
  }
  return { collected, tax, taxPct: STALL.taxPct, stalls: stateOf(app, market) }
}

const stallOf = ({ stalls }: Market, stallType: string) =>
  found(
    stalls.find((stall) => stall.stallType === stallType),
    'Você não tem essa barraca',
  )

function demoStalls(app: App): void {
  const now = app.clock.now()
  const stall = (stallType: StallTypeId, slotIndex: number, stock: number, pot: number): Stall => ({
    ...{ stallType, slotIndex, stock, pot },
    builtAt: now,
    countedAt: now,
  })
  markets(app).set(demoUser(app, 'ana'), {
    stalls: [stall('frutas', 0, 60, STALL.pot), stall('doces', 1, 0, 6.5), stall('flores', 2, 50, 3)],
    games: 0,
  })
}

export function stalls(app: App): void {
  const { routes } = app
  demoStalls(app)

  routes.get('/pets/@me/stalls', ({ me }) => stateOf(app, marketOf(app, me.id)))

  routes.post('/pets/@me/stalls/buy', ({ me, body }) => {
    const { stallType, slotIndex } = check(buyStallSchema, body)
    const market = marketOf(app, me.id)
    if (market.stalls.length >= STALL_TYPES.length) throw new Failure(409, 'Você já tem todas as barracas')
    if (market.stalls.some((stall) => stall.stallType === stallType))
      throw new Failure(409, `Você já tem a Barraca de ${findStallType(stallType)!.name}`)
    if (market.stalls.some((stall) => stall.slotIndex === slotIndex))
      throw new Failure(409, 'Esse lote já está ocupado')
    spend(app, me.id, STALL.firstPrice * 2 ** market.stalls.length)
    const now = app.clock.now()
    const builtAt = now + sped(STALL.buildingMs)
    market.stalls.push({ stallType, slotIndex, builtAt, stock: 100, pot: 0, countedAt: now })
    return stateOf(app, market)
  })

  routes.post('/pets/@me/stalls/minigame/start', ({ me, body }): RestockSessionInfo => {
    const { stallType } = check(startRestockSchema, body)
    const market = marketOf(app, me.id)
    if (stallOf(market, stallType).builtAt > app.clock.now())
      throw new Failure(409, 'Espere a obra acabar para encher a barraca')
    const session = {
      sessionId: newId(),
      gameKind: RESTOCK_GAME_KINDS[market.games++ % RESTOCK_GAME_KINDS.length],
      stallType,
      level: market.stalls.length,
    }
    market.restock = { ...session, startedAt: app.clock.now() }
    return session
  })

  routes.post('/pets/@me/stalls/minigame/complete', ({ me, body }): RestockResult => {
    const { sessionId, score } = check(completeRestockSchema, body)
    const market = marketOf(app, me.id)
    const { restock } = market
    if (restock?.sessionId !== sessionId) throw new Failure(409, 'Esse reabastecimento já terminou')
    if (app.clock.now() - restock.startedAt < STALL.shortestGameMs)
      throw new Failure(409, 'O feirante não viu você repor nada: a partida foi rápida demais')
    market.restock = undefined
    const stall = stallOf(market, restock.stallType)
    const stockAdded = restockPercent(score)
    stall.stock = Math.min(100, stall.stock + stockAdded)
    return { score, stockAdded, newStockPct: stall.stock }
  })

  routes.post('/pets/@me/stalls/collect-all', ({ me }) => {
    const market = marketOf(app, me.id)
    return collect(app, me.id, market, market.stalls)
  })

  routes.post('/pets/@me/stalls/:stallType/collect', ({ me, params }) => {
    const market = marketOf(app, me.id)
    return collect(app, me.id, market, [stallOf(market, check(stallTypeSchema, params.stallType))])
  })
}
