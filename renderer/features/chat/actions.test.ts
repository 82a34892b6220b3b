import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import { useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { confirmDeleteMessage, editMessage, setPinned, toggleReaction, toggleVote } from './actions.ts'
import { markChannelRead, markSeen, repeatReadMarks } from './read-marks.ts'
import { useMessages } from './store.ts'

const C = '7'
const poll = { question: '?', options: [], multiple: true, voters: 0, myVotes: [] }
const message = {
  id: '9',
  channelId: C,
  content: 'oi',
  reactions: [],
  attachments: [],
  author: { id: '1' },
  poll,
}
const clicked = message as unknown as Message
const stored = () => useMessages.getState().byChannel[C]!.map['9']
const settled = () => new Promise<void>((resolve) => setImmediate(resolve))

beforeEach(() => {
  useMessages.getState().clearAll()
  useMessages.getState().merge(C, [clicked])
  useUi.setState({ toasts: [], modals: [] })
})

test('quick clicks end where the last one wanted', async () => {
  const sent: string[] = []
  vi.spyOn(api, 'request').mockImplementation(async (method, _path, body) => {
    await settled()
    const text = JSON.stringify(body ?? {})
    sent.push(text === '{}' ? method : text)
    return undefined as never
  })
  await Promise.all([1, 2, 3, 4].map(() => toggleReaction(clicked, '👍')))
  expect(sent.splice(0)).toEqual(['PUT', 'DELETE'])
  await Promise.all([0, 1, 2, 1].map((option) => toggleVote(clicked, option)))
  expect(sent).toEqual(['{"optionIds":[0]}', '{"optionIds":[0,2]}'])
})

test('a new reaction and a pin show before the server answers, and go if it refuses', async () => {
  const reject: ((error: Error) => void)[] = []
  vi.spyOn(api, 'request').mockImplementation(() => new Promise((_, refuse) => reject.push(refuse)))
  const done = [toggleReaction(clicked, '🎉'), setPinned(clicked, true)]
  expect(stored()).toMatchObject({ pinned: true, reactions: [{ emoji: '🎉', count: 1, me: true }] })
  for (const refuse of reject) refuse(networkError())
  await Promise.all(done)
  expect(stored()).toMatchObject({ pinned: false, reactions: [] })
})

test('a failed wish is told once and forgotten', async () => {
  const request = vi.spyOn(api, 'request').mockRejectedValue(networkError('Sem rede'))
  await toggleReaction(clicked, '🔥')
  await toggleReaction(clicked, '🔥')
  expect(request).toHaveBeenCalledTimes(2)
  expect(useUi.getState().toasts).toMatchObject([{ text: 'Sem rede', n: 2 }])
})

test('pinning keeps an edit that came in meanwhile', async () => {
  vi.spyOn(api, 'put').mockImplementation(async () => {
    useMessages.getState().update({ ...clicked, content: 'novo' })
    return undefined as never
  })
  expect(await setPinned(clicked, true)).toBe(true)
  expect(stored()).toMatchObject({ content: 'novo', pinned: true })
})

test('an edit tells whether it worked; one that changes nothing is not sent', async () => {
  const patch = vi.spyOn(api, 'patch').mockRejectedValue(networkError())
  expect(await editMessage(clicked, ' oi ')).toBe(true)
  expect(patch).not.toHaveBeenCalled()
  expect(await editMessage(clicked, 'tchau')).toBe(false)
})

test('a message that is gone already counts as deleted', async () => {
  const refuse = vi.spyOn(api, 'delete').mockRejectedValue(new ApiError(403, 'FORBIDDEN', 'Não pode'))
  confirmDeleteMessage(clicked)
  const dialog = useUi.getState().modals[0]!
  if (dialog.kind !== 'confirm') throw new Error(dialog.kind)
  await expect(dialog.onConfirm()).rejects.toThrow('Não pode')
  refuse.mockRejectedValue(new ApiError(404, 'NOT_FOUND', 'Não existe'))
  await dialog.onConfirm()
  expect(stored()).toBeUndefined()
})

test('a read mark is posted once, and not from a page of the past', () => {
  vi.useFakeTimers()
  const post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  const entities = useEntities.getState
  entities().upsertChannel({ id: C, type: 'dm', lastMessageId: '9' } as never)
  useMessages.getState().merge(C, [], { hasMoreAfter: true })
  markSeen(C)
  expect(entities().readStates[C]).toBeUndefined()
  useMessages.getState().merge(C, [], { hasMoreAfter: false })
  markSeen(C)
  entities().bumpChannel(C, '10')
  markSeen(C)
  vi.advanceTimersByTime(600)
  expect(post.mock.calls).toEqual([['/channels/7/read', { messageId: '10' }]])
  markChannelRead(C)
  entities().incrementMention(C)
  markChannelRead(C)
  vi.advanceTimersByTime(600)
  expect(post).toHaveBeenCalledTimes(2)
})

test('what was read without a connection stays read after it', async () => {
  vi.useFakeTimers()
  const entities = useEntities.getState
  const post = vi.spyOn(api, 'post').mockRejectedValue(networkError())
  const ready = () => {
    entities().reset()
    entities().upsertChannel({ id: C, type: 'dm', lastMessageId: '9' } as never)
    entities().setReadState({ channelId: C, lastReadMessageId: '8', mentionCount: 1 })
  }
  ready()
  markChannelRead(C)
  await vi.advanceTimersByTimeAsync(600)
  post.mockResolvedValue(undefined)
  ready()
  repeatReadMarks()
  expect(entities().readStates[C]).toMatchObject({ lastReadMessageId: '9', mentionCount: 0 })
  await vi.advanceTimersByTimeAsync(600)
  expect(post).toHaveBeenCalledTimes(2)
})
