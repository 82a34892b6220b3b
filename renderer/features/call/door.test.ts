import { expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { callEngine } from './door.ts'

const engine = vi.hoisted(() => Promise.withResolvers<object>())
vi.mock('./engine/index.ts', () => engine.promise)

test('the first call shows while its engine still loads, and no longer when that fails', async () => {
  const joining = callEngine.join('A', 's')
  expect(useCall.getState()).toMatchObject({ channelId: 'A', serverId: 's', status: 'connecting' })
  engine.reject(new Error('gone'))
  await joining
  expect(useCall.getState()).toMatchObject({ channelId: null, status: 'idle' })
})
