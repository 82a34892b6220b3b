import type { ReactElement } from 'react'
import type { SpeciesId } from '#shared/pet/species.ts'
import { axolote } from './axolote.tsx'
import type { BackInput } from './body.tsx'
import { broto } from './broto.tsx'
import { coelho } from './coelho.tsx'
import { cometa } from './cometa.tsx'
import { coruja } from './coruja.tsx'
import { dragao } from './dragao.tsx'
import { fantasma } from './fantasma.tsx'
import { gato } from './gato.tsx'
import { morcego } from './morcego.tsx'
import { raposa } from './raposa.tsx'
import { slime } from './slime.tsx'

const SPECIES_BACK: Record<SpeciesId, (input: BackInput) => ReactElement> = {
  gato,
  raposa,
  coelho,
  coruja,
  axolote,
  dragao,
  slime,
  fantasma,
  broto,
  cometa,
  morcego,
}

/** The cat stands in for a species that this version doesn't know. */
export const speciesBack = (species: SpeciesId, input: BackInput) =>
  (Object.hasOwn(SPECIES_BACK, species) ? SPECIES_BACK[species] : gato)(input)
