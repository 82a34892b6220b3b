import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useChatClear } from '#core/alerts/chat-clear.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { ApiError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { batch } from '#core/state/store.ts'
import { useAbsence } from '#core/ui/navigation/viewed-channel.ts'
import { openModal, useUi } from '#core/ui/store.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Message, User } from '#shared/protocol/records.ts'
import { click, layDialog, press, render, type } from '../../../../test/dom.tsx'
import { ana, channel, role, server } from '../../../../test/records.ts'
import { sendMessage, showMade, storeSent } from '../delivery.ts'
import { draftOf } from '../drafts.ts'
import { useMessages } from '../store.ts'
import { removeMessages } from '../targets.ts'
import { MessageList } from './message-list.tsx'
import { reactorsText } from './reactions.tsx'

const CHANNEL = '10'
const people = { ana: '5', bruno: '6' }
const author = (name: keyof typeof people) => ({ id: people[name], username: name }) as User

const at = (time: string) => new Date(`2026-03-10T${time}:00`).toISOString()
const message = (
  id: string,
  name: keyof typeof people,
  time: string,
  more: Partial<Message> = {},
): Message => ({
  id,
  channelId: CHANNEL,
  author: author(name),
  content: `m${id}`,
  type: 'default',
  createdAt: time.includes('T') ? time : at(time),
  pinned: false,
  mentions: [],
  mentionEveryone: false,
  attachments: [],
  reactions: [],
  ...more,
})

let host: HTMLElement
const store = useMessages.getState
const show = async (messages: Message[], hasMoreBefore = false) => {
  store().merge(CHANNEL, messages, { replace: true, hasMoreBefore })
  host = await render(
    <MessageList channelId={CHANNEL} focusMessageId={null} intro={<p>Começo</p>} label="Mensagens" />,
  )
}
const row = (id: string) => host.querySelector<HTMLElement>(`[data-id="${id}"]`)!
/** Dividers and rows from top to bottom; a row that goes on with the one above in brackets. */
const outline = () =>
  [...host.querySelectorAll('.messages [role=separator], .message')].map((element) =>
    element instanceof HTMLElement && element.dataset.id
      ? element.matches('.continued')
        ? `(${element.dataset.id})`
        : element.dataset.id
      : element.textContent,
  )

beforeEach(() => {
  vi.spyOn(api, 'request').mockReturnValue(new Promise(() => {}))
  store().clearAll()
  useSession.setState({ gateway: 'connected', user: { id: people.ana } as never })
  useUi.setState({ editing: null, modals: [], toasts: [] })
  useChatClear.setState({ upTo: {} })
  const entities = useEntities.getState()
  entities.reset()
  entities.upsertChannel({ id: CHANNEL, type: 'dm', name: '', recipients: [], lastMessageId: '9' } as never)
})

test('rows are grouped by author, time and day, with what is unread set apart', async () => {
  useEntities.getState().setReadState({ channelId: CHANNEL, lastReadMessageId: '5', mentionCount: 0 })
  await show([
    message('1', 'bruno', '2026-03-09T23:58:00'),
    message('2', 'bruno', '00:01'),
    message('3', 'bruno', '00:07'),
    message('4', 'bruno', '00:14'),
    message('5', 'bruno', '00:15', { type: 'system', content: 'call_started' }),
    message('6', 'ana', '00:16'),
    message('7', 'bruno', '00:17'),
    message('8', 'bruno', '00:18'),
  ])
  const days = ['9 de março de 2026', '10 de março de 2026']
  expect(outline()).toEqual([days[0], '1', days[1], '2', '(3)', '4', '5', '6', 'Novas mensagens', '7', '(8)'])

  await act(async () => store().add(message('9', 'bruno', '00:19')))
  expect(outline().slice(-2)).toEqual(['(8)', '(9)'])
})

test('what came while the reader was further up is read once they scroll back to the end', async () => {
  vi.useFakeTimers()
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockReturnValue(1000)
  const top = vi.spyOn(Element.prototype, 'scrollTop', 'get').mockReturnValue(1000)
  const scrollTo = (place: number) => {
    top.mockReturnValue(place)
    return act(async () => void host.querySelector('.message-list')!.dispatchEvent(new Event('scroll')))
  }
  const readUpTo = () => useEntities.getState().readStates[CHANNEL]?.lastReadMessageId
  await show([message('9', 'bruno', '12:00')])
  await scrollTo(700)
  await act(async () => storeSent(message('11', 'bruno', '12:01')))
  expect(readUpTo()).toBe('9')
  await scrollTo(1000)
  expect(readUpTo()).toBe('11')

  // And what came behind a dialog, once that is closed.
  const lift = layDialog()
  await act(async () => storeSent(message('12', 'bruno', '12:02')))
  expect(readUpTo()).toBe('11')
  await act(async () => lift())
  expect(readUpTo()).toBe('12')

  // And what came while nobody sat here, once somebody is back.
  useAbsence.setState({ isAway: true })
  await act(async () => storeSent(message('13', 'bruno', '12:03')))
  expect(readUpTo()).toBe('12')
  expect(outline().slice(-2)).toEqual(['Novas mensagens', '13'])
  await act(async () => useAbsence.setState({ isAway: false }))
  expect(readUpTo()).toBe('13')
})

