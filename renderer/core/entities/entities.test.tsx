import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Channel, Member, ReadyPayload, VoiceState } from '#shared/protocol/records.ts'
import { render } from '../../../test/dom.tsx'
import * as make from '../../../test/records.ts'
import { useCall } from '../call/store.ts'
import { api } from '../net/api.ts'
import { dispatchGatewayEvent } from '../net/events.ts'
import '../register.ts'
import { DEFAULT_SETTINGS, useSession } from '../session/store.ts'
import { batch } from '../state/store.ts'
import { openModal, useUi } from '../ui/store.ts'
import { callersIn } from './callers.ts'
import { onChannelsGone } from './gone.ts'
import { loadMembers } from './members.ts'
import { useChannelPermissions } from './permissions.ts'
import { useEntities } from './store.ts'

const channel = (id: string, more: Partial<Channel> = {}) => make.channel(id, { serverId: '1', ...more })
const everyone = make.role('10', 0, PERMISSIONS.VIEW_CHANNEL | PERMISSIONS.SEND_MESSAGES)
const server = (id: string, channels: Channel[]) =>
  make.server({ id, name: `s${id}`, ownerId: '9', memberCount: 2, roles: [everyone], channels })
const member = (id: string, roleIds: string[] = []): Member => ({
  ...make.member(make.person(id), ...roleIds),
  serverId: '1',
})
const ready = (more: Partial<ReadyPayload> = {}): ReadyPayload => ({
  user: { ...make.person('5'), status: 'online' },
  settings: DEFAULT_SETTINGS,
  sessionId: 'x',
  unreadNotifications: 0,
  servers: [server('1', [channel('2', { lastMessageId: '50' }), channel('3')])],
  dms: [],
  relationships: [],
  presences: [],
  voiceStates: [],
  readStates: [],
  ...more,
})
const state = useEntities.getState

beforeEach(() => {
  vi.stubGlobal('talvio', { setBadge: async () => {}, onResume: () => {} })
  useUi.setState({ toasts: [] })
  dispatchGatewayEvent('READY', ready())
})

test('READY keeps the user’s order, adds new servers and leaves broken records out', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const broken = { id: '77', type: 'dm', lastMessageId: null } as Channel
  const nameless = { ...server('9', []), name: undefined as never }
  dispatchGatewayEvent(
    'READY',
    ready({
      servers: [server('1', []), server('7', [null as never, channel('70')]), nameless, server('4', [])],
      dms: [broken, channel('8', { serverId: undefined, type: 'dm', recipients: [make.person('6')] })],
      settings: { ...DEFAULT_SETTINGS, serverOrder: ['4', '99', '1'] },
    }),
  )
  expect(state().serverOrder).toEqual(['4', '1', '7'])
  expect(state().dmOrder).toEqual(['8'])
  expect(state().serverChannels['7']).toEqual(['70'])
  expect(useSession.getState().phase).toBe('ready')
})

test('a conversation belongs to no server, also where that is said with null', () => {
  const conversation = (id: string) =>
    channel(id, { serverId: null as never, type: 'dm', recipients: [make.person('6')] })
  dispatchGatewayEvent('READY', ready({ dms: [conversation('8')] }))
  dispatchGatewayEvent('DM_CREATE', conversation('9'))
  expect(state().dmOrder).toEqual(['9', '8'])
  expect(state().dmOrder.map((id) => state().channels[id]!.serverId)).toEqual([undefined, undefined])
})

test('a request that was accepted is one no longer, whether or not its end is told', () => {
  const user = make.person('6')
  for (const type of ['incoming', 'friend']) dispatchGatewayEvent('RELATIONSHIP_ADD', { id: '6', type, user })
  expect(Object.keys(state().relationships)).toEqual(['friend:6'])
})

test.each([
  [3, 1, 2],
  ['2026-01-01T00:00:03Z', '2026-01-01T00:00:01Z', '2026-01-01T00:00:02Z'],
])('people stand in a call as they came, told by %j', (...times) => {
  const voiceStates = times.map(
    (joinedAt, at) => ({ userId: `${at}`, channelId: '3', joinedAt }) as VoiceState,
  )
  dispatchGatewayEvent('READY', ready({ voiceStates }))
  expect(callersIn(state(), '3').map(({ userId }) => userId)).toEqual(['1', '2', '0'])
})

