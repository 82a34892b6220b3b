import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { addNotice, forgetNotices, loadNotices } from '#core/alerts/notices.ts'
import '#core/entities/events.ts'
import { useEntities } from '#core/entities/store.ts'
import { dispatchGatewayEvent } from '#core/net/events.ts'
import { useSession } from '#core/session/store.ts'
import { registerDialog } from '#core/ui/dialogs/dialogs.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { showsGame } from '#core/ui/play/playing.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import type { NotificationRecord } from '#shared/protocol/records.ts'
import { buttons, render, settle, toasts, type } from '../../../test/dom.tsx'
import { ana, bruno, caio, channel, person } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { FriendsView } from '../home/friends-view.tsx'
import { notificationText } from './notifications/notification-texts.ts'
import { NotificationsPanel } from './notifications/notifications-panel.tsx'
import { SearchModal } from './search/search-modal.tsx'

test.each([
  ['online', '', ['bruno']],
  ['all', 'ÁVILA', ['Caio Ávila']],
  ['pending', '', ['dora']],
  ['all', 'dora', []],
])('friends: %s, looking for "%s"', async (tab, text, names) => {
  enter()
  const { upsertRelationship, setPresence } = useEntities.getState()
  upsertRelationship({ id: bruno.id, type: 'friend', user: bruno })
  upsertRelationship({ id: caio.id, type: 'friend', user: { ...caio, displayName: 'Caio Ávila' } })
  upsertRelationship({ id: '4', type: 'outgoing', user: person('4', 'dora') })
  setPresence({ userId: bruno.id, status: 'dnd', activity: null })
  await render(<FriendsView tab={tab} />)
  await type('.friends-view input', text)
  expect([...document.querySelectorAll('.person-row b')].map((name) => name.textContent)).toEqual(names)
  expect(document.querySelector('.tabs .badge')).toBeNull()
})

const notice = (id: string, more: object = {}): NotificationRecord => ({
  id,
  type: 'friend_request',
  data: { userId: bruno.id },
  readAt: null,
  createdAt: '2026-01-01T00:00:00Z',
  ...more,
})

test('reading notifications lowers the count once for each, here or on another computer', async () => {
  enter()
  useSession.setState({ unreadNotifications: 3 })
  const read = notice('3', { readAt: '2026-01-01T00:00:00Z', type: 'friend_accept' })
  const asked = answer({ 'GET /notifications?limit=50': () => [notice('1'), notice('2'), read] })
  const close = vi.fn()
  await render(<NotificationsPanel anchor={document.body} onClose={close} />)
  const rows = () => document.querySelectorAll<HTMLElement>('.notification-row')
  await act(async () => rows()[2]!.click())
  expect(useUi.getState().view).toEqual({ kind: 'home', tab: 'all' })
  expect(useSession.getState().unreadNotifications).toBe(2)
  await act(async () => rows()[0]!.click())
  expect(asked.slice(1)).toEqual(['POST /notifications/1/read'])
  expect(useSession.getState().unreadNotifications).toBe(1)
  expect(close).toHaveBeenCalledTimes(2)
})

test('a notice is read with what it is about, wherever that happens first', async () => {
  enter()
  forgetNotices()
  useSession.setState({ unreadNotifications: 0 })
  const asked = answer({})
  const about = (id: string) =>
    addNotice(notice(id, { type: 'mention', data: { channelId: '20', messageId: id } }))
  const read = (lastReadMessageId: string) =>
    useEntities.getState().setReadState({ channelId: '20', lastReadMessageId, mentionCount: 0 })
  const unread = () => useSession.getState().unreadNotifications
  for (const id of ['71', '72', '73']) about(id)
  expect(unread()).toBe(3)
  for (const id of ['71', '72']) read(id)
  expect(unread()).toBe(1)
  about('70')
  expect(unread()).toBe(1)
  addNotice(notice('5'))
  addNotice(notice('6', { type: 'friend_accept' }))
  await act(async () => dispatchGatewayEvent('RELATIONSHIP_REMOVE', { id: bruno.id, type: 'incoming' }))
  expect(unread()).toBe(2)
  expect(asked).toEqual(['71', '72', '70', '5'].map((id) => `POST /notifications/${id}/read`))
})

test('what was read on another computer counts no longer, even behind a list that is full', async () => {
  enter()
  forgetNotices()
  useSession.setState({ unreadNotifications: 60 })
  const list = Array.from({ length: 50 }, (_, index) => notice(String(99 - index)))
  answer({ 'GET /notifications?limit=50': () => [...list] })
  await loadNotices()
  list[3] = { ...list[3]!, readAt: '2026-01-01T00:00:00Z' }
  await loadNotices()
  expect(useSession.getState().unreadNotifications).toBe(59)
})

test.each(['70', undefined])('a missed message (%s) leads to its closed conversation', async (messageId) => {
  enter()
  const dm = channel('30', { type: 'dm', recipients: [bruno], lastMessageId: '70' })
  answer({
    'GET /notifications?limit=50': () => [
      notice('1', { type: 'dm', data: { authorId: bruno.id, channelId: '30', messageId } }),
    ],
    'POST /dms': () => dm,
    'GET /channels/30/messages?limit=50&around=70': () => [{ ...message, channelId: '30' }],
  })
  await render(<NotificationsPanel anchor={document.body} onClose={() => {}} />)
  await act(async () => document.querySelector<HTMLElement>('.notification-row')!.click())
  await settle()
  expect(useUi.getState()).toMatchObject({ view: { kind: 'dm', channelId: '30' }, toasts: [] })
})

