import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import '#core/session/events.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { callEngine } from '#features/call/index.ts'
import { deviceConfigSchema } from '#shared/host/device-config.ts'
import type { Channel, UserSettings, VoiceState } from '#shared/protocol/records.ts'
import { click, render, settle } from '../../../test/dom.tsx'
import { ana, caio, channel } from '../../../test/records.ts'
import { enter } from '../../../test/signed-in.ts'
import { channelMenuItems, moveChannel } from './channel-menu.ts'
import { ChannelSidebar } from './channel-sidebar.tsx'
import { HomeSidebar } from './home-sidebar.tsx'
import { previewAge } from './live-badge.tsx'
import { findDestinations } from './quick-switcher.tsx'
import { serverMenuItems } from './server-menu.ts'
import { moveServer } from './server-rail.tsx'
import { dropVoiceUser, VoiceChannel } from './voice-channel.tsx'
import { VoiceParticipants } from './voice-participants.tsx'

const entities = useEntities.getState
const inPlace = (id: string, type: Channel['type'], position: number, name = id) =>
  channel(id, { type, name, position, parentId: type === 'category' ? null : '1' })

beforeEach(() => {
  enter({
    ownerId: ana.id,
    channels: [
      inPlace('1', 'category', 0),
      inPlace('11', 'text', 0, 'geral'),
      inPlace('12', 'voice', 1, 'Sala'),
      inPlace('13', 'text', 2, 'jogos'),
    ],
  })
})
const labels = (items: object[]) => items.map((item) => 'label' in item && item.label)

test('an owner deletes a server, everybody else leaves it', () => {
  expect(labels(serverMenuItems('9')).at(-1)).toBe('Excluir servidor')
  entities().patchServer({ id: '9', ownerId: '2' })
  expect(labels(serverMenuItems('9'))).toEqual([
    'Marcar como lido',
    'Silenciar servidor',
    'Copiar ID do servidor',
    'Sair do servidor',
  ])
  expect(labels(channelMenuItems(entities().channels['12']!))).toEqual(['Copiar ID do canal'])
})

test('a channel changes places with the neighbour that is seen beside it', async () => {
  const patch = vi.spyOn(api, 'patch').mockResolvedValue(undefined)
  await moveChannel(entities().channels['11']!, -1)
  expect(patch).not.toHaveBeenCalled()
  await moveChannel(entities().channels['13']!, -1)
  expect(patch.mock.calls).toEqual([
    [
      '/servers/9/channels/positions',
      [
        { id: '13', position: 0 },
        { id: '11', position: 1 },
        { id: '12', position: 2 },
      ],
    ],
  ])
})

test('a dragged server lands before the one it is dropped on', () => {
  vi.spyOn(api, 'put').mockResolvedValue(undefined)
  const after = (id: string, before: string) => {
    useEntities.setState({ serverOrder: ['a', 'b', 'c'] })
    moveServer(id, before)
    return entities().serverOrder.join('')
  }
  expect([after('a', 'c'), after('c', 'a'), after('b', 'b'), after('https://x', 'a')]).toEqual([
    'bac',
    'cab',
    'abc',
    'abc',
  ])
})

test('servers follow a move on another device, and no other change there', () => {
  const tell = (settings: Partial<UserSettings>) => dispatchGatewayEvent('USER_SETTINGS_UPDATE', settings)
  const servers = Object.fromEntries(['a', 'b', 'c'].map((id) => [id, entities().servers['9']!]))
  useEntities.setState({ servers, serverOrder: ['a', 'b', 'c'] })
  tell({ serverOrder: ['b', 'gone', 'a'] })
  expect(entities().serverOrder).toEqual(['b', 'a', 'c'])
  useEntities.setState({ serverOrder: ['c', 'b', 'a'] })
  tell({ serverOrder: ['b', 'gone', 'a'], compactMode: true })
  expect(entities().serverOrder).toEqual(['c', 'b', 'a'])
})

