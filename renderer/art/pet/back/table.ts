import type { ReactElement } from 'react'
import type { SpeciesId } from '#shared/pet/species.ts'
import type { BackInput } from './body.tsx'
import { gato } from './gato.tsx'

const SPECIES_BACK: Partial<Record<SpeciesId, (input: BackInput) => ReactElement>> = {
  gato,
}

export const speciesBack = (species: SpeciesId, input: BackInput) => (SPECIES_BACK[species] ?? gato)(input)
