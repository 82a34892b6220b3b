import { beforeEach, expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { DM_PERMISSIONS } from '#shared/protocol/permissions.ts'
import { countBadge, flagChannelAlert, watchBadge } from './badge.ts'
import { cutText } from './notify.ts'
import { addReminder, REMINDER_MAX_MS, startReminders } from './reminders.ts'
import { serverUnread } from './unread.ts'

const kept = new Map<string, string>()
const talvio = {
  setBadge: vi.fn(async () => {}),
  notify: vi.fn(async () => true),
  flashWindow: vi.fn(async () => {}),
}
const entities = useEntities.getState
const settings = (changes: object) =>
  useSession.setState({ settings: { ...useSession.getState().settings, ...changes } })

beforeEach(() => {
  kept.clear()
  vi.stubGlobal('talvio', talvio)
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => void kept.set(key, value),
  })
  useSession.setState({ user: { id: '1' } as never, phase: 'ready' })
  settings({ mutedServerIds: [], mutedChannelIds: [] })
  useUi.setState({ toasts: [] })
  entities().reset()
  const everyone = { id: '50', isDefault: true, permissions: String(DM_PERMISSIONS), position: 0 }
  const channel = (id: string, more = {}) => ({
    id,
    serverId: '5',
    type: 'text',
    lastMessageId: '9',
    ...more,
  })
  const hidden = [{ targetType: 'role', targetId: '50', allow: '0', deny: '1' }]
  const channels = [channel('51'), channel('52'), channel('53', { overwrites: hidden })]
  entities().upsertServer({ id: '5', ownerId: '2', roles: [everyone], myRoleIds: [], channels } as never)
  entities().upsertChannel({ id: '60', type: 'dm', lastMessageId: '9' } as never)
  for (const channelId of ['51', '52', '53', '60'])
    entities().setReadState({ channelId, lastReadMessageId: '9', mentionCount: 0 })
})

test('a server is unread through what one may see and has not muted; mentions count even there', () => {
  expect(serverUnread('5')).toEqual({ unread: false, mentions: 0 })
  entities().bumpChannel('53', '10')
  entities().incrementMention('53')
  entities().bumpChannel('52', '10')
  entities().incrementMention('52')
  expect(serverUnread('5')).toEqual({ unread: true, mentions: 1 })
  settings({ mutedChannelIds: ['52'] })
  expect(serverUnread('5')).toEqual({ unread: false, mentions: 1 })
})

test('the badge counts mentions and, once each, channels that notified without one', () => {
  watchBadge()
  entities().bumpChannel('51', '10')
  flagChannelAlert('51')
  expect(countBadge()).toBe(1)
  entities().incrementMention('51')
  entities().incrementMention('51')
  entities().incrementMention('60')
  expect(countBadge()).toBe(3)
  settings({ mutedServerIds: ['5'] })
  expect(talvio.setBadge).toHaveBeenLastCalledWith(1)
  settings({ mutedServerIds: [] })
  entities().setReadState({ channelId: '51', lastReadMessageId: '10', mentionCount: 0 })
  expect(countBadge()).toBe(1)
  const calls = talvio.setBadge.mock.calls.length
  entities().bumpChannel('52', '11')
  expect(talvio.setBadge).toHaveBeenCalledTimes(calls)
})

test('texts are cut between characters', () => {
  expect(cutText('👩‍💻👩‍💻', 7)).toBe('👩‍💻')
  expect(cutText('ação', 4)).toBe('ação')
  expect(cutText('ação!', 4)).toBe('ação')
})

test('a reminder fires when due, however far that is, and waits for somebody who is signed in', () => {
  vi.useFakeTimers()
  expect(addReminder(REMINDER_MAX_MS + 1, 'nunca')).toBe(false)
  addReminder(REMINDER_MAX_MS, 'aluguel', '60')
  vi.advanceTimersByTime(REMINDER_MAX_MS - 1)
  expect(useUi.getState().toasts).toEqual([])
  useSession.setState({ phase: 'signedOut' })
  vi.advanceTimersByTime(300_000)
  expect(useUi.getState().toasts).toEqual([])
  useSession.setState({ phase: 'ready' })
  startReminders()
  startReminders()
  expect(useUi.getState().toasts).toMatchObject([{ text: 'Lembrete atrasado: aluguel', n: 1 }])
})

test('a reminder is for who asked for it, not for the next account', () => {
  vi.useFakeTimers()
  const as = (id: string) => useSession.setState({ phase: 'ready', user: { id } as never })
  as('1')
  addReminder(60_000, 'presente da Bia')
  as('2')
  vi.advanceTimersByTime(60_000)
  startReminders()
  expect(useUi.getState().toasts).toEqual([])
  as('1')
  startReminders()
  expect(useUi.getState().toasts).toMatchObject([{ text: 'Lembrete: presente da Bia' }])
})

test('reminders that cannot be read count for none', () => {
  kept.set('kiv.chat.remind', '{}')
  startReminders()
  kept.set('kiv.chat.remind', '[{},null,{"id":"a","at":"x","text":""}]')
  startReminders()
  expect(useUi.getState().toasts).toEqual([])
})
