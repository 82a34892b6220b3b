import { formatAmount } from '#shared/amounts.ts'
import type * as z from 'zod'
import { distance, type Point } from '#shared/world/geometry.ts'
import { dayPaceAt } from '#shared/world/farm/levels.ts'
import { farmDateKey } from '#shared/world/farm/calendar.ts'
import { countIn } from '#shared/world/farm/goods/items.ts'
import { FARM_TOOLS, type FarmToolId, toolEnergy } from '#shared/world/farm/tools.ts'
import { type App, areaState } from '../../core/app.ts'
import { check, Failure } from '../../core/failure.ts'
import { GUEST_SHARE, WORK } from './numbers.ts'
import type { StoredFarm } from './record.ts'

/** What an action works with. */
export interface Turn {
  app: App
  /** A copy, which is kept only if the action ends well: whatever concerns others must come last. */
  farm: StoredFarm
  now: number
  workerId: string
  /** Where the worker's pet stands, if it is on this farm. */
  at?: Point
  /** The farm of a guest who helps here, also a copy. */
  helper?: StoredFarm
}

/** Gives what is answered beside the farm's new state; where that is nothing, the state is the answer. */
export type Action = (turn: Turn, body: unknown) => object | void

/** By their paths. */
export type Actions = Record<string, Action>

export const takes =
  <Schema extends z.ZodType>(
    schema: Schema,
    work: (turn: Turn, body: z.output<Schema>) => object | void,
  ): Action =>
  (turn, body) =>
    work(turn, check(schema, body))

export const refuse = (text: string): Failure => new Failure(409, text)

/** When each person last worked. */
const lastWork = areaState(() => new Map<string, number>())

export function mustBeNear({ at }: Turn, point: Point): void {
  if (!at || distance(at, point) > WORK.reach) throw refuse('Chegue mais perto')
}

/** For work at a place. */
export function reach(turn: Turn, point: Point): void {
  mustBeNear(turn, point)
  keepPace(turn)
}

export function keepPace({ app, now, workerId }: Turn): void {
  if (now - (lastWork(app).get(workerId) ?? 0) < WORK.everyMs) throw refuse('Mais devagar!')
  lastWork(app).set(workerId, now)
}

/** Whether the worker is tired. A guest works with bare hands. */
export function useTool(
  { farm, helper }: Turn,
  tool: FarmToolId,
  energy = toolEnergy(tool, farm.tools[tool]),
): boolean {
  if (helper) return false
  if (!countIn(farm.bag, tool)) throw refuse(`${FARM_TOOLS[tool].name} não está na bolsa`)
  const left = farm.energy - energy
  farm.energy = Math.max(0, left)
  return left < 0
}

export function earnXp({ farm, helper }: Turn, amount: number, isTired = false): number {
  const worker = helper ?? farm
  const share = (helper ? GUEST_SHARE : 1) * (isTired ? 0.5 : 1)
  // Without the last step, 30 × 0.1 would come to 4.
  const xp = Math.ceil(amount * dayPaceAt(worker.playedS).mult * share - 1e-9)
  worker.xp += xp
  return xp
}

export function earn(farm: StoredFarm, espigas: number, now: number): void {
  farm.espigas += espigas
  const date = farmDateKey(now)
  farm.earned.set(date, (farm.earned.get(date) ?? 0) + espigas)
}

export function spend(farm: StoredFarm, espigas: number): void {
  if (farm.espigas < espigas) throw refuse(`Faltam Espigas: isso custa ${formatAmount(espigas)}`)
  farm.espigas -= espigas
}

export function mustHaveLevel(level: number, needed: number): void {
  if (level < needed) throw refuse(`Isso abre no nível ${needed} de fazendeiro`)
}