test('the last message of a channel never goes back', () => {
  state().bumpChannel('2', '101')
  state().bumpChannel('2', '100')
  dispatchGatewayEvent('CHANNEL_UPDATE', channel('2', { name: 'novo', lastMessageId: '99' }))
  expect(state().channels['2']).toMatchObject({ name: 'novo', lastMessageId: '101' })
})

test('what was read stays read when the news of an earlier mark comes late', () => {
  const tell = (lastReadMessageId: string, mentionCount: number) =>
    dispatchGatewayEvent('READ_STATE_UPDATE', { channelId: '2', lastReadMessageId, mentionCount })
  tell('99', 0)
  tell('98', 1)
  expect(state().readStates['2']).toMatchObject({ lastReadMessageId: '99', mentionCount: 0 })
  tell('100', 2)
  expect(state().readStates['2']).toMatchObject({ lastReadMessageId: '100', mentionCount: 2 })
})

test('a server that was left is unknown when the user comes back', () => {
  useUi.getState().navigate({ kind: 'server', serverId: '1', channelId: '2' })
  state().setMembers('1', [member('5')])
  state().setReadState({ channelId: '2', lastReadMessageId: '50', mentionCount: 0 })
  for (const kind of ['profile', 'soundboard'] as const) openModal({ kind, serverId: '1', userId: '6' })
  dispatchGatewayEvent('SERVER_DELETE', { id: '1', reason: 'kicked' })
  expect(useUi.getState()).toMatchObject({
    view: { kind: 'home' },
    modals: [{ kind: 'profile' }],
    toasts: [{ text: 'Você foi removido de s1' }],
  })
  expect(state()).toMatchObject({
    channels: {},
    readStates: {},
    members: {},
    membersLoaded: {},
    serverOrder: [],
  })
})

test('a channel that vanishes from under its reader says so', () => {
  const named = (id: string) => channel(id, { name: `c${id}` })
  dispatchGatewayEvent('READY', ready({ servers: [server('1', [named('2'), named('3')])] }))
  useUi.setState({ toasts: [], view: { kind: 'server', serverId: '1', channelId: '2' } })
  dispatchGatewayEvent('CHANNEL_DELETE', { id: '3' })
  expect(useUi.getState().toasts).toEqual([])
  dispatchGatewayEvent('CHANNEL_DELETE', { id: '2' })
  expect(useUi.getState()).toMatchObject({
    view: { kind: 'server', channelId: null },
    toasts: [{ text: 'O canal c2 não está mais disponível' }],
  })
})

test.each([
  ['talks in it', () => useCall.setState({ channelId: '3' })],
  ['has its settings open', () => void openModal({ kind: 'channelSettings', channelId: '3' })],
])('who %s hears that a channel is gone', (_, be) => {
  useUi.setState({ toasts: [], view: { kind: 'server', serverId: '1', channelId: '2' } })
  be()
  dispatchGatewayEvent('CHANNEL_DELETE', { id: '3' })
  expect(useUi.getState()).toMatchObject({ view: { channelId: '2' }, toasts: [{}] })
  useUi.getState().closeAllModals()
  useCall.setState({ channelId: null })
})

test('a channel that vanished while the line was down is left and told of', () => {
  const gone = vi.fn()
  onChannelsGone(gone)
  useUi.setState({ toasts: [], view: { kind: 'server', serverId: '1', channelId: '2' } })
  dispatchGatewayEvent('READY', ready({ servers: [server('1', [channel('3')])] }))
  expect(useUi.getState()).toMatchObject({ view: { channelId: null }, toasts: [{}] })
  expect(gone.mock.calls).toEqual([[['2']]])
})

test('nobody is left in the call of a channel that was hidden', () => {
  const voice = (userId: string, channelId: string) => ({ userId, channelId, serverId: '1' }) as VoiceState
  dispatchGatewayEvent('READY', ready({ voiceStates: [voice('6', '2'), voice('7', '3')] }))
  dispatchGatewayEvent('CHANNEL_DELETE', { id: '2' })
  expect(Object.keys(state().voiceStates)).toEqual(['7'])
})

test('a member is known by their new name', () => {
  state().setMembers('1', [member('6')])
  dispatchGatewayEvent('PUBLIC_USER_UPDATE', { ...make.person('6'), displayName: 'Nova' })
  expect(state().members['1']!['6']!.user.displayName).toBe('Nova')
})

