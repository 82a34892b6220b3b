import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import type { User } from '#shared/protocol/records.ts'
import { click, render, settle } from '../../../../test/dom.tsx'
import { ClipOffers } from './clip-offers.tsx'
import { addClipOffer, clipFileName, type ClipOffer, useClipOffers } from './offers.ts'
import { listenClips, sendClip } from './sharing.ts'

const named = (displayName: string) =>
  useEntities.getState().upsertUsers([{ id: '7', username: 'ze', displayName } as User])
const offer = (clipId: string, userId = '7'): ClipOffer => ({
  clipId,
  userId,
  blob: new Blob(['x']),
  size: 2_097_152,
  seconds: 60,
})
const ids = () => useClipOffers.getState().offers.map(({ clipId }) => clipId)

test('the newest three offers stay', () => {
  for (const id of ['a1', 'b1', 'c1', 'c2']) addClipOffer(offer(id, id[0]))
  expect(ids()).toEqual(['b1', 'c1', 'c2'])
})

test('an offer can be watched, saved and discarded', async () => {
  named('Zé')
  useClipOffers.setState({ offers: [offer('a')] })
  const host = await render(<ClipOffers />)
  await settle()
  expect(host.textContent).toContain('Zé gerou um clipe!')
  expect(host.textContent).toContain('60 s · 2 MB')
  expect(host.querySelector('a')?.download).toMatch(/^clipe-de-Ze-\d{4}-\d\d-\d\d_\d\d-\d\d\.mp4$/)
  await click('Ver prévia')
  const revoke = vi.spyOn(URL, 'revokeObjectURL')
  const { src } = host.querySelector('video')!
  expect(src).toMatch(/^blob:/)
  await click('Descartar', 1)
  expect(host.textContent).toBe('')
  expect(revoke).toHaveBeenCalledWith(src)
})

test.each([
  ['Zé Ação!', 'Ze-Acao-'],
  ['🦫', 'amigo'],
  ['_-!', 'amigo'],
])('a clip of %s is named after %s', (name, slug) => {
  named(name)
  expect(clipFileName('7')).toMatch(new RegExp(`^clipe-de-${slug}-20`))
})

/** Lets a room receive a stream of pieces, and tells how many of them were read. Without an end, it then stands still. */
async function stream(
  pieces: number,
  info: { id?: string; size?: number; mimeType?: string },
  hasEnd = true,
  senders: string[] = [],
) {
  let handler = (_reader: object, _from: object): void => {}
  let hear = (_packet: object): void => {}
  const room = {
    engine: { on: (_event: string, listener: typeof hear) => (hear = listener) },
    registerByteStreamHandler: (_topic: string, given: typeof handler) => (handler = given),
  }
  listenClips(room as never)
  listenClips(room as never)
  let read = 0
  let ended = false
  async function* parts(signal: AbortSignal) {
    try {
      for (; read < pieces; read++) yield new Uint8Array(1_048_576)
      if (!hasEnd) await new Promise((_, fail) => signal.addEventListener('abort', fail))
    } finally {
      ended = true
    }
  }
  const reader = { withAbortSignal: parts, info: { id: 'new', mimeType: 'video/mp4;s=12', ...info } }
  handler(reader, { identity: '7~tela' })
  senders.forEach((participantIdentity, at) => {
    const value = { streamId: info.id, topic: 'kiv.c' }
    hear({ participantIdentity, value: { case: at ? 'streamChunk' : 'streamHeader', value } })
  })
  await expect.poll(() => ended).toBe(true)
  await new Promise((next) => setTimeout(next))
  return read
}

test('a clip from the call becomes an offer, one that is too large is not read to its end', async () => {
  useClipOffers.setState({ offers: [] })
  await stream(2, { size: 2_097_152 })
  expect(useClipOffers.getState().offers).toMatchObject([
    { clipId: 'new', userId: '7', size: 2_097_152, seconds: 12 },
  ])
  useClipOffers.setState({ offers: [] })
  expect(await stream(200, {})).toBe(80)
  expect(await stream(200, { size: 94_371_840 })).toBe(0)
  expect(await stream(2, { mimeType: 'text/html' })).toBe(0)
  expect(ids()).toEqual([])
})

test('a clip that stands still is given up, and one with strange pieces in it is dropped', async () => {
  useClipOffers.setState({ offers: [] })
  vi.useFakeTimers()
  const still = stream(2, {}, false)
  await vi.advanceTimersByTimeAsync(30_000)
  vi.useRealTimers()
  await still
  expect(ids()).toEqual([])
  await stream(2, { id: 'spoilt' }, true, ['7', '8'])
  await stream(2, { id: 'whole' }, true, ['7', '7'])
  expect(ids()).toEqual(['whole'])
})

test('a clip is sent to a call with somebody in it', async () => {
  const send = (room: object | null, blob = new Blob(['x'])) => sendClip(room as never, blob, 'a.mp4', 59.6)
  let written = 0
  const writer = { write: ({ length }: Uint8Array) => void (written += length), close: vi.fn() }
  const streamBytes = vi.fn(async () => writer)
  const remoteParticipants = new Map([['1~tela', {}]])
  const room = { state: 'connected', remoteParticipants, localParticipant: { streamBytes } }
  await expect(send(null)).rejects.toThrow('Entre numa call para mandar o clipe.')
  await expect(send(room)).rejects.toThrow('Não tem mais ninguém na call agora.')
  remoteParticipants.set('2', {})
  const large = { size: 83_886_081 } as Blob
  await expect(send(room, large)).rejects.toThrow('O clipe passa de 80 MB, o limite para mandar na call.')
  await send(room, new Blob([new Uint8Array(700_000)]))
  expect(streamBytes).toHaveBeenCalledWith({
    topic: 'kiv.c',
    name: 'a.mp4',
    mimeType: 'video/mp4;s=60',
    totalSize: 700_000,
  })
  expect([written, writer.close.mock.calls.length]).toEqual([700_000, 1])
})
