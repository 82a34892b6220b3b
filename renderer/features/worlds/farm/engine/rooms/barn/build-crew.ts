import type { BuildWorker } from '../../../../../../../procedural-animals/index.ts'

/** Threads that build one animal after the other: a new one first has to load the species and to become fast. */
export function createBuildCrew() {
  const resting: Worker[] = []
  const start = () =>
    new Worker(new URL('../../../../../../../procedural-animals/build.worker.ts', import.meta.url), {
      type: 'module',
    })

  /** A build ends its workers; their threads stay, but for those that it leaves at work. */
  function hire(): BuildWorker {
    const thread = resting.pop() ?? start()
    let isAtWork = false
    const worker: BuildWorker = {
      onmessage: null,
      onmessageerror: null,
      onerror: null,
      postMessage(task: unknown) {
        isAtWork = true
        thread.postMessage(task)
      },
      terminate() {
        if (isAtWork) thread.terminate()
        else resting.push(thread)
      },
    }
    thread.onmessage = (event: MessageEvent<{ type: string }>) => {
      isAtWork = event.data.type === 'progress'
      worker.onmessage?.call(thread, event)
    }
    thread.onmessageerror = (event) => worker.onmessageerror?.call(thread, event)
    thread.onerror = (event) => worker.onerror?.call(thread, event)
    return worker
  }
  return {
    hire,
    /** Ends those that rest. */
    dismiss() {
      for (const thread of resting.splice(0)) thread.terminate()
    },
  }
}
