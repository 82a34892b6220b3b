import { idsOf, isIdOf } from '#shared/tables.ts'

export const MATERIAL_NAMES = {
  fibra: 'Fibra',
  madeira: 'Madeira',
  madeiraBoa: 'Madeira boa',
  pedra: 'Pedra',
  cobre: 'Minério de cobre',
  ferro: 'Minério de ferro',
  ouro: 'Minério de ouro',
  iridio: 'Minério de irídio',
  feno: 'Feno',
  calcario: 'Calcário',
  ametista: 'Ametista',
  topazio: 'Topázio',
  esmeralda: 'Esmeralda',
  diamante: 'Diamante',
  fossil_concha: 'Concha fóssil',
  fossil_folha: 'Folha fóssil',
  fossil_osso: 'Osso fóssil',
  fossil_dente: 'Dente fóssil',
  fossil_ovo: 'Ovo fóssil',
} as const

export type MaterialId = keyof typeof MATERIAL_NAMES

export const MATERIAL_IDS = idsOf(MATERIAL_NAMES)
export const isMaterial = isIdOf(MATERIAL_NAMES)

/** How many of each material something costs. */
export type Materials = Partial<Record<MaterialId, number>>

export const GEM_PRICES = {
  ametista: 120,
  topazio: 220,
  esmeralda: 400,
  diamante: 900,
} satisfies Materials

export const isGem = isIdOf(GEM_PRICES)

export const MATERIAL_PRICES: Record<Exclude<MaterialId, keyof typeof GEM_PRICES>, number> = {
  fibra: 0.2,
  madeira: 0.3,
  madeiraBoa: 1,
  pedra: 0.2,
  cobre: 1,
  ferro: 1.5,
  ouro: 3,
  iridio: 8,
  feno: 0.2,
  calcario: 0.5,
  fossil_concha: 40,
  fossil_folha: 40,
  fossil_osso: 60,
  fossil_dente: 60,
  fossil_ovo: 80,
}

export const MUSEUM_ITEMS = [
  'ametista',
  'topazio',
  'esmeralda',
  'diamante',
  'fossil_concha',
  'fossil_folha',
  'fossil_osso',
  'fossil_dente',
  'fossil_ovo',
] as const satisfies readonly MaterialId[]
export type MuseumItemId = (typeof MUSEUM_ITEMS)[number]

/** The museum's thanks for each piece, and on top of that for the last one. */
export const MUSEUM_PIECE_REWARD = 300
export const MUSEUM_BONUS = 5000

/** Breaking something gives `min` to `max` of the material `m`: always, or at `chance`. */
export interface DropRule {
  m: MaterialId
  min: number
  max: number
  chance?: number
}

/** A kind of debris or rock. */
export interface BreakableDef {
  name: string
  /** The lowest tier of a tool that breaks it. */
  tier: number
  xp: number
  drops: readonly DropRule[]
}
