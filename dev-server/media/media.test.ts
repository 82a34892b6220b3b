import { expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { startMediaServer } from './index.ts'

test('a join request that is none ends the connection, not the server', async () => {
  const media = await startMediaServer()
  const token = media.token('1', 'room', ['microphone'])
  for (const request of ['AAAA', '_____w']) {
    const socket = new WebSocket(`${media.url}/rtc/v1?access_token=${token}&join_request=${request}`)
    expect(await new Promise((resolve) => socket.on('close', resolve))).toBe(1007)
  }
  await media.close()
})