test('a mention in a channel that is gone says so and leads nowhere', async () => {
  enter()
  const data = { authorId: bruno.id, serverId: '9', channelId: '99', messageId: '70' }
  const asked = answer({ 'GET /notifications?limit=50': () => [notice('1', { type: 'mention', data })] })
  await render(<NotificationsPanel anchor={document.body} onClose={() => {}} />)
  const { view } = useUi.getState()
  await act(async () => document.querySelector<HTMLElement>('.notification-row')!.click())
  expect(useUi.getState()).toMatchObject({ view, toasts: [{ text: 'Esse canal não está mais disponível' }] })
  expect(asked.slice(1)).toEqual(['POST /notifications/1/read'])
})

test('notifications that could not be loaded are not "nothing new"', async () => {
  enter()
  answer({
    'GET /notifications?limit=50': () => {
      throw new Error('Sem conexão')
    },
  })
  await render(<NotificationsPanel anchor={document.body} onClose={() => {}} />)
  expect(document.querySelector('.empty h3')?.textContent).toBe('Sem conexão')
})

test.each([
  [{ type: 'mention', data: { preview: '<@3> **viu?**' } }, 'ana mencionou você: @caio viu?'],
  [{ type: 'mention', data: { preview: 'oi <@3> e <@15219360' } }, 'ana mencionou você: oi @caio e …'],
  [{ type: 'mention', data: {} }, 'ana mencionou você: '],
  [{ type: 'pet_love', data: {} }, 'O mascote, de ana pediu o seu mascote em namoro!'],
  [{ type: 'nova', data: { text: 'Olá' } }, 'Olá'],
  [{ type: 'nova', data: {} }, 'Aviso do sistema'],
])('%o reads "%s"', (given, text) => {
  enter()
  expect(notificationText(notice('1', given), 'ana')).toBe(text)
})

const message = {
  id: '70',
  channelId: '20',
  serverId: '9',
  author: ana,
  content: 'bolo: https://a.test/bolo',
  createdAt: '2026-01-01T00:00:00Z',
  attachments: [],
}

test('a search asks where it was told to, and a link in a result keeps its click', async () => {
  enter()
  useEntities.getState().upsertChannel(channel('20'))
  const path = 'GET /search/messages?q=bolo+de+fub%C3%A1&limit=25&channelId=20&hasAttachment=true'
  const asked = answer({
    [path]: () => ({ total: 40, messages: [message] }),
    'GET /channels/20/messages?limit=50&around=70': () => [message],
  })
  await render(<SearchModal serverId={null} channelId="20" />)
  expect(buttons('[role=radio]')).toEqual(['Este canal', 'Tudo'])
  const submit = () => act(async () => document.querySelector('form')!.requestSubmit())
  await type('.search-modal input', '  ')
  await submit()
  expect(asked).toEqual([])
  await type('.search-modal input', ' bolo de fubá ')
  await act(async () => document.querySelector<HTMLElement>('[type=checkbox]')!.click())
  await submit()
  await settle()
  expect(document.querySelector('.search-modal')?.textContent).toContain('40 resultados')
  await act(async () => document.querySelector<HTMLElement>('.search-result a')!.click())
  expect(useUi.getState()).toMatchObject({ view: { kind: 'home' }, modals: [{ kind: 'linkWarning' }] })
  await act(async () => useUi.getState().closeAllModals())
  await act(async () => document.querySelector<HTMLElement>('.search-result')!.click())
  await settle()
  expect(useUi.getState()).toMatchObject({ view: { channelId: '20' }, focusMessageId: '70' })
})

test('a message found during a flight waits behind the panel with the chips, and a half-made poll stays', async () => {
  enter()
  useEntities.getState().upsertChannel(channel('20'))
  answer({
    'GET /search/messages?q=bolo&limit=25': () => ({ total: 1, messages: [message] }),
    'GET /channels/20/messages?limit=50&around=70': () => [message],
  })
  registerDialog('pet', () => null)
  registerDialog('createPoll', () => null)
  registerDialog('search', SearchModal)
  openModal({ kind: 'pet' })
  openModal({ kind: 'createPoll', channelId: '20' })
  openModal({ kind: 'search', serverId: null, channelId: null })
  const land = showsGame('dialog')
  await render(<ModalHost />)
  await type('.search-modal input', 'bolo')
  await act(async () => document.querySelector('form')!.requestSubmit())
  await settle()
  await act(async () => document.querySelector<HTMLElement>('.search-result')!.click())
  await settle()
  land()
  expect(useUi.getState()).toMatchObject({
    view: { channelId: '20' },
    modals: [{ kind: 'pet' }, { kind: 'createPoll' }],
    toasts: [{ text: 'O canal abriu atrás do jogo' }],
  })
})

test('settings that are half changed stay over the channel that is opened, and say so', async () => {
  enter()
  let edit = (_bio: string) => {}
  const Settings = () => {
    const form = useDraft({ bio: '' })
    edit = (bio) => form.edit({ bio })
    return null
  }
  registerDialog('settings', Settings)
  openModal({ kind: 'settings' })
  await render(<ModalHost />)
  await act(async () => edit('Faço bolo'))
  await act(async () => showChannel('20', '9'))
  expect(useUi.getState()).toMatchObject({ view: { channelId: '20' }, modals: [{ kind: 'settings' }] })
  expect(toasts()).toEqual(['O canal abriu atrás das configurações: falta salvar o que você mudou'])
  await act(async () => edit(''))
  await act(async () => showChannel('20', '9'))
  expect(useUi.getState().modals).toEqual([])
})
