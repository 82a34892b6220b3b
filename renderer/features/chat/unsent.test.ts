import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { draftOf, hasDrafts, useChosenFiles } from './drafts.ts'
import { useMessages } from './store.ts'
import { restoreUnsent } from './unsent.ts'

const kept = vi.hoisted(() => ({ readKept: vi.fn(), writeKept: vi.fn() }))
vi.mock('#core/state/kept.ts', () => kept)

test('what was kept in another form is forgotten and does not hold back the rest', async () => {
  const send = { nonce: 'b', channelId: '1', content: 'oi', files: [], attachments: [], createdAt: 1 }
  kept.readKept.mockResolvedValue([
    ['draft/1', 'texto'],
    ['send/a', null],
    ['send/c', { ...send, nonce: 'c', files: [{}] }],
    ['draft/2', { text: 'olá', labels: new Map() }],
    ['files/1', [{ file: {} }]],
    ['files/2', [{ key: 0, file: new File([], 'a'), spoiler: true }]],
    ['send/b', send],
  ])
  useEntities.setState({ channels: { 1: { id: '1' }, 2: { id: '2' } } as never })
  await restoreUnsent('5')
  expect([draftOf('1').text, draftOf('2').text]).toEqual(['', 'olá'])
  expect(Object.keys(useMessages.getState().pending)).toEqual(['b'])
  expect(useChosenFiles.getState()).toMatchObject({ 2: [{ file: { name: 'a' }, spoiler: true }] })
  // Who signs out isn't asked about a channel that they have lost.
  expect(hasDrafts()).toBe(true)
  useEntities.getState().removeChannel('2')
  expect(hasDrafts()).toBe(false)
  for (const key of ['files/1', 'draft/1', 'send/a', 'send/c'])
    await expect.poll(() => kept.writeKept.mock.calls).toContainEqual([`5/${key}`, undefined])
})
