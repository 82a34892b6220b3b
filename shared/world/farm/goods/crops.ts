import { idsOf, isIdOf } from '#shared/tables.ts'

/** The farm's durations count the seconds that its owner is connected, never the wall clock's. */
export const HOUR_S = 3600

export interface CropDef {
  /** Of the harvest: the `macieira` is called "Maçã". */
  name: string
  /** From planting to the first harvest. */
  growS: number
  /** From one harvest to the next, for a plant that stays. */
  regrowS?: number
  /** The seed's price. */
  seed: number
  sell: number
  level: number
  color: string
  /** A factor on the grown plant's height. */
  tall: number
  /** Grows only in an orchard. */
  tree?: true
  /** In a tree's life. */
  harvests?: number
  /** Sold only during a festival. */
  event?: true
  /** Sold only once so many seasons were turned. */
  safra?: number
}

// oxfmt-ignore
const ROWS = {
  rabanete: { name: 'Rabanete', growS: 300, seed: 2, sell: 3, level: 1, color: '#e2355a', tall: 0.35 },
  cenoura: { name: 'Cenoura', growS: 1800, seed: 3, sell: 5, level: 3, color: '#ff8a1a', tall: 0.4 },
  nabo: { name: 'Nabo', growS: 3600, seed: 4, sell: 7, level: 4, color: '#d9b8f0', tall: 0.4 },
  milho: { name: 'Milho', growS: 10800, regrowS: 3600, seed: 12, sell: 5, level: 4, color: '#ffd23f', tall: 1.4 },
  tomate: { name: 'Tomate', growS: 7200, regrowS: 3600, seed: 10, sell: 5, level: 6, color: '#e2352f', tall: 0.9 },
  morango: { name: 'Morango', growS: 14400, regrowS: 5400, seed: 18, sell: 9, level: 9, color: '#ff3b5c', tall: 0.35 },
  abobora: { name: 'Abóbora', growS: 28800, seed: 20, sell: 45, level: 12, color: '#ff7a1a', tall: 0.6 },
  girassol: { name: 'Girassol', growS: 21600, seed: 18, sell: 38, level: 15, color: '#ffd23f', tall: 1.6 },
  melancia: { name: 'Melancia', growS: 43200, seed: 40, sell: 80, level: 20, color: '#3fae46', tall: 0.55 },
  uva: { name: 'Uva', growS: 57600, regrowS: 18000, seed: 90, sell: 35, level: 22, color: '#8a4fd6', tall: 1.3 },
  cacau: { name: 'Cacau', growS: 86400, regrowS: 28800, seed: 160, sell: 60, level: 28, color: '#8a5a2b', tall: 1.5 },
  alface: { name: 'Alface', growS: 900, seed: 2, sell: 3, level: 2, color: '#7ed957', tall: 0.3 },
  batata: { name: 'Batata', growS: 2700, seed: 3, sell: 5, level: 3, color: '#c9a35f', tall: 0.4 },
  feijao: { name: 'Feijão', growS: 7200, regrowS: 3600, seed: 10, sell: 5, level: 5, color: '#7a4a2a', tall: 1 },
  cebola: { name: 'Cebola', growS: 5400, seed: 5, sell: 9, level: 5, color: '#d9a441', tall: 0.45 },
  pimentao: { name: 'Pimentão', growS: 9000, regrowS: 3600, seed: 12, sell: 6, level: 7, color: '#3fbf4a', tall: 0.8 },
  alho: { name: 'Alho', growS: 7200, seed: 8, sell: 13, level: 8, color: '#f1e9dc', tall: 0.45 },
  beterraba: { name: 'Beterraba', growS: 5400, seed: 6, sell: 10, level: 8, color: '#8e1f4f', tall: 0.4 },
  ervilha: { name: 'Ervilha', growS: 10800, regrowS: 3600, seed: 14, sell: 6, level: 10, color: '#6cc24a', tall: 1.1 },
  pepino: { name: 'Pepino', growS: 10800, regrowS: 4320, seed: 14, sell: 7, level: 11, color: '#2f8f3a', tall: 0.9 },
  berinjela: { name: 'Berinjela', growS: 14400, regrowS: 5400, seed: 18, sell: 9, level: 13, color: '#4b2a6b', tall: 0.9 },
  couve: { name: 'Couve', growS: 14400, seed: 10, sell: 22, level: 13, color: '#2f9e44', tall: 0.55 },
  trigo: { name: 'Trigo', growS: 18000, seed: 12, sell: 29, level: 14, color: '#e6c15a', tall: 1.2 },
  arroz: { name: 'Arroz', growS: 21600, seed: 16, sell: 36, level: 16, color: '#efe7c8', tall: 0.9 },
  gengibre: { name: 'Gengibre', growS: 25200, seed: 18, sell: 42, level: 17, color: '#d8a657', tall: 0.6 },
  rosa: { name: 'Rosa', growS: 21600, seed: 20, sell: 40, level: 18, color: '#e8436a', tall: 0.8 },
  cafe: { name: 'Café', growS: 28800, regrowS: 10800, seed: 40, sell: 18, level: 19, color: '#a3402a', tall: 1.3 },
  lavanda: { name: 'Lavanda', growS: 32400, seed: 24, sell: 54, level: 21, color: '#9d7fe0', tall: 0.7 },
  alcachofra: { name: 'Alcachofra', growS: 36000, seed: 30, sell: 64, level: 23, color: '#6fa86a', tall: 0.9 },
  baunilha: { name: 'Baunilha', growS: 50400, seed: 50, sell: 95, level: 25, color: '#f4e7b2', tall: 1.1 },
  acafrao: { name: 'Açafrão', growS: 72000, seed: 80, sell: 145, level: 30, color: '#d9534f', tall: 0.5 },
  macieira: { name: 'Maçã', growS: 86400, regrowS: 28800, seed: 150, sell: 60, level: 10, color: '#d92f2f', tall: 2.6, tree: true, harvests: 30 },
  pessegueiro: { name: 'Pêssego', growS: 108000, regrowS: 32400, seed: 240, sell: 80, level: 14, color: '#ffa873', tall: 2.6, tree: true, harvests: 30 },
  laranjeira: { name: 'Laranja', growS: 129600, regrowS: 36000, seed: 360, sell: 96, level: 18, color: '#ff9226', tall: 2.8, tree: true, harvests: 30 },
  cerejeira: { name: 'Cereja', growS: 151200, regrowS: 39600, seed: 520, sell: 118, level: 22, color: '#b3123f', tall: 2.8, tree: true, harvests: 30 },
  mangueira: { name: 'Manga', growS: 172800, regrowS: 43200, seed: 760, sell: 140, level: 26, color: '#f5b335', tall: 3, tree: true, harvests: 30 },
  abacateiro: { name: 'Abacate', growS: 216000, regrowS: 50400, seed: 1100, sell: 180, level: 30, color: '#5c8a3a', tall: 3, tree: true, harvests: 30 },
  estrelinha: { name: 'Estrelinha', growS: 10800, seed: 15, sell: 34, level: 1, color: '#ffe066', tall: 0.5, event: true },
  fruta_lua: { name: 'Fruta-da-lua', growS: 43200, seed: 40, sell: 110, level: 1, color: '#b8c6ff', tall: 0.9, safra: 1 },
  orquidea: { name: 'Orquídea', growS: 64800, seed: 70, sell: 180, level: 1, color: '#e58bf0', tall: 0.8, safra: 2 },
} satisfies Record<string, CropDef>

export type CropId = keyof typeof ROWS
export type SeedId = `s_${CropId}`

export const CROPS: Record<CropId, CropDef> = ROWS
export const CROP_IDS = idsOf(ROWS)
export const isCrop = isIdOf(ROWS)

export const seedOf = (crop: CropId): SeedId => `s_${crop}`
export const SEED_IDS: readonly SeedId[] = CROP_IDS.map(seedOf)

export function cropOfSeed(id: string): CropId | null {
  const crop = id.slice(2)
  return id.startsWith('s_') && isCrop(crop) ? crop : null
}

/** A harvest's quality is an index into these two. */
export const CROP_QUALITIES = ['comum', 'prata', 'ouro'] as const
export const QUALITY_FACTORS: readonly number[] = [1, 1.25, 1.5]

/** The harvests of one crop that earn its mastery stars. */
export const CROP_STAR_STEPS: readonly number[] = [10, 50, 200, 1000, 5000]

/** What each star adds to that crop's price. */
export const CROP_STAR_BONUS = 0.01

export const cropStars = (harvests: number): number =>
  CROP_STAR_STEPS.filter((step) => harvests >= step).length
