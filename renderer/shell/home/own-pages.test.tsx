import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { click, render, settle, type } from '../../../test/dom.tsx'
import { ana, bruno, channel, message, role } from '../../../test/records.ts'
import { answer, enter } from '../../../test/signed-in.ts'
import { ShareToChatDialog } from '../dialogs/share-to-chat.tsx'
import { WelcomeModal } from '../dialogs/welcome.tsx'
import { MemoriesView } from './memories-view.tsx'
import { hourMood, recapYear } from './recap.ts'
import { YearRecapView } from './year-recap-view.tsx'

const text = (selector = 'body') => document.querySelector(selector)?.textContent ?? ''
const cake = message('70', { serverId: '9', content: 'bolo', createdAt: '2025-12-26T15:00:00Z' })

test('memories: a failure, another try, and a day on which much happened', async () => {
  // A new day would load the page again.
  vi.setSystemTime('2026-12-26T12:00:00Z')
  enter({ channels: [channel('20')] })
  let works = false
  const call = { minutes: 61, with: [] }
  const period = { key: '1y', label: 'Há 1 ano', date: '2025-12-26', call, messages: [cake] }
  answer({
    'GET /me/memories': () => {
      if (!works) throw new Error('Sem conexão')
      return { today: '2026-12-26', periods: [period] }
    },
  })
  await render(<MemoriesView />)
  await settle()
  expect(text('.empty h3')).toBe('Sem conexão')
  works = true
  await import('#features/chat/messages/message-content.tsx')
  await click('Tentar de novo')
  await settle()
  expect(text('.memory-card')).toContain('bolo')
  expect(text('.view-head')).toBe('Nesse dia26 de dezembro de 2026')
  expect(text('.memory-call')).toBe('1h01 em call')
  expect(text('.memory-card')).toContain('#canal-20 · Turma')
})

const QUIET = {
  year: 2026,
  messages: { total: 0, voiceNotes: 0, gifs: 0, favoriteHour: 0 },
  calls: { minutes: 0, longestMinutes: 0, buddies: [] },
  reactions: { received: 0, given: 0, topEmojis: [] },
  fun: { fish: 0, casinoNet: -1250, casinoRounds: 3 },
}

test('the recap of a quiet year', async () => {
  enter()
  vi.setSystemTime('2026-12-26T12:00:00Z')
  answer({ 'GET /me/recap?year=2026': () => QUIET })
  await render(<YearRecapView />)
  await settle()
  expect(text('.empty h3')).toBe('Ainda quietinho este ano')
  expect(text('.recap-tiles')).toContain('-1.250fichas no cassino (3 rodadas)')
  expect(text('.recap-facts')).toBe('Lá pelas 0h coruja de carteirinha')
  expect([4, 5, 21, 22].map(hourMood)).toEqual([
    'coruja de carteirinha',
    'acorda cedo e já sai digitando',
    'horário nobre',
    'a noite é uma criança',
  ])
})

test('the most liked message comes without its author', async () => {
  enter({ channels: [channel('20')] })
  vi.setSystemTime('2026-12-26T12:00:00Z')
  const best = { serverId: '9', channelId: '20', id: '70', content: 'bolo', attachments: [] }
  const reactions = { ...QUIET.reactions, mostReacted: { count: 9, message: best } }
  answer({ 'GET /me/recap?year=2026': () => ({ ...QUIET, reactions }) })
  await render(<YearRecapView />)
  await import('#features/chat/messages/message-content.tsx')
  await settle()
  expect(text()).toContain('bolo')
})

test('a picture can be shared where the user may post files, and only once it is there', async () => {
  const member = PERMISSIONS.VIEW_CHANNEL | PERMISSIONS.SEND_MESSAGES
  const allowed = { allow: String(PERMISSIONS.ATTACH_FILES), deny: '0' }
  const overwrites = [{ targetType: 'role' as const, targetId: '10', ...allowed }]
  const channels = [
    channel('20'),
    channel('21', { overwrites }),
    channel('22', { overwrites, type: 'voice' }),
  ]
  enter({ roles: [role('10', 0, member)], channels })
  const { upsertChannel } = useEntities.getState()
  upsertChannel(channel('30', { type: 'dm', serverId: undefined, recipients: [bruno] }))
  upsertChannel(channel('31', { type: 'dm', serverId: undefined, recipients: [] }))
  vi.spyOn(api, 'upload').mockReturnValue(new Promise(() => {}))
  let draw!: (file: File) => void
  const drawn = new Promise<File>((resolve) => (draw = resolve))
  const card = { title: 'Mostrar', file: () => drawn }
  openModal({ kind: 'shareCard', ...card })
  await render(<ShareToChatDialog {...card} />)
  const targets = () => [...document.querySelectorAll('.share-targets b')].map((name) => name.textContent)
  expect(targets()).toEqual(['bruno', '#canal-21'])
  expect(document.querySelectorAll('.share-targets :disabled')).toHaveLength(2)

  const large = new File(['x'], 'ano.png')
  Object.defineProperty(large, 'size', { value: 1e9, configurable: true })
  await act(async () => draw(large))
  await type('.search-box input', ' TURMA')
  expect(targets()).toEqual(['#canal-21'])
  await click('#canal-21Turma')
  // Refused by the chat: nothing was shared, and the dialog stays.
  expect(useUi.getState().toasts.map(({ kind }) => kind)).toEqual(['error'])
  expect(useUi.getState().modals).toHaveLength(1)
  Object.defineProperty(large, 'size', { value: 1 })
  await click('#canal-21Turma')
  expect(useUi.getState().toasts.at(-1)).toMatchObject({
    text: 'Compartilhado em #canal-21',
    kind: 'success',
  })
  expect(useUi.getState().modals).toEqual([])
})

test('the tour greets by name and leads on to the audio setup', async () => {
  enter()
  openModal({ kind: 'welcome' })
  await render(<WelcomeModal />)
  expect(text('.modal-head')).toBe(`Bem-vindo(a), ${ana.username}!`)
  await click('Próximo')
  expect(text('.modal-head')).toBe('Primeiros passos')
  await click('Próximo')
  await click('Próximo')
  await click('Configurar áudio')
  expect(useUi.getState().modals).toMatchObject([{ kind: 'audioSetup' }])
})

test('the new recap comes three hours after midnight', () => {
  expect(recapYear(Date.parse('2027-01-01T02:59:59Z'))).toBe(2026)
  expect(recapYear(Date.parse('2027-01-01T03:00:00Z'))).toBe(2027)
})
