import { beforeEach, expect, test, vi } from 'vitest'
import { screenIsSeenWhile } from '#core/alerts/notify.ts'
import { isChannelUnread } from '#core/alerts/unread.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { DEFAULT_SETTINGS, useSession } from '#core/session/store.ts'
import { playCue } from '#core/sound/play-cue.ts'
import { addLayer } from '#core/ui/layers/open-layers.ts'
import { useUi } from '#core/ui/store.ts'
import type { Message } from '#shared/protocol/records.ts'
import { notifyDecision } from './notifications.ts'
import './register.ts'

vi.mock('#core/sound/play-cue.ts', () => ({ playCue: vi.fn() }))

const BIA = { id: '2', username: 'bia', displayName: 'Bia' }
const notify = vi.fn(async (_options: { title: string; body: string }) => true)
let nextId = 100
const message = (fields: object = {}) =>
  ({
    id: String(++nextId),
    channelId: '51',
    serverId: '5',
    author: BIA,
    content: 'oi',
    type: 'default',
    mentions: [],
    mentionEveryone: false,
    attachments: [],
    ...fields,
  }) as unknown as Message
const dm = (fields: object = {}) => message({ channelId: '60', serverId: undefined, ...fields })
const set = (settings: object, status = 'online') =>
  useSession.setState({
    user: { id: '1', status } as never,
    settings: { ...DEFAULT_SETTINGS, ...settings },
  })
const receive = (event: Message) => void dispatchGatewayEvent('MESSAGE_CREATE', event)
const mentions = (channelId: string) => useEntities.getState().readStates[channelId]?.mentionCount ?? 0

beforeEach(() => {
  notify.mockClear()
  vi.mocked(playCue).mockClear()
  vi.stubGlobal('talvio', { notify, flashWindow: async () => {}, setBadge: async () => {} })
  vi.stubGlobal('document', { hasFocus: () => true })
  set({})
  useUi.setState({ view: { kind: 'home', tab: 'online' } })
  useEntities.getState().reset()
  const channels = [
    { id: '51', serverId: '5', type: 'text', name: 'geral' },
    { id: '52', serverId: '5', type: 'text', kind: 'baladinha' },
  ]
  useEntities
    .getState()
    .upsertServer({ id: '5', name: 'Turma', ownerId: '1', roles: [], myRoleIds: [], channels } as never)
  useEntities.getState().upsertChannel({ id: '60', type: 'dm' } as never)
  useEntities.setState({ relationships: { 'blocked:9': {} as never } })
})

test('a conversation that nobody announced is asked for', async () => {
  const ask = vi.spyOn(api, 'post').mockResolvedValue({ id: '61', type: 'dm', recipients: [BIA] })
  receive(dm({ channelId: '61' }))
  expect(ask).toHaveBeenCalledWith('/dms', { userId: BIA.id })
  await expect.poll(() => useEntities.getState().dmOrder).toContain('61')
  expect(mentions('61')).toBe(1)
})

const off = (name: string) => ({ notifications: { ...DEFAULT_SETTINGS.notifications, [name]: false } })
const MENTION = { mentions: ['1'] }
const EVERYONE = { mentionEveryone: true }
test.each([
  ['a message', 'notify', message(), {}],
  ['my own', '', message({ author: { id: '1' }, ...MENTION }), {}],
  ['all messages off', '', message(), off('allMessages')],
  ['a mention with all messages off', 'notify mention', message(MENTION), off('allMessages')],
  ['mentions off', '', message(MENTION), off('mentions')],
  ['everybody with mentions off', 'notify mention', message({ ...MENTION, ...EVERYONE }), off('mentions')],
  ['a mention in a muted channel', 'mention', message(MENTION), { mutedChannelIds: ['51'] }],
  ['everybody', 'notify mention', message(EVERYONE), {}],
  ['a mention by somebody blocked', 'mention', message({ ...MENTION, author: { id: '9' } }), {}],
  ['everybody, muted for the server', 'notify', message(EVERYONE), { everyoneMutedServerIds: ['5'] }],
  ['a direct message', 'notify mention', dm(), { mutedServerIds: ['5'] }],
  ['direct messages off', 'mention', dm(), off('dms')],
  ['the music channel', '', message({ channelId: '52', ...MENTION }), {}],
])('%s: "%s"', (_name, expected, event, settings) => {
  set(settings)
  const decision = notifyDecision(event)
  expect(Object.keys(decision).filter((key) => decision[key as keyof typeof decision])).toEqual(
    expected.split(' ').filter(Boolean),
  )
  set(settings, 'dnd')
  expect(notifyDecision(event)).toEqual({ ...decision, notify: false })
})

