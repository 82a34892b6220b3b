import { idsOf } from '#shared/tables.ts'

export interface FishRarityDef {
  name: string
  color: string
  /** Its share of the bites, before the spot's boost and the rod's bonus. */
  weight: number
  /** The least and the most that a catch gives. */
  xp: readonly [number, number]
}

const RARITIES = {
  comum: { name: 'Comum', color: '#9ca3af', weight: 60, xp: [8, 14] },
  incomum: { name: 'Incomum', color: '#22c55e', weight: 24, xp: [14, 22] },
  raro: { name: 'Raro', color: '#3b82f6', weight: 9, xp: [22, 35] },
  epico: { name: 'Épico', color: '#a855f7', weight: 3.5, xp: [35, 55] },
  lendario: { name: 'Lendário', color: '#f59e0b', weight: 1.2, xp: [60, 100] },
} satisfies Record<string, FishRarityDef>

export type FishRarity = keyof typeof RARITIES

export const FISH_RARITIES: Record<FishRarity, FishRarityDef> = RARITIES

/** The rarest last. */
export const FISH_RARITY_IDS = idsOf(RARITIES)

export const DEPTH_NAMES = { raso: 'Raso', meio: 'Meio', fundo: 'Fundo', abismo: 'Abismo' } as const

export type DepthZone = keyof typeof DEPTH_NAMES

export const DEPTH_ZONES = idsOf(DEPTH_NAMES)

/** The depth at which each zone begins. */
export const DEPTH_THRESHOLDS: Record<DepthZone, number> = { raso: 0, meio: 0.12, fundo: 0.33, abismo: 0.58 }

export const depthZone = (depth: number): DepthZone =>
  DEPTH_ZONES.findLast((zone) => depth >= DEPTH_THRESHOLDS[zone]) ?? 'raso'

/** How a fish fights on the line. */
export type FishBehavior = 'suave' | 'erratico' | 'saltitante' | 'mergulhador'

/** What its drawing is put together from. */
export interface FishLook {
  form: 'peixe' | 'baiacu' | 'serpente' | 'lua' | 'arraia' | 'cavalo'
  /** Fractions of the drawing's box. */
  length: number
  height: number
  color: string
  belly: string
  fin: string
  tail: 'garfo' | 'redondo' | 'leque' | 'lua' | 'fino'
  dorsal: 'baixa' | 'espinhos' | 'alta' | 'vela'
  eye: 'sono' | 'olheiras' | 'normal' | 'bravo' | 'esperto' | 'cansado'
  pattern?: 'escamas' | 'pintas' | 'listras' | 'pijama' | 'estrelas' | 'raios' | 'geada' | 'brasas'
  patternColor?: string
  snout?: 'longo' | 'espada' | 'tubarao'
  extra?:
    | 'bigode'
    | 'dentes'
    | 'crescente'
    | 'espinhos'
    | 'gravata'
    | 'lanterna'
    | 'monoculo'
    | 'chifres'
    | 'barbatana'
    | 'coroa'
    | 'bengala'
    | 'musgo'
    | 'cachecol'
    | 'gelo'
    | 'chamas'
    | 'olhos'
  /** Translucent. */
  ghost?: true
}