test('whoever makes a poll or a draw while reading further up is led to it', async () => {
  vi.spyOn(Element.prototype, 'scrollHeight', 'get').mockReturnValue(1000)
  await show([message('9', 'bruno', '12:00')])
  const moved = vi.fn()
  // Of two spies on one property, the prototype would keep the first for every test that follows.
  const list = Object.defineProperty(host.querySelector('.message-list')!, 'scrollTop', {
    get: () => 300,
    set: moved,
  })
  await act(async () => void list.dispatchEvent(new Event('scroll')))
  await act(async () => store().add(message('11', 'bruno', '12:01')))
  expect(moved).not.toHaveBeenCalled()
  await act(async () => showMade(message('12', 'ana', '12:02')))
  expect(moved).toHaveBeenCalledWith(1000)
})

test('a channel that stays open sheds its rows far above, and has them for who goes up', async () => {
  const place = vi.spyOn(Element.prototype, 'scrollTop', 'get').mockReturnValue(1000)
  await show([message('100000', 'bruno', '12:00')])
  const rows = () => host.querySelectorAll('.message').length
  for (const start of [100001, 100601])
    await act(async () =>
      batch(() => {
        for (let id = start; id < start + 600; id++) store().add(message(`${id}`, 'bruno', '12:00'))
      }),
    )
  expect(rows()).toBe(60)
  expect(row('101200')).toBeTruthy()
  place.mockReturnValue(0)
  const list = host.querySelector('.message-list')!
  await act(async () => void list.dispatchEvent(new Event('scroll')))
  expect(rows()).toBeGreaterThan(60)
})

test('a channel full of long messages opens with its last few', async () => {
  vi.spyOn(Element.prototype, 'scrollTop', 'get').mockReturnValue(1000)
  const content = 'a'.repeat(4000)
  await show(Array.from({ length: 50 }, (_, index) => message(`${100 + index}`, 'ana', '12:00', { content })))
  expect(outline()).toEqual(['(147)', '(148)', '(149)'])
})

test('a change draws its own row alone, and a broken message only hides itself', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const others = Array.from({ length: 5 }, (_, index) => message(`2${index}`, 'bruno', '12:00'))
  let drawn = 0
  const watched = Object.defineProperty(message('30', 'bruno', '12:01'), 'mentions', {
    get: () => {
      drawn++
      return []
    },
  })
  await show([...others, watched, message('31', 'bruno', '12:02', { attachments: null as never })])
  expect(host.textContent).toContain('Não foi possível mostrar esta mensagem')

  const before = drawn
  expect(before).toBeGreaterThan(0)
  await act(async () => {
    store().add(message('40', 'bruno', '12:03'))
    store().reaction(CHANNEL, '20', '🔥', 1, false)
  })
  expect(row('20').textContent).toContain('🔥')
  expect(row('40')).toBeTruthy()
  expect(drawn).toBe(before)
})

test('an edit comes into sight, also of a message too far up to be drawn', async () => {
  vi.spyOn(Element.prototype, 'scrollTop', 'get').mockReturnValue(1000)
  const intoView = vi.spyOn(Element.prototype, 'scrollIntoView')
  await show(Array.from({ length: 61 }, (_, index) => message(`${100 + index}`, 'ana', '12:00')))
  expect(row('100')).toBeNull()
  await act(async () => useUi.getState().setEditing({ channelId: CHANNEL, messageId: '100' }))
  expect(intoView.mock.contexts).toEqual([row('100').querySelector('.inline-edit')])
})

test('an edit lets its author write on while it is saved; one that fails keeps its text', async () => {
  await show([message('1', 'ana', '12:00')])
  host.insertAdjacentHTML('beforeend', '<form class="composer"><textarea></textarea></form>')
  await act(async () => useUi.getState().setEditing({ channelId: CHANNEL, messageId: '1' }))
  const field = row('1').querySelector('textarea')!
  await type(field, 'novo texto')

  let fail = (_error: Error) => {}
  vi.spyOn(api, 'request').mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  await press('Enter')
  expect(document.activeElement!.closest('.composer')).toBeTruthy()
  await act(async () => fail(new Error('Sem conexão')))
  expect(document.activeElement).toBe(field)
  expect(field.value).toBe('novo texto')
  vi.spyOn(api, 'request').mockResolvedValueOnce(message('1', 'ana', '12:00', { content: 'novo texto' }))
  await press('Enter')
  expect(row('1').querySelector('.message-text')!.textContent).toBe('novo texto')
})

