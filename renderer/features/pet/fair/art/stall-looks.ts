/*
 * Holds the drawing data of the fair's stalls as one constant table: the lettering of the sign,
 * and the colours of the painted parts. Nothing is computed here; code that has a stall's type id
 * looks up its whole look in one step. The ids come from the shared stall types, so a change to
 * that list has to be matched in this table.
 */
import type { StallTypeId } from '#shared/pet/stalls.ts'

/**
 * No field is optional, so a look cannot lean on defaults and a new stall has to spell out all its
 * values.
 */
export interface StallLook {
  label: string
  /**
   * Set by hand, not worked out from the word: BRINQUEDOS, the longest, gets 8, yet LIVROS gets 9
   * and FRUTAS 10 with six letters each.
   */
  labelSize: number
  labelColor: string
  post: string
  counter: string
  counterEdge: string
  board: string
  /**
   * The one opacity in a look, 0.4 or 0.5 here; the colours themselves are plain hex values with
   * no alpha.
   */
  boardOpacity: number
  awning: string
  band: string
  valance: string
  plate: string
  plateEdge: string
}

/**
 * The Record type makes a missing or unknown id a compile error, so a lookup by a valid id finds a
 * look.
 */
export const STALL_LOOKS: Record<StallTypeId, StallLook> = {
  frutas: {
    label: 'FRUTAS',
    labelSize: 10,
    labelColor: '#78350f',
    post: '#78350f',
    counter: '#92400e',
    counterEdge: '#78350f',
    board: '#b45309',
    boardOpacity: 0.5,
    awning: '#16a34a',
    band: '#f8fafc',
    valance: '#15803d',
    plate: '#fef3c7',
    plateEdge: '#78350f',
  },
  pocoes: {
    label: 'POÇÕES',
    labelSize: 10,
    labelColor: '#c7d2fe',
    post: '#312e81',
    counter: '#3730a3',
    counterEdge: '#1e1b4b',
    board: '#4338ca',
    boardOpacity: 0.5,
    awning: '#7c3aed',
    band: '#f59e0b',
    valance: '#6d28d9',
    plate: '#1e1b4b',
    plateEdge: '#818cf8',
  },
  flores: {
    label: 'FLORES',
    labelSize: 10,
    labelColor: '#be185d',
    post: '#854d0e',
    counter: '#a16207',
    counterEdge: '#854d0e',
    board: '#ca8a04',
    boardOpacity: 0.4,
    awning: '#ec4899',
    band: '#fdf2f8',
    valance: '#db2777',
    plate: '#fdf2f8',
    plateEdge: '#db2777',
  },
  doces: {
    label: 'DOCES',
    labelSize: 10,
    labelColor: '#b45309',
    post: '#9a3412',
    counter: '#ea580c',
    counterEdge: '#9a3412',
    board: '#f97316',
    boardOpacity: 0.5,
    awning: '#f59e0b',
    band: '#fffbeb',
    valance: '#d97706',
    plate: '#fffbeb',
    plateEdge: '#d97706',
  },
  minerais: {
    label: 'MINERAIS',
    labelSize: 9,
    labelColor: '#a5f3fc',
    post: '#334155',
    counter: '#475569',
    counterEdge: '#1e293b',
    board: '#64748b',
    boardOpacity: 0.5,
    awning: '#06b6d4',
    band: '#f0fdfa',
    valance: '#0891b2',
    plate: '#0f172a',
    plateEdge: '#06b6d4',
  },
  livros: {
    label: 'LIVROS',
    labelSize: 9,
    labelColor: '#93c5fd',
    post: '#1e1b4b',
    counter: '#1e293b',
    counterEdge: '#0f172a',
    board: '#334155',
    boardOpacity: 0.5,
    awning: '#2563eb',
    band: '#fbbf24',
    valance: '#1d4ed8',
    plate: '#0f172a',
    plateEdge: '#3b82f6',
  },
  pesca: {
    label: 'PESCA',
    labelSize: 9,
    labelColor: '#0f766e',
    post: '#134e4a',
    counter: '#0f766e',
    counterEdge: '#134e4a',
    board: '#14b8a6',
    boardOpacity: 0.4,
    awning: '#0d9488',
    band: '#f0fdfa',
    valance: '#0f766e',
    plate: '#f0fdfa',
    plateEdge: '#0d9488',
  },
  brinquedos: {
    label: 'BRINQUEDOS',
    labelSize: 8,
    labelColor: '#be123c',
    post: '#854d0e',
    counter: '#a16207',
    counterEdge: '#713f12',
    board: '#ca8a04',
    boardOpacity: 0.5,
    awning: '#e11d48',
    band: '#fef08a',
    valance: '#be123c',
    plate: '#fff1f2',
    plateEdge: '#e11d48',
  },
}
