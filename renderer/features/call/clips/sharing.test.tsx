import { randomBytes } from 'node:crypto'
import { deflateRawSync } from 'node:zlib'
import { ConnectionState, Room, RoomEvent } from 'livekit-client'
import { expect, test } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { useClipOffers } from './offers.ts'
import { listenClips } from './sharing.ts'

test('no offer comes of pieces that somebody else has put into a clip, of packed ones, which may swell without end, nor from somebody blocked', async () => {
  useEntities.setState({ relationships: { 'blocked:9': {} as never } })
  const room = new Room()
  listenClips(room)
  const { engine } = room as never as { engine: { emit: (...event: unknown[]) => void } }
  room.emit(RoomEvent.ConnectionStateChanged, ConnectionState.Connected)
  const send = (participantIdentity: string, kind: string, value: object) =>
    engine.emit('dataPacketReceived', { participantIdentity, value: { case: kind, value } }, 0)
  const film = randomBytes(1000)
  const packed = deflateRawSync(Buffer.alloc(30_000))
  for (const [streamId, first, second, compression, content] of [
    ['spoilt', '5', '6', 0, film],
    ['packed', '7', '7', 1, packed],
    ['unwanted', '9', '9', 0, film],
    ['whole', '8', '8', 0, film],
  ] as const) {
    const contentHeader = { case: 'byteHeader', value: { name: 'x' } }
    const look = { topic: 'kiv.c', mimeType: 'video/mp4', timestamp: 0n, compression, contentHeader }
    send(first, 'streamHeader', { streamId, ...look })
    send(first, 'streamChunk', { streamId, chunkIndex: 0n, content: content.subarray(0, 20) })
    send(second, 'streamChunk', { streamId, chunkIndex: 1n, content: content.subarray(20) })
    send(second, 'streamTrailer', { streamId, reason: '' })
  }
  const offers = () => useClipOffers.getState().offers.map(({ clipId, size }) => [clipId, size])
  await expect.poll(offers).toEqual([['whole', 1000]])
  // Unpacking takes longer.
  const unpacked = new Blob([packed]).stream().pipeThrough(new DecompressionStream('deflate-raw'))
  expect((await new Response(unpacked).arrayBuffer()).byteLength).toBe(30_000)
  expect(offers()).toHaveLength(1)
})
