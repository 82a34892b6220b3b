import { ConnectionState, Room, RoomEvent } from 'livekit-client'
import { expect, test } from 'vitest'
import { useClipOffers } from './offers.ts'
import { listenClips } from './sharing.ts'

test("the call's own library puts anybody's pieces into a clip, which then becomes no offer", async () => {
  const room = new Room()
  listenClips(room)
  const { engine } = room as never as { engine: { emit: (...event: unknown[]) => void } }
  room.emit(RoomEvent.ConnectionStateChanged, ConnectionState.Connected)
  const send = (participantIdentity: string, kind: string, value: object) =>
    engine.emit('dataPacketReceived', { participantIdentity, value: { case: kind, value } }, 0)
  for (const [streamId, second] of [
    ['spoilt', '8'],
    ['whole', '7'],
  ]) {
    const contentHeader = { case: 'byteHeader', value: { name: 'x' } }
    const look = { topic: 'kiv.c', mimeType: 'video/mp4', timestamp: 0n, compression: 0, contentHeader }
    send('7', 'streamHeader', { streamId, ...look })
    send('7', 'streamChunk', { streamId, chunkIndex: 0n, content: new Uint8Array(2) })
    send(second, 'streamChunk', { streamId, chunkIndex: 1n, content: new Uint8Array(1) })
    send(second, 'streamTrailer', { streamId, reason: '' })
  }
  const offers = () => useClipOffers.getState().offers.map(({ clipId, size }) => [clipId, size])
  await expect.poll(offers).toEqual([['whole', 3]])
})