test('an edit waits with its text while another channel is shown; cancelled or unchanged it ends', async () => {
  const { upsertUsers } = useEntities.getState()
  const shown = [message('1', 'ana', '12:00', { content: 'oi <@6>' })]
  upsertUsers([author('bruno')])
  await show(shown)
  const edit = async () => {
    await act(async () => useUi.getState().setEditing({ channelId: CHANNEL, messageId: '1' }))
    return row('1').querySelector('textarea')!
  }
  await type(await edit(), 'oi @bruno, tudo?')
  await act(async () => store().merge(CHANNEL, [], { replace: true }))
  upsertUsers([{ ...author('bruno'), displayName: 'Bru' }])
  await act(async () => store().merge(CHANNEL, shown))
  expect(row('1').querySelector('textarea')!.value).toBe('oi @bruno, tudo?')
  const request = vi.spyOn(api, 'request').mockRejectedValueOnce(new Error('Sem conexão'))
  await press('Enter')
  expect(request.mock.lastCall).toContainEqual({ content: 'oi <@6>, tudo?' })
  await press('Escape')
  expect((await edit()).value).toBe('oi @Bru')
  for (const channelId of [CHANNEL, 'other'])
    await act(async () => useUi.getState().navigate({ kind: 'dm', channelId }))
  expect(useUi.getState().editing).toBeNull()
})

test('an edit that was only opened leaves what another computer changed meanwhile', async () => {
  await show([message('1', 'ana', '12:00')])
  await act(async () => useUi.getState().setEditing({ channelId: CHANNEL, messageId: '1' }))
  await act(async () =>
    store().update(message('1', 'ana', '12:00', { content: 'novo', editedAt: at('12:01') })),
  )
  const request = vi.spyOn(api, 'request').mockClear()
  await press('Enter')
  expect(request).not.toHaveBeenCalled()
  expect(row('1').querySelector('.message-text')!.textContent).toContain('novo')
})

test('an edit whose message somebody else deletes goes on in the composer', async () => {
  await show([message('1', 'ana', '10:00')])
  openModal({ kind: 'pet' })
  for (const [text, draft] of [
    ['m1', ''],
    ['m1 e mais', 'm1 e mais'],
  ] as const) {
    await act(async () => store().merge(CHANNEL, [message('1', 'ana', '10:00')]))
    await act(async () => useUi.getState().setEditing({ channelId: CHANNEL, messageId: '1' }))
    await type('.inline-edit textarea', text)
    await act(async () => removeMessages(CHANNEL, ['1']))
    expect(draftOf(CHANNEL).text).toBe(draft)
  }
})

test('an answer quotes in a word what has no text, and people by their names, also who is known to nobody yet', async () => {
  vi.spyOn(api, 'request').mockResolvedValueOnce({ id: '77', username: 'caio' })
  const poll = { question: 'Pizza?', options: [], multiple: false, voters: 0, myVotes: [] }
  const answering = (id: string, content = '') => ({
    replyTo: { id, deleted: false, content, author: author('ana') },
  })
  await show([
    message('1', 'ana', '12:00', { content: '', poll }),
    message('2', 'bruno', '12:01', answering('1')),
    message('3', 'bruno', '12:01', answering('0')),
    message('4', 'bruno', '12:01', answering('0', 'https://media.giphy.com/media/a/giphy.gif')),
    message('5', 'bruno', '12:01', answering('0', 'Pergunta ao <@77>')),
  ])
  const quotes = [...host.querySelectorAll('.reply-quote')].map(({ lastChild }) => lastChild!.textContent)
  expect(quotes).toEqual(['Enquete: Pizza?', 'anexo', 'GIF', 'Pergunta ao @caio'])
})

test('what was cleared on this screen is hidden until it is asked for', async () => {
  useChatClear.setState({ upTo: { [CHANNEL]: '2' } })
  await show([message('1', 'ana', '12:00'), message('2', 'ana', '12:01'), message('3', 'ana', '12:02')], true)
  expect(host.querySelectorAll('.message')).toHaveLength(1)
  expect(host.textContent).toContain('(2 mensagens escondidas). Ninguém mais foi afetado.')
  const link = [...host.querySelectorAll('button')].find(
    ({ textContent }) => textContent === 'Mostrar de novo',
  )!
  await act(async () => link.click())
  expect(host.querySelectorAll('.message')).toHaveLength(3)
})

