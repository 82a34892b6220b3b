import { Animal, type AnimalOptions } from './animal.ts'
import type { AnimalData } from './animal-data.ts'
import { readBake } from './bake.ts'
import type { Progress } from './build/finish.ts'
import { buildWithWorkers, type WorkerBuildRequest } from './build/workers.ts'
import { type BuildRequest, normalizeBuildOptions } from './quality.ts'
import { loadSpecies, type SpeciesModule } from './registry.ts'

export interface CreateOptions extends Omit<WorkerBuildRequest, 'quality'>, AnimalOptions {
  onProgress?: Progress
  /** A `.animal` file. With it nothing is built. */
  baked?: ArrayBuffer | Promise<ArrayBuffer>
}

/** Running and finished builds: animals that are built alike share one record. */
const builds = new Map<string, Promise<AnimalData>>()

function buildCacheKey(id: string, request: BuildRequest): string {
  const { seed, quality, sex = '', age = '', variant = '', overrides } = normalizeBuildOptions(request)
  return [id, seed, quality, sex, age, variant, JSON.stringify(overrides)].join('|')
}

export async function createAnimal(
  species: string | SpeciesModule,
  options: CreateOptions = {},
): Promise<Animal> {
  const [record, baked] = await Promise.all([loadSpecies(species), options.baked])
  const data = baked ? readBake(baked) : await buildAnimalData(record, options, options.onProgress)
  return new Animal(record, data, options)
}

export async function buildAnimalData(
  species: string | SpeciesModule,
  request: WorkerBuildRequest = {},
  progress?: Progress,
): Promise<AnimalData> {
  const record = await loadSpecies(species)
  const key = buildCacheKey(record.id, request)
  const known = builds.get(key)
  if (known) return known
  const build = buildWithWorkers(record, request, progress)
  builds.set(key, build)
  try {
    return await build
  } catch (error) {
    // The next request tries again; a newer build may have taken the place meanwhile.
    if (builds.get(key) === build) builds.delete(key)
    throw error
  }
}

/** Records stay until then: whoever has shown many different animals calls it in the end. */
export const clearBuildCache = (): void => builds.clear()
