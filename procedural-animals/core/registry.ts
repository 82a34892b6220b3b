import { SPECIES } from '../species/index.ts'
import type { AnimalSpecies } from './species.ts'

export type SpeciesModule = AnimalSpecies | { default: AnimalSpecies }
type Loader = () => Promise<SpeciesModule>

const loaders = new Map<string, Loader>(Object.entries(SPECIES))
const registry = new Map<string, AnimalSpecies>()

/** Makes a species known to this thread. It hides a loader of the same id. */
export function registerSpecies(species: SpeciesModule): AnimalSpecies {
  const record = 'default' in species ? species.default : species
  registry.set(record.id, record)
  return record
}

export async function loadSpecies(species: string | SpeciesModule): Promise<AnimalSpecies> {
  if (typeof species !== 'string') return registerSpecies(species)
  const known = registry.get(species)
  if (known) return known
  const load = loaders.get(species)
  if (load) return registerSpecies(await load())
  throw new Error(`procedural-animals: unknown species "${species}". Known: ${listSpecies().join(', ')}`)
}

export const listSpecies = (): string[] => [...new Set([...loaders.keys(), ...registry.keys()])]

/** Workers keep their own table: they can't build what only the page can load. */
export const addLoader = (id: string, load: Loader): void => void loaders.set(id, load)
