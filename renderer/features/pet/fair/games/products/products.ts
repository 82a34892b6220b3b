import type { StallTypeId } from '#shared/pet/stalls.ts'

type Row = readonly [id: string, name: string, color: string]

/** What each stall sells, in the order in which the games count them. */
export const STALL_PRODUCTS = {
  frutas: [
    ['maca', 'Maçã', '#ef4444'],
    ['banana', 'Banana', '#facc15'],
    ['uva', 'Uva', '#a855f7'],
    ['melancia', 'Melancia', '#22c55e'],
  ],
  pocoes: [
    ['cura', 'Poção de Cura', '#ec4899'],
    ['mana', 'Elixir de Mana', '#38bdf8'],
    ['misterioso', 'Frasco Misterioso', '#84cc16'],
    ['essencia', 'Essência', '#a855f7'],
  ],
  flores: [
    ['rosa', 'Rosa', '#e11d48'],
    ['girassol', 'Girassol', '#eab308'],
    ['tulipa', 'Tulipa', '#f472b6'],
    ['lavanda', 'Lavanda', '#a78bfa'],
  ],
  doces: [
    ['pirulito', 'Pirulito', '#f43f5e'],
    ['cupcake', 'Cupcake', '#f9a8d4'],
    ['bala', 'Bala de Mel', '#f59e0b'],
    ['chocolate', 'Chocolate', '#92400e'],
  ],
  minerais: [
    ['cristal', 'Cristal', '#38bdf8'],
    ['rubi', 'Rubi', '#ef4444'],
    ['ouro', 'Ouro', '#facc15'],
    ['ametista', 'Ametista', '#a855f7'],
  ],
  livros: [
    ['grimorio', 'Grimório', '#7c3aed'],
    ['pergaminho', 'Pergaminho', '#fde68a'],
    ['tomo', 'Tomo Arcano', '#2563eb'],
    ['tinteiro', 'Tinteiro', '#1e293b'],
  ],
  pesca: [
    ['carpa', 'Carpa', '#f59e0b'],
    ['salmao', 'Salmão', '#fb7185'],
    ['perola', 'Pérola', '#e0f2fe'],
    ['concha', 'Concha', '#fdba74'],
  ],
  brinquedos: [
    ['ursinho', 'Ursinho', '#b45309'],
    ['piao', 'Pião', '#ef4444'],
    ['blocos', 'Blocos', '#3b82f6'],
    ['patinho', 'Patinho', '#facc15'],
  ],
} as const satisfies Record<StallTypeId, readonly [Row, Row, Row, Row]>

/** What falls off the wagon beside the goods. */
export const JUNK_ITEMS = ['bota', 'pedra', 'lata'] as const

export type ProductId = (typeof STALL_PRODUCTS)[StallTypeId][number][0] | (typeof JUNK_ITEMS)[number]
