import { request } from 'node:http'
import { expect, test, vi } from 'vitest'
import { channelNamed, testClient } from '../test-client.ts'
import { demoToken, startDevServer } from '../index.ts'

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

test('a click after an answer that arrived is a new one, also on another connection', async () => {
  const server = await startDevServer({ port: 0 })
  const channel = channelNamed(server, 'jogos')
  const say = () =>
    new Promise((done) => {
      const headers = { Authorization: `Bearer ${demoToken('ana')}` }
      const url = `${server.url}/api/v1/channels/${channel.id}/messages`
      const post = request(url, { method: 'POST', headers, agent: false })
      post.on('response', (answer) => answer.resume().on('close', done)).end('{"content":"oi"}')
    })
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { length } = channel.messages
  await say()
  vi.advanceTimersByTime(1000)
  await say()
  expect(channel.messages.length - length).toBe(2)
  vi.useRealTimers()
  await server.close()
})
