import { expect, test } from 'vitest'
import { startDevServer } from '../index.ts'
import { channelNamed, testClient } from '../test-client.ts'
import { endCall } from '../calls/voice-states.ts'

test('who leaves the call leaves its activities', async () => {
  const server = await startDevServer({ port: 0 })
  const ana = await testClient(server, 'ana')
  const duda = server.userId('duda')
  const channelId = channelNamed(server, 'Varanda').id
  expect((await ana.call('GET', '/call-acts')).body).toEqual([{ channelId, board: [duda] }])
  endCall(server.app, duda)
  expect(await ana.next('CALL_ACTS')).toEqual({ channelId, board: [] })
  ana.close()
  await server.close()
})
