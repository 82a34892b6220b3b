/*
 * Maps each species id to the function that draws its parts and calls the match with the drawing
 * input. Only the table's own keys count, so an inherited name such as 'constructor' draws gato.
 */
import type { SpeciesId } from '#shared/pet/species.ts'
import type { SpeciesDrawInput, SpeciesParts } from '../model.ts'
import { axolote } from './axolote.tsx'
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

/**
 * The Record type makes a species id without an entry here a compile error.
 */
export const SPECIES_PARTS: Record<SpeciesId, (input: SpeciesDrawInput) => SpeciesParts> = {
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
export const speciesParts = (species: SpeciesId, input: SpeciesDrawInput) =>
  (Object.hasOwn(SPECIES_PARTS, species) ? SPECIES_PARTS[species] : gato)(input)