test('what is shown again after "/limpar" stands there once, in its order', async () => {
  const list = (from: number, to: number) =>
    Array.from({ length: to - from }, (_, at) => message(`${from + at}`, 'ana', '10:00'))
  await show(list(150, 200), true)
  await act(async () => useChatClear.getState().clear(CHANNEL, '199'))
  await act(async () => store().add(message('200', 'bruno', '10:01')))
  await act(async () => useChatClear.getState().undo(CHANNEL))
  await act(async () => store().merge(CHANNEL, list(100, 150), { hasMoreBefore: true }))
  const ids = [...host.querySelectorAll<HTMLElement>('.message')].map(({ dataset }) => dataset.id)
  expect(ids).toEqual(list(100, 201).map(({ id }) => id))
})

test.each([
  [10, ['Adicionar reação', 'Responder', 'Fixar mensagem', 'Copiar texto', 'Copiar ID da mensagem']],
  [11, undefined],
])('a long press that drifts %i px', async (drift, labels) => {
  vi.useFakeTimers()
  useUi.getState().hideContextMenu()
  await show([message('1', 'bruno', '12:00')])
  const touch = (type: string, clientX: number) =>
    act(async () => {
      const event = Object.assign(new Event(type, { bubbles: true }), { touches: [{ clientX, clientY: 0 }] })
      row('1').dispatchEvent(event)
    })
  await touch('touchstart', 100)
  await touch('touchmove', 100 + drift)
  await act(async () => void vi.advanceTimersByTime(480))
  expect(useUi.getState().contextMenu?.items.map((item) => 'label' in item && item.label)).toEqual(labels)
})

const names = ['Ana', 'Bia', 'Caio', 'Duda', 'Eva', 'Fábio', 'Gil']
test.each([
  [names, 7, 'Ana, Bia, Caio, Duda, Eva e mais 2 pessoas'],
  [names.slice(0, 5), 6, 'Ana, Bia, Caio, Duda, Eva e mais 1 pessoa'],
  [names.slice(0, 3), 3, 'Ana, Bia e Caio'],
  [names.slice(0, 1), 1, 'Ana'],
])('%s of %i who reacted', (known, count, text) => {
  expect(reactorsText(known, count)).toBe(text)
})

test('who reacted is asked again when one reaction takes the place of another', async () => {
  vi.useFakeTimers()
  await show([message('1', 'ana', '12:00', { reactions: [{ emoji: '🔥', count: 1, me: false }] })])
  const request = vi.spyOn(api, 'request')
  for (const name of ['bruno', 'ana'] as const) {
    request.mockResolvedValue([author(name)])
    const chip = host.querySelector<HTMLElement>('.reaction-chip')!
    await act(async () => chip.focus())
    await act(async () => void vi.advanceTimersByTime(250))
    expect(document.querySelector('.reactors')!.textContent).toBe(`🔥 ${name} reagiu`)
    await act(async () => chip.blur())
    await act(async () =>
      batch(() => {
        store().reaction(CHANNEL, '1', '🔥', 1, false)
        store().reaction(CHANNEL, '1', '🔥', -1, false)
      }),
    )
  }
})

test('what is written before the history has come stays in sight, also when it fails', async () => {
  vi.spyOn(api, 'post').mockRejectedValue(new ApiError(403, 'FORBIDDEN', 'Só para leitura.'))
  host = await render(
    <MessageList channelId={CHANNEL} focusMessageId={null} intro={null} label="Mensagens" />,
  )
  await act(async () => void sendMessage(CHANNEL, 'oi'))
  expect(host.querySelector('.pending')!.textContent).toContain('oiFalha ao enviar: Só para leitura.')
  // The second half of a double click may meet another unsent one.
  await click('Descartar', 0, 2)
  expect(host.querySelector('.pending')).not.toBeNull()

  host.insertAdjacentHTML('beforeend', '<form class="composer"><textarea></textarea></form>')
  host.querySelector<HTMLElement>('.pending .link')!.focus()
  await click('Tentar novamente')
  expect(document.activeElement!.closest('.composer')).toBeTruthy()
})

test('who may read the history from now on gets it at once', async () => {
  const { VIEW_CHANNEL, READ_MESSAGE_HISTORY } = PERMISSIONS
  const everybody = (permissions: bigint) => role('10', 0, permissions)
  useSession.setState({ user: ana })
  const { upsertServer, upsertRole } = useEntities.getState()
  upsertServer(server({ roles: [everybody(VIEW_CHANNEL)], channels: [channel('20')] }))
  const page = vi.spyOn(api, 'get').mockResolvedValue([])
  host = await render(<MessageList channelId="20" focusMessageId={null} intro={null} label="Mensagens" />)
  page.mockResolvedValue([message('1', 'bruno', '12:00')])
  await act(async () => upsertRole(everybody(VIEW_CHANNEL | READ_MESSAGE_HISTORY)))
  expect(outline().at(-1)).toBe('1')
})
