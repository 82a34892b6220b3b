/*
 * Sends render jobs to one shared worker and matches each answer to its caller by id. The first
 * job starts the worker; ten idle seconds or an error end it, and the next job starts another.
 */
import type { RenderedCue } from './render.ts'
import type { RenderAnswer, RenderJob } from './render.worker.ts'

const IDLE_MS = 10_000

interface Waiting {
  resolve: (rendered: RenderedCue) => void
  reject: (error: Error) => void
}
const waiting = new Map<number, Waiting>()
let worker: Worker | null = null
let idle: ReturnType<typeof setTimeout> | undefined
let lastId = 0

/** Renders a cue outside the page's thread, where it would cost more than a frame. */
export function renderApart(pack: string, cue: string, sampleRate: number): Promise<RenderedCue> {
  // Otherwise the timer could end the worker in the middle of this job.
  clearTimeout(idle)
  worker ??= startWorker()
  const job: RenderJob = { id: ++lastId, pack, cue, sampleRate }
  worker.postMessage(job)
  return new Promise((resolve, reject) => waiting.set(job.id, { resolve, reject }))
}

function startWorker(): Worker {
  const started = new Worker(new URL('./render.worker.ts', import.meta.url), { type: 'module' })
  started.addEventListener('message', ({ data }: MessageEvent<RenderAnswer>) => {
    const job = waiting.get(data.id)
    waiting.delete(data.id)
    if (data.rendered) job?.resolve(data.rendered)
    else job?.reject(new Error(data.error))
    if (waiting.size === 0) idle = setTimeout(stopWorker, IDLE_MS)
  })
  started.addEventListener('error', ({ message }) => {
    stopWorker()
    // The error event names no job, so every waiting caller is rejected, and none hangs.
    for (const job of waiting.values()) job.reject(new Error(`The sound worker failed: ${message}`))
    waiting.clear()
  })
  return started
}

function stopWorker(): void {
  worker?.terminate()
  worker = null
}
