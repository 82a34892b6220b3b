import { clamp } from '#shared/numbers.ts'

export interface StallType<Id extends string = StallTypeId> {
  id: Id
  name: string
  description: string
  color: string
  accentColor: string
  /** The names of its products. */
  items: readonly [string, string, string, string]
}

const TYPES = [
  {
    id: 'frutas',
    name: 'Frutas e Alimentos',
    description: 'Maçãs frescas, bananas e cestas de frutos frescos da colheita.',
    color: '#16a34a',
    accentColor: '#86efac',
    items: ['Maçã Vermelha', 'Banana Dourada', 'Uva Roxa', 'Melancia Suculenta'],
  },
  {
    id: 'pocoes',
    name: 'Poções Alquímicas',
    description: 'Elixires mágicos, tônicos revigorantes e essências místicas.',
    color: '#8b5cf6',
    accentColor: '#d8b4fe',
    items: ['Poção de Cura', 'Elixir de Mana', 'Frasco Misterioso', 'Essência Brilhante'],
  },
  {
    id: 'flores',
    name: 'Flores e Ervas',
    description: 'Rosas perfumadas, girassóis alegres e ramos aromáticos.',
    color: '#ec4899',
    accentColor: '#fbcfe8',
    items: ['Rosa Encantada', 'Girassol Solar', 'Tulipa Real', 'Lavanda Serena'],
  },
  {
    id: 'doces',
    name: 'Doces e Guloseimas',
    description: 'Balas açucaradas, pirulitos coloridos e tortinhas de frutas.',
    color: '#f59e0b',
    accentColor: '#fde68a',
    items: ['Pirulito Espiral', 'Bala de Mel', 'Cupcake de Morango', 'Chocolate Nobre'],
  },
  {
    id: 'minerais',
    name: 'Minerais e Cristais',
    description: 'Gemas polidas, fragmentos brilhantes e geodos raros.',
    color: '#06b6d4',
    accentColor: '#a5f3fc',
    items: ['Cristal Celeste', 'Rubi Flamejante', 'Pepita Dourada', 'Ametista Mística'],
  },
  {
    id: 'livros',
    name: 'Grimórios e Pergaminhos',
    description: 'Tomos arcanos, feitiços curiosos e rolos de pergaminho antigo.',
    color: '#3b82f6',
    accentColor: '#93c5fd',
    items: ['Grimório Rúnico', 'Pergaminho Solar', 'Tomo Arcano', 'Tinteiro Mágico'],
  },
  {
    id: 'pesca',
    name: 'Pescados e Pérolas',
    description: 'Peixes frescos das águas calmas, conchas e pérolas brilhantes.',
    color: '#0d9488',
    accentColor: '#5eead4',
    items: ['Carpa Dourada', 'Salmão Real', 'Pérola do Mar', 'Concha Espiral'],
  },
  {
    id: 'brinquedos',
    name: 'Brinquedos e Folia',
    description: 'Pelúcias artesanais, piões de madeira e sinos musicais.',
    color: '#e11d48',
    accentColor: '#fda4af',
    items: ['Ursinho de Pano', 'Pião de Madeira', 'Chocalho Mágico', 'Flauta Doce'],
  },
] as const satisfies readonly StallType<string>[]

export type StallTypeId = (typeof TYPES)[number]['id']

/** In the order in which the fair offers them. */
export const STALL_TYPES: readonly StallType[] = TYPES

export const STALL_TYPE_IDS: readonly StallTypeId[] = TYPES.map(({ id }) => id)

export const findStallType = (id: string): StallType | undefined => STALL_TYPES.find((type) => type.id === id)

export const RESTOCK_GAME_KINDS = ['baratas', 'organizar', 'capturar', 'pedidos'] as const
export type RestockGameKind = (typeof RESTOCK_GAME_KINDS)[number]

/** How much of the stock comes back for a game's score out of 100. */
export function restockPercent(score: number): 25 | 50 | 75 | 100 {
  const points = Math.round(score)
  if (points >= 90) return 100
  if (points >= 70) return 75
  return points >= 40 ? 50 : 25
}

const HARDEST_LEVEL = 8

/** From 0 at a stall's first level to 1. */
export const stallDifficulty = (level: number): number =>
  (clamp(Math.round(level), 1, HARDEST_LEVEL) - 1) / (HARDEST_LEVEL - 1)

export type BankHealth = 'healthy' | 'reduced' | 'critical' | 'depleted'

export interface StallEntry {
  stallType: string
  /** Its place on the stand, 0 to 7. */
  slotIndex: number
  /** With its fraction. */
  stockPct: number
  isPotFull: boolean
  coinsInPot: number
  potCapacity: number
  estimatedRemainingSec: number
  isUnderConstruction: boolean
  constructionRemainingSec: number
}

export interface StallsState {
  stalls: StallEntry[]
  nextPrice?: number
  totalCoinsInPots?: number
  bankHealth?: { status: BankHealth; message: string }
}

/** `collected` is what the pet gets; `tax` was taken off before. */
export interface CollectResult {
  collected: number
  tax: number
  taxPct: number
  stalls: StallsState
}

/** A game that the server has chosen, for one stall. */
export interface RestockSessionInfo {
  sessionId: string
  gameKind: string
  stallType: string
  /** How many stalls its player owns: the game grows harder with them. */
  level?: number
}

export interface RestockResult {
  score: number
  stockAdded: number
  newStockPct: number
}
