import type { TableLimits } from './records.ts'
import type { RouletteSpot } from './roulette-bets.ts'
import { POCKET_COUNT, WHEEL_ORDER } from './roulette-wheel.ts'

export interface RouletteTableDef<Id extends string = RouletteTableId> {
  id: Id
  name: string
  limits: TableLimits
}

const TABLES = [
  {
    id: 'classica',
    name: 'Roleta Clássica',
    limits: { chips: [1, 2, 5, 10, 25], maxInside: 10, maxOutside: 100, maxTotal: 200 },
  },
  {
    id: 'neon',
    name: 'Roleta Neon',
    limits: { chips: [5, 10, 25, 50], maxInside: 25, maxOutside: 200, maxTotal: 400 },
  },
  {
    id: 'royale',
    name: 'Roleta Royale',
    limits: { chips: [10, 25, 50, 100], maxInside: 50, maxOutside: 500, maxTotal: 1000 },
  },
] as const satisfies readonly RouletteTableDef<string>[]

export type RouletteTableId = (typeof TABLES)[number]['id']

export const ROULETTE_TABLES: readonly RouletteTableDef[] = TABLES

/** The highest stake allowed on one spot. */
export function spotLimit(
  spot: RouletteSpot,
  { maxInside, maxOutside }: Pick<TableLimits, 'maxInside' | 'maxOutside'>,
): number {
  return spot.inside ? Math.min(maxOutside, maxInside * spot.numbers.length) : maxOutside
}

/** A bet on a stretch of the wheel, laid out on the cloth as several chips. */
export interface AnnouncedBet {
  id: 'voisins' | 'tiers' | 'orphelins' | 'zero'
  name: string
  /** In the order of the wheel. */
  numbers: readonly number[]
  chips: readonly { spot: string; units: number }[]
}

export const ANNOUNCED_BETS: readonly AnnouncedBet[] = [
  {
    id: 'voisins',
    name: 'Vizinhos do zero',
    numbers: [22, 18, 29, 7, 28, 12, 35, 3, 26, 0, 32, 15, 19, 4, 21, 2, 25],
    chips: [
      { spot: 'trio:0-2-3', units: 2 },
      { spot: 'cavalo:4-7', units: 1 },
      { spot: 'cavalo:12-15', units: 1 },
      { spot: 'cavalo:18-21', units: 1 },
      { spot: 'cavalo:19-22', units: 1 },
      { spot: 'cavalo:32-35', units: 1 },
      { spot: 'quadrado:25-26-28-29', units: 2 },
    ],
  },
  {
    id: 'tiers',
    name: 'Terço do cilindro',
    numbers: [27, 13, 36, 11, 30, 8, 23, 10, 5, 24, 16, 33],
    chips: [
      { spot: 'cavalo:5-8', units: 1 },
      { spot: 'cavalo:10-11', units: 1 },
      { spot: 'cavalo:13-16', units: 1 },
      { spot: 'cavalo:23-24', units: 1 },
      { spot: 'cavalo:27-30', units: 1 },
      { spot: 'cavalo:33-36', units: 1 },
    ],
  },
  {
    id: 'orphelins',
    name: 'Órfãos',
    numbers: [1, 20, 14, 31, 9, 17, 34, 6],
    chips: [
      { spot: 'pleno:1', units: 1 },
      { spot: 'cavalo:6-9', units: 1 },
      { spot: 'cavalo:14-17', units: 1 },
      { spot: 'cavalo:17-20', units: 1 },
      { spot: 'cavalo:31-34', units: 1 },
    ],
  },
  {
    id: 'zero',
    name: 'Jogo do zero',
    numbers: [12, 35, 3, 26, 0, 32, 15],
    chips: [
      { spot: 'cavalo:0-3', units: 1 },
      { spot: 'cavalo:12-15', units: 1 },
      { spot: 'pleno:26', units: 1 },
      { spot: 'cavalo:32-35', units: 1 },
    ],
  },
]

/** A number with `each` neighbours on either side, in the order of the wheel. */
export function wheelNeighbors(number: number, each = 2): number[] {
  const index = WHEEL_ORDER.indexOf(number)
  if (index < 0) return []
  return Array.from(
    { length: 2 * each + 1 },
    (_, step) => WHEEL_ORDER[(index - each + step + POCKET_COUNT) % POCKET_COUNT],
  )
}
