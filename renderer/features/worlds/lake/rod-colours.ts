import type { RodId } from '#shared/world/lake/tackle.ts'

/** Of the rods in the pets' hands and on the stall's rack. */
const ROD_COLOURS: Record<RodId, string> = {
  iniciante: '#c9a26b',
  pescador: '#3b6ea8',
  bambu: '#a3b85a',
  mestre: '#2a2440',
  ouro: '#fbbf24',
  almas: '#7c3aed',
}

/** A rod that this version doesn't know looks like a beginner's. */
export const rodColour = (rod: string): string => ROD_COLOURS[rod as RodId] ?? ROD_COLOURS.iniciante
