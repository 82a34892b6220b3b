import { expect, test } from 'vitest'
import { channelNamed, testClient } from '../test-client.ts'
import { startDevServer } from '../index.ts'

test('what a browser repeats after a broken connection is done once; on a living one it is done again', async () => {
  const server = await startDevServer({ port: 0 })
  const ana = await testClient(server, 'ana')
  const path = `/channels/${channelNamed(server, 'jogos').id}/messages`
  const say = () => ana.call('POST', path, { content: 'oi' })
  const { length } = channelNamed(server, 'jogos').messages
  const said = () => channelNamed(server, 'jogos').messages.length - length

  server.next('POST', path, { cut: 'answer' })
  await expect(say()).rejects.toThrow()
  const { body } = await say()
  expect([said(), body]).toEqual([1, expect.objectContaining({ content: 'oi' })])
  await say()
  expect(said()).toBe(2)
  ana.close()
  await server.close()
})
