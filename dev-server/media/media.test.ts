import { JoinRequest, SignalResponse, TrackSource, WrappedJoinRequest } from '@livekit/protocol'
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

test('who joins afresh with an old token may send what they may now', async () => {
  const media = await startMediaServer()
  const token = media.token('1', 'room', ['camera'])
  const request = new WrappedJoinRequest({ joinRequest: new JoinRequest().toBinary() }).toBinary()
  const join = Buffer.from(request).toString('base64url')
  media.permit('1', 'room', ['microphone'])
  const socket = new WebSocket(`${media.url}/rtc/v1?access_token=${token}&join_request=${join}`)
  const { message } = await new Promise<SignalResponse>((resolve) =>
    socket.once('message', (bytes: Buffer) => resolve(SignalResponse.fromBinary(bytes))),
  )
  expect(message).toMatchObject({
    case: 'join',
    value: { participant: { permission: { canPublishSources: [TrackSource.MICROPHONE] } } },
  })
  await media.close()
})