test('an open channel keeps quiet while the window has the focus and no dialog lies over it', () => {
  useUi.getState().navigate({ kind: 'server', serverId: '5', channelId: '51' })
  receive(message(MENTION))
  expect([mentions('51'), notify.mock.calls.length]).toEqual([0, 0])
  vi.stubGlobal('document', { hasFocus: () => false })
  receive(message(MENTION))
  expect([mentions('51'), notify.mock.calls.length]).toEqual([1, 1])
  vi.stubGlobal('document', { hasFocus: () => true })
  const closeMail = addLayer({ element: { matches: () => true } as never, close() {} })
  receive(message(MENTION))
  expect([mentions('51'), notify.mock.calls.length]).toEqual([2, 2])
  closeMail()
})

test('a deleted message leaves neither its mention nor its unread mark', () => {
  const entities = useEntities.getState()
  const [first, second, third] = [dm(), dm(), dm()]
  const remove = (...ids: string[]) => dispatchGatewayEvent('MESSAGE_DELETE_BULK', { channelId: '60', ids })
  const state = () => [isChannelUnread(entities.channels['60']), mentions('60')]
  receive(first)
  entities.setReadState({ channelId: '60', lastReadMessageId: first.id, mentionCount: 0 })
  receive(second)
  receive(third)
  remove(third.id, third.id)
  expect(state()).toEqual([true, 1])
  remove(first.id)
  expect(state()).toEqual([true, 1])
  remove(second.id)
  expect(state()).toEqual([false, 0])
  receive(dm())
  expect(state()).toEqual([true, 1])
})

test('one cue for ten messages at once, one for each channel, and none for a call, which rings', () => {
  const now = performance.now()
  vi.useFakeTimers()
  vi.advanceTimersByTime(now + 60_000)
  receive(dm({ type: 'system', content: 'call_started' }))
  expect([mentions('60'), notify.mock.calls.length]).toEqual([1, 0])
  for (let count = 0; count < 10; count++) receive(message(MENTION))
  receive(dm())
  vi.advanceTimersByTime(2001)
  receive(message())
  expect(vi.mocked(playCue).mock.calls.flat()).toEqual(['mention', 'message', 'message'])
})

test('while others see the screen a notification names nobody and says nothing', () => {
  screenIsSeenWhile(() => true)
  receive(dm({ content: 'Não conta pra Bia' }))
  screenIsSeenWhile(() => false)
  expect(notify.mock.calls[0]![0]).toMatchObject({ title: 'Mensagem nova', body: '' })
})

test.each([
  [message({ content: 'veja ||o\nfim|| <@1> **já**' }), 'Bia (#geral, Turma)', 'veja [spoiler] @usuário já'],
  [dm({ content: '', sticker: { id: '1' } }), 'Bia', 'Figurinha'],
  [dm({ content: 'https://media.giphy.com/media/a/giphy.gif' }), 'Bia', 'GIF'],
  [
    dm({ content: 'https://youtu.be/x', music: { k: 'musica', title: 'Aquarela' } }),
    'Bia',
    'Música: Aquarela',
  ],
  [dm({ content: 'd6 tirou **6**', roll: { k: 'dado', sides: 6, v: 6 } }), 'Bia', 'd6 tirou 6'],
  [dm({ content: '', attachments: [{ filename: 'a.png' }] }), 'Bia', '1 anexo'],
  [dm({ content: '', attachments: [{ voice: {} }] }), 'Bia', 'Mensagem de voz'],
  [dm({ type: 'system', content: 'call_missed' }), 'Bia', 'Chamada'],
  [
    message({ type: 'system', content: 'member_join' }),
    'Bia (#geral, Turma)',
    'entrou no servidor. Boas-vindas! 👋',
  ],
  [
    dm({ content: 'a'.repeat(900), author: { ...BIA, displayName: '👩‍💻'.repeat(99) } }),
    '👩‍💻'.repeat(40),
    'a'.repeat(200),
  ],
])('what the desktop shows %#', (event, title, body) => {
  receive(event)
  expect(notify.mock.calls[0]![0]).toMatchObject({ title, body })
})
