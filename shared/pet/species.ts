export interface PetSpecies<Id extends string = SpeciesId> {
  id: Id
  name: string
  /** The names of its stages, youngest first. */
  forms: readonly string[]
  /** The level at which each form begins. */
  evolveAt: readonly number[]
}

const SPECIES = [
  { id: 'gato', name: 'Gato', forms: ['Gatinho', 'Gato', 'Gato astral'], evolveAt: [1, 6, 18] },
  {
    id: 'raposa',
    name: 'Raposa',
    forms: ['Raposinha', 'Raposa', 'Raposa de três caudas'],
    evolveAt: [1, 6, 18],
  },
  { id: 'coelho', name: 'Coelho', forms: ['Coelhinho', 'Coelho', 'Coelho lunar'], evolveAt: [1, 6, 18] },
  { id: 'coruja', name: 'Coruja', forms: ['Corujinha', 'Coruja', 'Coruja sábia'], evolveAt: [1, 6, 18] },
  { id: 'axolote', name: 'Axolote', forms: ['Axolotinho', 'Axolote', 'Axolote neon'], evolveAt: [1, 6, 18] },
  {
    id: 'dragao',
    name: 'Dragão',
    forms: ['Dragãozinho', 'Dragão jovem', 'Dragão', 'Dragão ancestral'],
    evolveAt: [1, 6, 16, 32],
  },
  { id: 'slime', name: 'Slime', forms: ['Gotinha', 'Slime', 'Rei slime'], evolveAt: [1, 6, 18] },
  {
    id: 'fantasma',
    name: 'Fantasma',
    forms: ['Fantasminha', 'Fantasma', 'Espírito guardião'],
    evolveAt: [1, 6, 18],
  },
  { id: 'broto', name: 'Broto', forms: ['Sementinha', 'Broto', 'Flor encantada'], evolveAt: [1, 6, 18] },
  {
    id: 'cometa',
    name: 'Cometa',
    forms: ['Poeirinha estelar', 'Cometa', 'Cometa galáctico', 'Nebulosa'],
    evolveAt: [1, 6, 16, 30],
  },
  {
    id: 'morcego',
    name: 'Morcego',
    forms: ['Morceguinho', 'Morcego', 'Morcego da lua'],
    evolveAt: [1, 6, 18],
  },
] as const satisfies readonly PetSpecies<string>[]

export type SpeciesId = (typeof SPECIES)[number]['id']

export const PET_SPECIES: readonly PetSpecies[] = SPECIES

/** The cat stands in for a species that this version doesn't know. */
export const speciesById = (id: string | null | undefined): PetSpecies =>
  PET_SPECIES.find((species) => species.id === id) ?? PET_SPECIES[0]

/** The form reached at a level, which is the stage that the figure draws. Takes a species or its id. */
export function formIndexAt(species: PetSpecies | string, level: number): number {
  const { evolveAt } = typeof species === 'string' ? speciesById(species) : species
  return Math.max(
    0,
    evolveAt.findLastIndex((from) => level >= from),
  )
}

export function formName(id: string, stage: number): string {
  const species = speciesById(id)
  return species.forms[stage] ?? species.name
}
