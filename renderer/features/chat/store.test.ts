import { beforeEach, expect, test } from 'vitest'
import type { Message } from '#shared/protocol/records.ts'
import { recordChanges } from './changes.ts'
import { useMessages } from './store.ts'

const C = '7'
const message = (id: string, fields: Partial<Message> = {}) =>
  ({
    id,
    channelId: C,
    author: { id: '2' },
    content: id,
    reactions: [],
    attachments: [],
    ...fields,
  }) as Message
const store = useMessages.getState
const held = (id: string) => store().byChannel[C]!.map[id]!

beforeEach(() => {
  store().clearAll()
  store().merge(C, [message('9'), message('100'), message('98')], { hasMoreBefore: true })
})

test('live messages take their place by id', () => {
  for (const id of ['99', '101', '8', '99']) store().add(message(id))
  // Between 8 and 9 there may be others.
  expect(store().byChannel[C]!.ids).toEqual(['9', '98', '99', '100', '101'])
  store().add({ ...message('1'), channelId: '8' })
  expect(store().byChannel['8']).toBeUndefined()
})

test('a slow answer to its sending brings no deleted message back', () => {
  store().add(message('101'))
  store().remove(C, ['101'])
  store().add(message('101'))
  expect(store().byChannel[C]!.ids.at(-1)).toBe('100')
})

test('an edit brings neither others’ reactions and votes nor an older text', () => {
  const reactions = [{ emoji: '👍', count: 2, me: true }]
  const viewOnce = { opened: true, views: 0, expired: false }
  store().merge(C, [message('9', { reactions, attachments: [{ id: '5', viewOnce } as never] })])
  const neutral = { id: '5', viewOnce: { ...viewOnce, opened: false } } as never
  store().update(message('9', { content: 'novo', editedAt: '2026-02', attachments: [neutral] }))
  store().update(message('9', { content: 'velho', editedAt: '2026-01' }))
  expect(held('9')).toMatchObject({
    content: 'novo',
    reactions,
    attachments: [{ viewOnce: { opened: true } }],
  })
})

test('reactions are counted, and mine remembered', () => {
  const react = (delta: 1 | -1, mine: boolean) => store().reaction(C, '9', '👍', delta, mine)
  react(-1, false)
  react(1, true)
  react(1, false)
  expect(held('9').reactions).toEqual([{ emoji: '👍', count: 2, me: true }])
  react(-1, true)
  react(-1, false)
  expect(held('9').reactions).toEqual([])
})

test.each([
  ['before', []],
  ['after', [{ emoji: '👍', count: 1, me: true }]],
])('my reaction is there once when a page comes that was made %s it', (_when, reactions) => {
  store().merge(C, [message('9')])
  const { end } = recordChanges(C)
  store().reaction(C, '9', '👍', 1, true)
  store().merge(C, [message('9', { reactions })])
  end(true)
  expect(held('9').reactions).toEqual([{ emoji: '👍', count: 1, me: true }])
})

test('replies quote a message as it was edited, also when it is not loaded, and no longer once it is deleted', () => {
  store().add(message('101', { replyTo: { id: '9', deleted: false, content: 'x', author: null } }))
  store().update(message('9', { content: 'y' }))
  expect(held('101').replyTo).toMatchObject({ content: 'y', deleted: false })
  store().remove(C, ['9', '404'])
  expect(held('101').replyTo).toEqual({ id: '9', deleted: true, content: null, author: null })
})

test('votes change the counts; my choice only when I voted', () => {
  const options = [0, 1].map((id) => ({ id, text: `${id}`, votes: 0 }))
  store().add(message('101', { poll: { question: '?', options, multiple: false, voters: 0, myVotes: [1] } }))
  const event = { channelId: C, messageId: '101', voters: 2, options: [{ id: 0, votes: 2 }], userVotes: [0] }
  store().pollUpdate({ ...event, userId: '2' }, '1')
  expect(held('101').poll).toMatchObject({ voters: 2, options: [{ votes: 2 }, { votes: 0 }], myVotes: [1] })
  store().pollUpdate({ ...event, userId: '1' }, '1')
  expect(held('101').poll!.myVotes).toEqual([0])
})
