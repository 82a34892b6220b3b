import { gunzipSync } from 'node:zlib'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import type { DiagChunk, DiagCursor } from '#shared/host/bridge.ts'
import { diagLog } from './diag-log.ts'
import { scheduleDiagUpload } from './schedule.ts'
import { uploadDiagLogs } from './upload.ts'

const signIn = (id: string | null) => useSession.setState({ user: id ? ({ id } as never) : null })
beforeEach(() => signIn('1'))

/** A host whose one log file holds so many pieces. */
function fakeHost(pieces: number) {
  let acked = 0
  const chunk = async (cursor?: DiagCursor): Promise<DiagChunk | null> => {
    const at = cursor ? (cursor.k ?? 0) : acked
    return at < pieces ? { file: 'a.jsonl', offset: at, end: at + 1, key: 'k', gz: 'x' } : null
  }
  const ack = async (_key: string, end: number) => void (acked = end)
  vi.stubGlobal('talvio', { diag: { log: async () => {}, chunk, ack } })
  return () => acked
}

test('sends a host log in runs of twelve pieces, from the beginning when asked to', async () => {
  const acked = fakeHost(20)
  const post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  await Promise.all([uploadDiagLogs(), uploadDiagLogs()])
  expect([acked(), post.mock.calls.length]).toEqual([12, 12])
  await uploadDiagLogs()
  expect(acked()).toBe(20)
  await uploadDiagLogs(true)
  expect(post.mock.calls.at(-12)![1]).toMatchObject({ file: 'a.jsonl', platform: 'app', offset: 0 })

  signIn(null)
  await uploadDiagLogs(true)
  expect(post).toHaveBeenCalledTimes(32)
})

test('stops at a piece that the server refuses, and goes on there', async () => {
  const acked = fakeHost(3)
  vi.spyOn(api, 'post')
    .mockResolvedValueOnce(undefined)
    .mockRejectedValueOnce(new Error('503'))
    .mockResolvedValue(undefined)
  await uploadDiagLogs()
  expect(acked()).toBe(1)
  await uploadDiagLogs()
  expect(acked()).toBe(3)
})

test('a page without a host keeps its newest records until the server has them', async () => {
  vi.stubGlobal('talvio', undefined)
  const post = vi.spyOn(api, 'post').mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined)
  for (let n = 0; n < 5000; n++) diagLog({ t: 'diag', n })
  await uploadDiagLogs()
  diagLog({ t: 'diag', n: 5000 })
  await uploadDiagLogs()
  const { gz, platform } = post.mock.calls[1][1] as { gz: string; platform: string }
  const lines = gunzipSync(Buffer.from(gz, 'base64'))
    .toString()
    .trim()
    .split('\n')
    .map((line) => JSON.parse(line))
  expect([platform, lines.length, lines[0].n, lines.at(-1).n]).toEqual(['web', 4000, 1001, 5000])
  expect(lines[0]).toMatchObject({ src: 'web', t: 'diag', at: expect.any(String) })
})

test('uploads after a while, every hour and after a share, however often it is scheduled', async () => {
  vi.useFakeTimers()
  const acked = fakeHost(1000)
  vi.spyOn(api, 'post').mockResolvedValue(undefined)
  await import('./upload.ts')
  scheduleDiagUpload()
  scheduleDiagUpload()
  await vi.advanceTimersByTimeAsync(45_000)
  expect(acked()).toBe(12)
  useCall.setState({ screenOn: true })
  useCall.setState({ screenOn: false })
  await vi.advanceTimersByTimeAsync(8000)
  expect(acked()).toBe(24)
  await vi.advanceTimersByTimeAsync(3_600_000)
  expect(acked()).toBe(36)
})
