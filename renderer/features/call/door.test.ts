import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { callEngine } from './door.ts'

const engine = vi.hoisted(() => {
  let fail!: (error: Error) => void
  const file = new Promise<object>((_, reject) => (fail = reject))
  return { file, fail }
})
vi.mock('./engine/index.ts', () => engine.file)

test('the first call shows while its engine still loads, and no longer when that fails', async () => {
  const joining = callEngine.join('A', 's')
  expect(useCall.getState()).toMatchObject({ channelId: 'A', serverId: 's', status: 'connecting' })
  engine.fail(new Error('gone'))
  await joining
  expect(useCall.getState()).toMatchObject({ channelId: null, status: 'idle' })
})
