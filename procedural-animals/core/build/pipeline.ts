/*
 * Runs the whole build in one go: prepare, mesh each job in order, then finish.
 */
import type { AnimalData } from '../animal-data.ts'
import type { BuildRequest } from '../quality.ts'
import type { AnimalSpecies } from '../species.ts'
import { finishBuild, type Progress } from './finish.ts'
import { meshJob, prepare } from './prepare.ts'

/** Builds an animal on the calling thread. */
export function buildInThread(
  species: AnimalSpecies,
  request?: BuildRequest,
  progress: Progress = () => {},
): AnimalData {
  const started = performance.now()
  const build = prepare(species, request)
  // Handing `build` to meshJob spares it from preparing the animal again for each job.
  const parts = build.reg.jobs.map((_, job) => {
    progress(`mesh ${job}`)
    return meshJob(species, build.o, job, build)
  })
  const data = finishBuild(species, build.o, parts, build, progress)
  // Taken last, so that the time includes preparing and finishing.
  data.stats.buildMs = Math.round(performance.now() - started)
  return data
}
