import type { AnimalData } from '../animal-data.ts'
import type { BuildRequest } from '../quality.ts'
import type { AnimalSpecies } from '../species.ts'
import type { Progress } from './finish.ts'
import { buildInThread } from './pipeline.ts'

/** Builds an animal without holding the caller up: never within the call. */
export async function buildWithWorkers(
  species: AnimalSpecies,
  request: BuildRequest,
  progress?: Progress,
): Promise<AnimalData> {
  await new Promise((resolve) => setTimeout(resolve))
  return buildInThread(species, request, progress)
}
