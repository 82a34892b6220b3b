/*
 * Builds the roulette cloth as a map from spot ids to the numbers covered, the payout and the
 * label. Small helpers derive ids, labels and payouts from the numbers, and a run of loops then
 * walks the grid of twelve rows of three, with zero handled apart. The map is built once on
 * loading, and its insertion order is the order in which the spots are listed.
 */
import { RED_NUMBERS } from './roulette-wheel.ts'

/** The inside kinds first. */
export const SPOT_KIND_LABELS = {
  pleno: 'Pleno',
  cavalo: 'Cavalo',
  transversal: 'Transversal',
  trio: 'Trio',
  quadrado: 'Quadrado',
  quatro: 'Quatro primeiros',
  linha: 'Linha',
  duzia: 'Dúzia',
  coluna: 'Coluna',
  vermelho: 'Vermelho',
  preto: 'Preto',
  par: 'Par',
  impar: 'Ímpar',
  baixo: 'Baixo (1-18)',
  alto: 'Alto (19-36)',
} as const
export type SpotKind = keyof typeof SPOT_KIND_LABELS

/** A place on the cloth where chips can lie. */
export interface RouletteSpot {
  id: string
  kind: SpotKind
  /** Ascending. */
  numbers: number[]
  /** Won for each unit staked, besides the stake. */
  pays: number
  inside: boolean
  label: string
}

const span = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

export function buildRouletteSpots(): Map<string, RouletteSpot> {
  const spots = new Map<string, RouletteSpot>()
  // Each spot covers 1, 2, 3, 4, 6, 12 or 18 numbers, all divisors of 36, so the payout is whole:
  // two numbers pay 36 / 2 - 1 = 17.
  const add = (kind: SpotKind, numbers: number[], inside: boolean, id: string, label: string) =>
    spots.set(id, { id, kind, numbers, pays: 36 / numbers.length - 1, inside, label })
  const addInside = (kind: SpotKind, ...numbers: number[]) => {
    // The numbers become part of the id, so callers must pass them in ascending order:
    // "cavalo:1-4" would otherwise be "cavalo:4-1".
    const name = numbers.join('-')
    add(kind, numbers, true, `${kind}:${name}`, `${SPOT_KIND_LABELS[kind]} ${name}`)
  }
  const addThird = (kind: SpotKind, index: number, numbers: number[]) =>
    add(kind, numbers, false, `${kind}:${index}`, `${SPOT_KIND_LABELS[kind]} ${index}`)
  const addHalf = (kind: SpotKind, covers: (n: number) => boolean) =>
    add(kind, span(1, 36).filter(covers), false, kind, SPOT_KIND_LABELS[kind])

  for (const n of span(0, 36)) addInside('pleno', n)
  for (const n of span(1, 33)) addInside('cavalo', n, n + 3)
  // Multiples of 3 end a row, so 3 and 4 aren't neighbours.
  for (const n of span(1, 35)) if (n % 3 !== 0) addInside('cavalo', n, n + 1)
  for (const n of span(1, 3)) addInside('cavalo', 0, n)
  for (const row of span(0, 11)) addInside('transversal', ...span(3 * row + 1, 3 * row + 3))
  addInside('trio', 0, 1, 2)
  addInside('trio', 0, 2, 3)
  // The number n is the lowest corner: 1 gives 1, 2, 4, 5, and 32 gives the last square, 32, 33,
  // 35, 36.
  for (const n of span(1, 32)) if (n % 3 !== 0) addInside('quadrado', n, n + 1, n + 3, n + 4)
  addInside('quatro', 0, 1, 2, 3)
  // Two adjacent rows make six numbers, so the last start is row 10, with 31 to 36.
  for (const row of span(0, 10)) addInside('linha', ...span(3 * row + 1, 3 * row + 6))
  for (const k of span(1, 3)) addThird('duzia', k, span(12 * k - 11, 12 * k))
  for (const c of span(1, 3))
    addThird(
      'coluna',
      c,
      span(0, 11).map((j) => 3 * j + c),
    )
  addHalf('vermelho', (n) => RED_NUMBERS.includes(n))
  addHalf('preto', (n) => !RED_NUMBERS.includes(n))
  addHalf('par', (n) => n % 2 === 0)
  addHalf('impar', (n) => n % 2 === 1)
  addHalf('baixo', (n) => n <= 18)
  addHalf('alto', (n) => n >= 19)
  return spots
}

/** Every spot by its id, in the order of the cloth. */
export const ROULETTE_SPOTS: ReadonlyMap<string, RouletteSpot> = buildRouletteSpots()