test('a reconnection forgets nobody’s name, and news of members reach the old list until the new one comes', () => {
  state().setMembers('1', [{ ...member('6'), nickname: 'Seis' }])
  state().setMembers('2', [member('7')])
  dispatchGatewayEvent('READY', ready())
  expect([Object.keys(state().users), Object.keys(state().members)]).toEqual([['5', '6', '7'], ['1']])
  dispatchGatewayEvent('MEMBER_UPDATE', { ...member('6'), nickname: 'Meia dúzia' })
  expect(state().members['1']!['6']!.nickname).toBe('Meia dúzia')
})

test('who joins or leaves while the member list is on its way is counted', async () => {
  let answer = (_members: Member[]) => {}
  const get = vi
    .spyOn(api, 'get')
    .mockReturnValue(new Promise((resolve) => (answer = resolve as typeof answer)))
  const loading = Promise.all([loadMembers('1'), loadMembers('1')])
  dispatchGatewayEvent('MEMBER_ADD', member('6'))
  dispatchGatewayEvent('MEMBER_REMOVE', { serverId: '1', userId: '7' })
  answer([member('5'), member('7')])
  await loading
  expect(Object.keys(state().members['1']!)).toEqual(['5', '6'])
  expect(state().servers['1']!.memberCount).toBe(2)
  expect(get).toHaveBeenCalledTimes(1)
})

test('a known member list follows its events while a fresh one is asked for, even in vain', async () => {
  state().setMembers('1', [member('5')])
  vi.spyOn(api, 'get').mockRejectedValue(new Error('Sem conexão'))
  const loading = loadMembers('1', true)
  dispatchGatewayEvent('MEMBER_ADD', member('6'))
  await expect(loading).rejects.toThrow('Sem conexão')
  expect(Object.keys(state().members['1']!)).toEqual(['5', '6'])
})

test('a member list that was asked for before the line was down is asked for again', async () => {
  vi.spyOn(api, 'get')
    .mockImplementationOnce(async () => {
      dispatchGatewayEvent('READY', ready())
      return [member('7')]
    })
    .mockResolvedValueOnce([member('5')])
  await loadMembers('1')
  expect(Object.keys(state().members['1']!)).toEqual(['5'])
})

test('rights follow the category and the user’s own new role', async () => {
  const deny = String(PERMISSIONS.SEND_MESSAGES)
  const writers = make.role('11', 1, 0n, { serverId: '1' })
  const Rights = () => <p>{String((useChannelPermissions('2') & PERMISSIONS.SEND_MESSAGES) !== 0n)}</p>
  state().upsertChannel(channel('2', { parentId: '3' }))
  const page = await render(<Rights />)
  expect(page.textContent).toBe('true')
  const overwrites = [
    { targetType: 'role' as const, targetId: '10', allow: '0', deny },
    { targetType: 'role' as const, targetId: '11', allow: deny, deny: '0' },
  ]
  await act(async () =>
    dispatchGatewayEvent('CHANNEL_UPDATE', channel('3', { type: 'category', overwrites })),
  )
  expect(page.textContent).toBe('false')
  await act(async () => {
    dispatchGatewayEvent('ROLE_CREATE', writers)
    dispatchGatewayEvent('MEMBER_UPDATE', member('5', ['11']))
  })
  expect(page.textContent).toBe('true')
})

test('many changes in one batch are told once and leave what was read before untouched', () => {
  const before = state().channels['2']!
  const told = vi.fn()
  const stop = useEntities.subscribe(told)
  batch(() => {
    for (let id = 51; id < 60; id++) state().bumpChannel('2', String(id))
  })
  stop()
  expect(told).toHaveBeenCalledTimes(1)
  expect(before.lastMessageId).toBe('50')
  expect(state().channels['2']!.lastMessageId).toBe('59')
})

test('a sign of typing lasts eight seconds from the newest', () => {
  vi.useFakeTimers()
  dispatchGatewayEvent('TYPING_START', { channelId: '2', userId: '6' })
  vi.advanceTimersByTime(5000)
  dispatchGatewayEvent('TYPING_START', { channelId: '2', userId: '6' })
  vi.advanceTimersByTime(7900)
  expect(state().typing['2']).toHaveProperty('6')
  vi.advanceTimersByTime(300)
  expect(state().typing['2']).toEqual({})
})
