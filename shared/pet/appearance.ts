import type { SpeciesId } from './species.ts'

export const PET_EYES = ['redondo', 'feliz', 'sonolento', 'brilho'] as const
export const PET_MARKS = ['nenhuma', 'coracao', 'estrela', 'gota', 'losango'] as const
export const PET_PATTERNS = ['liso', 'barriga', 'pintas', 'listras', 'estrelas'] as const

export type PetEyeKind = (typeof PET_EYES)[number]
export type PetMarkKind = (typeof PET_MARKS)[number]
export type PetPattern = (typeof PET_PATTERNS)[number]

/** The look that a pet hatches with. Colours are written #rrggbb. */
export interface PetAppearance {
  species: SpeciesId
  body: string
  accent: string
  /** The colour of belly, sparkles and highlights. */
  light: string
  eyes: PetEyeKind
  /** On the forehead. */
  mark: PetMarkKind
  pattern: PetPattern
}
