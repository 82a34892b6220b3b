import { expect, test, vi } from 'vitest'
import { createBuildCrew } from './build-crew.ts'

test('threads stay for the next animal, but for one that is left at work', () => {
  const alive = new Set<{ onmessage?: (event: object) => void }>()
  let made = 0
  vi.stubGlobal(
    'Worker',
    class {
      onmessage?: (event: object) => void
      postMessage = () => {}
      terminate = () => alive.delete(this)
      constructor() {
        made++
        alive.add(this)
      }
    },
  )
  const crew = createBuildCrew()
  const build = (...replies: string[]) => {
    const worker = crew.hire()
    worker.postMessage({})
    for (const type of replies) [...alive][0].onmessage!({ data: { type } })
    worker.terminate()
    return [made, alive.size]
  }
  expect(build('mesh', 'progress', 'done')).toEqual([1, 1])
  expect(build('mesh', 'progress')).toEqual([1, 0])
  expect(build('error')).toEqual([2, 1])
  crew.dismiss()
  expect(alive.size).toBe(0)
})
