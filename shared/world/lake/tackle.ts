import { idsOf, isIdOf } from '#shared/tables.ts'
import type { FishRarity } from './fish-kinds.ts'

export interface RodDef<Id extends string = RodId> {
  id: Id
  name: string
  price: number
  /** The fishing level from which it is sold. */
  minLevel: number
  /** The greatest depth that its line gets to. */
  reach: number
  /** What full power adds to the shortest cast. */
  cast: number
  /** The fraction by which it enlarges the catch bar. */
  control: number
  rareBonus: number
  legendaryChance: number
  durability: { kind: 'casts'; n: number }
  /** Nothing more common bites on it. */
  minRarity?: FishRarity
  blurb?: string
}

const ROD_ROWS = {
  iniciante: {
    id: 'iniciante',
    name: 'Vara de Iniciante',
    price: 15,
    minLevel: 1,
    reach: 0.25,
    cast: 50,
    control: 0,
    rareBonus: 0,
    legendaryChance: 0,
    durability: { kind: 'casts', n: 30 },
  },
  pescador: {
    id: 'pescador',
    name: 'Vara do Pescador',
    price: 55,
    minLevel: 3,
    reach: 0.44,
    cast: 70,
    control: 0,
    rareBonus: 0,
    legendaryChance: 0,
    durability: { kind: 'casts', n: 80 },
  },
  bambu: {
    id: 'bambu',
    name: 'Vara de Bambu',
    price: 90,
    minLevel: 6,
    reach: 0.65,
    cast: 90,
    control: 0.1,
    rareBonus: 0.25,
    legendaryChance: 0,
    durability: { kind: 'casts', n: 120 },
  },
  mestre: {
    id: 'mestre',
    name: 'Vara do Mestre',
    price: 240,
    minLevel: 15,
    reach: 0.72,
    cast: 100,
    control: 0.15,
    rareBonus: 0.45,
    legendaryChance: 0.02,
    durability: { kind: 'casts', n: 200 },
  },
  ouro: {
    id: 'ouro',
    name: 'Vara de Ouro',
    price: 299,
    minLevel: 10,
    reach: 0.85,
    cast: 115,
    control: 0.2,
    rareBonus: 0.5,
    legendaryChance: 0.08,
    durability: { kind: 'casts', n: 210 },
  },
  almas: {
    id: 'almas',
    name: 'Vara das Almas',
    price: 600,
    minLevel: 35,
    reach: 1,
    cast: 120,
    control: 0.42,
    rareBonus: 0.6,
    legendaryChance: 0.07,
    durability: { kind: 'casts', n: 120 },
    minRarity: 'raro',
    blurb:
      'Chega de comuns e incomuns. Pesque apenas raro para cima. Capture todos os novos peixes especiais.',
  },
} satisfies Record<string, RodDef<string>>

export type RodId = keyof typeof ROD_ROWS

export const RODS = ROD_ROWS as Record<RodId, RodDef>

/** From the weakest to the best, which isn't the order of their levels. */
export const ROD_IDS = idsOf(ROD_ROWS)

export const isRod = isIdOf(ROD_ROWS)

export const rodAtLeast = (rod: RodId, weakest: RodId): boolean =>
  ROD_IDS.indexOf(rod) >= ROD_IDS.indexOf(weakest)

/** The price is for one; the tier is an index into `BAIT_TIER_NAMES`. */
export const BAITS = {
  minhoca: { id: 'minhoca', name: 'Minhoca magra', price: 0.5, tier: 0 },
  larva: { id: 'larva', name: 'Larva', price: 0.8, tier: 0 },
  barata: { id: 'barata', name: 'Baratinha do mar', price: 1.5, tier: 0 },
  camarao: { id: 'camarao', name: 'Camarão Vivo', price: 1.6, tier: 1 },
  lula: { id: 'lula', name: 'Lula', price: 2.1, tier: 1 },
  sangue: { id: 'sangue', name: 'Sangue de Dragão', price: 2.6, tier: 2 },
  neon: { id: 'neon', name: 'Camarão de Neon', price: 2.6, tier: 2 },
} as const

export type BaitId = keyof typeof BAITS

export const BAIT_IDS = idsOf(BAITS)
export const isBait = isIdOf(BAITS)

export const BAIT_TIER_NAMES: readonly string[] = ['Comum', 'Rara', 'Rara+']

export const BUCKET_PRICE = 5

/** How many fish it holds. */
export const BUCKET_SIZE = 6
