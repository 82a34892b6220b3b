/*
 * Holds the horses, the tracks with their betting limits, and the functions that handle a bet on a
 * race. A bet travels as a string id; parseHorseSpot turns it into a typed spot, from which
 * horseOdds finds the payout on the race card and horseSpotLimit picks the track's limit. Lanes
 * count from 0 and serve directly as array indexes, so the card's arrays must stay in lane order.
 */
import type { TableLimits } from './records.ts'

export interface HorseLook {
  name: string
  coat: string
  mane: string
  /** The jockey's. */
  silk: string
  blaze: boolean
}

/**
 * Runners point here by index, so moving or removing an entry changes which horse an index means.
 */
export const HORSES: readonly HorseLook[] = [
  { name: 'Trovão Negro', coat: '#2a2422', mane: '#0f0c0b', silk: '#e63946', blaze: true },
  { name: 'Estrela Dourada', coat: '#d9a05a', mane: '#f3e3b8', silk: '#2a6fdb', blaze: true },
  { name: 'Nevasca', coat: '#ece9e2', mane: '#a9a498', silk: '#16a34a', blaze: false },
  { name: 'Brasa', coat: '#a64b25', mane: '#4e2010', silk: '#f2c230', blaze: false },
  { name: 'Relâmpago', coat: '#7b3f22', mane: '#1c120e', silk: '#8b5cf6', blaze: false },
  { name: 'Vento Sul', coat: '#8d95a3', mane: '#4c5262', silk: '#f97316', blaze: true },
  { name: 'Aurora', coat: '#e8c98c', mane: '#8a6a3a', silk: '#ec4899', blaze: false },
  { name: 'Meia-Noite', coat: '#4a2a1e', mane: '#130b08', silk: '#14b8a6', blaze: true },
  { name: 'Pé de Pano', coat: '#b98552', mane: '#3b2412', silk: '#0ea5e9', blaze: true },
  { name: 'Canela', coat: '#9a5b2e', mane: '#e8d4b0', silk: '#84cc16', blaze: false },
]

/**
 * The patterns in parseHorseSpot spell the lanes out as 0 to 5 and must change together with this
 * number.
 */
export const RUNNERS = 6

export interface HorseTrackDef {
  id: string
  name: string
  limits: TableLimits
}

export const HORSE_TRACKS: readonly HorseTrackDef[] = [
  {
    id: 'vale',
    name: 'Hipódromo do Vale',
    limits: { chips: [1, 2, 5, 10, 25], maxInside: 10, maxOutside: 50, maxTotal: 150 },
  },
  {
    id: 'grande',
    name: 'Grande Prêmio',
    limits: { chips: [5, 10, 25, 50], maxInside: 25, maxOutside: 150, maxTotal: 400 },
  },
  {
    id: 'derby',
    name: 'Derby Real',
    limits: { chips: [10, 25, 50, 100], maxInside: 50, maxOutside: 400, maxTotal: 1000 },
  },
]

/** `place`: first or second. `exata`: first and second, in that order. */
export const HORSE_BET_KINDS = { vencedor: 'Vencedor', place: 'Placê', exata: 'Exata' } as const

export interface Runner {
  lane: number
  /** Index into `HORSES`. */
  horse: number
  /** The chance of winning. */
  win: number
  odds: { vencedor: number; place: number }
}

/** Who runs, and what each bet pays for one chip, the chip included. */
export interface RaceCard {
  /** By lane. */
  runners: Runner[]
  /** By the first's and the second's lane. */
  exata: number[][]
}

/**
 * Testing `kind` also settles `second`: it is a lane for an exacta and null otherwise, so
 * horseOdds can use it as an index without a further check.
 */
export type HorseSpot =
  | { kind: 'vencedor' | 'place'; first: number; second: null }
  | { kind: 'exata'; first: number; second: number }

/** Reads "vencedor:0", "place:5" and "exata:0-5"; null for anything else. */
export function parseHorseSpot(id: string): HorseSpot | null {
  const single = /^(vencedor|place):([0-5])$/.exec(id)
  if (single) return { kind: single[1] as 'vencedor' | 'place', first: Number(single[2]), second: null }
  const exacta = /^exata:([0-5])-([0-5])$/.exec(id)
  // Both captures are single digits, so comparing them as strings is exact. One horse can't come
  // first and second.
  if (!exacta || exacta[1] === exacta[2]) return null
  return { kind: 'exata', first: Number(exacta[1]), second: Number(exacta[2]) }
}

/**
 * The kinds "vencedor" and "place" double as the keys of a runner's odds. For "exata:0-5" the
 * answer is `exata[0][5]`; swapping the lanes reads another cell.
 */
export const horseOdds = ({ runners, exata }: RaceCard, spot: HorseSpot): number =>
  spot.kind === 'exata' ? exata[spot.first][spot.second] : runners[spot.first].odds[spot.kind]

/**
 * An exacta falls under the inside limit, the other kinds under the outside one: 10 against 50 at
 * "vale".
 */
export const horseSpotLimit = (
  { kind }: HorseSpot,
  { maxInside, maxOutside }: Pick<TableLimits, 'maxInside' | 'maxOutside'>,
): number => (kind === 'exata' ? maxInside : maxOutside)
