/*
 * Does one of three tasks for a build: meshes some parts, finishes from meshed jobs, or builds the
 * whole animal in this thread. Meshing and finishing both need the prepared build, which is kept
 * between calls in `last`. Results go out through `reply` along with the buffers to hand over, and
 * failures go out as messages too.
 */
import { type AnimalData, ARRAY_KEYS } from '../animal-data.ts'
import type { BuildOptions } from '../quality.ts'
import { loadSpecies } from '../registry.ts'
import type { AnimalSpecies } from '../species.ts'
import { finishBuild } from './finish.ts'
import type { BuildReply, BuildTask } from './messages.ts'
import { buildInThread } from './pipeline.ts'
import { meshJob, prepare, type PreparedBuild } from './prepare.ts'

type Reply = (message: BuildReply, handedOver: ArrayBufferLike[]) => void

/** A build worker's side: does one task and sends what comes of it. */
export async function answer(request: BuildTask, reply: Reply): Promise<void> {
  try {
    const species = await loadSpecies(request.species)
    const started = performance.now()
    // Text and a number have no buffers to hand over. Time counts from when the species has
    // loaded.
    const progress = (msg: string) => reply({ type: 'progress', msg, t: performance.now() - started }, [])
    const finished = (data: AnimalData) =>
      reply({ type: 'done', data }, buffers(ARRAY_KEYS.map((key) => data[key])))
    const { opts } = request
    if (request.task === 'mesh') {
      const parts = meshJob(species, opts, request.job, prepared(species, opts))
      const arrays = parts.flatMap(({ positions, normals, indices, listIndex }) => [
        positions,
        normals,
        indices,
        listIndex,
      ])
      reply({ type: 'mesh', job: request.job, parts }, buffers(arrays))
    } else if (request.task === 'finish') {
      const build = prepared(species, opts)
      // The finish below still holds the build, but this worker no longer keeps it afterwards. A
      // later task prepares anew, even with the same options.
      last = undefined
      finished(finishBuild(species, opts, request.jobs, build, progress))
    } else finished(buildInThread(species, opts, progress))
  } catch (error) {
    // The error travels as text, with its stack if it has one, and the promise of `answer` still
    // resolves.
    reply(
      { type: 'error', message: error instanceof Error ? (error.stack ?? error.message) : String(error) },
      [],
    )
  }
}

/** What this worker has sculpted for the tasks of a build. */
let last: { species: AnimalSpecies; opts: string; build: PreparedBuild } | undefined

function prepared(species: AnimalSpecies, options: BuildOptions): PreparedBuild {
  const opts = JSON.stringify(options)
  // Options are compared as text, since equal ones may be different objects. The order of their
  // keys counts: another order only costs a new preparation.
  if (last?.species !== species || last.opts !== opts)
    last = { species, opts, build: prepare(species, options) }
  return last.build
}

/** Each once: a buffer can't be handed over twice. */
const buffers = (arrays: ArrayBufferView[]) => [...new Set(arrays.map(({ buffer }) => buffer))]
