/*
 * Hands each posted build task to `answer` and posts its replies back, transferring the objects
 * handed over instead of copying them.
 */
import { answer } from './core/build/answer.ts'
import type { BuildTask } from './core/build/messages.ts'

addEventListener('message', ({ data }: MessageEvent<BuildTask | null>) => {
  void answer(data ?? ({} as BuildTask), (reply, handedOver) =>
    postMessage(reply, { transfer: handedOver as Transferable[] }),
  )
})
