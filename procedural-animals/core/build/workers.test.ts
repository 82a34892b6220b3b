import { expect, test, vi } from 'vitest'
import { comparable } from '../../../test/animals.ts'
import cheetah from '../../species/cheetah/index.ts'
import { answer } from './answer.ts'
import type { BuildReply, BuildTask } from './messages.ts'
import { buildInThread } from './pipeline.ts'
import { type BuildWorker, buildWithWorkers } from './workers.ts'

/** Workers on this thread. They get and give copies, as real ones do. */
function openWorkshop(work = answer) {
  const shop = { made: 0, alive: 0, most: 0, tasks: [] as string[], make }
  function make(): BuildWorker {
    const name = shop.made++
    // Counts the new worker before taking the maximum, so `most` is the true peak.
    shop.most = Math.max(shop.most, ++shop.alive)
    const worker: BuildWorker = {
      onmessage: null,
      onmessageerror: null,
      onerror: null,
      postMessage(task: BuildTask) {
        shop.tasks.push(`${name} ${task.task}`)
        void work(structuredClone(task), (reply, handedOver) => {
          // Transferring detaches the sender's buffers, so work that went on using them after its
          // reply would show up here.
          const data = structuredClone(reply, { transfer: handedOver as ArrayBuffer[] })
          worker.onmessage?.call(worker as Worker, { data } as MessageEvent<BuildReply>)
        })
      },
      terminate() {
        // Only the count changes; work already begun still runs on.
        shop.alive--
      },
    }
    return worker
  }
  return shop
}

const request = { quality: 'crowd', seed: 3 }
test('workers make the same animal as the page, and are let go', async () => {
  const shop = openWorkshop()
  const steps: string[] = []
  const built = await buildWithWorkers(cheetah, { ...request, worker: shop.make }, (step) => steps.push(step))
  expect(comparable(built)).toEqual(comparable(buildInThread(cheetah, request)))
  expect(steps).toEqual(['mesh 0', 'mesh 1', 'mesh 2', 'finish', 'weights', 'coat'])
  // Three meshes get a worker each, and the first of them is used again for the finish.
  expect(shop).toMatchObject({ made: 3, alive: 0, tasks: ['0 mesh', '1 mesh', '2 mesh', '0 finish'] })
})

test('one worker does it all when there are no more, and the page when there are none', async () => {
  const shop = openWorkshop()
  const single = await buildWithWorkers(cheetah, {
    ...request,
    // Null after the first call, so that worker must take the three meshes in turn.
    worker: () => (shop.made === 0 ? shop.make() : null),
  })
  expect(shop.tasks).toEqual(['0 mesh', '0 mesh', '0 mesh', '0 finish'])
  const broken = () => {
    throw new Error('no workers here')
  }
  const page = await buildWithWorkers(cheetah, { ...request, worker: broken })
  expect(comparable(single)).toEqual(comparable(page))
})

test.each([
  ['reports an error', { type: 'error', message: 'out of fur' }, 'out of fur'],
  ['dies', { message: 'lost' }, 'lost'],
  ['dies without a word', {}, 'procedural-animals worker failed'],
])('a worker that %s ends the build and all its workers', async (_, failure, message) => {
  let first = true
  const shop = openWorkshop((_task, reply) => {
    // The others never answer.
    if (first && 'type' in failure) reply(failure as BuildReply, [])
    // Only the first task gets an answer, so that one error must end the build while two workers
    // are still silent.
    first = false
    return Promise.resolve()
  })
  const made: BuildWorker[] = []
  const build = buildWithWorkers(cheetah, {
    ...request,
    worker: () => {
      made.push(shop.make())
      return made.at(-1)
    },
  })
  if (!('type' in failure)) {
    // The handler may be set only after the call has returned, so wait for it before letting the
    // second worker die.
    await expect.poll(() => made[1]?.onerror).toBeTruthy()
    made[1].onerror!.call(made[1] as Worker, failure as ErrorEvent)
  }
  await expect(build).rejects.toThrow(message)
  // Those that never answered must be terminated as well.
  expect(shop).toMatchObject({ made: 3, alive: 0 })
})

// Seven cores leave one free; two still allow the three workers that a single build asks for.
test.each([
  [7, 6],
  [2, 3],
])('on %i cores a herd has %i workers at most', async (hardwareConcurrency, most) => {
  vi.stubGlobal('navigator', { hardwareConcurrency })
  const shop = openWorkshop(async (_task, reply) => reply({ type: 'error', message: 'no time' }, []))
  const herd = Array.from({ length: 5 }, (_, seed) =>
    buildWithWorkers(cheetah, { ...request, seed, worker: shop.make }),
  )
  // Every build fails by design, and `Promise.all` would stop waiting at the first.
  await Promise.allSettled(herd)
  // Five builds make three workers each, 15 in all, but never more than `most` at once.
  expect(shop).toMatchObject({ made: 15, most, alive: 0 })
})
