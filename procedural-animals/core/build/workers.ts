import type { AnimalData } from '../animal-data.ts'
import { type BuildOptions, type BuildRequest, normalizeBuildOptions } from '../quality.ts'
import type { AnimalSpecies } from '../species.ts'
import type { Progress } from './finish.ts'
import type { BuildReply, BuildTask } from './messages.ts'
import type { MeshPart } from './mesher.ts'
import { buildInThread } from './pipeline.ts'
import { planBuild } from './prepare.ts'
import { enterQueue } from './queue.ts'

/** What a build needs of a worker. */
export type BuildWorker = Pick<
  Worker,
  'postMessage' | 'terminate' | 'onmessage' | 'onmessageerror' | 'onerror'
>
type WorkerFactory = () => BuildWorker | null | undefined

export interface WorkerBuildRequest extends BuildRequest {
  /** False: build on this thread. A function makes each of the workers. */
  worker?: false | WorkerFactory
}

let makeWorker: WorkerFactory | null | undefined

/** Replaces the workers of all later builds; without a factory they are the usual ones. */
export const setWorkerFactory = (factory?: WorkerFactory | null): void => void (makeWorker = factory)

/** Nothing where workers can't be had. */
function createBuildWorker(make: WorkerFactory | null | undefined): BuildWorker | null {
  try {
    if (make) return make() ?? null
    if (typeof Worker === 'undefined') return null
    return new Worker(new URL('../../build.worker.ts', import.meta.url), { type: 'module' })
  } catch {
    return null
  }
}

/**
 * Builds an animal without holding the caller up: on several workers, or on this thread where there are none. Workers
 * know a species by its id alone.
 */
export async function buildWithWorkers(
  species: AnimalSpecies,
  { worker: make, ...request }: WorkerBuildRequest,
  progress: Progress = () => {},
): Promise<AnimalData> {
  const opts = normalizeBuildOptions(request)
  if (make === false) return buildHere(species, opts, progress)
  const jobs = planBuild(species, opts).reg.jobs.length
  const leave = await enterQueue(jobs)
  const workers: BuildWorker[] = []
  const addWorker = () => {
    const worker = createBuildWorker(make ?? makeWorker)
    if (worker) workers.push(worker)
    return worker
  }
  try {
    if (!addWorker()) return await buildHere(species, opts, progress)
    for (let more = 1; more < jobs; more++) addWorker()
    return await buildOn(workers, jobs, { species: species.id, opts }, progress)
  } finally {
    for (const worker of workers) worker.terminate()
    leave()
  }
}

async function buildHere(
  species: AnimalSpecies,
  opts: BuildOptions,
  progress: Progress,
): Promise<AnimalData> {
  await new Promise((resolve) => setTimeout(resolve))
  return buildInThread(species, opts, progress)
}

/** Whoever has meshed a job takes the next one; the first worker then makes the animal of them. */
async function buildOn(
  workers: readonly BuildWorker[],
  count: number,
  build: Pick<BuildTask, 'species' | 'opts'>,
  progress: Progress,
): Promise<AnimalData> {
  const started = performance.now()
  const jobs: MeshPart[][] = []
  let next = 0
  const mesh = async (worker: BuildWorker) => {
    while (next < count) {
      const job = next++
      progress(`mesh ${job}`)
      jobs[job] = (await ask<'mesh'>(worker, { ...build, task: 'mesh', job }, progress)).parts
    }
  }
  await Promise.all(workers.map(mesh))
  progress('finish')
  const { data } = await ask<'done'>(workers[0], { ...build, task: 'finish', jobs }, progress)
  data.stats.buildMs = Math.round(performance.now() - started)
  return data
}

const ask = <Type extends BuildReply['type']>(worker: BuildWorker, task: BuildTask, progress: Progress) =>
  new Promise<Extract<BuildReply, { type: Type }>>((resolve, reject) => {
    const fail = (message?: string) => reject(new Error(message || 'procedural-animals worker failed'))
    worker.onmessage = ({ data: reply }: MessageEvent<BuildReply>) => {
      if (reply.type === 'progress') progress(reply.msg)
      else if (reply.type === 'error') fail(reply.message)
      else resolve(reply as Extract<BuildReply, { type: Type }>)
    }
    worker.onmessageerror = () => fail()
    worker.onerror = ({ message }) => fail(message)
    worker.postMessage(task)
  })