test('who is dragged to another voice channel is moved; the user joins it', async () => {
  const post = vi.spyOn(api, 'post').mockResolvedValue(undefined)
  const join = vi.spyOn(callEngine, 'join').mockResolvedValue(undefined)
  const target = entities().channels['12']!
  for (const data of ['null', '{', '{"userId":"2","from":"12"}', '{"userId":"2","from":"../x"}'])
    await dropVoiceUser(data, target)
  expect(post).not.toHaveBeenCalled()
  await dropVoiceUser('{"userId":"2","from":"14"}', target)
  expect(post).toHaveBeenCalledWith('/voice/14/members/2/move', { channelId: '12' })
  await dropVoiceUser('{"userId":"1","from":"14"}', target)
  expect(join).toHaveBeenCalledWith('12', '9')
})

test('the user stands in a voice channel at once, and only where they go', async () => {
  const state = (userId: string, channelId: string) =>
    entities().setVoiceState({ userId, channelId, serverId: '9' } as VoiceState)
  state('2', '12')
  state('1', '14')
  useCall.setState({ channelId: '12', status: 'connecting' })
  const here = await render(<VoiceParticipants channelId="12" serverId="9" />)
  const before = await render(<VoiceParticipants channelId="14" serverId="9" />)
  expect(here.textContent).toContain('bruno')
  expect(here.querySelector('[aria-busy]')!.textContent).toContain('conectando…')
  expect(before.textContent).toBe('')
  await act(async () => {
    state('1', '12')
    useCall.setState({ status: 'connected' })
  })
  expect(here.querySelector('[aria-busy]')).toBeNull()
  expect(here.querySelectorAll('.voice-participant')).toHaveLength(2)
})

test.each([
  ['voice', true],
  ['ptt', false],
] as const)('with the input mode %s, who joins a call goes on writing: %s', async (inputMode, writes) => {
  vi.spyOn(callEngine, 'join').mockResolvedValue(undefined)
  useCall.setState({ channelId: null })
  const device = deviceConfigSchema.parse({})
  useSession.setState({ device: { ...device, audio: { ...device.audio, inputMode } } })
  const page = await render(
    <>
      <VoiceChannel channel={entities().channels['12']!} active={false} />
      <textarea />
    </>,
  )
  const field = page.querySelector('textarea')!
  field.focus()
  await click('Sala', 0, 1)
  await settle()
  expect(document.activeElement === field).toBe(writes)
})

test('the quick switcher finds channels by their name and their server, and conversations', () => {
  entities().upsertChannel(channel('20', { type: 'dm', name: '', recipients: [caio] }))
  const find = (text: string) => findDestinations(text).map(({ label }) => label)
  expect(find(' JOG ')).toEqual(['jogos'])
  expect([find('#ger'), find('@cai')]).toEqual([['geral'], ['caio']])
  expect(find('turma')).toEqual(['geral', 'Sala', 'jogos'])
  expect(find('mensagem p')).toEqual(['caio'])
  expect(useUi.getState().view.kind).toBe('home')
})

test.each([
  ['2026-12-26T11:59:35Z', 'agora há pouco'],
  ['2026-12-26T11:58:31Z', '1 min atrás'],
  ['2026-12-26T11:57:30Z', '3 min atrás'],
])('a preview of %s is %s', (at, text) => {
  expect(previewAge(at, Date.parse('2026-12-26T12:00:00Z'))).toBe(text)
})

test('a closed category still shows the open channel, the own call and what the badge counts', async () => {
  const page = await render(<ChannelSidebar serverId="9" channelId={null} />)
  const shown = () => page.querySelector('[aria-label=Canais]')!.textContent
  await click('1')
  expect(shown()).toBe('1')
  await act(async () => useCall.setState({ channelId: '12' }))
  await act(async () => entities().incrementMention('13'))
  expect(shown()).toContain('jogos1Sala')
  useCall.setState({ channelId: null })
})

test('the home column follows what is shown, and keeps the conversations beside a private page', async () => {
  await render(<HomeSidebar />)
  const chosen = () => document.querySelector('[role=tab][aria-selected=true]')!.textContent
  await click('Você')
  await click('Conversas')
  expect([chosen(), useUi.getState().view]).toEqual(['Conversas', { kind: 'home', tab: 'memories' }])
  await click('Você')
  expect(chosen()).toBe('Você')
  await act(async () => useUi.getState().navigate({ kind: 'dm', channelId: '30' }))
  expect(chosen()).toBe('Conversas')
})
