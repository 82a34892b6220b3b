import type { AnimalSpecies } from '../core/species.ts'

const modules = import.meta.glob<{ default: AnimalSpecies }>('./*/index.ts')

/** Loads each species by its id, which is its folder's name. Pages and workers share this table. */
export const SPECIES: Readonly<Record<string, () => Promise<AnimalSpecies>>> = Object.fromEntries(
  Object.entries(modules).map(([path, load]) => [path.split('/')[1], async () => (await load()).default]),
)
